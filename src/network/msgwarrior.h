// What can be asked of the server about single heroes, and what it tells of them.
#pragma once

#include <optional>

#include "network/message.h"

namespace MSGTYPE {
constexpr int WARRIOR = 107;
}

class CMsgWarrior : public Message {
 public:
  CMsgWarrior() : Message(MSGTYPE::WARRIOR) {}
  void Process(const Json& reply) override;

  // To raise a hero.

  Request& RequestWarriorUpLevel(Id hero, int levels);
  /// To a level that asks for so many rebirths of the main character.
  Request& RequestWarriorLevelChange(Id hero, int rebirths);
  Request& CreateStarUpMsg(Id hero);       ///< a break
  Request& CreateCardAdvanceMsg(Id hero);  ///< he becomes the next card of his character
  Request& RequestDestinyUp(Id hero);

  // His god weapon.

  Request& CreateActiveMsg(Id hero);
  Request& CreateArtifactEhMsg(Id hero);  ///< enhances it
  /// Remolds it but for these attributes, by their places from 1.
  Request& CreateAlterMsg(Id hero, const std::vector<int>& locked);
  Request& CreateWeaponUpStarMsg(Id hero, int mark);

  // To win heroes and to give them away.

  Request& CreateWarriorCompound(Id cardOrSoul, std::optional<int> count = {});  ///< summons
  Request& RequestWarriorRelivePreview(Id hero, bool isPerfect);
  Request& RequestWarriorRelive(Id hero, bool isPerfect);
  Request& RequestWarriorRecycle(const std::vector<Id>& heroes);

 private:
  enum Action {
    ACTION_WARRIOR_INFO = 1,
    ACTION_WARRIOR_DETAIL = 2,
    ACTION_WARRIOR_ADD_CARD = 4,
    ACTION_WARRIOR_Active = 12,
    ACTION_WARRIOR_ARTIFACTEH = 13,
    ACTION_WARRIOR_ALTER = 15,
    ACTION_WARRIOR_WEAPON_STAR = 16,
    ACTION_WARRIOR_START_UP = 20,
    ACTION_WARRIOR_CARD_ADVANCE = 21,
    ACTION_WARRIOR_MANUAL_INFO = 55,
    ACTION_WARRIOR_MANUAL_ACT,
    ACTION_WARRIOR_RECYCLE,
    ACTION_WARRIOR_LOCK,
    ACTION_WARRIOR_COMPOUND,
    ACTION_WARRIOR_UPLEVEL,
    ACTION_WARRIOR_DESTINY,
    ACTION_WARRIOR_RELIVE = 67,
    ACTION_WARRIOR_RELIVE_PEVIWE,
    ACTION_WARRIOR_CHANGE_LEVEL = 70,
    ACTION_WARRIOR_NEWRECYCLE,
  };
};

inline CMsgWarrior g_MsgWarrior;
