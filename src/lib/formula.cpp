#include "lib/formula.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>

namespace {

using Names = std::initializer_list<std::pair<std::string_view, double>>;

/// One pass over the text, a method for each binding strength. What cannot be read makes `broken` and gives
/// 0.
class Parser {
 public:
  Parser(std::string_view text, Names names) : rest(text), names(names) {}

  std::optional<double> Whole() {
    double value = Sum();
    if (broken || Next()) return {};
    return value;
  }

 private:
  /// The next character that is no blank, 0 at the end.
  char Next() {
    rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size()));
    return rest.empty() ? '\0' : rest.front();
  }

  bool Take(char expected) {
    if (Next() != expected) return false;
    rest.remove_prefix(1);
    return true;
  }

  void Demand(char expected) { broken = !Take(expected) || broken; }

  double Sum() {
    double value = Product();
    for (;;) {
      if (Take('+')) value += Product();
      else if (Take('-')) value -= Product();
      else return value;
    }
  }

  double Product() {
    double value = Factor();
    for (;;) {
      if (Take('*')) value *= Factor();
      else if (Take('/')) value /= Factor();
      else return value;
    }
  }

  double Factor() {
    if (++depth > 100) return broken = true, 0;
    double value = 0;
    if (Take('-')) {
      value = -Factor();
    } else if (Take('(')) {
      value = Sum();
      Demand(')');
    } else if (std::isalpha(static_cast<unsigned char>(Next()))) {
      value = Name();
    } else {
      auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), value);
      broken = broken || error != std::errc();
      rest.remove_prefix(static_cast<std::size_t>(end - rest.data()));
    }
    --depth;
    return value;
  }

  double Name() {
    auto end = std::ranges::find_if_not(rest, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
    std::string_view name(rest.begin(), end);
    rest.remove_prefix(name.size());
    if (name == "pow") {
      Demand('(');
      double base = Sum();
      Demand(',');
      double exponent = Sum();
      Demand(')');
      return std::pow(base, exponent);
    }
    auto known = std::ranges::find(names, name, &std::pair<std::string_view, double>::first);
    if (known != names.end()) return known->second;
    return broken = true, 0;
  }

  std::string_view rest;
  Names names;
  int depth = 0;
  bool broken = false;
};

}  // namespace

std::optional<double> Evaluate(std::string_view formula, Names names) {
  return Parser(formula, names).Whole();
}
