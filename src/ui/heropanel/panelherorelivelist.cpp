#include "ui/heropanel/panelherorelivelist.h"

#include "data/gamemessage.h"
#include "data/uihelper.h"
#include "logic/hero.h"
#include "logic/treasuremgr.h"
#include "ui/heropanel/heroinfo.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

namespace {

enum Control { Candidates, BtnConfirm };
enum RowControl { Card, Level, Quality, BtnPick, OnTrial, Tick };

std::vector<Id> IdsOf(const Warriors& heroes) {
  std::vector<Id> ids;
  for (const WarriorPtr& hero : heroes) ids.push_back(hero->GetID());
  return ids;
}

std::vector<Id> IdsOf(const std::vector<CTreasure>& mechs) {
  std::vector<Id> ids;
  for (const CTreasure& mech : mechs) ids.push_back(mech.entry);
  return ids;
}

bool IsOnTrial(Id id) {
  const WarriorPtr hero = g_Hero.GetWarrior(id);
  return hero && hero->IsInTrial();
}

void ShowHero(Ref row, Id id) {
  const WarriorPtr hero = g_Hero.GetWarrior(id);
  if (!hero) return;
  ItemCard::SetHero(row[Card], *hero);
  HeroInfo::ShowName(row[Card][ItemCard::Name], *hero);
  row[Card][ItemCard::Level]->text = "";
  row[Level]->text = GameMessage("UnitingTheLevel", hero->GetLevel());
  row[Quality]->text = GameMessage("ReliveQualityLbl", GameMessageAt("ReliveQuality", hero->GetQuality()));
}

}  // namespace

void CHeroReliveListPanel::OnOpenRelive(Heroes heroes, Choose choose) {
  Open(
      false, [heroes = std::move(heroes)] { return IdsOf(heroes()); }, std::move(choose));
}

void CHeroReliveListPanel::OnOpenTreasureRelivel(Choose choose) {
  Open(
      true, [] { return IdsOf(g_Treasure.GetCanRelieveTreasure()); }, std::move(choose));
}

void CHeroReliveListPanel::OnOpenDescomend(Heroes heroes, std::vector<Id> ticked, Confirm confirm) {
  Open(
      false, [heroes = std::move(heroes)] { return IdsOf(heroes()); }, {}, ticked, std::move(confirm));
}

void CHeroReliveListPanel::OnOpenTreasure(Id mech, std::vector<Id> ticked, Confirm confirm) {
  Open(
      true, [mech] { return IdsOf(g_Treasure.GetNormalTreasure(mech)); }, {}, ticked, std::move(confirm));
}

void CHeroReliveListPanel::Open(bool isMechs, std::function<std::vector<Id>()> candidates, Choose choose,
                                const std::vector<Id>& ticked, Confirm confirm) {
  this->isMechs = isMechs;
  this->candidates = std::move(candidates);
  this->choose = std::move(choose);
  this->ticked = Numbered(ticked);
  this->confirm = std::move(confirm);
  UIUtility::ShowPanel("HeroReliveListPanel");
}

std::vector<CHeroReliveListPanel::Entry> CHeroReliveListPanel::Numbered(const std::vector<Id>& ids) {
  std::map<Id, int> counts;
  std::vector<Entry> entries;
  for (Id id : ids) entries.push_back({id, ++counts[id]});
  return entries;
}

void CHeroReliveListPanel::OnOpen(Ref) { ScrollTo(m_wnd[Candidates], 0); }

void CHeroReliveListPanel::Draw() {
  if (!candidates) return;
  const std::vector<Entry> entries = Numbered(candidates());
  std::erase_if(ticked, [&](const Entry& entry) { return std::ranges::count(entries, entry) == 0; });
  m_wnd["Title"]->text = GameMessage(isMechs ? "MechEncExpLabelsListChoose" : "ReliveListChoose");
  m_wnd[BtnConfirm]->active = bool(confirm);
  Fill(m_wnd[Candidates], entries, [this](Ref row, const Entry& entry) {
    isMechs ? ShowMech(row, entry.id) : ShowHero(row, entry.id);
    const bool isOnTrial = !isMechs && !confirm && IsOnTrial(entry.id);
    row[OnTrial]->active = isOnTrial;
    row[BtnPick]->active = !confirm;
    row[BtnPick]->enabled = !isOnTrial;
    row[Tick]->active = std::ranges::count(ticked, entry) > 0;
  });
}

void CHeroReliveListPanel::ShowMech(Ref row, Id id) const {
  const CTreasure* mech = g_Treasure.GetTreasureById(id);
  if (!mech || !mech->GetTemplate()) return;
  const int quality = mech->GetTemplate()->quality;
  const std::string qualityText =
      GameMessage("ReliveQualityLbl",
                  UIHelper::GetQualityColorEx(quality) + GameMessageAt("MechRelievlQualityLabels", quality));
  ItemCard::SetTreasure(row[Card], *mech);
  row[Card][ItemCard::Level]->text = row[Card][ItemCard::Count]->text = "";
  if (confirm) {
    row[Level]->text = qualityText;
    row[Quality]->text = GameMessage("MechEncExpLabelsAnother", mech->GetTemplate()->exp);
  } else {
    row[Level]->text = GameMessage("MechRelievlLvLabelsStrength", mech->enhanceLv) + "     " +
                       GameMessage("MechRelievlLvLabelsFine", mech->refineLv);
    row[Quality]->text = qualityText;
  }
}

void CHeroReliveListPanel::OnItemClick() {
  const auto entry = Tapped<Entry>();
  if (!entry || !choose || (!isMechs && IsOnTrial(entry->id))) return;
  const Choose tell = choose;  // who hears it may open the list again
  OnClickClose();
  tell(entry->id);
}

void CHeroReliveListPanel::ClickChose() {
  const auto entry = Tapped<Entry>();
  if (!entry || !confirm) return OnItemClick();
  if (std::erase(ticked, *entry) == 0) {
    if (ticked.size() < kMost) ticked.push_back(*entry);
    else if (isMechs) Tell("MechEncExpLabelsChoose");
  }
  m_wnd[Candidates]->Refresh();
}

void CHeroReliveListPanel::OnClickDesComfire() {
  if (!m_wnd || !confirm) return;
  std::vector<Id> chosen;
  for (const Entry& entry : ticked) chosen.push_back(entry.id);
  const Confirm tell = confirm;
  OnClickClose();
  tell(chosen);
}
