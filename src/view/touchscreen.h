// The finger of a play. It finds a control by the place where that stands, and goes on from there as the mouse does.
#pragma once

#include "host/touch.h"
#include "view/stage.h"

namespace View {

/// From its beginning on the host knows where controls stand, and plays meet what lies over them. It lives as long
/// as the program.
class Touchscreen : public Touch::Screen {
 public:
  Touchscreen();

  std::string Press(Ref control, double part) override;
  std::string MoveOver(Ref control) override;
  void Move(glm::vec2 by) override { stage.Move(at += glm::vec2(by.x, -by.y)); }
  void Lift() override { stage.Release(at); }
  std::vector<Ref> Controls() override;

  /// Arranges the windows as they are now. False when nothing has changed.
  bool Update();
  /// Brings the finger over a control, beside what lies over that. What has no place of its own is felt all over
  /// what answers for it.
  std::string Find(Ref control, double part = 0.5);

  Stage stage;

 private:
  glm::vec2 at{0};  ///< where the finger is
  bool updates = false;
};

/// The one that the program has.
Touchscreen& Screen();

}  // namespace View
