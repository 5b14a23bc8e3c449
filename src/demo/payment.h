// Purchases for money in ./play, for whoever rewards them.
#pragma once

namespace Demo {

struct AtPurchase {
  explicit AtPurchase(void (*count)(int yuan));
};

double PaidInAll();
int PaidInRound();  ///< of the events that count it
/// One of the cards that last for days, by its WelfCard_Type.
bool HasCard(int card);

}  // namespace Demo
