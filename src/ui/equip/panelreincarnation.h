// The main character's rebirth: what the next one asks for and brings, and the choice among the skills that
// all of them have brought.
#pragma once

#include "data/template/maintransfertemplate.h"
#include "ui/window.h"

class CReincarnationPanel : public Window {
 public:
  void OnOpen(Ref) override;

  void OnClickHeroChange();
  void OnClickSkillPos();  ///< chooses a skill
  void OnClickCheckSkill();
  CALLS(CReincarnationPanel, OnClickHeroChange, OnClickSkillPos, OnClickCheckSkill)

  void OnPlayerInfo() override { Fresh(); }

  /// The part "RebirthStep": the title and the skills that a rebirth brings.
  static void ShowStep(Ref part, const MainTransferTemplate& step);

 private:
  void Fresh();
  void ShowQuests();
  void ChooseOwnSkill();  ///< in place of one that he has only looked at
};

inline CReincarnationPanel g_PanelReincarnation;
