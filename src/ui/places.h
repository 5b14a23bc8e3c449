// Rows of a ranking with rewards. The first three places have medals, which stand at 0 to 2, the others their
// number at 3.
#pragma once

#include <string>
#include <vector>

#include "data/gamemessage.h"
#include "host/object.h"

inline void ShowPlace(Ref row, int place) {
  for (int medal = 0; medal < 3; ++medal) row[medal]->active = place == medal + 1;
  row[3]->active = place > 3;
  row[3]->text = std::to_string(place);
}

/// The player's own place; the text of that key while he has none.
inline std::string PlaceText(int place, const char* none) {
  return place > 0 ? std::to_string(place) : GameMessage(none);
}

/// Who holds a place; nullptr while nobody does.
template <class Record>
const Record* HolderOf(int place, const std::vector<Record>& ranking) {
  return place >= 1 && place <= std::ssize(ranking) ? &ranking[std::size_t(place - 1)] : nullptr;
}
