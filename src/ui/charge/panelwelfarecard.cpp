// The privilege cards: they are bought with money, and pay diamonds every day.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/shoptables.h"
#include "data/template/freecatemplate.h"
#include "logic/switches.h"
#include "logic/welfactivitymgr.h"
#include "network/msgwelfareactivity.h"
#include "network/wait.h"
#include "ui/charge/panelcharge.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"

class CPanelWelfareCard : public Window {
 public:
  void Draw() override;
  void OnBuy();
  void OnClaim();
  CALLS(CPanelWelfareCard, OnBuy, OnClaim)
};

CPanelWelfareCard g_PanelWelfareCard;

namespace {

enum RowControl {
  Once, OnceText, Daily, Days, DaysLeft, Buy, Claim, Claimed, Tips, Picture, Title, Price, Background, Privilege,
  Glow, DailyGroup
};
enum CardKind { Week = 1, Month, Ultimate, SpecialOne };

const Destination kWay("WelfareCard", {}, "WelfareCardPanel");

/// What it costs now.
int PriceOf(const FreecaTemplate& card) { return AreCardsReduced() ? card.safeRmb : card.rmb; }

std::string TipsOf(const FreecaTemplate& card) {
  switch (card.type) {
    case Ultimate: return GameMessage(g_Switches.CheckSystemSwitch(1) ? "VIPCardText4" : "VIPCardText1");
    case Month: return GameMessage("VIPCardText2");
    case Week: return GameMessage("VIPCardText3");
  }
  return "";
}

void ShowCard(Ref row, const FreecaTemplate* card) {
  const WelfCardInfo* own = OwnCard(*card);
  const bool isDaily = card->type != SpecialOne, hasDays = own && isDaily && card->type != Ultimate;
  row[Title]->text = card->name;
  row[Picture]->texture = card->pic;
  row[Background]->texture = card->background;
  row[Privilege]->text = card->privilege;
  row[Glow]->active = card->type == Ultimate;
  row[DailyGroup]->active = isDaily;
  row[Daily]->text = std::to_string(card->rewdiamond);
  row[Once]->active = ConstantTemplate.MonthCardEnabled;
  row[OnceText]->text = std::to_string(Template::GetDiamond(PriceOf(*card)));
  row[Price]->text = PriceOf(*card) < card->rmb ? GameMessage("PriceSpecial", card->rmb, PriceOf(*card))
                                                : GameMessage("PriceNormal", card->rmb);
  row[Buy]->active = !own;
  row[Claim]->active = own && isDaily && own->dailytimes == 0;
  row[Claimed]->active = own && isDaily && own->dailytimes > 0;
  row[Days]->active = hasDays;
  if (hasDays) row[DaysLeft]->text = std::to_string(std::int64_t(std::ceil(own->remaindays)));
  row[Tips]->active = isDaily && !hasDays;
  row[Tips]->text = TipsOf(*card);
}

}  // namespace

/// The card for a yuan comes first until it has been bought, then last.
void CPanelWelfareCard::Draw() {
  std::vector<const FreecaTemplate*> cards;
  const FreecaTemplate* cheap = nullptr;
  for (const FreecaTemplate& card : Rows<FreecaTemplate>())
    if (card.type == SpecialOne) cheap = &card;
    else if (card.type != Week || ConstantTemplate.MonthCardEnabled) cards.push_back(&card);
  if (cheap) cards.insert(OwnCard(*cheap) ? cards.end() : cards.begin(), cheap);
  Fill(m_wnd[0], cards, ShowCard);
}

void CPanelWelfareCard::OnBuy() {
  if (auto card = Tapped<const FreecaTemplate*>()) BuyForMoney(PriceOf(*card));
}

void CPanelWelfareCard::OnClaim() {
  ONCE();
  auto card = Tapped<const FreecaTemplate*>();
  if (card && card->type != SpecialOne) g_MsgWelfareActivity.CreateClaimAward(card->rmb);
}
