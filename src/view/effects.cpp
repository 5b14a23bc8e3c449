/*
 * Finds the effects that hang on a window's controls and draws them as lights or small drawings.
 * EffectsOn walks up from an effect to something that gives it a place, and sorts the results by
 * the spot they lie on. DrawEffect turns the clock or the effect's own value into a Course and
 * hands that to the function named by a word of the style. Positions come from hashes and the
 * Course, so nothing is remembered between pictures.
 */
#include "view/effects.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "host/effects.h"
#include "host/touch.h"
#include "lib/clock.h"
#include "lib/text.h"
#include "view/drawing.h"
#include "view/names.h"

namespace View {
namespace {

using glm::vec2;

constexpr double kTurn = 1.5;  // seconds after which an effect begins anew, if it takes longer
constexpr float kHalo = 12;    // as far it may reach beyond a list or a card that doesn't cut it
constexpr float kCircle = 2 * float(M_PI);

/// Lights or drawings of one kind.
class Things {
 public:
  Things(Canvas& canvas, std::string_view name, float alpha)
      : canvas(canvas), name(name), alpha(alpha), isLight(Drawings("colors")[name]) {
    const Paint paint = PaintOf(name);
    color = glm::mix(paint.top, paint.bottom, 0.5f);
  }

  /// Lights may be longer than wide, and turned.
  void Put(vec2 at, vec2 size, float strength, float degrees = 0) const {
    // A drawing becomes a square as high as size.y, without the width and the turn: {7, 190} is a
    // slim streak as a light, but 190 by 190 as a drawing.
    strength *= alpha;
    if (isLight) canvas.Light(at, size, {glm::vec3(color), strength}, degrees);
    else canvas.Drawn(name, {at.x - size.y / 2, at.y - size.y / 2, size.y, size.y}, {}, strength);
  }

 private:
  Canvas& canvas;
  std::string_view name;
  float alpha;
  bool isLight;
  Color color;
};

/// Where an effect plays, and how far it is.
struct Course {
  // The area must stay first, since the middle and the unit are worked out from it. An area of 300
  // by 200 has a unit of 100.
  Rect area;
  float turn = 0;   ///< of its present turn, 0 to 1
  float shown = 1;  ///< it fades in and out
  vec2 middle = area.Center();
  float unit = std::clamp(std::min(area.w, area.h) / 2, 40.f, 230.f);  ///< about half as large as it shall be
};

/// The same for each thing in each picture, 0 to 1.
float Chance(int thing, int of) { return float(HashOf(std::to_string(thing * 7 + of)) % 1000) / 1000; }

/// Comes and goes.
float Wave(float part) { return std::sin(part * float(M_PI)); }

vec2 Toward(float angle) { return {std::cos(angle), std::sin(angle)}; }

void Glow(const Things& things, const Course& now) {
  // The root brings the brightest moment forward: a turn of 0.25 gives 0.5, where Wave peaks. The
  // light goes on growing while it fades.
  const vec2 size = glm::min(vec2(now.area.w, now.area.h), vec2(now.unit * 2.6f));
  things.Put(now.middle, size * (1.1f + 0.3f * now.turn), 0.75f * Wave(std::sqrt(now.turn)));
}

void Beam(const Things& things, const Course& now) {
  const float wide = now.unit * (0.8f + 0.8f * now.turn);
  for (float part : {1.f, 0.4f})
    things.Put(now.middle, {wide * part, now.area.h * 1.25f}, 0.7f * Wave(now.turn));
}

void Rays(const Things& things, const Course& now) {
  for (int i = 0; i < 12; ++i) {
    // One turn moves the rays on by a twelfth of the circle, 30 degrees. Their centres lie half a
    // length out, so that they begin in the middle.
    const float angle = kCircle * (float(i) + now.turn) / 12, length = now.unit * (i % 2 ? 1.7f : 2.3f);
    things.Put(now.middle + Toward(angle) * length * 0.5f, {length, now.unit * 0.24f}, 0.4f * now.shown,
               glm::degrees(angle));
  }
}

void Burst(const Things& things, const Course& now) {
  // Quick at first, then slower: at half a turn 0.75 of the flight is done, but a quarter of the
  // fall.
  const float slower = 1 - (1 - now.turn) * (1 - now.turn), fallen = now.unit * 0.4f * now.turn * now.turn;
  for (int i = 0; i < 14; ++i) {
    const float angle = kCircle * (float(i) + Chance(i, 2) * 0.7f) / 14,
                away = now.unit * (0.2f + slower * (0.6f + 0.7f * Chance(i, 3))),
                size = std::max(now.unit * (0.1f + 0.1f * Chance(i, 4)), 9.f);
    things.Put(now.middle + Toward(angle) * away + vec2(0, fallen), {size * (1.6f - now.turn), size},
               1 - now.turn * now.turn, glm::degrees(angle));
  }
}

/// Many things, each in its own place of the width, and somewhere on its way.
void Stream(const Course& now, auto put) {
  // A width of 300 gives 13 things. Wave is 0 at both ends of the way, so the jump from its end
  // back to its start isn't seen.
  const int many = int(std::clamp(now.area.w / 22, 7.f, 26.f));
  for (int i = 0; i < many; ++i) {
    const float way = std::fmod(now.turn + Chance(i, 1), 1.f);
    put(i, now.area.x + now.area.w * Chance(i, 3), way, Wave(way) * now.shown);
  }
}

void Rise(const Things& things, const Course& now) {
  Stream(now, [&](int i, float x, float way, float shown) {
    const float size = now.unit * (0.14f + 0.16f * Chance(i, 2)) * (1.3f - way);
    things.Put({x, now.area.y + now.area.h * (1 - way)}, {size, size * 1.5f}, shown);
  });
}

void Rain(const Things& things, const Course& now) {
  Stream(now, [&](int i, float x, float way, float shown) {
    const float size = std::clamp(now.unit * 0.12f, 10.f, 26.f) * (0.6f + 0.6f * Chance(i, 2));
    x += std::sin(kCircle * (way + Chance(i, 4))) * 18;
    things.Put({x, now.area.y + now.area.h * way}, vec2(size), shown);
  });
}

void Rush(const Things& things, const Course& now) {
  Stream(now, [&](int i, float, float way, float shown) {
    const float side = Chance(i, 3) * 46, x = i % 2 ? now.area.x + side : now.area.x + now.area.w - side;
    things.Put({x, now.area.y + now.area.h * std::fmod(way * 2, 1.f)}, {7, 190}, 0.55f * shown);
  });
}

/// A point on the rim of an area, so far from its corner.
vec2 OnRim(Rect area, float way) {
  // Clockwise from the top left. A failed test takes its side off the rest, so their order counts:
  // on 100 by 50 at the origin, 170 leaves 20 along the bottom, the point 80, 50.
  if (way < area.w) return {area.x + way, area.y};
  if ((way -= area.w) < area.h) return {area.x + area.w, area.y + way};
  if ((way -= area.h) < area.w) return {area.x + area.w - way, area.y + area.h};
  return {area.x, area.y + area.h - (way - area.w)};
}

void Run(const Things& things, const Course& now) {
  const Rect rim = now.area.Inset(4);
  const float size = std::clamp(now.unit * 0.5f, 18.f, 40.f), around = 2 * (rim.w + rim.h);
  for (float y : {rim.y, rim.y + rim.h})
    things.Put({now.middle.x, y}, {rim.w * 1.3f, size}, 0.6f * now.shown);
  for (float x : {rim.x, rim.x + rim.w})
    things.Put({x, now.middle.y}, {size, rim.h * 1.3f}, 0.6f * now.shown);
  // Two lights half a round apart, each of 13 pieces that shrink and fade toward the tail.
  // Starting at 1, not 0, keeps the way positive at the corner, provided the round is longer than
  // the tail.
  for (float start : {1.f, 1.5f})
    for (float tail = 0; tail < 1; tail += 0.08f) {
      const float way = std::fmod(around * (now.turn + start) - tail * size * 4, around);
      things.Put(OnRim(rim, way), vec2(size * (1 - tail * 0.6f)), now.shown * (1 - tail));
    }
}

constexpr std::pair<std::string_view, void (*)(const Things&, const Course&)> kWays[] = {
    {"glow", Glow}, {"beam", Beam}, {"rays", Rays}, {"burst", Burst},
    {"rise", Rise}, {"rain", Rain}, {"rush", Rush}, {"run", Run}};

Course CourseOf(const Object& effect, Rect area) {
  double seconds = 0;
  for (const Tween& tween : effect.tweens)
    if (tween.what == Tween::Value) seconds = tween.seconds;
  // Without a length it has no end: it follows the clock, one turn in 3 seconds, and stays fully
  // shown.
  if (seconds <= 0) return {area, float(std::fmod(Time.realTime / kTurn / 2, 1))};
  // A whole number of turns fills the length, so that the last isn't broken off: 4 seconds make 3
  // turns of 1.33. It fades in over 0.15 seconds and out over the last 0.4.
  const double turns = std::max(std::round(seconds / kTurn), 1.0), left = seconds - effect.value;
  return {area, float(std::fmod(effect.value / seconds * turns, 1)),
          float(std::clamp(std::min(effect.value / 0.15, left / 0.4), 0.0, 1.0))};
}

/// Where an effect on a control shows: there, or around the nearest thing above it that has a place, which
/// `control` is from then on. Nothing of what is scrolled out of view. On a card it is the picture, so that the
/// name stays readable.
std::optional<Spot> PlaceOn(const Arranged& window, Ref& control) {
  const auto& spots = window.spots;
  for (; control->parent; control = control->parent) {
    const auto spot = std::ranges::find(spots, control, &Spot::object);
    const bool isThere = spot != spots.end();
    if (isThere && spot->look != Look::Nothing) return *spot;
    for (const Spot& one : spots)
      if (one.look == Look::Tile && one.object->parent == control) return one;
    // What is scrolled away has to end the search here, or the walk would go on and play the
    // effect around something higher up.
    for (Ref one : window.away)
      if (isThere ? one->parent == control && one->kind == Kind::Texture : one == control) return {};
    if (isThere) return *spot;
    // An entry without a place gets no effect, rather than one around its whole list.
    if (control->parent->kind == Kind::List || control->parent->kind == Kind::Scroll) return {};
  }
  auto box = std::ranges::find_if(
      spots, [](const Spot& spot) { return spot.look == Look::Popup || spot.look == Look::Strip; });
  return box != spots.end() ? *box : Spot{.rect = kScreen};
}

/// It is a part of a model, and drawn with that.
bool IsWorn(const Object& effect) {
  return effect.tag == "Effect" && effect.tweens.empty() && effect.parent->kind == Kind::Model;
}

}  // namespace

bool PlaysEffect(const Object& control) { return control.style.find(':') != std::string::npos; }

void DrawEffect(Canvas& canvas, const Object& effect, Rect area, float alpha) {
  const Course now = CourseOf(effect, area);
  canvas.Zoom(true);
  // Later words are drawn over earlier ones. A bare name without a colon is no match: reading a
  // string at its size yields the closing zero.
  for (const std::string& word : Split(effect.style, " "))
    for (auto& [way, draw] : kWays)
      if (word.starts_with(way) && word[way.size()] == ':')
        draw(Things(canvas, std::string_view(word).substr(way.size() + 1), alpha), now);
  canvas.Zoom(false);
  if (effect.text.empty()) return;
  canvas.Text(Fit(effect.text, 120, area.w, area.h, true), area, Align::Center, kGolden, now.shown * alpha);
}

void DrawWorn(Canvas& canvas, const Object& model, Rect area, float alpha) {
  // An inactive part hides all that hangs below it. However deep an effect hangs, it gets the area
  // of the whole figure.
  for (Ref part : model.children) {
    if (!part->active) continue;
    if (IsWorn(*part)) DrawEffect(canvas, *part, area, alpha);
    else DrawWorn(canvas, *part, area, alpha);
  }
}

std::vector<PlacedEffect> EffectsOn(const Arranged& window) {
  std::vector<PlacedEffect> placed;
  if (window.spots.empty()) return placed;
  Ref root = window.spots.front().object;
  while (root->parent) root = root->parent;
  for (Ref effect : Effects::All()) {
    // Worn effects are left to DrawWorn, or they would be drawn twice.
    if (IsWorn(*effect) || !effect->IsActive() || !Touch::Within(effect, root)) continue;
    Ref control = effect->parent;
    const std::optional<Spot> place = PlaceOn(window, control);
    if (!place || !place->rect.Meets(place->clip)) continue;
    // Searched from the end for the last spot within the control; if there is none, it stops at 0.
    // The early return above keeps the size from being 0 here.
    std::size_t over = window.spots.size() - 1;
    while (over > 0 && !Touch::Within(window.spots[over].object, control)) --over;
    placed.push_back({effect, *place, over});
  }
  // Effects over the same spot keep their order from Effects::All.
  std::ranges::stable_sort(placed, {}, &PlacedEffect::over);
  return placed;
}

void DrawEffect(Canvas& canvas, const PlacedEffect& placed) {
  const Spot& place = placed.place;
  // A place wholly inside its clip may shine beyond it; one that is partly scrolled out is cut
  // exactly at the edge.
  canvas.Clip(place.clip.Inset(place.clip.Contains(place.rect) ? -kHalo : 0));
  DrawEffect(canvas, *placed.effect, place.rect, place.alpha * placed.effect->alpha);
}

}  // namespace View
