/*
 * Shows the forge's offer from g_Smelting and sends the two requests, for another offer and for
 * forging this one. The prices are built as Cost objects by small functions, which Draw uses for
 * display and the click handlers for payment, so both go by the same rules. While a new offer is
 * on its way, newOffer keeps OnClickForge from acting on the old one.
 */
#include "ui/smelt/panelforge.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/shoptables.h"
#include "data/template/viptemplate.h"
#include "logic/hero.h"
#include "logic/item/item.h"
#include "logic/smelting.h"
#include "logic/teamequipbag.h"
#include "network/msgteamequip.h"
#include "network/wait.h"
#include "ui/cost.h"
#include "ui/itemcard.h"

namespace {

enum Control { Offer, Card, Name, Level, Desc, Need, Owned, Price, Free };

bool IsPiece(const ForgeOffer& offer) { return ConstantTemplate.IsTeamEquipID(offer.item); }

// What is left of the free refreshes. It falls below 0 once he has paid for some, and RefreshCost
// relies on that.
int FreeRefreshes() {
  const int used = g_Smelting.offer ? g_Smelting.offer->times : 0;
  return VipTemplate::GetEffect(g_Hero.viplv, VipRightsTypes::ForgeRefresh) - used;
}

Cost RefreshCost() {
  const int free = FreeRefreshes();
  if (free > 0) return {};
  // The place of the coming refresh among the paid ones: with 3 free and 5 used, free is -2 and
  // this is the 3rd. With free at 0 it is the 1st.
  return Cost().Diamonds(Template::GetDiamondCost(Diamond_Cast_Type::ForgeSystem, 1 - free));
}

Cost SmeltingCost(const ForgeOffer& offer) {
  // A condition and not a payment: it only compares the smelt value. The number is copied into the
  // rule, so the rule does not depend on the offer staying in place.
  return Cost().Rule([need = offer.needvalue] { return g_Hero.SmeltingValue >= need; }, "SmeltNotEnough");
}

Cost ForgeCost(const ForgeOffer& offer) {
  // Only equipment needs room in the team's bag; any other offer passes this rule.
  return SmeltingCost(offer).Rule([isPiece = IsPiece(offer)] { return !isPiece || !g_TeamEquipBag.IsFull(); },
                                  "TeamEquipBagFull");
}

/// What it always adds, and all else in two lines.
std::string DescriptionOf(const CTeamEquip& piece) {
  std::string text = piece.GetBasePropertyDes() + "\n";
  for (std::size_t i = 0; i < piece.attachattr.size(); ++i) {
    auto [type, value] = piece.attachattr[i];
    // The break after the second attribute puts the first two on one line and the others on the
    // next.
    text += Property::GetPlusDes(type, value) + "        " + (i == 1 ? "\n\n" : "");
  }
  return text;
}

}  // namespace

void CForgePanel::Draw() {
  const auto& offer = g_Smelting.offer;
  const ItemTemplate* item = offer ? Template::GetItemTemplate(offer->item) : nullptr;
  m_wnd[Offer]->active = item != nullptr;
  if (!item) return;
  Ref card = m_wnd[Card];
  if (IsPiece(*offer)) {
    // The offer is no piece in the bag, so one is put together from its values for the functions
    // that need a CTeamEquip.
    const CTeamEquip piece{.type = offer->item, .baseattr = offer->baseattr, .attachattr = offer->attachattr};
    ItemCard::SetEquip(card, piece);
    card[ItemCard::ExtraFlag]->active = piece.IsStronger();
    m_wnd[Level]->text = "Lv." + std::to_string(piece.GetLevel());
    m_wnd[Desc]->text = DescriptionOf(piece);
  } else {
    ItemCard::SetData(card, offer->item, offer->nums);
    m_wnd[Level]->text = "";
    m_wnd[Desc]->text = item->desc;
  }
  card[ItemCard::Name]->text = card[ItemCard::Level]->text = "";  // they stand beside it
  m_wnd[Name]->text = CItem::GetColorNameDesc(offer->item);
  // Uses the smelt value's rule alone; a full bag is not marked here.
  m_wnd[Need]->text = SmeltingCost(*offer).Mark() + std::to_string(offer->needvalue);
  m_wnd[Owned]->text = std::to_string(g_Hero.SmeltingValue);
  m_wnd["Paid"]->active = FreeRefreshes() <= 0;
  Show(m_wnd[Price], RefreshCost());
  m_wnd[Free]->text = FreeRefreshes() > 0 ? GameMessage("ForgeFreeTimes", FreeRefreshes()) : "";
}

void CForgePanel::OnClickRefresh() {
  ONCE();
  // An empty cost, as for a free refresh, goes the same way as a paid one. What is kept expires
  // with the wait for the answer.
  if (m_wnd && RefreshCost().Pay()) newOffer = g_MsgTeamEquip.SendRefreshForge().Awaited();
}

/// The server forges what it offers by then: he has to see that first.
void CForgePanel::OnClickForge() {
  // A weak pointer that was never set counts as expired, so he can forge before any refresh.
  if (!newOffer.expired()) return;
  ONCE();
  if (m_wnd && g_Smelting.offer && ForgeCost(*g_Smelting.offer).Pay()) g_MsgTeamEquip.SendStartForge();
}
