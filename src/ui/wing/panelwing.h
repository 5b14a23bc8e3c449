// The main character's wings. He feeds them with feathers, whole stacks at a time, and what they add grows
// with the level that all kinds share.
#pragma once

#include <array>

#include "network/wait.h"
#include "ui/window.h"

class CPanelWing : public Window {
 public:
  static constexpr int kPlaces = 4;

  void OpenPanel() { UIUtility::ShowPanel("WingPanel"); }

  void OnOpen(Ref) override { materials = {}; }
  void Draw() override;

  /// Puts all that the bag holds of a material into a place, from 1.
  void AddMaterial(int place, Id material);

  void OnClickMaterial(int place);
  void OnClickOneKey();
  void OnClickRefine();
  void OnClickChange();
  void OnClickOpenBuff();
  CALLS(CPanelWing, AddMaterial, OnClickMaterial, OnClickOneKey, OnClickRefine, OnClickChange,
        OnClickOpenBuff)

 private:
  void DrawWings();
  void DrawLevel();
  void DrawMaterials();
  void DrawExp();
  void DrawBuff();
  using Materials = std::array<Id, kPlaces>;  ///< 0 for an empty place
  void ShowFed(const Materials& fed, std::int64_t exp);
  Items Chosen() const;  ///< what lies in the places and in the bag

  Materials materials{};
  Wait refining;
};

inline CPanelWing g_PanelWing;
