#pragma once

#include "data/template.h"

/// The places where heroes train.
struct DtcombatcustomsTemplate {
  int id;
  int customs;  ///< stage that opens it
  int nextcustoms;
  int lvlimit;  ///< of the player
  int reward1, reward2;
  int scene;
  int guardid, train;  ///< the heroes who guard it, and who spar there
  std::string desc;
  std::string combat;
  std::vector<int> eventid;  ///< heroes who may drop in
  std::vector<Id> drop1, drop2;
};
