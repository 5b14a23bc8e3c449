#include "ui/tips/paneltips.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "host/touch.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "ui/hyperlink/panelhyperlink.h"

namespace {

/// Lets the buttons of a piece of equipment glow that are worth pressing: alone, or beside the piece that it
/// would take the place of, which comes first.
void Compare(std::vector<Tip>& tips) {
  auto* first = std::get_if<TipsEquipPanel>(&tips.front());
  auto* last = std::get_if<TipsEquipPanel>(&tips.back());
  if (!first || !last || !first->HasButtons() || !last->piece.GetTemplate()) return;
  const EquipTemplate& row = *last->piece.GetTemplate();
  bool better = first == last || first->piece.baseattr.second < last->piece.baseattr.second;
  first->bShowEh = last->bShowEh = row.lv <= g_Hero.GetLevel() && better;
  first->bShowBaptize = last->bShowBaptize = first != last && row.quality > EquipQuality::Good;
}

}  // namespace

void CPanelTips::ShowTips(std::vector<Tip> tips, bool clear) {
  if (tips.empty()) return;
  Compare(tips);
  request = std::move(tips);
  clears = clear;
  UIUtility::ShowPanel("TipsPanel");
}

void CPanelTips::ShowItemTips(Id item) {
  if (ConstantTemplate.IsTeamEquipID(item)) ShowNormalTips(TipsEquipPanel{{.type = item}});
  else ShowNormalTips(TipsItemMiniPanel{item});
}

void CPanelTips::OnOpen(Ref wnd) {
  Ref pressed = ScriptHelp::LastCtrl, window = pressed;
  while (window && window->parent) window = window->parent;
  if (window != wnd) {  // what is pressed in a tip opens the next one in its place
    wnd->beside = pressed;
    opener = window;
  }
  if (clears)
    for (Ref old : std::exchange(shown, {})) Destroy(old);

  std::vector<Ref> added;
  auto add = [&]<class Kind>(const Kind& kind) {
    std::string name(reflect::NameOf<Kind>());
    if (std::is_same_v<Kind, TipsCommonPanel> && !shown.empty() && shown.back()->name.starts_with(name))
      return void(kind.SetData(shown.back()));
    Ref part = Instantiate(FindChild(wnd, name), wnd);
    if (!kind.SetData(part)) return Destroy(part);
    part->name = name + std::to_string(added.size() + 1);
    part->active = true;
    added.push_back(part);
  };
  for (const Tip& tip : request) std::visit(add, tip);

  if (!added.empty())
    for (Ref below : shown) below->active = false;
  shown.insert(shown.end(), added.begin(), added.end());
  if (shown.empty() || !wnd->beside) HideTips();
}

void CPanelTips::OnClickClose() {
  if (shown.size() < 2) return HideTips();
  Destroy(shown.back());
  shown.pop_back();
  shown.back()->active = true;
}

void ShowTips(std::string kind, Id id, std::int64_t needed, Id except) {
  static const std::map<std::string_view, Tip (*)(Id)> kinds = {
      {"TipsItemMiniPanel", [](Id id) -> Tip { return TipsItemMiniPanel{id}; }},
      {"TipsItemChoosePanel", [](Id id) -> Tip { return TipsItemChoosePanel{id}; }},
      {"TipsRunePanel", [](Id id) -> Tip { return TipsRunePanel{id}; }},
      {"TipsEquipPanel", [](Id id) -> Tip { return TipsEquipPanel{{.type = id}}; }},
      {"TipsSkillPanel",
       [](Id id) -> Tip {
         return TipsSkillPanel{Find<SkillTemplate>(id), 1};
       }},
      {"TipsPassiveSkill",
       [](Id id) -> Tip { return TipsSkillPanel{.config = Find<SkillTemplate>(id), .isPet = true}; }},
      {"TipsInfoPanel", [](Id id) -> Tip { return TipsInfoPanel{int(id)}; }},
  };
  if (kind == "Missing") return g_PanelHyperlink.OpenPanel(id, needed, except != 0, except);
  if (kind.empty()) return;
  auto found = kinds.find(kind);
  if (found == kinds.end()) return logerror("Can't find tips panel " + kind);
  g_PanelTips.ShowTips({found->second(id)});
}

void GLCheckLabelLink() {
  std::string link = Touch::linkUnderFinger(ScriptHelp::LastCtrl);
  if (link.starts_with("id="))
    g_PanelTips.ShowNormalTips(TipsInfoPanel{static_cast<int>(GLToNumber(link.substr(3)))});
}
