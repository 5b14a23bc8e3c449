// Red dots and locks. A layout marks the controls ("dot": "WorldBoss"), the feature tells next to its logic
// when they show, and asks for a look whenever its state has changed:
//
//   const Prompt kPrompts[] = {
//       {PromptType::WorldBoss, [] { return WorldBossMgr.IsOpen(); }},
//   };
//   PromptMgr::FreshPrompt("ChallengePanel", {PromptType::WorldBoss});
//
// A kind that no feature has described is off. prompts.cpp holds what needs no feature of its own: the locks,
// the dots that only sum up others, and which dots lie above which.
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "host/object.h"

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
  /// The condition may take the parameter that its window was bound with.
  template <class Condition>
  Prompt(PromptType kind, Condition condition) {
    if constexpr (std::is_invocable_v<Condition>) Register(kind, [condition](int) { return condition(); });
    else Register(kind, condition);
  }

 private:
  static void Register(PromptType kind, std::function<bool(int)> condition);
};

/// The dot of a button behind which the prompt can be found. It is looked at again together with the prompt.
struct PromptAbove {
  PromptType kind;
  std::string_view window;
  PromptType above;
};
std::span<const PromptAbove> PromptsAbove();

namespace PromptMgr {

/// Whether a prompt of that kind has something to tell now.
bool CheckPrompt(PromptType kind, int parameter = 0);
/// Whether one of several has; those after it are not asked.
bool CheckAnyPrompt(const std::vector<PromptType>& kinds);

/// Finds the marked controls of a window and sets them at once. Every window is bound when it opens; one
/// whose marks depend on what it shows, such as a line of training, binds itself again with that as
/// parameter.
void InitPrompt(Ref window, int parameter = 0);

enum class Scope { Diffuse, Local };  ///< with the dots above, or without

/// Asks for a new look at some marks of a window, open or not. The dots above them follow. What has been
/// asked for is done once a second; until then the same kind is not taken up again, for any window.
void FreshPrompt(std::string_view window, const std::vector<PromptType>& kinds, Scope scope = Scope::Diffuse);
/// The same for all marks that the window had when it was last opened.
void FreshAllPrompt(std::string_view window, Scope scope = Scope::Diffuse, std::optional<int> parameter = {});

/// Sets the marks of all open windows at once.
void ShowAll();

/// One frame, with the server time.
void UpdatePrompt(double now);

}  // namespace PromptMgr
