#include "network/msgquest.h"

#include "logic/carnival.h"
#include "logic/questsystem.h"

Request& CMsgQuest::UpdateQuest(int quest) {
  return Ask(Update, "idQuestType", quest, "type", 0, "data", 0, "count", 0);
}

Request& CMsgQuest::CompleteQuest(int quest) { return Ask(Complete, "idQuestType", quest); }

void CMsgQuest::Process(const Json& reply) {
  const std::int64_t action = reply["Action"].Int();
  Json quests = reply["questInfo"];
  if (action == Refresh && quests) g_QuestSystem.ClearDailyQuest();
  switch (action) {
    case Info:
    case Accept:
    case Refresh:
      for (const CQuestData& quest : quests.As<std::vector<CQuestData>>()) g_QuestSystem.AddQuestData(quest);
      break;
    case Update:
      if (CQuestData quest = quests.As<CQuestData>(); g_QuestSystem.GetQuestData(quest.idQuestType))
        g_QuestSystem.AddQuestData(quest);
      break;
    case Complete: {
      const Json quest = reply["prize"]["idQuestType"];
      if (!quest || reply["ret"].Text() == "false")
        return logerror("server jsData err msgtype == 111,action == 4");
      g_QuestSystem.DelQuestData(quest.As<int>());
      break;
    }
    case CarnivalInfo:
      g_Carnival.SetCarnivalTime(reply["remaintime"].Number());
      g_Carnival.SetDay(reply["day"].As<int>());
      [[fallthrough]];
    case CarnivalUpdate:
      for (const auto& record : reply["quest"].As<std::vector<CarnivalProgressRecord>>())
        g_Carnival.UpdateCarnivalItem(record);
      break;
    case CarnivalPrize: g_Carnival.SetClaimed(Asked()["idquest"].As<int>()); break;
  }
}

void CMsgQuest::OnNewDay() { g_Carnival.NextDay(); }
