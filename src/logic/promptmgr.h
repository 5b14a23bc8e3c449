// Red dots and locks. A layout marks the controls ("dot": "WorldBoss"), and the feature tells next to its
// logic when they show:
//
//   const Prompt kBoss(PromptType::WorldBoss, [] { return WorldBossMgr.IsOpen(); });
//
// The marks of all open windows are looked at once a second and whenever a window opens, so nobody tells of a
// change. Conditions only read, and quickly. One that depends on what a window shows stands in that window's
// file. Nobody else switches a mark.
//
// A kind that no feature has described is off. prompts.cpp holds what needs no feature of its own: the locks
// and the dots that only sum up others.
#pragma once

#include <functional>
#include <vector>

/// The numbers are the same everywhere in the game. 25 to 28 and 35 are free.
enum class PromptType {
  None,
  Warrior, Equip, Bag, Task, Battle, Forge, Options, Smelt, NormalTask, AchieveTask,
  SingleTicket, MultiTicket, SingleDiamond, NormalUniting, SinglePotentialToStimulate, Stimulate, Daily,
  Gacha,
  Athletics, Arena, ArenaReward, ResourceLoot, GoldLoot, DiamondLoot,
  Mail = 29, TaskLock, EquipLock, QualityLock, BreakLock, DestinyLock,
  GamLock = 36, EquipAdvancedLock, UnitingLock, SuperNetLock, DailyActivityLock, CompetitiveLock,
  ChallengeLock,
  SmeltLock, SpeedUpLock, ReliveLock, FixsoulLock, HelpLock, AthleticsPanelLock,
  WorldBoss, Expedition, Challenge, OneKeyEquip, OneKeyInsert, ExpeditionBuff, ArenaHisReward,
  EquipEnhance, EquipAdvance, EquipGem, Classify, ClassifyUS, ClassifyJapan, ClassifyOther,
  Club, ClubLock, HeroRuneLock, LordLock, Pk, PkAwardDaily, OneKeyUp, Wing, GuajiSpeed, ItemUse, WingLock,
  WingUp,
  OneKeyEnhance, OneKeyEnhanceLock, MagicSchool, MagicSchoolLock, MagicHelp, MainCityMagicHelp,
  Motor, MotorDailyReward, ReincationLock, HeroChange, EquipHeroChange, LordRed, HeroStage, SpeedRward,
  SpeedRwardRed,
  DescomLock, WeaponLock, StageGift, ClubWarBub, ClubWar, WingCanUp, ClubNewReport, WarriorMechLock,
  TrialStage,
  DressPrompt, DressLock, HouseLock, SmeltTwo, BagUse, HouseMainPrompt, SecretLock, SecretArea,
  CrossServerPk, CSPkMain, CSPkBubble
};

/// Tells when a kind of prompt shows. Constructing one is enough.
class Prompt {
 public:
  Prompt(PromptType kind, std::function<bool()> condition);
};

namespace PromptMgr {

/// Whether a prompt of that kind has something to tell now.
bool CheckPrompt(PromptType kind);
/// Whether one of several has; those after it are not asked.
bool CheckAnyPrompt(const std::vector<PromptType>& kinds);

/// Sets the marks of all open windows.
void ShowAll();

}  // namespace PromptMgr
