// Models in a window. Each takes the place of what the scene box showed before, stands as its row of
// AvatarTemplate says, and holds the window's input until it is there. A model that fails to load leaves the
// box empty. What stands there already stays as it is, so a window may show it each time it draws itself.
//
//   ShowModel(m_wnd[Box], *hero);
//   ShowModel(m_wnd[Box], PlayerLook::Mine());
#pragma once

#include <functional>

#include "data/template/creaturetemplate.h"
#include "data/template/treasuretemplate.h"
#include "data/template/wingtemplate.h"
#include "logic/outfit.h"
#include "logic/warrior.h"

/// How a main character looks, the player's own or another one.
struct PlayerLook {
  Id icon = 0;  ///< his profession; of other players their head
  int dress = 0, wing = 0;
  bool hasWeapon = true;
  static PlayerLook Mine();
  bool operator==(const PlayerLook&) const = default;
};

/// Runs when the model stands in its box; its weapons may come later. The model is shown anew for it.
using WhenShown = std::function<void(Ref model)>;

/// With his weapons. What his god weapon adds to them shows where he is looked at alone.
void ShowModel(Ref box, const Warrior& hero, bool withWeaponEffect = true, WhenShown whenShown = {});
void ShowModel(Ref box, const PlayerLook& player, WhenShown whenShown = {});
/// The god weapon of his card alone, with the effect that it has at his level.
void ShowGodWeapon(Ref box, const Warrior& hero);
/// The part "HeroPortrait": his model, and below it his faction, name and quality.
void ShowPortrait(Ref portrait, const Warrior& hero, bool withWeaponEffect = true);
/// A monster, a building or another figure. Windows of a SceneBoxSystem have places of their own for them.
void ShowModel(Ref box, const CreatureTemplate& figure, int system = 0, WhenShown whenShown = {});
/// A mech.
void ShowModel(Ref box, const TreasureTemplate& mech, WhenShown whenShown = {});
/// Any model by its row in AvatarTemplate, with what it holds and wears.
void ShowModel(Ref box, Id avatar, const Outfit& outfit = {}, WhenShown whenShown = {});
/// The same on the card of a list, which is filled when it comes into view: nobody has to wait for it.
void ShowOnCard(Ref box, Id avatar, const Outfit& outfit = {});
/// Another player comes or goes when he likes: nobody has to wait for him either.
void ShowOnCard(Ref box, const PlayerLook& player, WhenShown whenShown = {});
/// Who stands in a box runs that way over a map, to the right and down; without one he stands.
void Run(Ref box, glm::vec2 way);
/// None: the box is empty, and a model that is still on its way does not come.
void ClearModel(Ref box);
/// Wings, as nobody wears them.
void ShowModel(Ref box, const WingTemplate& wings);
