#include "ui/arena/panelathletics.h"

#include "data/constanttemplate.h"
#include "logic/functionopen.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("Athletics", {FromLevel(ConstantTemplate.CompetitiveOpenLv)}, "AthleticsPanel");

const struct {
  const char* button;
  const int& level;
} kEntries[] = {{"BtnArena", ConstantTemplate.AthleticsPanelLock},
                {"Btn2", ConstantTemplate.PlunderLockLv},
                {"Btn3", ConstantTemplate.PkActivityOpenLv},
                {"Btn4", ConstantTemplate.CrossServerPkOpenLv}};

}  // namespace

void CAthleticsPanel::OnOpen(Ref) {
  for (auto [name, level] : kEntries) {
    Ref button = GetCtrl(m_wnd, name);
    button->grey = !IsFunctionOpened(level);
    GetCtrl(button, "Lock")->active = !IsFunctionOpened(level);
  }
}
