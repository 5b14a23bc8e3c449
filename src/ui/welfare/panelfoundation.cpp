// The fund: bought once, it pays diamonds as the player rises, and more as others buy it, too.
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/fundbluktemplate.h"
#include "data/template/growthfundtemplate.h"
#include "data/uihelper.h"
#include "logic/funds.h"
#include "logic/hero.h"
#include "network/msgwelfareactivity.h"
#include "network/wait.h"
#include "ui/charge/panelmsgboxcharge.h"
#include "ui/claims.h"
#include "ui/cost.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/window.h"

class CFoundationPanel : public Window {
 public:
  void OnOpen(Ref) override { isGroup = false; }
  void OnReopen() override {}
  void Draw() override;
  void OnToggleOne() { ShowPage(false); }
  void OnToggleTwo() { ShowPage(true); }
  void BuyGrowthFund();
  void OnClickGetItem();
  CALLS(CFoundationPanel, OnToggleOne, OnToggleTwo, BuyGrowthFund, OnClickGetItem)

 private:
  void ShowPage(bool group) {
    isGroup = group;
    Draw();
  }
  bool isGroup = false;  ///< what others have bought counts
};
CFoundationPanel g_FoundationPanel;

namespace {

enum Control { Tiers, GroupCount = 2, BtnBuy, BuyText, FundDot = 7, GroupDot };

const Destination kWay("Fund", {}, "FoundationPanel");

Claims FundClaims() {
  Claims claims;
  for (const GrowthFundTemplate& row : Rows<GrowthFundTemplate>())
    claims.push_back({row.id,
                      g_Hero.GetLevel(),
                      row.level,
                      g_GrowthFund.info.contains(row.id),
                      {{ShopMoneyType::Diamond, row.diamond, 0}},
                      Claim::Disabled,
                      true});
  return claims;
}

Claims GroupClaims() {
  Claims claims;
  for (const FundBlukTemplate& row : Rows<FundBlukTemplate>())
    claims.push_back({row.pos, g_GoupBuy.chargeNums, row.nums, g_GoupBuy.bluk.contains(row.pos), row.items,
                      Claim::Disabled, true});
  return claims;
}

}  // namespace

void CFoundationPanel::Draw() {
  m_wnd["Group"]["Icon"]->texture = UIHelper::GetTexture(isGroup ? "icon_foundation1" : "icon_foundation2");
  m_wnd[GroupCount]->text = std::to_string(g_GoupBuy.chargeNums);
  m_wnd[FundDot]->active = g_GrowthFund.HasDot();
  m_wnd[GroupDot]->active = g_GoupBuy.HasDot();
  m_wnd["Offer"]->active = m_wnd[BtnBuy]->enabled = !g_GrowthFund.bought;
  Show(m_wnd["Price"], FundCost());
  m_wnd[BuyText]->text = GameMessage(g_GrowthFund.bought ? "found_openAward" : "vipgift_buy");
  Claims claims = isGroup ? GroupClaims() : FundClaims();
  if (g_GrowthFund.bought) claims = Sorted(std::move(claims));
  Fill(m_wnd[Tiers], claims,
       [key = isGroup ? "GroupPurchaseNumberPrompt" : "GROWTH_FUND_ITEM"](Ref row, const Claim& claim) {
         row[0]->text = GameMessage(key, claim.goal);
         ShowClaim(row, claim);
       });
}

void CFoundationPanel::OnClickGetItem() {
  ONCE();
  auto claim = Tapped<Claim>();
  if (!claim || !claim->IsClaimable()) return;
  if (!g_GrowthFund.bought) return g_PanelMsgBoxCharge.OpenCutom(CPanelMsgBoxCharge::Fund);
  if (isGroup) g_MsgWelfareActivity.QuestGroupBuyAward(int(claim->id));
  else g_MsgWelfareActivity.QuestGetGrowthFundPrizes(int(claim->id));
}

void CFoundationPanel::BuyGrowthFund() {
  ONCE();
  if (!g_GrowthFund.bought && FundCost().Pay()) g_MsgWelfareActivity.QuestBuyGrowthFund();
}
