// Letters of UTF-8, as they come from outside.
#pragma once

#include <string>
#include <string_view>

/// The text without letters that were cut in the middle.
std::string WholeLetters(std::string_view text);
