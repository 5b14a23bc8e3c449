#include <gtest/gtest.h>

#include <random>

#include "host/client.h"
#include "host/panels.h"
#include "host/play.h"
#include "host/scripthelp.h"
#include "host/touch.h"
#include "lib/file.h"

namespace {

void Collect(Ref object, std::vector<Ref>& all) {
  all.push_back(object);
  for (Ref child : object->children) Collect(child, all);
}

}  // namespace

/// Somebody touches everything in any order, while the demo's server answers. The client only has to live.
TEST(Monkey, TouchesEverything) {
  std::mt19937 chance(1);
  auto pick = [&](auto& list) { return list[chance() % std::size(list)]; };
  Play play;
  play.isStrict = false;
  ASSERT_EQ(play.Run(assetFolder + "/demo.play"), "");
  Calls::Run("EnterGame()");
  for (int touches = 0; touches < 5000; ++touches) {
    if (chance() % 10 == 0) {
      auto windows = Layouts::Names();
      UIUtility::ShowPanel(pick(windows));
    }
    if (!MessageBoxPanel::dialogs.empty())
      MessageBoxPanel::Answer(pick(MessageBoxPanel::dialogs.back().buttons));
    std::vector<Ref> all;
    for (Ref window : UIUtility::OpenPanels()) Collect(window, all);
    if (all.empty()) continue;
    Ref control = pick(all);
    switch (chance() % 10) {
      case 0: Touch::Drag(control, {pick(all)}); break;
      case 1: Touch::Slide(control, chance() % 5 / 4.0); break;
      case 2: Touch::Type(control, "99999999999"); break;
      case 3: control->RefreshData(int(chance() % 50)); break;
      case 4: PanelStack::Back(); break;
      default: Touch::Tap(control);
    }
    ScriptHelp::Step(chance() % 3 ? 0.6 : 0.05);
    play.Settle();
  }
}
