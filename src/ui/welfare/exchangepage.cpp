// What a holiday has brought is exchanged for other things, each so many times a day.
#include "data/gamemessage.h"
#include "data/template/activeexchangetemplate.h"
#include "logic/holidayevents.h"
#include "logic/welfactivitymgr.h"
#include "network/msgfestival.h"
#include "network/wait.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/page.h"
#include "ui/welfare/welfarepage.h"

namespace {

const WelfarePage kPage(14, "HolidayExchangePage", {WELF_TYPE::HolidayExc});

Cost CostOf(const ActiveExchangeTemplate& exchange) {
  return Cost().Items(exchange.subitem).Else("WELF_CHRISTGIFT_NOENOUGH");
}

void ShowExchange(Ref row, const ActiveExchangeTemplate* exchange) {
  const int left = g_HolidayEvents.ExchangesLeft(*exchange);
  row[0]->text = GameMessage("WELF_CHRISTGIFT_PROGRESS", left, exchange->nums);
  row[0]->color = left > 0 ? Color(1) : Hex(0xff0000);
  row["BtnExchange"]->active = left > 0;
  row["UsedUp"]->active = left <= 0;
  Show(row["Needs"], CostOf(*exchange));
  ItemCard::ShowItems(row["Prize"], exchange->additem);
}

}  // namespace

class CHolidayExchangePage : public Page {
 public:
  void Draw() override {
    ShowEventEnd(m_wnd["EndsIn"], ActivityType::HolidayExc);
    Fill(m_wnd[0], g_HolidayEvents.Exchanges(), ShowExchange);
  }
  void OnClickExchange() {
    ONCE();
    auto exchange = Tapped<const ActiveExchangeTemplate*>();
    if (exchange && CostOf(*exchange).Pay()) g_MsgFestival.QuestChristmasGift(exchange->pos);
  }
  CALLS(CHolidayExchangePage, OnClickExchange)
};
CHolidayExchangePage g_HolidayExchangePage;
