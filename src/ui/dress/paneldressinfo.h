// A part of a dress: what it adds, and what it takes to unlock it.
#pragma once

#include "ui/window.h"

struct FashionTemplate;

class CDressInfoPanel : public Window {
 public:
  void OpenPanel(int dress, int part);

  void Draw() override;

  void OnClickLocked();                    ///< unlocks it
  void OnClickMatrailIndex(int position);  ///< leads to where that material is earned
  CALLS(CDressInfoPanel, OpenPanel, OnClickLocked, OnClickMatrailIndex)

 private:
  const FashionTemplate* Part() const;

  int dressid = 0, partid = 0;
};

inline CDressInfoPanel g_DressInfoPanel;
