#include "view/arrange.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <initializer_list>
#include <numeric>

namespace View {
namespace {

constexpr float kGap = 14, kText = 25, kIcon = 92, kButton = 70, kBarHeight = 30;

/// Controls in place, counted from the corner of the box that they fill.
struct Block {
  float w = 0, h = 0;
  std::vector<Spot> spots;
  bool grows = false;     ///< makes use of more height
  bool strained = false;  ///< a text would like more width

  void Add(const Block& other, float x, float y) {
    for (Spot spot : other.spots) {
      spot.rect.x += x, spot.rect.y += y;
      if (spot.clip.w != kWidth || spot.clip.h != kHeight) spot.clip.x += x, spot.clip.y += y;
      spots.push_back(std::move(spot));
    }
    strained = strained || other.strained;
  }
  void ClipTo(Rect area) {
    for (Spot& spot : spots) {
      bool whole = spot.clip.w == kWidth && spot.clip.h == kHeight;
      spot.clip = whole ? area : spot.clip.Common(area);
    }
  }
};

/// Whether a name holds one of the words, each beginning with a capital, so that "NewMark" has "New" and
/// "Renewal" has not.
bool Named(const Object& object, std::initializer_list<std::string_view> words) {
  for (std::string_view word : words)
    for (std::size_t at = object.name.find(word); at != std::string::npos; at = object.name.find(word, at + 1)) {
      std::size_t end = at + word.size();
      if (end >= object.name.size() || !std::islower(static_cast<unsigned char>(object.name[end]))) return true;
    }
  return false;
}

enum class Part { Gone, Cover, Badge, Dot, Title, Close, Tab, Button, Arrow, Icon, Banner, Text, Bar, Check, Input, Card, Block, Grower };

bool IsPicture(const Object& o) { return o.kind == Kind::Sprite || o.kind == Kind::Texture; }

bool HasPicture(const Object& o) {
  const std::string& picture = o.kind == Kind::Texture ? o.texture : o.sprite;
  return !picture.empty() && picture != "None";
}

/// Marks the chosen one of several.
bool IsSelection(const Object& o) { return o.style == "selected" || Named(o, {"Select", "Selected"}); }

/// What a button says: its own text or that of a label in it.
std::string_view CaptionOf(const Object& object) {
  if (!object.text.empty()) return object.text;
  for (Ref child : object.children)
    if (child->active && child->kind == Kind::Label && !child->text.empty()) return child->text;
  return {};
}

Part PartOf(const Object& o) {
  using enum Part;
  if (!o.active) return Gone;
  if (!o.dot.empty()) return Dot;
  if (o.style == "title") return Title;
  if (o.style == "close") return Close;
  if (o.style == "badge") return Badge;
  if (o.style == "cover" || o.style == "selected") return Cover;
  switch (o.kind) {
    case Kind::Label: return o.text.empty() ? Gone : Text;
    case Kind::Sprite:
    case Kind::Texture:
      if (o.style == "icon") return Icon;
      if (o.style == "big") return Banner;
      if (Named(o, {"Bg", "BG", "Back", "Background", "Mask", "Border", "Frame", "Quality", "Select", "Selected", "Light", "Glow"})) return Cover;
      if (Named(o, {"New", "Red", "Dot", "Lock", "Locked", "Type", "Job", "Flag", "Mark", "Tag", "Hot", "Check", "Extra", "Camp"})) return Badge;
      if (Named(o, {"Picture", "Banner", "Poster", "Big"})) return Banner;
      return Icon;
    case Kind::Button:
      return o.children.empty() && o.text.empty() && Named(o, {"Left", "Right", "Prev", "Next", "Last"}) ? Arrow : Button;
    case Kind::Toggle: return !o.group.empty() && o.style != "check" ? Tab : Check;
    case Kind::Slider:
    case Kind::Bar: return Bar;
    case Kind::Input: return Input;
    case Kind::Row: return Card;
    case Kind::List:
    case Kind::Scroll:
    case Kind::SceneBox: return Grower;
    case Kind::Blocker: return Cover;
    case Kind::Model: return Gone;
    default: return std::ranges::any_of(o.children, [](Ref child) { return PartOf(*child) != Gone; }) ? Block : Gone;
  }
}

class Arranger {
 public:
  explicit Arranger(Scrolled& scrolled) : scrolled(scrolled) {}
  Arranged Window(Ref window);

 private:
  using Refs = std::vector<Ref>;

  Block Control(Ref control, float width, float height = 0);
  Block Container(Ref container, float width, float height);
  Block Flow(const Refs& items, float width, float height, Align align = Align::Center);
  Block Side(Ref row, const Refs& items, float width, float height);
  Block CardOf(Ref card, const Refs& items, float width);
  Block ListOf(Ref list, float width, float height);
  Block Scrollable(Ref object, const Block& content, float height);

  Block Text(Ref label, float width, Align align, float size = 0);
  Block Texts(const Refs& labels, float width, Align align);
  Block Button(Ref button, float width, float height);
  Block Buttons(const Refs& buttons, float width);
  Block Tabs(const Refs& tabs, float width);
  Block CheckOf(Ref toggle, float width);
  Block Equal(const std::vector<Block>& cells, float width, int columns);
  Block Picture(Ref picture, Look look, float w, float h);
  void Corners(Block& block, const Refs& items, Rect rect);
  Refs Shown(Ref parent);

  Scrolled& scrolled;
  int depth = 0;
};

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

/// The controls that show, lowest depth first.
Arranger::Refs Arranger::Shown(Ref parent) {
  Refs shown;
  for (Ref child : parent->children)
    if (PartOf(*child) != Part::Gone) shown.push_back(child);
  std::ranges::stable_sort(shown, {}, [](Ref child) { return child->depth; });
  return shown;
}

Block Arranger::Text(Ref label, float width, Align align, float size) {
  const Object& o = *label;
  bool big = o.style == "big", logo = o.style == "logo";
  if (size == 0) size = logo ? 84 : big ? 36 : o.style == "small" ? 20 : kText;
  if (o.style == "left") align = Align::Left;
  if (o.style == "center") align = Align::Center;
  if (o.style == "right") align = Align::Right;
  Paragraph text = Fit(o.text, size, width, 0, big || logo || size > kText);
  Block block = Single(label, logo ? Look::Logo : Look::Text, width, text.height);
  block.strained = text.lines.size() > 1 || text.size < size * 0.9f;
  block.spots[0].align = align;
  block.spots[0].text = std::move(text);
  return block;
}

/// Cells of the same width, as many to a line as told, all lines in the middle.
Block Arranger::Equal(const std::vector<Block>& cells, float width, int columns) {
  Block block;
  block.w = width;
  columns = std::clamp(columns, 1, std::max(int(cells.size()), 1));
  for (std::size_t begin = 0; begin < cells.size(); begin += columns) {
    std::size_t end = std::min(begin + columns, cells.size());
    float high = 0, wide = -kGap;
    for (std::size_t i = begin; i < end; ++i) high = std::max(high, cells[i].h), wide += cells[i].w + kGap;
    float x = (width - wide) / 2;
    for (std::size_t i = begin; i < end; ++i) {
      block.Add(cells[i], x, block.h + (high - cells[i].h) / 2);
      x += cells[i].w + kGap;
    }
    block.h += high + (end < cells.size() ? kGap : 0);
  }
  return block;
}

/// Short texts stand in two columns, a caption that ends in a colon beside its value, the others below each other.
Block Arranger::Texts(const Refs& labels, float width, Align align) {
  std::vector<std::pair<Ref, Ref>> entries;
  for (Ref label : labels) {
    bool value = !entries.empty() && !entries.back().second && (entries.back().first->text.ends_with("：") || entries.back().first->text.ends_with(":"));
    if (value) entries.back().second = label;
    else entries.push_back({label, {}});
  }
  auto widthOf = [](Ref label) { return label ? TextWidth(label->text, false) * (label->style == "big" ? 36 : kText) : 0; };
  bool isShort = entries.size() > 1 && std::ranges::all_of(entries, [&](auto& entry) {
    return widthOf(entry.first) + widthOf(entry.second) < width / 2 - kGap && entry.first->style != "logo" && entry.first->style != "big";
  });
  int columns = isShort && entries.size() != 3 ? 2 : 1;
  float cell = (width - kGap * float(columns - 1)) / float(columns);
  std::vector<Block> cells;
  for (auto& [caption, value] : entries) {
    Align side = columns == 2 && align == Align::Center && entries.size() > 2 ? Align::Left : align;
    if (!value) {
      cells.push_back(Text(caption, cell, side));
      continue;
    }
    Block pair;
    float left = std::min(widthOf(caption) + 4, cell * 0.6f);
    float right = std::min(widthOf(value) + 4, cell - left - 8);
    float x = side == Align::Center ? (cell - left - right - 8) / 2 : 0;
    Block first = Text(caption, left, Align::Left), second = Text(value, cell - x - left - 8, Align::Left);
    first.spots[0].look = Look::Caption;
    pair.w = cell, pair.h = std::max(first.h, second.h);
    pair.Add(first, x, 0), pair.Add(second, x + left + 8, 0);
    cells.push_back(std::move(pair));
  }
  return Equal(cells, width, columns);
}

/// Signs in the corners of a card or a button: red dots at the right, marks at the left.
void Arranger::Corners(Block& block, const Refs& items, Rect rect) {
  int badges = 0;
  for (Ref item : items) {
    float size = std::clamp(std::min(rect.w, rect.h) * 0.36f, 22.f, 40.f);
    if (PartOf(*item) == Part::Dot) {
      block.spots.push_back(Put(item, Look::Dot, {rect.x + rect.w - size * 0.7f, rect.y - size * 0.2f, size, size}));
    } else if (PartOf(*item) == Part::Badge && (!IsPicture(*item) || HasPicture(*item))) {
      int corner = badges++ % 4;
      float x = corner == 0 || corner == 2 ? rect.x + 2 : rect.x + rect.w - size - 2;
      float y = corner < 2 ? rect.y + 2 : rect.y + rect.h - size - 2;
      block.spots.push_back(Put(item, Look::Badge, {x, y, size, size}));
    }
  }
}

Block Arranger::Picture(Ref picture, Look look, float w, float h) {
  Block block = Single(picture, look, w, h);
  Corners(block, Shown(picture), {0, 0, w, h});
  return block;
}

Block Arranger::Button(Ref button, float width, float height) {
  const Object& o = *button;
  std::string_view caption = CaptionOf(o);
  Refs inner = Shown(button);
  auto icon = std::ranges::find_if(inner, [](Ref child) { return PartOf(*child) == Part::Icon && HasPicture(*child); });
  Look look = caption.empty() ? Look::SignButton : o.style == "main" ? Look::MainButton : o.style == "quiet" ? Look::QuietButton : Look::Button;
  if (caption.empty()) width = std::min(width, height);
  Block block = Single(button, look, width, height);
  float left = 0;
  if (icon != inner.end()) {
    float size = height * (caption.empty() ? 0.8f : 0.62f);
    float x = caption.empty() ? (width - size) / 2 : 14;
    block.spots.push_back(Put(*icon, Look::Icon, {x, (height - size) / 2, size, size}));
    left = caption.empty() ? 0 : size;
  }
  if (!caption.empty()) {
    Paragraph text = Fit(caption, o.style == "main" ? 32 : 27, width - 28 - left, height - 8, true);
    block.strained = text.size < 24 || !text.fits;
    Ref source = button;
    if (o.text.empty())
      for (Ref child : inner)
        if (child->kind == Kind::Label) { source = child; break; }
    Spot spot = Put(source, Look::Caption, {14 + left, 0, width - 28 - left, height});
    spot.text = std::move(text);
    block.spots.push_back(std::move(spot));
  }
  Corners(block, inner, {0, 0, width, height});
  return block;
}

Block Arranger::Buttons(const Refs& buttons, float width) {
  float wanted = 0;
  bool signs = true;
  for (Ref button : buttons) {
    std::string_view caption = CaptionOf(*button);
    signs = signs && caption.empty();
    wanted = std::max(wanted, TextWidth(caption, true) * 27 + 56);
  }
  int count = int(buttons.size());
  wanted = signs ? kButton : std::clamp(wanted, 190.f, width);
  int columns = std::clamp(int((width + kGap) / (wanted + kGap)), 1, signs ? 8 : 3);
  int lines = (count + columns - 1) / columns;
  columns = (count + lines - 1) / lines;
  float cell = std::min((width - kGap * float(columns - 1)) / float(columns), signs ? kButton : columns == 1 ? 380.f : 290.f);
  std::vector<Block> cells;
  for (Ref button : buttons) cells.push_back(Button(button, cell, button->style == "main" ? kButton + 14 : kButton));
  return Equal(cells, width, columns);
}

Block Arranger::Tabs(const Refs& tabs, float width) {
  int count = int(tabs.size());
  int lines = (count + 4) / 5, columns = (count + lines - 1) / lines;
  float gap = 6, cell = (width - gap * float(columns - 1)) / float(columns), height = 62;
  Block block;
  block.w = width;
  for (int i = 0; i < count; ++i) {
    Ref tab = tabs[i];
    std::string_view caption = CaptionOf(*tab);
    Refs inner = Shown(tab);
    bool isCard = std::ranges::count_if(inner, [](Ref child) { return PartOf(*child) != Part::Dot && PartOf(*child) != Part::Cover && PartOf(*child) != Part::Badge; }) > 1;
    Block one;
    if (isCard) {
      one = CardOf(tab, inner, cell);
      one.spots.insert(one.spots.begin(), Put(tab, Look::Tab, {0, 0, cell, one.h}));
    } else {
      one = Single(tab, Look::Tab, cell, height);
      one.spots[0].text = Fit(caption, 26, cell - 20, height - 6, true);
      auto icon = std::ranges::find_if(inner, [](Ref child) { return PartOf(*child) == Part::Icon; });
      if (caption.empty() && icon != inner.end()) one.spots.push_back(Put(*icon, Look::Icon, {(cell - 46) / 2, 8, 46, 46}));
      Corners(one, inner, {0, 0, cell, height});
    }
    if (i % columns == 0 && i) block.h += gap;
    float y = i % columns ? block.h - one.h : block.h;
    block.Add(one, float(i % columns) * (cell + gap), std::max(y, 0.f));
    if (i % columns == 0) block.h += one.h;
  }
  return block;
}

Block Arranger::CheckOf(Ref toggle, float width) {
  constexpr float kBox = 44;
  std::string_view caption = CaptionOf(*toggle);
  Refs inner = Shown(toggle);
  if (std::ranges::any_of(inner, [](Ref child) { return child->kind == Kind::Texture || child->kind == Kind::Row; })) {
    Block card = CardOf(toggle, inner, std::min(width, 220.f));
    card.spots.insert(card.spots.begin(), Put(toggle, Look::Tab, {0, 0, card.w, card.h}));
    return card;
  }
  float wide = caption.empty() ? kBox : std::min(width, kBox + 12 + TextWidth(caption, false) * kText + 2);
  Block block = Single(toggle, Look::Check, wide, kBox);
  if (!caption.empty()) block.spots[0].text = Fit(caption, kText, wide - kBox - 10, kBox);
  Corners(block, inner, {0, 0, wide, kBox});
  return block;
}

/// A picture with its frame, marks and count, the name and all else below it.
Block Arranger::CardOf(Ref card, const Refs& items, float width) {
  Refs covers, selections, marks, texts, others;
  Ref icon;
  for (Ref item : items) {
    Part part = PartOf(*item);
    if (part == Part::Icon && !icon) icon = item;
    else if (part == Part::Cover) (IsSelection(*item) ? selections : covers).push_back(item);
    else if (part == Part::Badge || part == Part::Dot || part == Part::Icon) marks.push_back(item);
    else if (part == Part::Text) texts.push_back(item);
    else others.push_back(item);
  }
  Block block;
  block.w = width;
  float side = std::min(width - 8, 104.f);
  Rect rect{(width - side) / 2, 4, side, side};
  if (icon || !covers.empty()) {
    for (Ref cover : covers)
      if (Named(*cover, {"Bg", "BG", "Back", "Background"})) block.spots.push_back(Put(cover, Look::CellPlate, rect));
    if (icon) block.spots.push_back(Put(icon, Look::Icon, rect));
    for (Ref cover : covers)
      if (!Named(*cover, {"Bg", "BG", "Back", "Background"})) block.spots.push_back(Put(cover, Look::Frame, rect));
    block.h = side + 8;
  }
  for (Ref text : texts) {
    // Numbers stand on the picture, names below it.
    bool onPicture = block.h > 0 && Named(*text, {"Count", "Num", "Number", "Lv", "Level", "Star"}) && TextWidth(text->text, true) * 21 < side - 6;
    if (onPicture) {
      Spot number = Put(text, Look::Caption, {rect.x + 4, Named(*text, {"Lv", "Level", "Star"}) ? rect.y + 3 : rect.y + rect.h - 30, rect.w - 9, 27});
      number.text = Fit(text->text, 21, number.rect.w, 27, true);
      number.align = Named(*text, {"Lv", "Level", "Star"}) ? Align::Left : Align::Right;
      block.spots.push_back(std::move(number));
    } else {
      Block line = Text(text, width - 4, Align::Center, 21);
      block.Add(line, 2, block.h);
      block.h += line.h + 2;
    }
  }
  if (!others.empty()) {
    Block rest = Flow(others, width - 8, 0);
    block.Add(rest, 4, block.h + 4);
    block.h += rest.h + 8;
  }
  for (Ref selection : selections) block.spots.insert(block.spots.begin(), Put(selection, Look::Selected, {-6, -6, width + 12, block.h + 12}));
  Corners(block, marks, icon ? rect : Rect{0, 0, width, std::max(block.h, 30.f)});
  (void)card;
  return block;
}

/// A line of a list: pictures at the left, texts in the middle, buttons at the right.
Block Arranger::Side(Ref row, const Refs& items, float width, float height) {
  Refs left, middle, right, corners, covers;
  bool textSeen = false;
  for (Ref item : items) {
    Part part = PartOf(*item);
    textSeen = textSeen || part == Part::Text || part == Part::Block;
    if (part == Part::Cover) covers.push_back(item);
    else if (part == Part::Dot) corners.push_back(item);
    else if (part == Part::Badge || part == Part::Button || part == Part::Check || part == Part::Arrow) right.push_back(item);
    else if ((part == Part::Icon || part == Part::Card) && left.size() < 1 && (!textSeen || part == Part::Icon)) left.push_back(item);
    else middle.push_back(item);
  }
  std::vector<Block> leftBlocks, rightBlocks;
  float leftWidth = 0, rightWidth = 0, high = 0;
  for (Ref item : left) {
    Block block = PartOf(*item) == Part::Card ? Control(item, 112) : Picture(item, Look::Icon, middle.size() > 1 ? kIcon - 12 : 54, middle.size() > 1 ? kIcon - 12 : 54);
    leftWidth += block.w + kGap, high = std::max(high, block.h);
    leftBlocks.push_back(std::move(block));
  }
  for (Ref item : right) {
    Block block;
    if (PartOf(*item) == Part::Badge) block = Single(item, Look::Stamp, 58, 46);
    else if (PartOf(*item) == Part::Check) block = CheckOf(item, width * 0.4f);
    else block = Button(item, std::clamp(TextWidth(CaptionOf(*item), true) * 25 + 40, 130.f, width * 0.36f), 58);
    rightWidth = std::max(rightWidth, block.w + kGap);
    rightBlocks.push_back(std::move(block));
  }
  // Two of them stand beside each other where there is room, more below each other.
  float rightHeight = 0, rightSum = 0;
  for (const Block& block : rightBlocks) rightHeight += block.h + 8, rightSum += block.w + kGap;
  bool beside = rightBlocks.size() == 1 || rightSum < width * 0.42f;
  if (beside) rightWidth = rightSum, rightHeight = rightBlocks.empty() ? 0 : std::ranges::max(rightBlocks, {}, &Block::h).h;
  high = std::max(high, rightHeight);

  bool alone = left.empty() && right.empty();
  Block center = Flow(middle, std::max(width - leftWidth - rightWidth, 60.f), 0, alone && middle.size() < 2 ? Align::Center : Align::Left);
  high = std::max({high, center.h, height});

  Block block;
  block.w = width, block.h = high;
  for (Ref cover : covers) block.spots.push_back(Put(cover, IsSelection(*cover) ? Look::Selected : Look::Nothing, {-10, -8, width + 20, high + 16}));
  float x = 0;
  for (const Block& one : leftBlocks) block.Add(one, x, (high - one.h) / 2), x += one.w + kGap;
  block.Add(center, leftWidth, (high - center.h) / 2);
  float y = (high - rightHeight) / 2;
  x = width - rightWidth + kGap;
  for (const Block& one : rightBlocks) {
    block.Add(one, beside ? x : width - one.w, beside ? (high - one.h) / 2 : y);
    x += one.w + kGap, y += one.h + 8;
  }
  Corners(block, corners, {0, 0, width, high});
  (void)row;
  return block;
}

Block Arranger::Scrollable(Ref object, const Block& content, float height) {
  Scrolling& scrolling = scrolled[object];
  scrolling.most = std::max(content.h - height, 0.f);
  scrolling.room = height;
  scrolling.offset = std::clamp(scrolling.offset, 0.f, scrolling.most);
  Block block;
  block.w = content.w, block.h = height, block.grows = true, block.strained = content.strained;
  block.Add(content, 0, -scrolling.offset);
  block.ClipTo({0, 0, content.w, height});
  block.spots.insert(block.spots.begin(), Put(object, Look::Nothing, {0, 0, content.w, height}));
  return block;
}

Block Arranger::ListOf(Ref list, float width, float height) {
  const Object& o = *list;
  int columns = std::max(o.columns, 1);
  bool sideways = columns == 1 && (o.style == "tabs" || o.style == "strip" || Named(o, {"Tab", "Tabs"}));
  Refs cells;
  for (Ref child : o.children)
    if (child->active && child->dataIndex >= 0) cells.push_back(child);
  Refs samples = cells.empty() && o.row ? Refs{o.row} : cells;

  float gap = 10, pad = columns > 1 ? 6 : 14;
  float cell = (width - gap * float(columns - 1)) / float(columns);
  if (sideways) cell = std::clamp(width / std::clamp(float(cells.size()), 1.f, 4.5f) - 6, 110.f, 300.f);
  std::vector<Block> blocks;
  float line = sideways ? 50 : columns > 1 ? 60 : 64;
  for (Ref sample : samples) {
    blocks.push_back(Container(sample, cell - 2 * pad, 0));
    line = std::max(line, blocks.back().h + 2 * pad);
  }
  int lines = (int(cells.size()) + columns - 1) / columns;
  Scrolling& scrolling = scrolled[list];
  scrolling.sideways = sideways;
  scrolling.line = (sideways ? cell : line) + gap;

  Block block;
  block.w = width;
  block.grows = !sideways;
  block.h = sideways ? line : height > 0 ? height : std::max(float(std::clamp(lines, 2, std::max(o.visible, 2))) * (line + gap) - gap, 120.f);
  scrolling.room = sideways ? width : block.h;
  scrolling.most = std::max(float(sideways ? int(cells.size()) : lines) * scrolling.line - gap - scrolling.room, 0.f);
  scrolling.offset = std::clamp(scrolling.offset, 0.f, std::max(scrolling.most, 0.f));
  for (std::size_t i = 0; i < cells.size(); ++i) {
    float x = sideways ? float(i) * scrolling.line - scrolling.offset : float(i % columns) * (cell + gap);
    float y = sideways ? 0 : float(i / columns) * scrolling.line - scrolling.offset;
    if (x > width || y > block.h || x + cell < 0 || y + line < 0) continue;
    block.spots.push_back(Put(cells[i], columns > 1 ? Look::CellPlate : Look::RowPlate, {x, y, cell, line}));
    block.Add(blocks[i], x + pad, y + (line - blocks[i].h) / 2);
  }
  block.ClipTo({0, 0, width, block.h});
  block.spots.insert(block.spots.begin(), Put(list, Look::Nothing, {0, 0, width, block.h}));
  return block;
}

/// Whatever holds others: a row, a card, a group. It is laid out by its width and by what lies in it.
Block Arranger::Container(Ref container, float width, float height) {
  Refs items = Shown(container);
  auto has = [&](Part part) { return std::ranges::any_of(items, [&](Ref item) { return PartOf(*item) == part; }); };
  bool isRow = container->kind == Kind::Row || container->style == "row";
  bool flat = !has(Part::Grower) && !has(Part::Tab) && container->style != "column";
  if (flat && isRow && width >= 260) return Side(container, items, width, height);
  if (flat && width < 260 && (has(Part::Icon) || has(Part::Cover))) return CardOf(container, items, width);
  return Flow(items, width, height);
}

Block Arranger::Control(Ref control, float width, float height) {
  const Object& o = *control;
  switch (PartOf(o)) {
    case Part::Text: return Text(control, width, Align::Center);
    case Part::Icon: return Picture(control, Look::Icon, kIcon, kIcon);
    case Part::Banner: return Picture(control, Look::Banner, width, std::min(width * 0.42f, 260.f));
    case Part::Badge: return Picture(control, Look::Stamp, 58, 46);
    case Part::Button:
    case Part::Arrow: return Button(control, width, kButton);
    case Part::Check: return CheckOf(control, width);
    case Part::Tab: return Tabs({control}, width);
    case Part::Bar: return Single(control, o.kind == Kind::Bar ? Look::Bar : Look::Slider, width, kBarHeight);
    case Part::Input: {
      Block block = Single(control, Look::Input, width, 64);
      block.spots[0].text = Fit(o.text, kText, width - 32, 60);
      return block;
    }
    case Part::Card: {
      Refs items = Shown(control);
      bool isSmall = std::ranges::any_of(items, [](Ref item) { return PartOf(*item) == Part::Icon || PartOf(*item) == Part::Cover; }) &&
                     std::ranges::none_of(items, [](Ref item) { return PartOf(*item) == Part::Button || PartOf(*item) == Part::Grower || PartOf(*item) == Part::Card; });
      Block block = isSmall ? CardOf(control, items, std::min(width, 112.f)) : Container(control, width, height);
      block.spots.insert(block.spots.begin(), Put(control, Look::Nothing, {0, 0, block.w, block.h}));
      return block;
    }
    case Part::Grower:
      if (o.kind == Kind::List) return ListOf(control, width, height);
      if (o.kind == Kind::Scroll) {
        Block content = Flow(Shown(control), width, 0);
        return Scrollable(control, content, height > 0 ? height : std::min(content.h, 420.f));
      } else {
        Block box = Single(control, Look::Scene, width, height > 0 ? height : 260);
        box.grows = true;
        return box;
      }
    default: {
      bool framed = o.kind == Kind::Panel;
      float pad = framed ? 16 : 0;
      Block inner = Container(control, width - 2 * pad, height > 0 ? height - 2 * pad : 0);
      Block block = Single(control, framed ? Look::Panel : Look::Nothing, width, inner.h + 2 * pad);
      block.grows = inner.grows;
      block.Add(inner, pad, pad);
      return block;
    }
  }
}

/// The kinds of what lies in a control: groups of one pattern stand beside each other.
std::string PatternOf(Ref control) {
  std::string pattern(1, char('a' + int(control->kind)));
  for (Ref child : control->children) pattern += char('a' + int(child->kind));
  return pattern;
}

/// Lines below each other; what is alike and small shares a line. What can grow takes the height that is left.
Block Arranger::Flow(const Refs& items, float width, float height, Align align) {
  struct Line {
    Block block;
    Ref grower;  ///< alone in its line
  };
  std::vector<Line> lines;
  Refs corners, covers, arrows;

  auto run = [&](std::size_t begin, auto&& belongs) {
    std::size_t end = begin;
    while (end < items.size() && belongs(items[end])) ++end;
    return Refs(items.begin() + long(begin), items.begin() + long(end));
  };
  auto is = [](Part part) { return [part](Ref item) { return PartOf(*item) == part; }; };

  for (std::size_t i = 0; i < items.size();) {
    Ref item = items[i];
    Part part = PartOf(*item);
    Refs taken{item};
    if (item->place) {
      ++i;
      continue;
    }
    switch (part) {
      case Part::Cover: covers.push_back(item); break;
      case Part::Dot: corners.push_back(item); break;
      case Part::Arrow: arrows.push_back(item); break;
      case Part::Tab:
        taken = run(i, [&](Ref other) { return PartOf(*other) == Part::Tab && other->group == item->group; });
        lines.push_back({Tabs(taken, width), {}});
        break;
      case Part::Button:
        taken = run(i, is(Part::Button));
        lines.push_back({Buttons(taken, width), {}});
        break;
      case Part::Text:
        taken = run(i, is(Part::Text));
        if (taken.size() > 1 && taken[0]->style == "big") taken = {item};
        if (item->style == "logo") {
          taken = {item};
          lines.push_back({Text(item, width, Align::Center), item});
          lines.back().block.grows = true;
        } else {
          lines.push_back({Texts(taken, width, align), {}});
        }
        break;
      case Part::Icon: {
        Refs texts = run(i + 1, is(Part::Text));
        if (texts.size() == 1) {
          // Pairs of a small picture and its value, such as the player's money, share a line.
          std::vector<Block> pairs;
          float wide = 0;
          taken.clear();
          while (i + taken.size() + 1 < items.size()) {
            Ref icon = items[i + taken.size()], text = items[i + taken.size() + 1];
            std::size_t after = i + taken.size() + 2;
            if (PartOf(*icon) != Part::Icon || PartOf(*text) != Part::Text || (after < items.size() && PartOf(*items[after]) == Part::Text)) break;
            Block pair;
            float textWidth = std::min(TextWidth(text->text, false) * kText + 4, width - 54);
            Block words = Text(text, textWidth, Align::Left);
            pair.w = textWidth + 54, pair.h = std::max(words.h, 46.f);
            pair.Add(Picture(icon, Look::Icon, 46, 46), 0, (pair.h - 46) / 2);
            pair.Add(words, 54, (pair.h - words.h) / 2);
            wide = std::max(wide, pair.w);
            pairs.push_back(std::move(pair));
            taken.insert(taken.end(), {icon, text});
          }
          lines.push_back({Equal(pairs, width, int((width + kGap) / (wide + kGap))), {}});
        } else if (!texts.empty()) {
          taken.insert(taken.end(), texts.begin(), texts.end());
          lines.push_back({Side(item, taken, width, 0), {}});
        } else {
          taken = run(i, is(Part::Icon));
          std::vector<Block> icons;
          for (Ref icon : taken) icons.push_back(Picture(icon, Look::Icon, kIcon, kIcon));
          lines.push_back({Equal(icons, width, int((width + kGap) / (kIcon + kGap))), {}});
        }
        break;
      }
      case Part::Bar: {
        Block bar = Control(item, width);
        Ref next = i + 1 < items.size() ? items[i + 1] : Ref();
        if (next && PartOf(*next) == Part::Text && TextWidth(next->text, true) * 20 < width * 0.8f) {
          Spot number = Put(next, Look::Caption, bar.spots[0].rect);
          number.text = Fit(next->text, 20, width - 20, kBarHeight, true);
          bar.spots.push_back(std::move(number));
          taken.push_back(next);
        }
        lines.push_back({std::move(bar), {}});
        break;
      }
      case Part::Check:
      case Part::Badge: {
        taken = run(i, is(part));
        std::vector<Block> cells;
        for (Ref one : taken) cells.push_back(Control(one, width));
        Ref next = i + 1 < items.size() ? items[i + 1] : Ref();
        if (part == Part::Check && taken.size() == 1 && CaptionOf(*item).empty() && next && PartOf(*next) == Part::Text) {
          cells.push_back(Text(next, std::min(TextWidth(next->text, false) * kText + 4, width - 60), Align::Left));
          taken.push_back(next);
        }
        float wide = std::ranges::max(cells, {}, &Block::w).w;
        lines.push_back({Equal(cells, width, std::max(int((width + kGap) / (wide + kGap)), part == Part::Check && cells.size() == 2 ? 2 : 1)), {}});
        break;
      }
      case Part::Input: {
        Ref next = i + 1 < items.size() ? items[i + 1] : Ref();
        if (next && PartOf(*next) == Part::Button) {
          Block button = Button(next, 170, 64);
          Block line;
          line.w = width, line.h = 64;
          line.Add(Control(item, width - button.w - kGap), 0, 0);
          line.Add(button, width - button.w, 0);
          lines.push_back({std::move(line), {}});
          taken.push_back(next);
        } else {
          lines.push_back({Control(item, width), {}});
        }
        break;
      }
      case Part::Card:
      case Part::Block: {
        std::string pattern = PatternOf(item);
        taken = run(i, [&](Ref other) { return PartOf(*other) == part && PatternOf(other) == pattern; });
        int columns = part == Part::Card ? std::min(int(taken.size()), 5) : std::min(int(taken.size()), 4);
        std::vector<Block> cells;
        for (;; --columns) {
          cells.clear();
          float cell = (width - kGap * float(columns - 1)) / float(columns);
          for (Ref one : taken) cells.push_back(Control(one, cell));
          if (columns == 1 || std::ranges::none_of(cells, [](const Block& block) { return block.strained || block.grows; })) break;
        }
        bool grows = taken.size() == 1 && cells[0].grows;
        lines.push_back({Equal(cells, width, columns), grows ? item : Ref()});
        lines.back().block.grows = grows;
        break;
      }
      case Part::Grower: {
        Block block = Control(item, width);
        bool grows = block.grows;
        lines.push_back({std::move(block), grows ? item : Ref()});
        break;
      }
      default: lines.push_back({Control(item, width), {}});
    }
    i += taken.size();
  }

  // What is left of the height goes to those that can use it.
  Block result;
  result.w = width;
  float natural = -kGap;
  int growers = 0;
  for (const Line& line : lines) natural += line.block.h + kGap, growers += bool(line.grower);
  float spare = height > 0 ? height - natural : 0;
  float edge = arrows.empty() ? 0 : 58;
  for (Line& line : lines) {
    if (line.grower && height > 0 && PartOf(*line.grower) != Part::Text) {
      float inner = width - 2 * edge;
      line.block = Control(line.grower, inner, std::max(line.block.h + spare / float(growers), 100.f));
      if (edge > 0) {
        Block between;
        between.w = width, between.h = line.block.h;
        between.Add(line.block, edge, 0);
        for (std::size_t i = 0; i < arrows.size(); ++i)
          between.spots.push_back(Put(arrows[i], Look::SignButton, {i % 2 ? width - 50 : 0, between.h / 2 - 25 + float(i / 2) * 60, 50, 50}));
        line.block = std::move(between);
        edge = 0, arrows.clear();
      }
    } else if (line.grower && height > 0) {
      float more = std::max(spare / float(growers), 0.f);
      line.block.h += more;
      for (Spot& spot : line.block.spots) spot.rect.y += more * 0.4f;
    }
  }
  if (!arrows.empty()) lines.push_back({Buttons(arrows, width), {}});
  for (Ref cover : covers) result.spots.push_back(Put(cover, Look::Nothing, {}));
  for (const Line& line : lines) {
    if (line.block.h <= 0) continue;
    if (result.h > 0) result.h += kGap;
    result.Add(line.block, 0, result.h);
    result.h += line.block.h;
    result.grows = result.grows || line.grower;
  }
  for (Spot& spot : result.spots)
    if (std::ranges::find(covers, spot.object) != covers.end()) spot.rect = {0, 0, width, result.h};
  Corners(result, corners, {0, 0, width, result.h});
  for (Ref item : items)
    if (const Place& place = item->place) {
      Block placed = Control(item, place.width, place.height);
      for (Spot& spot : placed.spots)
        if (spot.object == item) spot.rect.w = place.width, spot.rect.h = place.height;
      result.Add(placed, place.x + item->position.x, place.y - item->position.y);
    }
  return result;
}

Arranged Arranger::Window(Ref window) {
  Arranged result;
  Block all;
  Refs items = Shown(window), body, footer;
  Ref title, close;
  for (Ref item : items) {
    if (PartOf(*item) == Part::Title) title = item;
    else if (PartOf(*item) == Part::Close) close = item;
    else if (PartOf(*item) == Part::Button && !item->place) footer.push_back(item);
    else body.push_back(item);
  }
  constexpr float kBoxWidth = 632, kPad = 26, kHeader = 92;
  const std::string& style = window->style;
  float header = title || close ? kHeader : 0;
  bool hud = style == "hud", strip = style == "strip";

  Block content = Flow(body, kBoxWidth - 2 * kPad, 0);
  Block buttons = footer.empty() ? Block() : Buttons(footer, kBoxWidth - 2 * kPad);
  float natural = header + content.h + buttons.h + 2 * kPad + (buttons.h > 0 ? kGap : 0);
  bool page = !hud && !strip && style != "popup" && style != "tips" && (style == "page" || content.grows || natural > 1000);

  Rect box;
  float pad = page ? 20 : kPad;
  if (page || hud) box = {0, 0, kWidth, kHeight};
  else if (strip) box = {30, 150, kWidth - 60, content.h + buttons.h + 24}, pad = 12;
  else box = {(kWidth - kBoxWidth) / 2, 0, kBoxWidth, std::min(natural, kHeight - 100)}, box.y = (kHeight - box.h) / 2;

  if (!page && !hud && !strip && style != "tips") all.spots.push_back(Put(window, Look::Dim, {0, 0, kWidth, kHeight}));
  all.spots.push_back(Put(window, page ? Look::Page : hud ? Look::Nothing : strip ? Look::Strip : Look::Popup, box));
  if (header > 0) {
    all.spots.push_back(Put(window, Look::Header, {box.x, box.y, box.w, header}));
    if (title) {
      Spot spot = Put(title, Look::Title, {box.x + 90, box.y + 8, box.w - 180, header - 18});
      spot.text = Fit(title->text, 38, spot.rect.w, spot.rect.h, true);
      all.spots.push_back(std::move(spot));
    }
    if (close) all.spots.push_back(Put(close, Look::Close, {box.x + box.w - 76, box.y + 12, 62, 62}));
  }
  float width = box.w - 2 * pad;
  if (!footer.empty()) {
    buttons = Buttons(footer, width);
    all.Add(buttons, box.x + pad, box.y + box.h - buttons.h - pad);
  }
  float top = header > 0 ? header + 8 : pad;
  float room = box.h - top - pad - (buttons.h > 0 ? buttons.h + kGap : 0);
  content = Flow(body, width, page || hud ? room : 0);
  if (content.h > room + 1) content = Scrollable(window, content, room);
  all.Add(content, box.x + pad, box.y + top);
  result.spots = std::move(all.spots);
  result.full = page;
  return result;
}

}  // namespace

Arranged Arrange(Ref window, Scrolled& scrolled) { return Arranger(scrolled).Window(window); }

}  // namespace View
