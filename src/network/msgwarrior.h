// What can be asked of the server about single heroes and their mechs, and what it tells of them.
#pragma once

#include <array>
#include <optional>

#include "network/fightmessage.h"

class CMsgWarrior : public FightMessage {
 public:
  CMsgWarrior() : FightMessage(MSGTYPE::WARRIOR) {}
  void Process(const Json& reply) override;
  void OnRefused(int action) override;
  void OnNewDay() override;
  void OnSecond(double now) override;

  // To raise a hero.

  void RequestWarriorUpLevel(Id hero, int levels);
  /// To a level that asks for so many rebirths of the main character.
  void RequestWarriorLevelChange(Id hero, int rebirths);
  void CreateStarUpMsg(Id hero);       ///< a break
  void CreateCardAdvanceMsg(Id hero);  ///< he becomes the next card of his character
  void RequestDestinyUp(Id hero);

  // His god weapon.

  void CreateActiveMsg(Id hero);
  void CreateArtifactEhMsg(Id hero);  ///< enhances it
  /// Remolds it but for these attributes, by their places from 1.
  void CreateAlterMsg(Id hero, const std::vector<int>& locked);
  void CreateWeaponUpStarMsg(Id hero, int mark);

  // To win heroes and to give them away.

  void CreateWarriorCompound(Id cardOrSoul, std::optional<int> count = {});  ///< summons
  void RequestWarriorExchange(int card);                                     ///< for medals
  void CreateExcueChangeMsg(int card);                                       ///< for diamonds, too
  enum ReliveType { Normal, Perfect };
  void RequestWarriorRelivePreview(Id hero, ReliveType type);
  void RequestWarriorRelive(Id hero, ReliveType type);
  void RequestWarriorRecycle(const std::vector<Id>& heroes);

  // Soul fixing.

  void RequestWarriorFixsoul(const std::array<Id, 4>& heroes);  ///< by their slots, 0 for an empty one
  void HeroFixsouFresh();

  // Mechs.

  void RequestNewMech();  ///< all of them, for developers
  /// `hero` puts on a mech in place of another one, 0 for none.
  void RequestChangeMech(Id mech, Id hero, Id oldMech);
  void CreateTreatureEnchanceMsg(const std::vector<Id>& materials, Id mech);
  void CreateTreatureFineMsg(Id mech);
  void RequestMechRelive(Id mech, ReliveType type);
  void RequestMechCombind(const std::vector<Id>& stacks);  ///< of mechs that only feed others

  // Trials.

  void RequestTrialFight(int stage);
  void RequestTrialFightSuccess();  ///< the player has seen the fight
  void RequestTrialOpen(int stage);
  void RequestTrialChallenge(int type, int stage, int hours, Id hero);
  void RequestTrialGetReward(int stage);

 private:
  enum Action {
    ACTION_WARRIOR_INFO = 1, ACTION_WARRIOR_DETAIL = 2, ACTION_WARRIOR_ADD_CARD = 4,
    ACTION_WARRIOR_Active = 12,
    ACTION_WARRIOR_ARTIFACTEH = 13, ACTION_WARRIOR_ALTER = 15, ACTION_WARRIOR_WEAPON_STAR = 16,
    ACTION_WARRIOR_START_UP = 20, ACTION_WARRIOR_CARD_ADVANCE = 21, ACTION_WARRIOR_MANUAL_INFO = 55,
    ACTION_WARRIOR_MANUAL_ACT, ACTION_WARRIOR_RECYCLE, ACTION_WARRIOR_LOCK, ACTION_WARRIOR_COMPOUND,
    ACTION_WARRIOR_UPLEVEL, ACTION_WARRIOR_DESTINY, ACTION_WARRIOR_EXCHANGE = 65, ACTION_WARRIOR_FIXSOUL,
    ACTION_WARRIOR_RELIVE, ACTION_WARRIOR_RELIVE_PEVIWE, ACTION_WARRIOR_FIXSOUL_REFRESH,
    ACTION_WARRIOR_CHANGE_LEVEL, ACTION_WARRIOR_NEWRECYCLE, ACTION_WARRIOR_TREASURE_INFO = 73,
    ACTION_WARRIOR_TREASURE_INFOCHANGE, ACTION_WARRIOR_TREASURE_ENC, ACTION_WARRIOR_TREASURE_REF,
    ACTION_WARRIOR_TREASURE_REC, ACTION_WARRIOR_TREASURE_RECRERURN, ACTION_WARRIOR_NEWRECYCLEEXCUESCHANGE,
    ACTION_WARRIOR_MECHCOMBIND,
    ACTION_WARRIOR_TRIAL_FIGHT, ACTION_WARRIOR_TRIALINFO, ACTION_WARRIOR_TRIAL_CHALLENGE,
    ACTION_WARRIOR_TRIAL_GETPRIZE, ACTION_WARRIOR_TRIAL_FIGHT_FINISH = 86, ACTION_WARRIOR_TRIAL_OPEN,
  };

  /// Sends an action with keys, each followed by its value.
  template <class... More>
  void Ask(Action action, const More&... keysAndValues) {
    Append(Begin(action), keysAndValues...);
    SendMsg();
  }
  static void Append(Request&) {}
  template <class Value, class... More>
  static void Append(Request& request, const char* key, const Value& value, const More&... more) {
    Append(request.append(key, value), more...);
  }
};

inline CMsgWarrior g_MsgWarrior;
