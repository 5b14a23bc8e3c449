#include "ui/gacha/panelgachaexchange.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/shoptables.h"
#include "data/template/warriorsupchangelevel.h"
#include "data/uihelper.h"
#include "logic/hero.h"
#include "logic/heroexchange.h"
#include "logic/welfactivitymgr.h"
#include "network/msgheroexchange.h"
#include "ui/cost.h"
#include "ui/gacha/panelgacha.h"
#include "ui/gacha/panelgachagain.h"
#include "ui/heropanel/panelheroatt.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/models.h"

namespace {

/// After those of the hero.
enum Control { Heroes = 4, Medals, MedalPrice, DiamondPrice, Left };
enum ViewControl { Days };
enum DayControl { Day, OfDay };
enum VipControl { AllHeroes, Levels };
enum VipRowControl { Card, AllPrices };

using Gate = WarriorSupchangelevel;
constexpr int kVipGate = 2;

/// A gate's price for what costs so much.
std::int64_t PriceAt(const Gate& gate, std::int64_t full) {
  return gate.warriorid == 1 ? full : full * gate.warriorid / 10;
}

bool HasUltimateCard() { return g_WelfActivityMgr.IsBuyCardLeastOnce(WelfCard_Type::Ultimate); }

/// What the player can have today, at his own price. Card holders have theirs by their VIP level.
std::vector<HeroOffer> MyOffers(bool forDiamonds) {
  std::vector<HeroOffer> offers = HeroOffersOf(g_HeroExchange.day, forDiamonds);
  if (!forDiamonds || !HasUltimateCard()) return offers;
  const Gate* gate = FindBy<&Gate::type, &Gate::level>(kVipGate, g_Hero.viplv);
  if (!gate) {
    logerror(Format("g_Hero.viplv == %d g_Hero.level %d", g_Hero.viplv, g_Hero.GetLevel()));
    return {};
  }
  for (HeroOffer& offer : offers) {
    offer.medals = PriceAt(*gate, offer.medals);
    offer.diamonds = PriceAt(*gate, offer.diamonds);
  }
  return offers;
}

Cost MedalCost(std::int64_t medals) {
  return Cost().Rule([medals] { return g_Hero.medal >= medals; }, "GonourLess");
}

void ShowCard(Ref card, const HeroOffer& offer) {
  ItemCard::SetHero(card, Warrior({.entry = offer.card}));
  card[ItemCard::Level]->text = "";
}

void ShowDetails(const std::optional<HeroOffer>& offer) {
  if (offer) g_HeroAttPanel.ToShow(offer->card, {}, {}, true);
}

}  // namespace

bool CanExchangeForDiamonds() {
  return HasUltimateCard() || g_Hero.GetLevel() >= ConstantTemplate.GachaExcueChangeLevelLimit;
}

std::vector<HeroOffer> HeroOffersOf(int weekday, bool forDiamonds) {
  std::vector<HeroOffer> offers;
  if (forDiamonds)
    for (const auto* row : Template::GetNewWarrioSupchangetime(weekday))
      offers.push_back({row->warriorid, row->medal, row->diamond});
  else
    for (const auto* row : Template::GetWarriorExchangeTemplate(weekday))
      offers.push_back({row->warriorid, row->money, 0});
  return offers;
}

void CGachaExchangePanel::Open(bool diamonds) {
  forDiamonds = diamonds;
  UIUtility::ShowPanel("GachaExchangePanel");
}

void CGachaExchangePanel::OnOpen(Ref) {
  shownHero = 0;
  Choose(m_wnd[Heroes], -1);
}

void CGachaExchangePanel::Draw() {
  m_wnd["Title"]->text = GameMessageAt("ExcuelChangeTitleLabel", forDiamonds ? 2 : 1);
  Fill(m_wnd[Heroes], MyOffers(forDiamonds), ShowCard);
  if (!Chosen<HeroOffer>(m_wnd[Heroes])) Choose(m_wnd[Heroes], 0);
  m_wnd[Medals]->text = std::to_string(g_Hero.medal);
  m_wnd[Left]->active = forDiamonds;
  m_wnd[Left]->text = GameMessage("ExcueChangeDailyCountLabel", g_HeroExchange.supretickExcue,
                                  ConstantTemplate.WarriorExcueChangeLimitCount);
  ShowChosen();
}

void CGachaExchangePanel::ShowChosen() {
  const auto offer = Chosen<HeroOffer>(m_wnd[Heroes]);
  m_wnd[MedalPrice]->active = offer.has_value();
  m_wnd[DiamondPrice]->parent->active = offer && forDiamonds;
  if (!offer) return ClearModel(m_wnd[0]);
  m_wnd[MedalPrice]->text = MedalCost(offer->medals).Mark() + std::to_string(offer->medals);
  if (forDiamonds) ::Show(m_wnd[DiamondPrice], Cost().Diamonds(offer->diamonds), CostColors::RedText);
  if (std::exchange(shownHero, offer->card) == offer->card) return;
  ShowHeroOf(m_wnd, offer->card);
}

void CGachaExchangePanel::OnClickHero() {
  Choose(m_wnd[Heroes]);
  ShowChosen();
}

void CGachaExchangePanel::OnClickRecruit() {
  ONCE(buying);
  const auto offer = Chosen<HeroOffer>(m_wnd[Heroes]);
  if (!offer) return;
  if (!HasRoom(1)) return;
  Cost cost = MedalCost(offer->medals);
  if (forDiamonds)
    cost.Diamonds(offer->diamonds)
        .Rule([] { return g_HeroExchange.supretickExcue > 0; }, "ExcuelChangeDailyCountLess");
  if (!cost.Pay()) return;
  if (!forDiamonds) return Recruit(*offer);
  const Warrior hero({.entry = offer->card});
  const std::string name = UIHelper::GetQualityColorEx(hero.GetQuality()) + hero.GetName();
  AskInDialog(GameMessage("ExcuelChangeComfireLabelMessage", offer->medals, offer->diamonds, name),
              [this, offer = *offer] { Recruit(offer); });
}

void CGachaExchangePanel::Recruit(const HeroOffer& offer) {
  Request& asked = offer.diamonds ? g_MsgHeroExchange.CreateExcueChangeMsg(offer.card)
                                  : g_MsgHeroExchange.RequestWarriorExchange(offer.card);
  asked.Then([card = offer.card] { g_GachaGainHeroPanel.ShowHero({.type = 1, .item = card}); });
}

void CGachaExchangePanel::OnClickDetail() { ShowDetails(Chosen<HeroOffer>(m_wnd[Heroes])); }

void CGachaExchangePanel::OnClickPreview() { g_GachaHeroViewPanel.Open(forDiamonds); }

void CGachaExchangePanel::OnClikcVipExcueChange() { UIUtility::ShowPanel("GachaVipViewPanel"); }

void CGachaHeroViewPanel::Open(bool diamonds) {
  forDiamonds = diamonds;
  UIUtility::ShowPanel("GachaHeroViewPanel");
}

void CGachaHeroViewPanel::Draw() {
  Fill(m_wnd[Days], std::views::iota(1, 8), [this](Ref row, int day) {
    row[Day]->text = GameMessage("Week" + std::to_string(day));
    Fill(row[OfDay], HeroOffersOf(day, forDiamonds), ShowCard);
  });
}

void CGachaHeroViewPanel::OnClickDetail() { ShowDetails(Tapped<HeroOffer>()); }

void CGachaVipViewPanel::Draw() {
  std::vector<Gate> gates = Rows<Gate>();
  std::ranges::sort(gates, std::greater{}, [](const Gate& gate) { return std::pair(gate.type, gate.level); });
  Fill(m_wnd[AllHeroes], HeroOffersOf(g_HeroExchange.day, true), [gates](Ref row, const HeroOffer& offer) {
    ShowCard(row[Card], offer);
    Fill(row[AllPrices], gates, [offer](Ref cell, const Gate& gate) {
      cell[0]->text = std::to_string(PriceAt(gate, offer.medals));
      cell[1]->text = std::to_string(PriceAt(gate, offer.diamonds));
    });
  });
  Fill(m_wnd[Levels], gates, [](Ref row, const Gate& gate) {
    row[0]->text = GameMessage(gate.type == kVipGate ? "VIPDesc" : "clubLvLimit", gate.level);
    row[1]->text = gate.warriorid == 1 ? GameMessage("DiscountTextExcueAll")
                                       : GameMessage("DiscountTextExcue", gate.warriorid);
  });
}

void CGachaVipViewPanel::OnClickDetail() { ShowDetails(Tapped<HeroOffer>()); }
