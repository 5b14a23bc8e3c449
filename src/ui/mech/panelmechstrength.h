// Strengthens a mech with others that are fed to it, up to five at a time.
#pragma once

#include <array>

#include "ui/cost.h"
#include "ui/mech/mechwindow.h"

class CMechStrengthPanel : public MechWindow {
 public:
  static constexpr int kPlaces = 5;

  CMechStrengthPanel() : MechWindow("MechStrengthPanel") {}

  void OnOpen(Ref wnd) override;

  void OnClickEnc();
  void OnClickAutoAdd();
  void OnClickMatralIndex(int place);  ///< from 1
  void OnClickMechExpand();            ///< makes larger energy blocks of small ones
  void OnClickRigth() { OnClickRight(); }
  CALLS(CMechStrengthPanel, OnClickEnc, OnClickAutoAdd, OnClickMatralIndex, OnClickMechExpand,
        OnClickCurEquip, OnClickLeft, OnClickRigth)

  void OnDesListReturn(const std::vector<Id>& chosen);  ///< the player has ticked these

 private:
  void ShowLevels(const CTreasure& mech) override;
  void ShowPlaces();
  std::vector<Id> Placed() const;
  Cost StrengthCost(const TreasurestrengTemplate& next) const;
  /// The next level of the mech; nullptr at the top, and while nothing can be changed.
  const TreasurestrengTemplate* Next() const;

  /// By their own ids, 0 for an empty place. One of a stack takes a place for itself.
  std::array<Id, kPlaces> EquipsItem{};
  std::int64_t gain = 0;  ///< what they give together
};

inline CMechStrengthPanel g_MechStrengthPanel;
