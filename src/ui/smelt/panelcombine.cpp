/*
 * Combines gems of the kind gemType into the next level. Both buttons lead to Combine, which
 * checks and takes the price through Cost and sends the request; after success GoOn decides
 * whether the window moves on to the next gem. Draw shows either the step with its prices or, for
 * a gem of the highest level, that gem alone.
 */
#include "ui/smelt/panelcombine.h"

#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/teamgembag.h"
#include "network/msgteamequip.h"
#include "ui/cost.h"
#include "ui/itemcard.h"

namespace {

enum Control { Normal, Top, Owned, Result, TopGem, Needed, More, MoreGold, OnceGold };
enum GemControl { Card, Attribute };

Cost CombineCost(const GemUpTemplate& gem, std::int64_t times) {
  Items gems = gem.compsubitem;
  // Works on a copy, so the table's row keeps its counts. A step of 3 gems and 100 gold done 4
  // times costs 12 gems and 400 gold.
  for (Item& item : gems) item.count *= times;
  return Cost().Gold(gem.gold * times).Items(gems).Else("Equip_GemComUpLessItem");
}

/// How often it can be done with what the player has, but at least once: he is told then what is missing.
std::int64_t MostCombines(const GemUpTemplate& gem) {
  // The scarcest material decides: 1000 gold at 100 each allow 10, but 7 gems at 3 each only 2, so
  // the result is 2. A step without gold starts from the largest int, because Combine passes the
  // number on as an int.
  std::int64_t most = gem.gold > 0 ? g_Hero.gold / gem.gold : std::numeric_limits<int>::max();
  // A count of 0 in the table is taken as 1, which avoids a division by zero.
  for (const Item& item : gem.compsubitem)
    most = std::min(most, CItem::GetItemCount(item.id) / std::max<std::int64_t>(item.count, 1));
  return std::max<std::int64_t>(most, 1);
}

// An id without a row in the item table hides the whole place.
void ShowGem(Ref place, Id gem, std::int64_t count) {
  auto* item = Find<ItemTemplate>(gem);
  place->active = item != nullptr;
  if (!item) return;
  ItemCard::SetData(place[Card], gem, count);
  place[Card][ItemCard::Count]->text = std::to_string(count);
  place[Card][ItemCard::Level]->text = "Lv." + std::to_string(GetGemLevel(gem));
  if (item->property.empty()) return;
  auto [type, value] = item->property[0];
  place[Attribute]->text = Format("%s+%d", Property::GetPropertyName(type), value);
}

}  // namespace

void CPanelCombine::OpenByGemId(Id gem) {
  if (!CTeamGemBag::GetGemUpTpl(gem)) return logerror("no gem can be combined of " + std::to_string(gem));
  gemType = gem;
  UIUtility::ShowPanel("CombinePanel");
}

void CPanelCombine::Draw() {
  const GemUpTemplate* gem = CTeamGemBag::GetGemUpTpl(gemType);
  const bool isTop = CTeamGemBag::IsCombineMax(gemType);
  m_wnd[Normal]->active = gem && !isTop;
  m_wnd[Top]->active = isTop;
  // The highest gem has no next step to show, so the rest of the window is left alone.
  if (isTop) return ShowGem(m_wnd[TopGem], gemType, CItem::GetItemCount(gemType));
  if (!gem) return;
  const std::int64_t most = MostCombines(*gem);
  ShowGem(m_wnd[Owned], gemType, CItem::GetItemCount(gemType));
  ShowGem(m_wnd[Result], gem->nextgem, 1);
  m_wnd[Needed]->text =
      GameMessage("Equip_GemComBineLabel", gem->compsubitem.empty() ? 0 : gem->compsubitem[0].count);
  m_wnd[More]->text = GameMessage("Equip_GemComBineCount", most);
  // Since the number is at least 1, a player who can afford nothing still sees the price of one
  // step.
  Show(m_wnd[MoreGold], Cost().Gold(gem->gold * most), CostColors::RedText);
  Show(m_wnd[OnceGold], Cost().Gold(gem->gold), CostColors::RedText);
}

void CPanelCombine::Combine(std::int64_t times) {
  const GemUpTemplate* gem = CTeamGemBag::GetGemUpTpl(gemType);
  if (m_wnd && gem && CombineCost(*gem, times).Pay())
    g_MsgTeamEquip.SendGemCompoundMsg(gemType, int(times)).Then(m_wnd, [this] { GoOn(); });
}

void CPanelCombine::OnClickComBineOnce() {
  ONCE(combining);
  Combine(1);
}

void CPanelCombine::OnClickComBineMore() {
  ONCE(combining);
  // The number is worked out afresh at the tap, as gold and gems may have changed since the last
  // drawing.
  if (const GemUpTemplate* gem = CTeamGemBag::GetGemUpTpl(gemType)) Combine(MostCombines(*gem));
}

/// With the next level, once these gems are used up.
void CPanelCombine::GoOn() {
  const GemUpTemplate* gem = CTeamGemBag::GetGemUpTpl(gemType);
  if (!gem) return;
  // Too few for one more step counts as used up: with 2 gems left and 3 needed the window moves
  // on.
  const bool isUsedUp = g_TeamGemBag.GetGemBaseItem(gemType) <= 0 ||
                        std::ranges::any_of(gem->compsubitem, [](const Item& item) {
                          return CItem::GetItemCount(item.id) < item.count;
                        });
  // Without a next gem the window stays with the one it has.
  if (isUsedUp && gem->nextgem) gemType = gem->nextgem;
}
