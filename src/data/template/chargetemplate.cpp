/*
 * Looks up top-ups by price in yuan; an unknown price gives 0 diamonds and a generic name.
 */
#include "data/template/chargetemplate.h"

#include "data/gamemessage.h"

int Template::GetDiamond(int rmb) {
  auto* row = FindBy<&ChargeTemplate::rmb>(rmb);
  return row ? row->diamond : 0;
}

std::string Template::GetChargeName(int rmb) {
  auto* row = FindBy<&ChargeTemplate::rmb>(rmb);
  return row ? row->name : GameMessage("ChargeUnnamed", rmb);
}
