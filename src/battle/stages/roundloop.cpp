// The rounds of a fight. An action ends when those who cast have said so and the scene has come to rest.
#include <algorithm>

#include "battle/stages/normalstage.h"
#include "data/template/bufftemplate.h"
#include "host/effects.h"
#include "host/scripthelp.h"
#include "ui/battle/panelbattle.h"
#include "ui/battle/panelbattleskillfeature.h"

bool CNormalStage::NextSubRound() {
  if (maxRound == 0) return false;
  ++curSubRound;
  while (curSubRound > std::ssize(data.loopInfo[curRound - 1])) {
    if (curRound == maxRound) return false;
    curSubRound = 1;
    g_BattlePanel.UpdateRound(++curRound, maxConfigRound);
  }
  return true;
}

void CNormalStage::RoundLoop() {
  if (stageOver) return;
  const SubRound& action = Current();
  roundIndex = action.index;
  hits.clear(), victims.clear();
  DoBuffTriggers(action.buffTriggers);
  if (action.skill) Cast(*action.skill);
  else After(0.8, [this] { CastNothing(); });
}

void CNormalStage::Cast(const Deed& skill) {
  const Attacker& lead = skill.attackers[0];
  const Attacker* second = skill.attackers.size() > 1 ? &skill.attackers[1] : nullptr;
  actorPos = lead.pos, actorPos2 = second ? second->pos : 0;
  actor = GetActor(actorPos), actor2 = GetActor(actorPos2);
  if (lead.attackerSkill == 0) {
    if (actor && !Current().ischild) actor->OnRoundEndCheckBuff(roundIndex);
    return After(1, [this] { CastNothing(); });
  }
  skillTpl = Find<BattlePerformanceTemplate>(*lead.attackerSkill);
  skillTpl2 = second ? Find<BattlePerformanceTemplate>(second->attackerSkill.value_or(0)) : nullptr;
  if (!skillTpl) {
    logerror(Format("can not find template where skill id is %d", *lead.attackerSkill));
    return CastNothing();
  }
  if (!actor) {
    logwarning(Format("can not find actor which pos is %d", actorPos));
    return CastNothing();
  }
  if (!skillTpl2) actor2 = {};

  for (const auto& hit : skill.victims) {
    auto& entries = hits.emplace_back();
    auto& struck = victims.emplace_back();
    for (const HitEntry& entry : hit)
      if (Unit unit = GetVictim(entry.victimPos)) entries.push_back(entry), struck.push_back(unit);
  }
  if (!Current().ischild) ShowHalo();
  hitTimes = 0;
  ++casts;
  casting = {actor.get()};
  if (actor2) casting.push_back(actor2.get());
  actor->CastSpell(skillTpl->SkillPID);
  if (actor2) {
    actor2->CastSpell(skillTpl2->SkillPID);
    After(skillTpl->ShowTimePoint, [left = actor, right = actor2] {
      g_BattleSkillFeaturePanel.OpenWithData(left->serverInfo.serverId, right->serverInfo.serverId,
                                             BattleConstant::SkillShowTime);
    });
  }
  if (lead.angryChange) actor->ChangeAngry(*lead.angryChange);
  CastBuffs(1, BuffActiveType::SkillStart);
  WaitForEnd(1);
}

void CNormalStage::CastNothing() {
  CastBuffs(1, BuffActiveType::CastNoSkill);
  CheckNextRound();
}

/// Who falls while he casts tells of no end. The fight must not wait for him, nor for anybody for ever.
void CNormalStage::WaitForEnd(int seconds) {
  After(1, [this, seconds, cast = casts] {
    if (cast != casts || casting.empty()) return;
    bool fallen = std::ranges::all_of(casting, &BaseUnit::IsDead);
    seconds < (fallen ? 3 : 15) ? WaitForEnd(seconds + 1) : StrikeNobody();
  });
}

/// Nothing flies or burns that could tell of the end of the cast.
void CNormalStage::StrikeNobody() {
  for (BaseUnit* unit : std::vector(casting)) OnSpellFinish(*unit);
}

// Hits.

Unit CNormalStage::GetMainTarget() const {
  if (hits.empty() || hits[0].empty()) return {};
  auto marked = std::ranges::find(hits[0], true, &HitEntry::mainTarget);
  return victims[0][marked == hits[0].end() ? 0 : marked - hits[0].begin()];
}

void CNormalStage::HitTarget(BaseUnit& unit) {
  if (stageOver || &unit != actor.get() || !skillTpl || std::ranges::find(casting, &unit) == casting.end())
    return;
  ++hitTimes;
  const bool first = hitTimes == 1, summed = skillTpl->IsSumNumber > 0;
  const int hit = summed ? 1 : hitTimes;
  const bool immediate = skillTpl->HurtType == HurtType::Immediately;
  if (hit > std::ssize(hits) || hits[hit - 1].empty()) {
    if (!first) return;
    logerror(NumberText(roundIndex) + " not target");
    if (!immediate) StrikeNobody();
    return;
  }
  Unit target = GetMainTarget();
  const double size = target ? target->GetUnitColliderSize() : 1;
  auto layBuffs = [this, action = &Current()](int hit) {
    if (!stageOver && action == &Current()) CastBuffs(hit, BuffActiveType::HitTarget);
  };
  if (immediate) {
    HitNow(hit, summed);
    if (first) {
      actor->CreateGroundEffectWithoutDamage(size, false);
      StrikeTogether(target, size);
    }
    if (!summed) After(0.1, [=] { layBuffs(hit); });
    else if (hitTimes == skillTpl->IsSumNumber) layBuffs(1);
    return;
  }
  if (skillTpl->HurtType == HurtType::GroundEffect) {
    actor->CreateGroundEffect(victims, hits, skillTpl->HurtEffectID, size, layBuffs);
    return StrikeTogether(target, size);
  }
  hits[hit - 1][0].hurtEffectID = skillTpl->HurtEffectID;
  if (skillTpl->IsChainMissile == 1) actor->ShotChainMissle(target, victims, hits, layBuffs);
  else if (skillTpl->IsChainMissile == 2) actor->ShotMissleSingle(victims, hits, layBuffs);
  else actor->ShotMissle(target, victims, hits, layBuffs);
  StrikeTogether(target, size);
}

/// What the second of two does is for show, and his own skill says what that is: both may not belong together.
void CNormalStage::StrikeTogether(const Unit& target, double size) {
  if (!actor2) return;
  if (skillTpl2->HurtType == HurtType::Missle) actor2->ShotMissleWithoutDamage(target, true);
  else actor2->CreateGroundEffectWithoutDamage(size, true);
}

/// The blow itself strikes. Of a skill whose damage is summed up only the last blow wounds.
void CNormalStage::HitNow(int hit, bool summed) {
  std::vector<BaseUnit*> struck;
  for (std::size_t i = 0; i < hits[hit - 1].size(); ++i) {
    const Unit& victim = victims[hit - 1][i];
    HitEntry& entry = hits[hit - 1][i];
    entry.hurtEffectID = skillTpl->HurtEffectID;
    bool again = std::ranges::find(struck, victim.get()) != struck.end();
    if (!summed || hitTimes == skillTpl->IsSumNumber) victim->GetDamage(entry, again);
    else if (hitTimes < skillTpl->IsSumNumber) victim->SimulatedDamage(entry);
    struck.push_back(victim.get());
    if (summed) PlayHurtSound();
  }
  if (!summed) PlayHurtSound();
}

void CNormalStage::PlayHurtSound() {
  if (skillTpl && hitTimes >= 1 && hitTimes <= std::ssize(hits) && !hits[hitTimes - 1].empty())
    SoundManager::Play2DSound(skillTpl->Sound);
}

void CNormalStage::ActorReboundHP(std::int64_t value) {
  if (actor && !actor->IsMainHero()) actor->GetReboundDamage(value);
}

// Buffs.

void CNormalStage::CastBuffs(int hit, BuffActiveType::Type moment) {
  const SubRound& action = Current();
  for (const Deed& deed : action.buffs) {
    const Attacker& source = deed.attackers[0];
    const auto* buff = Find<BuffTemplate>(source.buff);
    bool now = moment == BuffActiveType::CastNoSkill || (buff && buff->GetBuffType == moment) ||
               (source.buff == 0 && moment == BuffActiveType::HitTarget);
    if (!now || hit > std::ssize(deed.victims)) continue;
    for (const HitEntry& entry : deed.victims[hit - 1]) {
      Unit unit = GetVictim(entry.victimPos);
      if (!unit) continue;
      const bool shields = entry.ShiledHP.value_or(0) > 0;
      unit->AttachBuff({source.buff, source.round, source.pos, roundIndex, source.overlayType, shields,
                        source.isAttackRemove, actorPos});
      if (source.overlayType != BuffOverlayType::None ||
          !unit->CheckHasSameBuff(source.buff, source.overlayType))
        unit->TriggerBuff(entry);
      if (Unit owner = GetActor(source.pos); owner && shields && entry.victimPos > kSlots)
        owner->shieldBuffOwner = unit;
    }
  }
  if (moment == BuffActiveType::SkillFinish || moment == BuffActiveType::CastNoSkill)
    DoBuffTriggers(action.endBuffs);
}

void CNormalStage::DoBuffTriggers(const std::vector<Triggers>& all) {
  for (const Triggers& triggers : all)
    for (const auto& [slot, entry] : triggers)
      if (Unit unit = GetVictim(slot)) unit->DoBuffTrigger(entry);
}

// The way to the next action.

void CNormalStage::OnSpellFinish(BaseUnit& unit) {
  auto caster = std::ranges::find(casting, &unit);
  if (stageOver || caster == casting.end()) return;
  casting.erase(caster);
  CastBuffs(1, BuffActiveType::SkillFinish);
  if (!Current().ischild && &unit == actor.get()) unit.OnRoundEndCheckBuff(roundIndex);
  if (casting.empty() && !settling) CheckNextRound();
}

void CNormalStage::CheckNextRound(int count) {
  settling = true;
  bool rests = Effects::CountPlaying() == 0;
  for (int slot = 1; slot <= kSlots; ++slot)
    if (Unit unit = GetVictim(slot); unit && !unit->IsDead() && (unit->IsInDodge() || unit->IsSpellPross()))
      rests = false;
  constexpr int most = 20;
  if (!rests && count <= most) return After(0.1, [=, this] { CheckNextRound(count + 1); });
  settling = false;
  ToNextRound();
}

void CNormalStage::ToNextRound() {
  for (const Unit& unit : {actor, actor2})
    if (unit) unit->curSkillTpl = nullptr;
  HideHalo();
  if (!NextSubRound()) return EndStage();
  After(actorPos2 ? 0.2 : BattleConstant::WaitForNextSubRound, [this] { RoundLoop(); });
}

// What is seen of it.

void CNormalStage::ShowHalo() {
  if (actorPos >= 13) return;
  const Unit actors[] = {actor, actor2};
  for (int i : {0, 1}) {
    if (!halos[i] || !actors[i]) continue;
    Attach(halos[i], actors[i]->obj);
    halos[i]->active = true;
  }
}

void CNormalStage::HideHalo() {
  for (Ref halo : halos) {
    if (!halo) continue;
    halo->active = false;
    Attach(halo, room);  // whoever acted may be gone soon
  }
}

std::optional<CStage::Target> CNormalStage::GetCurRoundTarget() const {
  if (!skillTpl || victims.empty()) return {};
  Unit target = GetMainTarget();
  if (!target || !target->obj) return Target{born[IsOwnSlot(actorPos) ? 14 : 13]};
  auto spotOf = [](const BaseUnit& unit) { return Spot{unit.obj->position, unit.obj->rotation}; };
  const double size = target->GetUnitColliderSize();
  const int slot = target->Slot();
  switch (skillTpl->ActionType) {
    case SkillActionType::DontMove: return Target{spotOf(*target)};
    case SkillActionType::SingleMelee: return Target{spotOf(*target), size};
    case SkillActionType::RowMelee:
      return slot > kSlots ? Target{born[slot]} : Target{GetTeamRowPos(slot), size};
    case SkillActionType::ColumnMelee: {
      Unit front = target;
      for (const Unit& victim : victims[0])
        if (victim->obj && victim->Slot() < front->Slot()) front = victim;
      return Target{spotOf(*front), size};
    }
    case SkillActionType::MediumnInEnemy: return Target{born[IsOwnSlot(actorPos) ? 11 : 5]};
    default: return {};
  }
}

std::optional<glm::vec3> CNormalStage::GetHetiDestPosition(int slot) const {
  const auto* skill = slot == actorPos ? skillTpl : skillTpl2;
  if (!skill || skill->HetiStandPoint < 1 || skill->HetiStandPoint > 2) return {};
  return stands[IsOwnSlot(slot) ? 0 : 1][skill->HetiStandPoint - 1].position;
}

void CNormalStage::BackgroundChange(double seconds) {
  if (!actor || !actor2) return logwarning("Lose actor or actor2 when background change!");
  std::vector<Unit> lit{actor, actor2}, dark;
  if (!victims.empty()) lit.insert(lit.end(), victims[0].begin(), victims[0].end());
  for (const Unit& unit : lit) unit->AcquireHightLight();
  for (int slot = 1; slot <= kSlots; ++slot)
    if (Unit unit = GetVictim(slot); unit && std::ranges::find(lit, unit) == lit.end()) {
      unit->HideHudPanel();
      dark.push_back(unit);
    }
  After(seconds, [=] {
    for (const Unit& unit : lit) unit->ClearPPEffect();
    for (const Unit& unit : dark) unit->ShowHudPanel();
  });
}
