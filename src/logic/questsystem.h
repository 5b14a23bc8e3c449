// The player's quests, and what a day's activity has brought.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

namespace QUEST_STATUS {
enum Type { STATUS_NONE, STATUS_IMCOMPLETE, STATUS_COMPLETE, STATUS_OVER };
}

/// How far the player is with a quest.
struct CQuestData {
  int idQuestType;  ///< its id in QuestTemplate
  int QuestStatus;  ///< QUEST_STATUS
  int ObjectCount;  ///< done so far

  bool operator==(const CQuestData&) const = default;
};

class CQuestSystem {
 public:
  // What the activity of a day and of a week has brought, and the chests that have been claimed: those of a
  // day and a week from 1 to 4, those of all achievements by their position.
  int mActivityPoint = 0, mWeekActivityPoint = 0;
  std::set<int> mGetActivity, mGetWeekActivity, mGetAchievement;
  void Reset();  ///< a new day

  /// Takes what the server says of a quest. One that is over leaves the book.
  void AddQuestData(const CQuestData& quest);
  void DelQuestData(int id) { mmapQuest.erase(id); }
  void ClearDailyQuest();
  /// nullptr for a quest that the player does not have.
  const CQuestData* GetQuestData(int id) const;
  /// The first main quest, or nullptr.
  const CQuestData* GetQuestMain() const;
  /// One of that QUEST_TYPE that the player still works on, or nullptr.
  const CQuestData* FindIncomplete(int type) const;

  // What the player can do now, in the order in which he reads it: what is done comes first.

  std::vector<CQuestData> GetQuestShowList() const;         ///< the day's quests, and side quests
  std::vector<CQuestData> GetAchieveQuestShowList() const;  ///< achievements

  // Something can be claimed.

  bool IsNormalPrompt() const;   ///< for a quest or for activity
  bool IsAchievePrompt() const;  ///< for an achievement or for all of them

  /// Goes to the window or the fight that quests of that kind are about. True when the player is on his way.
  /// The ways are in src/ui/task/quickgo.cpp.
  bool QuickGo(int type);

 private:
  std::map<int, CQuestData> mmapQuest;  // by id
};

extern CQuestSystem g_QuestSystem;
