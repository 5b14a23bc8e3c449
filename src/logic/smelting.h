// What becomes of equipment that nobody needs: it is smelted, and the forge sells others for the smelt value.
#pragma once

#include <array>
#include <optional>

#include "data/property.h"
#include "logic/session.h"

/// What the forge offers for smelt value.
struct ForgeOffer {
  Id item;  ///< a piece of equipment with its attributes, or any other item
  std::pair<int, double> baseattr;
  PropertyPairs attachattr;
  int nums;   ///< how many, unless it is equipment
  int times;  ///< refreshes used today
  std::int64_t needvalue;
};

class CSmelting {
 public:
  std::optional<ForgeOffer> offer;  ///< unset until the server has told
  /// The qualities that are smelted at one go, the lowest first.
  std::array<bool, 5> qualities{true, true, true, true, false};
};

inline CSmelting g_Smelting;
CLEARED_AT_LOGIN(g_Smelting);
