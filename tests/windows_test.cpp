// What opens now can be seen and tapped, whatever has asked for it.
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"

namespace {

struct Windows : testing::Test {
  // Open windows outlast a test, and InOrder would list them in the next one.
  void TearDown() override { UIUtility::CloseAllPanels(); }
  /// Opens one with nothing in it.
  static Ref Open(std::string_view name, void (*show)(std::string_view) = UIUtility::ShowPanel) {
    // An empty layout is enough for a window to open, so the tests can use any name.
    const JsonValue plain = boost::json::object();
    EXPECT_EQ(Layouts::Put(name, plain), "");
    show(name);
    return UIUtility::GetPanelSceneObject(name);
  }
  // From the lowest to the highest. Each name is followed by a space, also the last, which is why
  // the expected texts end with one.
  static std::string InOrder() {
    std::string names;
    for (Ref window : UIUtility::OpenPanels()) names += window->name + " ";
    return names;
  }
};

}  // namespace

TEST_F(Windows, LieAboveWhoAskedForThem) {
  Open("Shop");
  Ref question = Open("CostTipsPanel");  // of a higher layer
  Open("Push");
  EXPECT_EQ(InOrder(), "Shop Push CostTipsPanel ");
  {
    // Until the end of the block, what opens counts as asked for by the question and is put above
    // it.
    ScriptHelp::OnBehalfOf event(question);
    Open("Ways");
    MessageBoxPanel::Show("Sure?", "", MessageBoxButtonTypes::OK, [](auto) { Open("Answer"); });
  }
  EXPECT_EQ(InOrder(), "Shop Push CostTipsPanel Ways ");
  UIUtility::HidePanel("Ways");
  // The block has ended by now, yet the window opened by the answer still lies above the question
  // that led to it.
  MessageBoxPanel::Answer(MessageBoxResultTypes::OK);
  EXPECT_EQ(InOrder(), "Shop Push CostTipsPanel Answer ");
  Open("Gift");
  EXPECT_EQ(InOrder(), "Shop Push CostTipsPanel Answer Gift ") << "nobody's, but of the same layer";
}

TEST_F(Windows, RaisedAboveAllAreCoveredByWhatComesNext) {
  Open("TipsPanel");
  Open("Vip", UIUtility::ShowPanelOnTheTop);
  // Being raised is no lasting rank: the window opened next still covers it.
  Open("LevelUpPanel");
  EXPECT_EQ(InOrder(), "TipsPanel Vip LevelUpPanel ");
}
