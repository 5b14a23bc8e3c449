#include "logic/shopcache.h"

const ShopPageRecord* ShopCache::GetShopPageData(int shop, int page) const {
  auto pages = shopdata.find(shop);
  if (pages == shopdata.end()) return nullptr;
  auto found = pages->second.find(page);
  return found == pages->second.end() ? nullptr : &found->second;
}

ShopGoodsRecord* ShopCache::GetShopItem(int shop, Id id) {
  auto pages = shopdata.find(shop);
  if (pages == shopdata.end()) return nullptr;
  for (auto& [number, page] : pages->second) {
    auto goods = std::ranges::find(page.ItemInfo, id, &ShopGoodsRecord::id);
    if (goods != page.ItemInfo.end()) return &*goods;
  }
  return nullptr;
}

void ShopCache::SetShopItemBuyFlag(int shop, Id id, int flag) {
  if (ShopGoodsRecord* goods = GetShopItem(shop, id)) goods->isBuy = flag;
}

void ShopCache::ResetAllShopRefreshtimes() {
  for (auto& [shop, pages] : shopdata)
    for (auto& [number, page] : pages) page.refreshtimes = 0;
}

int ShopCache::GetShopInfoByPos(int shop, int pos) const {
  auto counts = shopBuyCounts.find(shop);
  if (counts == shopBuyCounts.end()) return 0;
  auto count = counts->second.find(pos);
  return count == counts->second.end() ? 0 : count->second;
}
