// Sums that stand in tables, such as "10*pow(Lv,2)".
#pragma once

#include <initializer_list>
#include <optional>
#include <string_view>
#include <utility>

/// The value of a text made of numbers, the given names, + - * /, parentheses and pow(base, exponent);
/// nothing when the text is anything else.
std::optional<double> Evaluate(std::string_view formula,
                               std::initializer_list<std::pair<std::string_view, double>> names = {});
