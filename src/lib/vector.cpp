/*
 * Reads three-part vectors from settings and works out angles in degrees.
 */
#include "lib/vector.h"

#include <glm/trigonometric.hpp>

#include "lib/text.h"

bool Read(Json from, glm::vec3& to) {
  const std::string text = from.Text();
  if (!from.IsList() && (text.empty() || text == "0")) return to = {}, true;
  const auto parts = from.IsList() ? from.As<std::vector<std::string>>() : Split(text, ",");
  if (parts.size() != 3) return false;
  // Filled apart from `to`, which keeps its old value when a part is no number.
  glm::vec3 vector;
  for (int i = 0; i < 3; ++i) {
    std::optional<double> number = TextNumber(parts[i]);
    if (!number) return false;
    vector[i] = static_cast<float>(*number);
  }
  to = vector;
  return true;
}

float Vector2::LineAngle(glm::vec2 start, glm::vec2 end, Dir looks) {
  glm::vec2 way = end - start;
  // Takes off the picture's own direction: one that looks up and shall point straight up gets 90 -
  // 90 = 0.
  float turned = looks == Dir::up ? -90 : looks == Dir::down ? 90 : looks == Dir::left ? 180 : 0;
  return glm::degrees(glm::atan(way.y, way.x)) + turned;
}
