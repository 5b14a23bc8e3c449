#include "ui/hyperlink/hyperlinkobj.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/activitygathertemplate.h"
#include "data/template/hyperlinktemplate.h"
#include "data/template/stageactivitytemplate.h"
#include "data/template/stagetemplate.h"
#include "logic/clubmgr.h"
#include "logic/clubwar.h"
#include "logic/datapool.h"
#include "logic/functionopen.h"
#include "logic/lottery.h"
#include "logic/turntable.h"
#include "logic/welfactivitymgr.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"

namespace {

constexpr int kStages = 100;                                  // and all above
constexpr int kVip = 40, kFirstVipGift = 41, kLastVipGift = 54;  // these lead to the pages from 2 on

struct Link {
  int id;
  std::vector<Condition> conditions = {};  ///< the first that fails tells why
  std::string_view window = {};  ///< where it leads; closed until somebody has built that
  /// What opens the window: a method of its class, or a request whose answer does. Without one it is just
  /// shown.
  std::string_view opener = {};
  std::function<int()> number = {};  ///< for "%d" in the opener; nothing opens while it is 0
  std::string_view also = {};        ///< a call besides
  int tab = 0;                       ///< of the main window, which comes first
  bool closes = true;                ///< else the player finds the ways again when he comes back
  bool once = false;                 ///< nothing happens when he is there already
};

/// The feature's place among the daily ways to play names a stage, and that is compared with his level.
Condition FromGathered(const ActivityGatherTemplate* (*row)()) {
  return [row](bool tell) { return !row() || IsFunctionOpened(row()->stage, tell); };
}
const ActivityGatherTemplate* Defence() { return RowAt<ActivityGatherTemplate>(3); }
const ActivityGatherTemplate* Ruins() { return RowAt<ActivityGatherTemplate>(11); }
const ActivityGatherTemplate* Training() { return FindBy<&ActivityGatherTemplate::type>("80"); }

/// Two events reward what players pay in all; a way leads to one of them.
Condition WhileTotalCharge(int which) {
  return When([which] { return g_WelfActivityMgr.totalCharge == which; }, "HyperlinkCloseWarning");
}

bool MayFightForClub(bool tell) {
  const int level = ConstantTemplate.CLUBWAR_LIMIT_CLUB_LV, hours = ConstantTemplate.CLUBWAR_LIMIT_CLUB_HOUR;
  std::string reason;
  if (g_ClubMgr.GetClubLevel() < level) reason = GameMessage("ClubWar_ClubLvLess", level);
  else if (!g_ClubWar.IsJoinTimeEnough()) reason = GameMessage("ClubWar_ClubJoinTimeLess", hours);
  if (tell) MessageBoxPanel::ShowMessage(reason);
  return reason.empty();
}

const Condition kHasClub = When([] { return g_ClubMgr.IsJoinClub(); }, "clubNoClub");
const Condition kHasClubOrSilence = When([] { return g_ClubMgr.IsJoinClub(); }, "");

Link DailyStage(int id, int kind) {
  auto row = [kind] { return FindBy<&StageActivityTemplate::type>(kind); };
  return {.id = id,
          .conditions = {[row](bool tell) { return row() && IsFunctionOpened(row()->needLevel, tell); }},
          .window = "DailyPanel",
          .opener = "OpenPanel(%d)",
          .number = [row] { return row()->entry; }};
}

Link ClubDungeon(int id, std::string_view window, std::string_view opener) {
  return {.id = id,
          .conditions = {FromLevel(ConstantTemplate.Guide_BtnClub),
                         FromLevel(ConstantTemplate.ClubStageLimit), kHasClub},
          .window = window,
          .opener = opener,
          .number = [] { return g_ClubMgr.GetFBChapter(); }};
}

const Link kLinks[] = {
    {.id = 1, .conditions = {FromLevel(ConstantTemplate.LOOT_IDNeedStage)}, .window = "LootPanel"},
    {.id = 2, .conditions = {FromLevel(ConstantTemplate.LOOT_IDNeedStage)}, .window = "LootPanel"},
    {.id = 3,
     .conditions = {FromLevel(ConstantTemplate.ExpeditionOpenLv)},
     .window = "ExpeditionShopPanel",
     .opener = "OpenPanelOnTheTop(2)"},
    {.id = 4,
     .conditions = {FromLevel(ConstantTemplate.ExpeditionOpenLv)},
     .window = "ExpeditionShopPanel",
     .opener = "OpenPanel(1)"},
    {.id = 5,
     .conditions = {FromLevel(ConstantTemplate.AthleticsPanelLock)},
     .window = "ArenaShopPanel",
     .opener = "g_MsgShop:RequestShopInfo(3)"},
    {.id = 7,
     .conditions = {FromLevel(ConstantTemplate.LordCrusadeLv)},
     .window = "SuzerainPanel",
     .opener = "g_MsgLord:RequestAllInfo()",
     .closes = false,
     .once = true},
    {.id = 8,
     .conditions = {FromLevel(ConstantTemplate.PkActivityOpenLv)},
     .window = "PkRewardDailyPanel",
     .closes = false},
    {.id = 9,
     .conditions = {FromLevel(ConstantTemplate.PkActivityOpenLv)},
     .window = "PkRewardSeasonPanel",
     .closes = false},
    {.id = 10,
     .conditions = {FromLevel(ConstantTemplate.ClubLimitOpenLv), kHasClub},
     .window = "ClubGiftPanel",
     .closes = false},
    DailyStage(12, 11),
    DailyStage(13, 12),
    {.id = 15,
     .conditions = {FromLevel(ConstantTemplate.TaskOpenLv)},
     .window = "TaskPanel",
     .tab = CPanelMain::TASK},
    DailyStage(17, 2),
    DailyStage(18, 3),
    DailyStage(19, 4),
    DailyStage(20, 5),
    {.id = 22, .conditions = {FromGathered(Defence)}, .window = "GvePanel"},
    {.id = 23,
     .conditions = {FromLevel(ConstantTemplate.ExpeditionOpenLv)},
     .window = "ExpeditionPanel",
     .also = "GoTo(\"Challenge\")",
     .tab = CPanelMain::OPTION},
    {.id = 24, .conditions = {FromLevel(ConstantTemplate.SuperNetOpenLv)}, .window = "GachaPanel"},
    {.id = 25, .conditions = {FromGathered(Ruins)}, .window = "ExplorePanel"},
    {.id = 26,
     .conditions = {When([] { return g_WelfActivityMgr.GetNewCoutinueTime() > 0; }, "")},
     .window = "WelfarePanel",
     .opener = "OpenWelfareByType(10,2)",
     .tab = CPanelMain::OPTION},
    {.id = 27, .conditions = {FromGathered(Training)}, .window = "StrivePanel"},
    {.id = 28,
     .conditions = {FromGathered(Training)},
     .window = "ExchangeShopPanel",
     .opener = "Open(1,4)"},
    {.id = 29,
     .conditions = {kHasClubOrSilence},
     .window = "ArenaShopPanel",
     .opener = "g_MsgShop:RequestShopInfo(4)",
     .tab = CPanelMain::OPTION},
    {.id = 30,
     .conditions = {FromLevel(ConstantTemplate.pkOpen)},
     .window = "ExchangeShopPanel",
     .opener = "Open(1,6)"},
    {.id = 31,
     .conditions = {FromLevel(ConstantTemplate.PlunderLockLv)},
     .window = "ResourceLootPanel",
     .opener = "OpenPanel(1)"},
    {.id = 32,
     .conditions = {When([] { return g_turntable.GetTimeTotal() > 0; }, "TURNTABLE_Timeover"),
                    FromLevel(ConstantTemplate.Turntable)},
     .window = "TurntablePanel"},
    {.id = 33,
     .conditions = {FromLevel(ConstantTemplate.TaskOpenLv)},
     .window = "TaskPanel",
     .tab = CPanelMain::TASK},
    {.id = 34, .conditions = {When([] { return false; }, "SmashActivityIsOver")}},
    {.id = 35, .conditions = {FromLevel(ConstantTemplate.WorldBattle)}, .window = "WorldBattlePanel"},
    {.id = 36,
     .conditions = {FromLevel(ConstantTemplate.WorldBattle)},
     .window = "ExchangeShopPanel",
     .opener = "Open(1,7)"},
    {.id = 37, .window = "RankPanel", .opener = "OpenInit(8,true)"},
    {.id = kVip, .window = "VipPanel", .also = "SetPanelOpenOfpanelsChildFalse()"},
    {.id = 55, .conditions = {FromLevel(ConstantTemplate.TaskOpen)}},
    {.id = 56, .conditions = {kHasClub}, .window = "ClubIndustryPanel"},
    {.id = 57,
     .conditions = {FromLevel(ConstantTemplate.WorldBossOpenLv)},
     .window = "WorldBossPanel",
     .also = "g_MsgWorldBoss:RequestWorldBossInfo()"},
    {.id = 58, .conditions = {WhileTotalCharge(1)}, .window = "WelfarePanel"},
    {.id = 59, .conditions = {WhileTotalCharge(2)}, .window = "WelfarePanel"},
    ClubDungeon(63, "ClubFbPanel", "OpenByChapterID(%d)"),
    ClubDungeon(64, "ClubFbInfoPanel", "OpenByChapter(%d)"),
    {.id = 65,
     .conditions = {FromLevel(ConstantTemplate.ClubRollLimit), kHasClub},
     .window = "ClubHeroPanel"},
    {.id = 66, .window = "FirstChargePanel"},
    {.id = 67, .conditions = {FromLevel(ConstantTemplate.MainWeaponOpen)}},
    {.id = 68,
     .conditions = {FromLevel(ConstantTemplate.CompetitiveOpenLv),
                    FromLevel(ConstantTemplate.PkActivityOpenLv)},
     .window = "ArenaShopPanel",
     .opener = "g_MsgRank:RequestSingleRank(7,true);g_MsgShop:RequestShopInfo(5)",
     .tab = CPanelMain::OPTION,
     .closes = false},
    {.id = 69,
     .window = "SpecialShopPanel",
     .opener = "Open(1,1)",
     .also = "SetPanelOpenOfpanelsChildFalse()"},
    {.id = 70, .conditions = {FromLevel(ConstantTemplate.MotorOpenLv)}, .window = "MotorcyclePanel"},
    {.id = 71, .conditions = {FromLevel(ConstantTemplate.HeroStage)}, .window = "HeroLifePanel"},
    {.id = 72,
     .conditions = {FromLevel(ConstantTemplate.WelfareCatOpenLv)},
     .window = "WelfarePanel",
     .opener = "OpenWelfareByType(20,1)"},
    {.id = 73, .conditions = {FromLevel(ConstantTemplate.MagicSchoolOpenLv)}, .window = "MagicAcademyPanel"},
    {.id = 74, .conditions = {MayFightForClub}, .window = "ClubWarPanel"},
    {.id = 75,
     .conditions = {FromLevel(ConstantTemplate.LotteryOpenLv),
                    When([] { return g_Lottery.m_status == 1; }, "")},
     .window = "LotteryPanel"},
    {.id = 76,
     .conditions = {FromLevel(ConstantTemplate.SecretAreaOpenLv)},
     .window = "SecretAreaPanel",
     .opener = "g_MsgSecretArea:RequestAllInfo()",
     .once = true},
    {.id = 99, .closes = false},
    {.id = kStages, .also = "Toast(\"HyperlinkQualityUp\")"},
};

/// Many ways share a row. Whoever looks at one that leads to a VIP gift has that gift's page open next.
int Resolve(int id) {
  if (id >= kFirstVipGift && id <= kLastVipGift) g_DataPool.showVipLv = id - kFirstVipGift + 2;
  return std::min(id, kStages);
}

const Link* Find(int id) {
  id = Resolve(id);
  if (id >= kFirstVipGift && id <= kLastVipGift) id = kVip;
  auto link = std::ranges::find(kLinks, id, &Link::id);
  return link == std::end(kLinks) ? nullptr : link;
}

std::string OpenerOf(const Link& link) {
  const std::string call = link.number ? Format(link.opener, link.number()) : std::string(link.opener);
  if (call.empty() || call.starts_with("g_")) return call;
  return Layouts::Find(link.window)->windowClass + ":" + call;
}

bool Exists(const Link& link) {
  return (link.window.empty() || IsBuilt(link.window)) && Calls::Known(OpenerOf(link)) &&
         Calls::Known(link.also);
}

}  // namespace

HyperlinkObj::HyperlinkObj(int id) : linkID(id) {
  if (id <= 0) logerror("linkID不存在,id:" + std::to_string(id));
}

const HyperlinkTemplate* HyperlinkObj::Row() const {
  static const HyperlinkTemplate none{};
  auto* row = ::Find<HyperlinkTemplate>(Resolve(linkID));
  return row ? row : &none;
}

std::string HyperlinkObj::LinkTitle() const { return Row()->Title; }
std::string HyperlinkObj::Icon() const { return Row()->icon; }

std::string HyperlinkObj::LinkName() const {
  if (linkID <= kStages) return Row()->Content;
  auto* stage = ::Find<StageTemplate>(linkID);
  return stage ? stage->title : "";
}

std::string HyperlinkObj::LinkLockLb() const {
  return linkID > kStages ? GameMessage("HyperStageLockLb") : Row()->LockLabel;
}

bool HyperlinkObj::Available(bool tell) const {
  const Link* link = Find(linkID);
  return link && std::ranges::all_of(link->conditions, [tell](auto& holds) { return holds(tell); }) &&
         Exists(*link);
}

bool HyperlinkObj::To() const {
  const Link* link = Find(linkID);
  if (!link || !Available()) return false;
  if (link->once && UIUtility::GetPanelSceneObject(link->window)) return false;
  if (link->tab) g_PanelMain.SetToggleValue(link->tab);
  const bool isThere = link->tab && UIUtility::IsPanelShowing(link->window);  // it is the tab's own
  if (link->opener.empty()) {
    if (!link->window.empty() && !isThere) UIUtility::ShowPanelOnTheTop(link->window);
  } else if (!link->number || link->number()) {
    UIUtility::SetTopPanelBeforeOpen(link->window);
    Calls::Run(OpenerOf(*link));
  }
  Calls::Run(link->also);
  return link->closes;
}
