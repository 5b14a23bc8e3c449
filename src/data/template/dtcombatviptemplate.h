#pragma once

#include "data/template.h"

/// The kinds of training: for everybody, and for owners of the week's or the month's card.
struct DtcombatvipTemplate {
  int id;
  int type;
  int VIP;
  int time;     ///< minutes between two events
  int diamond;  ///< to be held
  int drop;
};
