// Purchases for money in ./play, for whoever rewards them.
#pragma once

namespace Demo {

struct AtPurchase {
  explicit AtPurchase(void (*count)(int yuan));
};

double PaidInAll();

}  // namespace Demo
