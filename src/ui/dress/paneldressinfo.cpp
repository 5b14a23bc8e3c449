#include "ui/dress/paneldressinfo.h"

#include "data/template/fashiontemplate.h"
#include "logic/hero.h"
#include "network/msgherochange.h"
#include "ui/cost.h"
#include "ui/hyperlink/panelhyperlink.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

namespace {

enum Control { Icon, Name, Attributes, Locked, Unlocked, Materials };
enum MaterialControl { Card, LabelNum };

void ShowMaterial(Ref cell, const Item& item) {
  cell->call = Format("CDressInfoPanel:OnClickMatrailIndex(%d)", cell->dataIndex + 1);
  ItemCard::SetData(cell[Card], item.id);
  Show(cell[LabelNum], Cost().Items({item}), CostColors::RedGreen);
}

}  // namespace

void CDressInfoPanel::OpenPanel(int dress, int part) {
  dressid = dress;
  partid = part;
  if (Part()) UIUtility::ShowPanel("DressInfoPanel");
}

const FashionTemplate* CDressInfoPanel::Part() const {
  return FindBy<&FashionTemplate::id, &FashionTemplate::partsid>(dressid, partid);
}

void CDressInfoPanel::Draw() {
  const FashionTemplate* part = Part();
  if (!part) return;
  const bool isUnlocked = g_Hero.IsDressPartLock(dressid, partid);
  m_wnd[Icon]->texture = g_Hero.profession == 2 ? part->partsIcon2 : part->partsIcon1;
  m_wnd[Name]->text = part->partsName;
  m_wnd[Attributes]->text = Property(part->attr).GetTitlePerString();
  m_wnd[Locked]->active = !isUnlocked;
  m_wnd[Unlocked]->active = isUnlocked;
  Fill(m_wnd[Materials], part->needItems, ShowMaterial);
}

void CDressInfoPanel::OnClickLocked() {
  ONCE();
  const FashionTemplate* part = Part();
  if (!m_wnd || !part || g_Hero.IsDressPartLock(dressid, partid)) return;
  if (Cost().Items(part->needItems).Pay()) g_MsgHeroChange.QueryChangeDressLock(dressid, partid);
}

void CDressInfoPanel::OnClickMatrailIndex(int position) {
  const FashionTemplate* part = Part();
  if (!part || position < 1 || position > std::ssize(part->needItems)) return;
  const Item& item = part->needItems[position - 1];
  g_PanelHyperlink.OpenPanel(item.id, item.count);
}
