#pragma once

#include "data/template.h"
#include "lib/vector.h"

/// Where the target of a step lies, seen from its speech: a speech "Bottom" stands above it.
enum class GuideLayoutStyle : int {
  Center, Left, Right, Bottom, Top, BottomLeft, BottomRight, TopLeft, TopRight
};

/// A step of a tutorial. The player presses a control, or reads a speech and taps anywhere.
struct GuideStep {
  std::string panel;     ///< the window that it is about
  std::string ctrl;      ///< the way to the control, as in FindPath; a speech has none
  std::string showText;  ///< what the tutor says; with a control it may be nothing
  int avatarID = 1319801;  ///< the tutor
  GuideLayoutStyle layoutStyle;
  glm::vec3 layoutStyleOffSetPos;  ///< moves the speech to the right and up
  double maskAlpha = 1.0 / 255;    ///< how dark all else becomes
  double scaleSize = 0.75;         ///< of a large control, how much is open: 1.2 times that, around its middle
  glm::vec3 moveCenter;            ///< how far from there, to the right and up

  double stepDelay;      ///< seconds before the control is looked for
  bool showWait = true;  ///< nothing can be tapped meanwhile, unless the last step has hidden the guide
  bool skipAble = true;
  bool toggleOff;   ///< a toggle that is on goes off first, so that it acts when it is pressed
  bool offOldFunc;  ///< the control does not act; OnNext does

  std::string OnNext;     ///< a call text that runs when it is done
  bool HideGuideAndPass;  ///< a fight begins, and the guide is out of sight until its next target is there
  bool battle;            ///< a fight begins: no other guide follows this one
  bool save;              ///< from here on the server counts the guide as finished
};

/// The tutorials.
struct GuideTemplate {
  int id;
  int lv;                        ///< from this level on the player does without it
  std::vector<int> idNext;       ///< the guides that go on from here
  std::vector<GuideStep> steps;  ///< without any it never opens
};
