// Effects in windows and over them. How one looks is told by a few words of assets/effects.json, drawn one after
// the other:
//
//   WHAT:OF     "glow:gold burst:star": in the light of a colour of assets/drawings.json, or made of its drawings
//
//   glow        a light in the middle that comes and goes     beam    a column of light
//   rays        turn about the middle                         run     lights that run around the edge
//   burst       things that fly apart                         rush    streaks at the left and the right edge
//   rise, rain  many things, from below and from above
#pragma once

#include "view/arrange.h"

namespace View {

/// It is a picture in a layout whose style is such a look: the effect plays there as long as that shows.
bool PlaysEffect(const Object& control);

/// Draws an effect across an area.
void DrawEffect(Canvas& canvas, const Object& effect, Rect area, float alpha = 1);

/// Draws what hangs on a model for good, such as the fire of its weapon, across the area of its figure.
void DrawWorn(Canvas& canvas, const Object& model, Rect area, float alpha = 1);

struct PlacedEffect {
  Ref effect;
  Spot place;
  std::size_t over;  ///< the last spot of its control: what comes after that lies over the effect
};
/// Those that hang on controls of a window and show, in the order in which they are drawn.
std::vector<PlacedEffect> EffectsOn(const Arranged& window);
void DrawEffect(Canvas& canvas, const PlacedEffect& placed);

}  // namespace View
