// Shapes from which signs and figures are drawn, each given by the distance of a point from its rim, negative
// inside. They lie around the middle of a square from -1 to 1, y down.
#pragma once

#include <vector>

#include "view/canvas.h"

namespace View {

struct Shape {
  Picture::Distance distance;
  glm::vec2 low{-1.5f}, high{1.5f};  ///< the box around it
};

Shape Circle(glm::vec2 center, float radius);
Shape Ellipse(glm::vec2 center, glm::vec2 radii);
Shape Ring(glm::vec2 center, float radius, float width);
Shape Line(glm::vec2 from, glm::vec2 to, float width);
Shape Polygon(std::vector<glm::vec2> corners, float round = 0.04f);
Shape Curve(std::vector<glm::vec2> corners);  ///< the same with all corners rounded off
Shape Star(int points, float outer, float inner, glm::vec2 center = glm::vec2(0));
Shape Both(Shape a, Shape b);  ///< what lies in one or the other
Shape Cut(Shape a, Shape b);   ///< what lies in the first only
Shape Mirrored(Shape right);   ///< with its image at the left

/// A part of a drawing: its shape and its colours from top to bottom.
struct Stroke {
  Shape shape;
  Color top, bottom;
};
using Drawing = std::vector<Stroke>;

inline Color Darker(Color color, float by = 0.62f) { return {glm::vec3(color) * by, color.a}; }

/// Paints a drawing with a dark rim around all of it. `middle` and `unit` say where 0 and 1 lie, in pixels.
void PaintDrawing(Picture& picture, const Drawing& drawing, glm::vec2 middle, float unit, float rim = 0.07f);

}  // namespace View
