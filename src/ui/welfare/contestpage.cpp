// Five contests: points for what is spent and done, steps that reward them, and a ranking with prizes.
#include "data/gamemessage.h"
#include "data/template/activeallpersontemplate.h"
#include "data/template/activeallranktemplate.h"
#include "data/template/activescoretemplate.h"
#include "lib/text.h"
#include "logic/contests.h"
#include "logic/welfactivitymgr.h"
#include "network/msgcontest.h"
#include "network/wait.h"
#include "ui/claims.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"
#include "ui/page.h"
#include "ui/places.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/welfare/welfarepage.h"

namespace {

const WelfarePage kPage(13, "ContestPage",
                        {WELF_TYPE::GoldMan, WELF_TYPE::DiamondMan, WELF_TYPE::ExpeditionMan,
                         WELF_TYPE::SmeltMan, WELF_TYPE::ResrechMan});

enum Control { Rules, EndsIn, StepList = 3, Places = 5, StepsDot, OwnScore = 8, OwnPlace, StepsTab };
enum PlaceControl { Name = 5, Score = 7, Prize };

/// Where points are earned, by the contest; gold and diamonds are spent everywhere.
struct Way {
  const char* name = nullptr;
  int tab = 0;
};
Way WayOf(int contest) {
  switch (contest) {
    case AllActivityType::ExpeditionMan: return {"Link7", CPanelMain::BATTLE};
    case AllActivityType::SmeltMan: return {"Smelt"};
    case AllActivityType::ResrechMan: return {"Gacha", CPanelMain::OPTION};
  }
  return {};
}

Claims StepsOf(int contest) {
  const ContestRecord& own = g_Contests.data[contest];
  Claims claims;
  for (const auto* step : FindAll<&ActiveAllPersonTemplate::activetype>(contest)) {
    const bool isTaken = std::ranges::find(own.price, step->pos) != own.price.end();
    const bool isReached = own.score >= step->score;
    claims.push_back({step->pos, own.score, step->score, isTaken && isReached, step->price,
                      WayOf(contest).name && !isTaken ? Claim::Way : Claim::Nothing, true});
  }
  return Sorted(claims);
}

}  // namespace

class CContestPage : public Page {
 public:
  void Draw() override;
  void OnClickGetActivityGet();
  void OnClickGetActivityGo();
  CALLS(CContestPage, Draw, OnClickGetActivityGet, OnClickGetActivityGo)

 private:
  void ShowRanking();

  int contest = 0;  ///< AllActivityType
};
CContestPage g_ContestPage;

void CContestPage::Draw() {
  const WelfareTemplate* tab = g_WelfarePanel.Chosen();
  if (!tab || !tab->activeType) return;
  if (std::exchange(contest, tab->activeType) != tab->activeType) {  // it begins with its first step
    for (int list : {StepList, Places}) ScrollTo(m_wnd[list], 0);
    if (!m_wnd[StepsTab]->on) return m_wnd[StepsTab]->Switch(true);
  }
  ShowEventEnd(m_wnd[EndsIn], ActivityType::AllActivity, contest);
  m_wnd[StepsDot]->active = g_Contests.IsActivityPrompt(contest);
  m_wnd[Rules]->text = m_wnd[StepsTab]->on ? tab->detail : GameMessage("ActivityTypeRankLabDetail");
  Fill(m_wnd[StepList], StepsOf(contest), [](Ref row, const Claim& step) {
    ShowClaim(row, step);
    row[0]->text = GameMessage("ActivityTypeScoreText", step.goal);
  });
  ShowRanking();
}

void CContestPage::ShowRanking() {
  auto* rules = Find<ActiveScoreTemplate>(contest);
  const int place = g_Contests.GetActivityRank(contest);
  m_wnd[OwnScore]->text =
      GameMessage("ActivityTypeScoreRankText", g_Contests.data[contest].score, rules ? rules->minscore : 0);
  m_wnd[OwnPlace]->text = GameMessage("ActivityTypeRankText", PlaceText(place, "ActivityTypeRankNull"));
  Fill(m_wnd[Places], FindAll<&ActiveAllRankTemplate::activetype>(contest),
       [](Ref row, const ActiveAllRankTemplate* place) {
         ShowPlace(row, place->rank);
         ItemCard::ShowItems(row[Prize], place->price);
         auto* holder = HolderOf(place->rank, g_Contests.ranks[place->activetype]);
         row[Name]->text = holder ? WithoutMarkup(holder->name) : "";
         row[Score]->text = holder ? GameMessage("ActivityTypeMyScoreText", holder->score) : "";
       });
}

void CContestPage::OnClickGetActivityGet() {
  ONCE();
  auto step = Tapped<Claim>();
  if (step && step->IsClaimable()) g_MsgContest.QueryActivityGetAward(step->goal, contest);
}

void CContestPage::OnClickGetActivityGo() {
  if (const Way way = WayOf(contest); way.name) GoTo(way.name, way.tab);
}
