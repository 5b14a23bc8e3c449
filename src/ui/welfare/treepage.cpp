// The tree that the whole server decorates: rewards for what the player has done there, and for what all did.
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/christmasranktemplate.h"
#include "logic/bagmgr.h"
#include "logic/christmastree.h"
#include "network/msgchristmas.h"
#include "network/wait.h"
#include "ui/claims.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/page.h"
#include "ui/places.h"
#include "ui/playercard.h"
#include "ui/welfare/welfarepage.h"

namespace {

const WelfarePage kPage(17, "TreePage", {WELF_TYPE::ChristmasTree});

enum Control {
  EndsIn,
  ProgressBox,
  Progress,
  Decorations = 5,
  Score,
  ScoreBar,
  NextScore,
  Ranking = 10,
  Schedule,
  ScoreBox = 13,
  Icon
};
enum RankingControl { OwnScore, OwnPlace, Places };
enum PlaceControl { Name = 4, Points, Prize };
enum StepsControl { List, Reached };

/// What lies ahead again has not been claimed.
Claims ClaimsOf(const std::vector<TreePrize>& prizes, std::int64_t reached) {
  Claims claims;
  for (const TreePrize& prize : prizes)
    claims.push_back({prize.pos, reached, prize.goal, prize.isClaimed && prize.goal <= reached, prize.prize});
  return claims;
}

}  // namespace

class CTreePage : public Page {
 public:
  void Draw() override;
  void OnClickMakeUpTree();
  void OnClickChristmasRank();
  void OnClickProcessBox() {
    if (!asking) OpenSteps(false);
  }
  void OnClickScoreBox() { OpenSteps(true); }
  void OnClickClaim();
  void CloseClickRankPanel() { m_wnd[Ranking]->active = false; }
  void CloseClickSchedulePanel() { m_wnd[Schedule]->active = false; }
  CALLS(CTreePage, OnClickMakeUpTree, OnClickChristmasRank, OnClickProcessBox, OnClickScoreBox, OnClickClaim,
        CloseClickRankPanel, CloseClickSchedulePanel)

 private:
  void OpenSteps(bool own);
  void ShowBoxes();
  void ShowSteps();
  void ShowRanking();

  bool isOwn = false;  ///< the steps are those of his own score
  Wait asking;
};
CTreePage g_TreePage;

void CTreePage::Draw() {
  Countdown(m_wnd[EndsIn], g_ChristmasTree.end, "Time_D_H_M_S", TimeLeft::Days);
  const Item decoration = g_ChristmasTree.Decoration();
  auto* item = Template::GetItemTemplate(decoration.id);
  m_wnd[Decorations]->text = decoration.id ? std::to_string(g_bagMgr.GetItemCount(decoration.id)) : "???";
  m_wnd[Icon]->texture = item ? item->icon : "";
  ShowBoxes();
  ShowSteps();
  ShowRanking();
}

void CTreePage::ShowBoxes() {
  const CChristmasTree& tree = g_ChristmasTree;
  m_wnd[Progress]->text = GameMessage("ChristmasTreeProcessBox", tree.m_process);
  Light(m_wnd[ProgressBox], IsAnyClaimable(ClaimsOf(tree.ProgressPrizes(), tree.m_process)));

  m_wnd[Score]->text = GameMessage("ChristmasTreeActiveScore", tree.m_score);
  const std::vector<TreePrize> prizes = tree.ScorePrizes();
  if (prizes.empty()) return;
  const auto next = std::ranges::find(prizes, false, &TreePrize::isClaimed);
  const bool hasAll = next == prizes.end();
  const std::int64_t goal = hasAll ? prizes.back().goal : next->goal;
  m_wnd[ScoreBar]->value = Share(tree.m_score, goal);
  m_wnd[NextScore]->text = std::to_string(goal);
  m_wnd[ScoreBox]["Claimed"]->active = hasAll;
  Light(m_wnd[ScoreBox], !hasAll && tree.m_score >= goal);
}

void CTreePage::ShowSteps() {
  const CChristmasTree& tree = g_ChristmasTree;
  m_wnd[Schedule][Reached]->text = isOwn ? GameMessage("ChristmasTreeRankPanelScore", tree.m_score)
                                         : GameMessage("ChristmasTreeProcessTips", tree.m_process);
  const Claims claims =
      isOwn ? ClaimsOf(tree.ScorePrizes(), tree.m_score) : ClaimsOf(tree.ProgressPrizes(), tree.m_process);
  Fill(m_wnd[Schedule][List], Sorted(claims), [isOwn = isOwn](Ref row, const Claim& step) {
    ShowClaim(row, step);
    row[0]->text = GameMessage(isOwn ? "ChristmasTreeScoreTips" : "ChristmasTreeProcessTips", step.goal);
  });
}

void CTreePage::ShowRanking() {
  const CChristmasTree& tree = g_ChristmasTree;
  m_wnd[Ranking][OwnScore]->text = GameMessage("ChristmasTreeRankPanelScore", tree.m_score);
  m_wnd[Ranking][OwnPlace]->text = GameMessage("ChristmasTreeRankPanelRank", PlaceText(tree.m_rank, "None"));
  Fill(m_wnd[Ranking][Places], FindAll<&ChristmasRankTemplate::type>(tree.m_activeType),
       [](Ref row, const ChristmasRankTemplate* place) {
         ShowPlace(row, place->rank);
         ItemCard::ShowItems(row[Prize], place->prize);
         row[Name]->text = row[Points]->text = "";
         auto* holder = HolderOf(place->rank, g_ChristmasTree.m_tempRankInfo);
         if (!holder) return;
         row[Name]->text = NameWithServer(holder->name, holder->IdServer);
         row[Points]->text = GameMessage("ChristmasTreeRankNum", holder->score);
       });
}

void CTreePage::OnClickMakeUpTree() {
  ONCE(asking);
  const Item decoration = g_ChristmasTree.Decoration();
  if (decoration.id && Cost().Items({decoration}).Else("ChirstmasTreeMaterialLess").Pay())
    g_MsgChristmas.RequestTreePlay();
}

void CTreePage::OnClickChristmasRank() {
  ONCE(asking);
  g_MsgChristmas.RequestRankInfo().ThenShow(m_wnd, [this] {
    if (m_wnd->active) m_wnd[Ranking]->active = true;  // he may have gone to another tab
  });
}

void CTreePage::OpenSteps(bool own) {
  isOwn = own;
  m_wnd[Schedule]->active = true;
  Draw();
  ScrollTo(m_wnd[Schedule][List], 0);
}

void CTreePage::OnClickClaim() {
  ONCE(asking);
  auto step = Tapped<Claim>();
  if (!step || !step->IsClaimable()) return;
  if (isOwn) g_MsgChristmas.RequestScorePrize(int(step->id));
  else g_MsgChristmas.RequestProcessPrize(int(step->id));
}
