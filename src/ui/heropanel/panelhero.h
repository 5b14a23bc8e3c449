// The heroes: the main team in its six slots, everybody else in the bag below. A card that is held long can
// be dragged into the team.
#pragma once

#include "logic/warrior.h"
#include "ui/window.h"

class CHeroPanel : public Window {
 public:
  void OnOpen(Ref wnd) override;
  void OnTabShown() override { OnOpen(m_wnd); }
  void Draw() override;

  void OnClickMercenary(int slot);
  void OnClickMercenaryItem();  ///< of the bag
  void OnClickAutoAdjustTeam();
  void OnClickAddBagSize();

  void OnItemPress();
  void OnItemDragStart();  ///< it has been held long
  void OnCheckHoverIn(int slot) { HoverIndex = slot; }
  void OnCheckHoverOut(int slot);
  void OnItemDragEnd();

  void OnClickReinforcements();
  void OnClickRelive();
  void OnClickGroup();
  void OnClickList();
  void OnClickAdjustTeam();
  CALLS(CHeroPanel, OnClickMercenary, OnClickMercenaryItem, OnClickAutoAdjustTeam, OnClickAddBagSize,
        OnItemPress, OnItemDragStart, OnCheckHoverIn, OnCheckHoverOut, OnItemDragEnd, OnClickReinforcements,
        OnClickRelive, OnClickGroup, OnClickList, OnClickAdjustTeam)

 private:
  void DrawTeam(const TeamLayout& team);
  void DrawBag(const TeamLayout& team);
  void Field(const WarriorPtr& hero, int slot);
  void BuyPlaces();

  Warriors heros;            // in the slots that show, from the first on without a gap
  TeamLayout strongestTeam;  // asked for by one tap: it shows by strength until the player comes back
  WarriorPtr flingWarrior;   // is being dragged
  int HoverIndex = 0;        // over this slot
};

inline CHeroPanel g_HeroPanel;
