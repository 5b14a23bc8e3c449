#include "ui/arena/panelathletics.h"

#include "data/constanttemplate.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("Athletics", {FromLevel(ConstantTemplate.CompetitiveOpenLv)}, "AthleticsPanel");

}  // namespace

void CAthleticsPanel::Draw() { ShowLocks(m_wnd); }
