#include "battle/stageloader.h"

#include "battle/road.h"
#include "battle/stagemanager.h"
#include "host/scripthelp.h"
#include "logic/datapool.h"

void StageLoader::Load(int stage) {
  g_DataPool.currentStage = stage;
  ScriptHelp::Record("EnterScriptStage", stage);
  ScriptHelp::Later([] {
    bool home = StageManager.Is(STAGE_TYPE::GUAJI);
    home ? Road::Home() : Road::Begin();
    StageManager.RunCallback();
    StageManager.OnSceneReady();
  });
}
