#include "logic/questsystem.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/questtables.h"
#include "data/template/activitypointtemplate.h"
#include "data/template/questachievetemplate.h"
#include "data/template/questtemplate.h"
#include "data/template/weekactivitypointtemplate.h"
#include "lib/lookup.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "logic/stages.h"

CQuestSystem g_QuestSystem;
CLEARED_AT_LOGIN(g_QuestSystem);

namespace {

const Prompt kPrompts[] = {
    {"NormalTask", [] { return g_QuestSystem.IsNormalPrompt(); }},
    {"AchieveTask", [] { return g_QuestSystem.IsAchievePrompt(); }},
};

bool IsPassed(int stage) { return g_Stages.IsStageOpen(stage); }
bool IsAmong(const std::vector<const QuestTemplate*>& open, const QuestTemplate* quest) {
  return std::ranges::find(open, quest) != open.end();
}

bool IsDone(const CQuestData& quest) { return quest.QuestStatus == QUEST_STATUS::STATUS_COMPLETE; }

template <class Chest>
bool HasChest(int points, const std::set<int>& claimed) {
  return std::ranges::any_of(Rows<Chest>(), [&](const Chest& chest) {
    return chest.point <= points && !claimed.contains(chest.entry);
  });
}

}  // namespace

void CQuestSystem::Reset() {
  mActivityPoint = 0;
  mGetActivity.clear();
}

std::vector<CQuestData> CQuestSystem::GetQuestShowList() const {
  using namespace QUEST_MODE;
  const auto open = Template::GetCanDailyQuestTemplates(g_Hero.GetLevel(), IsPassed);
  std::vector<CQuestData> list;
  for (const auto& [id, quest] : mmapQuest) {
    auto* row = Find<QuestTemplate>(id);
    if (!row || row->mode == QUEST_MODE_Achieve || row->mode == QUEST_MODE_Main ||
        row->mode == QUEST_MODE_HeroChange)
      continue;
    if (row->mode != QUEST_MODE_Daily || IsAmong(open, row)) list.push_back(quest);
  }
  // Side quests come before those of the day.
  std::ranges::stable_sort(list, std::greater{}, [](const CQuestData& quest) {
    return std::tuple(IsDone(quest), quest.QuestStatus, Find<QuestTemplate>(quest.idQuestType)->mode);
  });
  return list;
}

std::vector<CQuestData> CQuestSystem::GetAchieveQuestShowList() const {
  const auto open = Template::GetCanAchieveQuestTemplates(g_Hero.GetLevel(), IsPassed);
  std::vector<CQuestData> list;
  for (const auto& [id, quest] : mmapQuest) {
    auto* row = Find<QuestTemplate>(id);
    const bool isOn = IsDone(quest) || quest.QuestStatus == QUEST_STATUS::STATUS_IMCOMPLETE;
    if (isOn && IsAmong(open, row)) list.push_back(quest);
  }
  std::ranges::stable_partition(list, IsDone);
  return list;
}

bool CQuestSystem::IsNormalPrompt() const {
  auto isDaily = [](const CQuestData& quest) {
    return Find<QuestTemplate>(quest.idQuestType)->mode == QUEST_MODE::QUEST_MODE_Daily;
  };
  return HasChest<ActivityPointTemplate>(mActivityPoint, mGetActivity) ||
         HasChest<WeekActivityPointTemplate>(mWeekActivityPoint, mGetWeekActivity) ||
         std::ranges::any_of(GetQuestShowList(),
                             [&](const CQuestData& quest) { return IsDone(quest) && isDaily(quest); });
}

bool CQuestSystem::IsAchievePrompt() const {
  if (IsFunctionOpened(ConstantTemplate.TaskOpenLv) && std::ranges::any_of(GetAchieveQuestShowList(), IsDone))
    return true;
  return std::ranges::any_of(Rows<QuestAchieveTemplate>(), [this](const QuestAchieveTemplate& chest) {
    return chest.score <= g_Hero.mAchievementOfIntegral && !mGetAchievement.contains(chest.pos);
  });
}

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

const CQuestData* CQuestSystem::GetQuestData(int id) const { return Lookup(mmapQuest, id); }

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
