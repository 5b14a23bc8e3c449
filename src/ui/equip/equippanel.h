// The main character with all that he wears, and what it adds up to: the second tab of the main window.
#pragma once

#include "lib/clock.h"
#include "network/wait.h"
#include "ui/models.h"
#include "ui/window.h"

class CEquipPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void OnReopen() override {}
  void Draw() override;
  void OnClickClose() override;

  void OnClickEquip(int slot);
  void OnClickAutoEquip();    ///< puts on the strongest piece for each slot
  void OnClickAutoInlay();    ///< sets the best gems
  void OnClickAutoEnhance();  ///< enhances all that is worn
  void OnClickAttDetail();
  void OnClickTrain();
  void OnClickReincarnation();
  void OnClickAvatar();  ///< he says something
  CALLS(CEquipPanel, OnClickEquip, OnClickAutoEquip, OnClickAutoInlay, OnClickAutoEnhance, OnClickAttDetail,
        OnClickTrain, OnClickReincarnation, OnClickAvatar)

 private:
  void ShowHero();

  PlayerLook look;  ///< as he stands there
  Ref model;
  Timer speaks;  ///< the main character, a remark
  Wait wearing;
  int tapped = 0;  ///< a slot, while that lasts
};

inline CEquipPanel g_EquipPanel;
