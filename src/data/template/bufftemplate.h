#pragma once

#include "data/template.h"

/// How a buff looks. Effects are an id, ";" and the child that they hang on.
struct BuffTemplate {
  int BuffID;
  std::string Desc, TypeDesc;
  int TypeID;  ///< buffs of one type meet by the rules of BuffOverlayType; 0: never
  std::string AppearEffect;
  double AppearEffectDelay, AppearEffectTime;
  std::string Effect, EndEffect;
  int SpaceEffect;         ///< at the centre of the owner's side
  int GetBuffType;         ///< it comes when the hit lands (1), when the skill ends (2) or when it starts (3)
  std::string BuffAction;  ///< what the owner does while it lasts
  std::string BuffIcon;
  std::string avatarPath;  ///< a model that the owner wears, ";" and the child
};
