// The nine slots of the main character's equipment. What the player raises belongs to the slot: every piece
// that he puts in has it.
#pragma once

#include <array>
#include <vector>

#include "lib/json.h"

struct CTeamEquip;

/// A slot with its piece, of the player or of somebody whose card is shown.
struct EquipSlot {
  const CTeamEquip* base;
  int strengthen, star, advance;  ///< levels of enhancement, awakening and advancement
};
using EquipSet = std::vector<EquipSlot>;

/// The part of g_Hero that knows them. Slots count from 1; the ninth takes no part in resonance.
class EquipSlots {
 public:
  // What the server tells.

  void SetEquipPosInfo(Json info);      ///< enhancement, awakening and gems of all slots
  void SetEquipAdvanceInfo(Json info);  ///< the advancement of those that it names

  int GetEquipEnhanceLv(int slot) const { return At(slot).enhance; }
  int GetEquipWakenLv(int slot) const { return At(slot).awaken; }
  int GetEquipGemPosInfo(int slot) const { return At(slot).gem; }
  int GetAdvanceLv(int slot) const { return At(slot).advance; }
  std::int64_t GetEquipAdvanceExp(int slot) const { return At(slot).advanceExp; }

  // Resonance: a bonus for what all slots have reached.

  int GetEquipEnResonanceLv() const { return GetEquipEnResonanceLvEx(GetEquipSet()); }
  int GetEquipAwakeResonanceLv() const { return GetEquipAwakeResonanceLvEx(GetEquipSet()); }
  int GetEquipAdvancedResonanceLv() const { return GetEquipAdvancedResonanceLvEx(GetEquipSet()); }
  static int GetEquipEnResonanceLvEx(const EquipSet& set);
  /// None without a legendary piece in every slot.
  static int GetEquipAwakeResonanceLvEx(const EquipSet& set);
  static int GetEquipAdvancedResonanceLvEx(const EquipSet& set);

  // How many slots have come that far.

  int GetEquipEnhanceCountByNotlessthanLv(int level) const;
  int GetEquipAdvancedCountByNotlessthanLv(int level) const;
  int GetEquipAwakeCountByNotlessthanLv(int level) const;  ///< with a legendary piece

  /// The player's level opens that place for a gem.
  static bool IsGemPosOpen(int slot, int place);

 private:
  struct Levels {
    int enhance, awaken, gem;
    int advance;
    std::int64_t advanceExp;
  };
  const Levels& At(int slot) const;
  EquipSet GetEquipSet() const;

  std::array<Levels, 9> slots{};
};
