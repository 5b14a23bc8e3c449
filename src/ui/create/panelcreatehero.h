// The new player chooses the hero who goes with him. With that the role is complete, and the game begins.
#pragma once

#include "ui/window.h"

class CPanelCreateHero : public Window {
 public:
  /// For a role with that name and profession, by its position in the role window.
  void Open(std::string name, int profession);

  void OnOpen(Ref wnd) override;
  void OnReopen() override {}  ///< whoever is chosen stays so
  void OnClickClose() override;

  void OnToggleHero(int card);
  void ConfirmSelect();
  /// The server has refused the role.
  void CreateReturn(int ret);
  /// The server has made the role and logged it in.
  void EnterProcess();
  CALLS(CPanelCreateHero, OnToggleHero, ConfirmSelect)

 private:
  std::string createname;
  int sexIndex = 0;
  int recordIndex = 0;  ///< the chosen card, from 1
  bool isCreated = false;
  Ref box, speciality, name;
};

inline CPanelCreateHero g_PanelCreateHero;
