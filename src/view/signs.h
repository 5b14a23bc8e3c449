// The game ships no pictures: each is drawn as a tile whose colour, frame and sign follow from its name, so that
// the same thing always looks the same.
#pragma once

#include <string_view>

#include "view/shapes.h"

namespace View {

/// 1 to 6 (white, green, blue, purple, orange, red) where a picture's name tells one, else 0.
int QualityOf(std::string_view picture);

/// The picture as a tile in the frame of its quality; without a name an empty place.
void PaintTile(Picture& picture, std::string_view name, int quality);
Drawing SignOf(std::string_view picture);
/// Only its sign: for buttons, badges and small pictures beside texts.
void PaintSign(Picture& picture, std::string_view name);
/// Whether the name tells which sign it has; the others get one by chance.
bool HasSign(std::string_view name);

/// The same text always gives the same number.
unsigned HashOf(std::string_view text);
/// Whether a name holds one of the words, which are separated by commas.
bool HasWord(std::string_view name, std::string_view words);

}  // namespace View
