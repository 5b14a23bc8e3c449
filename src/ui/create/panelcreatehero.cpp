#include "ui/create/panelcreatehero.h"

#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/avatartemplate.h"
#include "data/uihelper.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "logic/session.h"
#include "network/msglogin.h"
#include "network/wait.h"
#include "ui/models.h"

namespace {

enum Control { Box, Speciality, Name, FirstCard };
enum CardControl { Portrait = 1, Frame, Career };

constexpr int kCards = 3;

/// The hero on a card, counted from 1; 0 for none.
int PartnerAt(int card) {
  auto& partners = ConstantTemplate.ChoosePartnersIds;
  return card >= 1 && card <= std::ssize(partners) ? partners[card - 1] : 0;
}

}  // namespace

void CPanelCreateHero::Open(std::string name, int profession) {
  createname = std::move(name);
  sexIndex = profession;
  UIUtility::ShowPanel("CreateHeroPanel");
}

void CPanelCreateHero::OnOpen(Ref wnd) {
  box = wnd[Box];
  speciality = wnd[Speciality];
  name = wnd[Name];
  recordIndex = 0;
  isCreated = false;
  for (int i = 1; i <= kCards; ++i) {
    Ref card = wnd[FirstCard + i - 1];
    auto* hero = Template::GetWarriorCardTemplate(PartnerAt(i));
    card->active = hero != nullptr;
    if (!hero) continue;
    auto* avatar = Find<AvatarTemplate>(hero->avatarID);
    card[Portrait]->texture = avatar ? avatar->iconPath : "";
    card[Frame]->sprite = UIHelper::GetQualityBorderSpriteName(hero->quality);
    card[Career]->sprite = UIHelper::GetWarriorClassifyIconName(hero->career);
  }
}

/// Until the game shows, nothing lies behind this window any more.
void CPanelCreateHero::OnClickClose() {
  if (!isCreated) Window::OnClickClose();
}

void CPanelCreateHero::OnToggleHero(int card) {
  auto* hero = Template::GetWarriorCardTemplate(PartnerAt(card));
  if (isCreated || !hero) return;
  recordIndex = card;
  name->text = hero->name;
  speciality->text = GameMessage("SpecialityText", hero->jobName);
  ShowModel(box, Warrior({.entry = hero->entry}), false);
}

void CPanelCreateHero::ConfirmSelect() {
  ONCE();
  if (isCreated || recordIndex == 0) return;
  g_MsgLogin.CreateRole(createname, PartnerAt(recordIndex), 3 - sexIndex);
  g_Hero.isInCreate = g_Hero.isCreateLogin = true;
}

void CPanelCreateHero::CreateReturn(int ret) {
  // The name check tells the first two reasons by the other number.
  const char* reason = ret == 1   ? "CreateRole_NameErr2"
                       : ret == 2 ? "CreateRole_NameErr1"
                       : ret == 3 ? "CreateRole_NameWrong"
                                  : "CreateRole_ServerErr";
  Tell(reason);
}

void CPanelCreateHero::EnterProcess() {
  isCreated = true;
  g_Hero.isInCreate = false;
  g_MsgLogin.CreateLoginOver();
  SetLoginFlag(true);
  UIUtility::HidePanel("CreateRolePanel");
  StageManager.ClearStage();  // the prologue
}
