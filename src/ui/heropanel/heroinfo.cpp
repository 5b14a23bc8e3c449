#include "ui/heropanel/heroinfo.h"

#include "data/gamemessage.h"
#include "data/uihelper.h"
#include "data/warriortables.h"
#include "host/panels.h"
#include "logic/datapool.h"
#include "logic/hero.h"
#include "logic/warriorbag.h"
#include "network/msgteam.h"

namespace {

bool Refuse(const char* reason) { return MessageBoxPanel::ShowMessage(GameMessage(reason)), false; }

}  // namespace

void HeroInfo::Show(Ref window, const Warrior& hero) {
  auto* card = Template::GetWarriorCardTemplate(hero.GetID());
  window[Name]->text = hero.GetName();
  window[Name]->color = UIHelper::GetWarriorTopColor(hero.GetQuality());
  window[Quality]->text = UIHelper::GetWarriorQualityDesc(hero.GetQuality());
  window[CardIcon]->sprite = card ? card->cardIcon : "";
  window[Level]->text = "Lv." + std::to_string(hero.GetLevel());
  window[Speciality]->text = GameMessage("SpecialityText", card ? card->desc : "");
  window[Power]->text = GameMessage("HeroFightPower", hero.GetBattleWithHeroTemp());
  window[Breaks]->text = std::to_string(hero.data.stars);
  window[Destiny]->text = std::to_string(hero.data.destiny);
}

bool LeaveTeam(const Warrior& hero) {
  if (g_WarriorBag.IsFull()) return Refuse("TheRucKsackWasFull");
  if (!hero.IsInFirstTeam()) {
    TeamLayout team = g_DataPool.GetSecondTeam();
    std::ranges::replace(team, hero.GetID(), 0);
    g_DataPool.teamRebuild = {hero.GetID()};
    g_MsgSecondTeam.QueryChangeTeam(team);
    return true;
  }
  TeamLayout team = g_DataPool.GetTeamByIndex(1);
  if (std::ranges::count_if(team, [](Id mate) { return mate > 0; }) <= 1)
    return Refuse("AtLeastOneCombatPartner");
  std::ranges::replace(team, hero.GetID(), 0);
  return g_MsgTeam.ChangeTeam(std::move(team));
}

bool EnterMainTeam(const Warrior& hero) {
  TeamLayout team = g_DataPool.GetTeamByIndex(1);
  auto place = std::ranges::find(team, 0);
  if (g_Hero.IsWarriorTeamBagFull() || place == team.end()) return Refuse("NoVacantSeats");
  *place = hero.GetID();
  return g_MsgTeam.ChangeTeam(std::move(team));
}
