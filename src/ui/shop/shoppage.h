// What the windows have in common that show a page of a shop whose goods the server chooses. The page itself is
// in g_ShopCache.
#pragma once

#include "data/datadef.h"
#include "logic/shopcache.h"
#include "network/wait.h"
#include "ui/window.h"

class ShopPageWindow : public Window {
 public:
  /// Shows a page. One that is not known is asked for, and shows when it has come.
  void Open(int shop, int page);
  /// The server renews its goods at this hour: what is known of them is gone.
  void OnHour();
  void OnReopen() override {}

  /// Tells about the goods under the finger.
  void OnShowItemTip();

  int shopType = ShopType::Normal, curTab = ShopPageType::Normal;  ///< the page that shows

 protected:
  explicit ShopPageWindow(const char* name) : name(name) {}

  /// nullptr while the server has not sent it.
  const ShopPageRecord* Page() const { return g_ShopCache.GetShopPageData(shopType, curTab); }
  /// The one that he has asked for, until it has come, else the one that shows.
  int PageInSight() const { return fetching ? wanted.second : curTab; }
  /// What he has asked for before opens nothing any more.
  void Stay();
  /// Asks whether there are newer goods.
  void Query();
  /// Asks for other goods. With a price the player is asked first.
  void Refresh(int price = 0);
  /// Fills the list, which stands at 0, each row with its card at 0 and the price at 1.
  void FillGoods(void (*drawRest)(Ref row, const ShopGoodsRecord& goods));

 private:
  void Show(int shop, int page);
  void Fetch(int shop, int page);

  const char* const name;
  std::pair<int, int> wanted;  ///< shop and page that the player has asked for last
  Wait fetching, asking;
};
