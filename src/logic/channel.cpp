/*
 * Answers yes-or-no questions about the installation by comparing texts of the host's
 * configuration with lists from the constant table. Nothing is kept between calls, so each one
 * reads the configuration again.
 */
#include "logic/channel.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "host/scripthelp.h"

using ScriptHelp::GetServerConfig;

namespace {

bool Contains(const std::vector<std::string>& list, const std::string& text) {
  return std::ranges::find(list, text) != list.end();
}

/// Some channels are many: the name of the one among them; "" for all others.
std::string SubChannel() {
  std::string type = GetServerConfig("ConfigChannelType");
  return type == "YJ" || type == "YJBT" ? GetServerConfig("YJChannelName") : "";
}

}  // namespace

bool IsWindowsNormal() {
  std::string platform = GetServerConfig("APlatform");
  return GetServerConfig("ConfigChannelType") == "Normal" &&
         (platform.empty() || platform == "WindowsPlayer" || platform == "WindowsEditor");
}

bool IsDeveloper() { return IsWindowsNormal() && GetServerConfig("Developer") == "true"; }

bool IsCheckServer() {
  // The exemptions come first: a channel that is listed, or whose type contains the given part, is
  // not under review whatever the flag says. An empty part has to be skipped, because it is found
  // in every text and would exempt all channels.
  std::string type = GetServerConfig("ConfigChannelType"), flag = GetServerConfig("itunesFlag");
  const std::string& part = ConstantTemplate.NoReviewChannelPart;
  if (Contains(ConstantTemplate.NoReviewChannels, type) || (!part.empty() && type.find(part) != type.npos))
    return false;
  // A flag that is not set counts like "1": no review.
  return !flag.empty() && flag != "1";
}

bool IsNoChargeTeam() { return Contains(ConstantTemplate.NoChargeChannels, SubChannel()); }
bool IsNeedChargeComfirmTeam() { return Contains(ConstantTemplate.ChargeComfirmChannels, SubChannel()); }
