#pragma once

#include "data/template.h"

/// The logo of each channel.
struct logotemplate {
  int id;
  std::string name;  ///< the channel
  std::string icon;
};
