#include "ui/hyperlink/panelhyperlink.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/itemtables.h"
#include "data/uihelper.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "logic/item/item.h"
#include "logic/treasuremgr.h"
#include "ui/hyperlink/hyperlinkobj.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/models.h"

namespace {

enum Control { Name, Owned, Links, Card, Hero, Box, Right };
/// How what is to the right comes: alone, or beside a hero, whom it leaves again.
enum Movement { Appears = 2, SlidesIn, SlidesOut };

void DrawLink(Ref row, const HyperlinkObj& link) {
  enum Control { Icon, Title, Name, Lock, LockText };
  row[Icon]->texture = link.Icon();
  row[Title]->text = link.LinkTitle();
  row[Name]->text = link.LinkName();
  row[Lock]->active = !link.Available();
  row[LockText]->text = link.LinkLockLb();
}

}  // namespace

bool CPanelHyperlink::Set(OpenType type, Id item, std::int64_t count) {
  if (!Template::GetItemTemplate(item)) return false;
  openType = type;
  entry = item;
  itemCount = count;
  bIncludeSelf = bWithMercenary = false;
  return true;
}

void CPanelHyperlink::OpenPanel(Id item, std::int64_t needed, bool, Id except, bool includeSelf) {
  if (!Set(Owned, item, ConstantTemplate.IsTeamEquipID(item) ? 0 : needed)) return;
  if (except) checkID = except;
  bIncludeSelf = includeSelf;
  UIUtility::ShowPanel("HyperlinkPanel");
}

void CPanelHyperlink::OpenPanelFromFate(Id card, bool includeSelf) {
  checkID = 0;
  OpenPanel(card, 1, true, 0, includeSelf);
}

void CPanelHyperlink::OpenPanelWithAttr(Id item, std::int64_t count) {
  if (Set(Attributes, item, count)) UIUtility::ShowPanel("HyperlinkPanel");
}

void CPanelHyperlink::OpenPanelWithMercenary(Id item, std::int64_t needed) {
  if (!Set(Owned, item, needed)) return;
  bWithMercenary = true;
  UIUtility::ShowPanel("HyperlinkPanel");
}

void CPanelHyperlink::ShowMercenary(const Warrior& hero) {
  m_wnd[Hero]->active = true;
  FindChild(m_wnd[Hero], "Name")->text = hero.GetName();
  ShowModel(m_wnd[Box], hero, false);
}

void CPanelHyperlink::OnOpen(Ref) {
  ScrollTo(m_wnd[Links], 0);
  m_wnd[Right]->PlayTweens(bWithMercenary ? SlidesIn : Appears);
}

void CPanelHyperlink::OnClose() {
  openType = Nothing;
  bWithMercenary = false;
}

void CPanelHyperlink::OnClickClose() {
  constexpr double kSlidesFor = 0.4;
  if (!bWithMercenary) return Window::OnClickClose();
  m_wnd[Right]->PlayTweens(SlidesOut);
  ScriptHelp::StartCoroutine(m_wnd, {kSlidesFor, [this] { Window::OnClickClose(); }});
}

std::int64_t CPanelHyperlink::Count() const {
  const ItemTemplate& item = *Template::GetItemTemplate(entry);
  if (ConstantTemplate.IsHeroTreasureID(entry)) return g_Treasure.GetEuqipCountUnLimit(entry);
  if (item.mainType != ItemMainTypes::Warrior) return CItem::GetItemCount(entry);
  const int card = Template::GetWarriorNewTypeId(entry);
  return bIncludeSelf ? g_Hero.GetSameWarriorCounts(card) : g_Hero.GetMercenaryCountByType(card, checkID);
}

void CPanelHyperlink::Draw() {
  if (openType == Nothing) return;
  const ItemTemplate& item = *Template::GetItemTemplate(entry);
  const bool isEquip = ConstantTemplate.IsTeamEquipID(entry);
  const bool isGold = entry == ShopMoneyType::Gold;
  if (openType == Attributes) {
    m_wnd[Name]->text = item.name;
    m_wnd[Name]->color = UIHelper::GetQualityColor(item.quality);
    m_wnd[Owned]->text = UIHelper::GetShortAmount(itemCount);
    ItemCard::SetData(m_wnd[Card], entry, itemCount);
  } else {
    const std::int64_t owned = Count();
    m_wnd[Name]->text = isEquip || ConstantTemplate.IsHeroTreasureID(entry)
                            ? UIHelper::GetEquipColor(item.quality) + item.name
                            : UIHelper::GetQualityColorEx(item.quality) + item.name + "[-]";
    m_wnd[Name]->color = Color(1);
    m_wnd[Owned]->text = (isGold ? UIHelper::GetShortAmount(owned) : std::to_string(owned)) +
                         (itemCount > 0 ? "/" + std::to_string(itemCount) : "");
    ItemCard::SetData(m_wnd[Card], entry, isEquip ? 0 : owned);
  }
  m_wnd[Card][ItemCard::Name]->text = "";  // it stands beside the card
  std::vector<HyperlinkObj> links(item.hyperlink.begin(), item.hyperlink.end());
  Fill(m_wnd[Links], links, DrawLink);
}

void CPanelHyperlink::OnItemClick() {
  auto link = Tapped<HyperlinkObj>();
  if (link && link->Available(true) && link->To()) OnClickClose();
}
