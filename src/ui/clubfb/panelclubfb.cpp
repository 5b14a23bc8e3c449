#include "ui/clubfb/panelclubfb.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/club_stage.h"
#include "lib/text.h"
#include "logic/clubdungeon.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "network/msgclubdungeon.h"
#include "network/msgshop.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/claims.h"
#include "ui/club/clubcard.h"
#include "ui/clubfb/panelclubfbinfo.h"
#include "ui/cost.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/playercard.h"

namespace {

enum Control {
  Floors,
  Name,
  Progress,
  ResetTime,
  Challenges,
  NextChallenge,
  RewardDot,
  FirstBox,
  Rewards = FirstBox + 3,
  Ranking,
  MyPlace,
  AssaultPrice
};
enum FloorControl { FloorName, FloorProgress, BtnFight, Dot, Passed, Lock, LeftLine, RightLine };
enum RankControl { Position = 5, Times, Damage };

const Destination kDungeon("Link63",
                           {FromLevel(ConstantTemplate.Guide_BtnClub),
                            FromLevel(ConstantTemplate.ClubStageLimit), HasClub},
                           [] {
                             WithClub([] {
                               if (g_ClubMgr.GetFBChapter()) UIUtility::ShowPanel("ClubFbPanel");
                             });
                           });

std::string NameOf(int floor) {
  auto* row = CClubDungeon::RowOf(floor, 1);
  return row ? row->name : "";
}

void ShowFloor(Ref row, int floor) {
  const bool isOpen = g_ClubDungeon.IsChapterOpen(floor), isPassed = floor < g_ClubMgr.GetFBChapter();
  const double left = g_ClubDungeon.GetFBChapterProgress(floor);
  row[FloorName]->text = NameOf(floor);
  row[FloorProgress]->active = row[BtnFight]->active = isOpen;
  row[FloorProgress]->value = left > 0 && left < 0.006 ? 0.01 : left;  // a sliver can be seen
  row[BtnFight]->call = Format("QORM2_ClubFbPanel:OnChapterChallenge(%d)", floor);
  row[Dot]->active = isOpen && g_ClubDungeon.IsFbChapterPrompt(floor);
  row[Passed]->active = !isOpen && isPassed;
  row[Lock]->active = !isOpen && !isPassed;
  // A way leads up to the next one, now at this side, now at that.
  const bool isTop = floor == CClubDungeon::LastFloor();
  row[LeftLine]->active = !isTop && floor % 2 == 0;
  row[RightLine]->active = !isTop && floor % 2 == 1;
}

Claims FloorClaims() {
  Claims claims;
  for (int floor = 1; floor <= CClubDungeon::LastFloor(); ++floor)
    claims.push_back({floor, g_ClubDungeon.IsRewardReady(floor), 1, g_ClubDungeon.claimed.contains(floor),
                      Template::GetRewardItems(CClubDungeon::RowOf(floor, 1)->reward, g_Hero.GetLevel())});
  return claims;
}

std::string DamageText(std::int64_t damage) {
  if (damage >= 100'000'000) return GameMessage("ClubFBDamageYi", double(damage) / 1e8);
  if (damage >= 10'000) return GameMessage("ClubFBDamageWang", double(damage) / 1e4);
  return std::to_string(damage);
}

/// A member of the ranking with his place.
struct Ranked {
  int place;
  ClubGlory glory;
};

}  // namespace

void QORM2_ClubFbPanel::OnOpen(Ref) {
  reached = 0;
  ShowBox(-1);
  Show(m_wnd[AssaultPrice], Cost().Diamonds(ConstantTemplate.ClubFBTeamChallengeCost));
}

void QORM2_ClubFbPanel::Draw() {
  const int now = g_ClubMgr.GetFBChapter();
  std::vector<int> floors;
  for (int floor = CClubDungeon::LastFloor(); floor > 0; --floor) floors.push_back(floor);
  Fill(m_wnd[Floors], floors, ShowFloor);
  Choose(m_wnd[Floors], CClubDungeon::LastFloor() - now);
  // Each floor that opens comes into view, with the next one above it.
  if (std::exchange(reached, now) != now) ScrollTo(m_wnd[Floors], CClubDungeon::LastFloor() - now - 1);
  m_wnd[Name]->text = NameOf(now);
  m_wnd[Progress]->value = g_ClubDungeon.GetFBChapterProgress(now);

  const Claims claims = FloorClaims();
  m_wnd[RewardDot]->active = IsAnyClaimable(claims);
  Fill(m_wnd[Rewards], Sorted(claims), [](Ref row, const Claim& claim) {
    FindChild(row, "Name")->text = NameOf(int(claim.id));
    ShowClaim(row, claim);
  });
  ShowRanking();
  SecondUpdate(Time.GetServerTime());
}

void QORM2_ClubFbPanel::SecondUpdate(double) {
  const double next = g_ClubDungeon.CountDownChallenge();
  const TimeParts reset = SecondToTime(std::max(g_ClubDungeon.reset.Left(), 0.0), false),
                  wait = SecondToTime(next, false);
  m_wnd[ResetTime]->text =
      GameMessage("ClubFB_Chapter_Reset_Time", reset.h, reset.m, reset.s, g_ClubMgr.GetFBChapter());
  m_wnd[Challenges]->text = std::to_string(g_ClubDungeon.challenges);
  m_wnd[NextChallenge]->active = next > 0;
  m_wnd[NextChallenge]->text =
      GameMessage("ClubFBChallengeTime", ConstantTemplate.ClubFBChallegTimeCD, wait.h, wait.m, wait.s);
}

void QORM2_ClubFbPanel::ShowRanking() {
  std::vector<Ranked> ranking;
  for (const ClubGlory& glory : g_ClubDungeon.ranking) ranking.push_back({int(ranking.size()) + 1, glory});
  Fill(m_wnd[Ranking], ranking, [](Ref row, const Ranked& member) {
    const ClubGlory& glory = member.glory;
    PlayerCard{.icon = glory.icon, .name = glory.name, .server = glory.serverid, .level = glory.level}.Show(
        row);
    row[Position]->text = std::to_string(member.place);
    row[Times]->text = std::to_string(glory.alchallenge);
    row[Damage]->text = DamageText(glory.damage);
  });
  auto mine = std::ranges::find_if(ranking, [](const Ranked& member) {
    const Id server = member.glory.serverid;
    const bool isMyServer =
        !server || server == g_Hero.idservice || server == FormatID2ServerId(g_Hero.GetID());
    return isMyServer && member.glory.name == g_Hero.GetName();
  });
  m_wnd[MyPlace]->text =
      mine == ranking.end()
          ? GameMessage("ClubWar_MyRankOff")
          : GameMessage("ClubFBMine", mine->place, mine->glory.alchallenge, DamageText(mine->glory.damage));
}

void QORM2_ClubFbPanel::ShowBox(int box) {
  for (int i = 0; i < 3; ++i) m_wnd[FirstBox + i]->active = i == box;
}

void QORM2_ClubFbPanel::OnChapterChallenge(int floor) { g_ClubFbInfoPanel.OpenByChapter(floor); }

void QORM2_ClubFbPanel::OnRewardConfirm() {
  ONCE(asking);
  if (auto claim = Tapped<Claim>(); claim && claim->IsClaimable())
    g_MsgClubDungeon.RequestFBChapterReward(int(claim->id));
}

void QORM2_ClubFbPanel::OnClickClubMemberRank() {
  ONCE(asking);
  g_MsgClubDungeon.RequestFBGloryInfo().ThenShow(m_wnd, [this] { ShowBox(1); });
}

void QORM2_ClubFbPanel::OnClickBuyChallenge() {
  g_PanelStaminaComfirm.ChangeScanStatus(false);
  g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::ClubFBChallenge);
}

/// Once a day.
void QORM2_ClubFbPanel::OnBuyTeamChallenge() {
  ONCE(asking);
  const Cost cost = Cost()
                        .Diamonds(ConstantTemplate.ClubFBTeamChallengeCost)
                        .Rule([] { return g_ClubMgr.buyTeamChallenge < 1; }, "ClubFBDailyNoTime");
  if (!cost.Pay()) return;
  g_MsgShop.BuyClubFBAllChallenge().Then(m_wnd, [this] {
    constexpr int kEffect = 23102001;
    Tell("ClubFBBuyChallengeSucc");
    UIEffect::PlayAt(kEffect, m_wnd);
    ShowBox(-1);
  });
}
