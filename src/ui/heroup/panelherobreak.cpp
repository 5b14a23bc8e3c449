#include "ui/heroup/panelherobreak.h"

#include "data/gamemessage.h"
#include "data/texttables.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "ui/heroup/herostep.h"
#include "ui/models.h"

namespace {

enum Control { Box, Talent, Comparison };

std::string TalentOf(const WarriorBreakTemplate& row) {
  if (row.skill.empty()) return "";
  const auto [type, value] = row.skill.front();
  return GameMessage("HeroBreakSuccTalen",
                     type ? Property::GetPlusDes(type, value) : Template::GetSpellDescription(row.des));
}

}  // namespace

void CPanelHeroBreak::OpenPanel(Id hero, int breaks) {
  if (!g_Hero.GetWarrior(hero)) return;
  this->hero = hero;
  this->breaks = breaks;
  UIUtility::ShowPanel("HeroBreakPanel");
}

void CPanelHeroBreak::Draw() {
  const WarriorPtr warrior = g_Hero.GetWarrior(hero);
  auto* row = warrior ? Template::GetHeroBreak(warrior->GetTypeID(), breaks) : nullptr;
  m_wnd[Comparison]->active = row != nullptr;
  const std::string talent = row ? TalentOf(*row) : "";
  m_wnd[Talent]->active = !talent.empty();
  m_wnd[Talent]->text = talent;
  if (!row) return ClearModel(m_wnd[Box]);
  auto* before = Template::GetHeroBreak(row->card, breaks - 1);
  const std::string& name = warrior->GetName();
  Show(m_wnd[Comparison], StepUp{Plus(name, breaks - 1), Plus(name, breaks),
                                 LinesOf(*warrior, before ? before->attr : PropertyPairs(), row->attr,
                                         warrior->data.stars >= breaks)});
  ShowModel(m_wnd[Box], *warrior, false);
}
