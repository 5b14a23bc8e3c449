// The secret area, which players occupy and loot.
#pragma once

#include "logic/session.h"
#include "logic/warrior.h"

class CSecretArea {
 public:
  int m_plunderTimes = 0;     ///< loots left today
  int m_buyPlunderTimes = 0;  ///< loots bought today
  Items m_lootItems;          ///< what the running fight can bring

  TeamLayout hangUpTeam, defenceTeam;  ///< who occupies the player's site, and who defends it
  bool IsInSecretAreaTeam(Id hero) const { return IsInTeam(hangUpTeam, hero) || IsInTeam(defenceTeam, hero); }
};

inline CSecretArea g_SecretArea;
CLEARED_AT_LOGIN(g_SecretArea);
