#include "ui/story/panelstorytalk.h"

#include <ranges>

#include "battle/stagemanager.h"
#include "data/template/avatartemplate.h"
#include "data/template/creaturetemplate.h"
#include "data/template/playertemplate.h"
#include "data/template/storytalkavatartemplate.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "ui/lists.h"
#include "ui/models.h"

namespace {

constexpr int kPartner = 1;       ///< the role of the hero with whom the player has begun
constexpr std::size_t kRows = 4;  ///< lines that show at once

struct Speaker {
  std::string name;
  Id avatar = 0;
  Outfit outfit = {};
  Ref inFight = {};  ///< his model on the stage, if he stands there
};

Speaker SpeakerOf(int role) {
  const CStage& stage = StageManager.Cur();
  if (role == 0) {
    auto* me = g_Hero.GetMainHeroConfig();
    return {WithoutMarkup(g_Hero.GetName()), me ? me->avatarId : 0, {.weapon = me ? me->weaponId : 0}};
  }
  if (auto* creature = role == kPartner ? nullptr : Find<CreatureTemplate>(role))
    return {creature->name,
            creature->avatarEntry,
            {.weapon = creature->leftWeaponAvatarEntry, .secondWeapon = creature->rightWeaponAvatarEntry},
            stage.GetCreatureAvatar(role)};
  const Warrior hero({.entry = role == kPartner ? g_Hero.startWarrior : role});
  auto* look = hero.GetAvatarTemplate();
  return {hero.GetName(),
          look ? look->entry : 0,
          {.weapon = hero.WeaponAvatarEntry(), .secondWeapon = hero.WeaponAvatarEntry2()},
          stage.GetWarriorAvatar(hero.GetTypeID())};
}

/// Nobody has to wait for it.
void ShowPortrait(Ref box, const Speaker& speaker) {
  auto place = [avatar = speaker.avatar](Ref model) {
    auto* row = Find<StoryTalkAvatarTemplate>(avatar);
    if (!row) return;
    model->position = row->guiPosition;
    model->rotation = glm::quat(glm::radians(row->guiRotate));
    model->scale = glm::vec3(row->guiScale);
  };
  if (!speaker.inFight)
    return ScriptHelp::ShowAvatar(box, speaker.avatar, [place, outfit = speaker.outfit](Ref model) {
      place(model);
      outfit.PutOn(model);
    });
  ClearModel(box);
  ++box->avatarsAsked;  // nothing that is still on its way takes its place
  Ref copy = Instantiate(speaker.inFight);
  copy->active = true;
  copy->animation = "Idle";
  place(copy);
  box->SetAvatar(copy);
}

void DrawLine(Ref row, const Story* line) {
  enum Control { Dialogue, Portrait, Name };
  const Speaker speaker = SpeakerOf(line->Role);
  row[Dialogue]->text = line->dialogue;
  row[Name]->text = speaker.name;
  row[Portrait]->style = row->dataIndex % 2 ? "right" : "";
  ShowPortrait(row[Portrait], speaker);
}

}  // namespace

void CPanelStoryTalk::OpenWithData(std::vector<const Story*> newLines, std::function<void()> whenTold) {
  lines = std::move(newLines);
  onFinish = std::move(whenTold);
  current = 0;
  if (m_wnd) ShowLine();
  else UIUtility::ShowPanel("StoryTalkPanel");
}

void CPanelStoryTalk::OnOpen(Ref) { ShowLine(); }

/// All lines that have room show; the running one stands out.
void CPanelStoryTalk::ShowLine() {
  Ref list = m_wnd[0];
  if (current == 0 || current >= kRows) {
    Fill(list, lines | std::views::take(std::max(current + 1, kRows)), DrawLine);
    ScrollTo(list, int(current));
    if (current > 0) list->PlayTweens();  // they glide up by one
  }
  for (Ref row : list->children) row->alpha = row->dataIndex == int(current) ? 1 : 0.4f;
}

void CPanelStoryTalk::OnClickToNext() {
  if (ScriptHelp::CheckQuickClickTime()) return;
  if (++current < lines.size()) return ShowLine();
  UIUtility::HidePanel("StoryTalkPanel");
  if (auto told = std::exchange(onFinish, {})) told();
}
