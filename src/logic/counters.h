// Single numbers of the player that the server tells by a key: his balances, and what he has used up or has
// left today. Who keeps one says so beside it; constructing a record is enough:
//
//   const Balance kQueue("magicqueue", g_MagicSchool.m_maxQueue);
//   const DailyCounter kBought("buy_pk", g_pkrank.buyMatchingUse);  // 0 again with the new day
//   const DailyCounter kLeft("pk", g_pkrank.MatchingCount, [] { return g_pkrank.GetDailyMatches(); });
#pragma once

#include <cstdint>
#include <functional>
#include <variant>
#include <vector>

class Balance {
 public:
  template <class Number>
  Balance(const char* key, Number& number) : key(key), number(&number) {
    All().push_back(*this);
  }
  static std::vector<Balance>& All();

  const char* key;
  std::variant<int*, std::int64_t*, double*> number;
};

class DailyCounter {
 public:
  /// `fresh` is what it starts the day with.
  DailyCounter(
      const char* key, int& number, std::function<int()> fresh = [] { return 0; });
  static std::vector<DailyCounter>& All();

  const char* key;
  int* number;
  std::function<int()> fresh;
};
