#include "view/touchscreen.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "host/panels.h"

namespace View {
namespace {

/// Points all over an area, the nearest to its middle first; of a slider those at one part of its width.
std::vector<glm::vec2> PointsOf(const Rect& area, double part) {
  constexpr float kStep = 12;
  const glm::vec2 from{area.x + area.w * float(part), area.y + area.h / 2};
  const int across = part == 0.5 ? int(area.w / 2 / kStep) : 0, down = int(area.h / 2 / kStep);
  std::vector<glm::vec2> points;
  for (int y = -down; y <= down; ++y)
    for (int x = -across; x <= across; ++x) points.push_back(from + kStep * glm::vec2(x, y));
  std::ranges::stable_sort(points, {}, [from](glm::vec2 point) { return glm::distance(point, from); });
  return points;
}

}  // namespace

Touchscreen& Screen() {
  static Touchscreen screen;
  return screen;
}

Touchscreen::Touchscreen() {
  Touch::screen = this;
  UIUtility::CalcUIPositoin = [this](Ref control) {
    Update();
    std::optional<Rect> place = stage.PlaceOf(control);
    return place ? glm::vec3(FromMiddle(place->Center()), 0) : glm::vec3(0);
  };
  Touch::linkUnderFinger = [this](Ref label) { return stage.LinkAt(label, FromCorner(Touch::point)); };
  Touch::bringToTop = [this](Ref control) { stage.BringToTop(control); };
}

bool Touchscreen::Update() {
  if (updates) return false;  // a list that is filled meanwhile may ask for a place
  updates = true;
  int rounds = 0;
  while (rounds < 3 && stage.Update(0)) ++rounds;  // what comes into sight moves others
  updates = false;
  return rounds > 0;
}

std::string Touchscreen::Find(Ref control, double part) {
  const Ref answering = Touch::Answering(control), moved = Touch::MovedBy(control);
  const std::string link = control->Link();
  auto isThere = [&](glm::vec2 point, Ref met) {
    if (answering) return met == answering && (link.empty() || stage.LinkAt(control, point) == link);
    if (moved) return stage.ScrollableAt(point) == moved;
    return UIUtility::WindowOf(met) == UIUtility::WindowOf(control);
  };
  Ref first;
  for (const Arranged* window : stage.Windows())
    for (const Spot& spot : window->spots) {
      if (!Touch::Within(spot.object, control)) continue;
      for (glm::vec2 point : PointsOf(spot.rect.Common(spot.clip).Common(kScreen), part)) {
        const Ref met = stage.At(point);
        if (isThere(point, met)) {
          at = point;
          return {};
        }
        if (!first) first = met;
      }
    }
  if (first) return "no finger reaches " + control->name + ": it meets " + first->name;
  if (answering && answering != control) return Find(control->parent, part);
  return control->name + " has no place on the screen";
}

std::string Touchscreen::Press(Ref control, double part) {
  std::string reason = Touch::Blocked(control);
  if (Ref answering = Touch::Answering(control); reason.empty() && answering)
    reason = Touch::Blocked(answering);
  if (!reason.empty()) return reason;
  Update();
  while (stage.BringInSight(control)) Update();
  // The right edge lies just outside.
  reason = Find(control, std::min(part, 0.99));
  if (!reason.empty()) return reason;
  stage.Press(at);
  if (auto place = stage.PlaceOf(control); place && control->kind == Kind::Slider)
    Move({place->x + place->w * float(part) - at.x, 0});
  return {};
}

std::vector<Ref> Touchscreen::Controls() {
  Update();
  std::vector<Ref> controls;
  for (const Arranged* window : stage.Windows())
    for (const Spot& spot : window->spots)
      if (Ref control = Touch::Answering(spot.object); control && !std::ranges::count(controls, control))
        controls.push_back(control);
  return controls;
}

std::string Touchscreen::MoveOver(Ref control) {
  Update();
  std::string reason = Find(control);
  if (reason.empty()) stage.Move(at);
  return reason;
}

}  // namespace View
