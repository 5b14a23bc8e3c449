/*
 * Builds shapes as distance functions with a box around them, joins and cuts them, and paints
 * lists of them. Both, Cut and Mirrored wrap the functions of the shapes they are given, so shapes
 * nest freely. PaintDrawing turns pixels into the shapes' own units, asks for the distance there
 * and scales it back for Picture::Paint, which uses it both for smooth rims and for skipping
 * pixels.
 */
#include "view/shapes.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace View {

using glm::vec2;

Shape Circle(vec2 center, float radius) {
  return {[=](vec2 p) { return glm::distance(p, center) - radius; }, center - radius, center + radius};
}

Shape Ellipse(vec2 center, vec2 radii) {
  float small = std::min(radii.x, radii.y);
  // Scaling by the smaller radius keeps the result from being too large, as Picture demands. With
  // radii (2, 1) the point (4, 0) gives 1, though the rim is 2 away.
  return {[=](vec2 p) { return (glm::length((p - center) / radii) - 1) * small; }, center - radii,
          center + radii};
}

Shape Ring(vec2 center, float radius, float width) {
  return {[=](vec2 p) { return std::abs(glm::distance(p, center) - radius) - width; },
          center - radius - width, center + radius + width};
}

Shape Line(vec2 a, vec2 b, float width) {
  auto distance = [=](vec2 p) {
    vec2 along = b - a;
    // The lower limit avoids a division by zero when both ends are the same point; the line is
    // then a dot.
    float part = std::clamp(glm::dot(p - a, along) / std::max(glm::dot(along, along), 1e-6f), 0.f, 1.f);
    return glm::distance(p, a + along * part) - width;
  };
  return {distance, glm::min(a, b) - width, glm::max(a, b) + width};
}

Shape Polygon(std::vector<vec2> corners, float round) {
  struct Side {
    vec2 from, along;
    float perLength, slope;
  };
  std::vector<Side> sides;
  vec2 low(9), high(-9), before = corners.back();
  for (vec2 corner : corners) {
    vec2 along = before - corner;
    // A level side has along.y = 0 and a useless slope, but it never counts as crossed below, so
    // the slope isn't read.
    sides.push_back({corner, along, 1 / std::max(glm::dot(along, along), 1e-6f), along.x / along.y});
    low = glm::min(low, corner), high = glm::max(high, corner);
    before = corner;
  }
  auto distance = [sides = std::move(sides), round](vec2 p) {
    float nearest = 1e9f;
    bool inside = false;
    for (const Side& side : sides) {
      vec2 from = p - side.from;
      vec2 off = from - side.along * std::clamp(glm::dot(from, side.along) * side.perLength, 0.f, 1.f);
      nearest = std::min(nearest, glm::dot(off, off));
      // Each side that crosses the point's height on its right flips the answer, so an odd number
      // means inside.
      bool crosses = (from.y < 0) != (from.y < side.along.y);
      if (crosses && from.x < side.slope * from.y) inside = !inside;
    }
    return (inside ? -1.f : 1.f) * std::sqrt(nearest) - round;
  };
  return {distance, low - round, high + round};
}

// Cuts each corner off at a quarter of its sides, twice: 4 corners become 8, then 16.
Shape Curve(std::vector<vec2> corners) {
  for (int round = 0; round < 2; ++round) {
    std::vector<vec2> smoother;
    for (std::size_t i = 0; i < corners.size(); ++i) {
      vec2 from = corners[i], to = corners[(i + 1) % corners.size()];
      smoother.push_back(glm::mix(from, to, 0.25f));
      smoother.push_back(glm::mix(from, to, 0.75f));
    }
    corners = std::move(smoother);
  }
  return Polygon(std::move(corners), 0);
}

Shape Star(int points, float outer, float inner, vec2 center) {
  std::vector<vec2> corners;
  for (int i = 0; i < points * 2; ++i) {
    float angle = float(i) * float(M_PI) / float(points) - float(M_PI) / 2, radius = i % 2 ? inner : outer;
    corners.push_back(center + vec2(std::cos(angle), std::sin(angle)) * radius);
  }
  return Polygon(corners);
}

Shape Both(Shape a, Shape b) {
  vec2 low = glm::min(a.low, b.low), high = glm::max(a.high, b.high);
  return {[a = std::move(a.distance), b = std::move(b.distance)](vec2 p) { return std::min(a(p), b(p)); },
          low, high};
}

Shape Cut(Shape a, Shape b) {
  // What is cut away can only shrink the first shape, so its box still fits.
  return {[a = std::move(a.distance), b = std::move(b.distance)](vec2 p) { return std::max(a(p), -b(p)); },
          a.low, a.high};
}

Shape Mirrored(Shape right) {
  float wide = std::max(std::abs(right.low.x), std::abs(right.high.x));
  return {[half = std::move(right.distance)](vec2 p) {
            return half({std::abs(p.x), p.y});
          },
          {-wide, right.low.y},
          {wide, right.high.y}};
}

void PaintDrawing(Picture& picture, const Drawing& drawing, vec2 middle, float unit, float rim) {
  const Color dark(0.05, 0.05, 0.13, 0.85);
  auto paint = [&](const Stroke& stroke, Color top, Color bottom, float grow, float soft) {
    vec2 low = middle + stroke.shape.low * unit, high = middle + stroke.shape.high * unit;
    picture.Paint([&](vec2 p) { return stroke.shape.distance((p - middle) / unit) * unit; }, top, bottom,
                  grow, soft, {low.x, low.y, high.x - low.x, high.y - low.y});
  };
  // All rims come before all fillings, so no part's rim darkens another part. Parts whose upper
  // colour is partly clear, such as reflections, get none.
  if (rim > 0)
    for (const Stroke& stroke : drawing)
      if (stroke.top.a >= 1) paint(stroke, dark, dark, unit * rim, std::max(unit * rim * 0.7f, 1.f));
  for (const Stroke& stroke : drawing) paint(stroke, stroke.top, stroke.bottom, 0, 1.2f);
}

}  // namespace View
