// Letters of UTF-8, as they come from outside.
#pragma once

#include <string>
#include <string_view>

/// The text without letters that were cut in the middle.
std::string WholeLetters(std::string_view text);

/// Takes the first letter off a text. What is no UTF-8 counts as a letter of its own.
std::string_view TakeLetter(std::string_view& text);
char32_t CodeOf(std::string_view letter);
/// Nothing of it can be seen: blanks, marks that join or turn others, what no font has.
bool IsHidden(char32_t letter);
