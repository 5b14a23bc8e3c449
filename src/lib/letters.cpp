#include "lib/letters.h"

#include <algorithm>

std::string WholeLetters(std::string_view text) {
  auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0; };
  // How long the letter at a place is; 0 where there is none.
  auto length = [&](std::size_t i) -> std::size_t {
    const unsigned char first = byte(i), second = byte(i + 1);
    if (first < 0x80) return 1;
    const std::size_t bytes = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // Not every pair of first bytes begins a letter.
    const int least = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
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
    i += std::max<std::size_t>(bytes, 1);
  }
  return whole;
}
