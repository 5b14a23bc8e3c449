// How blocks are put together.
#include <algorithm>

#include "view/arranger.h"

namespace View {

void Block::Add(const Block& other, float x, float y) {
  for (Spot spot : other.spots) {
    spot.rect.x += x, spot.rect.y += y;
    if (spot.clip != kScreen) spot.clip.x += x, spot.clip.y += y;
    spots.push_back(std::move(spot));
  }
  strained = strained || other.strained;
}

void Block::Below(const Block& next, float gap, float x) {
  if (next.h <= 0) return;
  if (h > 0) h += gap;
  Add(next, x, h);
  h += next.h;
}

void Block::ClipTo(Rect area) {
  for (Spot& spot : spots) spot.clip = spot.clip == kScreen ? area : spot.clip.Common(area);
  std::erase_if(spots, [](const Spot& spot) { return !spot.rect.Meets(spot.clip); });
}

Spot Put(Ref object, Look look, Rect rect) {
  Spot spot;
  spot.object = object, spot.look = look, spot.rect = rect;
  return spot;
}

void WithRims(std::vector<Spot>& spots) {
  for (Spot& spot : spots)
    if (spot.look >= Look::Text && spot.look <= Look::Value) spot.look = Look::Number;
}

Spot Write(Ref object, Look look, Rect rect, std::string_view text, float size, Align align, bool bold) {
  Spot spot = Put(object, look, rect);
  spot.text = Fit(text, size, rect.w, rect.h, bold);
  spot.align = align;
  return spot;
}

Rect PlaceOfLetters(const Spot& spot) {
  const bool isBelowSign =
      spot.look == Look::Tool || spot.look == Look::Building || spot.look == Look::EdgeTab;
  const float spare = spot.rect.h - spot.text.height;
  float left = spot.rect.x + spot.rect.w;
  for (const TextLine& line : spot.text.lines) left = std::min(left, StartOf(line, spot.rect, spot.align));
  return {left, spot.rect.y + (isBelowSign ? spare : spare / 2), spot.text.width, spot.text.height};
}

Block Single(Ref object, Look look, float w, float h) {
  Block block{w, h};
  block.spots.push_back(Put(object, look, {0, 0, w, h}));
  return block;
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
  Block all{width};
  for (auto cell = cells.begin(); cell < cells.end();) {
    auto end = cell + std::min<long>(std::max(columns, 1), cells.end() - cell);
    Block line = Beside({cell, end}, gap, true);
    all.Below(line, gap, (width - line.w) / 2);
    cell = end;
  }
  return all;
}

Block Pack(const Blocks& blocks, float width, Align align, float gap) {
  // Several lines are easier to read in a few columns than in many.
  const int count = int(blocks.size());
  for (int columns = count; columns > 0; columns = columns == count ? std::min(count - 1, 4) : columns - 1) {
    if (columns + 1 == count && columns > 1 && columns < 4) continue;  // one would stand alone
    std::vector<float> widths(columns);
    for (int i = 0; i < count; ++i) widths[i % columns] = std::max(widths[i % columns], blocks[i].w);
    float used = gap * float(columns - 1);
    for (float one : widths) used += one;
    if (used > width + 0.5f && columns > 1) continue;
    Block all{width};
    all.strained = columns < count;
    for (int begin = 0; begin < count; begin += columns) {
      Blocks cells(blocks.begin() + begin, blocks.begin() + std::min(begin + columns, count));
      for (std::size_t i = 0; i < cells.size() && columns > 1; ++i) cells[i].w = widths[i];
      Block line = Beside(cells, gap);
      float spare = width - (columns > 1 ? used : line.w);
      all.Below(line, 8, align == Align::Left ? 0 : align == Align::Right ? spare : spare / 2);
    }
    return all;
  }
  return {};
}

}  // namespace View
