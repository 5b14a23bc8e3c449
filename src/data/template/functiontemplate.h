#pragma once

#include "data/template.h"

/// The features that the level-up popup announces.
struct FunctionTemplate {
  int Id;
  std::string Name;
  std::string Constant;  ///< the setting that holds its opening level: ConstantTemplate.ByName(Constant)
  std::string Dec;       ///< what it does for the player, in a line
  std::string Icon;      ///< path of its picture
  int type;              ///< the kind of quest whose quick-go leads there
};
