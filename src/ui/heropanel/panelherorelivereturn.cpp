#include "ui/heropanel/panelherorelivereturn.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/warriorbag.h"
#include "network/msgwarrior.h"
#include "ui/cost.h"
#include "ui/heropanel/panelherorelive.h"
#include "ui/itemcard.h"

namespace {

enum Control { Returned, Tips, PriceLine, Price, Warning, BtnLabel };

struct Texts {
  const char *title, *tips, *button = "CommonBtnName_Confirm";
};
const Texts kTexts[] = {
    {"NormalRelive", "NormalReliveTips"},
    {"PerfectRelive", "PerfectReliveTips"},
    {"NormalDescomend", "NormalDescomendTips", "NormalDescomendBtnLabel"},
    {"NormalRelive", "NormalReliveTips"},
    {"PerfectRelive", "PerfectReliveTips"},
};

}  // namespace

void CHeroReliveReturnPanel::ToOpen(Kind kind, Id hero) {
  ONCE(asking);
  asked = {kind, {hero}};
  g_MsgWarrior.RequestWarriorRelivePreview(hero, CMsgWarrior::ReliveType(kind));
}

void CHeroReliveReturnPanel::ToOpenWithData(const Items& items) {
  if (asked.who.empty() || !g_HeroRelivePanel.IsChosen(asked.who[0])) return void(asked = {});
  asked.items = items;
  Open(asked);
}

void CHeroReliveReturnPanel::OpenDescomend(Kind kind, std::vector<Id> who, Items items, bool isPrecious) {
  if (!asking) Open({kind, std::move(who), std::move(items), isPrecious});
}

void CHeroReliveReturnPanel::Forget() {
  asked = {};
  asking.End();
}

void CHeroReliveReturnPanel::Open(Preview preview) {
  shown = std::move(preview);
  std::erase_if(shown.items, [](const Item& item) { return item.count <= 0; });
  UIUtility::ShowPanel("HeroReliveReturnPanel");
}

void CHeroReliveReturnPanel::OnOpen(Ref) {
  const Texts& texts = kTexts[shown.kind];
  GetCtrl(m_wnd, "Title")->text = GameMessage(texts.title);
  m_wnd[Tips]->text = GameMessage(texts.tips);
  m_wnd[BtnLabel]->text = GameMessage(texts.button);
  m_wnd[PriceLine]->active = shown.kind == Perfect || shown.kind == PerfectMech;
  Show(m_wnd[Price], Cost().Diamonds(shown.kind == PerfectMech ? ConstantTemplate.PrefectReliveNeedMech
                                                               : ConstantTemplate.PrefectReliveNeed));
  m_wnd[Warning]->active = shown.isPrecious;
  ItemCard::ShowItems(m_wnd[Returned], shown.items);
}

void CHeroReliveReturnPanel::OnClickConfirm() {
  ONCE(asking);
  if (!m_wnd || !GLPrecheckBag(shown.items)) return;
  const Preview confirmed = std::exchange(shown, {});
  OnClickClose();
  if (confirmed.who.empty()) return;
  const Id first = confirmed.who[0];
  switch (confirmed.kind) {
    case Normal:
      g_MsgWarrior.RequestWarriorRelive(first, CMsgWarrior::Normal);
      break;
    case Perfect:
      g_MsgWarrior.RequestWarriorRelive(first, CMsgWarrior::Perfect);
      break;
    case Descomend:
      g_MsgWarrior.RequestWarriorRecycle(confirmed.who);
      break;
    case NormalMech:
      g_MsgWarrior.RequestMechRelive(first, CMsgWarrior::Normal);
      break;
    case PerfectMech:
      g_MsgWarrior.RequestMechRelive(first, CMsgWarrior::Perfect);
      break;
  }
}
