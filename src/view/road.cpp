// A road that runs towards the viewer: what is on it comes nearer, and who rides there shows his back.
#include <algorithm>
#include <cmath>

#include "view/arrange.h"
#include "view/backdrop.h"
#include "view/names.h"
#include "view/world.h"

namespace View {
namespace {

using glm::vec2;
using glm::vec3;

// In units of the scene; along the road they count from the camera.
constexpr float kNear = 0.5f, kFar = 62, kHalf = 5.1f, kKerb = 0.45f, kLane = 2.4f, kWild = 90;

}  // namespace

void World::DrawRoad(Canvas& canvas) {
  const vec3 middle = WorldPosition(road);
  const float way = -scrolled / kPace;
  auto at = [&](float x, float z) {
    std::optional<Spot> spot = At({eye.x + x, middle.y, middle.z + z});
    return spot ? spot->at : vec2(0);
  };
  std::vector<vec2> quads;
  auto add = [&](float from, float to, float left, float right) {
    from = std::max(from, kNear), to = std::min(to, kFar);
    if (from < to) quads.insert(quads.end(), {at(from, left), at(to, left), at(to, right), at(from, right)});
  };
  /// Something every so many units, `part` of that long, in as many colours as there are calls.
  auto repeat = [&](float apart, float part, float shift, float left, float right) {
    for (float x = -std::fmod(way + shift * apart, apart); x < kFar; x += apart)
      add(x, x + apart * part, left, right);
  };
  auto paint = [&](Color color) { canvas.Quads(std::exchange(quads, {}), color); };

  const auto [ground, haze] = GroundOf(land);
  canvas.Fill(kScreen, ground);
  repeat(9, 0.5f, 0, -kWild, kWild);
  paint(Darker(ground, 0.93f));
  add(kNear, kFar, -kHalf - kKerb, kHalf + kKerb);
  paint(Hex(0xf2ece0));
  for (float side : {-kHalf - kKerb, kHalf}) repeat(2.4f, 0.5f, 0, side, side + kKerb);
  paint(Hex(0xd8402c));
  add(kNear, kFar, -kHalf, kHalf);
  paint(Hex(0x4a5066));
  repeat(9, 0.5f, 0, -kHalf, kHalf);
  paint(Hex(0x464c61));
  for (int line = -1; line <= 1; ++line)
    repeat(4, 0.45f, 0, float(line) * kLane - 0.06f, float(line) * kLane + 0.06f);
  paint(Hex(0xe8e4d4));

  // Trees and stones, the far ones first.
  constexpr float kApart = 4;
  canvas.Zoom(true);
  for (int i = int(std::floor((way + kFar) / kApart)); float(i) * kApart > way + kNear; --i)
    for (float side : {-1.f, 1.f}) {
      const unsigned chance = HashOf(std::to_string(i) + (side < 0 ? "l" : "r"));
      const float away = kHalf + 1.8f + float(chance / 16 % 8) * 0.7f, x = float(i) * kApart - way;
      const std::optional<Spot> foot = At({eye.x + x, middle.y, middle.z + side * away});
      if (!foot) continue;
      const float size = foot->unit * (chance % 4 == 0 ? 3.2f : 1.5f);
      canvas.Painted("plant" + land + std::to_string(chance % 4),
                     {foot->at.x - size / 2, foot->at.y - size * 0.95f, size, size},
                     [&](Picture& picture) { PaintPlant(picture, land, chance % 4); });
    }
  canvas.Zoom(false);
  canvas.Box({0, 0, kWidth, 300}, {0, Color(vec3(haze), 0.85f), Color(vec3(haze), 0)});
}

void World::DrawOnRoad(Canvas& canvas, const Figure& figure) {
  const Object& unit = *figure.unit;
  Known& one = Know(figure.unit, figure.place);
  if (one.animation != unit.animation) one.animation = unit.animation, one.since = now - step;
  const float time = float(now - one.since), size = figure.height;
  const bool isRider = unit.animation.starts_with("Moto_"), isRidden = unit.name == "motor";
  vec2 feet = figure.feet.at;
  Stance stance;
  if (isRider || unit.animation == "Run") {
    // He leans into the curve, and the engine shakes him.
    stance.degrees = std::clamp(-one.speed.z * 3, -15.f, 15.f);
    feet.y += std::sin(float(now) * 40) * size * 0.006f - (isRider ? size * 0.22f : 0);
  } else if (unit.animation == "Dead") {
    // What he has run into flies out of the way.
    const float flown = std::min(time / 0.5f, 1.f);
    stance.degrees = flown * 120;
    feet += vec2(flown * size * 0.8f, -std::sin(flown * 2.6f) * size);
    stance.alpha = 1 - flown * flown;
  }
  stance.alpha *= unit.alpha;
  canvas.Zoom(true);
  DrawFigure(canvas, *figure.model, feet, size, stance, isRider || isRidden);
  canvas.Zoom(false);
}

}  // namespace View
