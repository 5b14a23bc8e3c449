// Fills texts that come from tables and from the server. A text with too few, too many or wrong values never
// fails: what has no value stays as it stands.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "lib/json.h"

/// A value to put into a text.
class Value {
 public:
  Value(const char* text) : value(std::string(text)) {}
  Value(std::string text) : value(std::move(text)) {}
  Value(std::string_view text) : value(std::string(text)) {}
  template <class T>
  requires std::is_arithmetic_v<T> Value(T number)
      : value(static_cast<std::conditional_t<std::is_integral_v<T>, std::int64_t, double>>(number)) {}

  std::string Text() const;
  double Number() const;
  bool IsText() const { return value.index() == 2; }

 private:
  std::variant<std::int64_t, double, std::string> value;
};

/// Fills "%s", "%d", "%.2f", "%%" in their order, or "{0}", "{1}" by number.
std::string FormatValues(std::string_view text, std::span<const Value> values);

template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
  if constexpr (sizeof...(values) == 0) return FormatValues(text, {});
  else {
    const Value list[] = {Value(values)...};
    return FormatValues(text, list);
  }
}
