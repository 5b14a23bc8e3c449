// What skills and talents do, in words.
#pragma once

#include <string>
#include <string_view>

namespace Template {

/// The text of a key of SpellLocalizationTemplate at a level of the skill; an unknown key is its own text.
///
/// "{...}" in a text is a value: a number, GetSpellField(name) or Mul(value,value). A field is one of the
/// row's `values`; the one that "values:" names is the skill's level.
std::string GetSpellDescription(std::string_view key, int level = 0);

}  // namespace Template
