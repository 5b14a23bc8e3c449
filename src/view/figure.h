// Heroes and monsters. The digits in the name of a picture or model decide how one looks, so that a hero is the same
// on its card, in a window and in battle.
#pragma once

#include <string_view>

#include "view/shapes.h"

namespace View {

/// Whether a picture or model shows somebody.
bool IsSomebody(std::string_view name);

/// A whole figure, from y = -1.15, its hair, to 1, the ground.
Drawing FigureOf(std::string_view name);

/// Head and shoulders, filling the picture.
void PaintPortrait(Picture& picture, std::string_view name);

}  // namespace View
