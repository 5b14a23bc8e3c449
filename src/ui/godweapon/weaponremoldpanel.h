// Draws the attributes of a hero's god weapon anew. Those that are locked stay, which makes it dearer.
#pragma once

#include <optional>
#include <set>

#include "data/datadef.h"
#include "ui/cost.h"
#include "ui/window.h"

class CWeaponRemoldPanel : public Window {
 public:
  void ToOpen(Id hero);

  void OnOpen(Ref) override { attLockPos.clear(); }
  void Draw() override;

  void OnClickComfireIndex(int row);  ///< locks and unlocks it; from 1
  void OnClickComfire();
  CALLS(CWeaponRemoldPanel, OnClickComfireIndex, OnClickComfire)

 private:
  /// Nothing when so many can't be locked at once.
  std::optional<Cost> Price() const;

  Id curId = 0;
  std::set<int> attLockPos;
};

inline CWeaponRemoldPanel g_WeaponRemoldPanel;
