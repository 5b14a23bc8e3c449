#include "ui/guaji/panelstagegift.h"

#include "data/gamemessage.h"
#include "data/template/stagebreaktemplate.h"
#include "logic/hero.h"
#include "logic/idleincome.h"
#include "network/msgguaji.h"
#include "ui/claims.h"

namespace {

constexpr int kGifts = 2;

enum GiftControl { Bar, Progress, Claim, Claimed, Ahead, PerGift };
enum SummaryControl { Picture, SummaryBar = 2, SummaryProgress, SummaryClaim, SummaryAhead, SummaryClaimed };

/// Stages count by the last three digits of their ids.
constexpr int Number(int stage) { return stage % 1000; }

/// How near the player is to a gift, having passed that stage last.
::Claim ClaimOf(const StageBreakTemplate& gift, int passed) {
  return {gift.type, std::min(Number(passed), Number(gift.stageid)), Number(gift.stageid),
          g_IdleIncome.BreakStagePrize.contains(gift.type), gift.prize};
}

void ShowAhead(Ref label, const ::Claim& claim) {
  label->active = !claim.claimed && !claim.IsClaimable();
  label->text = GameMessage("GuaJiStageGiftLabelsNew", claim.goal - claim.progress);
}

void Take(int type) {
  auto* gift = FindBy<&StageBreakTemplate::type>(type);
  if (gift && !g_IdleIncome.BreakStagePrize.contains(type)) g_MsgGuaJi.GetGuajiStageReward(type);
}

}  // namespace

/// It closes with the last of them, wherever that is claimed.
void CPanelStageGift::Draw() {
  const bool hadGift = std::exchange(hasGift, g_IdleIncome.IsStageGift());
  if (hadGift && !hasGift) return OnClickClose();
  for (int i = 0; i < kGifts; ++i) {
    Ref bar = m_wnd[i * PerGift + Bar];
    auto* gift = Find<StageBreakTemplate>(i + 1);
    bar->parent->active = gift != nullptr;
    if (!gift) continue;
    const ::Claim claim = ClaimOf(*gift, g_Hero.idStage - 1);
    ShowClaim(bar->parent, claim);
    ShowAhead(m_wnd[i * PerGift + Ahead], claim);
  }
}

void CPanelStageGift::OnClickGetPrizeType(int place) {
  ONCE();
  if (auto* gift = Find<StageBreakTemplate>(place)) Take(gift->type);
}

void CStageGiftSummaryPanel::ToOpen(int type) {
  pricetype = type;
  UIUtility::ShowPanel("StageGiftSummaryPanel");
}

void CStageGiftSummaryPanel::OnOpen(Ref) { m_wnd[SummaryBar]->value = 0; }

void CStageGiftSummaryPanel::Draw() {
  auto* gift = Find<StageBreakTemplate>(pricetype);
  for (int i = 0; i < kGifts; ++i) m_wnd[Picture + i]->active = i + 1 == pricetype;
  if (!gift) return;
  // The stage that has just been won counts, though the player has not gone on to the next one yet.
  const ::Claim claim = ClaimOf(*gift, g_Hero.idStage);
  m_wnd[SummaryClaim]->active = claim.IsClaimable();
  m_wnd[SummaryClaimed]->active = claim.claimed;
  ShowAhead(m_wnd[SummaryAhead], claim);
  m_wnd[SummaryProgress]->text = Format("%d/%d", claim.progress, claim.goal);
  const float reached = claim.goal > 0 ? float(claim.progress) / float(claim.goal) : 1;
  Ref bar = m_wnd[SummaryBar];
  if (bar->value != reached) bar->Move({Tween::Value, glm::vec3(bar->value), glm::vec3(reached), 0.6});
}

void CStageGiftSummaryPanel::OnClickGetPrizeType() {
  ONCE();
  Take(pricetype);
}

void CStageGiftSummaryPanel::OnClickClose() {
  UIUtility::HidePanel("BattleWinPanel");
  Window::OnClickClose();
}
