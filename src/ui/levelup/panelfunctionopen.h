// A feature has opened: its button flies to its place.
#pragma once

#include "ui/window.h"

class CPanelFunctionOpen : public Window {
 public:
  /// The button is the child at `path` of an open window; `whenShown` runs once it is back in its place.
  void OpenFunction(std::string window, std::string path, std::function<void()> whenShown = {});

  void OnOpen(Ref wnd) override;
  void OnClose() override { Arrive(); }
  CALLS(CPanelFunctionOpen, OpenFunction)

 private:
  void Arrive();

  Ref button;
  glm::vec3 target{0};  ///< its place on the screen
  std::function<void()> whenShown;
};

inline CPanelFunctionOpen g_PanelFunctionOpen;
