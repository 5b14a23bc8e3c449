// What belongs to one login. Managers are values that are replaced by fresh ones when the next login begins,
// so that nothing of the last account is left.
#pragma once

#include <functional>
#include <string_view>

struct ClearedAtLogin {
  explicit ClearedAtLogin(std::function<void()> clear);
};

/// After the object of a manager, in its .cpp: `CLEARED_AT_LOGIN(g_GuaJi);`
#define CLEARED_AT_LOGIN(object) inline const ClearedAtLogin cleared_##object([] { object = {}; })

/// Replaces every manager by a fresh one.
void ClearLoginData();

/// From the end of the login, or of role creation, until logout.
void SetLoginFlag(bool loggedIn);
bool GetLoginFlag();

/// He is logged in and sees the game: no loading screen, no login window.
bool IsInGame();

/// Does something as soon as a condition holds: within the call, or in the first frame in which it does.
/// `what` names it: the same again takes the place of what still waits. A new login forgets all that waits.
///
///   auto mayTell = [] { return IsInGame() && !UIUtility::IsPanelShowing("GetItemPanel"); };
///   When("level-up", mayTell, OnUserLevelUp);
void When(std::string_view what, std::function<bool()> holds, std::function<void()> then);
/// One frame.
void UpdateWaits();
