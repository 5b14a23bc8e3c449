#include "ui/clubfb/panelclubfbinfo.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/avatartemplate.h"
#include "data/template/club_stage.h"
#include "data/uihelper.h"
#include "lib/text.h"
#include "logic/clubdungeon.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "network/msgclubdungeon.h"
#include "ui/club/clubcard.h"
#include "ui/clubfb/panelclubfb.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/team/panelresourceteam.h"

namespace {

enum Control {
  Name,
  Progress,
  PassReward,
  Challenges,
  FirstBoss,
  BoxDot = FirstBoss + 3,
  BoxTime,
  FirstToggle,
  Boxes = FirstToggle + 3,
  Detail,
  Card,
  Faction,
  Health,
  HealthText,
  Coins,
  Range,
  KillPrize,
  Preview,
  Kinds,
  PreviewTime,
  DetailPassReward,
  AttemptsLeft,
  FirstState,
  FactionPicture = FirstState + 3
};
enum BossControl { Head, BossName, BossHealth, Killer, Dead };
enum BoxControl { BoxItem, Taker, Untaken };
enum StateControl { Attack, HealthLeft, MyPrize, MyCount, MyBox };
constexpr Id kClubCoin = 17;

const Destination kFloor("Link64",
                         {FromLevel(ConstantTemplate.Guide_BtnClub),
                          FromLevel(ConstantTemplate.ClubStageLimit), HasClub},
                         [] {
                           WithClub([] {
                             if (const int floor = g_ClubMgr.GetFBChapter())
                               g_ClubFbInfoPanel.OpenByChapter(floor);
                           });
                         });

std::string HeadOf(const club_stage& row) {
  auto* avatar = Find<AvatarTemplate>(row.avatarID);
  return avatar ? avatar->iconPath : "";
}

/// A place among the boxes that a boss has left.
struct Box {
  int place;
  Id reward = 0;  ///< 0 while nobody has taken it
  std::string taker;
};

std::vector<Box> BoxesOf(const ClubBoss* boss) {
  std::vector<Box> boxes;
  for (int place = 1; place <= CClubDungeon::kBoxes; ++place) boxes.push_back({place});
  if (boss)
    for (const auto& [reward, claims] : boss->name)
      for (const auto& [taker, place] : claims)
        if (place >= 1 && place <= CClubDungeon::kBoxes)
          boxes[std::size_t(place) - 1] = {place, reward, taker};
  return boxes;
}

/// The first thing in a box is what it is known by.
Item FirstOf(Id reward) {
  const Items items = Template::GetRewardItems(int(reward), g_Hero.GetLevel());
  return items.empty() ? Item{} : items[0];
}

/// Boxes of one kind, and how many of them are left.
struct BoxKind {
  Item item;
  int left, all;
};

int CountTaken(const ClubBoss* boss, Id reward) {
  return boss && boss->gainprize.contains(reward) ? int(boss->gainprize.at(reward).size()) : 0;
}

std::vector<BoxKind> KindsOn(int floor) {
  std::vector<BoxKind> kinds;
  for (int type = 1; type <= CClubDungeon::kBosses; ++type) {
    auto* row = CClubDungeon::RowOf(floor, type);
    auto* boss = g_ClubDungeon.Find(floor, type);
    for (std::size_t i = 0; row && i < std::min(row->idreward.size(), row->nums.size()); ++i) {
      const int left = row->nums[i] - CountTaken(boss, row->idreward[i]);
      kinds.push_back({FirstOf(row->idreward[i]), std::max(left, 0), row->nums[i]});
    }
  }
  return kinds;
}

}  // namespace

void QORM_ClubFbInfoPanel::OpenByChapter(int chapter) {
  floor = std::clamp(chapter, 1, std::max(CClubDungeon::LastFloor(), 1));
  HideBossInfoPanel();
  UIUtility::ShowPanel("ClubFbInfoPanel");
}

void QORM_ClubFbInfoPanel::OnOpen(Ref) {
  boxesOf = 1;
  HideBossInfoPanel();
  PreviewBox(false);
  m_wnd[FirstToggle]->Switch(true);
}

void QORM_ClubFbInfoPanel::Draw() {
  ShowBosses();
  ShowBoxes();
  ShowDetail();
  SecondUpdate(Time.GetServerTime());
}

/// Boxes can be opened as long as the dungeon is. Meanwhile challenges come back.
void QORM_ClubFbInfoPanel::SecondUpdate(double) {
  m_wnd[Challenges]->text = m_wnd[AttemptsLeft]->text = std::to_string(g_ClubDungeon.challenges);
  const double left = SecondsUntilHour(CClubDungeon::kClosingHour);
  m_wnd[BoxTime]->text = left > 0 ? TimeLeft::Hours.Text(left, "BeforeTimeReward") : "";
  m_wnd[PreviewTime]->text = left > 0 ? TimeLeft::Hours.Text(left, "BeforeTimeReward2") : "";
}

void QORM_ClubFbInfoPanel::ShowBosses() {
  m_wnd[Progress]->value = g_ClubDungeon.GetFBChapterProgress(floor);
  m_wnd[BoxDot]->active = g_ClubDungeon.IsFbChapterPrompt(floor);
  for (int type = 1; type <= CClubDungeon::kBosses; ++type) {
    auto* row = CClubDungeon::RowOf(floor, type);
    auto* boss = g_ClubDungeon.Find(floor, type);
    if (!row) continue;
    Ref card = m_wnd[FirstBoss + type - 1];
    m_wnd[Name]->text = row->name;
    m_wnd[PassReward]->text = m_wnd[DetailPassReward]->text = GameMessage("ClubFbPassStage", row->contribute);
    card[Head]->texture = HeadOf(*row);
    card[BossName]->text = row->bossname;
    card[BossHealth]->value = boss ? boss->Health() : 1;
    card[Dead]->active = boss && boss->IsDead();
    card[Killer]->text =
        boss && boss->IsDead() ? GameMessage("Fb_Killer_Name") + WithoutMarkup(boss->killer) : "";
  }
}

void QORM_ClubFbInfoPanel::ShowBoxes() {
  for (int type = 1; type <= CClubDungeon::kBosses; ++type) {
    Ref tab = m_wnd[FirstToggle + type - 1];
    auto* row = CClubDungeon::RowOf(floor, type);
    auto* boss = g_ClubDungeon.Find(floor, type);
    const Id claimed = g_ClubDungeon.GetMyClaimRewardByType(floor, type);
    if (row) tab->text = row->bossname;
    const bool canClaim = boss && boss->IsDead() && !claimed;
    FindChild(tab, "Dot")->active = canClaim;
    FindChild(tab, "Taken")->active = claimed != 0;

    Ref state = m_wnd[FirstState + type - 1];
    state[Attack]->active = state[HealthLeft]->active = boss && !boss->IsDead();
    state[HealthLeft]->value = boss ? boss->Health() : 1;
    state[MyBox]->active = canClaim;
    const Item prize = claimed ? FirstOf(claimed) : Item{};
    auto* item = Template::GetItemTemplate(prize.id);
    state[MyPrize]->texture = item ? item->icon : "";
    state[MyPrize]->active = item != nullptr;
    state[MyCount]->text = item ? "x" + std::to_string(prize.count) : "";
  }
  Fill(m_wnd[Boxes], BoxesOf(g_ClubDungeon.Find(floor, boxesOf)), [](Ref row, const Box& box) {
    row->call = Format("QORM_ClubFbInfoPanel:OnClickBoxItem(%d)", box.place);
    row[Untaken]->active = !box.reward;
    row[BoxItem]->active = box.reward != 0;
    row[Taker]->text = WithoutMarkup(box.taker);
    if (!box.reward) return;
    const Item item = FirstOf(box.reward);
    ItemCard::SetData(row[BoxItem], item.id, item.count);
    row[BoxItem][ItemCard::Name]->text = "";  // his who has taken it stands there
  });
  Fill(m_wnd[Kinds], KindsOn(floor), [](Ref card, const BoxKind& kind) {
    ItemCard::SetData(card, kind.item.id, kind.item.count);
    card[ItemCard::Name]->text = Format("%d/%d", kind.left, kind.all);
  });
}

void QORM_ClubFbInfoPanel::ShowDetail() {
  auto* row = CClubDungeon::RowOf(floor, curType);
  auto* boss = g_ClubDungeon.Find(floor, curType);
  if (!row || !boss) return;
  m_wnd[Card][Head]->texture = HeadOf(*row);
  m_wnd[Card][BossName]->text = row->bossname;
  m_wnd[FactionPicture]->sprite = UIHelper::GetWarriorClassifyIconName(curType);
  m_wnd[Faction]->text = GameMessage("ClubFbBattleTypeDesc", GameMessageAt("TypeArrs", curType));
  m_wnd[Health]->value = boss->Health();
  m_wnd[HealthText]->text =
      Format("%d/%d", std::max<std::int64_t>(boss->hp, 0), std::max(boss->MaxHp, boss->hp));
  ItemCard::SetData(m_wnd[Coins], kClubCoin);
  m_wnd[Range]->text = Format("%d~%d", row->awardbase * 7 / 10, row->awardbase);
  m_wnd[KillPrize]->text = std::to_string(row->killprize);
}

void QORM_ClubFbInfoPanel::TouchBoss(int type) {
  auto* boss = g_ClubDungeon.Find(floor, type);
  if (!m_wnd || !boss) return;
  curType = type;
  if (boss->IsDead()) return Tell("Boss_Killed");
  ShowDetail();
  m_wnd[Detail]->active = true;
}

void QORM_ClubFbInfoPanel::HideBossInfoPanel() { m_wnd[Detail]->active = false; }

/// Another press counts after five seconds, or once the server has refused this one.
void QORM_ClubFbInfoPanel::Fight() {
  constexpr double kPause = 5;
  if (!nextFight.IsOver()) return;
  auto* boss = g_ClubDungeon.Find(floor, curType);
  if (!boss) return;
  const TeamLayout& team = g_ClubDungeon.teams[curType];
  const char* missing = g_ClubDungeon.challenges <= 0 ? "ClubFbNoBossTimes"
                        : boss->IsDead()              ? "Boss_Killed"
                        : IsEmpty(team)               ? "Lord_LayoutEmpty"
                                                      : nullptr;
  if (missing) return Tell(missing);
  nextFight = Timer(kPause);
  g_MsgClubDungeon.RequestEnterClubStage(floor, curType).Else([this] { nextFight = {}; });
}

void QORM_ClubFbInfoPanel::OnClickChangeTeam() {
  const TeamLayout before = g_ClubDungeon.teams[curType];
  g_ResourceTeam.Open({
      .kind = kClubTeam,
      .teams = {before},
      .faction = curType,
      .confirm =
          [type = curType, before](const auto& teams) {
            if (teams[0] != before) g_MsgClubDungeon.ClubFBWarriorChange(type, teams[0]);
            UIUtility::HidePanel("ResourceTeamPanel");
          },
      .empty = "Lord_LayoutEmpty",
  });
}

void QORM_ClubFbInfoPanel::BuyTimes() { g_ClubFbPanel.OnClickBuyChallenge(); }

void QORM_ClubFbInfoPanel::OnTouchBox(int boss) {
  boxesOf = std::clamp(boss, 1, CClubDungeon::kBosses);
  ShowBoxes();
  ScrollTo(m_wnd[Boxes], 0);
}

void QORM_ClubFbInfoPanel::OnClickBoxItem(int place) {
  ONCE(claiming);
  auto* boss = g_ClubDungeon.Find(floor, boxesOf);
  if (!boss || place < 1 || place > CClubDungeon::kBoxes) return;
  if (BoxesOf(boss)[std::size_t(place) - 1].reward) return;
  if (!boss->IsDead()) return Tell("GetRewardWhenPass");
  if (g_ClubDungeon.GetMyClaimRewardByType(floor, boxesOf)) return Tell("GetRewardButDone");
  g_MsgClubDungeon.RequestFBChapterTypeReward(boxesOf, place, floor);
}

void QORM_ClubFbInfoPanel::PreviewBox(bool show) { m_wnd[Preview]->active = show; }
