/*
 * Escapes, splits, measures and converts texts without changing what is passed in. Both escaping
 * functions share Plain and differ in the signs they give it. SplitKeyAndValueToTable builds on
 * Split and relies on getting at least one piece back.
 */
#include "lib/text.h"

#include <algorithm>

namespace {

/// "[-]" behind a sign takes its meaning away.
std::string Plain(std::string_view text, std::string_view signs) {
  constexpr std::string_view kNothing = "[-]";
  std::string plain;
  while (!text.empty()) {
    const bool isSign = signs.find(text[0]) != signs.npos;
    plain += text[0];
    text.remove_prefix(1);
    if (!isSign) continue;
    plain += kNothing;
    // A "[-]" that already follows is skipped, as the line above has just written one. So "[b"
    // becomes "[[-]b", and a second pass leaves that unchanged.
    if (text.starts_with(kNothing)) text.remove_prefix(kNothing.size());
  }
  return plain;
}

}  // namespace

std::string WithoutMarkup(std::string_view text) {
  std::string plain = Plain(text, "[\\");
  std::ranges::replace_if(
      plain, [](char letter) { return letter == '\n' || letter == '\r'; }, ' ');
  return plain;
}
std::string WithoutBrackets(std::string_view text) { return Plain(text, "["); }

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string> pieces;
  // An empty separator would be found at 0 forever, so it gives the whole text as one piece.
  for (std::size_t at; !separator.empty() && (at = text.find(separator)) != text.npos;) {
    if (at > 0) pieces.emplace_back(text.substr(0, at));
    text.remove_prefix(at + separator.size());
  }
  pieces.emplace_back(text);
  return pieces;
}

std::vector<std::pair<std::string, std::string>> SplitKeyAndValueToTable(std::string_view text) {
  std::vector<std::pair<std::string, std::string>> pairs;
  for (const std::string& piece : Split(text, ";")) {
    std::vector<std::string> parts = Split(piece, ":");
    // "1:20;2" gives ("1", "20") and ("2", ""); a third part, as in "1:2:3", is ignored.
    if (!piece.empty()) pairs.emplace_back(parts[0], parts.size() > 1 ? parts[1] : "");
  }
  return pairs;
}

int Getutfstrlen(std::string_view text) {
  int count = 0;
  for (std::size_t i = 0; i < text.size(); ++count) {
    auto byte = static_cast<unsigned char>(text[i]);
    // Only the lead byte decides how far to go. A stray continuation byte counts as one character,
    // and so does a letter cut off at the end, since the jump past the end stops the loop.
    i += byte >= 252 ? 6 : byte >= 248 ? 5 : byte >= 240 ? 4 : byte >= 224 ? 3 : byte >= 192 ? 2 : 1;
  }
  return count;
}

std::string FillWithSpaces(std::string_view text, int width) {
  for (char c : text) {  // a character that starts with such a byte takes three or more
    auto byte = static_cast<unsigned char>(c);
    // Continuation bytes cost nothing, as their lead byte has paid for the whole character.
    if (byte < 0x80 || byte >= 0xC0) width -= byte >= 0xE0 ? 3 : 1;
  }
  std::string filled(text);
  // "ab" at width 10 leaves 8, so two wide spaces are added and 2 stay unfilled. A text that is
  // too wide comes back as it was.
  for (; width >= 3; width -= 3) filled += "\u3000";
  return filled;
}

double GLToNumber(std::string_view text) {
  return std::clamp<double>(TextNumber(text).value_or(0), -kMostWhole, kMostWhole);
}

bool IsWebAddress(std::string_view address) {
  return address.starts_with("http://") || address.starts_with("https://");
}

std::string ToLower(std::string_view text) {
  std::string lower(text);
  // Only A to Z change; the bytes of longer UTF-8 letters lie outside that range and stay whole.
  std::ranges::transform(lower, lower.begin(),
                         [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
  return lower;
}
