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

  /// Arranges the windows as they are now.
  void Update();

  Stage stage;

 private:
  std::string Find(Ref control, double part = 0.5);

  glm::vec2 at{0};  ///< where the finger is
  bool updates = false;
};

}  // namespace View
