#pragma once

#include "data/template.h"

/// Explains a keyword that is linked in a text.
struct TipsInfoTemplate {
  int id;
  std::string icon;  ///< a texture
  std::string sprite;
  std::string name;
  std::string desc1;  ///< what kind of keyword it is
  std::string desc2;
};
