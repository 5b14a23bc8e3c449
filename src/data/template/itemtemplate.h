#pragma once

#include "data/template.h"

/// Everything that can be owned, earned or paid with, apart from equipment, mechs and runes.
struct ItemTemplate {
  Id entry;
  std::string name;
  std::string icon;
  int bagType;   ///< Bag_Type, 0 when the bag does not show it
  int mainType;  ///< ItemMainTypes; 9 is material for wings
  /// Of a hero or his soul the card, of a point PointTypes, of equipment material ItemSubTypes.
  int subType;
  int effect;   ///< what one of it gives; of a box the reward that is in it
  int effect2;  ///< of a club's gift the experience of the key
  int quality;
  int gemType;
  std::vector<std::pair<int, double>> property;  ///< of a gem
  /// Ways to get it: HyperlinkTemplate, or main stages above 100.
  std::vector<int> hyperlink;
  std::string hdesc;
  std::string desc;
  std::string getway;  ///< the ways in words
  int price;           ///< at which it is sold
  int useType;         ///< UseItemType
  Items useCost, useReward;
  int batchUse;  ///< 1: several can be used at once
  int debris;    ///< 1: a fragment of something
};
