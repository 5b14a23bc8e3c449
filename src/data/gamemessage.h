// The interface texts: everything a player reads that is not a cell of a table. Code never holds such a text.
#pragma once

#include <string>
#include <string_view>

#include "host/panels.h"
#include "lib/format.h"

/// The text of a key with its values filled in. A key that has no text shows itself, with an error line.
std::string FillGameMessage(std::string_view key, std::span<const Value> values);

template <class... Values>
std::string GameMessage(std::string_view key, const Values&... values) {
  if constexpr (sizeof...(values) == 0) return FillGameMessage(key, {});
  else {
    const Value list[] = {Value(values)...};
    return FillGameMessage(key, list);
  }
}

/// The player reads it in a toast: `Tell("clubNoClub")`.
template <class... Values>
void Tell(std::string_view key, const Values&... values) {
  MessageBoxPanel::ShowMessage(GameMessage(key, values...));
}

/// A text of a key that holds several, counted from 1; "" past the end.
std::string GameMessageAt(std::string_view key, int position);
int GameMessageCount(std::string_view key);
bool HasGameMessage(std::string_view key);

/// The text of a server's error code.
std::string GetErrorString(int code);

/// Reads assets/texts; returns what is wrong, a line per error.
std::string LoadGameMessages();
