// The cat that makes gold out of diamonds, and the guardian who gives heart points. Once a day, while they
// give, both do it for nothing.
#include "battle/gameunits/unitcreator.h"
#include "battle/gameunits/unitkinds.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/viptemplate.h"
#include "logic/gameformula.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "logic/purchases.h"
#include "logic/serverawards.h"
#include "network/msgopenaward.h"
#include "network/msgshop.h"
#include "network/wait.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/cost.h"
#include "ui/models.h"
#include "ui/page.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/welfare/welfarepage.h"

namespace {

const WelfarePage kPage(15, "PresentPage", {WELF_TYPE::FortuneCat, WELF_TYPE::WatchStar});

enum Control { Price, Gold, Draws, Hearts };

constexpr Id kCat = 1291101, kGuardian = 1319801;
constexpr int kGoldEffect = 10000003, kLuckyEffect = 10000006, kGuardianEffect = 10000007;
constexpr double kGuardianRejoices = 2.9;

bool IsHeartFull() { return g_Hero.heartpoint >= ConstantTemplate.WELF_RECEIVE_MAX_HEART; }

int AllowedDraws() { return VipTemplate::GetEffect(g_Hero.viplv, VipRightsTypes::BuyGoldCount); }

Cost DrawCost() {
  if (g_ServerAwards.IsGoldFree()) return Cost().Diamonds(0);
  return Cost()
      .Rule([] { return g_Purchases.gold < AllowedDraws(); },
            g_Hero.IsMaxVip() ? "Stamina_BuyMax" : "Stamina_NeedUpVip")
      .Diamonds(GameFormula::GetShopGoldPrice(g_Purchases.gold));
}

}  // namespace

class CPresentPage : public Page {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void OnClickFortune();
  void OnClickReceive();
  void OnClickAvatar();
  CALLS(CPresentPage, OnClickFortune, OnClickReceive, OnClickAvatar)

 private:
  bool IsCat() const { return shown == WELF_TYPE::FortuneCat; }
  void ShowFigure();
  void Rejoice(int effect);

  int shown = 0;  ///< the tab whose figure stands there
  std::shared_ptr<WindowUnit> figure;
  Wait drawing, receiving;
};
CPresentPage g_PresentPage;

void CPresentPage::OnOpen(Ref) { shown = 0; }

void CPresentPage::Draw() {
  const WelfareTemplate* tab = g_WelfarePanel.Chosen();
  if (!tab) return;
  if (std::exchange(shown, tab->type) != tab->type) ShowFigure();
  m_wnd["Rules"]->text = GameMessage(IsCat() ? "Receive_CatDesc" : "Receive_HeartDesc");
  m_wnd["Cat"]->active = IsCat();
  m_wnd["Guardian"]->active = !IsCat();

  Show(m_wnd[Price], DrawCost());
  m_wnd[Gold]->text = std::to_string(
      GameFormula::GetShopGold(g_ServerAwards.IsGoldFree() ? 0 : g_Purchases.gold, g_Hero.GetLevel()));
  m_wnd[Draws]->text = GameMessage("Receive_CatUseTime", g_Purchases.gold, AllowedDraws());
  m_wnd["FreeDot"]->active = g_ServerAwards.IsGoldFree();

  m_wnd[Hearts]->text = Format("%d/%d", g_Hero.heartpoint, g_LordMgr.GetHeartLimit());
  m_wnd["BtnReceive"]->active = g_ServerAwards.AreHeartsFree();
  m_wnd["HeartDot"]->active = !IsHeartFull();
}

void CPresentPage::ShowFigure() {
  figure.reset();
  const Id avatar = IsCat() ? kCat : kGuardian;
  ShowModel(m_wnd["Figure"], avatar, {}, [=, this](Ref model) {
    figure = UnitCreator::CreateWindowUnit(model, avatar);
    figure->PlayAnimation("Ui_Idle");
    if (avatar == kGuardian) UIEffectCreator::CreateUIEffectAt(kGuardianEffect, model, "Bone006");
  });
  m_wnd["Bubble"]->StopTweens();
  OnClickAvatar();
}

/// Another line, once the last one has come up.
void CPresentPage::OnClickAvatar() {
  Ref bubble = m_wnd["Bubble"];
  if (std::ranges::any_of(bubble->tweens, &Tween::direction)) return;
  m_wnd["Talk"]->text = GameMessage((IsCat() ? "Receive_CatTalk" : "Receive_HeartTalk") +
                                    std::to_string(ScriptHelp::RangeInt(1, 4)));
  bubble->PlayTweens();
}

void CPresentPage::OnClickFortune() {
  if (receiving) return;
  ONCE(drawing);
  if (!DrawCost().Pay()) return;
  if (g_ServerAwards.IsGoldFree()) {
    g_MsgOpenAward.SendGetCatPrize().Then(m_wnd, [this](const Json& reply) {
      if (reply["catgoldenPrize"]) Rejoice(kGoldEffect);
    });
    return;
  }
  // What was paid for is told even when he has gone.
  g_MsgShop.GoldPoint().Then([this, page = m_wnd](const Json& reply) {
    const bool wasLucky = TellGold(reply, 0.6);
    if (page) Rejoice(wasLucky ? kLuckyEffect : kGoldEffect);
  });
}

void CPresentPage::Rejoice(int effect) {
  if (!IsCat() || !figure || !figure->obj) return;
  figure->PlayRepeatAnimation("Ui_Hit");
  UIEffectCreator::CreateUIEffectAt(effect, figure->obj);
  drawing.Last(ConstantTemplate.GOLD_POINT_TIME_INTERVAL + 0.1);
}

void CPresentPage::OnClickReceive() {
  ONCE(receiving);
  if (IsHeartFull()) return Tell("Receive_HeartMax");
  if (!g_ServerAwards.AreHeartsFree()) return;
  g_MsgOpenAward.SendGetHeartPrize().Then(m_wnd, [this](const Json& reply) {
    if (!reply["heartPrize"]) return;
    Tell("Receive_HeartSuccess");
    if (IsCat() || !figure || !figure->obj) return;
    figure->PlayRepeatAnimation("Ui_Hit");
    receiving.Last(kGuardianRejoices);
    ScriptHelp::StartCoroutine(figure->obj, {kGuardianRejoices, [mine = figure] { mine->DestroyEffect(); }});
  });
}
