#include "view/signs.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "lib/text.h"

namespace View {
namespace {

using glm::vec2;
using Distance = Picture::Distance;

// Shapes in a square from -1 to 1, y down.

Distance Circle(vec2 center, float radius) {
  return [=](vec2 p) { return glm::distance(p, center) - radius; };
}
Distance Ring(vec2 center, float radius, float width) {
  return [=](vec2 p) { return std::abs(glm::distance(p, center) - radius) - width; };
}
Distance Line(vec2 a, vec2 b, float width) {
  return [=](vec2 p) {
    vec2 along = b - a;
    float part = std::clamp(glm::dot(p - a, along) / glm::dot(along, along), 0.f, 1.f);
    return glm::distance(p, a + along * part) - width;
  };
}
Distance Polygon(std::vector<vec2> corners, float round = 0.04f) {
  return [corners = std::move(corners), round](vec2 p) {
    float nearest = 1e9f;
    bool inside = false;
    for (std::size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
      vec2 a = corners[i], edge = corners[j] - a, from = p - a;
      vec2 off = from - edge * std::clamp(glm::dot(from, edge) / glm::dot(edge, edge), 0.f, 1.f);
      nearest = std::min(nearest, glm::dot(off, off));
      bool crosses = (a.y > p.y) != (corners[j].y > p.y);
      if (crosses && p.x < edge.x * (p.y - a.y) / edge.y + a.x) inside = !inside;
    }
    return (inside ? -1.f : 1.f) * std::sqrt(nearest) - round;
  };
}
Distance Star(int points, float outer, float inner, vec2 center = vec2(0)) {
  std::vector<vec2> corners;
  for (int i = 0; i < points * 2; ++i) {
    float angle = float(i) * float(M_PI) / float(points) - float(M_PI) / 2, radius = i % 2 ? inner : outer;
    corners.push_back(center + vec2(std::cos(angle), std::sin(angle)) * radius);
  }
  return Polygon(corners);
}
Distance Mirrored(Distance half) {
  return [half = std::move(half)](vec2 p) { return half({std::abs(p.x), p.y}); };
}

/// A part of a sign: its shape and its colours from top to bottom.
struct Stroke {
  Distance shape;
  Color top, bottom;
};
using Sign = std::vector<Stroke>;

const Color kGold1(1, 0.91, 0.5, 1), kGold2(0.93, 0.6, 0.12, 1), kBronze(0.62, 0.36, 0.1, 1);
const Color kSteel1(0.95, 0.98, 1, 1), kSteel2(0.58, 0.68, 0.84, 1), kDark(0.12, 0.15, 0.28, 1);
const Color kRed1(1, 0.5, 0.42, 1), kRed2(0.83, 0.1, 0.17, 1), kWhite(1), kSky1(0.72, 0.95, 1, 1), kSky2(0.14, 0.5, 0.95, 1);
const Color kGreen1(0.66, 1, 0.5, 1), kGreen2(0.1, 0.62, 0.26, 1), kViolet1(0.9, 0.68, 1, 1), kViolet2(0.5, 0.2, 0.85, 1);
const Color kWood1(0.78, 0.5, 0.28, 1), kWood2(0.45, 0.25, 0.13, 1), kPaper1(1, 0.96, 0.84, 1), kPaper2(0.87, 0.75, 0.52, 1);

Sign Coin() { return {{Circle({0, 0}, 0.78f), kGold2, kBronze}, {Circle({0, -0.04f}, 0.66f), kGold1, kGold2}, {Star(4, 0.4f, 0.17f), kGold2, kBronze}}; }
Sign Gem() {
  return {{Polygon({{-0.48f, -0.6f}, {0.48f, -0.6f}, {0.82f, -0.16f}, {0, 0.76f}, {-0.82f, -0.16f}}), kSky1, kSky2},
          {Polygon({{-0.3f, -0.16f}, {0.3f, -0.16f}, {0, 0.66f}}, 0), {0.5, 0.85, 1, 1}, {0.1, 0.35, 0.85, 1}},
          {Polygon({{-0.42f, -0.52f}, {0.0f, -0.52f}, {-0.28f, -0.2f}, {-0.68f, -0.2f}}, 0), {1, 1, 1, 0.75}, {1, 1, 1, 0.4}}};
}
Sign StarSign() { return {{Star(5, 0.86f, 0.4f, {0, 0.05f}), kGold1, kGold2}, {Star(5, 0.45f, 0.2f, {0, 0.03f}), {1, 1, 0.85, 0.8}, {1, 0.9, 0.5, 0.3}}}; }
Sign Bolt() { return {{Polygon({{0.22f, -0.85f}, {-0.5f, 0.12f}, {-0.06f, 0.12f}, {-0.24f, 0.85f}, {0.52f, -0.18f}, {0.06f, -0.18f}}), {1, 1, 0.6, 1}, {1, 0.62, 0.08, 1}}}; }
Sign Heart() {
  auto shape = Mirrored([lobe = Circle({0.36f, -0.24f}, 0.4f), point = Polygon({{0, -0.3f}, {0.7f, 0.0f}, {0, 0.78f}}, 0.03f)](vec2 p) { return std::min(lobe(p), point(p)); });
  return {{shape, kRed1, kRed2}, {Circle({-0.38f, -0.34f}, 0.13f), {1, 1, 1, 0.8}, {1, 1, 1, 0.5}}};
}
Sign Sword() {
  return {{Polygon({{0.78f, -0.8f}, {0.74f, -0.46f}, {-0.2f, 0.44f}, {-0.42f, 0.22f}, {0.46f, -0.74f}}), kSteel1, kSteel2},
          {Line({0.66f, -0.68f}, {-0.24f, 0.26f}, 0.025f), kSteel2, kDark},
          {Line({-0.62f, 0.04f}, {-0.02f, 0.62f}, 0.09f), kGold1, kGold2},
          {Line({-0.4f, 0.42f}, {-0.68f, 0.7f}, 0.09f), kWood1, kWood2},
          {Circle({-0.73f, 0.75f}, 0.12f), kGold1, kGold2}};
}
Sign Shield() {
  return {{Mirrored(Polygon({{0, -0.82f}, {0.68f, -0.58f}, {0.62f, 0.12f}, {0, 0.82f}, {-0.2f, 0}})), kSteel1, kSteel2},
          {Mirrored(Polygon({{0, -0.6f}, {0.48f, -0.43f}, {0.43f, 0.05f}, {0, 0.56f}, {-0.2f, 0}})), kSky2, {0.08, 0.2, 0.55, 1}},
          {Star(4, 0.34f, 0.12f, {0, -0.08f}), kGold1, kGold2}};
}
Sign Potion(Color top, Color bottom) {
  return {{Circle({0, 0.22f}, 0.58f), {0.85, 0.95, 1, 0.9}, {0.6, 0.75, 0.95, 0.9}}, {Line({0, -0.25f}, {0, -0.55f}, 0.2f), {0.9, 0.97, 1, 0.9}, {0.7, 0.82, 0.95, 0.9}},
          {[](vec2 p) { return std::max(glm::distance(p, vec2(0, 0.22f)) - 0.48f, 0.02f - p.y); }, top, bottom},
          {Line({-0.14f, -0.72f}, {0.14f, -0.72f}, 0.11f), kWood1, kWood2}, {Circle({-0.2f, 0.12f}, 0.1f), {1, 1, 1, 0.8}, {1, 1, 1, 0.6}}};
}
Sign Book() {
  return {{Polygon({{-0.6f, -0.72f}, {0.6f, -0.72f}, {0.6f, 0.72f}, {-0.6f, 0.72f}}), kViolet2, {0.28, 0.1, 0.5, 1}},
          {Polygon({{-0.44f, 0.5f}, {0.58f, 0.5f}, {0.58f, 0.66f}, {-0.44f, 0.66f}}, 0), kPaper1, kPaper2},
          {Star(4, 0.34f, 0.13f, {0.05f, -0.15f}), kGold1, kGold2}, {Line({-0.5f, -0.7f}, {-0.5f, 0.7f}, 0.05f), kGold1, kGold2}};
}
Sign Scroll() {
  return {{Polygon({{-0.5f, -0.62f}, {0.5f, -0.62f}, {0.5f, 0.62f}, {-0.5f, 0.62f}}), kPaper1, kPaper2}, {Line({-0.62f, -0.66f}, {0.62f, -0.66f}, 0.13f), kWood1, kWood2},
          {Line({-0.62f, 0.66f}, {0.62f, 0.66f}, 0.13f), kWood1, kWood2}, {Line({-0.28f, -0.26f}, {0.28f, -0.26f}, 0.04f), kWood2, kWood2},
          {Line({-0.28f, 0.0f}, {0.28f, 0.0f}, 0.04f), kWood2, kWood2}, {Line({-0.28f, 0.26f}, {0.1f, 0.26f}, 0.04f), kWood2, kWood2}};
}
Sign Chest() {
  return {{Polygon({{-0.74f, -0.08f}, {0.74f, -0.08f}, {0.66f, 0.68f}, {-0.66f, 0.68f}}), kWood1, kWood2},
          {Polygon({{-0.74f, -0.12f}, {-0.6f, -0.58f}, {0.6f, -0.58f}, {0.74f, -0.12f}}), {0.88, 0.58, 0.3, 1}, kWood1},
          {Line({-0.76f, -0.1f}, {0.76f, -0.1f}, 0.07f), kGold1, kGold2}, {Line({-0.44f, -0.56f}, {-0.44f, 0.66f}, 0.06f), kGold1, kGold2},
          {Line({0.44f, -0.56f}, {0.44f, 0.66f}, 0.06f), kGold1, kGold2}, {Circle({0, -0.02f}, 0.17f), kGold1, kGold2}, {Circle({0, 0}, 0.06f), kDark, kDark}};
}
Sign Key() {
  return {{Ring({-0.38f, -0.38f}, 0.3f, 0.11f), kGold1, kGold2}, {Line({-0.14f, -0.14f}, {0.62f, 0.62f}, 0.1f), kGold1, kGold2},
          {Line({0.4f, 0.4f}, {0.6f, 0.2f}, 0.08f), kGold1, kGold2}, {Line({0.6f, 0.6f}, {0.8f, 0.4f}, 0.08f), kGold1, kGold2}};
}
Sign Crown() {
  return {{Polygon({{-0.76f, -0.42f}, {-0.34f, -0.02f}, {0, -0.66f}, {0.34f, -0.02f}, {0.76f, -0.42f}, {0.6f, 0.56f}, {-0.6f, 0.56f}}), kGold1, kGold2},
          {Circle({0, 0.28f}, 0.13f), kRed1, kRed2}, {Circle({-0.36f, 0.3f}, 0.08f), kSky1, kSky2}, {Circle({0.36f, 0.3f}, 0.08f), kSky1, kSky2},
          {Circle({0, -0.7f}, 0.1f), kGold1, kGold2}, {Circle({-0.78f, -0.46f}, 0.09f), kGold1, kGold2}, {Circle({0.78f, -0.46f}, 0.09f), kGold1, kGold2}};
}
Sign Letter() {
  return {{Polygon({{-0.76f, -0.5f}, {0.76f, -0.5f}, {0.76f, 0.54f}, {-0.76f, 0.54f}}), kPaper1, kPaper2},
          {Polygon({{-0.76f, -0.5f}, {0.76f, -0.5f}, {0, 0.16f}}), kWhite, kPaper1}, {Line({-0.74f, -0.48f}, {0, 0.16f}, 0.03f), kWood1, kWood1},
          {Line({0.74f, -0.48f}, {0, 0.16f}, 0.03f), kWood1, kWood1}, {Circle({0, 0.12f}, 0.17f), kRed1, kRed2}};
}
Sign Flag(Color top, Color bottom) {
  return {{Line({-0.5f, -0.8f}, {-0.5f, 0.8f}, 0.07f), kWood1, kWood2}, {Polygon({{-0.44f, -0.72f}, {0.7f, -0.6f}, {0.4f, -0.26f}, {0.7f, 0.12f}, {-0.44f, 0.1f}}), top, bottom}, {Circle({-0.5f, -0.82f}, 0.11f), kGold1, kGold2}};
}
Sign Lock() {
  return {{Ring({0, -0.24f}, 0.34f, 0.1f), kSteel1, kSteel2}, {Polygon({{-0.56f, -0.1f}, {0.56f, -0.1f}, {0.56f, 0.68f}, {-0.56f, 0.68f}}, 0.06f), kGold1, kGold2},
          {Circle({0, 0.22f}, 0.12f), kDark, kDark}, {Line({0, 0.22f}, {0, 0.45f}, 0.05f), kDark, kDark}};
}
Sign Plus() { return {{Line({-0.5f, 0}, {0.5f, 0}, 0.17f), kGreen1, kGreen2}, {Line({0, -0.5f}, {0, 0.5f}, 0.17f), kGreen1, kGreen2}}; }
Sign Minus() { return {{Line({-0.5f, 0}, {0.5f, 0}, 0.17f), kRed1, kRed2}}; }
Sign Arrow(vec2 to) {
  vec2 side(-to.y, to.x);
  return {{Polygon({to * 0.62f, to * -0.3f + side * 0.62f, to * -0.12f, to * -0.3f - side * 0.62f}, 0.08f), kGold1, kGold2}};
}
Sign Up() { return {{Polygon({{0, -0.78f}, {0.66f, -0.08f}, {0.26f, -0.08f}, {0.26f, 0.7f}, {-0.26f, 0.7f}, {-0.26f, -0.08f}, {-0.66f, -0.08f}}), kGreen1, kGreen2}}; }
Sign Gear() {
  auto shape = [](vec2 p) {
    float angle = std::atan2(p.y, p.x), teeth = std::clamp(std::cos(angle * 8) * 4, -1.f, 1.f);
    return std::max(glm::length(p) - 0.66f - 0.09f * teeth, 0.27f - glm::length(p));
  };
  return {{shape, kSteel1, kSteel2}};
}
Sign Clock() { return {{Circle({0, 0}, 0.78f), kGold1, kGold2}, {Circle({0, 0}, 0.62f), kWhite, kPaper1}, {Line({0, 0}, {0, -0.42f}, 0.06f), kDark, kDark}, {Line({0, 0}, {0.3f, 0.16f}, 0.06f), kRed2, kRed2}}; }
Sign Helmet() {
  return {{[](vec2 p) { return std::max(glm::length(p - vec2(0, 0)) - 0.7f, p.y - 0.5f); }, kSteel1, kSteel2}, {Line({-0.5f, 0.02f}, {0.5f, 0.02f}, 0.1f), kDark, kDark},
          {Line({0, 0}, {0, 0.5f}, 0.07f), kDark, kDark}, {Line({0, -0.85f}, {0, -0.4f}, 0.11f), kRed1, kRed2}};
}
Sign RingSign() { return {{Ring({0, 0.2f}, 0.46f, 0.11f), kGold1, kGold2}, {Polygon({{-0.24f, -0.72f}, {0.24f, -0.72f}, {0.36f, -0.5f}, {0, -0.16f}, {-0.36f, -0.5f}}), kViolet1, kViolet2}}; }
Sign Boot() { return {{Polygon({{-0.36f, -0.74f}, {0.16f, -0.74f}, {0.2f, 0.1f}, {0.72f, 0.36f}, {0.72f, 0.66f}, {-0.4f, 0.66f}}, 0.06f), kWood1, kWood2}, {Line({-0.38f, -0.68f}, {0.18f, -0.68f}, 0.09f), kGold1, kGold2}, {Line({-0.4f, 0.68f}, {0.72f, 0.68f}, 0.06f), kDark, kDark}}; }
Sign Flame() {
  return {{Polygon({{0.06f, -0.86f}, {0.44f, -0.3f}, {0.62f, 0.16f}, {0.4f, 0.66f}, {-0.4f, 0.66f}, {-0.62f, 0.16f}, {-0.36f, -0.16f}, {-0.24f, 0.04f}}, 0.1f), {1, 0.75, 0.2, 1}, {0.9, 0.14, 0.06, 1}},
          {Polygon({{0.04f, -0.16f}, {0.26f, 0.24f}, {0.16f, 0.56f}, {-0.2f, 0.56f}, {-0.24f, 0.24f}}, 0.08f), {1, 1, 0.7, 1}, {1, 0.75, 0.1, 1}}};
}
Sign Bubble() { return {{[](vec2 p) { return glm::length(p * vec2(0.85f, 1.1f) - vec2(0, -0.1f)) - 0.62f; }, kWhite, kSky1}, {Polygon({{-0.4f, 0.3f}, {-0.02f, 0.42f}, {-0.5f, 0.8f}}), kSky1, kSky1}, {Circle({-0.3f, -0.08f}, 0.08f), kSky2, kSky2}, {Circle({0, -0.08f}, 0.08f), kSky2, kSky2}, {Circle({0.3f, -0.08f}, 0.08f), kSky2, kSky2}}; }
Sign Tower() {
  return {{Polygon({{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.58f, 0.76f}, {-0.58f, 0.76f}}), kSteel1, kSteel2}, {Polygon({{-0.66f, -0.44f}, {0, -0.88f}, {0.66f, -0.44f}}), kRed1, kRed2},
          {Line({0, 0.5f}, {0, 0.76f}, 0.17f), kDark, kDark}, {Circle({0, -0.1f}, 0.13f), kDark, kDark}};
}
Sign Check() { return {{[a = Line({-0.5f, 0.04f}, {-0.12f, 0.42f}, 0.15f), b = Line({-0.12f, 0.42f}, {0.56f, -0.42f}, 0.15f)](vec2 p) { return std::min(a(p), b(p)); }, kGreen1, kGreen2}}; }
Sign Cross() { return {{Line({-0.42f, -0.42f}, {0.42f, 0.42f}, 0.14f), kWhite, kGold1}, {Line({0.42f, -0.42f}, {-0.42f, 0.42f}, 0.14f), kWhite, kGold1}}; }
Sign Question() {
  return {{[](vec2 p) { p -= vec2(0, -0.3f); float ring = std::abs(glm::length(p) - 0.34f) - 0.11f; return p.x < 0 && p.y > 0 ? std::min(glm::distance(p, vec2(0, 0.34f)), glm::distance(p, vec2(-0.34f, 0))) - 0.11f : ring; }, kWhite, kGold1},
          {Line({0, 0.04f}, {0, 0.24f}, 0.11f), kGold1, kGold1}, {Circle({0, 0.6f}, 0.14f), kGold1, kGold1}};
}
Sign Refresh() {
  return {{[](vec2 p) { float angle = std::atan2(p.y, p.x); float ring = std::abs(glm::length(p) - 0.52f) - 0.11f; return angle > -0.9f && angle < 0 ? std::max(ring, 0.1f) : ring; }, kWhite, kSky1},
          {Polygon({{0.2f, -0.62f}, {0.76f, -0.62f}, {0.62f, -0.08f}}), kWhite, kSky1}};
}
Sign News() { return {{Star(10, 0.92f, 0.7f), kRed1, kRed2}, {Line({0, -0.42f}, {0, 0.12f}, 0.13f), kWhite, kWhite}, {Circle({0, 0.44f}, 0.13f), kWhite, kWhite}}; }
Sign Bell() { return {{Polygon({{-0.2f, -0.6f}, {0.2f, -0.6f}, {0.44f, -0.2f}, {0.5f, 0.3f}, {0.68f, 0.5f}, {-0.68f, 0.5f}, {-0.5f, 0.3f}, {-0.44f, -0.2f}}, 0.06f), kGold1, kGold2}, {Circle({0, 0.66f}, 0.14f), kGold2, kBronze}}; }
Sign Cart() { return {{Polygon({{-0.5f, -0.4f}, {0.76f, -0.4f}, {0.56f, 0.28f}, {-0.34f, 0.28f}}), kGold1, kGold2}, {Line({-0.8f, -0.62f}, {-0.56f, -0.6f}, 0.06f), kSteel1, kSteel2}, {Line({-0.56f, -0.6f}, {-0.3f, 0.36f}, 0.06f), kSteel1, kSteel2}, {Circle({-0.2f, 0.6f}, 0.14f), kSteel1, kSteel2}, {Circle({0.42f, 0.6f}, 0.14f), kSteel1, kSteel2}}; }

/// A face with hair and clothes of its own colours.
Sign Person(unsigned seed) {
  const Color hairs[] = {{0.95, 0.75, 0.3, 1}, {0.25, 0.18, 0.2, 1}, {0.7, 0.25, 0.15, 1}, {0.75, 0.85, 0.95, 1}, {0.4, 0.3, 0.75, 1}, {0.15, 0.5, 0.6, 1}};
  const Color clothes[] = {kRed2, kSky2, kGreen2, kViolet2, kGold2, kSteel2};
  Color hair = hairs[seed % 6], cloth = clothes[seed / 6 % 6], skin(1, 0.86, 0.72, 1);
  bool isLong = seed / 36 % 2;
  Sign sign;
  if (isLong) sign.push_back({Polygon({{-0.5f, -0.4f}, {0.5f, -0.4f}, {0.6f, 0.6f}, {-0.6f, 0.6f}}, 0.1f), hair, hair * Color(0.7, 0.7, 0.7, 1)});
  sign.push_back({[](vec2 p) { return std::max(glm::length((p - vec2(0, 0.95f)) * vec2(0.95f, 1.1f)) - 0.72f, p.y - 0.95f); }, cloth, cloth * Color(0.6, 0.6, 0.6, 1)});
  sign.push_back({Line({0, 0.1f}, {0, 0.35f}, 0.14f), skin * Color(0.85, 0.8, 0.78, 1), skin * Color(0.85, 0.8, 0.78, 1)});
  sign.push_back({[](vec2 p) { return glm::length((p - vec2(0, -0.15f)) * vec2(1.08f, 0.95f)) - 0.42f; }, skin, skin * Color(0.95, 0.88, 0.85, 1)});
  sign.push_back({[](vec2 p) { return std::max(glm::distance(p, vec2(0, -0.24f)) - 0.52f, p.y + 0.24f - 0.18f * std::cos(p.x * 9)); }, hair, hair * Color(0.8, 0.8, 0.8, 1)});
  for (float x : {-0.17f, 0.17f}) sign.push_back({Line({x, -0.1f}, {x, -0.03f}, 0.05f), kDark, kDark});
  sign.push_back({Line({-0.07f, 0.14f}, {0.07f, 0.14f}, 0.02f), {0.7, 0.3, 0.3, 1}, {0.7, 0.3, 0.3, 1}});
  return sign;
}

/// Words in the names of pictures and the signs that they stand for; the first that fits counts.
struct Known {
  std::string_view words;
  Sign (*make)();
};
const Known kKnown[] = {
    {"diamond,zuanshi,crystal,gem,baoshi,stone", Gem},
    {"source_gold,gold,coin,money,jinbi,price,cost", Coin},
    {"new,hot,tips,notice", News},
    {"close,cancel", Cross},
    {"help,rule,question,info", Question},
    {"refresh,reset,change,recycle", Refresh},
    {"add,plus,buy_", Plus},
    {"reduce,minus,sub", Minus},
    {"left,prev,last", [] { return Arrow({-1, 0}); }},
    {"right,next", [] { return Arrow({1, 0}); }},
    {"levelup,lvup,upgrade,strengthen,up_", Up},
    {"lock", Lock},
    {"exp,star,score", StarSign},
    {"energy,stamina,tili,power,action", Bolt},
    {"heart,hp,blood,love,friend", Heart},
    {"shield,armor,armour,defen,fangyu,clothes", Shield},
    {"helmet,hat,cap", Helmet},
    {"boot,shoe", Boot},
    {"ring,necklace,jewel,treasure", RingSign},
    {"sword,weapon,attack,atk,fight,battle,pk,arena,war,equip", Sword},
    {"rage,fire,flame,anger,boss", Flame},
    {"mail,letter,email", Letter},
    {"vip,crown,rank,king,title", Crown},
    {"setting,config,gear,part", Gear},
    {"time,clock,day,sign", Clock},
    {"chat,talk,bubble", Bubble},
    {"shop,store,cart,mall,charge", Cart},
    {"notice,bell,alarm", Bell},
    {"key,ticket", Key},
    {"skill,book,spell,rune", Book},
    {"task,quest,scroll,mission,log,report", Scroll},
    {"stage,map,tower,city,build,home,world,guaji", Tower},
    {"full", [] { return Flag(kRed1, kRed2); }},
    {"busy", [] { return Flag(kGold1, kGold2); }},
    {"smooth", [] { return Flag(kGreen1, kGreen2); }},
    {"closed", [] { return Flag(kSteel1, kSteel2); }},
    {"nation_1,flag_1", [] { return Flag(kRed1, kRed2); }},
    {"nation_2,flag_2", [] { return Flag(kSky1, kSky2); }},
    {"nation_3,flag_3", [] { return Flag(kGreen1, kGreen2); }},
    {"nation,flag,club,guild", [] { return Flag(kGold1, kGold2); }},
    {"potion,drug,medicine,water", [] { return Potion(kRed1, kRed2); }},
    {"box,chest,gift,prize,reward,award,bag,pack", Chest},
    {"check,done,finish,get,ok,select", Check},
};
constexpr std::string_view kPeople = "head,hero,avatar,role,player,warrior,half,npc,face,monster";
Sign (*const kAny[])() = {
    Gem, Sword, Shield, [] { return Potion(kRed1, kRed2); }, [] { return Potion(kSky1, kSky2); }, [] { return Potion(kGreen1, kGreen2); },
    [] { return Potion(kViolet1, kViolet2); }, Book, Scroll, Chest, Key, Helmet, RingSign, Boot, Flame, StarSign, Coin, Crown};

unsigned Hash(std::string_view text) {
  unsigned hash = 2166136261u;
  for (unsigned char c : text) hash = (hash ^ c) * 16777619u;
  return hash ^ hash >> 15;
}

bool HasWord(const std::string& name, std::string_view words) {
  while (!words.empty()) {
    std::size_t end = words.find(',');
    if (name.find(words.substr(0, end)) != name.npos) return true;
    words.remove_prefix(end == words.npos ? words.size() : end + 1);
  }
  return false;
}

Sign SignOf(std::string_view picture) {
  std::string name = ToLower(picture);
  if (HasWord(name, kPeople)) return Person(Hash(name));
  for (const Known& known : kKnown)
    if (HasWord(name, known.words)) return known.make();
  return kAny[Hash(name) % std::size(kAny)]();
}

void PaintStrokes(Picture& picture, const Sign& sign, float size) {
  vec2 middle(float(picture.width) / 2, float(picture.height) / 2);
  float unit = float(std::min(picture.width, picture.height)) / 2 * size;
  auto scaled = [&](const Distance& shape) -> Distance { return [&shape, middle, unit](vec2 p) { return shape((p - middle) / unit) * unit; }; };
  for (const Stroke& stroke : sign) picture.Paint(scaled(stroke.shape), {0.03, 0.05, 0.14, 0.75}, {0.03, 0.05, 0.14, 0.75}, unit * 0.07f, std::max(unit * 0.06f, 1.f));
  for (const Stroke& stroke : sign) picture.Paint(scaled(stroke.shape), stroke.top, stroke.bottom);
}

}  // namespace

int QualityOf(std::string_view picture) {
  std::string name = ToLower(picture);
  if (!HasWord(name, "quality,fragment,border,pinzhi")) return 0;
  constexpr std::string_view colors[] = {"white", "green", "blue", "purple", "gold", "red"};
  for (int i = 0; i < 6; ++i)
    if (name.find(colors[i]) != name.npos) return i + 1;
  char last = name.back();
  return last >= '1' && last <= '6' ? last - '0' : 0;
}

Color QualityColor(int quality) {
  constexpr unsigned colors[] = {0x8fa6cc, 0xe8edf5, 0x4fd65a, 0x37a6ff, 0xc25bff, 0xffa425, 0xff4040};
  unsigned code = colors[std::clamp(quality, 0, 6)];
  return {float(code >> 16) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255, 1};
}

void PaintTile(Picture& picture, std::string_view name) {
  const Color grounds[] = {{0.2, 0.34, 0.62, 1}, {0.3, 0.26, 0.6, 1}, {0.14, 0.42, 0.52, 1}, {0.4, 0.24, 0.5, 1}, {0.2, 0.4, 0.4, 1}, {0.42, 0.32, 0.24, 1}};
  Color ground = grounds[Hash(name) / 7 % 6];
  float size = float(std::min(picture.width, picture.height));
  BoxLook look{size * 0.14f, ground * Color(1.25, 1.25, 1.25, 1), ground * Color(0.45, 0.45, 0.5, 1), {0.75, 0.82, 0.95, 1}, {0.35, 0.42, 0.6, 1}, std::max(size * 0.03f, 1.f), 0, 0.5f};
  picture.PaintBox({0, 0, float(picture.width), float(picture.height)}, look);
  PaintStrokes(picture, SignOf(name), 0.74f);
}

void PaintSign(Picture& picture, std::string_view name) { PaintStrokes(picture, SignOf(name), 0.94f); }

bool HasSign(std::string_view picture) {
  std::string name = ToLower(picture);
  return std::ranges::any_of(kKnown, [&](const Known& known) { return HasWord(name, known.words); });
}

}  // namespace View
