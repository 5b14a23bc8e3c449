// What the bag tells about one thing in it, and what the player can do with it there: a piece of equipment
// that nobody wears, or an item.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

struct CTeamEquip;

class CBagEquipTips : public Window {
 public:
  void OpenPanel(Id piece);

  void Draw() override;  ///< it closes when the piece is gone

  void OnClickSale();
  void OnClickEquip();
  CALLS(CBagEquipTips, OpenPanel, OnClickSale, OnClickEquip)

 private:
  Id curID = 0;
  Wait asking;
};

class CBagItemTips : public Window {
 public:
  void OpenPanel(Id item);

  void OnOpen(Ref) override;
  void Draw() override;  ///< it closes with the last one

  void OnClickSale();
  void OnClickUse();
  void OnClickCombine();
  CALLS(CBagItemTips, OpenPanel, OnClickSale, OnClickUse, OnClickCombine)

 private:
  Id curID = 0;
  std::int64_t held = 0;  ///< so many were there when it was last drawn
};

inline CBagEquipTips g_BagEquipTips;
inline CBagItemTips g_BagItemTips;
