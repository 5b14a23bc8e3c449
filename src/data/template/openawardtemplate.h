#pragma once

#include "data/template.h"

/// The gifts of a new server's first seven days.
struct OpenAwardTemplate {
  int entry;     ///< day
  Items reward;  ///< the third field is an effect on the card
  std::string interfaceMsg;
  std::string pic;
  int isShow;  ///< 1: `ppMsg` shows over the city's button
  std::string ppMsg;
};
