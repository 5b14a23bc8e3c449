// The game's face: colours, frames and how each look is drawn.
#pragma once

#include "view/canvas.h"
#include "view/stage.h"
#include "view/world.h"

namespace View {

class Painter {
 public:
  /// Windows open at once when their pictures may come a little later: `patience` is the time in seconds that a
  /// draw spends on new ones.
  explicit Painter(SDL_Renderer* renderer, double patience = 1e9) : canvas(renderer, patience) {}

  /// Draws everything that shows now into a window of that size in pixels.
  void Draw(const Stage& stage, int width, int height);
  /// Whether the picture changes although no control does: the world behind the windows, toasts, the busy sign.
  bool Moves() const;

  /// Toasts, dialogs and other things of the host have places too: the dialog's buttons.
  struct DialogButton {
    Rect rect;
    int result;
  };
  static std::vector<DialogButton> DialogButtons();

 private:
  void Draw(const Stage& stage, const Spot& spot);
  void DrawDim(Rect area, Rect box);
  void DrawTile(const Spot& spot, float alpha);
  void DrawSymbol(std::string_view picture, Rect rect, float alpha = 1, bool grey = false);
  void DrawButton(const Spot& spot, bool pressed);
  void DrawTool(const Spot& spot, bool pressed);
  void DrawScene(const Spot& spot);
  void DrawRibbon(std::string_view picture, Rect rect, float alpha);
  void DrawToasts();
  void DrawDialog();
  void DrawBusy();

  Canvas canvas;
  World world;
  bool showsWorld = false;
};

}  // namespace View
