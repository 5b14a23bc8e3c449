/*
 * Paints into one buffer of 32-bit pixels whose colours are multiplied by their alpha. The
 * constructor sizes and clears the buffer that the caller lends; the painting methods then work
 * out a colour and how much of a pixel it covers, and lay the result over what is there. Trim
 * scales pixels down outside a box. Finish divides the alpha out again and so has to come last:
 * painting after it would mix the two kinds of colour.
 */
#include "view/picture.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <vector>

#include "view/letters.h"

namespace View {

using glm::vec2;

namespace {

// Folds the point into one quarter of the box. Outside, the length of the positive part counts,
// inside the larger of the two negative ones. With half (10, 10) and radius 2 the point (12, 0)
// gives q = (4, -8), so 4 - 2 = 2.
float BoxDistance(vec2 point, vec2 half, float radius) {
  vec2 q = glm::abs(point) - half + radius;
  return glm::length(glm::max(q, 0.f)) + std::min(std::max(q.x, q.y), 0.f) - radius;
}

// A ramp as wide as `soft`, centred on the rim: 0.5 at distance 0, full at -soft / 2 and nothing
// from soft / 2 on.
float Cover(float distance, float soft) { return std::clamp(0.5f - distance / soft, 0.f, 1.f); }

glm::vec4 Covering(Color color, float cover) {
  float alpha = color.a * cover;
  return {glm::vec3(color) * alpha, alpha};
}

std::uint32_t Packed(glm::vec4 pixel) {
  auto byte = [](float part) { return std::uint32_t(std::min(part, 1.f) * 255 + 0.5f); };
  return byte(pixel.a) << 24 | byte(pixel.r) << 16 | byte(pixel.g) << 8 | byte(pixel.b);
}

/// A pixel laid over another one, two of its four bytes at once.
std::uint32_t Over(std::uint32_t above, std::uint32_t below) {
  // Runs from 256 for a clear pixel to 0 for an opaque one, so that the shift by 8 can stand for
  // the division. The extra alpha >> 7 makes 255 reach exactly 0.
  std::uint32_t alpha = above >> 24, rest = 256 - alpha - (alpha >> 7);
  return above + (((below & 0xFF00FF) * rest >> 8) & 0xFF00FF) +
         (((below >> 8 & 0xFF00FF) * rest) & 0xFF00FF00);
}

}  // namespace

// Without an overlap the width or height becomes 0, never negative; Meets relies on that.
Rect Rect::Common(const Rect& other) const {
  float left = std::max(x, other.x), top = std::max(y, other.y);
  return {left, top, std::max(std::min(x + w, other.x + other.w) - left, 0.f),
          std::max(std::min(y + h, other.y + other.h) - top, 0.f)};
}

Picture::Picture(std::vector<std::uint32_t>& paper, int width, int height)
    : width(width), height(height), pixels(paper) {
  // Clears old contents too. Only a reference is kept, so the vector must outlive the picture.
  pixels.assign(std::size_t(width) * std::size_t(height), 0);
}

void Picture::Paint(const Distance& shape, Color top, Color bottom, float grow, float soft, Rect bounds) {
  if (bounds == Rect()) bounds = {0, 0, float(width), float(height)};
  float more = std::max(grow, 0.f) + soft, half = soft / 2;
  int left = std::max(int(bounds.x - more), 0),
      right = std::min(int(std::ceil(bounds.x + bounds.w + more)), width);
  int end = std::min(int(std::ceil(bounds.y + bounds.h + more)), height);
  for (int y = std::max(int(bounds.y - more), 0); y < end; ++y) {
    Color color = glm::mix(top, bottom, std::clamp((float(y) - bounds.y) / bounds.h, 0.f, 1.f));
    std::uint32_t *line = Line(y), whole = Packed(Covering(color, 1));
    for (int x = left; x < right;) {
      float distance = shape({x + 0.5f, y + 0.5f}) - grow;
      // The distance says how many pixels to the right surely lie on the same side of the rim. At
      // 7.3 with soft 1 that is int(6.8) + 1 = 7 pixels handled at once. It is at least 1, so the
      // loop moves on. Pixels outside are skipped unpainted.
      int same = std::min(int(std::max(std::abs(distance) - half, 0.f)) + 1, right - x);
      if (distance > -half && distance < half)
        line[x] = Over(Packed(Covering(color, Cover(distance, soft))), line[x]);
      else if (distance < 0)
        for (int i = x; i < x + same; ++i) line[i] = Over(whole, line[i]);
      x += same;
    }
  }
}

void Picture::Fill(const std::function<Color(vec2)>& colorAt, int from) {
  for (int y = std::max(from, 0); y < height; ++y)
    for (int x = 0; x < width; ++x)
      Line(y)[x] = Over(Packed(Covering(colorAt({x + 0.5f, y + 0.5f}), 1)), Line(y)[x]);
}

void Picture::FillSoftly(const std::function<Color(vec2)>& colorAt) {
  constexpr int kStep = 4;
  // One point more than the width needs, for the mix towards the right: width 10 asks at 0, 4, 8
  // and 12.
  std::vector<glm::vec4> above(width / kStep + 2), below(above.size());
  for (int top = 0; top < height; top += kStep) {
    auto ask = [&](std::vector<glm::vec4>& line, int y) {
      for (std::size_t i = 0; i < line.size(); ++i) line[i] = Covering(colorAt(vec2(i * kStep, y)), 1);
    };
    if (top == 0) ask(above, 0);
    ask(below, top + kStep);
    for (int y = top; y < std::min(top + kStep, height); ++y) {
      float down = float(y - top) / kStep;
      for (int x = 0; x < width; x += kStep) {
        glm::vec4 color = glm::mix(above[x / kStep], below[x / kStep], down);
        glm::vec4 change =
            (glm::mix(above[x / kStep + 1], below[x / kStep + 1], down) - color) / float(kStep);
        for (int i = x; i < std::min(x + kStep, width); ++i, color += change)
          Line(y)[i] = Over(Packed(color), Line(y)[i]);
      }
    }
    // The lower row of points serves as the upper one of the next strip, so only the first strip
    // asks for both.
    std::swap(above, below);
  }
}

void Picture::PaintBox(Rect box, const BoxLook& look) {
  vec2 middle = box.Center(), half(box.w / 2, box.h / 2);
  float radius = std::min({look.radius, half.x, half.y});
  constexpr float kLit = 3;  // width of the light along the rim
  // Between these columns a line has one colour, which is worked out once, at the middle. If the
  // box is too narrow, from >= to and each pixel is asked for.
  int from = int(box.x) + look.Side(), to = int(box.x + box.w) - look.Side();
  for (int y = 0; y < height; ++y) {
    float down = std::clamp((y + 0.5f - box.y) / box.h, 0.f, 1.f);
    float light = std::clamp(1 - (y + 0.5f - box.y - look.edge) / (box.h * 0.5f), 0.f, 1.f) * look.gloss;
    Color edge = glm::mix(look.edgeTop, look.edgeBottom, down),
          filling = glm::mix(look.top, look.bottom, down);
    auto lit = [&](float by) { return glm::mix(filling, Color(1, 1, 1, filling.a), by * light); };
    const std::uint32_t inside = Packed(Covering(lit(0.12f), 1));
    auto at = [&](float x) {
      vec2 point = vec2(x, y + 0.5f) - middle;
      float distance = BoxDistance(point, half, radius);
      if (distance < -look.edge - kLit) return inside;
      glm::vec4 pixel(0);
      float outer = Cover(distance, 1), inner = Cover(distance + look.edge, 1);
      // The shadow falls a little lower than the box and is painted only where the box doesn't
      // fully cover the pixel.
      if (look.shadow > 0 && outer < 1) {
        float away = BoxDistance(point - vec2(0, look.shadow * 0.3f), half, radius);
        float strength = std::clamp(1 - (away + look.shadow * 0.2f) / look.shadow, 0.f, 1.f);
        pixel = Covering({0, 0.01, 0.05, 0.5}, strength * strength * (1 - outer));
      }
      // Rim and filling share the pixels between them.
      if (outer > inner) pixel = Covering(edge, outer - inner) + pixel * (1 - edge.a * (outer - inner));
      // Strongest 1.5 pixels inside the inner side of the rim and gone at 0 and 3.
      float rim = std::clamp(1 - std::abs(-distance - look.edge - kLit / 2) / (kLit / 2), 0.f, 1.f);
      if (inner > 0) pixel += Covering(lit(0.12f + 0.5f * rim), inner);
      return Packed(pixel);
    };
    std::uint32_t *line = Line(y), between = from < to ? at(middle.x) : 0;
    for (int x = 0; x < width; ++x) line[x] = Over(x >= from && x < to ? between : at(x + 0.5f), line[x]);
  }
}

/// The light runs over the middle of a letter, where the strokes are.
void Picture::PaintLetter(const Glyph& letter, int left, int top, Color upper, Color lower) {
  // Starts inside the letter where it sticks out above the picture: with top = -5 the first line
  // is 5.
  for (int y = std::max(-top, 0); y < std::min(letter.height, height - top); ++y) {
    Color color = glm::mix(upper, lower, std::clamp((float(y) / float(letter.height) - 0.25f) * 2, 0.f, 1.f));
    for (int x = std::max(-left, 0); x < std::min(letter.width, width - left); ++x)
      if (std::uint8_t cover = letter.cover[std::size_t(y * letter.width + x)]) {
        std::uint32_t& pixel = Line(top + y)[left + x];
        pixel = Over(Packed(Covering(color, float(cover) / 255)), pixel);
      }
  }
}

void Picture::Trim(Rect box, float radius) {
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      float cover =
          Cover(BoxDistance(vec2(x + 0.5f, y + 0.5f) - box.Center(), {box.w / 2, box.h / 2}, radius), 1);
      if (cover >= 1) continue;
      // All four bytes shrink alike, because the colours are multiplied by the alpha. Cover is
      // below 1 here, so part stays below 256.
      std::uint32_t &pixel = Line(y)[x], part = std::uint32_t(cover * 256);
      pixel = ((pixel & 0xFF00FF) * part >> 8 & 0xFF00FF) | ((pixel >> 8 & 0xFF00FF) * part & 0xFF00FF00);
    }
}

void Picture::Finish() {
  for (std::uint32_t& pixel : pixels) {
    std::uint32_t alpha = pixel >> 24;
    // Clear pixels would divide by zero, and opaque ones are right already.
    if (alpha == 0 || alpha == 255) continue;
    // 255 / alpha with 16 bits after the point. For alpha 128 it is 130560, and a part of 64
    // becomes (64 * 130560 + 0x8000) >> 16 = 128.
    std::uint32_t more = 0xFF0000 / alpha;
    auto part = [&](int shift) {
      return std::min(((pixel >> shift & 255) * more + 0x8000) >> 16, 255u) << shift;
    };
    pixel = alpha << 24 | part(16) | part(8) | part(0);
  }
}

}  // namespace View
