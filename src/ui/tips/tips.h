// What the tips window can tell about. Each kind is a struct that says what it is about; it fills a copy of
// the part of the layout "TipsPanel" that has its name.
#pragma once

#include <optional>
#include <variant>

#include "data/template/skilltemplate.h"
#include "host/object.h"
#include "logic/item/teamequip.h"

// SetData returns false when there is nothing to tell: no such item, no such rune.

/// An item or a mech.
struct TipsItemMiniPanel {
  Id item;
  bool SetData(Ref panel) const;
};

/// A box of whose content the player chooses one.
struct TipsItemChoosePanel {
  Id item;
  bool SetData(Ref panel) const;
};

/// A rune of the player.
struct TipsRunePanel {
  Id rune;
  bool SetData(Ref panel) const;
};

/// A piece of equipment, with buttons on request.
struct TipsEquipPanel {
  struct Button {
    std::string text, call;
    bool shown = true;
  };
  CTeamEquip piece;
  std::optional<Button> left, right, recast;
  bool bShowBaptize = false;  ///< the button that refines glows
  bool bShowEh = false;       ///< the button that wears glows

  bool HasButtons() const { return left || right || recast; }
  bool SetData(Ref panel) const;
};

/// A skill of a hero, at a level and at the next one.
struct TipsSkillPanel {
  const SkillTemplate* config;
  int level = 0;
  bool isPet = false;        ///< only what it does, no levels
  bool isPassivity = false;  ///< works by itself, from a quality of the hero on
  int quality = 0;
  bool SetData(Ref panel) const;
};

/// A skill of a creature.
struct TipsCreatureSpellPanel {
  std::string spellName;
  double cooldown;  ///< seconds
  std::string description;
  bool SetData(Ref panel) const;
};

/// A keyword of the game's rules: a row of TipsInfoTemplate.
struct TipsInfoPanel {
  int entry;
  bool SetData(Ref panel) const;
};

/// Plain text.
struct TipsCommonPanel {
  std::string line;
  bool SetData(Ref panel) const;
};

using Tip = std::variant<TipsItemMiniPanel, TipsItemChoosePanel, TipsRunePanel, TipsEquipPanel,
                         TipsSkillPanel, TipsCreatureSpellPanel, TipsInfoPanel, TipsCommonPanel>;
