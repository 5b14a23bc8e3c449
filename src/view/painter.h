// The game's face: colours, frames and how each look is drawn.
#pragma once

#include <map>

#include "view/canvas.h"
#include "view/stage.h"
#include "view/world.h"

namespace View {

class Painter {
 public:
  /// Windows open at once when their pictures may come a little later: `patience` is the time in seconds that
  /// a draw spends on new ones.
  explicit Painter(SDL_Renderer* renderer, double patience = 1e9) : canvas(renderer, patience) {}

  /// Draws everything that shows now into a window of that size in pixels.
  void Draw(const Stage& stage, int width, int height);
  /// Whether the picture changes although no control does: the world behind the windows, toasts, the busy
  /// sign.
  bool Moves() const { return moved || HasMoving(); }

 private:
  bool HasMoving() const;
  void DrawWindows(const Stage& stage);
  void Draw(const Stage& stage, const Spot& spot);
  void DrawPicture(const std::string& name, Rect rect, const std::function<void(Picture&)>& paint,
                   float alpha, bool grey, float turn);
  bool DrawMoving(std::string_view picture, Rect rect, float alpha);
  void DrawSymbol(std::string_view picture, Rect rect, float alpha = 1, bool grey = false, float turn = 0);
  void DrawTile(const Spot& spot);
  void DrawTool(const Spot& spot, Rect rect);
  void DrawBanner(const Spot& spot);
  void DrawBar(const Spot& spot);
  void DrawStars(const Spot& spot);
  void DrawInput(const Stage& stage, const Spot& spot);
  void DrawScene(const Spot& spot);
  void DrawTiles(const Spot& spot);
  void DrawGround(const Spot& spot);
  void DrawMask(const Stage& stage, const Object& mask);
  void DrawToasts(const Stage& stage);
  void DrawBusy();

  Canvas canvas;
  World world;
  bool showsWorld = false;
  bool hasEffects = false, hasModels = false;  ///< a window has
  bool moved = false;                          ///< something did in the last picture, and may have gone since
  bool isBusy = false;                         ///< nobody could press anything in the last picture
  double busySince = 0;                        ///< when that began
  std::map<const void*, float> toastTops;      ///< where toasts stood in the last picture
};

}  // namespace View
