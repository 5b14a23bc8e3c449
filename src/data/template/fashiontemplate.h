#pragma once

#include "data/property.h"
#include "data/template.h"

/// The main character's dresses, a row for each part. A dress as a whole is read from its first row.
struct FashionTemplate {
  int entry;
  int id;  ///< dress, from 1 on
  std::string name;
  std::string Icon1, Icon2;  ///< by profession, as the next lists
  std::vector<Id> avatarId, weaponId;
  std::vector<std::string> msg;  ///< what the whole dress adds to the skills
  int partsid;                   ///< 1 head, 2 top, 3 bottom
  std::string partsName;
  std::string partsIcon1, partsIcon2;
  PropertyPairs attr;
  Items needItems;
};
