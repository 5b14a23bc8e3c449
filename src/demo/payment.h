// Purchases for money in ./play, for whoever rewards them.
#pragma once

namespace Demo {

/// By then it is counted in what has been paid.
struct AtPurchase {
  explicit AtPurchase(void (*count)(int yuan));
};

double PaidInAll();
int PaidInRound();  ///< of the events that count it
/// How often a purchase has made another sum of so much full, now that so much has been paid. What is beyond it counts
/// for the next one.
int SumsFilled(int yuan, double paid, int sum);
/// One of the cards that last for days, by its WelfCard_Type.
bool HasCard(int card);

}  // namespace Demo
