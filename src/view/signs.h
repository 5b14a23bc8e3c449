// The game ships no pictures: each is drawn as a tile whose colour, frame and sign follow from its name, so that
// the same thing always looks the same.
#pragma once

#include <string_view>

#include "view/canvas.h"

namespace View {

/// 1 to 6 (white, green, blue, purple, orange, red) where a picture's name tells one, else 0.
int QualityOf(std::string_view picture);
Color QualityColor(int quality);

/// The picture as a tile with a rim.
void PaintTile(Picture& picture, std::string_view name);
/// Only its sign: for buttons, badges and small pictures beside texts.
void PaintSign(Picture& picture, std::string_view name);
/// Whether the name tells which sign it has; the others get one by chance.
bool HasSign(std::string_view name);

}  // namespace View
