#include "ui/gm/panelgm.h"

#include <algorithm>

#include "lib/text.h"
#include "logic/channel.h"
#include "logic/datapool.h"
#include "network/msggm.h"

bool CPanelGM::CheckChat(std::string_view line) {
  std::vector<std::string> words = Split(line, " ");
  if (words[0] != "/stage" || !IsDeveloper()) return false;
  std::optional<double> stage = words.size() > 1 ? TextNumber(words[1]) : std::nullopt;
  OnGMStage(stage ? static_cast<int>(std::clamp(*stage, 0.0, 1e9)) : g_DataPool.currentStage);
  return true;
}

void CPanelGM::OnGMStage(int stage) {
  g_DataPool.currentStage = stage;
  PanelLogic::OnClickClose(m_wnd);
  g_MsgGM.EnterStage(stage);
}
