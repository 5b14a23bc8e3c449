// The second page of the rebirth window: a trained hero is reborn. The server tells what comes back.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/teams.h"
#include "logic/trials.h"
#include "network/msgwarrior.h"
#include "ui/cost.h"
#include "ui/heropanel/panelherorelivelist.h"
#include "ui/heropanel/panelherorelivereturn.h"
#include "ui/heropanel/relive.h"
#include "ui/page.h"

namespace {

enum Control { Hero, BtnCancel, Price };

/// Those who train in a trial are listed, but can't be chosen.
bool CanBeReborn(const Warrior& hero) {
  return hero.GetLevel() > 1 && !hero.IsInFirstTeam() && !g_Teams.IsSecondTeam(hero.GetID()) &&
         !hero.IsInLordFightTeam() && !hero.IsInSecretArea();
}

Warriors Candidates() { return Relive::HeroesFor(CanBeReborn); }

Cost PerfectCost() { return Cost().Diamonds(ConstantTemplate.PrefectReliveNeed); }

}  // namespace

class CHeroRebirthPage : public Page {
 public:
  int OpenLevel() const override { return ConstantTemplate.RebirthOpenLv; }
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickChoose();
  void OnClickCancel() { Choose(0); }
  void OnClickNormalRelive() { Preview(false); }
  void OnClickPrefectRelive() { Preview(true); }
  CALLS(CHeroRebirthPage, OnClickChoose, OnClickCancel, OnClickNormalRelive, OnClickPrefectRelive)

 private:
  void Choose(Id hero);
  void Preview(bool isPerfect);
  void Confirm(Id hero, bool isPerfect);

  Id chosen = 0;
  Wait asking;
};

CHeroRebirthPage g_HeroRebirthPage;

void CHeroRebirthPage::OnOpen(Ref) {
  chosen = 0;
  Show(m_wnd[Price], PerfectCost(), CostColors::RedText);
}

void CHeroRebirthPage::Draw() {
  if (!Relive::IsFor(chosen, CanBeReborn) || g_Trials.IsTrialWarrior(chosen)) chosen = 0;
  Relive::ShowHero(m_wnd[Hero], chosen);
  m_wnd[BtnCancel]->active = chosen != 0;
}

void CHeroRebirthPage::Choose(Id hero) {
  chosen = hero;
  DrawWindows();
}

void CHeroRebirthPage::OnClickChoose() {
  if (Candidates().empty()) return Tell("ReliveLess2");
  g_HeroReliveListPanel.OnOpenRelive(Candidates, [this](Id hero) { Choose(hero); });
}

void CHeroRebirthPage::Preview(bool isPerfect) {
  if (!chosen) return Tell("ReliveLess");
  if (isPerfect && !PerfectCost().Pay()) return;
  ONCE(asking);
  g_MsgWarrior.RequestWarriorRelivePreview(chosen, isPerfect)
      .ThenShow(m_wnd, [this, isPerfect, hero = chosen](const Json& reply) {
        if (hero != chosen) return;
        g_HeroReliveReturnPanel.Open({.kind = CHeroReliveReturnPanel::Kind(isPerfect),
                                      .items = reply["item"].As<Items>(),
                                      .diamonds = ConstantTemplate.PrefectReliveNeed,
                                      .confirm = [=, this] { Confirm(hero, isPerfect); }});
      });
}

void CHeroRebirthPage::Confirm(Id hero, bool isPerfect) {
  ONCE(asking);
  g_MsgWarrior.RequestWarriorRelive(hero, isPerfect);
}
