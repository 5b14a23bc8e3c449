// The shop for real money: diamonds, the first purchase of a pack doubled, and privilege cards. What was bought
// comes as pushes of the server.
#pragma once

#include "lib/clock.h"
#include "ui/window.h"

class CPanelCharge : public Window {
 public:
  void OnOpen(Ref) override;
  void OnReopen() override {}
  void Draw() override;
  void OnClose() override;

  void OnCharge(int rmb);
  void OnClickVip();
  void OnClickVIPC();  ///< the web page
  CALLS(CPanelCharge, OnCharge, OnClickVip, OnClickVIPC)

 private:
  std::vector<Ref> covered;  ///< windows that make room
  Timer resting;             ///< between two purchases
};

inline CPanelCharge g_PanelCharge;

/// Asks the host to sell what costs that much. False when nobody can pay here, which the player reads.
bool BuyForMoney(int rmb);

struct FreecaTemplate;
struct WelfCardInfo;
/// Privilege cards are sold at a discount now.
bool AreCardsReduced();
/// The player's own card of that kind; nullptr when he has none that runs.
const WelfCardInfo* OwnCard(const FreecaTemplate& card);
