// The main character's rebirth: what the next one asks for and brings, and the choice among the skills that
// all of them have brought.
#pragma once

#include "data/template/maintransfertemplate.h"
#include "ui/window.h"

class CReincarnationPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickHeroChange();
  void OnClickSkillPos();  ///< chooses a skill
  void OnClickCheckSkill();
  CALLS(CReincarnationPanel, OnClickHeroChange, OnClickSkillPos, OnClickCheckSkill)

  /// The part "RebirthStep": the title and the skills that a rebirth brings.
  static void ShowStep(Ref part, const MainTransferTemplate& step);

 private:
  void ShowQuests(const MainTransferTemplate& step);

  int chosen = 0;  ///< position of the skill that he looks at, at first of his own
};

inline CReincarnationPanel g_PanelReincarnation;
