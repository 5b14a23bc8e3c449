// The strip over which notices run: in from the right, a rest, and out to the left.
#pragma once

#include <array>
#include <deque>
#include <optional>

#include "ui/notice/notice.h"
#include "ui/window.h"

class CPanelDynamic : public Window {
 public:
  enum Priority { High = 1, Normal };

  /// Notices of high priority run first. One on `hold` does not open the strip: it waits for the next
  /// CheckRuning().
  void Add(Notice notice, int priority, bool hold = false);
  /// Opens the strip when notices wait for it, or as soon as the player is in the game.
  void CheckRuning();
  void ClearQueue();

  void OnOpen(Ref wnd) override;
  void OnReopen() override {}  ///< what runs runs on
  void OnClose() override { ClearQueue(); }
  void Update(double) override;
  void OnCallBack();
  CALLS(CPanelDynamic, CheckRuning, OnCallBack)

 private:
  enum Phase { In, Rest, Out };

  void StartNext();
  void Scroll();

  std::array<std::deque<Notice>, 2> queues;  ///< by priority
  std::optional<Notice> current;
  Phase phase = In;
  double since = 0;  ///< when the phase began, by the clock of the scene
  float printed = 0;

  Ref strip, label, button;
};

inline CPanelDynamic g_PanelDynamic;
