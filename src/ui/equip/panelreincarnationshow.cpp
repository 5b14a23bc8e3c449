#include "ui/equip/panelreincarnationshow.h"

#include "logic/hero.h"
#include "ui/equip/panelreincarnation.h"

void CReincarnationShowPanel::Draw() {
  if (auto* step = FindBy<&MainTransferTemplate::transferlv>(g_Hero.changelv))
    CReincarnationPanel::ShowStep(m_wnd[0], *step);
}
