// Effects: objects that play by themselves, in the scene, in windows or over them. assets/effects.json tells how
// long, where 0 stays, and how it looks in windows, both by how the asset's name or the number begins, and what
// is made of several things. "weapon_*_02" are those that also end so:
//
//   {"seconds": {"": 1.5, "effect_1013": 0.8, "effect_1012": 0},
//    "looks": {"glow:gold burst:star": ["", "effect_1013"]},      view/effects.h lists the words
//    "texts": {"effect_1014": ["3", "2", "1"]},        written over it, one after the other
//    "made": {"23103150": {"name": "effect_cloud2", "of": {"controls": [{"model": "cx1"}]}}}}
#pragma once

#include <string>

#include "host/object.h"
#include "host/scene.h"

namespace Effects {

/// A playing copy of an effect's asset, in the scene or in `parent`. It goes when it has ended; one without
/// an end stays until somebody destroys it.
Ref Play(Ref asset, Ref parent = {});

/// How an effect hangs on what it follows: by its place and turn, by its place alone, or not at all.
enum class Bind { InheritAll, InheritPosition, Position };
/// Lets it follow a bone or anything else, with which it also ends.
void Follow(Ref effect, Ref node, Bind how);

/// All that there are. Its `style` tells how one looks, its `value` how many seconds it has played; one without
/// an end does not count them.
const std::vector<Ref>& All();

/// How many play that end by themselves.
int CountPlaying();

/// What plays over all windows lies in here.
Ref OverWindows();

/// Reads how long they take; returns what is wrong.
std::string LoadAll();
/// Part of the host's frame.
void Advance();

}  // namespace Effects
