// One lord: how he stands, what he may drop and who marches against him. Here the player sends his team, and spares it
// the rest of its way.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

/// Its number among the teams that are arranged.
inline constexpr int kLordTeam = 4;

class CPanelLordInfo : public Window {
 public:
  /// Asks how he stands, and opens with the answer if the map still shows.
  void Look(Ref map, int lord);
  void OnFought(int lord);  ///< a team was there

  void OnOpen(Ref) override;
  void Draw() override;
  void Update(double) override;

  void OnClickFightOnce();
  void OnClickFightMany();  ///< as often as the heart points allow
  void OnClickSpeedUp();
  CALLS(CPanelLordInfo, OnClickFightOnce, OnClickFightMany, OnClickSpeedUp)

 private:
  void ShowFight();
  void Fight(int times);

  int m_LordID = 0;
  Wait asking;
};

inline CPanelLordInfo g_PanelLordInfo;
