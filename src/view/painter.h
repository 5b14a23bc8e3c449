// The game's face: colours, frames and how each look is drawn.
#pragma once

#include "view/canvas.h"
#include "view/stage.h"

namespace View {

class Painter {
 public:
  explicit Painter(SDL_Renderer* renderer) : canvas(renderer) {}

  /// Draws everything that shows now into a window of that size in pixels.
  void Draw(const Stage& stage, int width, int height);

  /// Toasts, dialogs and other things of the host have places too: the dialog's buttons.
  struct DialogButton {
    Rect rect;
    int result;
  };
  static std::vector<DialogButton> DialogButtons();

 private:
  void Draw(const Stage& stage, const Spot& spot);
  void DrawIcon(const Spot& spot, float alpha);
  void DrawToasts();
  void DrawDialog();
  void DrawBusy();
  void Plate(Rect rect, const BoxLook& look, float alpha = 1) { canvas.Box(rect, look, alpha); }

  Canvas canvas;
};

/// Toasts and moving signs: the picture changes although no control does.
bool MovesByItself();

}  // namespace View
