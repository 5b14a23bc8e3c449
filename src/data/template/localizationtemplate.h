#pragma once

#include "data/template.h"

/// Short words of the battle: attributes, and what rises over a unit that is hit.
struct LocalizationTemplate {
  std::string key;
  /// A single letter stands for a picture: "A" critical, "B" dodged, "C" blocked, "D" absorbed.
  std::string text;
};

namespace GameLocalization {

/// The text of a key; "" for an unknown one.
inline std::string GetValue(const std::string& key) {
  auto* row = Find<LocalizationTemplate>(key);
  return row ? row->text : "";
}

}  // namespace GameLocalization
