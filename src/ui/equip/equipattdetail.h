// Every attribute that the main character has by what he wears.
#pragma once

#include "ui/window.h"

class CEquipAttDetail : public Window {
 public:
  void OpenPanel() { UIUtility::ShowPanel("EquipAttDetailPanel"); }
  void Draw() override;
  CALLS(CEquipAttDetail, OpenPanel)
};

inline CEquipAttDetail g_EquipAttDetail;
