// The income of some hours at once, for diamonds; and which equipment is sold as soon as it is found.
#pragma once

#include "ui/window.h"

class CGuaJiSpeedPanel : public Window {
 public:
  void OnOpen(Ref) override { RefreshDatas(); }
  void OnRefresh() override { RefreshDatas(); }
  void OnPlayerInfo() override { RefreshDatas(); }
  void RefreshDatas();
  void OnSpeedUp();
  CALLS(CGuaJiSpeedPanel, OnSpeedUp)
};

class CGuaJiSetPanel : public Window {
 public:
  void OnOpen(Ref) override { OnRefresh(); }
  void OnRefresh() override;
  void OnSave();
  CALLS(CGuaJiSetPanel, OnClickClose, OnSave)
};

inline CGuaJiSpeedPanel g_GuaJiSpeedPanel;
inline CGuaJiSetPanel g_GuaJiSetPanel;
