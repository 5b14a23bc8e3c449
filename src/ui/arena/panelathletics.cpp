#include "ui/arena/panelathletics.h"

#include "data/constanttemplate.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("Athletics", {FromLevel(ConstantTemplate.CompetitiveOpenLv)}, "AthleticsPanel");

constexpr struct {
  const char *button, *way;
} kEntries[] = {{"BtnArena", "Arena"}, {"Btn2", "Plunder"}, {"Btn3", "Ladder"}, {"Btn4", "ServerPk"}};

}  // namespace

void CAthleticsPanel::Draw() {
  for (auto [name, way] : kEntries) {
    Ref button = m_wnd[name];
    button->grey = button["Lock"]->active = !IsWayFree(way);
  }
}
