#pragma once

#include "data/template.h"

/// What happens during a training.
struct DtcombateventTemplate {
  int id;
  int eventtype;  ///< 1 something is found, 2 the end, 3 a friend drops in
  std::string describe;
};
