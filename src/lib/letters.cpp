/*
 * Splits UTF-8 text into letters and judges single ones. WholeLetters drops broken bytes, while
 * TakeLetter still hands them out as pieces. CodeOf turns a lone byte from 0x80 up into 0xFFFD, a
 * code that IsHidden counts as hidden.
 */
#include "lib/letters.h"

#include <algorithm>

std::string WholeLetters(std::string_view text) {
  // Past the end this reads 0, which is no continuation byte, so a letter cut off at the end fails
  // the checks below.
  auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0; };
  // How long the letter at a place is; 0 where there is none.
  auto length = [&](std::size_t i) -> std::size_t {
    const unsigned char first = byte(i), second = byte(i + 1);
    if (first < 0x80) return 1;
    const std::size_t bytes = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // Not every pair of first bytes begins a letter.
    const int least = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
    // Behind ED a second byte above 0x9F would give a surrogate, behind F4 one above 0x8F a code
    // beyond U+10FFFF.
    const int most = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
    if (first < 0xC2 || first > 0xF4 || second < least || second > most) return 0;
    for (std::size_t k = 2; k < bytes; ++k)
      if ((byte(i + k) & 0xC0) != 0x80) return 0;
    return bytes;
  };
  std::string whole;
  whole.reserve(text.size());
  for (std::size_t i = 0; i < text.size();) {
    const std::size_t bytes = length(i);
    whole += text.substr(i, bytes);
    // A broken byte adds nothing but is still stepped over, or the loop would never end.
    i += std::max<std::size_t>(bytes, 1);
  }
  return whole;
}

std::string_view TakeLetter(std::string_view& text) {
  // The text must hold at least one byte, which is taken whatever it is; up to three continuation
  // bytes follow it.
  std::size_t length = 1;
  while (length < text.size() && length < 4 && (text[length] & 0xC0) == 0x80) ++length;
  std::string_view letter = text.substr(0, length);
  text.remove_prefix(length);
  return letter;
}

char32_t CodeOf(std::string_view letter) {
  auto lead = static_cast<unsigned char>(letter[0]);
  if (letter.size() == 1) return lead < 0x80 ? lead : 0xFFFD;
  // The mask leaves the lead byte's own bits: for E4 B8 AD it is 0x0F, which gives 4, then 0x138,
  // then 0x4E2D.
  char32_t code = lead & (0xFF >> (letter.size() + 1));
  for (char c : letter.substr(1)) code = code << 6 | (c & 0x3F);
  return code;
}

bool IsHidden(char32_t letter) {
  constexpr std::pair<char32_t, char32_t> kHidden[] = {
      {0, 0x20},        {0x7F, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},
      {0x115F, 0x1160}, {0x1680, 0x1680}, {0x180B, 0x180E}, {0x2000, 0x200F}, {0x2028, 0x202F},
      {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164}, {0xE000, 0xF8FF},
      {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFFD}, {0xE0000, 0xE0FFF}};
  return std::ranges::any_of(
      kHidden, [letter](auto range) { return range.first <= letter && letter <= range.second; });
}
