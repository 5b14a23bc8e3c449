/*
 * Draws the list of titles with the sum of their bonuses, and beside it the details of one tapped
 * title. The member current links the two: a tap sets it, opening or closing the details clears
 * it, and ShowDetail reads it to fill or hide the detail part. Draw rebuilds everything, while
 * SecondUpdate refreshes only the details, so that the remaining time runs down.
 */
#include "ui/title/paneltitle.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/titles.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("Title", {FromLevel(ConstantTemplate.HeroTitleOpenLv)}, "TitlePanel");

// Slots 1 to 8 hold the bonuses, which is why Detail starts at 9 and kBonuses is 8.
enum Control { Titles, FirstBonus, Detail = 9, Emblem, Name, Desc, Bonus, TimeText, NotOwned };
enum RowControl { Icon, Unget, RowName };
constexpr std::size_t kBonuses = 8;

/// Days, hours, minutes and seconds, without those that are 0.
std::string Duration(const char* parts, double seconds) {
  auto [d, h, m, s] = SecondToTime(seconds);
  std::string text;
  int position = 0;
  // The position advances for parts that are 0 as well, so each count meets its own format: 90000
  // seconds are 1 day and 1 hour and use formats 1 and 2. Zero seconds give an empty text.
  for (long long count : {d, h, m, s})
    if (++position; count) text += Format(GameMessageAt(parts, position), count);
  return text;
}

}  // namespace

std::string TitleTimeText(const TitleTemplate& row, const CTitle* owned) {
  if (row.timeLimit == TitleTemplate::kPermanent) {
    const std::string forever = GameMessage("TitleTimePermanent");
    return owned ? "[00FF00]" + forever : GameMessage("TitleTime1", forever);
  }
  if (!owned) return GameMessage("TitleTime1", Duration("TitleTimeParts", row.timeLimit));
  // Rounds up, so 59.3 seconds read as 60; the tiny subtraction keeps a rounding error just above
  // 60 from reading as 61.
  const double left = std::ceil(owned->remaintime->Left() - 1e-6);
  return GameMessage("TitleTimeLeft", Duration("TitleTimeLeftParts", left));
}

void CPanelTitle::OnOpen(Ref) { current = 0; }

void CPanelTitle::Draw() {
  Fill(m_wnd[Titles], g_Titles.GetShowTitleList(), [](Ref row, const CTitles::Shown& title) {
    row[Icon]->texture = title.row->iconPath;
    row[RowName]->text = title.row->name;
    row[Unget]->active = !title.IsActive();
  });
  const Property bonus = g_Titles.GetPropertyNickName();
  const std::vector<int>& kinds = ConstantTemplate.NickNamePropertyType;
  // A ninth kind would be written over Detail, so the list is cut at kBonuses.
  for (std::size_t i = 0; i < std::min(kinds.size(), kBonuses); ++i)
    m_wnd[FirstBonus + int(i)]->text = bonus.GetValueText(kinds[i]);
  ShowDetail();
}

void CPanelTitle::SecondUpdate(double) {
  if (current) ShowDetail();
}

void CPanelTitle::ShowDetail() {
  const TitleTemplate* row = Find<TitleTemplate>(current);
  m_wnd[Detail]->active = row != nullptr;
  if (!row) return;
  const CTitle* owned = g_Titles.GetActive(current);
  m_wnd[Emblem]->texture = row->iconPath;
  m_wnd[Name]->text = row->name;
  m_wnd[Desc]->text = row->desc;
  m_wnd[Bonus]->text = Property(row->property).GetTitlePerString();
  m_wnd[TimeText]->text = TitleTimeText(*row, owned);
  m_wnd[NotOwned]->active = !owned;
}

void CPanelTitle::OnClickTitle() {
  // A tap that yields no title keeps the current one.
  if (auto title = Tapped<CTitles::Shown>()) current = title->row->entry;
  ShowDetail();
}

void CPanelTitle::OnCloseTitlePanel() {
  current = 0;
  ShowDetail();
}
