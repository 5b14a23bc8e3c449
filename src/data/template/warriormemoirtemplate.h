#pragma once

#include "data/template.h"

/// The stages in which single heroes tell their stories.
struct WarriorMemoirTemplate {
  int entry;
  int type;  ///< the hero, from 1 on
  int needTypeEntries;
  std::string name;
  std::string pic;
  Id avatarId, leftWeaponAvatarEntry, rightWeaponAvatarEntry;
  std::string wenponAction;  ///< the clip of the weapons, "0" for none
  int pos;                   ///< 1 to 5
  int stageid;
  int needStageEntries;  ///< stage to pass first
  int challengesNum;     ///< 1: a special stage
  int stageReward;
  Items starPrice;  ///< for three stars
  int creatureid;
  int talkid;
};
