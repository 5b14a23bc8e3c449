// A gift on each of the first seven days.
#include "data/gamemessage.h"
#include "data/template/openawardtemplate.h"
#include "logic/serverawards.h"
#include "network/msgopenaward.h"
#include "network/wait.h"
#include "ui/claims.h"
#include "ui/lists.h"
#include "ui/window.h"

class CPanelOpen : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void GetAward();
  CALLS(CPanelOpen, GetAward)

 private:
  bool isPlaced = false;  ///< the list has begun with what can be taken
};
CPanelOpen g_PanelOpen;

void CPanelOpen::OnOpen(Ref) {
  g_ServerAwards.OABFlag = true;
  isPlaced = false;
  if (g_ServerAwards.areDaysOld) g_MsgOpenAward.QueryInfo();
}

void CPanelOpen::Draw() {
  const int today = g_ServerAwards.GetOpenDay();
  m_wnd[2]->text = std::to_string(today);
  Claims claims;
  for (std::size_t i = 0; i < g_ServerAwards.openaward.size(); ++i) {
    const int day = int(i) + 1;
    const auto state = g_ServerAwards.openaward[i];
    auto* row = Find<OpenAwardTemplate>(day);
    Items reward = row ? row->reward : Items();
    std::erase_if(reward, [](const Item& item) { return item.id == 0; });
    claims.push_back({day, state != CServerAwards::Ahead, 1, state == CServerAwards::Taken, reward});
  }
  Fill(m_wnd[0], claims, [](Ref row, const Claim& claim) {
    row[0]->text = GameMessage("ChenckDaysText", claim.id);
    ShowClaim(row, claim);
  });
  if (claims.empty() || std::exchange(isPlaced, true)) return;
  const auto ready = std::ranges::find_if(claims, &Claim::IsClaimable);
  if (ready != claims.end()) ScrollTo(m_wnd[0], int(ready - claims.begin()));
}

void CPanelOpen::GetAward() {
  ONCE();
  auto claim = Tapped<Claim>();
  if (claim && claim->IsClaimable()) g_MsgOpenAward.GetGift(int(claim->id));
}
