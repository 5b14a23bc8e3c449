// What can be asked of the server about single heroes and their mechs, and what it tells of them.
#pragma once

#include <array>
#include <optional>

#include "network/message.h"

namespace MSGTYPE { constexpr int WARRIOR = 107; }

class CMsgWarrior : public Message {
 public:
  CMsgWarrior() : Message(MSGTYPE::WARRIOR) {}
  void Process(const Json& reply) override;
  void OnNewDay() override;

  // To raise a hero.

  Request& RequestWarriorUpLevel(Id hero, int levels);
  /// To a level that asks for so many rebirths of the main character.
  Request& RequestWarriorLevelChange(Id hero, int rebirths);
  Request& CreateStarUpMsg(Id hero);   ///< a break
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
  Request& RequestWarriorExchange(int card);                                 ///< for medals
  Request& CreateExcueChangeMsg(int card);                                   ///< for diamonds, too
  enum ReliveType { Normal, Perfect };
  Request& RequestWarriorRelivePreview(Id hero, ReliveType type);
  Request& RequestWarriorRelive(Id hero, ReliveType type);
  Request& RequestWarriorRecycle(const std::vector<Id>& heroes);

  // Soul fixing.

  Request& RequestWarriorFixsoul(const std::array<Id, 4>& heroes);  ///< by their slots, 0 for an empty one
  Request& HeroFixsouFresh();

  // Mechs.

  Request& RequestNewMech();  ///< all of them, for developers
  /// `hero` puts on a mech in place of another one, 0 for none.
  Request& RequestChangeMech(Id mech, Id hero, Id oldMech);
  Request& CreateTreatureEnchanceMsg(const std::vector<Id>& materials, Id mech);
  Request& CreateTreatureFineMsg(Id mech);
  Request& RequestMechRelive(Id mech, ReliveType type);
  Request& RequestMechCombind(const std::vector<Id>& stacks);  ///< of mechs that only feed others

  // Trials.

  Request& RequestTrialFight(int stage);
  Request& RequestTrialFightSuccess();  ///< the player has seen the fight
  Request& RequestTrialOpen(int stage);
  Request& RequestTrialChallenge(int type, int stage, int hours, Id hero);
  Request& RequestTrialGetReward(int stage);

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
    ACTION_WARRIOR_EXCHANGE = 65,
    ACTION_WARRIOR_FIXSOUL,
    ACTION_WARRIOR_RELIVE,
    ACTION_WARRIOR_RELIVE_PEVIWE,
    ACTION_WARRIOR_FIXSOUL_REFRESH,
    ACTION_WARRIOR_CHANGE_LEVEL,
    ACTION_WARRIOR_NEWRECYCLE,
    ACTION_WARRIOR_TREASURE_INFO = 73,
    ACTION_WARRIOR_TREASURE_INFOCHANGE,
    ACTION_WARRIOR_TREASURE_ENC,
    ACTION_WARRIOR_TREASURE_REF,
    ACTION_WARRIOR_TREASURE_REC,
    ACTION_WARRIOR_TREASURE_RECRERURN,
    ACTION_WARRIOR_NEWRECYCLEEXCUESCHANGE,
    ACTION_WARRIOR_MECHCOMBIND,
    ACTION_WARRIOR_TRIAL_FIGHT,
    ACTION_WARRIOR_TRIALINFO,
    ACTION_WARRIOR_TRIAL_CHALLENGE,
    ACTION_WARRIOR_TRIAL_GETPRIZE,
    ACTION_WARRIOR_TRIAL_FIGHT_FINISH = 86,
    ACTION_WARRIOR_TRIAL_OPEN,
  };
};

inline CMsgWarrior g_MsgWarrior;
