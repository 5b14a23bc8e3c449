// The tutorials. A guide leads the player by the hand through one thing, a step after the other; the server keeps
// which he has finished. What a guide does is told by its row of GuideTemplate:
//
//   [36, 25, [], false, [
//     {"panel": "MainPanel", "showText": "体能修炼开放了！", "maskAlpha": 0.6, "OnNext": "CPanelMain:SetToggleValue(1)"},
//     {"panel": "MainPanel", "ctrl": "*/Toggle2", "maskAlpha": 0.2},
//     {"panel": "EquipPanel", "ctrl": "*/BtnTrain", "maskAlpha": 0.2}]],
//
// CPanelGuide shows the step.
#pragma once

#include <string_view>

#include "data/template/guidetemplate.h"
#include "host/calls.h"

class CGuideHelper {
 public:
  /// Starts a guide in place of the one that runs, unless the player has finished it or is past its level.
  void Open(int guide);
  /// Ends the running guide and saves nothing.
  void Close();
  /// Ends it for good, and those that follow it.
  void SkipAll();

  /// Goes on where a finished guide has left the player, else with what his level has brought.
  void OpenIfExsitNext();
  void OpenLevelupGuid();

  bool IsRunning() const { return id != 0; }
  bool IsAtStart() const { return curstep == 0; }
  /// What the player is to do now; nullptr without a guide, and while the server saves one.
  const GuideStep* Step() const;
  /// He has done it.
  void Next();

 private:
  bool IsValid(int guide) const;
  void GoTo(std::size_t step);
  void Follow(int finished, bool isFight);

  int id = 0;  ///< 0 while none runs
  std::size_t curstep = 0;
  bool isSaving = false;
};

extern CGuideHelper GuideHelper;

void GLOpenGuide(int guide);
void GLOpenIfExsitGuide();

/// A new player has closed a window that a guide follows.
void Newplayer(std::string_view window);

/// An experienced player may skip all guides.
void GuideBreak();
CALLABLE_FUNCTION(GuideBreak);
CALLABLE_FUNCTION(GLOpenGuide);
