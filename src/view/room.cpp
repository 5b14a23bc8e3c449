// A room with a wall behind those who stand in it, windows and a floor of boards. It turns with the view.
#include "view/arrange.h"
#include "view/world.h"

namespace View {

using glm::vec2;
using glm::vec3;

void World::DrawRoom(Canvas& canvas) {
  constexpr float kWide = 12, kWall = 2.4f, kHigh = 8,
                  kNear = -3.6f;  // in units of the scene, from the middle
  const vec3 middle = WorldPosition(room);
  std::vector<vec2> quads;
  /// A part of the floor or of the wall.
  auto add = [&](vec3 from, vec3 to) {
    const vec3 corners[] = {from, {to.x, from.y, from.z}, to, {from.x, to.y, to.z}};
    vec2 seen[4];
    for (int i = 0; i < 4; ++i) {
      const std::optional<Spot> spot = At(middle + corners[i]);
      if (!spot) return;  // beside the viewer
      seen[i] = spot->at;
    }
    quads.insert(quads.end(), seen, seen + 4);
  };
  auto paint = [&](unsigned color) { canvas.Quads(std::exchange(quads, {}), Hex(color)); };
  /// Along all of the wall, every so many units.
  auto onWall = [&](float apart, float left, float right, float low, float high) {
    for (float x = -kWide; x < kWide; x += apart) add({x + left, low, kWall}, {x + right, high, kWall});
  };

  canvas.Fill(kScreen, Hex(0x9a6a40));
  for (float x = -kWide; x < kWide; x += 0.5f)
    for (float z = kNear; z < kWall; z += 1.5f) add({x, 0, z}, {x + 0.47f, 0, z + 1.5f});
  paint(0xb98250);
  onWall(0.8f, 0, 0.4f, 0, kHigh);
  paint(0x6f86b8);
  onWall(0.8f, 0.4f, 0.8f, 0, kHigh);
  paint(0x7890c2);
  onWall(1.2f, 0.06f, 1.14f, 0.12f, 0.9f);
  paint(0xe2d2b4);
  onWall(1.2f, 0, 1.2f, 0, 0.12f), onWall(1.2f, 0, 1.2f, 0.9f, 1);
  paint(0x7a4e30);
  onWall(2.4f, 0.6f, 1.8f, 1.5f, 3);
  paint(0xf6ead0);
  for (float pane : {0.68f, 1.24f}) onWall(2.4f, pane, pane + 0.48f, 1.58f, 2.92f);
  paint(0xa8dcff);
}

}  // namespace View
