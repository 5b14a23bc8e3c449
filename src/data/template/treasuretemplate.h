#pragma once

#include "data/template.h"

/// The mechs that heroes wear, and those that only feed others.
struct TreasureTemplate {
  int id;
  int type;    ///< 1 can be worn, 0 is only material
  Id cimelia;  ///< by which all else knows it; 0 stands for a hero without one
  std::string name, desc;
  std::vector<int> hyperlink;
  std::string getway;
  int quality;
  int exp;                                   ///< what it is worth as material
  std::vector<std::pair<int, double>> fate;  ///< bonus for the heroes it is made for
  std::vector<int> fateher1;                 ///< of these, one card for each hero
  std::vector<int> fatehero;                 ///< the cards that get it
  int model;                                 ///< avatar that is shown in place of the icon, 0 for none
  std::string icon;
};
