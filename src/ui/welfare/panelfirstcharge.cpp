// Three rewards for the first money that the player spends. With the last one the window closes for good.
#include "data/constanttemplate.h"
#include "logic/hero.h"
#include "logic/warriorbag.h"
#include "network/msgcharge.h"
#include "network/wait.h"
#include "ui/claims.h"
#include "ui/main/destinations.h"
#include "ui/window.h"

class CPanelFirstCharge : public Window {
 public:
  void Draw() override;
  void OnClaimClick(int tier);
  void OnCharge() { GoTo("Charge"); }
  CALLS(CPanelFirstCharge, OnClaimClick, OnCharge)
};
CPanelFirstCharge g_PanelFirstCharge;

namespace {

const Destination kWay("FirstCharge Link66", {}, "FirstChargePanel");

Claims Tiers() {
  Claims claims;
  const auto& taken = g_Hero.chargePrizeGet;
  for (std::size_t i = 0; i < std::min(taken.size(), ConstantTemplate.CHARGE_RMB.size()); ++i) {
    auto prize = ConstantTemplate.CHARGE_PRIZES.find(int(i) + 1);
    claims.push_back({ConstantTemplate.CHARGE_RMB[i], std::int64_t(g_Hero.charge),
                      ConstantTemplate.CHARGE_RMB[i], taken[i],
                      prize == ConstantTemplate.CHARGE_PRIZES.end() ? Items() : prize->second, Claim::Way,
                      true});
  }
  return claims;
}

}  // namespace

void CPanelFirstCharge::Draw() {
  const Claims tiers = Tiers();
  if (std::ranges::all_of(tiers, &Claim::claimed)) return OnClickClose();
  for (std::size_t i = 0; i < tiers.size(); ++i) ShowClaim(m_wnd["Tier" + std::to_string(i + 1)], tiers[i]);
}

void CPanelFirstCharge::OnClaimClick(int tier) {
  ONCE();
  const Claims tiers = Tiers();
  if (tier < 1 || tier > std::ssize(tiers)) return;
  const Claim& claim = tiers[std::size_t(tier - 1)];
  if (claim.IsClaimable() && GLPrecheckBag(claim.prize)) g_MsgCharge.QuestChargeStatus(int(claim.id));
}
