#include "view/canvas.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "view/letters.h"

namespace View {

using glm::vec2;

namespace {

/// Bytes of a value, as a part of the name under which a texture is kept.
template <class T>
void Append(std::string& key, const T& value) {
  key.append(reinterpret_cast<const char*>(&value), sizeof value);
}

std::string KeyOf(std::string_view name, int width, int height) {
  std::string key(name);
  Append(key, width), Append(key, height);
  return key;
}

SDL_Color ByteColor(Color color) {
  auto byte = [](float part) { return static_cast<Uint8>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

/// The largest box around the middle of a picture in which every point is opaque; nothing for small ones.
SDL_Rect SolidPart(const std::vector<std::uint32_t>& pixels, int width, int height) {
  constexpr int kWorthIt = 10'000, kStep = 8;
  if (width * height < kWorthIt) return {};
  for (int inset = 0; inset < std::min(width, height) / 3; inset += kStep) {
    SDL_Rect part{inset, inset, width - 2 * inset, height - 2 * inset};
    bool solid = true;
    for (int y = part.y; solid && y < part.y + part.h; ++y)
      for (int x = part.x; solid && x < part.x + part.w; ++x)
        solid = pixels[std::size_t(y) * std::size_t(width) + std::size_t(x)] >> 24 == 255;
    if (solid) return part;
  }
  return {};
}

}  // namespace

void Canvas::SetScale(float factor, vec2 from) {
  if (factor != scale) kept.clear(), uprights.clear();
  scale = factor;
  origin = from;
}

void Canvas::Tidy() {
  constexpr std::size_t kMany = 50'000'000;  // pixels
  constexpr unsigned kPatience = 120;        // draws
  painted = 0, lacking = false;
  if (++draws % kPatience) return;
  std::size_t pixels = 0;
  for (auto& [key, one] : kept) pixels += std::size_t(one.width) * std::size_t(one.height);
  if (pixels < kMany) return;
  uprights.clear();
  std::erase_if(kept, [&](const auto& entry) { return draws - entry.second.used > kPatience; });
}

Canvas::Kept& Canvas::Keep(const std::string& key, int width, int height,
                           const std::function<void(Picture&)>& paint) {
  Kept& found = kept[key];
  found.used = draws;
  if (found.texture) return found;
  auto start = std::chrono::steady_clock::now();
  Picture picture(paper, width, height);
  paint(picture);
  picture.Finish();
  found.width = width, found.height = height;
  found.solid = SolidPart(paper, width, height);
  found.texture.reset(
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height));
  SDL_UpdateTexture(found.texture.get(), nullptr, paper.data(), width * int(sizeof paper[0]));
  SDL_SetTextureBlendMode(found.texture.get(), SDL_BLENDMODE_BLEND);
  painted += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  return found;
}

void Canvas::Put(const Kept& kept, float x, float y, Color color) {
  Put(kept, int(std::lround(x)), int(std::lround(y)), color, 0, kept.width);
}

/// Some columns of a picture.
void Canvas::Put(const Kept& kept, int left, int top, Color color, int from, int to) {
  SDL_Texture* texture = kept.texture.get();
  SDL_Color bytes = ByteColor(color);
  if (bytes.a == 0) return;
  SDL_SetTextureColorMod(texture, bytes.r, bytes.g, bytes.b);
  SDL_SetTextureAlphaMod(texture, bytes.a);
  auto copy = [&](int x, int y, int right, int bottom) {
    if (x >= right || y >= bottom) return;
    SDL_Rect part{x, y, right - x, bottom - y}, place{left + x - from, top + y, part.w, part.h};
    SDL_RenderCopy(renderer, texture, &part, &place);
  };
  const SDL_Rect& solid = kept.solid;
  if (solid.w <= 0 || bytes.a < 255) return copy(from, 0, to, kept.height);
  int right = solid.x + solid.w, bottom = solid.y + solid.h;
  copy(from, 0, to, solid.y);
  copy(from, solid.y, std::min(solid.x, to), bottom);
  copy(std::max(right, from), solid.y, to, bottom);
  copy(from, bottom, to, kept.height);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
  copy(std::max(solid.x, from), solid.y, std::min(right, to), bottom);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
}

void Canvas::Clip(const Rect* area) {
  if (!area) return void(SDL_RenderSetClipRect(renderer, nullptr));
  int left = int(std::floor(origin.x + area->x * scale)), top = int(std::floor(origin.y + area->y * scale));
  SDL_Rect pixels{left, top, int(std::ceil(origin.x + (area->x + area->w) * scale)) - left,
                  int(std::ceil(origin.y + (area->y + area->h) * scale)) - top};
  SDL_RenderSetClipRect(renderer, &pixels);
}

void Canvas::Fill(Rect area, Color color) {
  SDL_Color bytes = ByteColor(color);
  SDL_SetRenderDrawBlendMode(renderer, color.a < 1 ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
  SDL_SetRenderDrawColor(renderer, bytes.r, bytes.g, bytes.b, bytes.a);
  // Neighbouring areas end and begin at the same pixel.
  int left = int(std::lround(origin.x + area.x * scale)), top = int(std::lround(origin.y + area.y * scale));
  SDL_Rect pixels{left, top, int(std::lround(origin.x + (area.x + area.w) * scale)) - left,
                  int(std::lround(origin.y + (area.y + area.h) * scale)) - top};
  if (pixels.w > 0 && pixels.h > 0) SDL_RenderFillRect(renderer, &pixels);
}

void Canvas::Box(Rect area, const BoxLook& look, float alpha) {
  int width = int(std::lround(area.w * scale)), height = int(std::lround(area.h * scale));
  if (width <= 0 || height <= 0) return;
  BoxLook pixels = look;
  pixels.radius *= scale, pixels.shadow *= scale;
  if (look.edge > 0) pixels.edge = std::max(look.edge * scale, 1.f);
  int margin = int(std::ceil(pixels.shadow * 1.3f)), side = pixels.Side();
  // Boxes of one height share a picture: its middle is repeated.
  constexpr int kMiddle = 64;
  int painted = std::min(width, 2 * side + kMiddle);
  std::string key = "box";
  Append(key, painted), Append(key, height), Append(key, look);
  const Kept& box = Keep(key, painted + 2 * margin, height + 2 * margin, [&](Picture& picture) {
    picture.PaintBox({float(margin), float(margin), float(painted), float(height)}, pixels);
  });
  int left = int(std::lround(origin.x + area.x * scale)) - margin,
      top = int(std::lround(origin.y + area.y * scale)) - margin, end = box.width / 2;
  const Color color(1, 1, 1, alpha);
  Put(box, left, top, color, 0, end);
  left += end;
  for (int missing = width - painted; missing > 0; missing -= kMiddle) {
    int part = std::min(missing, kMiddle);
    Put(box, left, top, color, end - kMiddle / 2, end - kMiddle / 2 + part);
    left += part;
  }
  Put(box, left, top, color, end, box.width);
}

void Canvas::Painted(std::string_view name, Rect area, const std::function<void(Picture&)>& paint,
                     float alpha, bool grey) {
  int width = int(std::lround(area.w * scale)), height = int(std::lround(area.h * scale));
  if (width <= 0 || height <= 0) return;
  std::string key = KeyOf(name, width, height);
  if (painted > patience && !kept.contains(key)) return void(lacking = true);
  Put(Keep(key, width, height, paint), origin.x + area.x * scale, origin.y + area.y * scale,
      grey ? Color(0.45, 0.47, 0.5, alpha) : Color(1, 1, 1, alpha));
}

void Canvas::Turned(std::string_view name, Rect area, const std::function<void(Picture&)>& paint,
                    float degrees, bool mirrored, float alpha, Color tint) {
  constexpr float kStep = 3;  // degrees; for each there is a picture
  int width = int(std::lround(area.w * scale)), height = int(std::lround(area.h * scale));
  if (width <= 0 || height <= 0) return;
  degrees = std::round(degrees / kStep) * kStep;
  const Color color(glm::vec3(tint), alpha);
  if (degrees == 0 && !mirrored)
    return Put(Keep(KeyOf(name, width, height), width, height, paint), origin.x + area.x * scale,
               origin.y + area.y * scale, color);
  std::string key = KeyOf(name, width, height);
  std::vector<std::uint32_t>& upright = uprights[key];
  Append(key, degrees), Append(key, mirrored);
  // Its corners need room as well.
  int side = int(std::ceil(std::hypot(float(width), float(height))));
  const Kept& picture = Keep(key, side, side, [&](Picture& image) {
    if (upright.empty()) {
      Picture fresh(upright, width, height);
      paint(fresh);
    }
    image.PaintTurned(upright, width, degrees, mirrored);
  });
  Put(picture, origin.x + area.Center().x * scale - float(side) / 2,
      origin.y + area.Center().y * scale - float(side) / 2, color);
}

void Canvas::Glow(vec2 middle, float radius, Color color) {
  // One picture for each size and strength in steps: lights grow and fade all the time.
  int side = std::max(int(std::lround(radius * scale / 6)) * 12, 12);
  color.a = std::round(color.a * 16) / 16;
  if (color.a <= 0) return;
  std::string key = "glow";
  Append(key, side), Append(key, color);
  const Kept& light = Keep(key, side, side, [&](Picture& picture) {
    float half = float(side) / 2;
    picture.Fill([=](vec2 p) {
      float near = std::clamp(1 - glm::distance(p, vec2(half)) / half, 0.f, 1.f);
      return Color(glm::mix(glm::vec3(color), glm::vec3(1), near * near * 0.5f), near * near * color.a);
    });
  });
  Put(light, origin.x + middle.x * scale - float(side) / 2, origin.y + middle.y * scale - float(side) / 2,
      Color(1));
}

/// Letters in one colour or two, with their rim, as one picture.
const Canvas::Kept& Canvas::KeepLetters(std::string_view text, int size, bool bold, const Ink& ink) {
  const Color bottom = ink.bottom.value_or(ink.top);
  std::string key = "text" + std::string(text);
  Append(key, size), Append(key, bold), Append(key, ink.rim), Append(key, ink.top), Append(key, bottom);
  if (auto found = kept.find(key); found != kept.end()) return found->second.used = draws, found->second;

  const int rim = ink.rim ? std::max(size / 14, 1) : 0, drop = ink.rim && ink.bottom ? (rim + 1) / 2 : 0;
  std::vector<std::pair<char32_t, int>> letters;
  int width = 1, height = 1;
  for (float x = 0; !text.empty();) {
    char32_t code = CodeOf(TakeLetter(text));
    letters.emplace_back(code, int(std::lround(x)));
    const Glyph& glyph = GlyphOf(code, size, bold);
    width = std::max(width, letters.back().second + glyph.width), height = std::max(height, glyph.height);
    x += Advance(code, bold) * float(size);
  }
  return Keep(key, width + 2 * rim, height + 2 * rim, [&](Picture& picture) {
    const Color dark(0.02, 0.03, 0.1, ink.top.a * 0.85f);
    if (rim > 0)
      for (auto [code, x] : letters) picture.PaintLetter(GlyphOf(code, size, bold, rim), x, drop, dark, dark);
    for (auto [code, x] : letters)
      picture.PaintLetter(GlyphOf(code, size, bold), x + rim, rim, ink.top, bottom);
  });
}

void Canvas::Text(const Paragraph& text, Rect area, Align align, const Ink& ink, float alpha) {
  int size = std::max(int(std::lround(text.size * scale)), 4);
  float y = area.y + (area.h - text.height) / 2;
  float lineHeight = text.size * kLineHeight;
  for (const TextLine& line : text.lines) {
    float x = area.x + (align == Align::Left     ? 0
                        : align == Align::Center ? (area.w - line.width) / 2
                                                 : area.w - line.width);
    for (const TextRun& run : line.runs) {
      if (run.text.find_first_not_of(' ') == run.text.npos) continue;
      Ink own = ink;
      if (run.color) own.top = Color(glm::vec3(*run.color), ink.top.a);
      if (run.color && ink.bottom)
        own.bottom = own.top * Color(0.78, 0.66, 0.6, 1), own.top = glm::mix(own.top, Color(1), 0.45f);
      const Kept& letters = KeepLetters(run.text, size, text.bold, own);
      int rim = ink.rim ? std::max(size / 14, 1) : 0;
      Put(letters, origin.x + (x + run.x) * scale - float(rim),
          origin.y + (y + lineHeight / 2) * scale - float(letters.height) / 2, Color(1, 1, 1, alpha));
    }
    y += lineHeight;
  }
}

void Canvas::Shape(const std::vector<vec2>& corners, const std::vector<Color>& colors) {
  std::vector<SDL_Vertex> vertices;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    vec2 pixel = origin + corners[i] * scale;
    vertices.push_back({{pixel.x, pixel.y}, ByteColor(colors[std::min(i, colors.size() - 1)]), {0, 0}});
  }
  std::vector<int> order;
  for (int i = 2; i < int(corners.size()); ++i) order.insert(order.end(), {0, i - 1, i});
  SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
  SDL_RenderGeometry(renderer, nullptr, vertices.data(), int(vertices.size()), order.data(),
                     int(order.size()));
}

}  // namespace View
