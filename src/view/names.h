// The game ships no pictures: what is drawn for one follows from its name, so that the same thing always
// looks the same. Heroes and monsters are known by the numbers in their names, so that one is the same on its
// card, in a window and in battle.
#pragma once

#include "view/drawing.h"

namespace View {

/// 1 to 6 (white, green, blue, purple, orange, red) where a picture's name tells one, else 0.
int QualityOf(std::string_view picture);

/// The picture as a tile in the frame of its quality; without a name an empty place.
void PaintTile(Picture& picture, std::string_view name, int quality);
/// Only its sign: for buttons, badges and small pictures beside texts.
void PaintSign(Picture& picture, std::string_view name);
Drawing SignOf(std::string_view picture);
/// The drawings that a picture shows in turn; nothing of most, which don't move.
Json MovingPicture(std::string_view picture);
/// What lies on the picture has this colour behind it.
Paint BackgroundOf(std::string_view picture);
/// Whether the name tells which sign it has; the others get one by chance.
bool HasSign(std::string_view picture);

/// Somebody from hair, at -115, to ground, at 100, seen from the front or from behind. Whom
/// assets/drawings.json knows by his number has a drawing of his own, as things that lie in the scene have.
Drawing FigureOf(std::string_view name, bool fromBehind = false, bool isUnarmed = false);

/// The same text always gives the same number.
unsigned HashOf(std::string_view text);
/// Whether a name holds one of the words, which are separated by commas.
bool HasWord(std::string_view name, std::string_view words);

}  // namespace View
