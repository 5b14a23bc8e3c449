// The vocabulary of a fight. Most numbers are columns of its tables or come with the server's records, so
// none may change.
#pragma once

/// Where a caster goes. 6, for skills done together, has no name: their stand points decide.
namespace SkillActionType {
enum Type { DontMove = 1, SingleMelee, RowMelee, ColumnMelee, MediumnInEnemy };
}

/// How a hit landed.
namespace HitType {
enum Type { Hit, Dodge, Crit, Block };
}

/// What delivers the hits of a skill.
namespace HurtType {
enum Type { Immediately = 1, Missle, GroundEffect };
}

/// Where a ground effect stands.
namespace GroundEffectType {
enum Type { Enemy = 1, Row, Column, EnemyCenter };
}

/// The look of a text that rises over a unit. The host draws them.
namespace FloatingTextStyles {
enum Type {
  Chat,
  EnemyInjury,
  EnemyCritInjury,
  FriendInjury,
  FriendCritInjury,
  Heal,
  Miss,
  Gold,
  RagePointInc,
  RagePointDec,
  Feather0,
  Feather1,
  Feather2,
  Item,
  HpInc,
  HpDec,
  DmgInc,
  DmgDec,
  ArmorInc,
  ArmorDec,
  CritInc,
  CritDec,
  DodgeInc,
  DodgeDec,
  SpeedInc,
  SpeedDec,
  HpStealInc,
  HpStealDec,
  ArmorReductionInc,
  ArmorReductionDec,
  CritDmgInc,
  CritDmgDec,
  DmgPowerInc,
  DmgPowerDec,
  DmgReductionInc,
  DmgReductionDec,
  Absorb,
  Immune,
  Frozen,
  Stun,
  Sleep,
  Entangling,
  Silence,
  Disorient,
  Thorn,
  Gas,
  Exp,
  Block
};
}

/// How a new buff meets one of the same kind: stacks, takes the longer time, leaves the old one, takes its
/// place.
namespace BuffOverlayType {
enum Type { Overlay = 1, RefreshRound, None, Replace };
}

/// When a buff comes.
namespace BuffActiveType {
enum Type { HitTarget = 1, SkillFinish, SkillStart, CastNoSkill };
}

/// How an effect is made, and how it follows what it was made at.
namespace EffectCreateTypes {
enum Type { None, Position, PositionAndRotation };
}
namespace EffectBindTypes {
enum Type { None, Position, PositionAndRotation };
}

/// Seconds and distances of the scene.
namespace BattleConstant {
inline constexpr double AppearTime = 1;              ///< of the way into the fight
inline constexpr double normalstageWaitStart = 2.5;  ///< from its beginning to the first round
inline constexpr double BattleBtnShowTime = 1.8;
inline constexpr double DamageLabelExistTime = 0.6;
inline constexpr double DeadW8Destroy = 3;
inline constexpr double SkillShowTime = 1.5;
inline constexpr double SkipRemain = 10;
inline constexpr double WaitForNextSubRound = 0.1;
inline constexpr double GuaDeSkipTimeDelatime = 10;
inline constexpr double guideEnableToNextDialog = 1;      ///< a line of the prologue shows alone
inline constexpr double guideToNextDialog = 1;            ///< then a tap goes on, or so much more time
inline constexpr float EnemyOffset = 10, SelfOffset = 7;  ///< how far behind their places units begin to run
}  // namespace BattleConstant
