#include "ui/wing/panelwinglist.h"

#include "data/gamemessage.h"
#include "data/texttables.h"
#include "logic/bagmgr.h"
#include "logic/wingmgr.h"
#include "network/msgwing.h"
#include "ui/itemcard.h"
#include "ui/levelup/panelfightinc.h"
#include "ui/lists.h"
#include "ui/models.h"
#include "ui/tips/paneltips.h"

namespace {

enum Control {
  Kinds,
  Box,
  Name,
  BackStars,
  Stars,
  Attributes,
  NextStar,
  NextAttributes,
  Material,
  Locked,
  BtnWear,
  BtnStarUp,
  Highest
};
enum RowControl { Picture, Dot, Lock, Worn };

using Wings = const WingTemplate*;

/// The kind that he wears, the others that he owns, then those that he doesn't.
std::vector<Wings> AllKinds() {
  std::vector<Wings> kinds = FindAll<&WingTemplate::star>(1);
  std::ranges::sort(kinds, {}, [](Wings wings) {
    const int kind = wings->Wingid;
    return std::pair(-int(kind == g_WingMgr.m_wingID) - int(g_WingMgr.IsWingUnLock(kind)), kind);
  });
  return kinds;
}

void ShowKind(Ref row, Wings wings) {
  const int kind = wings->Wingid;
  const bool isOwned = g_WingMgr.IsWingUnLock(kind);
  row[Picture]->texture = wings->png;
  row[Dot]->active = isOwned ? CWingMgr::IsWingCanUpStar(kind, g_WingMgr.GetWingStar(kind))
                             : CWingMgr::IsWingCanUnlock(kind);
  row[Lock]->active = !isOwned;
  row[Worn]->active = isOwned && kind == g_WingMgr.m_wingID;
}

std::string Joined(const PropertyPairs& attributes, std::string (*textOf)(int type, double value)) {
  std::string all;
  for (auto [type, value] : attributes) all += (all.empty() ? "" : ",") + textOf(type, value);
  return all;
}

void TellShort() { Tell("Wing_Material_NoEnough"); }

}  // namespace

void CPanelWingList::OpenPanel(int kind) {
  this->kind = kind;
  UIUtility::ShowPanel("WingListPanel");
}

void CPanelWingList::Draw() {
  const std::vector<Wings> kinds = AllKinds();
  auto shown = std::ranges::find(kinds, kind, &WingTemplate::Wingid);
  if (shown == kinds.end()) shown = kinds.begin();
  kind = (*shown)->Wingid;
  Fill(m_wnd[Kinds], kinds, ShowKind);
  Choose(m_wnd[Kinds], int(shown - kinds.begin()));

  const bool isOwned = g_WingMgr.IsWingUnLock(kind);
  m_wnd[Locked]->active = !isOwned;
  m_wnd[BtnWear]->active = isOwned && kind != g_WingMgr.m_wingID;
  const WingTemplate* now = CWingMgr::GetWingData(kind, g_WingMgr.GetWingStar(kind));
  if (!now) return logerror("wing config is nil when UpdatePanel");
  m_wnd[Name]->text = now->Name;
  ShowModel(m_wnd[Box], *now);
  DrawAttributes(*now);
  DrawStars(*now);
}

const WingTemplate* CPanelWingList::Next() const {
  return CWingMgr::GetWingData(kind, g_WingMgr.IsWingUnLock(kind) ? g_WingMgr.GetWingStar(kind) + 1LL : 1);
}

void CPanelWingList::DrawAttributes(const WingTemplate& now) {
  m_wnd[Attributes]->text = Joined(now.attr, [](int type, double value) {
    return GameMessage("Wing_Special_Attr_Single", Property::GetPlusDes(type, value));
  });
  const WingTemplate* next = Next();
  m_wnd[NextStar]->active = next && g_WingMgr.IsWingUnLock(kind);
  if (next)
    m_wnd[NextAttributes]->text = Joined(next->attr, [](int type, double value) {
      return "[00ff00]+" + Property::GetValueTextMethod(type, value);
    });
}

/// The stars, and what it takes to get the next one, or the wings themselves.
void CPanelWingList::DrawStars(const WingTemplate& now) {
  const WingTemplate* next = Next();
  const bool isOwned = g_WingMgr.IsWingUnLock(kind);
  m_wnd[BackStars]->text = Template::GetInt2Star(now.star - now.star % 5);
  m_wnd[Stars]->text = Template::GetInt2Star(now.star);
  m_wnd[Highest]->active = !next;
  m_wnd[BtnStarUp]->active = next && isOwned;
  m_wnd[Material]->active = next != nullptr;
  if (!next) return;
  ItemCard::SetData(m_wnd[Material], next->Item.id);
  const std::int64_t held = g_bagMgr.GetItemCount(next->Item.id), needed = next->Item.count;
  m_wnd[Material][ItemCard::Count]->text =
      GameMessage(held < needed ? "Wing_Unlock_NoEnough" : "Wing_Unlock_Enough", held, needed);
}

void CPanelWingList::OnClickWingItem() {
  if (Wings tapped = Tapped<Wings>()) {
    kind = tapped->Wingid;
    Draw();
  }
}

void CPanelWingList::OnClickMaterial() {
  if (const WingTemplate* next = m_wnd ? Next() : nullptr)
    ShowTips("Missing", next->Item.id, next->Item.count);
}

void CPanelWingList::OnClickUnLock() {
  ONCE(asking);
  if (!m_wnd) return;
  if (CWingMgr::IsWingCanUnlock(kind)) TellPowerChange(g_MsgWing.RequestWingUnlock(kind));
  else TellShort();
}

void CPanelWingList::OnClickChange() {
  ONCE(asking);
  if (m_wnd) g_MsgWing.WearWing(kind);
}

void CPanelWingList::OnClickStarUp() {
  ONCE(asking);
  if (!m_wnd) return;
  if (CWingMgr::IsWingCanUpStar(kind, g_WingMgr.GetWingStar(kind)))
    TellPowerChange(g_MsgWing.RequestWingStar(kind));
  else TellShort();
}
