#include "ui/models.h"

#include <unordered_map>

#include "data/template/avatartemplate.h"
#include "data/template/fashiontemplate.h"
#include "data/template/playertemplate.h"
#include "data/template/sceneboxavatartemplate.h"
#include "data/uihelper.h"
#include "data/warriortables.h"
#include "host/panels.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/outfit.h"
#include "logic/wingmgr.h"
#include "ui/heropanel/heroinfo.h"

namespace {

/// A scale that a row leaves out is the model's own.
glm::vec3 ScaleOf(glm::vec3 scale) { return scale.z ? scale : glm::vec3(1); }

void PutInPlace(Ref model, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale) {
  model->position = position;
  model->rotation = glm::quat(glm::radians(rotation));
  model->scale = ScaleOf(scale);
}

void PutInPlace(Ref model, Id avatar) {
  if (auto* row = Find<AvatarTemplate>(avatar))
    PutInPlace(model, row->guiAvatarPosition, row->guiAvatarRotate, glm::vec3(row->guiAvatarScale));
}

struct Look {
  Id avatar;
  Outfit outfit;
  bool operator==(const Look&) const = default;
};
std::unordered_map<Ref, Look> looks;  ///< by their boxes, also while they are on their way

/// False when it stands there already.
bool IsToShow(Ref box, Look look) {
  if (auto shown = looks.find(box); shown != looks.end() && shown->second == look) return false;
  std::erase_if(looks, [](const auto& entry) { return !entry.first; });
  return looks[box] = std::move(look), true;
}

/// Whoever wants to hear when it stands there gets it anew.
void Show(Ref box, Look look, WhenShown dress, WhenShown whenShown, bool isAwaited = true) {
  const Id avatar = look.avatar;
  if (!box || (!IsToShow(box, std::move(look)) && !whenShown)) return;
  ScriptHelp::ShowAvatar(
      box, avatar,
      [=](Ref model) {
        dress(model);
        if (whenShown) whenShown(model);
      },
      isAwaited ? UIUtility::WindowOf(box) : Ref());
}

}  // namespace

PlayerLook PlayerLook::Mine() {
  return {g_Hero.profession, g_Hero.dressId, CWingMgr::IsWingOpen() ? g_WingMgr.m_wingID : 0};
}

void ShowModel(Ref box, const Warrior& hero, bool withWeaponEffect, WhenShown whenShown) {
  auto* card = Find<WarriorCardTemplate>(hero.GetTypeID());
  auto* avatar = hero.GetAvatarTemplate();
  Outfit outfit{.weapon = hero.WeaponAvatarEntry(), .secondWeapon = hero.WeaponAvatarEntry2()};
  if (outfit.weapon && withWeaponEffect) outfit.weaponEffect = hero.WeaponEffect();
  outfit.isEffectOnBoth = outfit.secondWeapon && hero.IsEffectOnBothWeapons();
  if (card) outfit.effects = card->effects;
  Show(
      box, {avatar ? avatar->entry : 0, outfit},
      [=](Ref model) {
        PutInPlace(model, avatar->entry);
        outfit.PutOn(model);
      },
      std::move(whenShown));
}

void ShowGodWeapon(Ref box, const Warrior& hero) {
  auto* weapon = Template::GetWarriorDeifyTemplate(hero.GetID());
  const int look = weapon ? weapon->weaponAvatar : 0;
  const std::string effect =
      hero.IsDefiyActive() ? Template::GetGodWeaponEffect(hero.GetID(), hero.data.deifyEnhanceLevel) : "";
  Show(box, {Template::GetWeaponAvatar(look), {.weaponEffect = effect}},
       [=](Ref model) {
         if (auto* spot = Find<GodWeaponTemplate>(look / 10))
           PutInPlace(model, {spot->guiPositionX, spot->guiPositionY, spot->guiPositionZ},
                      {spot->guiRotateX, spot->guiRotateY, spot->guiRotateZ}, glm::vec3(1));
         Hang(model, "effect", effect, "weaponEffect01");
       },
       {});
}

void ShowPortrait(Ref portrait, const Warrior& hero, bool withWeaponEffect) {
  enum Control { Box, Faction, Name, Quality };
  ShowModel(portrait[Box], hero, withWeaponEffect);
  portrait[Faction]->sprite = UIHelper::GetWarriorClassifyIconName(hero.GetClassify());
  HeroInfo::ShowName(portrait[Name], hero);
  portrait[Quality]->text = UIHelper::GetWarriorQualityDesc(hero.GetQuality());
}

static void ShowPlayer(Ref box, const PlayerLook& player, WhenShown whenShown, bool isAwaited) {
  constexpr Id kFirstLook = 1;  // of whoever has chosen a hero for his head
  const Id look = player.icon && !Find<PlayerTemplate>(player.icon) ? kFirstLook : player.icon;
  auto* plain = Find<PlayerTemplate>(look);
  auto* dress = FindBy<&FashionTemplate::id>(player.dress);
  auto place = static_cast<std::size_t>(look - 1);
  bool isDressed = dress && place < dress->avatarId.size() && place < dress->weaponId.size();
  Id avatar = isDressed ? dress->avatarId[place] : plain ? plain->avatarId : 0;
  Outfit outfit{.isUnarmed = !player.hasWeapon};
  if (player.hasWeapon) outfit.weapon = isDressed ? dress->weaponId[place] : plain ? plain->weaponId : 0;
  if (auto* wing = FindBy<&WingTemplate::Wingid>(player.wing)) outfit.wings = wing->avatarPath;
  Show(
      box, {avatar, outfit},
      [=](Ref model) {
        if (auto* row = Find<AvatarTemplate>(avatar)) model->scale = ScaleOf(glm::vec3(row->guiAvatarScale));
        outfit.PutOn(model);
      },
      std::move(whenShown), isAwaited);
}

void ShowModel(Ref box, const PlayerLook& player, WhenShown whenShown) {
  ShowPlayer(box, player, std::move(whenShown), true);
}

void ShowOnCard(Ref box, const PlayerLook& player, WhenShown whenShown) {
  ShowPlayer(box, player, std::move(whenShown), false);
}

void ShowModel(Ref box, const CreatureTemplate& figure, int system, WhenShown whenShown) {
  const Id weapon = figure.leftWeaponAvatarEntry;  // a right one comes only with it
  const Outfit outfit{.weapon = weapon, .secondWeapon = weapon > 0 ? figure.rightWeaponAvatarEntry : 0};
  Show(
      box, {figure.avatarEntry, outfit},
      [=](Ref model) {
        using Spot = sceneboxavatartemplate;
        if (!system) PutInPlace(model, figure.avatarEntry);
        else if (auto* spot = FindBy<&Spot::avatarid, &Spot::type>(figure.avatarEntry, system))
          PutInPlace(model, spot->position, spot->rotation, spot->scale);
        outfit.PutOn(model);
      },
      std::move(whenShown));
}

void ShowModel(Ref box, const TreasureTemplate& mech, WhenShown whenShown) {
  ShowModel(box, mech.model, {}, std::move(whenShown));
}

static void ShowFigure(Ref box, Id avatar, const Outfit& outfit, WhenShown whenShown, bool isAwaited) {
  Show(
      box, {avatar, outfit},
      [=](Ref model) {
        PutInPlace(model, avatar);
        outfit.PutOn(model);
      },
      std::move(whenShown), isAwaited);
}

void ShowModel(Ref box, Id avatar, const Outfit& outfit, WhenShown whenShown) {
  ShowFigure(box, avatar, outfit, std::move(whenShown), true);
}

void ShowOnCard(Ref box, Id avatar, const Outfit& outfit) { ShowFigure(box, avatar, outfit, {}, false); }

void Run(Ref box, glm::vec2 way) {
  const bool runs = way != glm::vec2(0);
  const float turn = runs ? -Vector2::LineAngle({}, {way.x, -way.y}, Vector2::Dir::down) : 0;
  for (Ref model : box->avatars) {
    model->animation = runs ? "Run" : "Idle";
    model->rotation = Scene::Turn({0, turn, 0});
  }
}

void ClearModel(Ref box) {
  looks.erase(box);
  ScriptHelp::ShowAvatar(box, 0, {});
}

void ShowModel(Ref box, const WingTemplate& wings) {
  if (!box || !IsToShow(box, {0, {.wings = wings.avatarPath}})) return;
  ScriptHelp::ShowAvatar(box, 0, {});
  Ref window = UIUtility::WindowOf(box);
  UIUtility::HoldInput(window);
  const int asked = ++box->avatarsAsked;
  ScriptHelp::Load(wings.avatarPath, ScriptHelp::AssetLoadPriority::Middle, [=](Ref model) {
    UIUtility::FreeInput(window);
    if (box && box->avatarsAsked == asked) box->SetAvatar(Instantiate(model));
  });
}
