#pragma once

#include "data/property.h"
#include "data/template.h"

/// The bonuses that the expedition's stars buy, a choice after every second gate.
struct ExpBuff {
  int id;
  int floor;  ///< gates passed
  PropertyPairs buff1;
  int count1;  ///< its price in stars
  PropertyPairs buff2;
  int count2;
  PropertyPairs buff3;
  int count3;
};
