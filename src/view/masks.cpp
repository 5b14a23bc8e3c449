// What a mask leaves open: the finger reaches it, and a tutor points at it.
#include <algorithm>

#include "host/touch.h"
#include "view/stage.h"

namespace View {
namespace {

constexpr float kGap = 18, kEdge = 10;

/// Where something of a mask's window belongs: a frame around the hole; a speech beside it, on the side that its
/// style names; a button anywhere but over it.
Rect PlaceAt(const Spot& spot, Rect hole) {
  const Object& o = *spot.object;
  Rect to = spot.rect;
  const glm::vec2 middle = hole.Center();
  const float above = hole.y - kGap - to.h, below = hole.y + hole.h + kGap;
  if (spot.look == Look::Frame) return hole.Inset(-8).Grown(o.scale, middle).Common(kScreen.Inset(3));
  constexpr float kFrame = 40;  // as far the frame around the hole may reach
  if (spot.look == Look::QuietButton && to.Meets(hole.Inset(-kFrame)))
    to.y = below + to.h < kHeight ? below : above;
  if (!o.style.starts_with("speech")) return to;
  to.x = std::clamp(middle.x - to.w / 2 + o.position.x, kEdge, kWidth - to.w - kEdge);
  to.y = o.style == "speech above" ? above : o.style == "speech below" ? below : middle.y - to.h / 2;
  to.y = std::clamp(to.y - o.position.y, kEdge, kHeight - to.h - kEdge);
  const bool covers = hole.h > 0 && to.y > above && to.y < below;
  if (covers) to.y = above > kEdge ? above : below;
  return to;
}

Rect Around(const Rect& a, const Rect& b) {
  const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}

}  // namespace

std::vector<Rect> Stage::HolesOf(const Object& mask) const {
  std::vector<Rect> holes;
  // What is open but for its edge is open whole: the frame would cut it.
  const float size = mask.holeSize > 0.85f ? std::max(mask.holeSize, 1.f) : mask.holeSize;
  for (Ref hole : mask.holes)
    if (std::optional<Rect> place = PlaceOf(hole)) {
      Rect open = place->Grown(glm::vec2(size), place->Center());
      open.x += mask.holeMoved.x, open.y -= mask.holeMoved.y;
      holes.push_back(open.Common(kScreen));
    }
  return holes;
}

bool Stage::HasHole(Ref mask, glm::vec2 point) const {
  return std::ranges::any_of(HolesOf(*mask), [point](const Rect& hole) { return hole.Contains(point); });
}

/// Lays what points at the hole of a mask beside it; without a hole it stands low, so that those show who stand in
/// the middle of the screen. Returns whether anything moved.
bool Stage::PointOut(Arranged& window) {
  auto mask = std::ranges::find(window.spots, Kind::Mask, [](const Spot& spot) { return spot.object->kind; });
  if (mask == window.spots.end()) return false;
  std::optional<Rect> open;
  for (const Spot& spot : window.spots)
    for (const Rect& one : HolesOf(*spot.object)) open = open ? Around(*open, one) : one;
  const Rect hole = open.value_or(Rect{kWidth / 2, kHeight * 0.73f, 0, 0});
  bool moved = false;
  for (std::size_t i = 0; i < window.spots.size(); ++i) {
    const Spot first = window.spots[i];
    const Rect to = PlaceAt(first, hole);
    if (to == first.rect) continue;
    moved = true;
    for (Spot& spot : window.spots)
      if (Touch::Within(spot.object, first.object))
        spot.rect.x += to.x - first.rect.x, spot.rect.y += to.y - first.rect.y;
    window.spots[i].rect = to;
  }
  return moved;
}

}  // namespace View
