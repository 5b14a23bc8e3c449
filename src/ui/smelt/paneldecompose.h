// Smelts all equipment of some qualities that nobody wears.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CDecomposePanel : public Window {
 public:
  void Draw() override;

  /// What has been smelted here is still to be paid: the rewards that come next are for that.
  bool IsAwaited() const { return bool(asking); }
  void EndDecompose() { asking.End(); }

  void OnCheck();
  void OnClickAllHaver();
  void OnClickSomeRecycle();
  CALLS(CDecomposePanel, OnCheck, OnClickAllHaver, OnClickSomeRecycle)

 private:
  Wait asking;
};

inline CDecomposePanel g_DecomposePanel;
