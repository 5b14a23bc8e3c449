#include "logic/counters.h"

std::vector<Balance>& Balance::All() {
  static std::vector<Balance> all;
  return all;
}

DailyCounter::DailyCounter(const char* key, int& number, std::function<int()> fresh)
    : key(key), number(&number), fresh(std::move(fresh)) {
  All().push_back(*this);
}

std::vector<DailyCounter>& DailyCounter::All() {
  static std::vector<DailyCounter> all;
  return all;
}
