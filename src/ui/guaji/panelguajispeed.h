// The income of some hours at once, for diamonds; and which equipment is sold as soon as it is found.
#pragma once

#include "ui/window.h"

class CGuaJiSpeedPanel : public Window {
 public:
  void Draw() override;
  void OnSpeedUp();
  CALLS(CGuaJiSpeedPanel, OnSpeedUp)
};

class CGuaJiSetPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void OnSave();
  CALLS(CGuaJiSetPanel, OnClickClose, OnSave)
};

inline CGuaJiSpeedPanel g_GuaJiSpeedPanel;
inline CGuaJiSetPanel g_GuaJiSetPanel;
