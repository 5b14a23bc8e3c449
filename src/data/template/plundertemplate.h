#pragma once

#include "data/template.h"

/// The mines that players take from each other. Mines 1 and 2 are public: nobody has to fight for them.
struct PlunderTemplate {
  int id;  ///< its thousands are the `id` of its band in PlunderLevelTemplate
  int pages;
  int pattern;  ///< arrangement of the page
  int number;   ///< place on the page, from 1
  std::string name;
  int icon;  ///< grade: ResGoldLvType, ResDiamondLvType or ResEnergyLvType
  std::string pic;
  Id item;
  int baseparam, numsparam;  ///< yield of a period: fixed, and for the player's level
  int minutes;               ///< length of a period
  int basetime;              ///< seconds for which it can be held
};
