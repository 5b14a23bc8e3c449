// What hangs on the model of a hero, a main character or a monster, in fights as in windows.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "host/object.h"
#include "lib/json.h"

struct Outfit {
  Id weapon = 0, secondWeapon = 0;  ///< their avatars
  std::string weaponClip = "Idle";  ///< what they do
  std::string weaponEffect;         ///< the path of what a god weapon adds to the first one
  bool isEffectOnBoth = false;
  bool isUnarmed = false;                            ///< he doesn't hold what he is usually drawn with
  std::string wings;                                 ///< their path
  std::vector<std::pair<std::string, int>> effects;  ///< bones and effects, as a hero's card names them

  /// Wings and effects take the place of those from an earlier outfit.
  void PutOn(Ref model) const;
  bool operator==(const Outfit&) const = default;
};

/// Hangs an effect on a bone, in place of the one that hung there under the same name. Without that bone it hangs
/// on the model itself.
void Hang(Ref model, std::string bone, const std::string& path, std::string name);
