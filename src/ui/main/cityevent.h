// The event bar of the main city. A feature tells of its button next to its logic, as of a red dot;
// constructing one is enough:
//
//   const CityEvent kTurntable{.place = 10, .icon = "icon_turntable1", .name = "CityTurntable",
//                              .way = "Turntable",
//                              .isOn = [] { return g_turntable.GetTimeTotal() > 0; },
//                              .hasDot = [] { return g_turntable.freeTurntable == 0; }};
//
// The bar is drawn anew with each message and each second, so nobody tells it of a change.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

struct CityEventRow {
  int place;  ///< those that are on stand in this order
  std::string_view icon;
  std::string_view name;  ///< the key of its text
  std::string_view way;   ///< the Destination that a tap leads to
  std::function<bool()> isOn = [] { return true; };
  std::function<bool()> hasDot = [] { return false; };
  std::function<std::string()> bubble = {};  ///< "" for none
};

class CityEvent {
 public:
  explicit CityEvent(CityEventRow row);
  /// Those that are on, in their order.
  static std::vector<const CityEventRow*> Shown();
};
