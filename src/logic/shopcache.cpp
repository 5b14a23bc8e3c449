#include "logic/shopcache.h"

#include "lib/lookup.h"

CShopCache g_ShopCache;
CLEARED_AT_LOGIN(g_ShopCache);

const ShopPageRecord* CShopCache::GetShopPageData(int shop, int page) const {
  auto* pages = Lookup(shopdata, shop);
  return pages ? Lookup(*pages, page) : nullptr;
}

ShopGoodsRecord* CShopCache::GetShopItem(int shop, Id id) {
  auto pages = shopdata.find(shop);
  if (pages == shopdata.end()) return nullptr;
  for (auto& [number, page] : pages->second) {
    auto goods = std::ranges::find(page.ItemInfo, id, &ShopGoodsRecord::id);
    if (goods != page.ItemInfo.end()) return &*goods;
  }
  return nullptr;
}

void CShopCache::SetShopItemBuyFlag(int shop, Id id, int flag) {
  if (ShopGoodsRecord* goods = GetShopItem(shop, id)) goods->isBuy = flag;
}

void CShopCache::ResetAllShopRefreshtimes() {
  for (auto& [shop, pages] : shopdata)
    for (auto& [number, page] : pages) page.refreshtimes = 0;
}

int CShopCache::GetShopInfoByPos(int shop, int pos) const {
  auto* counts = Lookup(shopBuyCounts, shop);
  return counts ? ValueAt(*counts, pos) : 0;
}
