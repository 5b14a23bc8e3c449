#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "ui/guide/panelguidetalk.h"

TEST(GuideTalkTest, OneLineFollowsTheOther) {
  g_Hero.name = "小明";
  g_PanelGuideTalk.SetTalkList({{"a.png", "%name，快来！%name！"}, {"b.png", "好"}});
  UIUtility::ShowPanel("GuideTalkPanel");
  EXPECT_EQ(g_PanelGuideTalk.m_wnd[2]->text, "小明，快来！小明！");
  for (int step = 0; step < 16; ++step) ScriptHelp::Step(0.1);
  EXPECT_EQ(g_PanelGuideTalk.m_wnd[2]->text, "好");
  for (int step = 0; step < 40; ++step) ScriptHelp::Step(0.1);
  EXPECT_EQ(g_PanelGuideTalk.m_wnd[0]->alpha, 0) << "the last one fades away";
  UIUtility::HidePanel("GuideTalkPanel");
}
