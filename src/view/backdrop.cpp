#include "view/backdrop.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <string>
#include <vector>

#include "data/template/warriorcardtemplate.h"
#include "lib/text.h"
#include "view/names.h"

namespace View {
namespace {

using glm::vec2;

float Chance(int x, int y) {
  unsigned mixed = unsigned(x) * 374761393u + unsigned(y) * 668265263u;
  mixed = (mixed ^ mixed >> 13) * 1274126177u;
  return float((mixed ^ mixed >> 16) & 0xFFFF) / 65535;
}

/// Soft hills and valleys between 0 and 1, a unit apart. `period` lets them begin anew after that many units, to
/// both sides.
float Noise(vec2 p, int period = 0) {
  int x = int(std::floor(p.x)), y = int(std::floor(p.y));
  vec2 in = p - vec2(x, y);
  in = in * in * (3.f - 2.f * in);
  auto wrapped = [period](int i) { return period > 0 ? ((i % period) + period) % period : i; };
  auto at = [&](int i, int j) { return Chance(wrapped(i), wrapped(j)); };
  return glm::mix(glm::mix(at(x, y), at(x + 1, y), in.x), glm::mix(at(x, y + 1), at(x + 1, y + 1), in.x),
                  in.y);
}

float Clouds(vec2 p, int period = 0) {
  return Noise(p, period) * 0.55f + Noise(p * 2.f, period * 2) * 0.3f + Noise(p * 4.f, period * 4) * 0.15f;
}

struct Land {
  Color skyTop, skyLow, far, near, ground, groundLow, path;
};

Json Told(std::string_view land) { return Drawings("lands")[land]; }

Land ColorsOf(std::string_view land) {
  const std::vector<std::string> names = Split(Told(land)["colors"].Text(), " ");
  auto color = [&](std::size_t i) { return ColorOf(i < names.size() ? names[i] : "").value_or(Hex(0)); };
  return {color(0), color(1), color(2), color(3), color(4), color(5), color(6)};
}

/// Two rows of towers with lit windows and hills before them, in front of what is there.
void PaintCity(Picture& picture, float ground, const std::array<Color, 3>& rows, Color foot, Color lit) {
  const vec2 size(picture.width, picture.height);
  struct Outline {
    float top[3], tower[3];
  };
  std::vector<Outline> outlines(picture.width);
  for (int column = 0; column < picture.width; ++column)
    for (int row = 0; row < 3; ++row) {
      float x = (float(column) + 0.5f) / size.x, tower = 0;
      if (row < 2) {
        int house = int(std::floor(x * float(17 - row * 4) + float(row) * 0.4f));
        tower = (0.02f + 0.13f * Chance(house, row + 40)) * (1 - 0.6f * std::abs(x - 0.5f));
        if (Chance(house, 7) > 0.75f) tower += 0.03f;
      }
      outlines[column].tower[row] = tower;
      outlines[column].top[row] =
          ground + 0.045f * float(row) - tower - 0.035f * Noise({x * 5 + float(row) * 9, 3});
    }
  auto colorAt = [&](vec2 p) {
    const Outline& outline = outlines[int(p.x)];
    vec2 at = p / size;
    int row = 2;
    while (row >= 0 && at.y < outline.top[row]) --row;
    if (row < 0) return Color(0);
    float below = at.y - outline.top[row], tower = outline.tower[row];
    if (tower > 0.05f && below < tower * 0.9f) {
      vec2 pane = at * vec2(90, 140), in = glm::abs(pane - vec2(glm::ivec2(pane)) - vec2(0.55f, 0.5f));
      if (in.x < 0.2f && in.y < 0.2f && Chance(int(pane.x), int(pane.y)) > 0.62f) return lit;
    }
    return glm::mix(rows[row], foot, std::min(below * 3.4f, 1.f));
  };
  picture.Fill(colorAt, int(size.y * (ground - 0.22f)));
}

}  // namespace

void PaintPage(Picture& picture) {
  float w = float(picture.width), h = float(picture.height), unit = w / 720;
  const Color top = Hex(0x24407e), low = Hex(0x0b1434), light = Hex(0x6c9cf4);
  picture.FillSoftly([&](vec2 p) {
    float away = glm::length((p - vec2(w / 2, h * 0.05f)) * vec2(1, 0.8f)) / (w * 0.85f);
    float glow = std::clamp(1 - away, 0.f, 1.f), edge = std::min(p.x, w - p.x) / w;
    Color color = glm::mix(glm::mix(top, low, std::sqrt(p.y / h)), light, glow * glow * 0.42f);
    return Color(glm::vec3(color) * (0.8f + 0.2f * std::clamp(edge * 7, 0.f, 1.f)), 1);
  });
  // A lattice as of woven cloth, fading towards the ground.
  auto lattice = [h, cell = unit * 46](vec2 p) {
    auto away = [](float lines) { return std::abs(lines - float(int(lines)) - 0.5f); };
    return std::min(away((p.x + p.y) / cell), away((p.x - p.y + h) / cell)) * cell;
  };
  picture.Paint(lattice, Color(glm::vec3(light), 0.17), Color(glm::vec3(light), 0.05), 0, 2.6f * unit);
  PaintCity(picture, 0.84f, {Hex(0x162a5e), Hex(0x12234f), Hex(0x0e1b40)}, low, Hex(0x2c4a86));
}

void PaintSplash(Picture& picture, bool heroes) {
  float w = float(picture.width), h = float(picture.height);
  const Color night = Hex(0x14103c), violet = Hex(0x6a3a9c), dawn = Hex(0xff9a5a), gold = Hex(0xffe2a0);
  vec2 sun(w * 0.5f, h * 0.47f);
  picture.FillSoftly([&](vec2 p) {
    float down = p.y / (h * 0.62f);
    Color color = down < 0.55f ? glm::mix(night, violet, down / 0.55f)
                               : glm::mix(violet, dawn, std::min((down - 0.55f) / 0.45f, 1.f));
    vec2 from = p - sun;
    float away = glm::length(from) / w, angle = std::atan2(from.y, from.x);
    float rays = 0.5f + 0.5f * std::sin(angle * 14 + std::sin(angle * 5) * 1.6f);
    color = glm::mix(color, gold, std::clamp(0.62f - away * 0.8f, 0.f, 1.f) * (0.5f + 0.5f * rays));
    float cloud = std::clamp(Clouds(p / (w * 0.22f) * vec2(1, 2.6f)) - 0.56f, 0.f, 1.f);
    return glm::mix(color, Hex(0xffd0b0), cloud * 1.3f * std::clamp(down, 0.f, 1.f));
  });
  for (int i = 0; i < 150; ++i) {
    vec2 star(w * Chance(i, 1), h * 0.37f * Chance(i, 2));
    Color shine(1, 1, 1, 0.8f * (1 - star.y / (h * 0.62f)));
    float size = w / 720 * (0.8f + Chance(i, 3));
    picture.Paint([=](vec2 p) { return glm::distance(p, star) - size; }, shine, shine, 0, 1,
                  {star.x - size, star.y - size, 2 * size, 2 * size});
  }
  PaintCity(picture, 0.6f, {Hex(0x8a4a86), Hex(0x4c2a6a), Hex(0x2a1a4c)}, Hex(0x120c2c), Hex(0xffd27a));
  if (!heroes)
    return picture.Paint([](vec2) { return -9.f; }, {0.02, 0.01, 0.08, 0.5}, {0.02, 0.01, 0.08, 0.3});
  // They stand on the hill.
  struct Hero {
    float x, y, size;
    const char* name;
  };
  for (const Hero& hero : {Hero{0.13f, 0.795f, 0.115f, "1316101"},
                           {0.87f, 0.795f, 0.115f, "1320201"},
                           {0.3f, 0.825f, 0.14f, "1315601"},
                           {0.7f, 0.825f, 0.14f, "1322301"},
                           {0.5f, 0.84f, 0.185f, "1322501"}}) {
    vec2 feet(w * hero.x, h * hero.y);
    float unit = w * hero.size;
    PaintDrawing(picture, DrawingOf("shadow"), feet, unit * 0.8f, 0);
    PaintDrawing(picture, FigureOf(hero.name), feet - vec2(0, unit * 0.95f), unit, 0.045f);
  }
  picture.Paint([=](vec2 p) { return h * 0.93f - p.y; }, {0.03, 0.02, 0.1, 0.85}, {0.03, 0.02, 0.1, 0.85}, 0,
                h * 0.2f);
}

void PaintLand(Picture& picture, std::string_view land) {
  const Land colors = ColorsOf(land);
  float w = float(picture.width), h = float(picture.height), horizon = h * kHorizon;
  picture.FillSoftly([&](vec2 p) {
    if (p.y < horizon) {
      Color sky = glm::mix(colors.skyTop, colors.skyLow, p.y / horizon);
      return glm::mix(sky, Color(1),
                      std::clamp(Clouds(p / (w * 0.2f) * vec2(1, 2.2f)) - 0.55f, 0.f, 1.f) * 1.2f);
    }
    float down = (p.y - horizon) / (h - horizon);
    vec2 ground(p.x / w * 9, (p.y - horizon) / w * 15);
    Color color = glm::mix(colors.ground, colors.groundLow, down * 0.8f + 0.2f * Clouds(ground));
    float way = std::abs(down - 0.36f + 0.05f * (Noise({p.x / w * 3, 5}) - 0.5f)) / 0.24f;
    color = glm::mix(color, colors.path,
                     std::clamp(1 - way * way, 0.f, 1.f) * (0.5f + 0.25f * Clouds(ground * 1.7f)));
    float speck = Noise(ground * vec2(9, 6));
    color *= 0.97f + 0.05f * speck;
    return Color(glm::vec3(glm::mix(colors.skyLow, color, std::clamp(0.35f + down * 4, 0.f, 1.f))), 1);
  });
}

void PaintGround(Picture& picture, std::string_view land) {
  constexpr int kPeriod = 4;
  const Land colors = ColorsOf(land);
  const float unit = float(picture.width) / kPeriod;
  picture.FillSoftly([&](vec2 p) {
    const float cloud = Clouds(p / unit, kPeriod), dry = std::clamp(cloud * 4 - 2.3f, 0.f, 0.5f);
    return glm::mix(glm::mix(colors.ground, colors.groundLow, 0.75f - cloud * 0.7f), colors.path, dry);
  });
}

std::string LandOf(std::string_view scenery) {
  constexpr std::string_view any[] = {"meadow", "desert", "snow", "night", "burnt"};
  const std::string_view name = scenery.substr(0, scenery.find('.'));
  return std::string(Told(name) ? name : any[HashOf(scenery) % std::size(any)]);
}

std::pair<Color, Color> GroundOf(std::string_view land) {
  const Land colors = ColorsOf(land);
  return {glm::mix(colors.ground, colors.groundLow, 0.45f), colors.skyLow};
}

void PaintHills(Picture& picture, std::string_view land) {
  const Land colors = ColorsOf(land);
  float w = float(picture.width), h = float(picture.height);
  struct Outline {
    float far, near;
  };
  std::vector<Outline> outlines;
  for (int column = 0; column < picture.width; ++column) {
    float x = (float(column) + 0.5f) / w;
    outlines.push_back({0.62f - 0.5f * Clouds({x * 4, 1}, 4), 0.86f - 0.4f * Clouds({x * 6, 9}, 6)});
    if (land == "night")
      outlines.back().far -= 0.3f * Chance(int(x * 24), 3),
          outlines.back().near -= 0.2f * Chance(int(x * 18), 5);
  }
  picture.Fill([&](vec2 p) {
    auto [farTop, nearTop] = outlines[int(p.x)];
    float y = p.y / h;
    // Its foot melts into the ground.
    if (y > nearTop)
      return Color(glm::vec3(glm::mix(colors.near, colors.ground, std::clamp((y - nearTop) * 2, 0.f, 0.9f))),
                   std::clamp((1 - y) * 4, 0.f, 1.f));
    return y > farTop ? glm::mix(colors.far, colors.skyLow, std::clamp((y - farTop) * 1.6f, 0.f, 0.7f))
                      : Color(0);
  });
}

void PaintPlant(Picture& picture, std::string_view land, unsigned kind) {
  const Land colors = ColorsOf(land);
  const Color leaf = glm::mix(colors.near, colors.ground, 0.8f),
              stone = glm::mix(colors.far, Hex(0xa8a8b4), 0.5f);
  const Paints paints{{"leaf", {leaf, Darker(leaf)}}, {"stone", {stone, Darker(stone)}}};
  const std::vector<std::string> things = Split(Told(land)["things"].Text(), " ");
  const float unit = float(picture.width) / 2;
  const bool isFlat = kind + 1 == things.size();
  PaintDrawing(picture, DrawingOf(things.at(kind), paints), vec2(unit), unit, isFlat ? 0 : 0.03f);
}

bool HasWall(std::string_view land) { return bool(Told(land)["wall"]); }

void PaintWall(Picture& picture, std::string_view land) {
  const auto along = Told(land)["along"].As<std::vector<std::string>>();
  const int count = int(along.size());
  const float unit = float(picture.width) / float(2 * count), foot = float(picture.height) - unit;
  // What reaches over the end begins anew at the beginning.
  auto paint = [&](int place, const Drawing& drawing) {
    PaintDrawing(picture, drawing, {float(2 * place + 1) * unit, foot}, unit, 0);
  };
  for (const Stroke& stroke : DrawingOf(Told(land)["wall"].Text()))  // each from end to end, without a seam
    for (int i = -1; i <= count; ++i) paint(i, {stroke});
  for (int i = -1; i <= count; ++i) paint(i, DrawingOf(along[std::size_t((i + count) % count)]));
  // Windows along the upper edge have letters on it.
  const Color shade = Hex(0x060a1c, 0.85f);
  const Rect above{0, 0, float(picture.width), float(picture.height) * 0.62f};
  picture.Paint([&](vec2 p) { return p.y - above.h; }, shade, Color(glm::vec3(shade), 0), 0, 1, above);
}

void PaintBuilding(Picture& picture, std::string_view name, std::string_view sign) {
  constexpr std::string_view houses[] = {"cottage plate", "castle plate", "hall plate", "market plate"},
                             roofs[] = {"crimson", "navy", "purple", "orange", "teal"};
  unsigned chance = HashOf(name);
  float w = float(picture.width), h = float(picture.height), unit = std::min(w, h) * 0.46f;
  PaintDrawing(picture, DrawingOf("shadow"), {w / 2, h * 0.93f}, unit, 0);
  PaintDrawing(picture, DrawingOf(houses[chance / 5 % 4], {{"own", PaintOf(roofs[chance % 5])}}),
               {w / 2, h / 2}, unit, 0.035f);
  PaintDrawing(picture, SignOf(sign), {w / 2, h * 0.53f}, unit * 0.22f, 0.08f);
}

void PaintPoster(Picture& picture, std::string_view name) {
  unsigned chance = HashOf(name);
  PaintLand(picture, LandOf(name));
  float w = float(picture.width), h = float(picture.height), unit = h * 0.42f;
  const auto& heroes = Rows<WarriorCardTemplate>();
  for (float x : {0.3f, 0.7f, 0.5f}) {
    chance = chance * 747796405u + 2891336453u;
    std::string hero =
        heroes.empty() ? std::string(name) : std::to_string(heroes[chance / 7 % heroes.size()].avatarID);
    float size = x == 0.5f ? unit : unit * 0.84f;
    PaintDrawing(picture, FigureOf(hero), {w / 2 + (x - 0.5f) * h * 2.4f, h * 0.95f - size}, size, 0.05f);
  }
  float edge = std::max(h * 0.025f, 1.5f);
  picture.Trim({0, 0, w, h}, h * 0.1f);
  picture.PaintBox({0, 0, w, h}, {h * 0.1f, Color(0), Color(0), Hex(0xffeab0), Hex(0xb07c34), edge});
}

}  // namespace View
