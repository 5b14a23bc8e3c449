// Training: four lines that the main character works on, one for each base attribute. Points fill up a line's
// levels, and its potential multiplies what they give.
#pragma once

#include <vector>

#include "data/property.h"
#include "lib/json.h"

struct TrainingLine {
  int savvylevel;  ///< the row of FitnessTemplate
  int savvy;       ///< points that are in this level already
  int potential;   ///< the row of FitgeneTemplate
};

/// The part of g_TeamEquipBag that knows them.
class Training {
 public:
  /// What the server tells of all lines.
  void InitUnitingData(Json info);
  /// The line of each attribute, 1 to 4 in this order; empty until the server has told.
  const std::vector<TrainingLine>& GetUniting() const { return uniting; }

  /// What a line adds to its attribute.
  static double GetUnitingValue(const TrainingLine& line);
  Property GetUnitingProperty() const;

  // At the top.

  static bool IsUnitingFull(int savvyLevel);
  static bool IsPotentialityFull(int potential);
  static bool IsPotentialUpperLimit();  ///< the pool of points can't be made larger

  // What the player can do now.

  /// He has the points and the gold that complete the line's level.
  static bool IsCanScienceOfUniting(const TrainingLine& line);
  /// He has the items for an attempt to raise a potential from there.
  static bool IsSinglePotential(int potential);
  bool IsUniting() const;
  bool IsPotential() const;
  /// One of these, or his pool of points is full.
  bool IsUnitingPrompt() const;

 private:
  std::vector<TrainingLine> uniting;
};
