// Items: everything that can be owned, earned or paid with. Windows show them by their entry; what the player
// holds comes as records of the server.
#pragma once

#include <string>

#include "data/template/itemtemplate.h"

/// How many of an item the player holds.
struct CItem {
  Id type;  ///< its entry
  int amount;

  /// The name in the colour of its quality; "" with an error line for an unknown entry.
  static std::string GetColorNameDesc(Id entry);
  /// The frame of what there is to show: a soul, a hero, a fragment and all else have their own.
  static const char* GetItemQualitySpriteName(const ItemTemplate& item);

  /// How many the player owns.
  static std::int64_t GetItemCount(Id entry);
  /// The same as tips tell it: also of currencies, experience, heroes and mechs, large numbers shortened.
  static std::string GetOwnedText(const ItemTemplate& item);
};
