// For tests of what the shipped tables say together.
#pragma once

#include <gtest/gtest.h>

#include "data/constanttemplate.h"
#include "data/template.h"
#include "lib/file.h"
#include "lib/text.h"

class TableTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    ASSERT_EQ(ConstantTemplate.Load(), "");
    for (const std::string& error : Split(TableFile::LoadAll(assetFolder + "/tables"), "\n"))
      EXPECT_TRUE(error.empty() || error.find("fruittemplate") != error.npos)
          << error;  // another test's own table
  }

  /// Every row has what it names in another table; 0 names nothing.
  template <class Row>
  void Exists(Id id, std::string_view who) {
    EXPECT_TRUE(!id || Find<Row>(id))
        << who << " names " << id << ", which " << reflect::NameOf<Row>() << " lacks";
  }
};
