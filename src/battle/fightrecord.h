// A fight as the server has decided it: who stood where, who did what to whom, who won. The client plays it
// and decides nothing.
//
// Slots: 1 to 6 the own team, 7 to 12 the enemy's, 13 and 14 the two main characters. Who names 13 or 14 as a
// victim means the shield that covers that side.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "battle/battledefine.h"
#include "data/template/stagetemplate.h"
#include "lib/json.h"

constexpr int kSlots = 12;
constexpr bool IsOwnSlot(int slot) { return (slot >= 1 && slot <= 6) || slot == 13; }

/// A buff to be taken off, by its id and the rounds it has left.
struct Dispelled {
  int buffId;
  int round;
};

/// What one hit does to one victim. What is not there does not happen; a 0 that is there does.
struct HitEntry {
  int victimPos = 0;
  std::optional<std::int64_t> hpChange;  ///< negative is damage
  HitType::Type hitType = HitType::Hit;
  bool mainTarget = false;
  std::optional<std::int64_t> Gas;  ///< rage
  /// Shown, never computed.
  std::optional<std::int64_t> Speed, Defence, physicAttack, FinalDamage, FinalDamageReduce;
  std::optional<std::int64_t> ReboundHP;  ///< to whoever hits
  std::optional<std::int64_t> ShiledHP;   ///< above 0 a new shield, else what the shield took, negated
  std::vector<Dispelled> Disperse;
  bool NoAction = false;  ///< the loss that comes with a buff does not hurt visibly

  int hurtEffectID = 0;        ///< of the skill
  bool noAction = false;       ///< this hit does not hurt visibly
  bool ignoreHpFixed = false;  ///< counts as damage even for who counts hits
};
/// By the skill's hits, in their order, what each does to its victims.
using Hits = std::vector<std::vector<HitEntry>>;

/// What running buffs do to one unit before or after an action.
struct TriggerEntry {
  std::optional<std::int64_t> HP, Gas;
  bool NoAction = false;
  std::vector<Dispelled> Disperse;
};
using Triggers = std::vector<std::pair<int, TriggerEntry>>;  ///< by slot

struct Attacker {
  int pos = 0;
  std::optional<int> attackerSkill;  ///< 0: he does nothing this time
  std::optional<std::int64_t> angryChange;
  int buff = 0, round = 0;  ///< what he lays on the victims
  int overlayType = 0;
  bool isAttackRemove = false;  ///< it ends when its bearer is hurt
  bool laysBuff = false;
};

/// A skill with its hits, or a buff with those who get it.
struct Deed {
  std::vector<Attacker> attackers;  ///< the first one leads
  Hits victims;
};

/// One action and what goes with it.
struct SubRound {
  double index = 0;      ///< counts over the whole fight
  bool ischild = false;  ///< an extra action between two turns
  std::vector<Triggers> buffTriggers, endBuffs;
  std::optional<Deed> skill;
  std::vector<Deed> buffs;
};

/// Who a unit is and how he stands. The unit keeps it current.
struct UnitInfo {
  int allIndex = 0;  ///< slot
  std::int64_t hp = 0, maxHp = 0;
  std::optional<int> angry;  ///< rage, 0 to 8

  // What he is; the first that holds counts.
  bool isUnDestroyCreature = false, isCreature = false, isWarrior = false, isMainHero = false;
  Id serverId = 0;
  int cretureEntry = 0;
  int warriorEntry = 0;  ///< the hero's card without its last digits
  std::optional<int> deifyEnhanceLevel, stars;

  // A main character.
  std::string name;
  Id playerId = 0;
  int profession = 0, dressId = 0, wingId = 0;
  Id dressWeapon = 0;

  bool isAssist = false;       ///< hidden until the story calls him
  bool hasApprear = false;     ///< he has an entrance of his own
  std::optional<int> hpFixed;  ///< dies after so many hits, whatever they do
  bool hpInfinite = false, isUnDestroyOnDead = false, isNotDeadPlayAni = false;
  bool alwaysHide = false;  ///< nothing shows over his head
  bool isNPC = false;       ///< a figure of the home: only its name shows
  double nameHeight = 0;
  bool isHideWeapon = false, isHideWing = false, isHideEffect = false, hideBlob = false;
  double blobHeight = 0;
};

struct StageInfo {
  std::map<int, UnitInfo> team;                 ///< by slot
  std::array<UnitInfo, 2> mainHeroTeam;         ///< own and enemy; without a profession he has only a name
  std::vector<std::vector<SubRound>> loopInfo;  ///< by round
  int winner = 0;                               ///< 1: the own side
  std::map<int, std::int64_t> leftHps;          ///< by slot, at the end
  const StageTemplate* stageConfig = nullptr;
  bool isShowBossHp = false;  ///< there is a boss, who gets the whole top of the battle window
  bool isInTest = false;      ///< a developer plays it again
};

/// Reads a record; nothing when it tells no fight.
std::optional<StageInfo> BuildStageInfo(Json record, int stage);
