#include "ui/heropanel/panelherorelivereturn.h"

#include "data/gamemessage.h"
#include "logic/warriorbag.h"
#include "ui/cost.h"
#include "ui/itemcard.h"

namespace {

enum Control { Returned, Tips, PriceLine, Price, Warning, BtnLabel };

struct Texts {
  const char *title, *tips, *button = "CommonBtnName_Confirm";
};
const Texts kTexts[] = {{"NormalRelive", "NormalReliveTips"},
                        {"PerfectRelive", "PerfectReliveTips"},
                        {"NormalDescomend", "NormalDescomendTips", "NormalDescomendBtnLabel"}};

}  // namespace

void CHeroReliveReturnPanel::Open(Preview preview) {
  shown = std::move(preview);
  std::erase_if(shown.items, [](const Item& item) { return item.count <= 0; });
  UIUtility::ShowPanel("HeroReliveReturnPanel");
}

void CHeroReliveReturnPanel::OnOpen(Ref) {
  const Texts& texts = kTexts[shown.kind];
  m_wnd["Title"]->text = GameMessage(texts.title);
  m_wnd[Tips]->text = GameMessage(texts.tips);
  m_wnd[BtnLabel]->text = GameMessage(texts.button);
  m_wnd[PriceLine]->active = shown.kind == Perfect;
  Show(m_wnd[Price], Cost().Diamonds(shown.diamonds));
  m_wnd[Warning]->active = shown.isPrecious;
  ItemCard::ShowItems(m_wnd[Returned], shown.items);
}

void CHeroReliveReturnPanel::OnClickConfirm() {
  if (!m_wnd || !GLPrecheckBag(shown.items)) return;
  const Preview confirmed = std::exchange(shown, {});
  OnClickClose();
  if (confirmed.confirm) confirmed.confirm();
}
