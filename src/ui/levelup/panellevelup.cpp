#include "ui/levelup/panellevelup.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/functiontemplate.h"
#include "data/template/warriorleveltemplate.h"
#include "logic/hero.h"
#include "logic/questsystem.h"
#include "ui/guide/guidehelper.h"
#include "ui/guide/panelguide.h"
#include "ui/lists.h"

namespace {

/// The first six hold the old and the new level, and the same for what heroes and equipment may reach.
enum Control { Functions = 9 };
enum RowControl { Icon, Name, Text, State, New };

constexpr int kEffect = 23103153;
constexpr int kEntries = 3;
const Color kOpen{0, 1, 0, 1}, kClosed{1, 0, 0, 1};

const ClearedAtLogin kCleared([] {
  g_PanelLevelUp.SetLv(0, 0);
  g_PanelLevelUp.isnewopen.clear();
});

std::int64_t EquipCap(std::int64_t level) { return level * ConstantTemplate.HeroLevelUpMultiple; }
std::int64_t HeroCap(int level) {
  return std::min<std::int64_t>(std::ssize(Rows<WarriorLevelTemplate>()), EquipCap(level));
}

}  // namespace

void CPanelLevelUp::SetLv(int before, int now) {
  oldLv = before;
  newLv = now;
}

void CPanelLevelUp::ToOpen() {
  if (newLv == 0) return;
  if (m_wnd) OnReopen();
  else UIUtility::ShowPanel("LevelUpPanel");
}

void CPanelLevelUp::OnOpen(Ref wnd) {
  if (ConstantTemplate.IsLevelUpEffcet) {
    // The effect first, and nothing else to do meanwhile.
    wnd->active = false;
    UIUtility::HoldInput(wnd);
    ScriptHelp::StartCoroutine(
        wnd, {0.1, [] { UIEffect::PlayAt(kEffect, 0, 0); }, 1.9, [wnd] { wnd->active = true; }, 0.2,
              [wnd] { UIUtility::FreeInput(wnd); }});
  }
  OnReopen();
}

void CPanelLevelUp::OnReopen() {
  const std::int64_t numbers[] = {oldLv,          newLv,           HeroCap(oldLv),
                                  HeroCap(newLv), EquipCap(oldLv), EquipCap(newLv)};
  for (int i = 0; i < std::ssize(numbers); ++i) m_wnd[i]->text = std::to_string(numbers[i]);

  Fill(m_wnd[Functions], Choose(), [this](Ref row, const Entry& entry) {
    bool isOpen = newLv >= entry.level;
    row[Icon]->texture = entry.row->Icon;
    row[Name]->text = entry.row->Name;
    row[Text]->text = entry.row->Dec;
    row[State]->text = isOpen ? GameMessage("HeroLevelGo") : GameMessage("HeroLevelLimit", entry.level);
    row[State]->color = isOpen ? kOpen : kClosed;
    row[New]->active = entry.isNew;
  });
}

/// What the player has opened last and what comes next, the newest first.
std::vector<CPanelLevelUp::Entry> CPanelLevelUp::Choose() {
  std::vector<Entry> all;
  for (const FunctionTemplate& row : Rows<FunctionTemplate>())
    all.push_back({&row, static_cast<int>(ConstantTemplate.ByName(row.Constant)), false});
  if (std::ssize(all) < kEntries) return {};
  std::ranges::stable_sort(all, {}, &Entry::level);
  int lastLevel = all.back().level;
  auto next = std::ranges::upper_bound(all, newLv, {}, &Entry::level) - all.begin();
  auto first = all.begin() + std::clamp<std::ptrdiff_t>(next - 2, 0, std::ssize(all) - kEntries);
  std::vector<Entry> chosen(first, first + kEntries);

  for (Entry& entry : chosen) entry.isNew = MarkNew(entry, lastLevel);
  std::ranges::sort(chosen, {}, [&](const Entry& entry) {
    auto mark = isnewopen.find(entry.row->Id);
    bool wasNew = mark != isnewopen.end() && !mark->second;
    return std::tuple(entry.isNew ? 0 : wasNew ? 1 : 2, wasNew ? -entry.level : entry.level, entry.row->Id);
  });
  return chosen;
}

bool CPanelLevelUp::MarkNew(const Entry& entry, int lastLevel) {
  if (entry.level > newLv || oldLv >= lastLevel) return false;
  auto mark = isnewopen.find(entry.row->Id);
  if (mark != isnewopen.end()) return mark->second = false;
  return oldLv < entry.level && (isnewopen[entry.row->Id] = true);
}

void CPanelLevelUp::OnClose() {
  SetLv(0, 0);
  GuideHelper.OpenLevelupGuid();
}

void CPanelLevelUp::OnClikcItem() {
  auto entry = Tapped<Entry>();
  if (!entry) return;
  if (!g_PanelGuide.IsGuideValid()) {
    if (entry->level > g_Hero.GetLevel()) return Tell("FuncGoLimitlv");
    if (entry->row->type) g_QuestSystem.QuickGo(entry->row->type);
    else return;
  }
  OnClickClose();
}
