// Paying with real money. The host or a web page sells; what was bought comes later as a push of the server.
#pragma once

#include <set>
#include <string>

#include "logic/session.h"

/// The channel that the host named when it asked for the logo.
const std::string& GLGetPlatformName();

/// Nobody can pay on this channel; the player reads so.
bool GLIsNoCharge();
/// Starts a purchase for a price in yuan.
void GLOpenCharge(int price);

/// Players can also pay on a web page.
bool CheckVIPC();
/// Opens that page for the player; true exactly when it was opened.
bool OpenVIPC();

/// What the player has bought so far.
class CCharges {
 public:
  std::set<int> chargeData;       ///< prices in yuan, by which products are known
  std::string itemName = "钻石";  ///< what is being bought, as the host names it
  /// The first purchase of a product may give more.
  bool IsFirstCharge(int price) const { return !chargeData.contains(price); }
};

inline CCharges g_Charges;
CLEARED_AT_LOGIN(g_Charges);
