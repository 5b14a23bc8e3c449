// The shops whose goods the server chooses, as far as the player has seen them.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "lib/clock.h"
#include "lib/json.h"
#include "logic/session.h"

struct ShopGoodsRecord {
  Id id;
  Id itemType;  ///< the item that is sold
  std::int64_t num;
  int payType;                        ///< ShopMoneyType
  std::optional<std::int64_t> prize;  ///< its price
  int isBuy;                          ///< not 0: sold
};

struct ShopPageRecord {
  std::vector<ShopGoodsRecord> ItemInfo;
  std::int64_t timestamp;  ///< version of the page
  int refreshtimes;        ///< bought today
  int type;                ///< the page's currency
  double remaintime;       ///< seconds until the server fills it anew
  Timer endtime;           ///< the same, as it runs here
  int free;                ///< new goods that cost nothing
};

class CShopCache {
 public:
  void SetShopPageData(int shop, int page, ShopPageRecord goods) { shopdata[shop][page] = std::move(goods); }
  /// nullptr while the server has not sent the page.
  const ShopPageRecord* GetShopPageData(int shop, int page) const;
  /// The day's purchases of new goods count from 0 again.
  void ResetAllShopRefreshtimes();
  void ClearShopPageData(int shop, int page) { shopdata[shop].erase(page); }

  /// The first goods of that id on any page of a shop; nullptr when there are none.
  ShopGoodsRecord* GetShopItem(int shop, Id id);
  void SetShopItemBuyFlag(int shop, Id id, int flag);

  // The special shop. New goods that cost nothing come back one by one.

  int specialShopFreeTime = 0;
  Timer specialShopFreeRecTime;  ///< until the next one is there

  // What was bought today in the shops whose goods are fixed, by GuaJi_ShopType and the goods' `pos`.

  std::map<int, std::map<int, int>> shopBuyCounts;
  int GetShopInfoByPos(int shop, int pos) const;

 private:
  std::map<int, std::map<int, ShopPageRecord>> shopdata;  // by ShopType and page
};

extern CShopCache g_ShopCache;
