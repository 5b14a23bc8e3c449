#include "ui/club/panelclubgift.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/clubgift.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "network/msgclub.h"
#include "ui/claims.h"
#include "ui/club/clubcard.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"

namespace {

enum Control {
  BigBox,
  BigName,
  Level,
  LevelBar,
  LevelText,
  KeyBar,
  KeyText,
  Held,
  Boxes,
  Tips,
  TipsText,
  Flight
};
enum RowControl { Card, Label };
enum BoxControl { Icon };
constexpr Id kKeyExp = 26, kBoxExp = 27;

const Destination kGifts("Link10", {FromLevel(ConstantTemplate.ClubLimitOpenLv), HasClub}, "ClubGiftPanel");

void ShowGift(Ref row, const ClubGiftBox& gift) {
  const int text = ConstantTemplate.IsClubGiftKillBox(gift.boxid) ? 2 : 1;
  ItemCard::SetData(row[Card], gift.boxid);
  row[Label]->text = Format(GameMessageAt("ClubGiftBoxLabels", text), WithoutMarkup(gift.name), gift.data);
}

}  // namespace

void CPanelClubGift::OnOpen(Ref) {
  AskForClub();
  from.reset();
  keys = 0;
  OnCloseTipPanel();
}

void CPanelClubGift::Draw() {
  const ClubRecord& club = g_ClubMgr.club;
  auto* level = Find<ClubGift>(club.boxlv);
  m_wnd[Level]->text = GameMessage("clubJustLv", club.boxlv);
  m_wnd[LevelBar]->value = level ? Share(club.boxexp, level->exp) : 0;
  m_wnd[LevelText]->text = level ? Format("%d/%d", club.boxexp, level->exp) : "";
  m_wnd[Held]->text = GameMessage("ClubBoxNumLimit", g_ClubMgr.gifts.size(), g_ClubMgr.MostGifts());
  Fill(m_wnd[Boxes], g_ClubMgr.gifts, ShowGift);
  FindChild(m_wnd, "BtnOpenAll")->grey = g_ClubMgr.gifts.empty();
  ShowBigBox();
  ShowKeys();
}

/// One that he may open, or a shadow of the one to come.
void CPanelClubGift::ShowBigBox() {
  Ref chest = m_wnd[BigBox];
  const bool has = !g_ClubMgr.bigBoxes.empty();
  auto* box = Template::GetItemTemplate(has ? g_ClubMgr.bigBoxes[0] : g_ClubMgr.club.boxid);
  chest[Icon]->texture = box ? box->icon : "";
  chest->grey = !has;
  m_wnd[BigName]->text = box ? box->name : "";
  Light(chest, has);
}

/// The bar runs on to its end before it begins anew.
void CPanelClubGift::ShowKeys() {
  auto* box = Template::GetItemTemplate(g_ClubMgr.club.boxid);
  const int full = box ? box->effect2 : 0;
  const double share = Share(g_ClubMgr.club.keyexp, full), before = std::exchange(keys, share);
  m_wnd[KeyText]->text = Format("%d/%d", g_ClubMgr.club.keyexp, full);
  if (share == before) return;
  auto run = [this](double begin, double end, double seconds) {
    m_wnd[KeyBar]->Move({Tween::Value, glm::vec3(float(begin)), glm::vec3(float(end)), seconds});
  };
  if (share > before) return run(before, share, 0.5);
  run(before, 1, 0.25);
  ScriptHelp::StartCoroutine(m_wnd, {0.25, [this, run] { run(0, keys, 0.25); }});
}

void CPanelClubGift::OnClickItemCliam() {
  ONCE(opening);
  auto gift = Tapped<ClubGiftBox>();
  if (!gift) return;
  from = UIUtility::CalcUIPositoin(ScriptHelp::LastCtrl);
  g_MsgClub.GetClubGiftBox(gift->id);
}

void CPanelClubGift::OnClickOneKeyOpen() {
  ONCE(opening);
  const int vip = ConstantTemplate.ClubGiftOneKeyOpenLv;
  if (g_Hero.viplv < vip) return Tell("ClubGiftOneKeyVipLimit", vip);
  if (!g_ClubMgr.gifts.empty()) g_MsgClub.ClickOneKeyBoxOpen();
}

void CPanelClubGift::OnClickClubBox() {
  ONCE(opening);
  if (!g_ClubMgr.bigBoxes.empty()) return void(g_MsgClub.GetClubGiftPersent());
  auto* box = Template::GetItemTemplate(g_ClubMgr.club.boxid);
  m_wnd[TipsText]->text = box ? box->desc : "";
  m_wnd[Tips]->active = true;
}

void CPanelClubGift::OnCloseTipPanel() { m_wnd[Tips]->active = false; }

void CPanelClubGift::Fly(const Items& held) {
  if (!from) return;
  Steps steps;
  for (const Item& item : held) {
    steps.push_back(0.5);
    steps.push_back([this, item] { FlyOne(item); });
  }
  ScriptHelp::StartCoroutine(m_wnd, steps);
}

void CPanelClubGift::FlyOne(const Item& item) {
  constexpr double kSeconds = 1.5;
  const Ref main = g_PanelMain.m_wnd;
  const Ref target = item.id == kKeyExp               ? m_wnd[KeyText]
                     : item.id == kBoxExp             ? m_wnd[LevelBar]
                     : item.id == ShopMoneyType::Gold ? main[CPanelMain::Gold]
                     : item.id == ShopMoneyType::Diamond
                         ? main[CPanelMain::Diamonds]
                         : FindChild(main, ConstantTemplate.IsHeroRuneID(item.id) ? "Toggle4" : "Toggle3");
  Ref card = Instantiate(m_wnd[Flight], m_wnd);
  ItemCard::SetData(card, item.id, item.count);
  card->active = true;
  card->Move({Tween::Position, *from, UIUtility::CalcUIPositoin(target), kSeconds});
  ScriptHelp::StartCoroutine(card, {kSeconds, [card] { Destroy(card); }});
}
