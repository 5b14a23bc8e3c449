// A window that raises a mech: it shows how the mech looks and who wears it, and arrows lead on to those that
// the hero's mates wear.
#pragma once

#include "logic/item/treasure.h"
#include "network/told.h"
#include "network/wait.h"
#include "ui/window.h"

class MechWindow : public Window {
 public:
  void ToOpen(Id mech);

  void OnOpen(Ref) override {
    isPlaying = false;
    power.Forget();
  }
  /// What was asked for shows when its effect has played.
  void Draw() override;

  void OnClickCurEquip();  ///< to the heroes
  void OnClickLeft() { Turn(-1); }
  void OnClickRight() { Turn(1); }

 protected:
  /// These are its first controls.
  enum Control { Box, Card, Name, BtnHero, BtnLeft, BtnRight, Step, OwnControls };

  explicit MechWindow(const char* name) : name(name) {}

  /// Below the mech itself.
  virtual void ShowLevels(const CTreasure& mech) = 0;

  /// Its model, or its picture if it has none.
  Ref Look() const { return m_wnd[m_wnd[Box]->active ? Box : Card]; }
  /// nullptr while the window is closed, or when the player no longer has it.
  const CTreasure* Mech() const;
  /// What follows when the mech has been raised: the effect plays, then its new level shows. `done` runs in
  /// between.
  void ShowResult(Request& raising, std::function<void()> effect, std::function<void()> done = {});

  Id entry = 0;
  Wait raising;
  bool isPlaying = false;  ///< an effect, over what was there before

 private:
  void Turn(int by);

  const char* name;
  Told<std::int64_t> power;  // of the mech
};
