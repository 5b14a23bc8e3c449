// Small helpers for texts and ids.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "lib/json.h"

/// The pieces between separators. Empty pieces are left out, except that the last one always counts: "a,,b,"
/// gives "a", "b" and "".
std::vector<std::string> Split(std::string_view text, std::string_view separator);

/// "1:20;2:30" as pairs.
std::vector<std::pair<std::string, std::string>> SplitKeyAndValueToTable(std::string_view text);

/// The number of characters of a UTF-8 text, broken ones included.
int Getutfstrlen(std::string_view text);

/// The text with wide spaces after it, up to a width in which a Chinese character and a wide space count 3.
std::string FillWithSpaces(std::string_view text, int width);

/// The text as a number that an int can hold, or 0.
double GLToNumber(std::string_view text);

/// An address that a browser opens, and not some other app.
bool IsWebAddress(std::string_view address);

/// For what players have written, their names included: brackets in it are just brackets, and it stays one
/// line. What has been made so already stays as it is.
std::string WithoutMarkup(std::string_view text);
/// The same for the server's own texts, which may have several lines.
std::string WithoutBrackets(std::string_view text);

std::string ToLower(std::string_view text);

/// The number that a player's id starts with: the server he comes from.
inline Id FormatID2ServerId(Id player) { return player / 10'000'000; }
