#pragma once

#include "data/template.h"

/// Pictures that code and tables name by a key.
struct UITextureTemplate {
  std::string name;
  std::string assetPath;
  std::string description;
};
