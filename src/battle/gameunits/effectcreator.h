// Makes the effects that EffectTemplate lists. They come in a later step, or at once when their asset is
// there; what can't be made, or comes too late for its place, calls back with nothing.
#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <utility>

#include "host/object.h"

using EffectMade = std::function<void(Ref)>;

/// What tables and clips name: "10120001;Bip01", an id and a bone, or the id alone.
std::pair<int, std::string> IdAndBone(std::string_view text);

/// Effects in the scene. They last until the stage is cleared, unless they end before.
namespace EffectCreator {

/// At a place, turned by so many degrees.
void CreateEffectAtPos(int effect, glm::vec3 position, glm::vec3 degrees, EffectMade made = {});
/// On somebody, at that bone if he has it. The effect's row says how it follows him.
void CreateEffectAt(int effect, Ref target, std::string_view bone = {}, EffectMade made = {});
/// All that were made are gone.
void Clear();

}  // namespace EffectCreator

/// The same effects on a control of a window.
namespace UIEffectCreator {
void CreateUIEffectAt(int effect, Ref control, std::string_view child = {}, EffectMade made = {});
}  // namespace UIEffectCreator
