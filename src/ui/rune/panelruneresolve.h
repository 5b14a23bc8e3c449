// Recycles runes that nobody wears, up to five at a time.
#pragma once

#include <array>

#include "network/wait.h"
#include "ui/window.h"

class CPanelRuneResolve : public Window {
 public:
  static constexpr int kPlaces = 5;

  void OnOpen(Ref) override { places = {}; }
  void OnReopen() override {}  ///< what lies in the places stays
  void Draw() override;

  void OnClickRune(int place);  ///< from 1
  void OnClickBatch();
  void OnClickResolve();
  CALLS(CPanelRuneResolve, OnClickRune, OnClickBatch, OnClickResolve)

  /// The player has chosen these in the list of runes.
  void SetResolveRune(const std::vector<Id>& chosen);

 private:
  void Resolve();
  std::vector<Id> Placed() const;

  std::array<Id, kPlaces> places{};  ///< 0 for an empty one
  std::size_t picking = 0;           ///< the one that was tapped
  Wait resolving;
};

inline CPanelRuneResolve g_PanelRuneResolve;
