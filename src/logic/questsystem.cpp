#include "logic/questsystem.h"

#include <algorithm>

#include "data/template/questtemplate.h"
#include "host/scripthelp.h"

CQuestSystem g_QuestSystem;
CLEARED_AT_LOGIN(g_QuestSystem);

void CQuestSystem::QuickGo(int type) { ScriptHelp::Record("QuickGo", type); }

void CQuestSystem::AddQuestData(const CQuestData& quest) {
  if (quest.QuestStatus == QUEST_STATUS::STATUS_OVER) DelQuestData(quest.idQuestType);
  else mmapQuest[quest.idQuestType] = quest;
}

void CQuestSystem::ClearDailyQuest() {
  std::erase_if(mmapQuest, [](const auto& quest) {
    auto* row = Find<QuestTemplate>(quest.first);
    return row && row->mode == QUEST_MODE::QUEST_MODE_Daily;
  });
}

const CQuestData* CQuestSystem::GetQuestData(int id) const {
  auto quest = mmapQuest.find(id);
  return quest == mmapQuest.end() ? nullptr : &quest->second;
}

const CQuestData* CQuestSystem::GetQuestMain() const {
  auto quest = std::ranges::find_if(mmapQuest, [](const auto& quest) {
    auto* row = Find<QuestTemplate>(quest.first);
    return row && row->mode == QUEST_MODE::QUEST_MODE_Main;
  });
  return quest == mmapQuest.end() ? nullptr : &quest->second;
}

const CQuestData* CQuestSystem::FindIncomplete(int type) const {
  auto quest = std::ranges::find_if(mmapQuest, [&](const auto& quest) {
    auto* row = Find<QuestTemplate>(quest.first);
    return row && row->type == type && quest.second.QuestStatus == QUEST_STATUS::STATUS_IMCOMPLETE;
  });
  return quest == mmapQuest.end() ? nullptr : &quest->second;
}
