// The goods of the normal shop, and what is bought once more for diamonds.
#include "demo/player.h"
#include "logic/gameformula.h"

namespace Demo {

namespace {

constexpr int SHOP = 109, ATTR = 105, DIAMOND = 2;

struct Goods {
  int id;
  Id itemType;
  int num, payType, prize, isBuy;
};

struct Shop {
  std::vector<Goods> goods;
  int arenaLeft = 5, arenaBought = 0;
};
Kept<Shop> shop("shop");

void TellArena() {
  Send(ATTR, 5, {{"data", {{"athletics", shop->arenaLeft}, {"athbuytime", shop->arenaBought}}}});
}

const AtNewDay giveFights([] { shop->arenaLeft = Shop().arenaLeft, shop->arenaBought = 0; });

const AtLogin tellGoods([] {
  if (shop->goods.empty()) shop->goods = {{7, 20192, 10, DIAMOND, 60, 0}, {8, 5006, 1, DIAMOND, 6800, 0}};
  Message page{{"timestamp", 1},
               {"remaintime", 3600},
               {"refreshtimes", 0},
               {"type", 2},
               {"ItemInfo", ToJson(shop->goods)}};
  Send(SHOP, 1, {{"status", 2}, {"shoptype", 1}, {"page", 1}, {"shop", {{"page", page}}}});
  TellArena();
});

const Answers buy(SHOP, 9, [](Json ask) {
  auto goods = std::ranges::find(shop->goods, ask["id"].As<int>(), &Goods::id);
  if (goods == shop->goods.end() || !Pay({{goods->payType, goods->prize}})) return Refuse(ask);
  Give({{goods->itemType, goods->num}});
  Reply(ask, {{"shop", ask["shop"].Int()}, {"id", goods->id}});
});

const Answers buyArenaFight(SHOP, 8, [](Json ask) {
  if (!Pay({{DIAMOND, GameFormula::GetShopArenaPrice(shop->arenaBought)}})) return Refuse(ask);
  ++shop->arenaBought, ++shop->arenaLeft;
  TellArena();
  Reply(ask);
});

}  // namespace

}  // namespace Demo
