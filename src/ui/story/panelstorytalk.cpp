#include "ui/story/panelstorytalk.h"

#include "data/template/creaturetemplate.h"
#include "data/warriortables.h"
#include "logic/hero.h"

namespace {

enum Controls { Speaker, Dialogue };

std::string NameOf(int role) {
  if (role == 0) return g_Hero.GetName();
  if (auto* creature = role == 1 ? nullptr : Find<CreatureTemplate>(role)) return creature->name;
  auto* hero = Template::GetWarriorCardTemplate(role == 1 ? g_Hero.startWarrior : role);
  return hero ? hero->name : "";
}

}  // namespace

void CPanelStoryTalk::OpenWithData(std::vector<const Story*> newLines, std::function<void()> whenTold) {
  lines = std::move(newLines);
  onFinish = std::move(whenTold);
  current = 0;
  if (m_wnd) ShowLine();
  else UIUtility::ShowPanel("StoryTalkPanel");
}

void CPanelStoryTalk::OnOpen(Ref) { ShowLine(); }

void CPanelStoryTalk::ShowLine() {
  if (current >= lines.size()) return;
  m_wnd[Speaker]->text = NameOf(lines[current]->Role);
  m_wnd[Dialogue]->text = lines[current]->dialogue;
}

void CPanelStoryTalk::OnClickToNext() {
  if (ScriptHelp::CheckQuickClickTime()) return;
  if (++current < lines.size()) return ShowLine();
  UIUtility::HidePanel("StoryTalkPanel");
  if (auto told = std::exchange(onFinish, {})) told();
}
