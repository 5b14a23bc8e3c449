// Images under construction.
#pragma once

#include <cmath>
#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <vector>

#include "host/object.h"

namespace View {

inline Color Darker(Color color, float by = 0.62f) { return {glm::vec3(color) * by, color.a}; }

/// A place on the screen, in interface units from its top left corner.
struct Rect {
  float x = 0, y = 0, w = 0, h = 0;

  bool Contains(const Rect& other) const {
    return other.x >= x && other.y >= y && other.x + other.w <= x + w && other.y + other.h <= y + h;
  }
  bool Contains(glm::vec2 point) const {
    return point.x >= x && point.y >= y && point.x < x + w && point.y < y + h;
  }
  Rect Inset(float by) const { return {x + by, y + by, w - 2 * by, h - 2 * by}; }
  Rect Common(const Rect& other) const;
  bool Meets(const Rect& other) const { return Common(other).w > 0 && Common(other).h > 0; }
  /// Larger or smaller, seen from a point.
  Rect Grown(glm::vec2 by, glm::vec2 from) const {
    return {from.x + (x - from.x) * by.x, from.y + (y - from.y) * by.y, w * by.x, h * by.y};
  }
  glm::vec2 Center() const { return {x + w / 2, y + h / 2}; }
  friend bool operator==(const Rect&, const Rect&) = default;
};

/// How a box looks. Sizes are in interface units; a filling that is clear leaves the rim alone.
struct BoxLook {
  float radius = 0;
  Color top{0}, bottom{0};          ///< the filling, from top to bottom
  Color edgeTop{0}, edgeBottom{0};  ///< the rim
  float edge = 0;                   ///< its width
  float shadow = 0;                 ///< how far a soft shadow reaches
  float gloss = 0;                  ///< light along the upper rim, 0 to 1
  /// As far from the left and the right a line has one colour.
  int Side() const { return int(std::ceil(radius + edge + shadow * 1.3f + 4)); }
  bool operator==(const BoxLook&) const = default;
};

struct Glyph;

/// Shapes are painted over each other, each given by the distance of a point from its rim, negative inside.
/// That gives smooth rims, soft shadows and glows in one way. A distance may be too small, but not too large:
/// where it is far from the rim the points up to there are not asked for theirs.
class Picture {
 public:
  using Distance = std::function<float(glm::vec2)>;

  /// Paints on a paper that can be used again and again: fresh memory is slow.
  Picture(std::vector<std::uint32_t>& paper, int width, int height);

  /// Paints what lies within the shape grown by `grow`; `soft` blurs its rim over that many pixels. The
  /// colour runs from top to bottom of `bounds`, the box around the shape, or of the whole picture.
  void Paint(const Distance& shape, Color top, Color bottom, float grow = 0, float soft = 1,
             Rect bounds = {});
  /// Paints every pixel by itself, over what is there, from a line on.
  void Fill(const std::function<Color(glm::vec2)>& colorAt, int from = 0);
  /// The same for what changes softly: only points a few pixels apart are asked for their colour.
  void FillSoftly(const std::function<Color(glm::vec2)>& colorAt);
  void PaintBox(Rect box, const BoxLook& look);
  void PaintLetter(const Glyph& letter, int left, int top, Color upper, Color lower);
  /// Takes away what lies outside a box with round corners.
  void Trim(Rect box, float radius);

  /// Makes the paper an image as others know it, line after line. Nothing can be painted any more.
  void Finish();

  const int width, height;

 private:
  std::uint32_t* Line(int y) { return &pixels[std::size_t(y) * std::size_t(width)]; }

  std::vector<std::uint32_t>& pixels;  // alpha, red, green and blue; colours are multiplied by their alpha
};

}  // namespace View
