// Red packets that players give to all: one after the other, each for a moment.
#pragma once

#include <deque>
#include <optional>

#include "lib/clock.h"
#include "ui/notice/notice.h"
#include "ui/window.h"

class CPanelDynamicRed : public Window {
 public:
  void Add(Notice packet);
  void ClearQueue();

  void OnOpen(Ref wnd) override;
  void OnReopen() override {}  ///< the packet that shows stays as it is: it may have been robbed
  void Update(double now) override;
  void OnCallBack();
  CALLS(CPanelDynamicRed, OnCallBack)

 private:
  void Start(Notice packet);
  void Show();

  std::optional<Notice> current;
  Timer shown;
  std::deque<Notice> queue;
};

inline CPanelDynamicRed g_PanelDynamicRed;
