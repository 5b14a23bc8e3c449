#include <algorithm>
#include <cmath>

#include "view/arranger.h"

namespace View {
namespace {

bool Is(Ref item, std::initializer_list<Part> parts) {
  return std::ranges::find(parts, PartOf(*item)) != parts.end();
}

/// The kinds of what lies in a control: groups of one pattern stand beside each other.
std::string PatternOf(Ref control) {
  std::string pattern(1, char('a' + int(control->kind)));
  for (Ref child : control->children) pattern += char('a' + int(child->kind));
  return pattern;
}

std::size_t TextsAt(const Refs& items, std::size_t at) {
  std::size_t end = at;
  while (end < items.size() && PartOf(*items[end]) == Part::Text) ++end;
  return end - at;
}

/// A short text that tells what the control after it is for.
bool IsCaptionAt(const Refs& items, std::size_t at) {
  return at + 1 < items.size() && PartOf(*items[at]) == Part::Text && items[at]->text.size() <= 30 &&
         items[at]->style.empty() && !IsAmount(items[at]->text) && !IsParagraph(*items[at]) &&
         (Is(items[at + 1], {Part::Bar, Part::Tab, Part::Input}) ||
          (PartOf(*items[at + 1]) == Part::Check && CaptionOf(*items[at + 1]).empty()));
}

Refs Run(const Refs& items, std::size_t begin, auto&& belongs) {
  std::size_t end = begin;
  while (end < items.size() && belongs(items[end])) ++end;
  return {items.begin() + long(begin), items.begin() + long(end)};
}

/// A text field from there on, with the signs at its sides and the button after it; nothing where none
/// begins.
Refs FieldAt(const Refs& items, std::size_t at) {
  auto skipSigns = [&](std::size_t i) {
    while (i < items.size() && PartOf(*items[i]) == Part::Sign) ++i;
    return i;
  };
  std::size_t input = skipSigns(at);
  if (input == items.size() || PartOf(*items[input]) != Part::Input) return {};
  std::size_t end = skipSigns(input + 1);
  if (end < items.size() && PartOf(*items[end]) == Part::Button) ++end;
  return {items.begin() + long(at), items.begin() + long(end)};
}

/// Whether everything in it can stand in a line of words.
bool IsWordy(const Refs& items) {
  return std::ranges::all_of(items, [](Ref item) {
    return Is(item, {Part::Text, Part::Symbol, Part::Sign, Part::Badge, Part::Cover, Part::Dot}) ||
           (item->kind == Kind::List && item->columns > kMostColumns);
  });
}

/// A few words that only name what stands below each of them.
bool AreHeads(const Refs& items) {
  return items.size() > 2 && std::ranges::all_of(items, [](Ref item) {
           return PartOf(*item) == Part::Text && item->text.size() <= 12 &&
                  item->text.find_first_of("0123456789") == std::string::npos;
         });
}

/// Whether it has a place for something as large as a page, also while that does not show.
bool FillsPage(const Object& o) {
  if (o.kind == Kind::List) return !RunsSideways(o) && o.columns <= kMostColumns;
  if (o.kind == Kind::Scroll || o.kind == Kind::SceneBox) return true;
  return o.kind != Kind::Row && std::ranges::any_of(o.children, [](Ref child) { return FillsPage(*child); });
}

/// What a window's controls are to the whole of it.
struct Sections {
  Ref title, close;
  Refs body, footer, placed;
};

/// Buttons after all that fills the window close it off. A label that is called a title is one, if it may be.
Sections SectionsOf(const Refs& items, bool mayHaveTitle) {
  Sections sections;
  auto& [title, close, body, footer, placed] = sections;
  std::size_t filled = 0;
  for (std::size_t i = 0; i < items.size(); ++i) {
    Part part = PartOf(*items[i]);
    if (part == Part::Title) title = items[i];
    if (part == Part::Close) close = items[i];
    bool isOnScene = filled == i && i > 0 && (part == Part::Arrow || part == Part::Sign);
    if (Is(items[i], {Part::List, Part::Scroll, Part::Scene, Part::Tab}) || isOnScene) filled = i + 1;
  }
  for (Ref item : items)
    if (!title && mayHaveTitle && PartOf(*item) == Part::Text && item->name.ends_with("Title") &&
        item->style.empty())
      title = item;
  std::size_t typed = 0;  // up to there buttons belong to a text field
  for (std::size_t i = 0; i < items.size(); ++i) {
    Ref item = items[i];
    if (item == title || item == close) continue;
    Part part = PartOf(*item);
    if (Refs field = FieldAt(items, i); !field.empty()) typed = i + field.size();
    bool ends = i >= typed && (part == Part::Button || (part == Part::Sign && !footer.empty()));
    (item->place ? placed : ends && i >= filled ? footer : body).push_back(item);
  }
  return sections;
}

}  // namespace

bool IsMeasure(Ref item) {
  return PartOf(*item) == Part::Text && item->text.size() < 24 &&
         item->text.find_first_of("0123456789") != std::string::npos &&
         (item->text.find_first_of("/%") != std::string::npos ||
          Named(*item, {"Percent", "Num", "Value", "Count"}));
}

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
  if (scrolling.most > scrolling.offset + 1)
    block.spots.push_back(Put(object, Look::Fade, {0, height - 44, content.w, 44}));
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
      block.spots.push_back(
          Put(button, Look::SignButton,
              {arrows % 2 ? width - 70 : 14, block.h - 70 - float(arrows / 2) * 64, 56, 56}));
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
Arranger::Line Arranger::Captioned(const Refs& items, std::size_t at, float width) {
  std::size_t begin = at;
  std::vector<std::pair<Ref, Refs>> lines;
  while (IsCaptionAt(items, at)) {
    Ref caption = items[at++], control = items[at];
    Refs controls =
        PartOf(*control) == Part::Tab
            ? Run(items, at,
                  [&](Ref other) { return PartOf(*other) == Part::Tab && other->group == control->group; })
            : Refs{control};
    at += controls.size();
    if (PartOf(*control) == Part::Bar && at < items.size() && IsMeasure(items[at]))
      controls.push_back(items[at++]);
    lines.emplace_back(caption, controls);
  }
  float left = 0;
  for (auto& [caption, controls] : lines)
    left = std::max(left, std::min(TextWidth(caption->text, true) * 26 + 16, width * 0.4f));
  Block all;
  all.w = width;
  for (auto& [caption, controls] : lines) {
    if (all.h > 0) all.h += kGap;
    Block name = Text(caption, left - 12, Align::Left),
          control = Flow(controls, width - left, 0, Align::Left);
    float high = std::max(name.h, control.h);
    all.Add(name, 0, all.h + (high - name.h) / 2);
    all.Add(control, left, all.h + (high - control.h) / 2);
    all.h += high;
  }
  return {std::move(all), at - begin};
}

Block Arranger::Control(Ref control, float width, float height, Align align) {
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
      bool isCard = width < 230 || IsFramed(items) || std::ranges::none_of(items, [](Ref item) {
                      return Is(item, {Part::Button, Part::Text, Part::List});
                    });
      Block block = isCard ? CardOf(items, std::min(width, 132.f)) : Group(control, width, height, align);
      block.Behind(Put(control, Look::Nothing, {0, 0, block.w, block.h}));
      return block;
    }
    default: return Group(control, width, height, align);
  }
}

Block Arranger::Group(Ref group, float width, float height, Align align) {
  Refs items = Shown(group);
  bool described = width >= 260 && !items.empty() && Is(items[0], {Part::Icon, Part::Card}) &&
                   TextsAt(items, 1) > 1 && std::ranges::none_of(items, [](Ref item) {
                     return Is(item, {Part::List, Part::Scroll, Part::Scene, Part::Tab});
                   });
  bool plated = group->kind == Kind::Panel || described || (!group->call.empty() && !IsWordy(items));
  float pad = plated ? 16 : 0;
  float room = width - 2 * pad;
  Block inner;
  if (described) {
    inner = Row(items, room, false);
  } else if (AreHeads(items)) {
    Blocks heads;
    for (Ref item : items) heads.push_back(Text(item, room / float(items.size()), Align::Center));
    inner = Beside(heads, 0);
  } else if (IsWordy(items) && group->style != "column") {
    inner = Words(items, room, plated ? Align::Center : align);
  } else if (group->style == "row" && items.size() > 1 && PartOf(*items[0]) != Part::Input) {
    Blocks cells;
    for (Ref item : items) cells.push_back(Control(item, (room + kGap) / float(items.size()) - kGap));
    inner = Equal(cells, room, int(cells.size()));
  } else {
    inner = Flow(items, room, height > 0 ? height - 2 * pad : 0, plated ? Align::Center : align);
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

/// A picture with what is told about it, several pictures, or words.
Arranger::Line Arranger::Things(const Refs& items, std::size_t at, float width, Align align) {
  Ref item = items[at];
  std::size_t texts = PartOf(*item) == Part::Icon ? TextsAt(items, at + 1) : 1;
  if (texts > 1) {
    // The last text may belong to what comes after it.
    std::size_t after = at + 1 + texts;
    bool isOthers =
        IsCaptionAt(items, after - 1) || (after < items.size() && PartOf(*items[after]) == Part::Sign);
    Refs taken(items.begin() + long(at), items.begin() + long(isOthers ? after - 1 : after));
    Block row = Row(taken, width - 32, false);
    Block plate = Single(item->parent, Look::Panel, width, row.h + 28);
    plate.Add(row, 16, 14);
    return {std::move(plate), taken.size()};
  }
  if (texts == 0) {
    Refs icons = Run(items, at, [](Ref other) { return PartOf(*other) == Part::Icon; });
    if (icons.size() > 1 && TextsAt(items, at + icons.size()) > 0) icons.pop_back();
    Blocks tiles;
    for (Ref icon : icons) tiles.push_back(Single(icon, Look::Tile, 92, 92));
    return {Equal(tiles, width, 6), icons.size()};
  }
  Refs words{item};
  while (item->style != "logo" && at + words.size() < items.size()) {
    std::size_t next = at + words.size();
    bool isPair = PartOf(*items[next]) == Part::Icon && TextsAt(items, next + 1) == 1;
    bool isWord = isPair || Is(items[next], {Part::Text, Part::Symbol, Part::Sign, Part::Badge});
    if (!isWord || IsCaptionAt(items, next) || !FieldAt(items, next).empty()) break;
    words.push_back(items[next]);
  }
  return {Words(words, width, align), words.size()};
}

/// Cards or groups of one pattern, as many to a line as have room.
Arranger::Line Arranger::Cells(const Refs& items, std::size_t at, float width, Align align) {
  Part part = PartOf(*items[at]);
  std::string pattern = PatternOf(items[at]);
  Refs taken = Run(items, at, [&](Ref other) {
    return PartOf(*other) == part && (part == Part::Card || PatternOf(other) == pattern);
  });
  int count = int(taken.size()), most = part == Part::Card ? int((width + kGap) / (96 + kGap)) : 4;
  int lines = (count + most - 1) / most;
  for (int columns = (count + lines - 1) / lines;; --columns) {
    float cell = (width - kGap * float(columns - 1)) / float(columns);
    if (part == Part::Card && count > 1) cell = std::min(cell, 132.f);
    Blocks cells;
    for (Ref one : taken) cells.push_back(Control(one, cell, 0, align));
    auto wantsMore = [](const Block& block) { return block.strained || block.most > 0; };
    if (columns > 1 && part != Part::Card && std::ranges::any_of(cells, wantsMore)) continue;
    Line line{Equal(cells, width, columns), taken.size()};
    if (count == 1 && cells[0].most > 0) line.grower = taken[0], line.block.most = cells[0].most;
    return line;
  }
}

/// The next line of a flow, from the control at that place on.
Arranger::Line Arranger::NextLine(const Refs& items, std::size_t at, float width, Align align) {
  Ref item = items[at], next = at + 1 < items.size() ? items[at + 1] : Ref();
  if (IsCaptionAt(items, at)) return Captioned(items, at, width);
  if (Refs field = FieldAt(items, at); !field.empty()) {
    Blocks line;
    float room = width + kGap;
    for (Ref one : field) {
      line.push_back(PartOf(*one) == Part::Input ? Block() : Button(one, 160, 64, WeightOf(*one)));
      room -= line.back().w + kGap;
    }
    for (std::size_t i = 0; i < field.size(); ++i)
      if (PartOf(*field[i]) == Part::Input) line[i] = InputOf(field[i], room);
    return {Beside(line, kGap), field.size()};
  }
  if (PartOf(*item) == Part::Symbol && IsCaptionAt(items, at + 1)) {
    constexpr float kSymbol = 50;
    Line line = Captioned(items, at + 1, width - kSymbol - kGap);
    return {Beside({Single(item, Look::Symbol, kSymbol, kSymbol), line.block}, kGap), line.taken + 1};
  }
  switch (Part part = PartOf(*item); part) {
    case Part::Tab: {
      Refs tabs =
          Run(items, at, [&](Ref other) { return PartOf(*other) == part && other->group == item->group; });
      return {Tabs(tabs, width), tabs.size()};
    }
    case Part::Button: {
      Refs buttons = Run(items, at, [](Ref other) { return Is(other, {Part::Button, Part::Sign}); });
      return {Buttons(buttons, width), buttons.size()};
    }
    case Part::Icon:
    case Part::Text:
    case Part::Symbol:
    case Part::Sign:
    case Part::Badge: return Things(items, at, width, align);
    case Part::Bar: {
      Line line{Control(item, width)};
      if (next && IsMeasure(next)) {
        Spot number = Put(next, Look::Number, line.block.spots[0].rect);
        number.text = Fit(next->text, 20, width - 20, 30, true);
        line.block.spots.push_back(std::move(number));
        line.taken = 2;
      }
      return line;
    }
    case Part::Check: {
      Refs checks = Run(items, at, [](Ref other) { return PartOf(*other) == Part::Check; });
      Blocks blocks;
      for (Ref check : checks) blocks.push_back(CheckOf(check, width));
      if (checks.size() > 1 || !CaptionOf(*item).empty() || !next || PartOf(*next) != Part::Text)
        return {Pack(blocks, width, align), checks.size()};
      blocks.push_back(Text(next, std::min(TextWidth(next->text, false) * 25 + 2, width - 60), Align::Left));
      return {Pack({Beside(blocks, 12)}, width, align), 2};
    }
    case Part::Card:
    case Part::Block: return Cells(items, at, width, align);
    case Part::Scene: {
      Refs over = Run(items, at + 1, [](Ref other) {
        return Is(other, {Part::Button, Part::Arrow, Part::Sign});
      });
      if (over.size() > 6) over.clear();
      return {SceneOf(item, over, width, 0), 1 + over.size(), item, over};
    }
    default: {
      Line line{Control(item, width)};
      if (line.block.most > 0) line.grower = item;
      return line;
    }
  }
}

/// Gives what is left of the height to the lines that can use it, and takes from them what is missing.
/// Returns the height that nothing could use.
float Arranger::Share(std::vector<Line>& lines, float height) {
  constexpr float kLeast = 190;
  float spare = height + kGap;
  int growers = 0;
  for (const Line& line : lines) spare -= line.block.h + kGap, growers += bool(line.grower);
  for (int round = 0; round < 4 && growers > 0 && std::abs(spare) > 1; ++round) {
    float share = spare / float(growers);
    for (Line& line : lines) {
      if (!line.grower) continue;
      float now = line.block.h;
      line.block.h = std::clamp(now + share, std::min(kLeast, now), std::max(line.block.most, now));
      spare -= line.block.h - now;
    }
  }
  return growers > 0 ? std::max(spare, 0.f) : 0;
}

/// Lines below each other; what is alike and small shares a line.
Block Arranger::Flow(const Refs& items, float width, float height, Align align) {
  std::vector<Line> lines;
  Refs behind, dots, arrows;
  for (std::size_t i = 0; i < items.size();) {
    Part part = PartOf(*items[i]);
    if (part == Part::Cover || part == Part::Surface)
      behind.push_back(items[i]);
    else if (part == Part::Dot)
      dots.push_back(items[i]);
    else if (part == Part::Arrow)
      arrows.push_back(items[i]);
    else if (!items[i]->place)
      lines.push_back(NextLine(items, i, width, align));
    bool isTrim = part == Part::Cover || part == Part::Surface || part == Part::Dot || part == Part::Arrow;
    i += isTrim || items[i]->place ? 1 : lines.back().taken;
  }

  // Arrows stand at both sides of the first line that fills the page.
  auto turned = std::ranges::find_if(lines, [](const Line& line) { return bool(line.grower); });
  float side = arrows.empty() || turned == lines.end() ? 0 : 62;
  auto build = [&](Line& line, float high) {
    float room = width - (side > 0 && &line == &*turned ? 2 * side : 0);
    bool isScene = PartOf(*line.grower) == Part::Scene;
    line.block = isScene ? SceneOf(line.grower, line.over, room, high) : Control(line.grower, room, high);
  };
  if (side > 0) build(*turned, 0);
  float spare = height > 0 ? Share(lines, height) : 0;
  for (Line& line : lines)
    if (line.grower && height > 0) build(line, line.block.h);
  if (side > 0) {
    Block& block = turned->block;
    Block between;
    between.w = width, between.h = block.h, between.most = block.most;
    between.Add(block, side, 0);
    for (std::size_t i = 0; i < arrows.size(); ++i) {
      float y = between.h / 2 - 26 + float(i / 2) * 60;
      between.spots.push_back(Put(arrows[i], Look::SignButton, {i % 2 ? width - 52 : 0, y, 52, 52}));
    }
    block = std::move(between);
  } else if (!arrows.empty()) {
    lines.push_back({Buttons(arrows, width)});
  }

  // Height that nothing can use stays below the last line that grows: what follows stands at the end.
  const Line* last = nullptr;
  for (const Line& line : lines)
    if (line.grower) last = &line;
  Block result;
  result.w = width;
  for (const Line& line : lines) {
    if (line.block.h <= 0) continue;
    if (result.h > 0) result.h += kGap;
    result.Add(line.block, 0, result.h);
    result.h += line.block.h + (&line == last && last != &lines.back() ? spare : 0);
    if (line.grower) result.most += std::max(line.block.most - line.block.h, 0.f);
  }
  if (last) result.most += result.h;
  for (Ref one : behind) result.Behind(Put(one, Look::Nothing, {0, 0, width, std::max(result.h, height)}));
  Corners(result, dots, {0, 0, width, result.h});
  AddPlaced(result, items);
  return result;
}

Arranged Arranger::Window(Ref window) {
  Arranged result;
  Refs items = Shown(window);
  const std::string& style = window->style;
  if (style == "hud") {
    Hud(window, items, result);
    return result;
  }
  bool strip = style == "strip",
       splash = std::ranges::any_of(items, [](Ref item) { return item->style == "logo"; });
  auto [title, close, body, footer, placed] = SectionsOf(items, !strip && !splash);

  constexpr float kPad = 28;
  const float boxWidth = window->beside ? 440 : 640;
  float header = title || close ? 84 : 0, pad = kPad;
  Block content = Flow(body, boxWidth - 2 * pad, 0);
  Block buttons = footer.empty() ? Block() : Buttons(footer, boxWidth - 2 * pad);
  float natural = header + content.h + buttons.h + 2 * pad + (buttons.h > 0 ? 22 : 0);
  bool isBox = strip || style == "popup" || style == "tips";
  bool fills = content.most > 0 || FillsPage(*window);
  bool page = !isBox && (style == "page" || splash || fills || natural > free.h - 80);

  Rect box{(kWidth - boxWidth) / 2, 0, boxWidth, std::min(natural, free.h - 40)};
  box.y = free.y + (free.h - box.h) / 2;
  Look ground = Look::Popup;
  if (page) {
    box = free, pad = 20;
    ground = splash ? Look::Splash : header == 0 && !fills ? Look::Night : Look::Page;
  } else if (strip) {
    box = {30, free.y + 150, kWidth - 60, content.h + buttons.h + 28}, pad = 14;
    ground = Look::Strip;
  }
  Block all;
  if (ground == Look::Popup && style != "tips") all.spots.push_back(Put(window, Look::Dim, kScreen));
  if (!window->call.empty())
    all.spots.push_back(Put(window, Look::Nothing, kScreen));  // answers a tap anywhere
  all.spots.push_back(Put(window, ground, page ? kScreen : box));
  if (header > 0) all.spots.push_back(Put(window, Look::Header, {box.x, box.y, box.w, header}));
  if (title) {
    all.spots.push_back(Put(title, Look::Title, {box.x + 90, box.y + 8, box.w - 180, header - 18}));
    all.spots.back().text = Fit(title->text, 38, box.w - 180, header - 18, true);
  }
  if (close) all.spots.push_back(Put(close, Look::Close, {box.x + box.w - 74, box.y + 10, 60, 60}));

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

namespace {

/// Lets objects with a scale grow or shrink around their middle, with all in them.
void Scale(std::vector<Spot>& spots) {
  std::unordered_map<Ref, Rect> scaled;
  auto above = [&](const Spot& spot, auto&& visit) {
    for (Ref object = spot.object; object && spot.look != Look::Dim; object = object->parent)
      if (object->scale.x != 1 || object->scale.y != 1) visit(object);
  };
  for (const Spot& spot : spots)
    above(spot, [&](Ref object) {
      auto [found, isNew] = scaled.try_emplace(object, spot.rect);
      Rect &all = found->second, one = spot.rect;
      if (isNew) return;
      float right = std::max(all.x + all.w, one.x + one.w), below = std::max(all.y + all.h, one.y + one.h);
      all.x = std::min(all.x, one.x), all.y = std::min(all.y, one.y);
      all.w = right - all.x, all.h = below - all.y;
    });
  if (scaled.empty()) return;
  for (Spot& spot : spots)
    above(spot, [&](Ref object) {
      const Rect& all = scaled[object];
      glm::vec2 by = object->scale, middle = all.Center();
      auto grow = [&](Rect& rect) {
        rect = {middle.x + (rect.x - middle.x) * by.x, middle.y + (rect.y - middle.y) * by.y, rect.w * by.x,
                rect.h * by.y};
      };
      if (all.Contains(spot.clip)) grow(spot.clip);
      grow(spot.rect);
      spot.text.Grow(by.x);
    });
}

}  // namespace

Arranged Arrange(Ref window, Scrolled& scrolled, Rect free) {
  Arranged arranged = Arranger(scrolled, free).Window(window);
  Scale(arranged.spots);
  // What moves or fades takes all in it along.
  for (Spot& spot : arranged.spots)
    for (Ref object = spot.object; object; object = object->parent) {
      spot.rect.x += object->position.x, spot.rect.y -= object->position.y;
      spot.alpha *= object->alpha;
    }
  return arranged;
}

}  // namespace View
