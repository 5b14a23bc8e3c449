#pragma once

#include <functional>
#include <string_view>

/// Breaks the lock on a control of an open window before the player's eyes; `onFinish` runs a moment later.
void PlayUnLockEffect(std::string_view window, std::string_view path, std::function<void()> onFinish = {});
