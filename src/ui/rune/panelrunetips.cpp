#include "ui/rune/panelrunetips.h"

#include "data/gamemessage.h"
#include "data/uihelper.h"
#include "logic/hero.h"
#include "logic/herorunebag.h"
#include "logic/runeslots.h"
#include "network/msgherorune.h"
#include "ui/heroup/panelheroup.h"
#include "ui/rune/panelrunestrength.h"

namespace {

enum Control {
  Card,
  Level,
  Name,
  Power,
  Attributes,
  BtnInlay,
  BtnDischarge,
  BtnStrengthen,
  Unlocked,
  Locked,
  BtnLock,
  Enhancement,
  Conditions
};
enum CardControl { Icon };

}  // namespace

void CPanelRuneTips::OpenPanel(Id rune, Id hero) {
  if (rune == 0 || hero == 0) return;
  runeId = rune;
  heroId = hero;
  UIUtility::ShowPanel("RuneTipsPanel");
}

const CHeroRune* CPanelRuneTips::Rune() const { return m_wnd ? g_HeroRuneBag.GetRuneByID(runeId) : nullptr; }

void CPanelRuneTips::Draw() {
  const CHeroRune* rune = Rune();
  if (!rune) return;
  const RuneTemplate& row = *rune->GetTemplate();
  const bool isWorn = rune->iswear == 1, isLocked = rune->lock == 1;
  m_wnd[Card][Icon]->texture = row.icon;
  m_wnd[Level]->active = rune->enhanceLv > 0;
  m_wnd[Level]->text =
      GameMessage("HeroRune_StrenLv", UIHelper::GetQualityColorEx(row.quality), rune->enhanceLv);
  m_wnd[Name]->text = rune->GetColorName();
  m_wnd[Power]->text = GameMessage("HeroRune_TipsFightLabel", rune->GetAllProperty().GetPower());

  m_wnd[BtnInlay]->active = m_wnd[BtnLock]->active = !isWorn;
  m_wnd[BtnDischarge]->active = isWorn;
  m_wnd[Unlocked]->active = !isWorn && !isLocked;
  m_wnd[Locked]->active = !isWorn && isLocked;

  const CHeroRune::Lines lines = rune->GetAttachedLines(rune->enhanceLv);
  m_wnd[Attributes]->text = GameMessage("HeroRune_AttLabel", rune->GetMainLine(), lines.attributes);
  m_wnd[Conditions]->text = lines.conditions;
  auto* level = rune->GetEnhanceRow(rune->enhanceLv);
  m_wnd[Enhancement]->text =
      level && !level->attr.empty() ? GameMessage("HeroRune_TipsEnhanceText", level->attr.back().second) : "";
}

void CPanelRuneTips::OnClickInlay() {
  ONCE(asking);
  const CHeroRune* rune = Rune();
  const WarriorPtr hero = g_Hero.GetWarrior(heroId);
  if (!rune || rune->iswear == 1 || !hero) return;
  // It takes the place of one of its type.
  if (!RuneSlots::WearsType(*hero, rune->GetTemplate()->type) && !RuneSlots::HasEmpty(*hero))
    return Tell("HeroRune_TipsNotEnoughGrid");
  g_PanelHeroUp.TellPower(g_MsgHeroRune.CreateWear(heroId, runeId)).Then(m_wnd, [this](const Json& reply) {
    const CHeroRune* worn = g_HeroRuneBag.GetRuneByID(reply["id"].Int());
    if (!worn) return;  // he doesn't wear it
    Tell("HeroRune_WearSuccess", worn->GetColorName());
    if (worn->id == runeId) OnClickClose();
  });
}

void CPanelRuneTips::OnClickDischarge() {
  ONCE(asking);
  const CHeroRune* rune = Rune();
  if (!rune || rune->iswear != 1) return;
  g_PanelHeroUp.TellPower(g_MsgHeroRune.CreateRemove(heroId, {runeId}));
  UIUtility::HidePanel("RuneTipsPanel");
}

void CPanelRuneTips::OnClickStrengthen() {
  const CHeroRune* rune = Rune();
  if (!rune || asking) return;
  g_PanelRuneStrength.OpenPanel(runeId, rune->iswear == 1 ? heroId : 0);
  UIUtility::HidePanel("RuneTipsPanel");
}

void CPanelRuneTips::OnClickLock() {
  ONCE(asking);
  if (!Rune()) return;
  g_MsgHeroRune.CreateLock(runeId).Then(m_wnd, [id = runeId] {
    if (const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(id))
      Tell(rune->lock == 1 ? "HeroRune_LockSuccess" : "HeroRune_UnLockSuccess");
  });
}
