#include "ui/heroup/panelherobreak.h"

#include "data/gamemessage.h"
#include "data/template/warriorbreaktemplate.h"
#include "data/texttables.h"
#include "logic/hero.h"
#include "ui/models.h"
#include "ui/stepup.h"

namespace {

enum Control { Box, Talent, Comparison };

const WarriorBreakTemplate* RowOf(const Warrior& hero, int breaks) {
  return FindBy<&WarriorBreakTemplate::card, &WarriorBreakTemplate::breaktimes>(hero.GetTypeID(), breaks);
}

std::string TalentOf(const WarriorBreakTemplate& row) {
  if (row.skill.empty()) return "";
  const auto [type, value] = row.skill.front();
  return GameMessage("HeroBreakSuccTalen",
                     type ? Property::GetPlusDes(type, value) : Template::GetSpellDescription(row.des));
}

/// From the values of the break before to those of now. A row tells the whole bonus of its break.
StepUp StepOf(const Warrior& hero, const WarriorBreakTemplate& row) {
  const int breaks = row.breaktimes;
  const Property now = hero.GetMercenaryProperty();
  auto* before = RowOf(hero, breaks - 1);
  StepUp step{Format("%s+%d", hero.GetName(), breaks - 1), Format("%s+%d", hero.GetName(), breaks), {}};
  for (std::size_t i = 0; i < row.attr.size(); ++i) {
    const auto [type, value] = row.attr[i];
    const bool isNew = before && i >= before->attr.size();
    const double gain = value - (before && !isNew ? before->attr[i].second : 0);
    step.lines.push_back({type, isNew ? "" : Property::GetColonDes(type, now.GetValue(type) - gain),
                          now.GetColonDes(type)});
  }
  return step;
}

}  // namespace

void CPanelHeroBreak::OpenPanel(Id hero) {
  if (!g_Hero.GetWarrior(hero)) return;
  this->hero = hero;
  UIUtility::ShowPanel("HeroBreakPanel");
}

void CPanelHeroBreak::OnOpen(Ref) {
  const WarriorPtr warrior = g_Hero.GetWarrior(hero);
  auto* row = warrior ? RowOf(*warrior, warrior->data.stars) : nullptr;
  m_wnd[Comparison]->active = row != nullptr;
  const std::string talent = row ? TalentOf(*row) : "";
  m_wnd[Talent]->active = !talent.empty();
  m_wnd[Talent]->text = talent;
  if (!row) return m_wnd[Box]->SetAvatar({});
  Show(m_wnd[Comparison], StepOf(*warrior, *row));
  ShowModel(m_wnd[Box], *warrior, false);
}
