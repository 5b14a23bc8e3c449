// A rune that a hero wears or that waits in the bag.
#pragma once

#include "data/property.h"
#include "data/template/runeenhancetemplate.h"
#include "data/template/runetemplate.h"

struct CHeroRune {
  Id id;
  int runeid;  ///< what rune it is
  int enhanceLv;
  int iswear, lock;                 ///< 1: yes
  std::pair<int, double> baseAttr;  ///< (type, value)
  PropertyPairs attachAttr;         ///< each counts from an enhancement level on, see RuneTemplate

  const RuneTemplate* GetTemplate() const { return Find<RuneTemplate>(runeid); }
  std::string GetColorName() const;
  /// The enhancement level from which a further attribute counts, by its place from 0; 0 for none.
  int GetAppendLvCondition(std::size_t place) const;
  Property GetAllProperty() const;
  /// What a level of it costs and gives; nullptr when there is no such level.
  const RuneEnhanceTemplate* GetEnhanceRow(std::int64_t level) const;

  // Texts.

  std::string GetMainLine() const;  ///< "生命　　+870"
  /// A line for each further attribute, and beside it what is asked of the rune until it counts.
  struct Lines {
    std::string attributes, conditions;
  };
  Lines GetAttachedLines(int level) const;
};
