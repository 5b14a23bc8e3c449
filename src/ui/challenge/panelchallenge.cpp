#include "ui/challenge/panelchallenge.h"

#include "data/constanttemplate.h"
#include "logic/worldboss.h"

namespace {

const Destination kWay("Challenge", {FromLevel(ConstantTemplate.ChallengeOpenLv)}, "ChallengePanel");

enum EntryControl { Icon, Lock = 2, Effect = 6 };

}  // namespace

void CPanelChallenge::Draw() {
  int position = 0;
  for (const char* way : {"Link57", "Expedition", "Link70", "Link71", "Trial"}) {
    Ref entry = m_wnd[position++];
    entry[Lock]->active = entry[Icon]->grey = !IsWayFree(way);
  }
  m_wnd[0][Effect]->active = IsWayFree("Link57") && WorldBossMgr.IsOpen();
}
