#pragma once

#include "data/template.h"

/// The boxes that a day's investments open for all who invested.
struct club_prize {
  int pos;
  int appoint;
  int idprize;
};
