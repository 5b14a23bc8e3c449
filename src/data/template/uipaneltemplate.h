#pragma once

#include "data/template.h"

/// What the host knows of a window besides its layout.
struct UIPanelTemplate {
  std::string name;
  std::string assetPath;
  int panelLayer;  ///< higher ones lie above; whatever a window opens lies above it all the same
  std::string title;
  int rendq;
  int gcFlag;
};
