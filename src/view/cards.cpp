#include <algorithm>
#include <cmath>

#include "view/arranger.h"

namespace View {
namespace {

bool IsChosen(Ref cell) {
  return std::ranges::any_of(cell->children, [](Ref child) { return child->active && MarksChoice(*child); });
}

void Darken(Block& block) {
  for (Spot& spot : block.spots) spot.ink = true;
}

/// In a card groups only keep together what shows and hides at once.
Refs Dissolved(Controls items) {
  Refs all;
  for (Ref item : items) {
    Part part = PartOf(*item);
    bool isGroup = part == Part::Card || (part == Part::Block && item->kind == Kind::Group);
    Refs inner = isGroup ? Dissolved(Shown(item)) : Refs{item};
    all.insert(all.end(), inner.begin(), inner.end());
  }
  return all;
}

}  // namespace

bool IsFramed(Controls items) {
  return std::ranges::any_of(items, [](Ref item) {
    return PartOf(*item) == Part::Cover && Named(*item, {"Border", "Quality", "Frame"});
  });
}

/// A picture in the frame of its quality, its level, count and marks in its corners. Takes what it uses.
Block Arranger::TileOf(Refs& items, float side) {
  Refs marks, rest;
  Ref icon, frame, level, count;
  auto isOneOfMany = [&](std::size_t i) {
    auto isSymbol = [&](std::size_t k) { return k < items.size() && PartOf(*items[k]) == Part::Symbol; };
    return isSymbol(i + 1) || (i > 0 && isSymbol(i - 1) && items[i - 1] != icon);
  };
  for (std::size_t i = 0; i < items.size(); ++i) {
    Ref item = items[i];
    const Object& o = *item;
    Part part = PartOf(o);
    bool hasText = i + 1 < items.size() && PartOf(*items[i + 1]) == Part::Text &&
                   !Named(*items[i + 1], {"Name", "Title", "Lv", "Level", "Star", "Count", "Num", "Number"});
    bool fits = part == Part::Text && TextWidth(o.text, true) * 21 < side - 8;
    if (part == Part::Cover) {
      if (!frame && HasPicture(o) && Named(o, {"Border", "Quality", "Frame"}) &&
          !Named(o, {"Bg", "BG", "Back"}))
        frame = item;
    } else if (part == Part::Badge || part == Part::Dot) {
      marks.push_back(item);
    } else if (!icon && (part == Part::Icon || part == Part::Symbol || part == Part::Banner)) {
      icon = item;
    } else if (!level && fits && Named(o, {"Lv", "Level", "Star"})) {
      level = item;
    } else if (!count && fits && Named(o, {"Count", "Num", "Number"})) {
      count = item;
    } else {
      (part == Part::Symbol && !hasText && !isOneOfMany(i) ? marks : rest).push_back(item);
    }
  }
  auto lock = std::ranges::find_if(marks, [](Ref mark) { return Named(*mark, {"Lock", "Locked"}); });
  if (!icon && !frame && lock != marks.end()) icon = *lock, marks.erase(lock);
  if (!icon && !frame) return {};
  items = rest;
  Block tile = Single(icon ? icon : frame, Look::Tile, side, side);
  tile.spots[0].frame = frame;
  auto number = [&](Ref text, float y, Align align) {
    tile.spots.push_back(Put(text, Look::Number, {6, y, side - 12, 27}));
    tile.spots.back().text = Fit(text->text, 21, side - 12, 27, true);
    tile.spots.back().align = align;
  };
  if (level) number(level, 4, Align::Left);
  if (count) number(count, side - 32, Align::Right);
  Corners(tile, marks, {0, 0, side, side}, (level ? 1 : 0) | (count ? 8 : 0));
  return tile;
}

/// Its picture, with the name, price and all else below.
Block Arranger::CardOf(Controls all, float width) {
  Refs items = Dissolved(all);
  Block card;
  card.w = width;
  float side = std::min(width, 150.f);
  Block tile = TileOf(items, side);
  card.Add(tile, (width - side) / 2, 0);
  card.h = tile.h;
  Refs words, others, marks;
  for (Ref item : items) {
    Part part = PartOf(*item);
    bool isWord = part == Part::Text || part == Part::Icon || part == Part::Symbol;
    (isWord ? words : IsTrim(part) ? marks : others).push_back(item);
  }
  if (!words.empty()) {
    float usual = std::exchange(scale, 0.78f);
    Block below = Words(words, width, Align::Center);
    scale = usual;
    if (card.h > 0) card.h += 4;
    card.Add(below, 0, card.h);
    card.h += below.h;
  }
  if (!others.empty()) {
    Block rest = Flow(others, width, 0);
    card.Add(rest, 0, card.h + 8);
    card.h += rest.h + 8;
  }
  Corners(card, marks, {0, 0, width, std::max(card.h, 30.f)});
  return card;
}

/// Two sides that face each other, and the buttons below them.
Block Arranger::Versus(Controls items, std::size_t middle, float width) {
  auto isButton = [](Ref item) { return PartOf(*item) == Part::Button; };
  Refs right(items.begin() + long(middle) + 1, items.end()), buttons;
  std::ranges::copy_if(right, std::back_inserter(buttons), isButton);
  std::erase_if(right, isButton);
  Block sign = Control(items[middle], 50);
  float side = (width - sign.w) / 2 - kGap;
  Block row = Beside({Row(items.first(middle), side, false), std::move(sign), Row(right, side, false)}, kGap);
  if (!buttons.empty()) {
    Block below = Buttons(buttons, width);
    row.Add(below, 0, row.h + kGap);
    row.h += kGap + below.h;
  }
  return row;
}

/// A line: its picture at the left, what it says in the middle, buttons and amounts at the right. Short texts
/// alone stand in columns.
Block Arranger::Row(Controls all, float width, bool table) {
  Refs items(all.begin(), all.end());
  for (std::size_t i = 1; i + 1 < items.size(); ++i)
    if (Named(*items[i], {"Vs", "VS", "Versus"})) return Versus(items, i, width);
  Refs marks, middle, right;
  Ref lead, rank;
  Blocks before, after;
  bool isCard = IsFramed(items);
  if (isCard) before.push_back(TileOf(items, width < 300 ? 84 : 92));
  auto texts = std::ranges::count_if(items, [](Ref item) { return PartOf(*item) == Part::Text; });
  for (std::size_t i = 0; i < items.size(); ++i) {
    Ref item = items[i];
    bool paired = i + 1 < items.size() && PartOf(*items[i + 1]) == Part::Text &&
                  (i + 2 == items.size() || PartOf(*items[i + 2]) != Part::Text);
    switch (Part part = PartOf(*item); part) {
      case Part::Cover: break;
      case Part::Dot: marks.push_back(item); break;
      case Part::Text:
        if (!rank && !lead && middle.empty() && texts > 2 && item->text.size() < 6 && IsAmount(item->text))
          rank = item;
        else
          middle.push_back(item);
        break;
      case Part::Icon:
      case Part::Card:
      case Part::Badge:
      case Part::Symbol:
        if (Named(*item, {"New", "Hot", "Discount"}))
          marks.push_back(item);
        else if (!lead && middle.empty() && !isCard)
          lead = item;
        else if (part == Part::Symbol || (part == Part::Icon && paired))
          middle.push_back(item);
        else
          right.push_back(item);
        break;
      case Part::Button:
      case Part::Sign:
      case Part::Arrow:
      case Part::Check: right.push_back(item); break;
      case Part::Block: (item->call.empty() ? middle : right).push_back(item); break;
      default: middle.push_back(item);
    }
  }
  Block row;
  row.w = width;
  bool onlyTexts = std::ranges::all_of(middle, [](Ref item) { return PartOf(*item) == Part::Text; });
  if (table && onlyTexts && !isCard && !lead && !rank && right.empty() && middle.size() > 1 &&
      middle.size() < 5) {
    float cell = width / float(middle.size());
    for (std::size_t i = 0; i < middle.size(); ++i) {
      Align align = i == 0 ? Align::Left : i + 1 == middle.size() ? Align::Right : Align::Center;
      Block text = Text(middle[i], cell - 8, align);
      row.h = std::max(row.h, text.h);
      row.Add(text, float(i) * cell + (align == Align::Right ? 8 : align == Align::Center ? 4 : 0), 0);
    }
    for (Spot& spot : row.spots) spot.rect.h = row.h;
    return row;
  }

  if (rank) {
    before.push_back(Single(rank, Look::Medal, 60, 52));
    before.back().spots[0].text = Fit(rank->text, 27, rank->text.size() < 4 ? 40 : 60, 40, true);
  }
  if (lead) {
    Part part = PartOf(*lead);
    float size = part == Part::Icon ? (middle.size() > 1 ? 84 : 60) : 46;
    before.push_back(part == Part::Card
                         ? Control(lead, 104)
                         : Single(lead, part == Part::Icon ? Look::Tile : Look::Symbol, size, size));
  }
  // The last amount of several texts stands at the right.
  if (right.empty() && !before.empty() && middle.size() > 2 && onlyTexts && IsAmount(middle.back()->text)) {
    right.push_back(middle.back());
    middle.pop_back();
  }
  for (Ref item : right) {
    switch (PartOf(*item)) {
      case Part::Text:
        after.push_back(
            Text(item, std::min(TextWidth(item->text, true) * 28 + 2, width * 0.4f), Align::Right));
        break;
      case Part::Icon: after.push_back(Single(item, Look::Tile, 72, 72)); break;
      case Part::Card: after.push_back(Control(item, 96)); break;
      case Part::Badge: after.push_back(Single(item, Look::Symbol, 46, 46)); break;
      case Part::Check: after.push_back(CheckOf(item, width * 0.4f)); break;
      case Part::Block: {
        Block chip = Words(Shown(item), 138, Align::Left);
        Block framed = Single(item, Look::Panel, 150, std::max(chip.h, 40.f));
        framed.Add(chip, 6, (framed.h - chip.h) / 2);
        after.push_back(std::move(framed));
        break;
      }
      default:
        after.push_back(Button(item,
                               std::clamp(TextWidth(CaptionOf(*item), true) * 24 + 40, 116.f, width * 0.36f),
                               58, WeightOf(*item)));
    }
  }
  Block first = Beside(before, kGap), last = Beside(after, 10);
  if (last.w > width * 0.46f && after.size() > 1)
    last = Pack(after, std::min(last.w, width * 0.46f), Align::Right, 10);

  float left = first.w > 0 ? first.w + kGap : 0,
        room = std::max(width - left - (last.w > 0 ? last.w + kGap : 0), 60.f);
  Block center;
  if (!middle.empty() && PartOf(*middle[0]) == Part::Text && middle.size() > 1) {
    // A name goes first, wherever the layout has it.
    auto name = std::ranges::find_if(
        middle, [](Ref item) { return PartOf(*item) == Part::Text && VoiceOf(*item) == Voice::Heading; });
    if (name != middle.end()) std::rotate(middle.begin(), name, name + 1);
    center = Text(middle[0], room, Align::Left, true);
    Refs rest(middle.begin() + 1, middle.end());
    float usual = std::exchange(scale, scale * 0.92f);
    Block more = Flow(rest, room, 0, Align::Left);
    scale = usual;
    center.Add(more, 0, center.h + 5);
    center.h += more.h + 5;
  } else {
    center = Flow(middle, room, 0, before.empty() && after.empty() ? Align::Center : Align::Left);
  }
  row.h = std::max({first.h, center.h, last.h});
  row.Add(first, 0, (row.h - first.h) / 2);
  row.Add(center, left, (row.h - center.h) / 2);
  row.Add(last, width - last.w, (row.h - last.h) / 2);
  Corners(row, marks, {0, 0, width, row.h});
  return row;
}

/// Cells with a single letter or so stand close together, as a number does.
Block Arranger::Digits(Controls cells, float width) {
  Refs labels;
  float wanted = 0;
  for (Ref cell : cells)
    for (Ref label : Shown(cell))
      if (PartOf(*label) == Part::Text)
        labels.push_back(label), wanted += TextWidth(label->text, true) * 40 + 1;
  float shrunk = std::min(width / std::max(wanted, 1.f), 1.f);
  Blocks digits;
  for (Ref label : labels)
    digits.push_back(Text(label, TextWidth(label->text, true) * 40 * shrunk, Align::Center));
  return Beside(digits, 1);
}

/// What a tab of a list says, and its marks in the corners.
Block Arranger::TabOf(Controls items, float width) {
  Refs words, marks;
  for (Ref item : items) (IsTrim(PartOf(*item)) ? marks : words).push_back(item);
  Block tab = Words(words, width - 16, Align::Center);
  Corners(tab, marks, {-10, -9, width, tab.h + 18});
  return tab;
}

Block Arranger::ListOf(Ref list, float width, float height) {
  const Object& o = *list;
  int columns = std::max(o.columns, 1);
  bool sideways = RunsSideways(o);
  Refs cells;
  bool ends = o.children.empty();
  for (Ref child : o.children) {
    if (child->active && child->dataIndex >= 0)
      cells.push_back(child);
    else
      ends = true;
  }
  if (columns > kMostColumns) return Digits(cells, width);

  float gap = columns > 1 ? 12 : 10, pad = columns > 1 ? 8 : 16;
  float cell = (width - gap * float(columns - 1)) / float(columns);
  // In a row they only tell what there is.
  if (columns > 1 && scale < 1) cell = std::min(cell, 84.f);
  if (sideways) cell = std::clamp(width / std::clamp(float(cells.size()), 1.f, 4.5f) - gap, 110.f, 300.f);
  bool isCards = columns > 1 && cell < 250;
  Refs samples = cells.empty() && o.row ? Refs{o.row} : cells;
  // What is nothing but a picture with its name needs no plate.
  bool bare =
      isCards && !samples.empty() && std::ranges::none_of(Shown(samples[0]), [symbols = 0](Ref item) mutable {
        Part part = PartOf(*item);
        return part == Part::Button || part == Part::Bar || part == Part::Block ||
               ((part == Part::Icon || part == Part::Symbol) && ++symbols > 1);
      });
  if (bare) pad = 0;
  Blocks blocks;
  auto build = [&](bool table) {
    blocks.clear();
    float usual = std::exchange(scale, sideways ? scale * 0.88f : scale);
    for (Ref sample : samples)
      blocks.push_back(isCards    ? CardOf(Shown(sample), cell - 2 * pad)
                       : sideways ? TabOf(Shown(sample), cell)
                                  : Row(Shown(sample), cell - 2 * pad, table));
    scale = usual;
  };
  build(true);
  auto isStrained = [&] { return std::ranges::any_of(blocks, &Block::strained); };
  if (!isCards && !sideways && isStrained()) build(false);
  while (sideways && isStrained() && cell < 240) cell += 24, build(true);
  float line = sideways ? 46 : isCards ? 40 : 56;
  for (const Block& block : blocks)
    line = std::max(line, block.h + (sideways ? 18 : bare ? 0 : 2 * std::min(pad, 12.f)));

  int lines = (int(cells.size()) + columns - 1) / columns;
  Scrolling& scrolling = scrolled[list];
  scrolling.sideways = sideways;
  scrolling.line = (sideways ? cell : line) + gap;
  float whole = float(lines) * scrolling.line - gap;

  Block block;
  block.w = width;
  block.most = sideways ? 0 : ends ? std::max(whole, line) : kNoLimit;
  block.h = sideways     ? line
            : height > 0 ? height
                         : float(std::clamp(lines, 1, std::max(o.visible, 1))) * scrolling.line - gap;
  scrolling.room = sideways ? width : block.h;
  scrolling.most = std::max(whole - scrolling.room, 0.f);
  scrolling.offset = std::clamp(scrolling.offset, 0.f, scrolling.most);
  for (std::size_t i = 0; i < cells.size(); ++i) {
    float x = sideways ? float(i) * scrolling.line - scrolling.offset : float(i % columns) * (cell + gap);
    float y = sideways ? 0 : float(i / columns) * scrolling.line - scrolling.offset;
    if (x > width || y > block.h || x + cell < 0 || y + line < 0) continue;
    bool chosen = IsChosen(cells[i]);
    Look plate = sideways ? Look::Tab : chosen ? Look::RowOn : bare ? Look::Nothing : Look::Row;
    Rect rect{x, y, cell, line};
    block.spots.push_back(Put(cells[i], plate, chosen && isCards ? rect.Inset(-5) : rect));
    if (sideways && chosen) Darken(blocks[i]), block.spots.back().ink = true;
    block.Add(blocks[i], x + (sideways ? 10 : pad),
              isCards ? y + (bare ? 0 : std::min(pad, 12.f)) : y + (line - blocks[i].h) / 2);
  }
  block.strained = false;
  // What the edge cuts fades away there.
  float cut = std::fmod(block.h + scrolling.offset, std::max(scrolling.line, 1.f));
  bool more = scrolling.most > scrolling.offset + 1 || !ends;
  if (!sideways && more && cut > 20 && cut < line - 2)
    block.spots.push_back(Put(list, Look::Fade, {0, block.h - 44, width, 44}));
  // Dots and frames may reach a little over the edge.
  block.ClipTo({-12, sideways ? -8.f : 0.f, width + 24, block.h + (sideways ? 16.f : 0.f)});
  block.Behind(Put(list, sideways ? Look::Panel : Look::Nothing, {0, 0, width, block.h}));
  return block;
}

}  // namespace View
