// Makes something of materials. Whoever opens the window says what of what.
#pragma once

#include "ui/window.h"

struct CompoundRecord {
  std::string name;
  Id item;             ///< what is made
  std::int64_t money;  ///< in gold
  Items consume;
  /// A hero is summoned with his soul, which is the first of the materials, for no gold.
  bool isSoul = false;
};

class CPanelCompound : public Window {
 public:
  void OpenCompoundPanel(CompoundRecord record);

  void Draw() override;

  void OnClickCompound();
  CALLS(CPanelCompound, OnClickCompound)

 private:
  CompoundRecord compTemplate;
};

inline CPanelCompound g_PanelCompound;
