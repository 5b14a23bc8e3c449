// Turns heroes and mechs back into what was spent on them: untrained heroes are taken apart, up to five at a
// time; a trained one, or a mech, is reborn. All that comes back is previewed first.
#pragma once

#include <array>

#include "logic/warrior.h"
#include "network/msgwarrior.h"
#include "ui/window.h"

class CHeroRelivePanel : public Window {
 public:
  static constexpr int kPlaces = 5;

  enum Tab { Descomend = 1, Rebirth, Mechs };
  void OnOpenRelive(int tab);
  void OnOpen(Ref) override;
  void OnRefresh() override { ShowTab(); }
  void OnHeroes() override;
  void OnPlayerInfo() override;
  void SetTag(int tab);

  // To take heroes apart.

  void OnClickPlace(int place);  ///< from 1: an empty one is filled, another one emptied
  void AddChose();
  void ReduceChose(int place);
  void OnClickAutoAdd();
  void OnClickDecompose();
  void OnClickSpecialShop();
  void OnClickDecomposeReturn() { SetHeros({}); }  ///< the server has done it

  // To let one be reborn.

  bool IsChosen(Id hero) const { return m_wnd && hero && hero == curWarrior; }
  void OnClickChoose();
  void OnClickCancel() { Fresh(); }
  void OnClickNormalRelive() { Relive(CMsgWarrior::Normal); }
  void OnClickPrefectRelive() { Relive(CMsgWarrior::Perfect); }
  void Fresh(Id hero = 0);  ///< chooses him, or nobody

  // The same for a mech.

  void OnClickMechAdd();
  void OnClickMechRedece() { OnChooseMechReturn(); }
  void OnClickMechNormal() { ReliveMech(CMsgWarrior::Normal); }
  void OnClickMechPrefect() { ReliveMech(CMsgWarrior::Perfect); }
  void OnChooseMechReturn(Id mech = 0);

  CALLS(CHeroRelivePanel, OnOpenRelive, SetTag, OnClickPlace, AddChose, ReduceChose, OnClickAutoAdd,
        OnClickDecompose, OnClickSpecialShop, OnClickChoose, OnClickCancel, OnClickNormalRelive,
        OnClickPrefectRelive, OnClickMechAdd, OnClickMechRedece, OnClickMechNormal, OnClickMechPrefect)

 private:
  using Heros = std::array<Id, kPlaces>;
  void ShowTab();
  void SetHeros(const Heros& heros);
  void Relive(CMsgWarrior::ReliveType type);
  void ReliveMech(CMsgWarrior::ReliveType type);

  int tag = Descomend;  ///< the tab that showed last
  Heros curHeros{};     ///< to be taken apart; 0 for an empty place
  Id curWarrior = 0, curMech = 0;  ///< to be reborn
};

inline CHeroRelivePanel g_HeroRelivePanel;
