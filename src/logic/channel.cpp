#include "logic/channel.h"

#include "host/scripthelp.h"

bool IsDeveloper() {
  std::string platform = ScriptHelp::GetServerConfig("APlatform");
  return ScriptHelp::GetServerConfig("ConfigChannelType") == "Normal" &&
         (platform.empty() || platform == "WindowsPlayer" || platform == "WindowsEditor");
}
