#pragma once

#include <optional>

#include "data/template.h"
#include "lib/vector.h"

/// Where the target of a step lies, seen from its speech: a speech "Bottom" stands above it.
enum class GuideLayoutStyle : int {
  Center,
  Left,
  Right,
  Bottom,
  Top,
  BottomLeft,
  BottomRight,
  TopLeft,
  TopRight
};

/// Until when the player goes on by himself: somebody of his has come to a place, a monster is dead, one of his
/// has cast a skill.
enum class GuideRepStep : int { None, POSTRIGGER = 3, MONSTERDEAD, SKILLCAST };

/// A step of a tutorial. The player presses a control, or reads a speech and taps anywhere.
struct GuideStep {
  std::string panel;     ///< the window that it is about
  std::string ctrl;      ///< the way to the control, as in FindPath; a speech has none
  std::string showText;  ///< what the tutor says; with a control it may be nothing

  // In place of pressing the control:
  std::string from, to;  ///< he drags one control to another, as a hand shows him
  GuideRepStep repStep;  ///< he goes on by himself, and a box tells him what for
  int effect;            ///< marks the place to which he is to come,
  glm::vec3 pos;         ///< and where in the scene that is
  bool functionOpen;     ///< he watches how the control comes flying to its place
  bool unlock;           ///< he watches how its lock breaks

  int avatarID = 1319801;  ///< the tutor
  glm::vec3 avatarPos;     ///< moves him
  glm::vec3 avatarScale{1};
  glm::vec3 avatarRotation;               ///< in degrees
  std::optional<std::string> npcTexture;  ///< a picture beside him; "" is the usual one
  std::string texture;                    ///< the sign in the box
  int sound;
  GuideLayoutStyle layoutStyle;
  glm::vec3 layoutStyleOffSetPos;  ///< moves the speech to the right and up
  double maskAlpha = 1.0 / 255;    ///< how dark all else becomes
  double scaleSize = 0.75;  ///< of a large control, how much is open: 1.2 times that, around its middle
  glm::vec3 moveCenter;     ///< how far from there, to the right and up

  double stepDelay;      ///< seconds before the control is looked for
  double delayTime;      ///< and after it is there, before anything can be touched
  bool showWait = true;  ///< nothing can be tapped meanwhile, unless the last step has hidden the guide
  bool skipAble = true;
  bool anyPos;      ///< a tap anywhere does it, too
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
  bool noRecord;                 ///< the server never hears of it: it can be opened again and again
  std::vector<GuideStep> steps;  ///< without any it never opens
};
