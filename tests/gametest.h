// What tests share. Each finds the program as it has just started, with all its data; see main.cpp.
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "host/client.h"
#include "lib/format.h"
#include "lib/text.h"

/// A message of the server arrives, with the values filled in.
inline void Server(std::string_view message) {
  ProcessTcpJsonMsg(message);
  DrawNews();
}
inline void Server(std::string_view form, auto... values) { Server(Format(form, values...)); }

/// An empty folder that goes with the test.
struct TemporaryFolder {
  TemporaryFolder() { EXPECT_TRUE(mkdtemp(path.data())); }
  ~TemporaryFolder() { std::filesystem::remove_all(path); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  std::string path = std::filesystem::temp_directory_path() / "heroes-XXXXXX";
};
