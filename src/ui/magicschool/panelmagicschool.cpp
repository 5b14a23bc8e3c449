#include "ui/magicschool/panelmagicschool.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/config_magic_school.h"
#include "data/template/config_magic_school_buy.h"
#include "data/uihelper.h"
#include "logic/functionopen.h"
#include "logic/magicschool.h"
#include "logic/warrior.h"
#include "logic/welfactivitymgr.h"
#include "network/msgmagicschool.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/lists.h"
#include "ui/magicschool/panelmagicproduce.h"
#include "ui/main/destinations.h"
#include "ui/tips/panelcommontips.h"

namespace {

const Destination kWay("MagicSchool Link73", {FromLevel(ConstantTemplate.MagicSchoolOpenLv)},
                       "MagicAcademyPanel");

enum Control { Queue, Institutes };
enum RowControl { Picture, Name, LeftLine, RightLine, Dot, Lock, Running, Heroes, NoHeroes, Left };
enum PortraitControl { Half, Border };

void ShowPortrait(Ref portrait, Id id) {
  const Warrior hero({.entry = id});
  portrait[Half]->texture = hero.HalfIcon();
  portrait[Border]->sprite = UIHelper::GetQualityBorderSpriteName(hero.GetQuality());
}

void ShowResearch(Ref row, const Research& research) {
  std::vector<Id> heroes = research.layerout;
  std::erase_if(heroes, [](Id hero) { return hero <= 0; });
  Fill(row[Heroes], heroes, ShowPortrait);
  row[NoHeroes]->active = heroes.empty();
  Countdown(row[Left], research.End(), "Time_HH_MM_SS", TimeLeft::Hours, DrawWindows);
}

void ShowInstitute(Ref row, const config_magic_school& institute) {
  const CountdownsOfRow countdowns(row);
  const int number = institute.Id;
  row[Name]->text = institute.name;
  row[Picture]->texture = institute.pic;
  // A path leads from one to the next.
  const bool isLast = number == std::ssize(Rows<config_magic_school>());
  row[LeftLine]->active = !isLast && number % 2 == 0;
  row[RightLine]->active = !isLast && number % 2 == 1;

  const Research* research = g_MagicSchool.Find(institute.stageid);
  const bool isLocked = research && !research->IsOpen(), isRunning = research && research->IsRunning();
  row[Lock]->active = isLocked;
  row[Picture]->grey = isLocked;
  row[Dot]->active = isLocked ? IsFunctionOpened(institute.LV) : research && research->IsDone();
  row[Running]->active = isRunning;
  if (isRunning) ShowResearch(row, *research);
}

/// A price in diamonds, or a VIP level, or the cheapest card.
Cost SlotCost(const config_magic_school_buy& slot) {
  if (slot.diamond > 0) return Cost().Diamonds(slot.diamond);
  if (slot.vip > 0) return Cost().Vip(slot.vip).Else([] { GoTo("Vip"); });
  return Cost().Rule([] { return g_WelfActivityMgr.IsBuyCardLeastOnce(WelfCard_Type::SpecialOne); }).Else([] {
    GoTo("WelfareCard");
  });
}

std::string Question(const config_magic_school_buy& slot, bool isNeeded) {
  if (slot.diamond > 0)
    return isNeeded ? GameMessage("MagicResearchBuyDimand", slot.diamond)
                    : GameMessage("MagicResearchUpLvDimand", slot.ID, slot.diamond);
  if (slot.vip > 0)
    return isNeeded ? GameMessage("MagicResearchBuyVip", slot.vip)
                    : GameMessage("MagicResearchUpLvVip", slot.ID, slot.vip);
  return isNeeded ? GameMessage("MagicResearchBuyVip1") : GameMessage("MagicResearchUpLvVip1", slot.ID);
}

}  // namespace

void OfferResearch(bool isNeeded) {
  const auto* slot = Find<config_magic_school_buy>(g_MagicSchool.m_maxQueue + 1);
  if (!slot) return Tell("MagicResearchMax");
  auto buy = Wait::Carry([slot] {
    // He may have bought it elsewhere while the question was open.
    if (slot->ID == g_MagicSchool.m_maxQueue + 1 && SlotCost(*slot).Pay()) g_MsgMagicSchool.RequestUpQueue();
  });
  g_CommonTipsPanel.ShowNormalTwoBtn(Question(*slot, isNeeded), GameMessage("MagicResearchTitle"),
                                     [buy](int button, bool) {
                                       if (button == CommonTipsBtnType::Right) buy();
                                     });
}

void CPanelMagicSchool::Draw() {
  m_wnd[Queue]->text =
      GameMessage("MagicResearchLabel", g_MagicSchool.CountRunning(), g_MagicSchool.m_maxQueue);
  Fill(m_wnd[Institutes], Rows<config_magic_school>(), ShowInstitute);
}

void CPanelMagicSchool::OnClickStudioItem() {
  auto institute = Tapped<config_magic_school>();
  if (institute && IsFunctionOpened(institute->LV, true)) g_PanelMagicProduce.OpenPanel(institute->Id);
}

void CPanelMagicSchool::OnClickResearchList() {
  ONCE();
  OfferResearch(false);
}
