// For tests of what the shipped tables say together.
#pragma once

#include "data/constanttemplate.h"
#include "data/itemtables.h"
#include "data/template/rewardtemplate.h"
#include "gametest.h"

class TableTest : public testing::Test {
 protected:
  /// Every row has what it names in another table; 0 names nothing.
  template <class Row>
  void Exists(Id id, std::string_view who) {
    EXPECT_TRUE(!id || Find<Row>(id))
        << who << " names " << id << ", which " << reflect::NameOf<Row>() << " lacks";
  }

  static void Pays(int reward, std::string_view who) {
    EXPECT_FALSE(Template::GetRewards(reward, 1).empty()) << who << " pays reward " << reward;
  }

  /// The levels of something run from `first` without a gap, and each lists the same attributes: windows take
  /// the row's place for the level, and subtract one level from the next.
  template <auto Owner, auto Level, auto Attributes>
  static void ExpectWholeLadder(int owner, int first = 1) {
    auto& levels = FindAll<Owner>(owner);
    EXPECT_FALSE(levels.empty()) << owner;
    for (std::size_t i = 0; i < levels.size(); ++i) {
      EXPECT_EQ(levels[i]->*Level, int(i) + first) << owner;
      ASSERT_EQ((levels[i]->*Attributes).size(), (levels[0]->*Attributes).size()) << owner;
      for (std::size_t a = 0; a < (levels[i]->*Attributes).size(); ++a)
        EXPECT_EQ((levels[i]->*Attributes)[a].first, (levels[0]->*Attributes)[a].first) << owner;
    }
  }

  /// For tables that no other check names.
  template <class... Row>
  static void HaveRows() {
    for (auto& [name, rows] : {std::pair(reflect::NameOf<Row>(), Rows<Row>().size())...})
      EXPECT_GT(rows, 0u) << name;
  }
};
