#include "ui/vip/panelvip.h"

#include <algorithm>
#include <array>

#include "data/gamemessage.h"
#include "data/template/vipgifttemplate.h"
#include "data/template/viptemplate.h"
#include "host/touch.h"
#include "logic/hero.h"
#include "logic/rewards.h"
#include "logic/warriorbag.h"
#include "network/msgplayerattr.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("Vip Link40", {}, "VipPanel");

enum Control {
  Pages = 4,
  GiftLevel,
  ListPrice,
  Price,
  Gifts,
  Bar,
  Score,
  Current,
  Next,
  Target = 14,
  Top,
  Needed,
  Title,
  Buy,
  CannotBuy
};
constexpr float kSwipe = 60;  ///< interface units

int pageAsked = 0;  ///< the level whose page opens next, 0 for the player's own
CLEARED_AT_LOGIN(pageAsked);

const VipGiftTemplate* GiftOf(int level) { return RowAt<VipGiftTemplate>(level); }

}  // namespace

void CPanelVip::OpenNextOn(int level) { pageAsked = level; }

void CPanelVip::OnOpen(Ref) {
  const int wanted = pageAsked > 0 ? pageAsked : g_Hero.GetVipLevel();
  level = std::clamp(wanted, 1, VipTemplate::MaxLevel());
  SetPanelOpenOfpanelsChildFalse();
  // Both tell of money: one at a time.
  if (UIUtility::IsPanelShowing("ChargePanel")) {
    UIUtility::GetPanelSceneObject("ChargePanel")->active = false;
    coversCharge = true;
  }
}

void CPanelVip::OnClose() {
  pageAsked = 0;
  coversCharge = false;
  SetPanelOpenOfpanelsChildTrue();
}

void CPanelVip::OnClickClose() {
  if (std::exchange(coversCharge, false)) UIUtility::ShowPanel("ChargePanel");
  Window::OnClickClose();
}

void CPanelVip::Draw() {
  VipProgress{m_wnd[Current], m_wnd[Target], m_wnd[Needed], m_wnd[Bar], m_wnd[Score], m_wnd[Top]}.Show();
  m_wnd[Next]->text = GameMessage("VIPDesc", g_Hero.GetVipLevel() + 1);
  ShowPage();
}

void VipProgress::Show() const {
  const int mine = g_Hero.GetVipLevel();
  const bool isTop = mine >= VipTemplate::MaxLevel();
  const std::int64_t missing = isTop ? 0 : VipTemplate::NeedVipExp(mine + 1) - g_Hero.GetVipExp();
  level->text = std::to_string(mine);
  ahead->active = missing > 0;
  highest->active = isTop;
  needed->text = std::to_string(missing);
  std::optional<VipTemplate::Progress> progress;
  if (isTop) progress = {GameMessage("LevelMax"), 1};
  else if (VipTemplate::GapNeedVipExp(mine + 1) > 0)  // money alone leads to the first levels
    progress = VipTemplate::VipSliderLabel(mine, g_Hero.GetVipExp());
  bar->active = text->active = progress.has_value();
  if (!progress) return;
  bar->value = progress->fraction;
  text->text = progress->text;
}

void CPanelVip::ShowPage() {
  Fill(m_wnd[Pages], std::array{level},
       [](Ref page, int level) { page["text"]->text = GameMessage("vip_content_" + std::to_string(level)); });
  m_wnd[GiftLevel]->text = std::to_string(level);
  m_wnd[Title]->text = GameMessage("viptitle", level);
  FindChild(m_wnd, "Left")->grey = level == 1;
  FindChild(m_wnd, "Right")->grey = level == VipTemplate::MaxLevel();

  const VipGiftTemplate* gift = GiftOf(level);
  ItemCard::ShowItems(m_wnd[Gifts], gift ? gift->items : Items());
  if (gift) {
    m_wnd[ListPrice]->text = std::to_string(gift->oldprize);
    Show(m_wnd[Price], Cost().Diamonds(gift->prize));
  }
  const bool bought = g_Hero.HasBuyVipGift(level), canBuy = !bought && g_Hero.GetVipLevel() >= level;
  m_wnd[Buy]->active = canBuy;
  m_wnd[CannotBuy]->active = !canBuy;
  m_wnd[CannotBuy]["Label"]->text = GameMessage(bought ? "vipgift_alreadybuy" : "vipgift_buy");
}

void CPanelVip::OnTurn(int pages) {
  level = std::clamp(level + pages, 1, VipTemplate::MaxLevel());
  Draw();
}

void CPanelVip::OnSwipe() {
  if (std::abs(Touch::distance.x) > kSwipe) OnTurn(Touch::distance.x < 0 ? 1 : -1);
}

void CPanelVip::OnGift() {
  ONCE();
  const VipGiftTemplate* gift = GiftOf(level);
  if (!gift || g_Hero.GetVipLevel() < level || !GLPrecheckBag(gift->items)) return;
  if (!Cost().Diamonds(gift->prize).Pay()) return;
  g_MsgPlayerAttr.SendBuyVipGiftMsg(level).Then([gift] {
    if (!gift->items.empty()) ShowRewards(gift->items);
  });
}

void CPanelVip::OnDisableGift() {
  if (!g_Hero.HasBuyVipGift(level)) Tell("vipgift_vipless");
}

void CPanelVip::OnCharge() {
  if (UIUtility::GetPanelSceneObject("ChargePanel")) OnClickClose();
  else GoTo("Charge");
}
