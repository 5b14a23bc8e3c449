#include <algorithm>
#include <cmath>

#include "view/arranger.h"

namespace View {
namespace {

constexpr float kButton = 72, kSign = 50;
constexpr float kNarrow = 230;  // a card has room for one thing in a line

struct Type {
  float size;
  bool bold;
  Look look;
};

Type TypeOf(const Object& label) {
  switch (VoiceOf(label)) {
    case Voice::Heading: return {28, true, Look::Heading};
    case Voice::Small: return {22, false, Look::Small};
    case Voice::Value: return {26, true, Look::Value};
    case Voice::Big: return {38, true, Look::Heading};
    case Voice::Logo: return {104, true, Look::Title};
    default: return {25, false, Look::Text};
  }
}

float NaturalWidth(const Object& label, float scale) {
  Type type = TypeOf(label);
  return TextWidth(label.text, type.bold) * type.size * scale + 2;
}

bool IsCaption(const Object& o) {
  return o.kind == Kind::Label && (o.text.ends_with("：") || o.text.ends_with(':'));
}

}  // namespace

void Block::Add(const Block& other, float x, float y) {
  for (Spot spot : other.spots) {
    spot.rect.x += x, spot.rect.y += y;
    if (spot.clip != kScreen) spot.clip.x += x, spot.clip.y += y;
    spots.push_back(std::move(spot));
  }
  strained = strained || other.strained;
}

void Block::ClipTo(Rect area) {
  for (Spot& spot : spots) spot.clip = spot.clip == kScreen ? area : spot.clip.Common(area);
}

Spot Put(Ref object, Look look, Rect rect) {
  Spot spot;
  spot.object = object, spot.look = look, spot.rect = rect;
  return spot;
}

Block Single(Ref object, Look look, float w, float h) {
  Block block;
  block.w = w, block.h = h;
  block.spots.push_back(Put(object, look, {0, 0, w, h}));
  return block;
}

Refs Shown(Ref parent) {
  Refs shown;
  for (Ref child : parent->children)
    if (PartOf(*child) != Part::Gone) shown.push_back(child);
  std::ranges::stable_sort(shown, {}, [](Ref child) { return child->depth; });
  return shown;
}

Block Beside(const Blocks& blocks, float gap, bool top) {
  Block line;
  for (const Block& block : blocks) line.h = std::max(line.h, block.h);
  for (const Block& block : blocks) {
    if (line.w > 0) line.w += gap;
    line.Add(block, line.w, top ? 0 : (line.h - block.h) / 2);
    line.w += block.w;
  }
  return line;
}

Block Equal(const Blocks& cells, float width, int columns, float gap) {
  Block all;
  all.w = width;
  columns = std::clamp(columns, 1, std::max(int(cells.size()), 1));
  for (std::size_t begin = 0; begin < cells.size(); begin += columns) {
    Block line =
        Beside({cells.begin() + long(begin), cells.begin() + long(std::min(begin + columns, cells.size()))},
               gap, true);
    if (begin > 0) all.h += gap;
    all.Add(line, (width - line.w) / 2, all.h);
    all.h += line.h;
  }
  return all;
}

Block Pack(const Blocks& blocks, float width, Align align, float gap) {
  auto side = [&](float used) {
    return align == Align::Left ? 0 : align == Align::Right ? width - used : (width - used) / 2;
  };
  // Several lines are easier to read in a few columns than in many.
  int count = int(blocks.size());
  for (int columns = count; columns > 0; columns = columns == count ? std::min(count - 1, 4) : columns - 1) {
    if (columns + 1 == count && columns > 1 && columns < 4) continue;  // one would stand alone
    std::vector<float> widths(columns);
    for (std::size_t i = 0; i < blocks.size(); ++i)
      widths[i % columns] = std::max(widths[i % columns], blocks[i].w);
    float used = gap * float(columns - 1);
    for (float one : widths) used += one;
    if (used > width + 0.5f && columns > 1) continue;
    Block all;
    all.w = width;
    all.strained = columns < count;
    for (std::size_t begin = 0; begin < blocks.size(); begin += columns) {
      std::size_t end = std::min(begin + columns, blocks.size());
      float high = 0, x = side(used);
      if (align == Align::Right)
        for (std::size_t i = end - begin; i < std::size_t(columns); ++i) x += widths[i] + gap;
      for (std::size_t i = begin; i < end; ++i) high = std::max(high, blocks[i].h);
      if (begin > 0) all.h += 8;
      for (std::size_t i = begin; i < end; ++i) {
        float own = columns == 1 ? side(blocks[i].w) : x;
        all.Add(blocks[i], own, all.h + (high - blocks[i].h) / 2);
        x += widths[i - begin] + gap;
      }
      all.h += high;
    }
    return all;
  }
  return {};
}

/// A text in the letters of its voice. What `heads` others is a heading unless it has a voice of its own.
Block Arranger::Text(Ref label, float width, Align align, bool heads) {
  const Object& o = *label;
  Type type = TypeOf(o);
  if (heads && type.look == Look::Text) type = {27, true, Look::Heading};
  type.size *= scale;
  if (o.style == "left") align = Align::Left;
  if (o.style == "center") align = Align::Center;
  if (o.style == "right") align = Align::Right;
  Paragraph text = Fit(o.text, type.size, width, 0, type.bold);
  if (text.lines.size() > 2 && align == Align::Center && type.look == Look::Text) align = Align::Left;
  Block block = Single(label, type.look, width, text.height);
  block.strained = text.lines.size() > 1 || text.size < type.size * 0.9f;
  block.spots[0].align = align;
  block.spots[0].text = std::move(text);
  return block;
}

/// Texts that repeat themselves: "Life 1280 +20 Attack 85 +3" has three columns. 0 where they don't.
std::size_t ColumnsOf(Controls items) {
  for (std::size_t columns : {2, 3}) {
    if (items.size() % columns != 0 || items.size() / columns < 2) continue;
    bool repeats = true;
    for (std::size_t i = 0; i < items.size(); ++i)
      repeats = repeats && PartOf(*items[i]) == Part::Text && items[i]->style.empty() &&
                IsAmount(items[i]->text) == (i % columns > 0);
    if (repeats) return columns;
  }
  return 0;
}

Block Arranger::Sheet(Controls items, std::size_t columns, float width, Align align) {
  std::vector<float> widths(columns);
  for (std::size_t i = 0; i < items.size(); ++i)
    widths[i % columns] = std::max(widths[i % columns], NaturalWidth(*items[i], scale));
  Blocks lines;
  for (std::size_t i = 0; i < items.size(); i += columns) {
    Blocks cells;
    for (std::size_t k = 0; k < columns; ++k)
      cells.push_back(Text(items[i + k], std::min(widths[k], width / float(columns) - 16), Align::Left));
    lines.push_back(Beside(cells, 16));
  }
  return Pack(lines, width, align, 48);
}

/// Short things in lines: a sign with its number, a caption with its value, a text with the plus beside it.
/// Headings and long texts have lines of their own.
Block Arranger::Words(Controls items, float width, Align align) {
  if (std::size_t columns = ColumnsOf(items)) return Sheet(items, columns, width, align);
  Block all;
  all.w = width;
  Blocks line;
  auto below = [&](const Block& block) {
    if (all.h > 0) all.h += 8;
    all.Add(block, 0, all.h);
    all.h += block.h;
  };
  auto end = [&] {
    if (!line.empty()) below(Pack(line, width, align));
    line.clear();
  };
  bool several = std::ranges::count_if(items, [](Ref item) { return PartOf(*item) == Part::Text; }) > 1;
  for (std::size_t i = 0; i < items.size(); ++i) {
    if (IsTrim(PartOf(*items[i])) && PartOf(*items[i]) != Part::Badge) continue;
    Blocks word;
    float used = 0;
    bool alone = false;
    auto add = [&](Ref item) {
      switch (PartOf(*item)) {
        case Part::Text: {
          float signs = 0;  // that follow it
          for (std::size_t k = i + 1; k < items.size() && PartOf(*items[k]) == Part::Sign; ++k)
            signs += kSign + 10;
          float room = std::max(width - used - signs, 60.f), natural = NaturalWidth(*item, scale);
          alone = alone || natural > room || (several && word.empty() && IsParagraph(*item)) ||
                  (several && align == Align::Center && word.empty() && VoiceOf(*item) == Voice::Heading);
          word.push_back(Text(item, std::min(natural, room), Align::Left));
          break;
        }
        case Part::Sign: word.push_back(Button(item, kSign, kSign)); break;
        case Part::List: word.push_back(ListOf(item, std::max(width - used, 60.f), 0)); break;
        default: word.push_back(Single(item, Look::Symbol, 44 * scale, 44 * scale));
      }
      used += word.back().w + 10;
    };
    Part part = PartOf(*items[i]);
    add(items[i]);
    auto next = [&](Part wanted) { return i + 1 < items.size() && PartOf(*items[i + 1]) == wanted; };
    bool leads = part == Part::Symbol || part == Part::Icon || part == Part::Badge || IsCaption(*items[i]);
    if (next(Part::Text) && leads &&
        (used < width * 0.4f || used + NaturalWidth(*items[i + 1], scale) < width))
      add(items[++i]);
    while (part == Part::Symbol && next(part) &&
           (i + 2 == items.size() || PartOf(*items[i + 2]) != Part::Text))
      add(items[++i]);
    while (next(Part::Sign)) add(items[++i]);
    if (alone) {
      end();
      below(word.size() > 1 ? Pack({Beside(word, 10)}, width, align) : Text(items[i], width, align));
    } else {
      line.push_back(Beside(word, 10));
      if (align == Align::Center && width < kNarrow) end();
    }
  }
  end();
  return all;
}

/// Signs in the corners of a card or a button: red dots at the right, the others where no text stands.
/// `taken` has a bit for each corner that is in use.
void Arranger::Corners(Block& block, Controls items, Rect rect, int taken) {
  int corner = 0;
  for (Ref item : items) {
    float size = std::clamp(std::min(rect.w, rect.h) * 0.34f, 22.f, 40.f);
    if (PartOf(*item) == Part::Dot) {
      block.spots.push_back(
          Put(item, Look::Dot, {rect.x + rect.w - size * 0.7f, rect.y - size * 0.2f, size, size}));
    } else {
      if (Named(*item, {"Lock", "Locked"})) {
        // Over a card, but beside the caption of a button.
        float large = std::min(rect.w, rect.h) * 0.56f;
        float x = rect.w > 2 * rect.h ? rect.x + 14 : rect.Center().x - large / 2;
        block.spots.push_back(Put(item, Look::Symbol, {x, rect.Center().y - large / 2, large, large}));
      } else if (Named(*item, {"Sold", "Got", "Finish", "Finished", "Received"})) {
        float high = std::min(rect.w * 0.34f, 44.f);
        block.spots.push_back(
            Put(item, Look::Banner, {rect.x - 2, rect.Center().y - high / 2, rect.w + 4, high}));
      } else {
        while (corner < 3 && (taken >> corner & 1)) ++corner;
        float x = corner % 2 ? rect.x + rect.w - size - 3 : rect.x + 3,
              y = corner < 2 ? rect.y + 3 : rect.y + rect.h - size - 3;
        block.spots.push_back(Put(item, Look::Symbol, {x, y, size, size}));
        corner = std::min(corner + 1, 3);
      }
    }
  }
}

Block Arranger::Button(Ref button, float width, float height, Weight weight) {
  const Object& o = *button;
  std::string_view caption = CaptionOf(o);
  Refs inner = Shown(button);
  auto icon = std::ranges::find_if(inner, [](Ref child) {
    Part part = PartOf(*child);
    return (part == Part::Icon || part == Part::Symbol) && HasPicture(*child);
  });
  if (caption.empty()) {
    Block block = Single(button, Look::SignButton, height, height);
    if (icon != inner.end())
      block.spots.push_back(Put(*icon, Look::Symbol, Rect{0, 0, height, height}.Inset(height * 0.16f)));
    Corners(block, inner, {0, 0, height, height});
    return block;
  }
  Look look = weight == Weight::Main    ? Look::MainButton
              : weight == Weight::Quiet ? Look::QuietButton
                                        : Look::Button;
  Block block = Single(button, look, width, height);
  float left = 14;
  if (icon != inner.end()) {
    float size = height * 0.6f;
    block.spots.push_back(Put(*icon, Look::Symbol, {14, (height - size) / 2, size, size}));
    left += size + 6;
  }
  Ref source = button;
  if (o.text.empty())
    source = *std::ranges::find_if(inner, [](Ref child) { return child->kind == Kind::Label; });
  Spot text = Put(source, Look::Text, {left, 0, width - left - 14, height});
  text.text = Fit(caption, height < 64 ? 24 : 28, text.rect.w, height - 8, true);
  text.ink = look == Look::MainButton && o.enabled && !o.grey;
  block.strained = text.text.size < 22 || text.text.lines.size() > 1;
  block.spots.push_back(std::move(text));
  Corners(block, inner, {0, 0, width, height});
  return block;
}

Block Arranger::Buttons(Controls buttons, float width) {
  // One of them is golden: the one that the layout names, else the likeliest.
  Ref main;
  for (Ref button : buttons)
    if (button->style == "main") main = button;
  if (!main)
    for (Ref button : buttons)
      if (WeightOf(*button) == Weight::Main && (!main || buttons.size() == 2)) main = button;
  if (!main && buttons.size() == 1 && WeightOf(*buttons[0]) != Weight::Quiet &&
      !Named(*buttons[0], {"Refresh"}))
    main = buttons[0];

  float wanted = 120;
  int count = 0;
  for (Ref button : buttons) {
    bool words = PartOf(*button) == Part::Button;
    if (words) wanted = std::max(wanted, TextWidth(CaptionOf(*button), true) * 28 + 44), ++count;
  }
  int columns = std::clamp(int((width + kGap) / (wanted + kGap)), 1, 5);
  int lines = (count + columns - 1) / columns;
  columns = lines ? (count + lines - 1) / lines : 8;
  float most = columns == 1 ? 360 : columns == 2 ? 290 : width;
  float cell = std::min((width - kGap * float(columns - 1)) / float(columns), most);
  Blocks cells, signs;
  for (Ref button : buttons) {
    if (PartOf(*button) != Part::Button)
      signs.push_back(Button(button, 0, kButton));
    else
      cells.push_back(Button(button, cell, kButton,
                             button == main ? Weight::Main : std::max(WeightOf(*button), Weight::Plain)));
  }
  if (cells.empty()) return Equal(signs, width, 8);
  if (!signs.empty()) cells.push_back(Beside(signs, kGap));
  return Equal(cells, width, columns);
}

Block Arranger::Tabs(Controls tabs, float width) {
  float wanted = 0;
  for (Ref tab : tabs) wanted = std::max(wanted, TextWidth(CaptionOf(*tab), true) * 25 + 24);
  int count = int(tabs.size()), most = std::max(int((width - 8) / std::max(wanted, 84.f)), 1);
  int lines = (count + most - 1) / most, columns = (count + lines - 1) / lines;
  constexpr float kHeight = 58, kEdge = 5;
  float cell = (width - 2 * kEdge) / float(columns);
  Block block = Single(tabs[0]->parent, Look::Panel, width, 2 * kEdge);
  for (int i = 0; i < count; ++i) {
    Ref tab = tabs[i];
    Refs inner = Shown(tab);
    bool isCard = std::ranges::count_if(inner, [](Ref child) { return !IsTrim(PartOf(*child)); }) > 1;
    Block one;
    if (isCard) {
      one = CardOf(inner, cell - 8);
      one.Behind(Put(tab, Look::Tab, {-4, 0, cell, one.h}));
    } else {
      one = Single(tab, Look::Tab, cell, kHeight);
      one.spots[0].text = Fit(CaptionOf(*tab), 25, cell - 14, kHeight - 6, true);
      for (Ref child : inner)
        if (CaptionOf(*tab).empty() && !IsTrim(PartOf(*child)))
          one.spots.push_back(Put(child, Look::Symbol, {(cell - 44) / 2, 7, 44, 44}));
      Corners(one, inner, {0, 0, cell, kHeight});
    }
    if (i % columns == 0) block.h += one.h;
    block.Add(one, kEdge + float(i % columns) * cell, block.h - kEdge - one.h);
  }
  block.spots[0].rect.h = block.h;
  return block;
}

Block Arranger::CheckOf(Ref toggle, float width) {
  constexpr float kBox = 44;
  std::string_view caption = CaptionOf(*toggle);
  Refs inner = Shown(toggle);
  if (std::ranges::any_of(
          inner, [](Ref child) { return PartOf(*child) == Part::Icon || PartOf(*child) == Part::Card; })) {
    Block card = CardOf(inner, std::min(width, 130.f));
    card.Behind(Put(toggle, toggle->on ? Look::RowOn : Look::Row, {-6, -6, card.w + 12, card.h + 12}));
    return card;
  }
  float wide = caption.empty() ? kBox : std::min(width, kBox + 12 + TextWidth(caption, false) * 25 + 2);
  Block block = Single(toggle, Look::Check, wide, kBox);
  if (!caption.empty()) block.spots[0].text = Fit(caption, 25, wide - kBox - 10, kBox);
  Corners(block, inner, {0, 0, kBox, kBox});
  return block;
}

Block Arranger::InputOf(Ref input, float width) {
  Block block = Single(input, Look::Input, width, 64);
  block.spots[0].text = Fit(input->text, 25, width - 36, 60);
  return block;
}

}  // namespace View
