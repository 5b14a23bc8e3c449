/*
 * Fills the values into skill texts. GetSpellDescription copies a text and hands the inside of
 * each pair of braces to TakeValue, which consumes it from the front and asks FieldValue for named
 * fields.
 */
#include "data/texttables.h"

#include <cmath>

#include "data/template/spelllocalizationtemplate.h"
#include "lib/text.h"

namespace {

using Fields = std::vector<std::pair<std::string, std::string>>;

// With "dmgBase:2.1;values:lv;" the name lv gives `level` and dmgBase gives 2.1; an unknown name
// gives nothing.
std::optional<double> FieldValue(const Fields& fields, std::string_view name, int level) {
  for (auto& [field, value] : fields) {
    if (field == "values" && value == name) return level;
    if (field == name) return TextNumber(value);
  }
  return {};
}

/// Takes one value off the front of `text`.
std::optional<double> TakeValue(std::string_view& text, const Fields& fields, int level, int depth = 0) {
  auto take = [&](std::string_view start) {
    bool there = text.starts_with(start);
    if (there) text.remove_prefix(start.size());
    return there;
  };
  if (take("GetSpellField(")) {
    std::string_view name = text.substr(0, text.find(')'));
    text.remove_prefix(name.size());
    return take(")") ? FieldValue(fields, name, level) : std::nullopt;
  }
  // At level 3, Mul(GetSpellField(dmgBase),GetSpellField(lv)) takes 2.1, the comma, then 3, and
  // gives 6.3. Each call leaves `text` just past what it read, which the checks for "," and ")"
  // rely on.
  if (take("Mul(")) {
    // Bounds the recursion that nested Mul values cause.
    if (depth > 20) return {};
    std::optional<double> a = TakeValue(text, fields, level, depth + 1);
    if (!a || !take(",")) return {};
    std::optional<double> b = TakeValue(text, fields, level, depth + 1);
    return b && take(")") ? std::optional(*a * *b) : std::nullopt;
  }
  std::string_view number = text.substr(0, text.find_first_of(",)"));
  text.remove_prefix(number.size());
  return TextNumber(number);
}

}  // namespace

std::string Template::GetSpellDescription(std::string_view key, int level) {
  auto* row = Find<SpellLocalizationTemplate>(std::string(key));
  if (!row) return std::string(key);
  const Fields fields = SplitKeyAndValueToTable(row->values);
  std::string description;
  std::string_view rest = row->text;
  for (std::size_t open; (open = rest.find('{')) != rest.npos;) {
    std::size_t close = rest.find('}', open);
    // An unclosed brace ends the search, and the rest is appended as it stands.
    if (close == rest.npos) break;
    std::string_view value = rest.substr(open + 1, close - open - 1);
    // Whatever `value` still holds afterwards wasn't understood: {2)} gives 2 but leaves ")", so
    // the braces stay in the text.
    std::optional<double> number = TakeValue(value, fields, level);
    description += rest.substr(0, open);
    // What cannot be worked out stays to be seen. Two decimals are enough for a reader.
    if (number && value.empty()) description += NumberText(std::round(*number * 100) / 100);
    else description += rest.substr(open, close - open + 1);
    rest.remove_prefix(close + 1);
  }
  return description += rest;
}
