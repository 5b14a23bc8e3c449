// What lies behind everything: the ground of pages, the picture behind the game's name, and the land that
// heroes fight in.
#pragma once

#include "view/canvas.h"

namespace View {

void PaintPage(Picture& picture);
/// A city in the evening, with or without its heroes.
void PaintSplash(Picture& picture, bool heroes);

/// Kinds of land, and how far down its sky reaches, as a part of the height.
constexpr int kLands = 5;
constexpr float kHorizon = 0.22f;
void PaintLand(Picture& picture, int land);
constexpr int kCityLand = 0;
/// The ground from above, as a square that fits beside itself.
void PaintGround(Picture& picture, int land);
/// Its colours: near, and far away.
std::pair<Color, Color> GroundOf(int land);
/// A strip of far hills that repeats itself, to be moved slowly.
void PaintHills(Picture& picture, int land);
/// A stone, a bush or what else grows there; `kind` chooses among them.
void PaintPlant(Picture& picture, int land, unsigned kind);

/// A house that bears the sign of its name.
void PaintBuilding(Picture& picture, std::string_view name, std::string_view sign);

/// A wide picture for an announcement: heroes in some land, the same for the same name.
void PaintPoster(Picture& picture, std::string_view name);

}  // namespace View
