// For tests that need the game's data: texts, settings, tables and layouts.
#pragma once

#include <gtest/gtest.h>

#include "host/client.h"
#include "lib/format.h"
#include "lib/text.h"

/// A message of the server arrives, with the values filled in.
inline void Server(std::string_view message) {
  ProcessTcpJsonMsg(message);
  DrawNews();
}
inline void Server(std::string_view form, auto... values) { Server(Format(form, values...)); }

class GameTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    for (const std::string& error : Split(Start(), "\n"))
      EXPECT_TRUE(error.empty() || error.find("fruittemplate") != error.npos)
          << error;  // another test's own table
  }
};
