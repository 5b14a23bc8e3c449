// What lies behind everything: the ground of pages, the picture behind the game's name, and the land that
// heroes fight in.
#pragma once

#include "view/canvas.h"

namespace View {

void PaintPage(Picture& picture);
/// A city in the evening, with or without its heroes.
void PaintSplash(Picture& picture, bool heroes);

/// How far down the sky reaches, as a part of the height.
constexpr float kHorizon = 0.22f;
constexpr std::string_view kCityLand = "meadow";
/// The land of a scenery, by the name of its file: one of "lands" in assets/drawings.json.
std::string LandOf(std::string_view scenery);
void PaintLand(Picture& picture, std::string_view land);
/// The ground from above, as a square that fits beside itself.
void PaintGround(Picture& picture, std::string_view land);
/// Its colours: near, and far away.
std::pair<Color, Color> GroundOf(std::string_view land);
/// A strip of far hills that repeats itself, to be moved slowly.
void PaintHills(Picture& picture, std::string_view land);
/// The same for what stands right behind the heroes in a place that has something there, up to the upper edge.
bool HasWall(std::string_view land);
void PaintWall(Picture& picture, std::string_view land);
/// A stone, a bush or what else is there; `kind`, from 0 to 3, chooses among them.
void PaintPlant(Picture& picture, std::string_view land, unsigned kind);

/// A house that bears the sign of its name.
void PaintBuilding(Picture& picture, std::string_view name, std::string_view sign);

/// A wide picture for an announcement: heroes in some land, the same for the same name.
void PaintPoster(Picture& picture, std::string_view name);

}  // namespace View
