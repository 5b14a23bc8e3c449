// Windows that lie open over the scene.
#include <algorithm>

#include "view/arranger.h"
#include "view/effects.h"

namespace View {
namespace {

constexpr float kTool = 100, kToolLine = 112;  // a round button with its name

bool IsButton(Ref item) { return Is(item, {Part::Button, Part::Sign, Part::Arrow}); }

bool IsBar(Ref item) { return PartOf(*item) == Part::Bar; }

/// It runs along the upper or the lower edge.
bool IsEdge(Ref item) { return item->style == "top" || item->style == "bar"; }

/// A button that does not show now, also alone in a group, keeps its place free for others after it.
bool IsFreePlace(Ref item) {
  if (PartOf(*item) != Part::Gone || item->place) return false;
  const auto buttons =
      std::ranges::count(item->children, Kind::Button, [](Ref child) { return child->kind; });
  return item->kind == Kind::Button ? item->style != "main" && item != item->parent->children.back()
                                    : item->kind == Kind::Group && buttons == 1;
}

/// From where to where something stands on a block.
std::pair<float, float> Covered(const Block& block) {
  float low = block.w, high = 0;
  for (const Spot& spot : block.spots) {
    if (spot.look == Look::Nothing) continue;
    bool isCentered = !spot.text.lines.empty() && spot.align == Align::Center;
    float spare = isCentered ? (spot.rect.w - spot.text.width) / 2 : 0;
    low = std::min(low, spot.rect.x + spare), high = std::max(high, spot.rect.x + spot.rect.w - spare);
  }
  return {low, high};
}

}  // namespace

/// The bar along an edge: tabs, two sides that measure themselves against each other, or the player's state.
Block Arranger::EdgeBar(Ref group, float width) {
  const Refs items = Shown(group);
  float cell = width / float(items.size());
  if (std::ranges::all_of(items, [](Ref item) { return PartOf(*item) == Part::Tab; })) {
    constexpr float kSign = 62, kBelow = 6;  // its names don't touch the edge of the screen
    Block tabs = Beside(Each(items, [&](Ref tab) { return Tool({tab}, Look::EdgeTab, kSign, cell); }), 0);
    tabs.h += kBelow;
    return tabs;
  }
  // A side has its name, its bar, and how full that is.
  auto second = std::ranges::find_if(items, IsBar);
  if (second != items.end())
    second = std::find_if(second, items.end(), [](Ref item) { return !IsBar(item) && !IsMeasure(item); });
  Refs sides[] = {{items.begin(), second}, {second, items.end()}};
  auto isSide = [](Controls side) {
    return std::ranges::count_if(side, IsBar) == 1 && PartOf(*side[0]) == Part::Text && side.size() < 4;
  };
  if (!std::ranges::all_of(sides, isSide)) return Row(items, width, false);
  constexpr float kBetween = 40;
  Blocks blocks;
  for (Controls side : sides) {
    blocks.push_back(Text(side[0], (width - kBetween) / 2, blocks.empty() ? Align::Left : Align::Right));
    blocks.back().Below(Flow(side.subspan(1), blocks.back().w, 0), 6);
  }
  return Beside(blocks, kBetween);
}

/// A sign, round or a house, with its name below it, for an open screen. A label tells how often or how soon.
Block Arranger::Tool(const HudTool& tool, Look look, float size, float width) {
  constexpr float kLine = 26;
  auto [button, label] = tool;
  Paragraph name = Fit(CaptionOf(*button), 21, width, kLine, true);
  if (!name.fits) name = Fit(CaptionOf(*button), 19, width, 4 * kLine, true);
  Block block = Single(button, look, width, size + std::max(name.height, kLine));
  block.spots[0].text = std::move(name);
  const Rect sign{(width - size) / 2, 0, size, size};
  Refs marks;
  for (Ref child : Shown(button)) {
    if (Is(child, {Part::Icon, Part::Symbol})) block.spots[0].frame = child;
    else if (Is(child, {Part::Cover}) && PlaysEffect(*child))
      block.spots.push_back(Put(child, Look::Nothing, sign));
    else if (Is(child, {Part::Badge, Part::Dot})) marks.push_back(child);
    else if (Ref said = Is(child, {Part::Block}) ? Shown(child)[0] : Ref(); said && Is(said, {Part::Text})) {
      // Low on the sign, since the marks stand at its upper corners.
      Spot words = Write(said, Look::Number, {0, size - 30, width, size}, said->text, 20);
      words.rect.h = words.text.height;
      const float wide = words.text.width + 16;
      block.spots.push_back(
          Put(child, Look::Glass, {(width - wide) / 2, words.rect.y - 1, wide, words.rect.h + 2}));
      block.spots.push_back(std::move(words));
    }
  }
  if (label)
    block.spots.push_back(
        Write(label, Look::Number, {0, size - 30, width - 10, 28}, label->text, 22, Align::Right));
  Corners(block, marks, sign);
  return block;
}

/// Takes apart what an open screen holds, and groups around buttons. A short text after one belongs to it.
void Arranger::Sort(Ref item, Parts& parts) {
  Refs inner = Shown(item);
  if (item->style == "building") {
    parts.houses.push_back({item});
  } else if (IsButton(item)) {
    if (item->style == "main" || Named(*item, {"Challenge"})) parts.mains.push_back(item);
    else parts.tools.push_back({item});
  } else if (item->kind == Kind::Grid && !inner.empty() && !inner[0]->call.empty()) {
    for (Ref cell : inner) parts.tools.push_back({cell});
  } else if (PartOf(*item) == Part::Block && std::ranges::any_of(inner, IsButton)) {
    std::size_t before = parts.tools.size();
    for (Ref one : inner) {
      bool isShort = PartOf(*one) == Part::Text && TextWidth(one->text, true) * 22 < 70;
      if (isShort && parts.tools.size() > before && !parts.tools.back().label) parts.tools.back().label = one;
      else Sort(one, parts);
    }
  } else {
    parts.told.push_back(item);
  }
}

/// Signs in lines, and houses below them, in lines that stand aside by half. A notice has room between both.
Block Arranger::Town(const std::vector<HudTool>& houses, const std::vector<HudTool>& tools, float height) {
  Blocks signs;
  for (const HudTool& tool : tools) signs.push_back(Tool(tool, Look::Tool, 76, kTool));
  const Block above = Equal(signs, free.w - 40, 6);
  Block town;
  town.Add(above, 20, 18);
  constexpr float kNotice = 90;
  const float room = height - above.h - 18 - kNotice;
  const std::size_t most = houses.size() > 8 ? 4 : 2;  // to a line, and one less in every second one
  std::vector<std::size_t> lines;
  for (std::size_t left = houses.size(); left > 0; left -= lines.back())
    lines.push_back(std::min(lines.size() % 2 ? std::max<std::size_t>(most - 1, 1) : most, left));
  float wide = free.w / float(most), high = std::min(room / float(lines.size()), wide * 0.9f);
  auto next = houses.begin();
  float y = height - high * float(lines.size());
  for (std::size_t count : lines) {
    float x = (free.w - wide * float(count)) / 2;
    for (std::size_t i = 0; i < count; ++i, ++next, x += wide) {
      float size = std::min(high - 32, wide * 0.8f);
      Block house = Tool(*next, Look::Building, size, size + 24);
      town.Add(house, x + (wide - house.w) / 2, y + high - house.h);
    }
    y += high;
  }
  return town;
}

/// Bars along the edges, what it tells below the upper one, buttons at the sides, the main one at the bottom.
void Arranger::Hud(Ref window, Controls items, Arranged& result) {
  Block all;
  Parts parts;
  Refs ordered = window->children;
  std::ranges::stable_sort(ordered, {}, [](Ref item) { return item->depth; });
  for (Ref item : ordered) {
    if (IsFreePlace(item)) parts.tools.emplace_back();
    if (PartOf(*item) == Part::Gone || (item->place && !IsEdge(item))) continue;
    if (PartOf(*item) == Part::Surface) {
      all.Behind(Put(item, Look::Nothing, free));
    } else if (IsEdge(item)) {
      float pad = item->style == "top" && !item->place ? 12 : 0;
      Block bar{item->place.width, item->place.height};
      if (item->place) AddPlaced(bar, Shown(item));
      else bar = EdgeBar(item, free.w - 2 * pad);
      Rect rect{free.x, free.y, free.w, bar.h + 2 * pad};
      if (item->style == "bar") rect.y += free.h - rect.h;
      else free.y += rect.h;
      free.h -= rect.h;
      all.spots.push_back(Put(item, Look::EdgeBar, rect));
      all.Add(bar, rect.x + pad, rect.y + pad);
    } else {
      Sort(item, parts);
    }
  }
  result.free = free;

  float bottom = free.y + free.h - 24, end = bottom;
  if (!parts.mains.empty()) {
    Block main = Buttons(parts.mains, free.w - 2 * kTool - 40);
    end -= main.h;
    all.Add(main, free.x + kTool + 20, end);
    end -= kGap;
  }
  Block told = Flow(parts.told, free.w - 72, 0);
  if (!parts.houses.empty()) {
    std::erase_if(parts.tools, [](const HudTool& tool) { return !tool.button; });
    all.Behind(Put(window, Look::City, kScreen));
    result.full = true;
    all.Add(Town(parts.houses, std::exchange(parts.tools, {}), end - free.y), free.x, free.y);
  }
  // Fewer fill columns, at the right and at the left in turn.
  int count = int(parts.tools.size()), most = std::max(int((free.h - 60) / kToolLine), 1);
  int lines = std::clamp(count <= 4 ? count : (count + 1) / 2, 1, most),
      columns = (count + lines - 1) / lines;
  for (int i = 0; i < count; ++i) {
    if (!parts.tools[i].button) continue;
    Block tool = Tool(parts.tools[i], Look::Tool, 76, kTool);
    float away = 8 + float(i / lines / 2) * kTool;
    float x = i / lines % 2 ? free.x + away : free.x + free.w - kTool - away;
    all.Add(tool, x, bottom - float(lines - i % lines - 1) * kToolLine - tool.h);
  }

  if (!parts.told.empty()) {
    float left = free.x + 36, top = free.y + 25, room = end - top - 12;
    if (columns > 0 &&
        top + told.h + 20 > bottom - float(lines) * kToolLine) {  // it reaches down to the buttons
      left += float(columns / 2) * kTool;
      told = Flow(parts.told, free.w - 72 - float(columns) * kTool, 0);
    }
    if (told.h > room) told = Flow(parts.told, told.w, room);
    if (told.h > room + 1) told = Scrollable(window, told, told.w, room);
    // Its plate is only as wide as what stands on it.
    const auto [low, high] = Covered(told);
    all.spots.push_back(Put(window, Look::Glass, {left + low - 18, top - 11, high - low + 36, told.h + 22}));
    all.Add(told, left, top);
  }
  Refs placed;
  std::ranges::copy_if(items, std::back_inserter(placed), std::not_fn(IsEdge));
  AddPlaced(all, placed);
  for (Spot& spot : all.spots)  // letters without a plate stand on any ground
    if (spot.object->kind == Kind::Label && spot.look != Look::Title && spot.object->parent == window &&
        spot.object->place)
      spot.look = Look::Number;
  result.spots = std::move(all.spots);
}

}  // namespace View
