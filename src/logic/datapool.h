// What the client remembers of a session besides the player himself, and what features hand to each other
// through it.
#pragma once

#include <array>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "data/datadef.h"
#include "data/property.h"
#include "logic/session.h"
#include "logic/shopcache.h"
#include "logic/titles.h"
#include "logic/trials.h"

/// What the player has done in a stage.
struct StageRecord {
  int stageID;
  int star;  ///< 0: not passed yet
};

/// What the forge offers for smelt value.
struct ForgeOffer {
  Id item;  ///< a piece of equipment with its attributes, or any other item
  std::pair<int, double> baseattr;
  PropertyPairs attachattr;
  int nums;   ///< how many, unless it is equipment
  int times;  ///< refreshes used today
  std::int64_t needvalue;
};

class CDataPool : public ShopCache, public Titles, public Trials {
 public:
  /// Tells the host which push notices the player wants. Once at every login.
  void Init();

  int day = 1;  ///< 1 to 7: decides which heroes can be exchanged
  void NextDay() { day = day % 7 + 1; }

  // What diamonds buy when heroes are drawn.
  int diaover = 1;  ///< 0 while the day's free draw is there
  int isTen = 1;    ///< 0 while the day's first ten draws are cheaper

  int currentStage = 0;  ///< being entered, fought or replayed
  std::map<int, StageRecord> stages;
  std::map<int, int> bossstage;  ///< the stars won in boss stages
  bool IsBossStagePerfect(int stage) const { return bossstage.contains(stage) && bossstage.at(stage) >= 3; }
  /// The player has passed it.
  bool IsStageOpen(int stage) const {
    auto record = stages.find(stage);
    return record != stages.end() && record->second.star > 0;
  }

  int showVipLv = 0;  ///< the level that the VIP window opens on, 0 for the player's own
  std::string chargeItemName = "钻石";  ///< what is being bought for money, as the host names it
  std::string holidayName;

  // Server switches. They hide controls.

  bool rankSwitch = false, exchangeSwitch = false;
  /// 1 the ranking switch, 2 the exchange switch; any other is off.
  bool CheckSystemSwitch(int kind) const { return kind == 1 ? rankSwitch : kind == 2 && exchangeSwitch; }

  // Rewards. Who gives some empties the list, adds them, perhaps sets what follows, and opens "GetItemPanel":
  //
  //   g_DataPool.ClearAllRewardData();
  //   g_DataPool.SetRewardData(reply["items"].As<Items>());
  //   UIUtility::ShowPanel("GetItemPanel");

  Items comRewardList;
  /// Adds rewards: each item once, runes and mechs last.
  void SetRewardData(const Items& rewards);
  void ClearAllRewardData() { comRewardList.clear(); }
  /// A package is shown before the list, as it is.
  void OpenGiftPackage(const Items& package);

  /// The next rewards that the window shows, at most that many; they are taken off. Empty when all have been
  /// shown.
  Items TakeRewardPage(std::size_t most);
  /// The window has closed: forgets what it has not shown, and goes on with what had to wait for it.
  void OnRewardsClosed();

  std::function<void()> funCallbak;  ///< runs once, when the reward window is gone
  bool quickSmash = false;           ///< the rewards come from quickly smashed eggs

  bool IsGuiUnActiveSelf = false;  ///< the tutorial hides while a level-up is told

  // Notices that scroll over the screen, and red packets.

  bool bShowAnnunciate = true;  ///< the player turns them on or off
  /// Some windows show them even when they are off.
  bool IsShowAnnunciate() const;

  std::optional<ForgeOffer> forgeInfo;  ///< unset until the server has told
  /// The qualities that are smelted at one go, the lowest first.
  std::array<bool, 5> TheBatchMeltingToggle{true, true, true, true, false};

  // Push notices, by the position of their switch from 1: ladder matches, the world boss, fruits.

  void SetPushTag(int position, bool on);
  bool GetPushTag(int position) const;

  // The home tells of items that can be used, until the player has looked at them.

  bool clickItemPoint = true;   ///< the items of this session have not been seen yet
  bool addItemUseItem = false;  ///< a usable one has come since

  // Teams: team.cpp.

  int fightteamidx = 1;  ///< the layout that fights
  /// A layout, 1 to 5. Some windows edit a team of their own instead. Empty when there is none.
  const TeamLayout& GetTeamByIndex(int index, TeamWndType::Type window = TeamWndType::Normal) const;
  void SetTeamByIndex(int index, TeamLayout layout, TeamWndType::Type window = TeamWndType::Normal);
  /// Computes the fight power of a layout's heroes anew.
  void RebuildTeam(int index);

  /// The reinforcements. They do not fight; the stronger they are, the more they add to the main team.
  const TeamLayout& GetSecondTeam() const { return secondTeam; }
  void SetSecondTeam(TeamLayout layout);
  /// What they add to each hero of the main team; kept until it is asked for with `anew`.
  const Property& GetSecondTeamBattleProperty(bool anew = false);

  bool IsMainTeam(Id hero) const;
  bool IsSecondTeam(Id hero) const;
  /// One of the reinforcements is the same character.
  bool IsSecondTeamSameType(Id hero) const;
  /// One of both teams is that character, with this card or a better one.
  bool CheckHasHeroType(Id card) const;

  /// Who has left a team since the last change was confirmed: they lose what it gave them.
  std::vector<Id> teamRebuild;
  /// The main team as the server has it, while a change is on its way.
  std::optional<TeamLayout> confirmedTeam;
  /// The server has confirmed a change of a team. Returns what is to be told of bonds that are active now.
  std::vector<std::string> OnTeamChanged();

  TeamLayout defLayout;  ///< the team that defends the player in the arena

  // Soul fixing.

  std::array<Id, 4> FixsoulCardGroup{};  ///< the heroes chosen for it, 0 for none
  /// Whether the quick choice takes quality 2, 3, 4.
  std::array<bool, 3> TheChooseOfzhuling{true, true, false};
  bool IsOpenZhulingTips = true;
  /// What it has added so far, by attribute.
  void SetFixsoulUpAtt(std::map<int, double> gains);
  Property GetProperOfFxisoule() const;

  // The manual of heroes: entries that are activated add something for good, and more once all of a type are.

  void InitMercenaryManual(Json entries);
  void UpdateMercenaryManual(int type, int position);
  Property GetManualProperty() const;

 private:
  Items giftPackage;
  std::array<bool, 3> pushTags{};
  std::array<TeamLayout, 5> team;
  TeamLayout secondTeam;
  std::optional<Property> secondProperty;
  std::map<int, double> FixsoulUpAtt;
  std::map<int, std::set<int>> ManualActivating;  // positions by type
};

extern CDataPool g_DataPool;
