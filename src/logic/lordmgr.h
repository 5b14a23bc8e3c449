// The lords whom players fight together, each fight for heart points.
#pragma once

#include "logic/returningpoints.h"
#include "logic/session.h"
#include "logic/warrior.h"

class CLordMgr {
 public:
  int m_buyHeartTimes = 0;  ///< purchases of heart points today
  ReturningPoints hearts;   ///< until the next heart point

  const TeamLayout& GetFightTeam() const { return fightTeam; }  ///< who fights them
  void SetFightTeam(TeamLayout team) { fightTeam = std::move(team); }

  int GetHeartLimit() const;  ///< heart points come back up to it; 0 before the player may fight lords
  bool IsHeartMax() const;

 private:
  TeamLayout fightTeam;
};

extern CLordMgr g_LordMgr;
