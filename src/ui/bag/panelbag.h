// The bag: what the player owns besides heroes, in six tabs. A tap on anything tells about it and what can be
// done with it.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

class CBagPanel : public Window {
 public:
  void OpenPanel(int tab);  ///< opens it there

  void OnOpen(Ref wnd) override;
  void OnReopen() override {}  ///< the player stays on his tab
  void Draw() override;

  void OnClickToggle(int tab);
  void OnClickItem();
  void OnClickSmelt();
  void OnClickExtended();    ///< asks whether to buy more places for equipment
  void OnClickMechExpand();  ///< makes better ones of the mechs that only feed others
  CALLS(CBagPanel, OpenPanel, OnClickToggle, OnClickItem, OnClickSmelt, OnClickExtended, OnClickMechExpand)

 private:
  void BuyPlaces();

  int curType = Bag_Type::Equip;
};

inline CBagPanel g_BagPanel;

/// One more piece fits into the bag. If not, the player reads that, and may go where he can make room.
bool HasRoomForEquipment();
