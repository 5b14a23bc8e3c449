#include "logic/gameformula.h"

#include <algorithm>
#include <initializer_list>

#include "data/template/playerupgradetemplate.h"

namespace {

/// A price that holds up to a purchase, counted from 1.
struct Step {
  int last;
  int price;
};

int Price(int bought, std::initializer_list<Step> ladder, int beyond) {
  for (auto [last, price] : ladder)
    if (bought < last) return price;
  return beyond;
}

}  // namespace

namespace GameFormula {

int GetShopStaminaPrice(int bought) {
  return Price(bought, {{2, 500}, {4, 1000}, {6, 1500}, {9, 2000}, {12, 3000}, {15, 4000}, {24, 5000}}, 300);
}

int GetEndurancePrice(int bought) {
  return Price(bought, {{2, 500}, {4, 1000}, {6, 1500}, {9, 2000}, {12, 3000}, {15, 4000}}, 5000);
}

int GetShopArenaPrice(int bought) {
  return Price(bought, {{2, 100}, {6, 200}, {12, 300}, {18, 400}, {24, 500}, {30, 600}, {36, 700}}, 800);
}

int GetClubStagePrice(int bought) {
  return Price(bought, {{2, 100}, {6, 200}, {12, 300}, {18, 400}, {24, 500}, {38, 600}}, 300);
}

int GetShopGoldPrice(int bought) {
  return Price(bought, {{1, 100}, {3, 200}, {5, 300}, {8, 400}, {12, 500}, {17, 600}, {24, 800}}, 1000);
}

int GetSpeedUpPrice(int bought) {
  return Price(bought, {{2, 50}, {4, 100}, {6, 150}, {9, 200}, {12, 300}, {15, 400}, {24, 500}}, 300);
}

int GetArtifactActivePrice(int bought) { return Price(bought, {{1, 0}, {2, 50}, {3, 100}, {6, 200}}, 300); }

int GetShopRefreshPrize(int bought) { return Price(bought, {{1, 30}, {2, 50}, {3, 80}, {6, 100}}, 150); }

int GetShopRefreshPrize2(int bought) { return Price(bought, {{3, 15}, {6, 30}}, 50); }

int GetRetroactiveCheckInPrice(int bought) { return 200 + 10 * std::clamp(bought, 0, 80); }

std::int64_t GetShopGold(int bought, int level) {
  return std::int64_t{level} * 7'000 + std::int64_t{bought} * 200'000;
}

int GetMaxStamina(int level) {
  auto* row = Find<playerupgradetemplate>(level);
  return row ? row->maxStamina : 0;
}

}  // namespace GameFormula
