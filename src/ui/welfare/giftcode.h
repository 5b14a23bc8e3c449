// Codes that the server turns into gifts.
#pragma once

#include <string>

/// Sends one that can be a code; any other is told. True when it was sent.
bool SendGiftCode(const std::string& code);
