#pragma once

#include "data/template.h"

/// The twelve cells of a lucky turntable, in the order in which the arrow passes them.
struct lucky_wheel_rate {
  int entry;
  int id;  ///< variant of the event
  int pos;
  std::string cehuayong;  ///< a note for those who plan the event
  Id item;
  std::int64_t nums;
  int rate;            ///< its weight in the draw
  int precious;        ///< 2: everybody reads who has won it
  int precent;         ///< of the pool, where the item is a share of that
  int effect, corner;  ///< 1: the cell glows, has the mark of a fragment
};
