// A worn piece and what can be made of its slot: it is enhanced, set with gems and advanced, on a page each
// (equipgems.cpp, equipadvance.cpp). Arrows lead to the next slot.
#pragma once

#include <array>

#include "lib/clock.h"
#include "logic/teamgembag.h"
#include "logic/warrior.h"
#include "ui/cost.h"
#include "ui/equip/material.h"
#include "ui/window.h"

struct CTeamEquip;

class CEquipTipsPanel : public Window {
 public:
  void OpenPanel(std::optional<Id> piece);

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClickClose() override;
  void OnClose() override;
  void Update(double now) override;
  bool CanLeave() const override { return !busy; }

  // Tabs.
  void OnClickIntensify();
  void OnClickGem();
  void OnClickEnchant() {}  ///< has no page
  void OnClickAdvance();
  void OnClickGamLock();
  void OnClickAdvancedLock();

  void OnClickLeft() { GoToSlot(-1); }
  void OnClickRight() { GoToSlot(1); }
  void OnClickChangeBtn();
  void OnClickGold();
  void OnClickCostItem(Id item, std::int64_t count);

  // Enhancing. Without a number as many levels as can be paid, up to five.
  void OnClickIntensifyOnTime(std::optional<int> times);
  void OnClickIntensifyOnFiveTime() { OnClickIntensifyOnTime({}); }

  // Gems.
  void OnClickGemGrid(int place);  ///< chooses a place, 1 to 4
  void OnWearGem(Id entry);        ///< sets one into the chosen place
  void OnClickRemoveGem();
  void OnClickUpgradeGem();
  void OnClickAutoUpgradeGem();  ///< raises the gem again and again, until something is missing
  void OnToggleUseDiamond();     ///< diamonds pay for gems that are missing
  void OnClickGemMat();

  // Advancing. Up to five materials lie in places of their own.
  void OneClickAdvanceUp();  ///< fills them
  void OpenEquipSelectPanel(int place);
  void SetSingleAdvanceEquip(int place, std::optional<Material> material);
  void CancelMaterial(int place);
  void OnAdvanceUp();

  CALLS(CEquipTipsPanel, OpenPanel, OnClickIntensify, OnClickGem, OnClickEnchant, OnClickAdvance,
        OnClickGamLock, OnClickAdvancedLock, OnClickLeft, OnClickRight, OnClickChangeBtn, OnClickGold,
        OnClickCostItem, OnClickIntensifyOnTime, OnClickIntensifyOnFiveTime, OnClickGemGrid, OnWearGem,
        OnClickRemoveGem, OnClickUpgradeGem, OnClickAutoUpgradeGem, OnToggleUseDiamond, OnClickGemMat,
        OneClickAdvanceUp, OpenEquipSelectPanel, CancelMaterial, OnAdvanceUp)

 private:
  enum Page { Enhance = 1, Gem, Enchant, Advance };

  void ShowPage(Page page);
  void ShowTop(const CTeamEquip& piece);
  void LockTabs();
  void GoToSlot(int step);

  void ShowEnhancement();
  Cost EnhancementCost(int levels) const;
  int LevelsAtOnce() const;  ///< as many as he can pay, up to five; 1 if none

  void ShowGemPage();
  void ShowLooseGems(Ref list);
  std::optional<GemRecord> ChosenGem() const;
  void UpgradeGem();
  void Raise(const GemRecord& gem, const std::vector<Id>& others, bool isDiamond);
  void RaiseOn();
  void StopRaising();

  void ShowAdvancePage();
  void ShowHeroes(Ref grid, const Warriors& heroes, bool canRise);
  void DropMissing();
  void ShowMaterials();
  void ShowExperience();
  std::vector<Material> FreeMaterials() const;

  const CTeamEquip* Piece() const;
  Ref Bottom() const { return m_wnd[1]; }
  Ref GetGemPage() const { return Bottom()[4]; }
  Ref GetAdvancePage() const { return Bottom()[8]; }

  int curPos = 0;  ///< the slot
  Page showType = Enhance;
  Wait busy;  ///< the slot is enhanced, or materials are being used up: the player stays there

  int selectGridIndex = 1;  ///< the chosen place for a gem
  bool isAutoUpgrade = false;
  Timer raised;  ///< since that has last asked
  Wait raising;

  std::array<std::optional<Material>, 5> materials;
  Wait advancing;
};

inline CEquipTipsPanel g_EquipTipsPanel;
