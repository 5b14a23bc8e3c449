#pragma once

#include "data/template.h"

/// How a skill is performed. Hero skills are the character's four digits and the skill's number: 01 the
/// normal attack, 02 the rage skill, 03 the one done together with another hero, 04 the awakened one.
struct BattlePerformanceTemplate {
  int SkillPID;
  std::string Desc;
  std::string Word;       ///< pops up over the caster
  std::string SpellName;  ///< what the caster does
  int ActionType;         ///< SkillActionType, 6 for skills done together
  int IsTurn;             ///< the caster faces its target
  int IsWait;
  double ADelayTime;
  double MoveTimePoint, MoveTimeLength, BackTimePoint, BackTimeLength;  ///< the way to the target and back
  int HurtType;
  int IsSumNumber;  ///< above 0: all damage lands with this hit
  int HurtEffectID;
  int GroundEffectID, GroundEffectType;
  double GroundEffectHurtDelay;
  int GroundEffectHurtTimes;
  double GroundEffectHurtInterval, GroundEffectPlayInterval;
  std::string MissileID;          ///< ";" and the child of the caster where it starts may follow
  std::string ExplosionEffectID;  ///< ";" and a child of the target may follow
  int ExplosionEffectHurtTimes;
  double ExplosionEffectHurtInterval;
  double MissileSpeed;
  int IsChainMissile;    ///< 0 hits all at the target, 1 goes from victim to victim, 2 sends one to each
  int HetiStandPoint;    ///< together: where this caster stands
  double ShowTimePoint;  ///< together: when the close-up opens
  int Sound;
};
