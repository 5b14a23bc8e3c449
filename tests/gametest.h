// For tests that need the game's data: texts, settings, tables and layouts.
#pragma once

#include <gtest/gtest.h>

#include "host/client.h"
#include "lib/text.h"

class GameTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    for (const std::string& error : Split(Start(), "\n"))
      EXPECT_TRUE(error.empty() || error.find("fruittemplate") != error.npos)
          << error;  // another test's own table
  }
};
