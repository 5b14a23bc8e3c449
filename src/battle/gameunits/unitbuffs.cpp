// The buffs of a unit.
#include <algorithm>
#include <cstdlib>

#include "battle/gameunits/baseunit.h"
#include "battle/gameunits/effectcreator.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "lib/text.h"
#include "ui/battle/panelbattle.h"
#include "ui/lists.h"

void ShowBuffs(Ref grid, Buffs buffs) {
  std::ranges::stable_sort(buffs, std::greater(), &Buff::rounds);
  Fill(grid, buffs, [](Ref icon, const std::shared_ptr<Buff>& buff) {
    constexpr int most = 100;
    constexpr float size = 44, apart = 50;
    icon->place = {float(icon->dataIndex) * apart, 0, size, size};
    icon[0]->text = buff->rounds > most ? "" : std::to_string(buff->rounds);
    icon[1]->texture = buff->row ? buff->row->BuffIcon : "";
  });
}

void BaseUnit::OnBuffsChanged() {
  if (isBossHud) g_BattlePanel.OnUpdateHpInfo();
  else hudPanel.UpdateBuffs(*this);
}

// How they come.

std::shared_ptr<Buff> BaseUnit::FindSameBuff(int buff, int overlayType) const {
  const auto* row = Find<BuffTemplate>(buff);
  auto same = std::ranges::find_if(buffs, [&](const auto& held) {
    return row && row->TypeID && held->row && held->row->TypeID == row->TypeID &&
           held->overlayType == overlayType;
  });
  return same == buffs.end() ? nullptr : *same;
}

bool BaseUnit::CheckHasSameBuff(int buff, int overlayType) const {
  return bool(FindSameBuff(buff, overlayType));
}

void BaseUnit::AttachBuff(const BuffGiven& given) {
  if (!given.buff || !obj) return;
  const auto* row = Find<BuffTemplate>(given.buff);
  if (given.rounds <= 0) {  // it only shows that it comes
    if (row && !row->AppearEffect.empty()) CreateEffectParams(row->AppearEffect);
    return;
  }
  using namespace BuffOverlayType;
  const int meets = given.overlayType;
  const bool isAlone = meets == RefreshRound || meets == None || meets == Replace;
  if (isAlone && !row) return;
  auto held = isAlone ? FindSameBuff(given.buff, meets) : nullptr;
  if (!held) return CreateBuff(given);
  const bool isLonger = given.caster == Slot() ? held->rounds <= given.rounds : held->rounds < given.rounds;
  if (meets == None || (meets == RefreshRound && !isLonger)) return;
  held->rounds = given.rounds, held->roundIndex = given.roundIndex, held->source = given.source;
  OnBuffsChanged();
}

void BaseUnit::CreateBuff(const BuffGiven& given) {
  auto buff = std::make_shared<Buff>(Buff{given, Find<BuffTemplate>(given.buff)});
  if (!buff->row) logwarning("buff config is nil, buffId : " + std::to_string(given.buff));
  buffs.push_back(buff);
  OnBuffsChanged();
  const BuffTemplate* row = buff->row;
  if (!row) return;
  if (!row->BuffAction.empty()) {
    if (!IsInDodge() && !IsDead()) PlayAnimation(row->BuffAction);
    buffAction = row->BuffAction;
  }
  if (row->AppearEffect.empty()) return ShowLasting(buff);
  Later(row->AppearEffectDelay, [=, this] {
    if (!buff->isOver && !IsDead()) CreateEffectParams(row->AppearEffect);
  });
  Later(row->AppearEffectDelay + row->AppearEffectTime, [=, this] {
    if (!buff->isOver && !IsDead()) ShowLasting(buff);
  });
}

/// What is seen of it as long as it lasts. One that shows how it comes has no aura, and its model stands
/// still.
void BaseUnit::ShowLasting(std::shared_ptr<Buff> buff) {
  const BuffTemplate& row = *buff->row;
  const bool showedItself = !row.AppearEffect.empty();
  auto keep = [=, this](Ref playing) {
    if (buff->isOver || IsDead()) Destroy(playing);  // it comes too late
    else buff->shown.push_back(playing);
  };
  if (!row.Effect.empty()) CreateEffectParams(row.Effect, keep);
  if (!row.avatarPath.empty()) {
    const std::vector<std::string> pathAndBone = Split(row.avatarPath, ";");
    ScriptHelp::Load(pathAndBone[0], ScriptHelp::AssetLoadPriority::Middle, [=, this](Ref asset) {
      if (!asset || buff->isOver || !avatar) return;
      Ref bone = pathAndBone.size() > 1 ? FindChild(avatar, pathAndBone[1]) : Ref();
      Ref model = Instantiate(asset, bone ? bone : obj);
      if (isInHighLight) Scene::Highlight(model, true);
      buff->shown.push_back(model);
      if (!showedItself) buff->model = model;
    });
  }
  if (row.SpaceEffect && !showedItself)
    EffectCreator::CreateEffectAtPos(
        row.SpaceEffect, StageManager.Cur().GetTeamCenterPos(IsOwnSlot(Slot()) ? 1 : 2).position, {}, keep);
}

void BaseUnit::DoBuffAnimation(std::string_view state) {
  for (const auto& buff : buffs) buff->model->animation = state;
}

// How they end.

/// What else it shows goes, and who was held by it is free.
void BaseUnit::EndBuff(Buff& buff) {
  buff.isOver = true;
  for (Ref effect : buff.shown) Destroy(effect);
  if (!buff.row || !obj) return;
  if (!buff.row->EndEffect.empty()) CreateEffectParams(buff.row->EndEffect);
  if (buffAction.empty() || buffAction != buff.row->BuffAction) return;
  buffAction.clear();
  if (!IsDead()) PlayAnimation("Idle");
}

/// Ends those of which it is true, and tells whether there were any.
bool BaseUnit::EndBuffs(const std::function<bool(Buff&)>& ends) {
  Buffs over;
  std::erase_if(buffs, [&](const auto& buff) { return ends(*buff) && (over.push_back(buff), true); });
  for (const auto& buff : over) EndBuff(*buff);
  if (!over.empty()) OnBuffsChanged();
  return !over.empty();
}

bool BaseUnit::OnRoundEndCheckBuff(double roundIndex) {
  const bool anyOver = EndBuffs([&](Buff& buff) {
    // What he has laid on himself in this turn counts from the next one, unless the turn began with it.
    const bool isNew = buff.source == Slot() && buff.roundIndex == roundIndex;
    if (isNew && !(buff.row && buff.row->GetBuffType == BuffActiveType::SkillStart)) return false;
    return --buff.rounds <= 0;
  });
  if (!anyOver) OnBuffsChanged();
  if (Unit bearer = shieldBuffOwner.lock(); bearer && bearer->OnRoundEndCheckBuff(roundIndex))
    shieldBuffOwner.reset();
  return anyOver;
}

void BaseUnit::RemoveBuffWhenHurt() {
  EndBuffs([&](const Buff& buff) { return buff.isAttackRemove || (buff.isShield && ShiledHP <= 0); });
}

/// The one that has so many rounds left, else the nearest.
void BaseUnit::RemoveBuffWhenDisperse(int id, int rounds) {
  const Buff* nearest = nullptr;
  auto away = [&](const Buff& buff) { return std::abs(std::int64_t(buff.rounds) - rounds); };
  for (const auto& buff : buffs)
    if (buff->buff == id && (!nearest || away(*buff) < away(*nearest))) nearest = buff.get();
  if (nearest) EndBuffs([&](const Buff& buff) { return &buff == nearest; });
}

void BaseUnit::ClearAllBuff() {
  EndBuffs([](const Buff&) { return true; });
}
