// Texts as they stand on the screen: their colour markup is read, they are shrunk and wrapped to fit, and
// they are measured without a window.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "host/object.h"

struct FaceTemplate;

namespace View {

/// A small moving picture among the letters, so many times as large as they.
struct Face {
  const FaceTemplate* row = nullptr;
  float size = 0;
};

/// A part of a line in one colour, or a face.
struct TextRun {
  std::string text;
  std::string link;            ///< where a tap on it leads, "" for nowhere
  std::optional<Color> color;  ///< none: the label's own
  float x = 0;
  Face face;
};

constexpr float kLineHeight = 1.32f;

struct TextLine {
  std::vector<TextRun> runs;
  float width = 0, height = kLineHeight;
};

/// A text that has found its size and its lines.
struct Paragraph {
  float size = 0;
  bool bold = false;
  std::vector<TextLine> lines;
  float width = 0, height = 0;
  bool fits = true;

  void Grow(float by);
};

/// "ffcc42"; nothing when it is no colour.
std::optional<Color> ColorOf(std::string_view hex);

/// A colour for letters as it can be read on dark grounds: pure red and blue take some light.
Color Readable(Color color);

/// The face that a text begins with, by its code from "#01" to "#24"; nullptr without one.
const FaceTemplate* FaceAt(std::string_view text);
constexpr std::size_t kFaceCode = 3;
/// The text with faces in place of their codes, as large as scale1, scale2 or scale3 says.
std::string WithFaces(std::string_view text, int scale);

/// Width of plain text at size 1.
float TextWidth(std::string_view text, bool bold);

/// Sets a text into a width, and a height unless that is 0: in one line if a little smaller letters allow it,
/// else in several lines, else in smaller letters.
Paragraph Fit(std::string_view text, float size, float width, float height = 0, bool bold = false);

/// What somebody types, letter for letter, and what his input method is about to add. Of a text that is too long
/// the end shows, since the next letters come there.
Paragraph FitTyped(std::string_view text, std::string_view composing, float size, float width, float height);

}  // namespace View
