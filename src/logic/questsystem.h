// The player's quests, and what a day's activity has brought.
#pragma once

#include <map>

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
};

class CQuestSystem {
 public:
  int mActivityPoint = 0;  ///< today's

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

  /// Goes to the window or the fight that quests of that kind are about.
  void QuickGo(int type);

 private:
  std::map<int, CQuestData> mmapQuest;  // by id
};

extern CQuestSystem g_QuestSystem;
