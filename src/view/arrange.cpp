#include <algorithm>
#include <cmath>

#include "view/arranger.h"

namespace View {
namespace {

bool Is(Ref item, std::initializer_list<Part> parts) { return std::ranges::find(parts, PartOf(*item)) != parts.end(); }

/// The kinds of what lies in a control: groups of one pattern stand beside each other.
std::string PatternOf(Ref control) {
  std::string pattern(1, char('a' + int(control->kind)));
  for (Ref child : control->children) pattern += char('a' + int(child->kind));
  return pattern;
}

/// "80%", "12/30": belongs on the bar beside it.
bool IsMeasure(Ref item) {
  return PartOf(*item) == Part::Text && item->text.size() < 24 && item->text.find_first_of("0123456789") != std::string::npos &&
         (item->text.find_first_of("/%") != std::string::npos || Named(*item, {"Percent", "Num", "Value", "Count"}));
}

std::size_t TextsAt(const Refs& items, std::size_t at) {
  std::size_t end = at;
  while (end < items.size() && PartOf(*items[end]) == Part::Text) ++end;
  return end - at;
}

/// A short text that tells what the control after it is for.
bool IsCaptionAt(const Refs& items, std::size_t at) {
  return at + 1 < items.size() && PartOf(*items[at]) == Part::Text && items[at]->text.size() <= 30 && items[at]->style.empty() &&
         (Is(items[at + 1], {Part::Bar, Part::Tab, Part::Input}) || (PartOf(*items[at + 1]) == Part::Check && CaptionOf(*items[at + 1]).empty()));
}

Refs Run(const Refs& items, std::size_t begin, auto&& belongs) {
  std::size_t end = begin;
  while (end < items.size() && belongs(items[end])) ++end;
  return {items.begin() + long(begin), items.begin() + long(end)};
}

/// Whether everything in it can stand in a line of words.
bool IsWordy(const Refs& items) {
  return std::ranges::all_of(items, [](Ref item) {
    return Is(item, {Part::Text, Part::Symbol, Part::Sign, Part::Badge, Part::Cover, Part::Dot}) || (item->kind == Kind::List && item->columns > 6);
  });
}

}  // namespace

Block Arranger::Scrollable(Ref object, const Block& content, float height) {
  Scrolling& scrolling = scrolled[object];
  scrolling.most = std::max(content.h - height, 0.f);
  scrolling.room = height;
  scrolling.offset = std::clamp(scrolling.offset, 0.f, scrolling.most);
  Block block;
  block.w = content.w, block.h = height, block.most = content.h;
  block.Add(content, 0, -scrolling.offset);
  block.ClipTo({-12, 0, content.w + 24, height});
  block.Behind(Put(object, Look::Nothing, {0, 0, content.w, height}));
  if (scrolling.most > scrolling.offset + 1) block.spots.push_back(Put(object, Look::Fade, {0, height - 44, content.w, 44}));
  return block;
}

/// A model on its ground, with the arrows and small buttons that belong to it at the sides.
Block Arranger::SceneOf(Ref box, const Refs& over, float width, float height) {
  Block block = Single(box, Look::Scene, width, height > 0 ? height : 330);
  block.most = kNoLimit;
  int arrows = 0;
  float y = 14, side = width - 14;
  for (Ref button : over) {
    if (PartOf(*button) == Part::Arrow) {
      block.spots.push_back(Put(button, Look::SignButton, {arrows % 2 ? width - 70 : 14, block.h - 70 - float(arrows / 2) * 64, 56, 56}));
      ++arrows;
    } else {
      Block one = Button(button, 124, 56, WeightOf(*button) == Weight::Quiet ? Weight::Quiet : Weight::Plain);
      if (y + one.h > block.h - 80) y = 14, side = 14 + one.w;
      block.Add(one, side - one.w, y);
      y += one.h + 8;
    }
  }
  return block;
}

/// Lines of a caption and the slider, tabs or field that it names, all beginning at the same place.
Block Arranger::Captioned(const Refs& items, std::size_t& at, float width) {
  std::vector<std::pair<Ref, Refs>> lines;
  while (IsCaptionAt(items, at)) {
    Ref caption = items[at++], control = items[at];
    Refs controls = PartOf(*control) == Part::Tab
                        ? Run(items, at, [&](Ref other) { return PartOf(*other) == Part::Tab && other->group == control->group; })
                        : Refs{control};
    at += controls.size();
    if (PartOf(*control) == Part::Bar && at < items.size() && IsMeasure(items[at])) controls.push_back(items[at++]);
    lines.emplace_back(caption, controls);
  }
  float left = 0;
  for (auto& [caption, controls] : lines) left = std::max(left, std::min(TextWidth(caption->text, true) * 26 + 16, width * 0.4f));
  Block all;
  all.w = width;
  for (auto& [caption, controls] : lines) {
    if (all.h > 0) all.h += kGap;
    Block name = Text(caption, left - 12, Align::Left), control = Flow(controls, width - left, 0);
    float high = std::max(name.h, control.h);
    all.Add(name, 0, all.h + (high - name.h) / 2);
    all.Add(control, left, all.h + (high - control.h) / 2);
    all.h += high;
  }
  return all;
}

Block Arranger::Control(Ref control, float width, float height) {
  switch (PartOf(*control)) {
    case Part::Text: return Text(control, width, Align::Center);
    case Part::Icon: return Single(control, Look::Tile, 92, 92);
    case Part::Symbol:
    case Part::Badge: return Single(control, Look::Symbol, 50, 50);
    case Part::Banner: return Single(control, Look::Banner, width, std::min(width * 0.3f, 170.f));
    case Part::Button:
    case Part::Sign:
    case Part::Arrow: return Button(control, std::min(width, 300.f), 64, WeightOf(*control));
    case Part::Tab: return Tabs({control}, width);
    case Part::Check: return CheckOf(control, width);
    case Part::Bar: return Single(control, control->kind == Kind::Bar ? Look::Bar : Look::Slider, width, 30);
    case Part::Input: return InputOf(control, width);
    case Part::Scene: return SceneOf(control, {}, width, height);
    case Part::List: return ListOf(control, width, height);
    case Part::Scroll: {
      Block content = Flow(Shown(control), width, 0);
      return Scrollable(control, content, height > 0 ? height : std::min(content.h, 420.f));
    }
    case Part::Card: {
      Refs items = Shown(control);
      bool isCard = width < 230 || std::ranges::none_of(items, [](Ref item) { return Is(item, {Part::Button, Part::Text, Part::List}); });
      Block block = isCard ? CardOf(items, std::min(width, 132.f)) : Group(control, width, height);
      block.Behind(Put(control, Look::Nothing, {0, 0, block.w, block.h}));
      return block;
    }
    default: return Group(control, width, height);
  }
}

Block Arranger::Group(Ref group, float width, float height) {
  Refs items = Shown(group);
  bool described = width >= 260 && !items.empty() && Is(items[0], {Part::Icon, Part::Card}) && TextsAt(items, 1) > 1 &&
                   std::ranges::none_of(items, [](Ref item) { return Is(item, {Part::List, Part::Scroll, Part::Scene, Part::Tab}); });
  bool plated = group->kind == Kind::Panel || described || (!group->call.empty() && !IsWordy(items));
  float pad = plated ? 16 : 0;
  float room = width - 2 * pad;
  Block inner;
  if (described) {
    inner = Row(items, room, false);
  } else if (IsWordy(items) && group->style != "column") {
    inner = Words(items, room, Align::Center);
  } else if (group->style == "row" && items.size() > 1 && PartOf(*items[0]) != Part::Input) {
    Blocks cells;
    for (Ref item : items) cells.push_back(Control(item, (room + kGap) / float(items.size()) - kGap));
    inner = Equal(cells, room, int(cells.size()));
  } else {
    inner = Flow(items, room, height > 0 ? height - 2 * pad : 0);
  }
  Look plate = group->kind == Kind::Panel ? Look::Board : plated ? Look::Panel : Look::Nothing;
  Block block = Single(group, plate, width, inner.h + 2 * pad);
  block.most = inner.most > 0 ? inner.most + 2 * pad : 0;
  block.Add(inner, pad, pad);
  return block;
}

/// What the layout gives a place has it, counted from the corner of what it lies in.
void Arranger::AddPlaced(Block& block, const Refs& items) {
  for (Ref item : items)
    if (const Place& place = item->place) {
      Block placed = Control(item, place.width, place.height);
      for (Spot& spot : placed.spots)
        if (spot.object == item) spot.rect.w = place.width, spot.rect.h = place.height;
      block.Add(placed, place.x, place.y);
    }
}

/// Lines below each other; what is alike and small shares a line. What can grow takes the height that is left.
Block Arranger::Flow(const Refs& items, float width, float height, Align align) {
  struct Line {
    Block block;
    Ref grower;  ///< alone in its line
    Refs over;   ///< what stands on it
  };
  std::vector<Line> lines;
  Refs behind, dots, arrows;
  auto alike = [&](std::size_t at) {
    Part part = PartOf(*items[at]);
    return Run(items, at, [=](Ref item) { return PartOf(*item) == part; });
  };

  for (std::size_t i = 0; i < items.size();) {
    Ref item = items[i];
    Part part = PartOf(*item);
    if (item->place) {
      ++i;
      continue;
    }
    if (IsCaptionAt(items, i)) {
      lines.push_back({Captioned(items, i, width), {}, {}});
      continue;
    }
    Refs taken{item};
    switch (part) {
      case Part::Cover:
      case Part::Surface: behind.push_back(item); break;
      case Part::Dot: dots.push_back(item); break;
      case Part::Arrow: arrows.push_back(item); break;
      case Part::Tab:
        taken = Run(items, i, [&](Ref other) { return PartOf(*other) == Part::Tab && other->group == item->group; });
        lines.push_back({Tabs(taken, width), {}, {}});
        break;
      case Part::Button:
        taken = Run(items, i, [](Ref other) { return Is(other, {Part::Button, Part::Sign}); });
        lines.push_back({Buttons(taken, width), {}, {}});
        break;
      case Part::Icon:
      case Part::Text:
      case Part::Symbol:
      case Part::Sign:
      case Part::Badge:
        if (part == Part::Icon && TextsAt(items, i + 1) > 1) {
          std::size_t texts = TextsAt(items, i + 1);
          std::size_t after = i + 1 + texts;
          if (IsCaptionAt(items, i + texts) || (after < items.size() && PartOf(*items[after]) == Part::Sign)) --texts;
          taken.insert(taken.end(), items.begin() + long(i) + 1, items.begin() + long(i + 1 + texts));
          Block row = Row(taken, width - 32, false);
          Block plate = Single(item->parent, Look::Panel, width, row.h + 28);
          plate.Add(row, 16, 14);
          lines.push_back({std::move(plate), {}, {}});
        } else if (part == Part::Icon && TextsAt(items, i + 1) == 0) {
          taken = alike(i);
          if (TextsAt(items, i + taken.size()) > 0 && taken.size() > 1) taken.pop_back();
          Blocks tiles;
          for (Ref icon : taken) tiles.push_back(Single(icon, Look::Tile, 92, 92));
          lines.push_back({Equal(tiles, width, 6), {}, {}});
        } else {
          taken.clear();
          for (std::size_t next = i; next < items.size() && (next == i || !IsCaptionAt(items, next)); ++next) {
            bool pair = PartOf(*items[next]) == Part::Icon && TextsAt(items, next + 1) == 1;
            if (!pair && !Is(items[next], {Part::Text, Part::Symbol, Part::Sign, Part::Badge})) break;
            taken.push_back(items[next]);
          }
          if (item->style == "logo") taken = {item};
          lines.push_back({Words(taken, width, align), {}, {}});
        }
        break;
      case Part::Bar: {
        Block bar = Control(item, width);
        if (i + 1 < items.size() && IsMeasure(items[i + 1])) {
          Spot number = Put(items[i + 1], Look::Number, bar.spots[0].rect);
          number.text = Fit(items[i + 1]->text, 20, width - 20, 30, true);
          bar.spots.push_back(std::move(number));
          taken.push_back(items[i + 1]);
        }
        lines.push_back({std::move(bar), {}, {}});
        break;
      }
      case Part::Check: {
        taken = alike(i);
        Blocks checks;
        for (Ref one : taken) checks.push_back(CheckOf(one, width));
        if (taken.size() == 1 && CaptionOf(*item).empty() && i + 1 < items.size() && PartOf(*items[i + 1]) == Part::Text) {
          taken.push_back(items[i + 1]);
          checks = {Beside({checks[0], Text(taken[1], std::min(TextWidth(taken[1]->text, false) * 25 + 2, width - 60), Align::Left)}, 12)};
        }
        lines.push_back({Pack(checks, width, align), {}, {}});
        break;
      }
      case Part::Input: {
        bool sends = i + 1 < items.size() && PartOf(*items[i + 1]) == Part::Button;
        if (sends) taken.push_back(items[i + 1]);
        lines.push_back({sends ? Beside({InputOf(item, width - 160 - kGap), Button(taken[1], 160, 64, WeightOf(*taken[1]))}, kGap) : InputOf(item, width), {}, {}});
        break;
      }
      case Part::Card:
      case Part::Block: {
        std::string pattern = PatternOf(item);
        taken = Run(items, i, [&](Ref other) { return PartOf(*other) == part && PatternOf(other) == pattern; });
        int count = int(taken.size());
        int columns = std::min(count, part == Part::Card ? int((width + kGap) / (96 + kGap)) : 4);
        columns = (count + (count + columns - 1) / columns - 1) / ((count + columns - 1) / columns);
        Blocks cells;
        for (;; --columns) {
          cells.clear();
          float cell = (width - kGap * float(columns - 1)) / float(columns);
          if (part == Part::Card && count > 1) cell = std::min(cell, 132.f);
          for (Ref one : taken) cells.push_back(Control(one, cell));
          if (columns == 1 || part == Part::Card || std::ranges::none_of(cells, [](const Block& block) { return block.strained || block.most > 0; })) break;
        }
        Ref grower = count == 1 && cells[0].most > 0 ? item : Ref();
        float most = cells[0].most;
        lines.push_back({Equal(cells, width, columns), grower, {}});
        lines.back().block.most = grower ? most : 0;
        break;
      }
      case Part::Scene: {
        Refs over = Run(items, i + 1, [](Ref other) { return Is(other, {Part::Button, Part::Arrow, Part::Sign}); });
        if (over.size() > 6) over.clear();
        taken.insert(taken.end(), over.begin(), over.end());
        lines.push_back({SceneOf(item, over, width, 0), item, over});
        break;
      }
      default: {
        Block block = Control(item, width);
        Ref grower = block.most > 0 ? item : Ref();
        lines.push_back({std::move(block), grower, {}});
      }
    }
    i += taken.size();
  }

  // Arrows stand at both sides of the first line that fills the page.
  auto turned = std::ranges::find_if(lines, [](const Line& line) { return bool(line.grower); });
  float side = arrows.empty() || turned == lines.end() ? 0 : 62;
  auto build = [&](const Line& line, float high) {
    float room = width - (side > 0 && &line == &*turned ? 2 * side : 0);
    return PartOf(*line.grower) == Part::Scene ? SceneOf(line.grower, line.over, room, high) : Control(line.grower, room, high);
  };
  if (side > 0) turned->block = build(*turned, 0);

  // What is left of the height goes to those that can use it; what is missing they give.
  constexpr float kLeast = 190;
  float spare = height + kGap;
  int growers = 0;
  for (const Line& line : lines) spare -= line.block.h + kGap, growers += bool(line.grower);
  for (int round = 0; round < 4 && height > 0 && growers > 0 && std::abs(spare) > 1; ++round) {
    float share = spare / float(growers);
    for (Line& line : lines) {
      if (!line.grower) continue;
      float wanted = std::clamp(line.block.h + share, std::min(kLeast, line.block.h), std::max(line.block.most, line.block.h));
      spare -= wanted - line.block.h;
      line.block.h = wanted;
    }
  }
  if (height > 0)
    for (Line& line : lines)
      if (line.grower) line.block = build(line, line.block.h);
  if (side > 0) {
    Block between;
    between.w = width, between.h = turned->block.h, between.most = turned->block.most;
    between.Add(turned->block, side, 0);
    for (std::size_t i = 0; i < arrows.size(); ++i)
      between.spots.push_back(Put(arrows[i], Look::SignButton, {i % 2 ? width - 52 : 0, between.h / 2 - 26 + float(i / 2) * 60, 52, 52}));
    turned->block = std::move(between);
    arrows.clear();
  }
  if (!arrows.empty()) lines.push_back({Buttons(arrows, width), {}, {}});

  Block result;
  result.w = width;
  // Room that nothing can use stays below the last of the growing lines, so that what follows stands at the end.
  auto last = std::ranges::find_if(lines.rbegin(), lines.rend(), [](const Line& line) { return bool(line.grower); });
  std::size_t loose = height > 0 && spare > 0 ? std::size_t(lines.rend() - last) : 0;
  for (const Line& line : lines) {
    if (line.block.h <= 0) continue;
    if (loose > 0 && &line == &lines[0] + loose) result.h += spare;
    if (result.h > 0) result.h += kGap;
    result.Add(line.block, 0, result.h);
    result.h += line.block.h;
    if (line.grower) result.most = std::max(result.most, line.block.most);
  }
  if (result.most > 0) result.most = std::max(result.most + result.h, result.h);
  for (Ref one : behind) result.Behind(Put(one, Look::Nothing, {0, 0, width, std::max(result.h, height)}));
  Corners(result, dots, {0, 0, width, result.h});
  AddPlaced(result, items);
  return result;
}

/// The bar along an edge of an open screen: large tabs, or the player's state.
Block Arranger::EdgeBar(Ref group, float width) {
  Refs items = Shown(group);
  Refs tabs = Run(items, 0, [](Ref item) { return PartOf(*item) == Part::Tab; });
  if (!tabs.empty() && tabs.size() == items.size()) {
    float cell = width / float(tabs.size()), x = 0;
    Block bar;
    bar.w = width, bar.h = 96;
    for (Ref tab : tabs) {
      Block one = Single(tab, Look::EdgeTab, cell, bar.h);
      one.spots[0].text = Fit(CaptionOf(*tab), 23, cell - 8, 30, true);
      Refs inner = Shown(tab);
      for (Ref child : inner)
        if (Is(child, {Part::Icon, Part::Symbol})) one.spots[0].frame = child;
      Corners(one, inner, {cell / 2 - 36, 6, 72, 60});
      bar.Add(one, x, 0);
      x += cell;
    }
    return bar;
  }
  // Two sides that measure themselves against each other.
  Blocks sides;
  for (std::size_t i = 0; i < items.size();) {
    Refs side = Run(items, i, [seen = false](Ref item) mutable {
      bool ends = seen && !IsMeasure(item);
      seen = seen || PartOf(*item) == Part::Bar;
      return !ends;
    });
    i += side.size();
    if (std::ranges::none_of(side, [](Ref item) { return PartOf(*item) == Part::Bar; })) return Row(items, width, false);
    Ref name = side[0];
    Block block = PartOf(*name) == Part::Text ? Text(name, (width - 40) / 2, sides.empty() ? Align::Left : Align::Right) : Block();
    Block bar = Flow(PartOf(*name) == Part::Text ? Refs(side.begin() + 1, side.end()) : side, (width - 40) / 2, 0);
    block.w = bar.w;
    block.Add(bar, 0, block.h + 6);
    block.h += bar.h + 6;
    sides.push_back(std::move(block));
  }
  return sides.size() == 2 ? Beside(sides, 40) : Row(items, width, false);
}

/// Lies open over the scene: bars along the edges, what it tells below the upper one, buttons at the sides, and the
/// one that matters at the bottom.
void Arranger::Hud(Ref window, const Refs& items, Arranged& result) {
  Block all;
  Refs mains, texts;
  std::vector<std::pair<Ref, Ref>> tools;
  auto sort = [&](auto&& self, Ref item) -> void {
    Part part = PartOf(*item);
    if (part == Part::Button || part == Part::Sign || part == Part::Arrow) {
      if (item->style == "main" || Named(*item, {"Challenge"})) mains.push_back(item);
      else tools.emplace_back(item, Ref());
    } else if (part == Part::Block && std::ranges::any_of(Shown(item), [](Ref inner) { return Is(inner, {Part::Button, Part::Sign}); })) {
      std::size_t before = tools.size();
      for (Ref inner : Shown(item)) {
        bool isShort = PartOf(*inner) == Part::Text && TextWidth(inner->text, true) * 22 < 70;
        if (isShort && tools.size() > before && !tools.back().second) tools.back().second = inner;
        else self(self, inner);
      }
    } else {
      texts.push_back(item);
    }
  };
  for (Ref item : items) {
    if (item->place) continue;
    if (PartOf(*item) == Part::Surface) {
      all.Behind(Put(item, Look::Nothing, free));
    } else if (item->style == "top" || item->style == "bar") {
      bool isTop = item->style == "top";
      Block bar = EdgeBar(item, free.w - (isTop ? 32 : 0));
      float high = bar.h + (isTop ? 24 : 0);
      Rect rect{free.x, isTop ? free.y : free.y + free.h - high, free.w, high};
      all.spots.push_back(Put(item, Look::EdgeBar, rect));
      all.Add(bar, rect.x + (isTop ? 16 : 0), rect.y + (isTop ? 12 : 0));
      if (isTop) free.y += high;
      free.h -= high;
    } else {
      sort(sort, item);
    }
  }
  result.free = free;
  constexpr float kTool = 100, kLine = 112, kEdge = 8;
  float bottom = free.y + free.h - 24, end = bottom;
  if (!mains.empty()) {
    Block main = Buttons(mains, free.w - 2 * kTool - 40);
    all.Add(main, free.x + kTool + 20, bottom - main.h);
    end -= main.h + kGap;
  }
  // Many buttons are a town, its houses in lines that stand aside by half. Others fill columns, at the right and at the
  // left in turn.
  constexpr std::size_t kTown = 11;
  Block told = Flow(texts, free.w - 72, 0);
  if (tools.size() >= kTown && told.h < 90) {
    std::vector<std::size_t> lines;
    for (std::size_t left = tools.size(); left > 0; left -= lines.back()) lines.push_back(std::min<std::size_t>(lines.size() % 2 ? 3 : 4, left));
    float wide = free.w / 4, high = std::min((free.h - 130) / float(lines.size()), 190.f), y = end - high * float(lines.size());
    auto tool = tools.begin();
    for (std::size_t houses : lines) {
      for (std::size_t i = 0; i < houses; ++i, ++tool) {
        Block house = Tool(tool->first, tool->second, Look::Building, std::min(high - 32, 140.f));
        all.Add(house, free.x + (free.w - wide * float(houses)) / 2 + wide * (float(i) + 0.5f) - house.w / 2, y + high - house.h);
      }
      y += high;
    }
    tools.clear();
  }
  int count = int(tools.size()), lines = std::clamp(count <= 4 ? count : (count + 1) / 2, 1, std::max(int((free.h - 60) / kLine), 1));
  int columns = (count + lines - 1) / lines;
  for (int i = 0; i < count; ++i) {
    Block tool = Tool(tools[i].first, tools[i].second, Look::Tool, 76);
    int column = i / lines;
    float away = kEdge + float(column / 2) * kTool, x = column % 2 ? free.x + away : free.x + free.w - kTool - away;
    all.Add(tool, x, bottom - float(lines - i % lines) * kLine + kLine - tool.h);
  }
  if (!texts.empty()) {
    float left = free.x + 36, width = free.w - 72, top = free.y + 25;
    if (columns > 0 && top + told.h + 20 > bottom - float(lines) * kLine) {  // it reaches down to the buttons
      left = free.x + float(columns / 2) * kTool + 36;
      width = free.x + free.w - float((columns + 1) / 2) * kTool - 36 - left;
      told = Flow(texts, width, 0);
    }
    float room = end - top - 12;
    if (told.h > room) told = Flow(texts, width, room);
    if (told.h > room + 1) told = Scrollable(window, told, room);
    float low = told.w, high = 0;
    for (const Spot& spot : told.spots) {
      if (spot.look == Look::Nothing) continue;
      float inner = spot.text.lines.empty() || spot.align != Align::Center ? 0 : (spot.rect.w - spot.text.width) / 2;
      low = std::min(low, spot.rect.x + inner), high = std::max(high, spot.rect.x + spot.rect.w - inner);
    }
    all.spots.push_back(Put(window, Look::Shade, {left + low - 18, top - 11, high - low + 36, told.h + 22}));
    all.Add(told, left, top);
  }
  AddPlaced(all, items);
  result.spots = std::move(all.spots);
}

Arranged Arranger::Window(Ref window) {
  Arranged result;
  Refs items = Shown(window), body, footer, placed;
  const std::string& style = window->style;
  if (style == "hud") {
    Hud(window, items, result);
    return result;
  }

  Ref title, close;
  for (Ref item : items) {
    if (PartOf(*item) == Part::Title) title = item;
    if (PartOf(*item) == Part::Close) close = item;
  }
  bool strip = style == "strip", splash = std::ranges::any_of(items, [](Ref item) { return item->style == "logo"; });
  if (!title && !strip && !splash)
    for (Ref item : items)
      if (!title && PartOf(*item) == Part::Text && item->name.ends_with("Title") && item->style.empty()) title = item;
  // Buttons after all that fills the window close it off.
  std::size_t filled = 0;
  for (std::size_t i = 0; i < items.size(); ++i)
    if (Is(items[i], {Part::List, Part::Scroll, Part::Scene, Part::Tab})) filled = i + 1;
  if (filled > 0 && PartOf(*items[filled - 1]) == Part::Scene)
    while (filled < items.size() && Is(items[filled], {Part::Arrow, Part::Sign})) ++filled;
  for (std::size_t i = 0; i < items.size(); ++i) {
    Ref item = items[i];
    if (item == title || item == close) continue;
    if (item->place) {
      placed.push_back(item);
      continue;
    }
    Part part = PartOf(*item), before = i > 0 ? PartOf(*items[i - 1]) : Part::Gone;
    bool ends = i >= filled && ((part == Part::Button && before != Part::Input) || (part == Part::Sign && !footer.empty()));
    (ends ? footer : body).push_back(item);
  }

  constexpr float kPad = 28;
  const float boxWidth = window->beside ? 440 : 640;
  float header = title || close ? 84 : 0, pad = kPad;
  Block content = Flow(body, boxWidth - 2 * pad, 0);
  Block buttons = footer.empty() ? Block() : Buttons(footer, boxWidth - 2 * pad);
  float natural = header + content.h + buttons.h + 2 * pad + (buttons.h > 0 ? 22 : 0);
  bool page = !strip && style != "popup" && style != "tips" && (style == "page" || splash || content.most > 0 || natural > free.h - 80);

  Block all;
  Rect box{(kWidth - boxWidth) / 2, 0, boxWidth, std::min(natural, free.h - 40)};
  box.y = free.y + (free.h - box.h) / 2;
  if (page) box = free, pad = 20;
  if (strip) box = {30, free.y + 150, kWidth - 60, content.h + buttons.h + 28}, pad = 14;
  if (!page && !strip && style != "tips") all.spots.push_back(Put(window, Look::Dim, kScreen));
  if (!window->call.empty()) all.spots.push_back(Put(window, Look::Nothing, kScreen));  // answers a tap anywhere
  all.spots.push_back(Put(window, splash ? Look::Splash : page && header == 0 && content.most <= 0 ? Look::Night : page ? Look::Page : strip ? Look::Strip : Look::Popup, page ? kScreen : box));
  if (header > 0) {
    all.spots.push_back(Put(window, Look::Header, {box.x, box.y, box.w, header}));
    if (title) {
      Spot spot = Put(title, Look::Title, {box.x + 90, box.y + 8, box.w - 180, header - 18});
      spot.text = Fit(title->text, 38, spot.rect.w, spot.rect.h, true);
      all.spots.push_back(std::move(spot));
    }
    if (close) all.spots.push_back(Put(close, Look::Close, {box.x + box.w - 74, box.y + 10, 60, 60}));
  }
  float width = box.w - 2 * pad;
  if (!footer.empty()) {
    buttons = Buttons(footer, width);
    all.Add(buttons, box.x + pad, box.y + box.h - buttons.h - pad);
  }
  float top = header > 0 ? header + 12 : pad;
  float room = box.h - top - pad - (buttons.h > 0 ? buttons.h + 18 : 0);
  content = Flow(body, width, page || content.h > room ? room : 0);
  if (content.h > room + 1 && !strip) content = Scrollable(window, content, room);
  // A page that nothing fills has its content where the eye rests.
  float down = page && content.most <= 0 ? (room - content.h) * (splash ? 0.22f : 0.4f) : 0;
  all.Add(content, box.x + pad, box.y + top + down);
  Block given;
  AddPlaced(given, placed);
  all.Add(given, page ? 0 : box.x, page ? 0 : box.y);
  result.spots = std::move(all.spots);
  result.full = page;
  return result;
}

Arranged Arrange(Ref window, Scrolled& scrolled, Rect free) {
  Arranged arranged = Arranger(scrolled, free).Window(window);
  // What moves or fades takes all in it along.
  for (Spot& spot : arranged.spots)
    for (Ref object = spot.object; object; object = object->parent) {
      spot.rect.x += object->position.x, spot.rect.y -= object->position.y;
      spot.alpha *= object->alpha;
    }
  return arranged;
}

}  // namespace View
