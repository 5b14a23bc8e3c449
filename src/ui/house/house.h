// The room behind the third tab. It lies in the idle world's scene, at a place of its own: five figures in a
// row, the player's main character in the middle, and the camera, which turns along them with the finger.
#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <optional>

#include "battle/gameunits/baseunit.h"
#include "lib/clock.h"
#include "ui/models.h"

class CHouse {
 public:
  enum Figure { Shop = 1, Rank, MainHero, Store = 5, Mailbox };

  /// In place of the idle world. The camera stands where it was, or at rest: in the middle.
  void Show(bool atRest);
  void Hide();
  bool IsShown() const { return isShown; }

  /// The player's figure wears what he wears, and a dot tells where something waits.
  void Refresh();

  // The camera. Advance() is one frame of it.

  void Drag(float by);
  void TurnTo(int figure, bool atOnce);
  void Approach(int figure);
  void StepBack();  ///< to where it was before
  bool IsMoving() const { return target || !step.IsOver(); }
  void Advance();

  /// Who stands at a point, counted from the middle of the screen; 0 for nobody.
  int FigureAt(glm::vec2 point) const;
  /// The place on the screen that a figure takes; none for nobody.
  ::Place PlaceOf(int figure) const;

 private:
  /// Where it is: how far the finger has turned it, and how much nearer it has come to somebody.
  struct View {
    float turned = 0, nearer = 0;
  };
  void Build();
  void Bring(int figure);
  void Place();

  Ref room;
  std::array<Unit, Mailbox + 1> figures;
  int wanted = 0;  ///< counts the main characters: only the last one asked for comes in
  PlayerLook look;
  std::string name;
  bool isShown = false;

  View view, before;
  std::optional<float> target;  ///< it turns there by itself
  float speed = 0;
  View from, to;
  Timer step;  ///< it goes from one to the other
};

extern CHouse g_House;
