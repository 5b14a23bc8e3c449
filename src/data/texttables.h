// Texts that tables make of keys and numbers.
#pragma once

#include <string>
#include <string_view>

#include "data/template/inttostartemplate.h"

namespace Template {

/// The text of a key of SpellLocalizationTemplate at a level of the skill; an unknown key is its own text.
///
/// "{...}" in a text is a value: a number, GetSpellField(name) or Mul(value,value). A field is one of the
/// row's `values`; the one that "values:" names is the skill's level.
std::string GetSpellDescription(std::string_view key, int level = 0);

/// A number below or above the table's counts as its first or last one.
inline const std::string& GetInt2Star(int number) {
  auto& rows = Rows<IntToStarTemplate>();
  return rows[std::clamp<int>(number, 0, rows.size() - 1)].star;
}

}  // namespace Template
