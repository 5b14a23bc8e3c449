// The player has risen to a new level: what he may do now, and what comes next.
#pragma once

#include <map>
#include <vector>

#include "ui/window.h"

struct FunctionTemplate;

class CPanelLevelUp : public Window {
 public:
  /// The level before and the new one. Of several changes the last one counts.
  void SetLv(int before, int now);
  /// Opens the window, or shows the new level in it. Nothing without a change of the level.
  void ToOpen();

  /// The player has risen and is still to read of it, or reads now.
  bool IsToTell() const { return newLv != 0; }

  void OnOpen(Ref wnd) override;
  void OnReopen() override;
  void OnClose() override;

  void OnClikcItem();
  CALLS(CPanelLevelUp, SetLv, ToOpen, OnClikcItem)

  /// The features that were announced as new in this session: true once, false from the next time on.
  std::map<int, bool> isnewopen;

 private:
  struct Entry {
    const FunctionTemplate* row;
    int level;   ///< at which it opens
    bool isNew;  ///< by this very level-up
  };
  std::vector<Entry> Choose();
  bool MarkNew(const Entry& entry, int lastLevel);

  int oldLv = 0, newLv = 0;
};

inline CPanelLevelUp g_PanelLevelUp;
