// The tutor: what he says, and a dark screen with a hole for the control that the player is to press.
#pragma once

#include "lib/clock.h"
#include "ui/window.h"

struct GuideStep;

class CPanelGuide : public Window {
 public:
  // For GuideHelper.

  /// Another step has begun: looks for its control until that can be pressed.
  void OpenWait();
  void Clear();  ///< no guide runs any more

  /// What the player is to press or to read is there.
  bool IsGuideValid() const { return bool(target); }

  /// A window has come or gone: steps aside for what comes first, or is back.
  void FollowView();

  void OnRead();  ///< the player has read a speech
  void OnSkip();
  CALLS(CPanelGuide, OnRead, OnSkip)

  void OnOpen(Ref) override;
  void OnReopen() override {}
  void OnFightOver(bool) override;
  void Update(double) override;

 private:
  Ref FindTarget(const GuideStep& step);
  void Show(const GuideStep& step);
  bool HasToWait(const GuideStep* step) const;
  void OnTap(Ref control, const std::function<void()>& act);
  void Next(const GuideStep& step);

  Ref target;             ///< what the step is about, once it is there
  Ref onTop;              ///< the window that was in front when the last step was done
  bool isHidden = false;  ///< until the next target is there
  bool isWarned = false;
  Timer delay, patience;
};

inline CPanelGuide g_PanelGuide;
