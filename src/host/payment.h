// The phone's payment. What is bought is told by the game's server.
#pragma once

#include <functional>

namespace Payment {

/// Whoever stands in for the payment service gets every price, in yuan.
inline std::function<void(double yuan)> onCharge;

}  // namespace Payment
