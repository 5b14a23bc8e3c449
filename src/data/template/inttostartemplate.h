#pragma once

#include "data/template.h"

/// Numbers from 0 on as a single character.
struct IntToStarTemplate {
  int int_;
  std::string star;
};

namespace Template {

/// A number below or above the table's counts as its first or last one.
inline const std::string& GetInt2Star(int number) {
  auto& rows = Rows<IntToStarTemplate>();
  return rows[std::clamp<int>(number, 0, rows.size() - 1)].star;
}

}  // namespace Template
