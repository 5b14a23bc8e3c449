#include "ui/fixsoul/panelfixsoulcard.h"

#include "logic/fixsoul.h"
#include "ui/fixsoul/panelfixsoul.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

void CFixsoulCardPanel::OnOpenById(int slot, int card) {
  index = slot;
  warriorId = card;
  UIUtility::ShowPanel("FixsoulCardPanel");
}

void CFixsoulCardPanel::OnOpen(Ref) { ScrollTo(m_wnd[0], 0); }

void CFixsoulCardPanel::Draw() {
  Warriors warriors = g_Fixsoul.GetFreeWarriors();
  std::ranges::sort(warriors, {}, [this](const WarriorPtr& hero) {
    return std::tuple(hero->GetTypeID() != warriorId, hero->GetQuality(), hero->GetTypeID(), hero->GetID());
  });
  Fill(m_wnd[0], warriors, [](Ref card, const WarriorPtr& hero) { ItemCard::SetHero(card, *hero); });
}

void CFixsoulCardPanel::OnClickWarrior() {
  const WarriorPtr hero = Tapped<WarriorPtr>();
  if (!hero) return;
  UIUtility::HidePanel("FixsoulCardPanel");
  g_PanelFixsoul.Place(index, hero->GetID());
}
