#include "network/msgturntable.h"

#include "logic/turntable.h"
#include "ui/turntable/panelturntable.h"

void CMsgTurntable::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case BASE_A:
      Take(reply, "TotalDiamond", g_turntable.totalDiamond);
      if (double left = 0; Take(reply, "remaintime", left)) g_turntable.SetTimeLeft(left);
      Take(reply, "id", g_turntable.id);
      break;
    case LOG:
      for (const TurntableWin& win : reply["Log"].As<std::vector<TurntableWin>>()) g_turntable.AddLog(win);
      break;
    case BASE_C:
      if (int times = 0; Take(reply, "times", times)) g_turntable.SetProgress(times);
      else logerror("times is nil !!");
      g_turntable.opened = reply["isget"].As<std::set<int>>();
      break;
    case TREASURE: g_turntable.opened.insert(reply["pos"].As<int>()); break;
    case UPDATE_LOG: {
      const auto win = reply.As<TurntableWin>();
      g_turntable.AddLog(win);
      g_TurntablePanel.AddShowNotices(win);
      break;
    }
    case ABORT: g_turntable.Abort(); break;
  }
}
