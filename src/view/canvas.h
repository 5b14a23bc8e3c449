// Draws boxes, signs and texts. Each is painted once, at the size at which it is needed, and kept as a
// texture: a frame only puts textures on the screen.
#pragma once

#include <SDL.h>

#include <climits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <unordered_map>
#include <vector>

#include "lib/clock.h"
#include "lib/json.h"
#include "view/picture.h"
#include "view/text.h"

namespace View {

enum class Align { Left, Center, Right };

/// Where a line of a text begins in its area.
float StartOf(const TextLine& line, Rect area, Align align);

/// Letters in one colour, or in two from top to bottom. A dark rim keeps them readable on any ground.
struct Ink {
  Color top{1};
  std::optional<Color> bottom = {};
  bool rim = false;
};
inline const Ink kGolden{Hex(0xfffbe0), Hex(0xffb93c), true};

/// How a picture stands that moves: turned and mirrored about its middle.
struct Stance {
  float degrees = 0;
  bool mirrored = false;
  float wide = 1;  ///< of its width: who turns about himself is narrow from the side
  float alpha = 1;
  Color tint{1};
};

class Canvas {
 public:
  /// Each draw paints new pictures for that many seconds; the others come with the next draws.
  Canvas(SDL_Renderer* renderer, double patience) : renderer(renderer), patience(patience) {}

  /// A new draw: interface units become pixels by this factor, from this point on.
  void Begin(float factor, glm::vec2 from);
  void Clip(const Rect& area);
  void Fill(Rect area, Color color);
  /// Four corners each, one after the other around it.
  void Quads(const std::vector<glm::vec2>& corners, Color color);
  void Box(Rect area, const BoxLook& look, float alpha = 1);
  /// A painted picture under a name; `paint` runs when there is none of that name and size yet.
  void Painted(std::string_view name, Rect area, const std::function<void(Picture&)>& paint, float alpha = 1,
               bool grey = false);
  /// A painted picture again and again from the corner of an area on, without a gap between two of them.
  void Tiled(std::string_view name, Rect area, glm::vec2 tile, const std::function<void(Picture&)>& paint);
  /// One of the drawings of assets/drawings.json across the width of an area, and the colour that it leaves
  /// open.
  void Drawn(std::string_view drawing, Rect area, std::string_view own = {}, float alpha = 1);
  /// One of several drawings after the other.
  void InTurn(Json drawings, double perSecond, Rect area, float alpha = 1);
  /// A painted picture as something stands that moves.
  void Turned(std::string_view name, Rect area, const std::function<void(Picture&)>& paint,
              const Stance& stance);
  /// While it is on, pictures grow and shrink: what comes nearer all the time is not painted anew for each
  /// size.
  void Zoom(bool on) { zooms = on; }
  /// A soft light.
  void Glow(glm::vec2 middle, float radius, Color color);
  /// Light that falls on what is there, and so leaves letters readable; longer than wide and turned, if it shall
  /// be.
  void Light(glm::vec2 middle, glm::vec2 size, Color color, float degrees = 0);
  /// A text into an area, in the middle of its height.
  void Text(const Paragraph& text, Rect area, Align align, const Ink& ink, float alpha = 1);

  /// Whether a picture did not come yet in the last draw.
  bool LacksPictures() const { return lacking; }
  /// Whether something of the last draw that shows several drawings in turn looks otherwise by now.
  bool HasNewTurn() const { return Time.realTime >= nextTurn; }

 private:
  struct Kept {
    std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)> texture{nullptr, SDL_DestroyTexture};
    int width = 0, height = 0;
    bool opaque = false;
    unsigned used = 0;  ///< number of the draw that used it last
  };
  SDL_Rect PixelsOf(Rect area) const;
  Kept& Keep(const std::string& key, int width, int height, const std::function<void(Picture&)>& paint);
  const Kept& KeepLetters(std::string_view text, int size, bool bold, const Ink& ink);
  void Put(const Kept& kept, float x, float y, Color color, SDL_Rect part = {0, 0, INT_MAX, INT_MAX});
  void PutZoomed(const Kept& kept, glm::vec2 middle, glm::vec2 size, Color color, float degrees = 0,
                 SDL_BlendMode mode = SDL_BLENDMODE_BLEND);
  float ZoomOf(int width) const;
  std::tuple<int, int, float> PaintedSize(Rect area) const;

  SDL_Renderer* renderer;
  float scale = 1;
  glm::vec2 origin{0};
  std::unordered_map<std::string, Kept> kept;
  std::vector<std::uint32_t> paper;
  unsigned draws = 0;
  bool zooms = false;
  double patience, painted = 0;  ///< seconds
  bool lacking = false;
  double nextTurn = HUGE_VAL;  ///< real time at which the next of several drawings comes
};

}  // namespace View
