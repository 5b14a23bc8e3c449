// Draws boxes, signs and texts. Each is painted once, at the size at which it is needed, and kept as a
// texture: a frame only puts textures on the screen.
#pragma once

#include <SDL.h>

#include <functional>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "view/text.h"

namespace View {

/// A place on the screen, in interface units from its top left corner.
struct Rect {
  float x = 0, y = 0, w = 0, h = 0;

  bool Contains(const Rect& other) const {
    return other.x >= x && other.y >= y && other.x + other.w <= x + w && other.y + other.h <= y + h;
  }
  bool Contains(glm::vec2 point) const {
    return point.x >= x && point.y >= y && point.x < x + w && point.y < y + h;
  }
  Rect Inset(float by) const { return {x + by, y + by, w - 2 * by, h - 2 * by}; }
  Rect Common(const Rect& other) const;
  glm::vec2 Center() const { return {x + w / 2, y + h / 2}; }
  friend bool operator==(const Rect&, const Rect&) = default;
};

/// How a box looks. Sizes are in interface units; a filling that is clear leaves the rim alone.
struct BoxLook {
  float radius = 0;
  Color top{0}, bottom{0};          ///< the filling, from top to bottom
  Color edgeTop{0}, edgeBottom{0};  ///< the rim
  float edge = 0;                   ///< its width
  float shadow = 0;                 ///< how far a soft shadow reaches
  float gloss = 0;                  ///< light along the upper rim, 0 to 1
  bool operator==(const BoxLook&) const = default;
};

/// An image under construction: shapes are painted over each other, each given by the distance of a point
/// from its rim, negative inside. That gives smooth rims, soft shadows and glows in one way.
class Picture {
 public:
  using Distance = std::function<float(glm::vec2)>;
  struct Lines {
    int from, to;
  };

  Picture(int width, int height)
      : width(width), height(height), pixels(std::size_t(width) * std::size_t(height)) {}

  /// Paints what lies within the shape grown by `grow`; `soft` blurs its rim over that many pixels. The
  /// colour runs from top to bottom of `bounds`, the box around the shape, or of the whole picture.
  void Paint(const Distance& shape, Color top, Color bottom, float grow = 0, float soft = 1,
             Rect bounds = {});
  /// The same for the lines of a band only; see InBands().
  void Paint(Lines band, const Distance& shape, Color top, Color bottom, float grow, float soft, Rect bounds);
  /// Paints every pixel by itself, over what is there.
  void Fill(const std::function<Color(glm::vec2)>& colorAt);
  void PaintBox(Rect box, const BoxLook& look);
  /// Takes away what lies outside a box with round corners.
  void Trim(Rect box, float radius);
  SDL_Surface* Surface() const;

  /// Shares the lines of a picture among all processors.
  void InBands(const std::function<void(Lines)>& work) const;

  const int width, height;

 private:
  void Blend(glm::vec4& below, Color color, float cover);
  std::vector<glm::vec4> pixels;  // premultiplied
};

enum class Align { Left, Center, Right };

/// Letters in one colour, or in two from top to bottom. A dark rim keeps them readable on any ground.
struct Ink {
  Color top{1};
  std::optional<Color> bottom = {};
  bool rim = false;
};

class Canvas {
 public:
  explicit Canvas(SDL_Renderer* renderer) : renderer(renderer) {}

  /// Interface units become pixels by this factor, from this point on.
  void SetScale(float factor, glm::vec2 origin);
  /// Forgets textures that have not been used for a while.
  void Tidy();

  void Clip(const Rect* area);
  void Fill(Rect area, Color color);
  void Box(Rect area, const BoxLook& look, float alpha = 1);
  /// A painted picture under a name; `paint` runs when there is none of that name and size yet.
  void Painted(std::string_view name, Rect area, const std::function<void(Picture&)>& paint, float alpha = 1,
               bool grey = false);
  /// The same turned and mirrored about its middle, for what moves.
  void Turned(std::string_view name, Rect area, const std::function<void(Picture&)>& paint, float degrees,
              bool mirrored, float alpha = 1, Color tint = Color(1));
  /// A soft light.
  void Glow(glm::vec2 middle, float radius, Color color);
  /// A text into an area, in the middle of its height.
  void Text(const Paragraph& text, Rect area, Align align, const Ink& ink, float alpha = 1);
  /// A shape of three or more corners, each with a colour.
  void Shape(const std::vector<glm::vec2>& corners, const std::vector<Color>& colors);

  SDL_Renderer* Renderer() const { return renderer; }

 private:
  struct Kept {
    std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)> texture{nullptr, SDL_DestroyTexture};
    int width = 0, height = 0;
    SDL_Rect solid{};   ///< where nothing shines through: copied, which is faster than laid over
    unsigned used = 0;  ///< number of the draw that used it last
  };
  Kept& Keep(const std::string& key, const std::function<SDL_Surface*()>& make);
  Kept& KeepPainted(std::string_view name, int width, int height, const std::function<void(Picture&)>& paint);
  void Put(const Kept& kept, float x, float y, Color color);

  SDL_Renderer* renderer;
  float scale = 1;
  glm::vec2 origin{0};
  std::unordered_map<std::string, Kept> kept;
  unsigned draws = 0;
};

}  // namespace View
