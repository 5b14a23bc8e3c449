// What the host calls in the client.
#pragma once

#include <string>
#include <string_view>

#include "host/object.h"
#include "lib/format.h"
#include "lib/json.h"

/// Reads all data, before anything else. Returns what does not fit, a line per error: the game cannot start
/// then.
std::string Start();

/// Once a frame, with the frame's time with and without the game speed.
void Update(double deltaTime, double unscaledDeltaTime);
/// Every message of the socket.
void ProcessTcpJsonMsg(std::string_view text);
/// All that have arrived are handled: windows that can be seen show what has changed. So does a hidden one that
/// somebody wants to look at.
void DrawNews(Ref hidden = {});

// Windows, and their pages as tabs show them.
bool OpenWnd(Ref window);                  ///< its tree is built
bool CloseWnd(Ref window);                 ///< its tree still lives
void ReOpenWnd(Ref window);                ///< it was open already and is opened again
bool OnClickClose(std::string_view name);  ///< its close button; false: the host closes it

std::string LayoutOf(std::string_view window);  ///< the layout to use, if there is one of that name
int LayerOf(std::string_view window);           ///< windows of higher layers lie above the others

// The session.
void OnLoginBegin(std::string account, std::string token, std::string userToken);
void OnLogout();
void SendReLogin();  ///< after a reconnect
void OnApplicationFocus(bool focus);
void OnEnterScene(int scene);
bool OnSceneLoadedForceCheck();  ///< nothing that belongs into the scene is still to come: it may be shown
bool OnClickLoginServer();       ///< the player wants to choose a server
void OnBindAccount(std::string account, std::string token);
/// A team for the host, which knows the first by six digits of his id.
void ScriptSetTeam(std::vector<Id> heroes);

void TestTimeTips(double seconds);  ///< a test of the host's clocks shows its result over the idle fight

// Fights that the host plays by itself.
void UpdateBattleSlider(double ownHp, double ownMax, double enemyHp, double enemyMax);
void UpdateRound(int round, int most);
void OnGJBattleWin();
void OnGJBattleLost();

/// Battle units, by the number that the client has given them; see host/unit.h.
namespace BehaviourManager {
void Start(int id);        ///< once, before the controls over its head are there
void OnCreateHud(int id);  ///< once they are
/// Something happens in its animation: the method of the unit that treats it, and a value.
void CheckUnitMessage(int id, std::string_view method, std::string_view argument);
void OnDestroy(int id);  ///< its object is gone, for whatever reason
}  // namespace BehaviourManager

// What the host shows by itself.
std::string GetLogoPath(std::string_view channel);  ///< the logo of a channel, "" for an unknown one
std::string GLGetLoadingInfo();                     ///< a tip for the loading screen
std::string GLGetChargeItemName();                  ///< what is being bought, for the payment service

// For plays: what they prepare and look at by name.
std::string InterfaceText(std::string_view key, std::span<const Value> values);
std::string SetTemplateRow(std::string_view table, Json columns);  ///< "" or what is wrong
std::string SetSetting(std::string_view name, Json value);
std::string AllGuides();  ///< the list of all tutorials, for a player who needs none any more
std::string WhoWaits();   ///< the window whose button still waits for an answer; "" when none does
