#include "ui/main/panelmain.h"

#include <algorithm>

#include "battle/guaji.h"
#include "data/constanttemplate.h"
#include "data/template/playerupgradetemplate.h"
#include "data/uihelper.h"
#include "lib/text.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/rewards.h"
#include "network/message.h"
#include "ui/main/destinations.h"
#include "ui/notice/paneldynamic.h"
#include "ui/shop/panelarenashop.h"

namespace {

constexpr int kAnyLevel = 0;

struct Tab {
  const char* window;
  const int& level;  ///< from which it is open
  CPanelMain::TopType bar;
};
const Tab kTabs[] = {
    {"MainCityPanel", kAnyLevel, CPanelMain::top_MainCity},
    {"EquipPanel", ConstantTemplate.EquipOpenLv, CPanelMain::top_Normal},
    {"HousePanel", ConstantTemplate.HouseOpenLv, CPanelMain::top_MainCity},
    {"HeroPanel", kAnyLevel, CPanelMain::top_Normal},
    {"TaskPanel", ConstantTemplate.TaskOpenLv, CPanelMain::top_Normal},
    {"GuaJiPanel", kAnyLevel, CPanelMain::top_Normal},
};
const Tab& TabAt(int tab) { return kTabs[std::clamp<int>(tab, 1, std::size(kTabs)) - 1]; }

const Destination kWays[] = {
    {"Equip", {FromLevel(ConstantTemplate.EquipOpenLv)}, {}, CPanelMain::EQUIP},
    {"Heroes", {}, {}, CPanelMain::WARRIOR},
    {"Tasks Link15 Link33", {FromLevel(ConstantTemplate.TaskOpenLv)}, {}, CPanelMain::TASK},
    {"Link99", {}, {}, CPanelMain::BATTLE},
};

/// While one of them is open, club coins stand in the place of the fight power.
const WindowTrait kOfClub("club");

/// The idle fight and the chat show on the battle tab only.
void ShowIdleWorld(bool shows) {
  g_GuaJi.SetVisible(shows, shows);
  UIUtility::GetPanelSceneObject("ChatPanel")->active = shows;
  if (!shows) CloseGuijiStageTalk();
}

/// How much of his level the player has behind him; nothing where the levels end.
std::optional<double> LevelDone() {
  const int level = g_Hero.GetLevel();
  if (!Find<playerupgradetemplate>(level) || (level > 1 && !Find<playerupgradetemplate>(level - 1)))
    return {};
  const double begin = double(g_Hero.GetMaxExp()), end = double(g_Hero.GetNextExp());
  return end > begin ? std::clamp((double(g_Hero.GetExp()) - begin) / (end - begin), 0.0, 1.0) : 0;
}

}  // namespace

void CPanelMain::OnOpen(Ref) {
  g_PanelDynamic.CheckRuning();
  isExpedGo = battleWinBackGround = showsClub = false;
  // The windows of the tabs are opened by who opens this one.
  curSubType = OPTION;
  ShowTab(curSubType);
  ShowIdleWorld(false);
  FreshTopInfo(top_MainCity);
}

void CPanelMain::Draw() {
  const std::int64_t gold = g_Rewards.Told(ShopMoneyType::Gold),
                     diamonds = g_Rewards.Told(ShopMoneyType::Diamond);
  for (int label : {Gold, CityGold}) m_wnd[label]->text = UIHelper::GetShortAmount(gold);
  for (int label : {Diamonds, CityDiamonds}) m_wnd[label]->text = std::to_string(diamonds);
  if (g_Hero.level) {
    for (int label : {Level, CityLevel}) m_wnd[label]->text = std::to_string(*g_Hero.level);
    if (auto done = LevelDone()) m_wnd[Exp]->value = m_wnd[CityExp]->value = *done;
  }
  m_wnd[ClubCoins]->text = std::to_string(g_Hero.clubcoin);
  m_wnd[Vip]->text = std::to_string(g_Hero.GetVipLevel());
  m_wnd[Head]->texture = g_Hero.GetIcon();
  m_wnd[nameMain]->text = WithoutMarkup(g_Hero.name);
  const auto power = std::int64_t(g_Hero.GeMainBattle());
  for (int label : {Power, CityPower}) m_wnd[label]->text = std::to_string(power);
  if (toldpower != power) toldpower = -1;
}

void CPanelMain::ShoeLevelUpEffect() {
  if (!m_wnd) return;
  const bool isCity = topType == top_MainCity;
  UIEffect::PlayAt(isCity ? 23103149 : 23103148, m_wnd[isCity ? top_City : top]);
}

void CPanelMain::SecondUpdate(double now) { TellSecond(now); }

bool CPanelMain::SetToggleValue(int tab, bool toStore) {
  if (toStore && tab == BAG) return GoTo("Storekeeper");
  if (!m_wnd || tab < OPTION || tab > BATTLE) return false;
  if (!IsFunctionOpened(TabAt(tab).level, true) || !CanChangeWindow()) return false;
  battleWinBackGround = false;
  curSubType = tab;
  UIUtility::RemoveAllHigherPanels();
  UIUtility::ClearChildPanels(Screen::Default);
  if (!m_wnd) return false;

  for (const Tab& other : kTabs) {
    Ref window = UIUtility::GetPanelSceneObject(other.window);
    if (&other == &TabAt(tab) || !window || !window->active) continue;
    window->active = false;
    TellTab(window, false);
  }
  ShowTab(tab);
  if (Ref window = UIUtility::GetPanelSceneObject(TabAt(tab).window)) window->active = true;
  else UIUtility::ShowPanel(TabAt(tab).window);
  ShowIdleWorld(tab == BATTLE);
  TellTab(UIUtility::GetPanelSceneObject(TabAt(tab).window), true);
  FreshTopInfo(TabAt(tab).bar);
  return true;
}

void CPanelMain::CoverBattle(bool covers) {
  battleWinBackGround = covers;
  if (CheckTabType(BATTLE)) g_GuaJi.SetVisible(!covers, !covers);
  Ref tab = UIUtility::GetPanelSceneObject(TabAt(curSubType).window);
  if (!covers && tab && tab->active) TellTab(tab, true);
}

/// Marks the button of the tab.
void CPanelMain::ShowTab(int tab) {
  for (int i = OPTION; i <= BATTLE; ++i) m_wnd[Marks + i - 1]->active = m_wnd[Tabs + i - 1]->on = i == tab;
}

void CPanelMain::OnClickLock(int tab) { IsFunctionOpened(TabAt(tab).level, true); }

void CPanelMain::FreshTopInfo(TopType type) {
  topType = type;
  if (!isExpedGo) m_wnd[top]->active = topType == top_Normal;
  m_wnd[top_City]->active = topType == top_MainCity;
}

void CPanelMain::FollowView(std::string_view closing) {
  if (!m_wnd || closing == m_wnd->name) return;
  const bool hasOwnBar = TabAt(curSubType).bar == top_MainCity;
  const char* window = TabAt(curSubType).window;
  if (!hasOwnBar || !UIUtility::IsPanelInView(window, closing).empty()) FreshTopInfo(top_Normal);
  else if (UIUtility::IsPanelShowing(window)) FreshTopInfo(top_MainCity);

  const bool isShop = closing != "ArenaShopPanel" && UIUtility::IsPanelShowing("ArenaShopPanel");
  const bool club = kOfClub.IsShowing(closing) || (isShop && g_ArenaShopPanel.IsClubShop());
  if (club != showsClub) ShowMoneySeclect(club, !club), showsClub = club;
}

void CPanelMain::ShowMoneySeclect(bool club, bool fight) {
  m_wnd[objClub]->active = club;
  m_wnd[objFight]->active = fight;
}

void CPanelMain::HideWhenExpedGo() {
  isExpedGo = true;
  m_wnd[top]->active = m_wnd[bottom]->active = false;
}

void CPanelMain::ShowWhenExpedFinsh() {
  isExpedGo = false;
  m_wnd[top]->active = topType == top_Normal;
  m_wnd[bottom]->active = true;
}
