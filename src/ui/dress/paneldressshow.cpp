#include "ui/dress/paneldressshow.h"

#include "data/template/fashiontemplate.h"
#include "ui/models.h"

namespace {

enum Control { SceneBox, Name };

}  // namespace

void CDressShowPanel::OpenPanel(int dress) {
  dressId = dress;
  UIUtility::ShowPanel("DressShowPanel");
}

void CDressShowPanel::OnOpen(Ref) {
  auto* dress = FindBy<&FashionTemplate::id>(dressId);
  if (!dress) return;
  PlayerLook look = PlayerLook::Mine();
  look.dress = dressId;
  ShowModel(m_wnd[SceneBox], look);
  m_wnd[Name]->text = dress->name;
}

void CDressShowPanel::OnClose() { UIUtility::HidePanel("DressInfoPanel"); }
