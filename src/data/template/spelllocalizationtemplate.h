#pragma once

#include "data/template.h"

/// Names and descriptions of skills and talents. Template::GetSpellDescription fills them in.
struct SpellLocalizationTemplate {
  std::string key;
  std::string text;
  std::string values;  ///< "dmgBase:2.1;round:2;values:lv;"
};
