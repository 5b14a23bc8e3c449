// Combines gems into the next level, once or as often as gems and gold allow.
#pragma once

#include "data/template/gemuptemplate.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelCombine : public Window {
 public:
  void OpenByGemId(Id gem);

  void Draw() override;

  void OnClickComBineOnce();
  void OnClickComBineMore();
  CALLS(CPanelCombine, OpenByGemId, OnClickComBineOnce, OnClickComBineMore)

 private:
  void Combine(std::int64_t times);
  void GoOn();

  Id gemType = 0;
  Wait combining;
};

inline CPanelCombine g_PanelCombine;
