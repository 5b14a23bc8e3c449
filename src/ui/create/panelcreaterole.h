// The new player chooses a profession and a name.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CCreateRolePanel : public Window {
 public:
  /// Offers one of these names. Opened hidden, the window waits for whoever shows it.
  void Open(std::vector<std::string> names, bool hidden = false);

  void OnOpen(Ref wnd) override;
  void Update(double) override;

  void RandomName();
  void SelHero(int profession);
  void OnConfirmName();
  /// The server has looked at the name: 0 when it is free.
  void OnCheckRoleNameReturn(int ret);
  CALLS(CCreateRolePanel, RandomName, SelHero, OnConfirmName)

 private:
  void Freeze();

  std::vector<std::string> names;
  bool hideOpen = false;
  std::string ReCordName;  ///< the name that the server looks at
  int recordIndex = 0;     ///< the chosen profession, from 1
  Wait check;              ///< until the server has looked, and for two seconds

  Ref box, input;
  Ref model;
  std::vector<Ref> effects;  ///< on the model
  bool turns = false;        ///< the model stands still and shows itself from all sides
};

inline CCreateRolePanel g_CreateRolePanel;
