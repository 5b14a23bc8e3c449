// Red dots and locks. A layout marks the controls ("dot": "SingleTicket"), the feature tells next to its logic
// when they show, and asks for a look whenever its state has changed:
//
//   const Prompt kPrompts[] = {
//       {SingleTicket, [] { return Tickets() >= 1; }, {{"MainCityPanel", Gacha}}},
//       {MultiTicket, [] { return Tickets() >= 10; }, {{"MainCityPanel", Gacha}}},
//   };
//   PromptMgr::FreshPrompt("GachaPanel", {SingleTicket, MultiTicket});
//
// A kind that no feature has described is off. Locks and the dots that only sum up others are in prompts.cpp.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "host/object.h"

enum class PromptType {
  None,
  // The main window's tabs.
  Warrior, Equip, Bag, Task, Battle, Options, HouseLock, EquipLock, TaskLock,
  // Bag, mail, wings and the house.
  Forge, Smelt, SmeltTwo, SmeltLock, ItemUse, BagUse, Mail, Wing, WingUp, WingCanUp, WingLock, DressPrompt, DressLock,
  HouseMainPrompt,
  // Quests, draws, daily stages.
  NormalTask, AchieveTask, Gacha, SingleTicket, MultiTicket, SingleDiamond, SuperNetLock, Daily, DailyActivityLock,
  // Arena, mines and ladders.
  Athletics, CompetitiveLock, AthleticsPanelLock, Arena, ArenaReward, ArenaHisReward, ResourceLoot, GoldLoot,
  DiamondLoot, Pk, PkAwardDaily, CrossServerPk, CSPkMain, CSPkBubble,
  // Challenges.
  Challenge, ChallengeLock, WorldBoss, Expedition, ExpeditionBuff, Motor, MotorDailyReward, HeroStage, TrialStage,
  // Club and magic school.
  Club, ClubLock, ClubWar, ClubWarBub, ClubNewReport, MagicSchool, MagicSchoolLock, MagicHelp, MainCityMagicHelp,
  // Team equipment.
  NormalUniting, UnitingLock, Stimulate, SinglePotentialToStimulate, OneKeyEquip, OneKeyInsert, OneKeyEnhance,
  OneKeyEnhanceLock, EquipEnhance, EquipAdvance, EquipAdvancedLock, EquipGem, GamLock, HeroChange, EquipHeroChange,
  ReincationLock,
  // Heroes.
  Classify, ClassifyUS, ClassifyJapan, ClassifyOther, OneKeyUp, QualityLock, BreakLock, DestinyLock, HeroRuneLock,
  WeaponLock, WarriorMechLock, ReliveLock, FixsoulLock, HelpLock, DescomLock,
  // The idle window.
  GuajiSpeed, SpeedUpLock, SpeedRward, SpeedRwardRed, LordRed, LordLock, StageGift, SecretArea, SecretLock
};

/// Tells when a kind of prompt shows. Constructing one is enough.
class Prompt {
 public:
  /// The dot of a button behind which the prompt can be found. It is looked at again together with it.
  struct Parent {
    std::string window;
    PromptType kind;
  };

  /// The condition may take the parameter that its window was bound with.
  template <class Condition>
  Prompt(PromptType kind, Condition condition, std::vector<Parent> parents = {}) {
    if constexpr (std::is_invocable_v<Condition>) Register(kind, [condition](int) { return condition(); }, std::move(parents));
    else Register(kind, condition, std::move(parents));
  }

 private:
  static void Register(PromptType kind, std::function<bool(int)> condition, std::vector<Parent> parents);
};

namespace PromptMgr {

/// Whether a prompt of that kind has something to tell now.
bool CheckPrompt(PromptType kind, int parameter = 0);
/// Whether one of several has; those after it are not asked.
bool CheckAnyPrompt(const std::vector<PromptType>& kinds);

/// Finds the marked controls of a window and sets them at once. Every window is bound when it opens; one whose
/// marks depend on what it shows, such as a line of training, binds itself again with that as parameter.
void InitPrompt(Ref window, int parameter = 0);

enum class Scope { Diffuse, Local };  ///< with the dots above, or without

/// Asks for a new look at some marks of a window, open or not. The dots above them follow. What has been asked for
/// is done once a second; until then the same kind is not taken up again, for any window.
void FreshPrompt(std::string_view window, const std::vector<PromptType>& kinds, Scope scope = Scope::Diffuse);
/// The same for all marks that the window had when it was last opened.
void FreshAllPrompt(std::string_view window, Scope scope = Scope::Diffuse, std::optional<int> parameter = {});

/// Sets the marks of all open windows at once.
void ShowAll();

/// One frame, with the server time.
void UpdatePrompt(double now);

}  // namespace PromptMgr
