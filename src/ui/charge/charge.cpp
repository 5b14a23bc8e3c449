#include "ui/charge/charge.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/shoptables.h"
#include "data/template/logotemplate.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/text.h"
#include "logic/channel.h"
#include "logic/hero.h"
#include "logic/switches.h"
#include "network/msglogin.h"

using ScriptHelp::GetServerConfig;

namespace {

std::string platformName;

std::string PageAddress() {
  JsonValue config = ScriptHelp::GetConfigJson("GetGameConfigText");
  std::string address = Json(config)["webChargeUrl"].Text();
  return IsWebAddress(address) ? address : "";  // other schemes belong to payment apps
}

/// The id under which the payment page knows the player; channels put it into the account's name.
std::string OpenId() {
  std::string prefix = GetServerConfig("ConfigChannelType") + "_" + ConstantTemplate.WebChargeAccountInfix;
  const std::string& account = g_MsgLogin.tempAcc;
  return account.starts_with(prefix) ? account.substr(prefix.size()) : "0";
}

std::string AppId() {
  auto& ids = ConstantTemplate.WebChargeAppIds;
  auto found = ids.find(GetServerConfig("ConfigGameType"));
  return found == ids.end() ? "" : found->second;
}

/// Adds to an address that ends with "?" or with a part of its query.
void Append(std::string& address, const std::string& more) {
  if (!more.empty() && !address.ends_with('?') && !more.starts_with('&')) address += '&';
  address += more;
}

}  // namespace

std::string GetLogoPath(std::string_view channel) {
  platformName = channel;
  auto* logo = FindBy<&logotemplate::name>(platformName);
  return logo ? logo->icon : "";
}

std::string GLGetChargeItemName() { return g_Charges.itemName; }

const std::string& GLGetPlatformName() { return platformName; }

bool GLIsNoCharge() {
  if (platformName != "Normal" && !IsNoChargeTeam()) return false;
  MessageBoxPanel::ShowMessage(GetErrorString(30001));
  return true;
}

void GLOpenCharge(int price) {
  if (CheckVIPC() && OpenVIPC()) return;
  if (!IsNeedChargeComfirmTeam()) return ScriptHelp::Charge(price);
  MessageBoxPanel::Show(GameMessage("ChargeOpenConfirm", Template::GetDiamond(price)), "",
                        MessageBoxButtonTypes::YesNo, [=](MessageBoxResultTypes answer) {
                          if (answer == MessageBoxResultTypes::Yes) ScriptHelp::Charge(price);
                        });
}

bool CheckVIPC() { return !g_Switches.CheckSystemSwitch(1) && !PageAddress().empty(); }

bool OpenVIPC() {
  std::string page = PageAddress();
  JsonValue server = ScriptHelp::GetConfigJson("GetCurrentServerText");
  if (page.empty() || server.is_null() || !g_Hero.uid) return false;

  std::vector<std::string> parts = Split(page, "?");
  std::string address = parts[0] + "?";
  auto add = [&](const std::string& name, const std::string& value) {
    Append(address, name + "=" + ScriptHelp::EscapeURL(value));
  };
  add("appid", AppId());
  add("openid", OpenId());
  add("area_name", Json(server)["areaName"].Text());
  add("server_name", Json(server)["name"].Text());
  add("server_id", std::to_string(g_Hero.idservice));
  add("role_id", std::to_string(g_Hero.uid));
  add("nickname", g_Hero.name);
  add("attach", GetServerConfig("chargeConfigParam"));
  add("package", GetServerConfig("BundleId"));
  add("timestamp", GetServerConfig("DateTimeTicks"));
  if (GetServerConfig("BundleId") == ConstantTemplate.WebChargePackage)
    add("appid", ConstantTemplate.WebChargePackageAppId);
  if (parts.size() > 1) Append(address, parts[1]);
  ScriptHelp::OpenUrl(address);
  return true;
}
