#include "logic/holidayevents.h"

#include <algorithm>

#include "data/template/activeexchangetemplate.h"
#include "data/template/festivaldaytemplate.h"
#include "lib/lookup.h"
#include "logic/bagmgr.h"
#include "logic/welfactivitymgr.h"
#include "logic/welfaretabs.h"

CHolidayEvents g_HolidayEvents;
CLEARED_AT_LOGIN(g_HolidayEvents);

namespace {

bool IsOn(int kind) { return g_WelfActivityMgr.GetEventTime(kind) > 0; }

const WelfareTab kTabs[] = {
    {WELF_TYPE::HolidayLogin, [] { return IsOn(ActivityType::HolidayLogin); },
     [] {
       return std::ranges::any_of(g_HolidayEvents.LoginGifts(),
                                  [](auto* gift) { return g_HolidayEvents.IsLoginGiftReady(*gift); });
     }},
    {WELF_TYPE::HolidayExc, [] { return IsOn(ActivityType::HolidayExc); },
     [] {
       return std::ranges::any_of(g_HolidayEvents.Exchanges(), [](auto* exchange) {
         auto isHeld = [](const Item& item) { return g_bagMgr.Has(item); };
         return g_HolidayEvents.ExchangesLeft(*exchange) > 0 &&
                std::ranges::all_of(exchange->subitem, isHeld);
       });
     }},
    {WELF_TYPE::DiscountShop, [] { return IsOn(ActivityType::DiscountShop); }},
    {WELF_TYPE::SpecialOffer, [] { return IsOn(ActivityType::SpecialOffer); }},
};

}  // namespace

std::vector<const FestivalDayTemplate*> CHolidayEvents::LoginGifts() const {
  return FindAll<&FestivalDayTemplate::type>(festivalType);
}

bool CHolidayEvents::IsLoginGiftReady(const FestivalDayTemplate& gift) const {
  return gift.days <= logindays && !claimedDays.contains(gift.days);
}

std::vector<const ActiveExchangeTemplate*> CHolidayEvents::Exchanges() const {
  std::vector<const ActiveExchangeTemplate*> exchanges = FindAll<&ActiveExchangeTemplate::type>(exchangeType);
  std::ranges::stable_sort(exchanges, {}, &ActiveExchangeTemplate::pos);
  return exchanges;
}

int CHolidayEvents::ExchangesLeft(const ActiveExchangeTemplate& exchange) const {
  return exchange.nums - ValueAt(exchanged, exchange.pos);
}

void CHolidayEvents::NextDay() {
  ++logindays;
  exchanged.clear();
}
