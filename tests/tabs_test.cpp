#include "ui/tabs.h"

#include "data/gamemessage.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/touch.h"
#include "logic/hero.h"
#include "ui/page.h"

/// Opens on the tab that it is asked for. Layouts know classes by their full names.
class CTabbed : public Window {
 public:
  void OnOpen(Ref wnd) override {
    LockTab(wnd[2], 12);
    if (first) wnd[first]->Switch(true);
  }
  void OnTab(int tab) { shown += std::to_string(tab); }
  CALLS(CTabbed, OnTab)
  int first = 0;
  std::string shown;
};

/// A page that brings its tab into that window, and notes what it hears.
class CAddedPage : public Page {
 public:
  int OpenLevel() const override { return 12; }
  bool HasDot() const override { return true; }
  void OnOpen(Ref) override { heard += "open "; }
  void OnReopen() override { heard += "back "; }
  void Draw() override { heard += "draw "; }
  void OnClose() override { heard += "close "; }
  std::string heard;
};

namespace {

CTabbed window;
CAddedPage added;

constexpr const char* kLayout = R"json({"class": "CTabbed", "controls": [
  {"toggle": "A", "at": 0, "group": "tabs", "page": "PageA", "startsActive": true, "call": "CTabbed:OnTab(0)"},
  {"toggle": "B", "at": 1, "group": "tabs", "page": "PageB", "call": "CTabbed:OnTab(1)"},
  {"toggle": "C", "at": 2, "group": "tabs", "page": "PageC", "call": "CTabbed:OnTab(2)"},
  {"group": "PageA"}, {"group": "PageB"}, {"group": "PageC"}]})json";

class TabsTest : public testing::Test {
 protected:
  void Open(int first) {
    UIUtility::CloseAllPanels();
    MessageBoxPanel::unseen.clear();
    const JsonValue layout = *ParseJson(kLayout);
    EXPECT_EQ(Layouts::Put("Tabbed", layout), "");
    window.first = first;
    window.shown.clear();
    UIUtility::ShowPanel("Tabbed");
  }
  void TearDown() override { UIUtility::CloseAllPanels(); }
  static std::string Pages() {
    std::string pages;
    for (const char* page : {"PageA", "PageB", "PageC"})
      if (FindChild(window.m_wnd, page)->active) pages += page;
    return pages;
  }
};

}  // namespace

TEST_F(TabsTest, OnePageShowsAndALockedTabTellsItsLevel) {
  g_Hero.level = 11;
  Open(0);
  EXPECT_EQ(Pages(), "PageA");
  Touch::Tap(window.m_wnd[1]);
  Touch::Tap(window.m_wnd[1]);
  EXPECT_EQ(Pages(), "PageB");
  Touch::Tap(window.m_wnd[2]);
  EXPECT_EQ(Pages(), "PageB");
  ASSERT_EQ(MessageBoxPanel::unseen.size(), 1u);
  EXPECT_EQ(MessageBoxPanel::unseen.front(), GameMessage("ActivityLevelLimit", 12));
  EXPECT_EQ(window.shown, "01") << "the shown tab and a locked one do nothing";
  g_Hero.level = 12;
  DrawWindows();
  Touch::Tap(window.m_wnd[2]);
  EXPECT_EQ(Pages(), "PageC");
}

TEST_F(TabsTest, AWindowOpensOnTheTabThatItIsAskedFor) {
  Open(1);
  EXPECT_EQ(Pages(), "PageB");
  EXPECT_EQ(window.shown, "1");
}

TEST_F(TabsTest, APageAddsItselfToItsWindow) {
  const JsonValue tabbed = *ParseJson(R"({"class": "CTabbed", "controls": [
    {"group": "Tabs", "controls": [{"toggle": "A", "at": 0, "group": "tabs", "page": "PageA"}]},
    {"label": "PageA", "at": 2}]})");
  const JsonValue page = *ParseJson(R"({"class": "CAddedPage", "pageOf": "Tabbed",
    "tab": {"toggle": "Added", "at": 1}, "controls": [{"label": "Own", "at": 0}]})");
  ASSERT_EQ(Layouts::Put("Tabbed", tabbed), "");
  ASSERT_EQ(Layouts::Put("AddedPage", page), "");
  g_Hero.level = 11;
  window.first = 0;
  UIUtility::ShowPanel("Tabbed");
  Ref first = window.m_wnd[0], tab = window.m_wnd[1];
  Touch::Tap(tab);
  DrawWindows();
  EXPECT_EQ(added.heard, "") << "locked";
  g_Hero.level = 12;
  DrawWindows();
  Touch::Tap(tab);
  EXPECT_EQ(added.m_wnd[0]->name, "Own");
  EXPECT_TRUE(FindChild(tab, "Dot")->active);
  DrawWindows();
  EXPECT_EQ(std::exchange(added.heard, {}), "open draw draw ");
  Touch::Tap(first);
  DrawWindows();
  EXPECT_EQ(added.heard, "") << "another page shows";
  Touch::Tap(tab);
  UIUtility::HidePanel("Tabbed");
  EXPECT_EQ(added.heard, "back draw close ");
}
