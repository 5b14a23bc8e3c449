// What belongs to one login. Managers are values that are replaced by fresh ones when the next login begins, so
// that nothing of the last account is left.
#pragma once

#include <functional>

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
