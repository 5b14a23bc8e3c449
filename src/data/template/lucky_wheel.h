#pragma once

#include "data/template.h"

/// The variants of the lucky turntable, and what a turn costs in diamonds.
struct lucky_wheel {
  int id;
  int oneExpend, tenExpend;
  int pond, addPond;  ///< the server's
  std::string titleText;
  int titlePic;
};
