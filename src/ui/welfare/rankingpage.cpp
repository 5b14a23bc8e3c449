// Who leads in levels, in fight power and in top-ups, and what the first ones win.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/activelychargeparadetemplate.h"
#include "data/template/paradetemplate.h"
#include "lib/text.h"
#include "logic/contests.h"
#include "ui/itemcard.h"
#include "ui/main/destinations.h"
#include "ui/page.h"
#include "ui/places.h"
#include "ui/rank/panelrank.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/welfare/welfarepage.h"

namespace {

const WelfarePage kPage(10, "RankingPage",
                        {WELF_TYPE::LevelRank, WELF_TYPE::FightRank, WELF_TYPE::ChargeRank});

auto ToList(int tab) {
  return [tab] { g_PanelRank.OpenInit(tab); };
}
const Destination kLists[] = {
    {"FightRank", {FromLevel(ConstantTemplate.RankOpenLv)}, ToList(CPanelRank::FightPower)},
    {"LevelRank", {FromLevel(ConstantTemplate.RankOpenLv)}, ToList(CPanelRank::Level)},
};

enum Control {
  Title,
  FightPower,
  Level,
  Rules,
  EndsIn,
  Hint,
  Parade,
  Charge,
  ParadePrizes,
  ChargePrizes = 13,
  ChargeHint = 17,
  OwnCharge,
  Missing
};
enum PrizeControl { Place, Winner = 3, None };
constexpr int kWinners = 3, kEverybody = 1000;

void ShowPrize(Ref row, const std::string& place, const Items& prize) {
  row[Place]->text = place;
  ItemCard::ShowItems(row["Prize"], prize);
}

template <class Record>
void ShowWinners(Ref page, int first, const std::vector<Record>& winners) {
  for (int place = 1; place <= kWinners; ++place) {
    const Record* winner = HolderOf(place, winners);
    Ref row = page[first + place - 1];
    row[Winner]->text = winner ? WithoutMarkup(winner->name) : "";
    row[Winner]->active = !row[Winner]->text.empty();
    row[None]->active = row[Winner]->text.empty();
  }
}

/// How much more it takes to climb, or to be listed at all.
std::string WhatIsMissing(double least) {
  const auto& ranking = g_Contests.chargeRank;
  const double own = g_Contests.myCharge;
  const int place = g_Contests.GetChargeRank();
  if (own < least) return GameMessage("ChargeRankMustChargeMoney", least);
  if (place == 1) return GameMessage("ChargeRankNo1", own);
  const int next = place ? place - 1 : kWinners;
  if (next > std::ssize(ranking)) return GameMessage("ChargeRankSoon");
  return GameMessage("ChargeRankGo", next, std::max(ranking[std::size_t(next - 1)].charge - own, 0.0));
}

}  // namespace

class CRankingPage : public Page {
 public:
  void Draw() override;

 private:
  void ShowParade(int parade);
  void ShowCharges();
};
CRankingPage g_RankingPage;

void CRankingPage::Draw() {
  const WelfareTemplate* tab = g_WelfarePanel.Chosen();
  if (!tab) return;
  const bool isCharge = tab->type == WELF_TYPE::ChargeRank;
  m_wnd[Title]->text = tab->name;
  m_wnd[Rules]->text = tab->detail;
  // The kinds of these events have the numbers of their tabs.
  ShowEventEnd(m_wnd[EndsIn], tab->type);
  m_wnd[FightPower]->active = tab->type == WELF_TYPE::FightRank;
  m_wnd[Level]->active = tab->type == WELF_TYPE::LevelRank;
  m_wnd[Parade]->active = m_wnd[Hint]->active = !isCharge;
  m_wnd[Charge]->active = m_wnd[ChargeHint]->active = isCharge;
  if (isCharge) ShowCharges();
  else ShowParade(tab->type == WELF_TYPE::LevelRank ? CContests::Level : CContests::FightPower);
}

void CRankingPage::ShowParade(int parade) {
  constexpr int kTenth = 10;  // as the fourth and all between them
  const ParadeRecord& record = g_Contests.parades[parade];
  int at = ParadePrizes;
  for (int rank : {1, 2, 3, kTenth, kEverybody}) {
    auto* prize = FindBy<&ParadeTemplate::active, &ParadeTemplate::type, &ParadeTemplate::rank>(
        parade, record.type, rank);
    ShowPrize(m_wnd[at++], prize ? prize->titletext : "", prize ? prize->prize : Items());
  }
  ShowWinners(m_wnd, ParadePrizes, record.info);
}

void CRankingPage::ShowCharges() {
  int at = ChargePrizes, least = 0;
  for (int rank : {1, 2, 3, kEverybody}) {
    using Row = ActivelyChargeParadeTemplate;
    auto* prize = FindBy<&Row::type, &Row::rank>(g_Contests.chargeRankType, rank);
    ShowPrize(m_wnd[at++], prize ? prize->desc : "", prize ? prize->items : Items());
    least = prize ? prize->limint : 0;
  }
  ShowWinners(m_wnd, ChargePrizes, g_Contests.chargeRank);
  const int place = g_Contests.myCharge < least ? 0 : g_Contests.GetChargeRank();
  m_wnd[OwnCharge]->text =
      GameMessage("ChargeRankTitle", PlaceText(place, "ChargeRankNull"), g_Contests.myCharge);
  m_wnd[Missing]->text = WhatIsMissing(least);
}
