#include "ui/create/panelcreaterole.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/createherotemplate.h"
#include "lib/clock.h"
#include "logic/hero.h"
#include "network/msglogin.h"
#include "ui/chat/chat.h"
#include "ui/create/panelcreatehero.h"

namespace {

enum Control { Box, NameInput = 2 };

constexpr int kMusic = 229;
constexpr const char* kEffectBones[] = {"Bip01", "qiang_L", "qiang_R"};
constexpr double kSecondsBetweenChecks = 2;

}  // namespace

void CCreateRolePanel::Open(std::vector<std::string> names, bool hidden) {
  this->names = std::move(names);
  hideOpen = hidden;
  UIUtility::ShowPanel("CreateRolePanel");
}

void CCreateRolePanel::OnOpen(Ref wnd) {
  box = wnd[Box];
  input = wnd[NameInput];
  effects.clear();
  turns = false;
  g_Hero.isInCreate = false;
  RandomName();
  wnd->active = !std::exchange(hideOpen, false);
  SoundManager::PlayMusic(kMusic, false);
}

void CCreateRolePanel::RandomName() {
  if (!names.empty()) input->text = ScriptHelp::AnyOf(names);
}

void CCreateRolePanel::SelHero(int profession) {
  SoundManager::StopSound();
  auto* hero = RowAt<CreateHeroTemplate>(profession);
  if (!hero) return logerror("createhero template is nil");
  recordIndex = profession;
  SoundManager::Play2DSound(hero->soundId);
  effects.clear();
  turns = false;
  ScriptHelp::ShowAvatar(box, hero->avatarId, [this, hero](Ref shown) {
    model = shown;
    model->scale = ConstantTemplate.createHeroScale;
    model->animation = "Idle2";
    for (std::size_t i = 0; i < std::min(hero->effectId.size(), std::size(kEffectBones)); ++i)
      UIEffect::PlayAt(hero->effectId[i], FindChild(model, kEffectBones[i]), [this](Ref effect) {
        effect->scale = ConstantTemplate.createHeroEffectScale;
        effects.push_back(effect);
      });
    ScriptHelp::LoadOnto(model, "weapon01", hero->weaponId);
    ScriptHelp::StartCoroutine(model, {ConstantTemplate.createHeroCreatestop + 0.1, [this] { Freeze(); }});
  });
}

void CCreateRolePanel::Freeze() {
  for (Ref effect : effects) effect->animationSpeed = 0;
  model->animationSpeed = 0;
  turns = true;
}

void CCreateRolePanel::Update(double) {
  double elapsed = Time.unscaledDeltaTime;
  if (!turns || elapsed > 1) return;  // no jump after a pause
  auto angle = static_cast<float>(glm::radians(ConstantTemplate.createHeroRotateSpeed * elapsed));
  model->rotation = model->rotation * glm::angleAxis(angle, glm::vec3(0, 1, 0));
  for (Ref effect : effects) effect->rotation = effect->rotation * glm::angleAxis(angle, glm::vec3(0, 0, 1));
}

void CCreateRolePanel::OnConfirmName() {
  ONCE(check);
  ScriptHelp::Record("EventLog", "点取名确定");
  if (input->text.empty()) return Tell("createHeroNameErr");
  if (CheckInputValueIsIllegal(input->text)) return;
  ScriptHelp::Record("EventLog", "点开始游戏");
  if (recordIndex == 0) return;
  check.Last(kSecondsBetweenChecks);
  for (Ref effect : effects) Destroy(effect);
  ReCordName = input->text;
  g_MsgLogin.CheckRoleName(ReCordName);
}

void CCreateRolePanel::OnCheckRoleNameReturn(int ret) {
  if (ret == 1) Tell("CreateRole_NameErr1");
  if (ret == 2) Tell("CreateRole_NameErr2");
  if (ret != 0 || !m_wnd) return;
  g_Hero.isInCreate = g_Hero.isCreateLogin = true;
  g_PanelCreateHero.Open(ReCordName, recordIndex);
}
