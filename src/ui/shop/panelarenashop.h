// The shops of arena, club and ladder. Their goods are always the same, but some are sold only so many times a
// day, or to those who have come far enough.
#pragma once

#include "data/template/shoptemplate.h"
#include "ui/window.h"

class CArenaShopPanel : public Window {
 public:
  /// One of GuaJi_ShopType. Opens when the server has told what was bought there today.
  void Enter(int shop);

  void Draw() override;
  void OnClickBuy();
  CALLS(CArenaShopPanel, Enter, OnClickBuy)

  bool IsClubShop() const;  ///< the last one that was open

 private:
  int shop = 0;
  int awaited = 0;  ///< what opens when it comes
};

inline CArenaShopPanel g_ArenaShopPanel;
