// Draws of heroes: one or ten for diamonds, one to ten for tickets. An effect plays, then the results show, and
// meanwhile this window's view is away.
#pragma once

#include "network/wait.h"
#include "ui/cost.h"
#include "ui/gacha/prize.h"
#include "ui/window.h"

/// What draws cost now. The day's first one for diamonds is free, the first ten are cheaper.
Cost DrawCost(int count);
Cost TicketCost(int count);

class CGachaPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void OnReopen() override {}
  void Draw() override;
  void Update(double) override { ComeBack(); }
  bool CanLeave() const override { return !isAway; }

  /// Asks for so many draws if they can be paid, and tells whether it has. For diamonds there are one and ten.
  bool DrawHeroes(int count, bool forDiamonds, const Cost& price);
  /// Shows the view again when nothing is drawn any more and no result shows.
  void ComeBack();

  void OnSpecialRun(int count) { DrawHeroes(count, true, DrawCost(count)); }
  void OnNormalRun(std::optional<int> count);  ///< without a number as many as there are tickets
  void OnPassEffect();                         ///< goes on to the result
  void OnExchange();
  void OnClickShopExtreme();
  CALLS(CGachaPanel, OnSpecialRun, OnNormalRun, OnPassEffect, OnExchange, OnClickShopExtreme)

 private:
  void ShowFeatured();
  void ShowView();
  void Play(Ref from, const Json& reply, bool isForDiamonds);
  void LetPass(bool can);
  void ShowResult();

  Prizes prizes;
  Items extra;
  bool isForDiamonds = false;
  bool isAway = false, isPlaying = false, canPass = false;
  Wait drawing;
};

inline CGachaPanel g_GachaPanel;

/// So many heroes more fit into the bag. If not, the player is told.
bool HasRoom(int heroes);
