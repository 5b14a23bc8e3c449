#pragma once

#include "data/template.h"

/// The main character's equipment. What the player sees of an item of any kind comes from
/// Template::GetItemTemplate.
struct EquipTemplate {
  Id entry;
  int param1;  ///< price at which it is sold
  int param2, param3;
  std::string name;
  int grouptype;          ///< suit, 0 for none
  std::string cehuayong;  ///< a note of the designers
  int lv;
  int quality;  ///< EquipQuality
  std::string icon;
  std::vector<int> hyperlink;
  std::string desc, hdesc;
  int idSuit;
  int pos;                                       ///< slot, 1 to 9
  std::vector<std::pair<int, double>> property;  ///< of holy equipment; the server sends that of all other
  std::vector<std::pair<int, double>> appendproperty;
  int owner, avatar;
  int exp;  ///< what it is worth as material for advancing another piece
};
