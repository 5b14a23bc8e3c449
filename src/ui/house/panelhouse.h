// The home: a room with a shop keeper, a herald, the player himself, a storekeeper and a mailbox. A finger
// turns the view, a tap on somebody leads on.
#pragma once

#include "ui/window.h"

class CHousePanel : public Window {
 public:
  void OnOpen(Ref) override;
  void OnReopen() override {}
  void OnClose() override;
  void OnTabShown() override;
  void OnTabHidden() override;
  void OnFightBegin() override;
  void OnFightOver(bool) override;
  void Update(double) override;
  void SecondUpdate(double) override;

  /// The view turns to a figure, at once or in its time; when the player is elsewhere, as soon as he comes.
  void SetGuideTab(int figure, bool atOnce);
  bool IsMoving() const;  ///< it still turns
  /// The same, and once it faces him goes where that figure leads.
  void OnClickOpenNPC(int figure, bool atOnce);

  void OnClick(int figure);  ///< goes where a figure leads
  void OnClickBag();
  void OnClickCloseMainHero();

  // The surface under the finger.
  void StartDrag();
  void OnDrag();
  void OnClickRoom();

  CALLS(CHousePanel, SetGuideTab, OnClickOpenNPC, OnClick, OnClickBag, OnClickCloseMainHero, StartDrag,
        OnDrag, OnClickRoom)

 private:
  void Turn();
  void ShowMenu(bool shows);

  int wanted = 0;  ///< the figure to which the view is to turn, 0 for none
  int shown = 0;   ///< the last one to which it was turned
  bool isAtOnce = false;
  int visited = 0;  ///< to whom he goes when the view is there
  float dragged = 0;
  bool holds = false;  ///< no input while the view moves by itself
};

inline CHousePanel g_HousePanel;
