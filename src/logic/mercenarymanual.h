// The manual of heroes: entries that are activated add something for good, and more once all of a type are.
#pragma once

#include <map>
#include <set>

#include "data/property.h"
#include "logic/session.h"

class CMercenaryManual {
 public:
  void Init(Json entries);
  void Activate(int type, int position);
  Property GetProperty() const;

 private:
  std::map<int, std::set<int>> activated;  // positions by type
};

extern CMercenaryManual g_MercenaryManual;
