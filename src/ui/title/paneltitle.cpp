#include "ui/title/paneltitle.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/titles.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("Title", {FromLevel(ConstantTemplate.HeroTitleOpenLv)}, "TitlePanel");

enum Control { Titles, FirstBonus, Detail = 9, Emblem, Name, Desc, Bonus, TimeText, NotOwned };
enum RowControl { Icon, Unget, RowName };
constexpr std::size_t kBonuses = 8;

struct Entry {
  const TitleTemplate* row;
  bool isActive;
};

const CTitle* Owned(int type) {
  auto title = std::ranges::find(g_Titles.titleList, type, &CTitle::type);
  return title == g_Titles.titleList.end() || !title->IsActive() ? nullptr : &*title;
}

/// Days, hours, minutes and seconds, without those that are 0.
std::string Duration(const char* parts, double seconds) {
  auto [d, h, m, s] = SecondToTime(seconds);
  std::string text;
  int position = 0;
  for (long long count : {d, h, m, s})
    if (++position; count) text += Format(GameMessageAt(parts, position), count);
  return text;
}

std::string TimeOf(const TitleTemplate& row, const CTitle* owned) {
  if (row.timeLimit == TitleTemplate::kPermanent) {
    const std::string forever = GameMessage("TitleTimePermanent");
    return owned ? "[00FF00]" + forever : GameMessage("TitleTime1", forever);
  }
  if (!owned) return GameMessage("TitleTime1", Duration("TitleTimeParts", row.timeLimit));
  return GameMessage("TitleTimeLeft", Duration("TitleTimeLeftParts", std::ceil(owned->remaintime->Left())));
}

}  // namespace

void CPanelTitle::OnOpen(Ref) {
  current = 0;
  OnRefresh();
}

void CPanelTitle::OnRefresh() {
  std::vector<Entry> entries;
  for (const CTitles::Shown& title : g_Titles.GetShowTitleList())
    entries.push_back({title.row, title.owned && title.owned->IsActive()});
  Fill(m_wnd[Titles], entries, [](Ref row, const Entry& title) {
    row[Icon]->texture = title.row->iconPath;
    row[RowName]->text = title.row->name;
    row[Unget]->active = !title.isActive;
  });
  const Property bonus = g_Titles.GetPropertyNickName();
  const std::vector<int>& kinds = ConstantTemplate.NickNamePropertyType;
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
  const CTitle* owned = Owned(current);
  m_wnd[Emblem]->texture = row->iconPath;
  m_wnd[Name]->text = row->name;
  m_wnd[Desc]->text = row->desc;
  m_wnd[Bonus]->text = Property(row->property).GetTitlePerString();
  m_wnd[TimeText]->text = TimeOf(*row, owned);
  m_wnd[NotOwned]->active = !owned;
}

void CPanelTitle::OnClickTitle() {
  if (auto title = Tapped<Entry>()) current = title->row->entry;
  ShowDetail();
}

void CPanelTitle::OnCloseTitlePanel() {
  current = 0;
  ShowDetail();
}
