// The fonts, opened once for each size that is in use.
#pragma once

#include <SDL_ttf.h>

namespace View {

constexpr int kMeasured = 100;  ///< size at which letters are measured; all other widths follow from it

/// The font at a height in pixels. Stops the program with a line when the machine has no Chinese font.
TTF_Font* FontOfSize(int pixels, bool bold);

}  // namespace View
