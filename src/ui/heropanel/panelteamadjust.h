// Puts the main team in another order: a card is dragged onto another place, and both change. The team itself
// changes when the player confirms.
#pragma once

#include "logic/warrior.h"
#include "ui/window.h"

class CTeamAdjustPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  // Places count from 1.

  void OnItemDragStart(int place);
  void OnCheckHoverIn(int place) { HoverIndex = place; }
  void OnCheckHoverOut(int place);
  void OnItemDragEnd(int place);  ///< where the drag began
  void OnClickConfirm();
  void OnClickRecommendHeros() { UIUtility::ShowPanel("HeroRecommendPanel"); }
  CALLS(CTeamAdjustPanel, OnItemDragStart, OnCheckHoverIn, OnCheckHoverOut, OnItemDragEnd, OnClickConfirm,
        OnClickRecommendHeros)

 protected:
  TeamLayout ids;  ///< the order so far

 private:
  bool HasHero(int place) const;

  int HoverIndex = 0;  ///< the place under the card that is dragged, 0 for none
};

inline CTeamAdjustPanel g_TeamAdjustPanel;
