// Tells where something is earned, and leads there. Prices and materials open it when they are tapped:
//
//   g_PanelHyperlink.OpenPanel(item, count);
//   ShowTips("Missing", item, count)          in call texts
#pragma once

#include "lib/json.h"
#include "logic/warrior.h"
#include "ui/window.h"

class CPanelHyperlink : public Window {
 public:
  /// For an item, a piece of equipment or a mech, and how many are needed of it. Of a hero's card the free
  /// heroes count, `except` the one who is raised; he stays out at the next opening too. With `includeSelf`
  /// all count.
  void OpenPanel(Id item, std::int64_t needed = 0, bool withModel = false, Id except = 0,
                 bool includeSelf = false);
  void OpenPanelFromFate(Id card, bool includeSelf = false);
  void OpenByEquipPanel(Id piece) { OpenPanel(piece); }
  void OnOpenByTreasure(Id mech, std::int64_t needed = 0) { OpenPanel(mech, needed); }
  /// Tells how many there are to get in place of what the player has.
  void OpenPanelWithAttr(Id item, std::int64_t count);

  // Beside a hero, who stays in view: it slides in, and out again when it closes.

  void OpenPanelWithMercenary(Id item, std::int64_t needed = 0);
  void ReOpenWithMercenary(Id item, std::int64_t needed = 0) { OpenPanelWithMercenary(item, needed); }
  void ShowMercenary(const Warrior& hero);

  void OnOpen(Ref) override;
  void OnClose() override;
  void OnClickClose() override;
  void Draw() override;

  void OnItemClick();
  CALLS(CPanelHyperlink, OpenPanel, OpenPanelFromFate, OpenByEquipPanel, OnOpenByTreasure, OpenPanelWithAttr,
        OpenPanelWithMercenary, ReOpenWithMercenary, OnItemClick)

 private:
  enum OpenType { Nothing, Owned, Attributes };
  /// False when nothing has that id.
  bool Set(OpenType type, Id item, std::int64_t count);
  std::int64_t Count() const;

  OpenType openType = Nothing;
  Id entry = 0;
  std::int64_t itemCount = 0;
  Id checkID = 0;
  bool bIncludeSelf = false;
  bool bWithMercenary = false;
};

inline CPanelHyperlink g_PanelHyperlink;
