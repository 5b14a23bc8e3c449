// An institute: its guard while it is locked, the choice of heroes for a research, and the research.
#pragma once

#include <vector>

#include "logic/warrior.h"
#include "ui/window.h"

struct config_magic_school;
struct Research;

class CPanelMagicProduce : public Window {
 public:
  void OpenPanel(int institute);  ///< a row of config_magic_school
  void OnOpen(Ref) override;
  void Draw() override;
  void OnFightBegin() override;
  void OnFightOver(bool won) override;

  void OnClickFight();
  void OnClickWarrior();  ///< chooses a hero, or leaves him out again
  void OnClickConfirm();  ///< begins the research
  void OnClickHelp();     ///< asks the club
  void OnClickHarvest();
  CALLS(CPanelMagicProduce, OnClickFight, OnClickWarrior, OnClickConfirm, OnClickHelp, OnClickHarvest)

 private:
  void ShowGuard();
  void ShowChoice(const Research& research);
  void ShowResearch(const Research& research);
  void OpenGuide();  ///< while there are heroes to choose
  Research* Shown() const;
  bool IsIdle() const;  ///< heroes can be chosen
  /// Those who work nowhere else, the best for this research first.
  Warriors Candidates() const;

  const config_magic_school* institute = nullptr;
  std::vector<Id> chosen;
  int guard = 0;             ///< whose model stands in the box
  bool fightsGuard = false;  ///< other fights may cover the window too
};

inline CPanelMagicProduce g_PanelMagicProduce;
