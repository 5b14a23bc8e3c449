// Runs the unit tests. Each finds the program as it has just started, also when all run in one process, as a
// debugger starts them.
#include <gtest/gtest.h>

#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "data/template.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/text.h"
#include "logic/session.h"

namespace {

class FreshStart : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override { ReadData(); }

  void OnTestStart(const testing::TestInfo&) override {
    StageManager.ClearStage();
    ScriptHelp::Restart();
    ClearLoginData();
    ConstantTemplate = settings;
    if (Changes() != known) ReadData();
  }

  void ReadData() {
    for (const std::string& error : Split(Start(), "\n"))
      EXPECT_TRUE(error.empty() || error.find("fruittemplate") != error.npos) << error;  // a test's own table
    known = Changes();
    settings = ConstantTemplate;
  }

  /// Counts what tests change in the data.
  static int Changes() {
    int changes = Layouts::version;
    for (const TableFile* table : TableFile::All()) changes += table->version;
    return changes;
  }

  int known = 0;
  CConstantTemplate settings;
};

}  // namespace

int main(int count, char** values) {
  testing::InitGoogleTest(&count, values);
  testing::UnitTest::GetInstance()->listeners().Append(new FreshStart);
  return RUN_ALL_TESTS();
}
