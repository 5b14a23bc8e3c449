#pragma once

#include "data/template.h"

/// Where items can be got: how the way there is shown. Row 100 also stands for every main stage.
struct HyperlinkTemplate {
  int id;
  std::string icon;
  std::string Title;      ///< the feature
  std::string Content;    ///< the place in it
  std::string LockLabel;  ///< what is written on the lock while the player cannot go there
};
