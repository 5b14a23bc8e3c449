#pragma once

#include "data/template.h"

/// What real money buys: diamonds and privilege cards.
struct ChargeTemplate {
  int entry;
  int type;  ///< 1 diamonds, 2 a card
  std::string name;
  int rmb;  ///< price in yuan, by which a purchase is known
  int diamond;
  int firstDouble;  ///< the first purchase gives that many times the diamonds
  int activity;     ///< 1: a reduced card, sold only while the offer for VIPs runs
  std::string msg;  ///< a description in place of the usual one
  std::string icon;
  int web;  ///< further diamonds of every later purchase
};
