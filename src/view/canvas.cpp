#include "view/canvas.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <map>
#include <thread>

#include "view/fonts.h"

namespace View {

using glm::vec2;

namespace {

float BoxDistance(vec2 point, vec2 half, float radius) {
  vec2 q = glm::abs(point) - half + radius;
  return glm::length(glm::max(q, 0.f)) + std::min(std::max(q.x, q.y), 0.f) - radius;
}

float Cover(float distance, float soft) { return std::clamp(0.5f - distance / soft, 0.f, 1.f); }

/// Bytes of a value, as a part of the name under which a texture is kept.
template <class T>
void Append(std::string& key, const T& value) {
  key.append(reinterpret_cast<const char*>(&value), sizeof value);
}

SDL_Color ByteColor(Color color) {
  auto byte = [](float part) { return static_cast<Uint8>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

/// Colours white letters from top to bottom; the light runs over their middle, where the strokes are.
void Shade(SDL_Surface& letters, Color top, Color bottom) {
  for (int y = 0; y < letters.h; ++y) {
    SDL_Color color =
        ByteColor(glm::mix(top, bottom, std::clamp((float(y) / float(letters.h) - 0.25f) * 2, 0.f, 1.f)));
    auto* line = reinterpret_cast<Uint32*>(static_cast<char*>(letters.pixels) + y * letters.pitch);
    for (int x = 0; x < letters.w; ++x)
      line[x] = (line[x] & 0xFF000000) | Uint32(color.r) << 16 | Uint32(color.g) << 8 | color.b;
  }
}

/// The largest box around the middle of a picture in which every point is opaque; nothing for small ones.
SDL_Rect SolidPart(const SDL_Surface& surface) {
  constexpr int kWorthIt = 200;
  if (surface.w < kWorthIt || surface.h < kWorthIt) return {};
  auto opaque = [&](int x, int y) {
    return reinterpret_cast<const Uint32*>(static_cast<const char*>(surface.pixels) + y * surface.pitch)[x] >>
               24 ==
           255;
  };
  for (int inset = 0; inset < kWorthIt / 3; inset += 8) {
    SDL_Rect part{inset, inset, surface.w - 2 * inset, surface.h - 2 * inset};
    bool solid = true;
    for (int y = part.y; solid && y < part.y + part.h; ++y)
      for (int x = part.x; solid && x < part.x + part.w; ++x) solid = opaque(x, y);
    if (solid) return part;
  }
  return {};
}

}  // namespace

TTF_Font* FontOfSize(int pixels, bool bold) {
  static std::map<std::pair<int, bool>, std::unique_ptr<TTF_Font, void (*)(TTF_Font*)>> fonts;
  auto found = fonts.find({pixels, bold});
  if (found != fonts.end()) return found->second.get();
  if (!TTF_WasInit()) TTF_Init();
  constexpr int kSimplifiedChinese = 2;  // place of its letters in the collection
  TTF_Font* font = TTF_OpenFontIndex(bold ? FONT_BOLD : FONT_REGULAR, pixels, kSimplifiedChinese);
  if (!font) {
    std::fprintf(stderr, "no font (scripts/install brings it): %s\n", TTF_GetError());
    std::exit(1);
  }
  TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
  fonts.emplace(std::pair(pixels, bold), std::unique_ptr<TTF_Font, void (*)(TTF_Font*)>(font, TTF_CloseFont));
  return font;
}

Rect Rect::Common(const Rect& other) const {
  float left = std::max(x, other.x), top = std::max(y, other.y);
  return {left, top, std::max(std::min(x + w, other.x + other.w) - left, 0.f),
          std::max(std::min(y + h, other.y + other.h) - top, 0.f)};
}

void Picture::Blend(glm::vec4& below, Color color, float cover) {
  float alpha = color.a * cover;
  below = glm::vec4(glm::vec3(color) * alpha, alpha) + below * (1 - alpha);
}

void Picture::InBands(const std::function<void(Lines)>& work) const {
  constexpr int kWorthIt = 90 * 90;  // pixels; below that threads cost more than they save
  int bands = width * height < kWorthIt ? 1 : std::clamp(int(std::thread::hardware_concurrency()), 1, 8);
  std::vector<std::jthread> others;
  for (int i = 1; i < bands; ++i)
    others.emplace_back(work, Lines{height * i / bands, height * (i + 1) / bands});
  work({0, height / bands});
}

void Picture::Paint(const Distance& shape, Color top, Color bottom, float grow, float soft, Rect bounds) {
  InBands([&](Lines band) { Paint(band, shape, top, bottom, grow, soft, bounds); });
}

void Picture::Paint(Lines band, const Distance& shape, Color top, Color bottom, float grow, float soft,
                    Rect bounds) {
  if (bounds == Rect()) bounds = {0, 0, float(width), float(height)};
  float more = std::max(grow, 0.f) + soft;
  int left = std::max(int(bounds.x - more), 0),
      right = std::min(int(std::ceil(bounds.x + bounds.w + more)), width);
  int begin = std::max(int(bounds.y - more), band.from),
      end = std::min(int(std::ceil(bounds.y + bounds.h + more)), band.to);
  for (int y = begin; y < end; ++y) {
    Color color = glm::mix(top, bottom, std::clamp((float(y) - bounds.y) / bounds.h, 0.f, 1.f));
    for (int x = left; x < right; ++x) {
      float cover = Cover(shape({x + 0.5f, y + 0.5f}) - grow, soft);
      if (cover > 0) Blend(pixels[std::size_t(y) * width + x], color, cover);
    }
  }
}

void Picture::Fill(const std::function<Color(vec2)>& colorAt) {
  InBands([&](Lines band) {
    for (int y = band.from; y < band.to; ++y)
      for (int x = 0; x < width; ++x)
        Blend(pixels[std::size_t(y) * width + x], colorAt({x + 0.5f, y + 0.5f}), 1);
  });
}

void Picture::PaintBox(Rect box, const BoxLook& look) {
  vec2 middle = box.Center(), half(box.w / 2, box.h / 2);
  float radius = std::min({look.radius, half.x, half.y});
  auto at = [&](float x, float y) {
    glm::vec4 pixel(0);
    vec2 point = vec2(x, y) - middle;
    float distance = BoxDistance(point, half, radius);
    if (look.shadow > 0) {
      float away = BoxDistance(point - vec2(0, look.shadow * 0.3f), half, radius);
      float strength = std::clamp(1 - (away + look.shadow * 0.2f) / look.shadow, 0.f, 1.f);
      Blend(pixel, {0, 0.01, 0.05, 0.5}, strength * strength * (1 - Cover(distance, 1)));
    }
    float down = std::clamp((y - box.y) / box.h, 0.f, 1.f), inner = Cover(distance + look.edge, 1);
    if (look.edge > 0)
      Blend(pixel, glm::mix(look.edgeTop, look.edgeBottom, down), Cover(distance, 1) - inner);
    Color filling = glm::mix(look.top, look.bottom, down);
    if (look.gloss > 0) {
      float light = std::clamp(1 - (y - box.y - look.edge) / (box.h * 0.5f), 0.f, 1.f);
      float rim = std::clamp(1 - std::abs(-distance - look.edge - 1.5f) / 1.5f, 0.f, 1.f) * light;
      filling = glm::mix(filling, Color(1, 1, 1, filling.a), look.gloss * (0.12f * light + 0.5f * rim));
    }
    // Rim and filling share the pixels between them.
    pixel += glm::vec4(glm::vec3(filling) * filling.a, filling.a) * inner;
    return glm::min(pixel, glm::vec4(1));
  };
  // Between the corners a line has one colour.
  int side = int(std::ceil(radius + look.edge + look.shadow * 1.3f + 4));
  int from = int(box.x) + side, to = int(box.x + box.w) - side;
  for (int y = 0; y < height; ++y) {
    glm::vec4* line = &pixels[std::size_t(y) * width];
    auto over = [&](int x, glm::vec4 pixel) { line[x] = pixel + line[x] * (1 - pixel.a); };
    glm::vec4 between = from < to ? at(middle.x, y + 0.5f) : glm::vec4(0);
    for (int x = 0; x < width; ++x) over(x, x >= from && x < to ? between : at(x + 0.5f, y + 0.5f));
  }
}

void Picture::Trim(Rect box, float radius) {
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      pixels[std::size_t(y) * width + x] *=
          Cover(BoxDistance(vec2(x + 0.5f, y + 0.5f) - box.Center(), {box.w / 2, box.h / 2}, radius), 1);
}

SDL_Surface* Picture::Surface() const {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
  InBands([&](Lines band) {
    for (int y = band.from; y < band.to; ++y) {
      auto* line = reinterpret_cast<Uint32*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
      for (int x = 0; x < width; ++x) {
        glm::vec4 pixel = pixels[std::size_t(y) * width + x];
        SDL_Color color = ByteColor({glm::vec3(pixel) / std::max(pixel.a, 1e-4f), pixel.a});
        line[x] = Uint32(color.a) << 24 | Uint32(color.r) << 16 | Uint32(color.g) << 8 | color.b;
      }
    }
  });
  return surface;
}

void Canvas::SetScale(float factor, vec2 from) {
  if (factor != scale) kept.clear();
  scale = factor;
  origin = from;
}

void Canvas::Tidy() {
  constexpr unsigned kDrawsKept = 3600;
  ++draws;
  if (kept.size() < 3000 && draws % kDrawsKept) return;
  std::erase_if(kept, [&](const auto& entry) { return draws - entry.second.used > kDrawsKept; });
}

Canvas::Kept& Canvas::Keep(const std::string& key, const std::function<SDL_Surface*()>& make) {
  Kept& found = kept[key];
  found.used = draws;
  if (found.texture) return found;
  if (SDL_Surface* surface = make()) {
    found.width = surface->w, found.height = surface->h;
    found.solid = SolidPart(*surface);
    found.texture.reset(SDL_CreateTextureFromSurface(renderer, surface));
    SDL_SetTextureBlendMode(found.texture.get(), SDL_BLENDMODE_BLEND);
    SDL_FreeSurface(surface);
  }
  return found;
}

void Canvas::Put(const Kept& kept, float x, float y, Color color) {
  if (!kept.texture) return;
  SDL_Color bytes = ByteColor(color);
  SDL_SetTextureColorMod(kept.texture.get(), bytes.r, bytes.g, bytes.b);
  SDL_SetTextureAlphaMod(kept.texture.get(), bytes.a);
  int left = int(std::lround(x)), top = int(std::lround(y));
  auto copy = [&](int fromX, int fromY, int width, int height) {
    if (width <= 0 || height <= 0) return;
    SDL_Rect from{fromX, fromY, width, height}, to{left + fromX, top + fromY, width, height};
    SDL_RenderCopy(renderer, kept.texture.get(), &from, &to);
  };
  const SDL_Rect& solid = kept.solid;
  if (solid.w <= 0 || bytes.a < 255) return copy(0, 0, kept.width, kept.height);
  int right = solid.x + solid.w, bottom = solid.y + solid.h;
  copy(0, 0, kept.width, solid.y);
  copy(0, solid.y, solid.x, solid.h);
  copy(right, solid.y, kept.width - right, solid.h);
  copy(0, bottom, kept.width, kept.height - bottom);
  SDL_SetTextureBlendMode(kept.texture.get(), SDL_BLENDMODE_NONE);
  copy(solid.x, solid.y, solid.w, solid.h);
  SDL_SetTextureBlendMode(kept.texture.get(), SDL_BLENDMODE_BLEND);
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
  int margin = look.shadow > 0 ? int(std::ceil(look.shadow * scale * 1.3f)) : 0;
  std::string key = "box";
  Append(key, width), Append(key, height), Append(key, look);
  const Kept& box = Keep(key, [&] {
    BoxLook pixels = look;
    pixels.radius *= scale, pixels.shadow *= scale;
    if (look.edge > 0) pixels.edge = std::max(look.edge * scale, 1.f);
    Picture picture(width + 2 * margin, height + 2 * margin);
    picture.PaintBox({float(margin), float(margin), float(width), float(height)}, pixels);
    return picture.Surface();
  });
  Put(box, origin.x + area.x * scale - float(margin), origin.y + area.y * scale - float(margin),
      {1, 1, 1, alpha});
}

Canvas::Kept& Canvas::KeepPainted(std::string_view name, int width, int height,
                                  const std::function<void(Picture&)>& paint) {
  std::string key(name);
  Append(key, width), Append(key, height);
  return Keep(key, [&] {
    Picture fresh(width, height);
    paint(fresh);
    return fresh.Surface();
  });
}

void Canvas::Painted(std::string_view name, Rect area, const std::function<void(Picture&)>& paint,
                     float alpha, bool grey) {
  int width = int(std::lround(area.w * scale)), height = int(std::lround(area.h * scale));
  if (width <= 0 || height <= 0) return;
  Put(KeepPainted(name, width, height, paint), origin.x + area.x * scale, origin.y + area.y * scale,
      grey ? Color(0.45, 0.47, 0.5, alpha) : Color(1, 1, 1, alpha));
}

void Canvas::Turned(std::string_view name, Rect area, const std::function<void(Picture&)>& paint,
                    float degrees, bool mirrored, float alpha, Color tint) {
  int width = int(std::lround(area.w * scale)), height = int(std::lround(area.h * scale));
  if (width <= 0 || height <= 0) return;
  const Kept& picture = KeepPainted(name, width, height, paint);
  SDL_Color bytes = ByteColor(tint);
  SDL_SetTextureColorMod(picture.texture.get(), bytes.r, bytes.g, bytes.b);
  SDL_SetTextureAlphaMod(picture.texture.get(), ByteColor(Color(0, 0, 0, alpha)).a);
  SDL_Rect to{int(std::lround(origin.x + area.x * scale)), int(std::lround(origin.y + area.y * scale)), width,
              height};
  SDL_RenderCopyEx(renderer, picture.texture.get(), nullptr, &to, double(degrees), nullptr,
                   mirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
}

void Canvas::Glow(vec2 middle, float radius, Color color) {
  // One picture for each size in steps: lights grow and shrink all the time.
  int side = std::max(int(std::lround(radius * scale / 6)) * 12, 12);
  const Kept& light = KeepPainted("glow", side, side, [](Picture& picture) {
    float half = float(picture.width) / 2;
    picture.Fill([=](vec2 p) {
      float near = std::clamp(1 - glm::distance(p, vec2(half)) / half, 0.f, 1.f);
      return Color(1, 1, 1, near * near);
    });
  });
  SDL_SetTextureBlendMode(light.texture.get(), SDL_BLENDMODE_ADD);
  Put(light, origin.x + middle.x * scale - float(side) / 2, origin.y + middle.y * scale - float(side) / 2,
      color);
}

void Canvas::Text(const Paragraph& text, Rect area, Align align, const Ink& ink, float alpha) {
  int size = std::max(int(std::lround(text.size * scale)), 4);
  TTF_Font* font = FontOfSize(size, text.bold);
  float y = area.y + (area.h - text.height) / 2;
  float lineHeight = text.size * kLineHeight;
  for (const TextLine& line : text.lines) {
    float x = area.x + (align == Align::Left     ? 0
                        : align == Align::Center ? (area.w - line.width) / 2
                                                 : area.w - line.width);
    for (const TextRun& run : line.runs) {
      if (run.text.find_first_not_of(' ') == run.text.npos) continue;
      std::string key = "text" + run.text;
      Append(key, size), Append(key, text.bold);
      // Two colours are painted into the letters, one is laid over white ones.
      std::optional<Color> bottom = ink.bottom;
      Color top = run.color ? Color(glm::vec3(*run.color), ink.top.a) : ink.top;
      if (run.color && bottom) bottom = top * Color(0.78, 0.66, 0.6, 1), top = glm::mix(top, Color(1), 0.45f);
      auto letters = [&](int rim, bool shaded) {
        return [&, rim, shaded] {
          TTF_SetFontOutline(font, rim);
          SDL_Surface* surface = TTF_RenderUTF8_Blended(font, run.text.c_str(), {255, 255, 255, 255});
          TTF_SetFontOutline(font, 0);
          if (surface && shaded) Shade(*surface, top, *bottom);
          return surface;
        };
      };
      std::string own = key;
      if (bottom) Append(own, top), Append(own, *bottom);
      const Kept& face = Keep(own, letters(0, bottom.has_value()));
      float left = origin.x + (x + run.x) * scale,
            above = origin.y + (y + lineHeight / 2) * scale - float(face.height) / 2;
      if (ink.rim) {
        int rim = std::max(size / 14, 1);
        Put(Keep(key + "rim", letters(rim, false)), left - float(rim),
            above - float(rim) + (bottom ? float(rim) * 0.5f : 0), {0.02, 0.03, 0.1, top.a * alpha * 0.85f});
      }
      Put(face, left, above, bottom ? Color(1, 1, 1, alpha) : Color(glm::vec3(top), top.a * alpha));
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
