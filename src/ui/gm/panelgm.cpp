#include "ui/gm/panelgm.h"

#include <algorithm>

#include "battle/stagemanager.h"
#include "lib/command.h"
#include "logic/channel.h"
#include "logic/datapool.h"
#include "network/msggm.h"

namespace {

const Command kStage("/stage", [](const CommandLine& line) {
  std::optional<double> stage = line.words.size() > 1 ? line.getNumber(1) : std::nullopt;
  g_PanelGM.OnGMStage(stage ? static_cast<int>(std::clamp(*stage, 0.0, 1e9)) : g_DataPool.currentStage);
});

}  // namespace

bool CPanelGM::CheckChat(std::string_view line) { return IsDeveloper() && CommandProcess(line); }

void CPanelGM::OnGMStage(int stage) {
  StageManager.ClearStage();
  g_DataPool.currentStage = stage;
  PanelLogic::OnClickClose(m_wnd);
  g_MsgGM.EnterStage(stage);
}
