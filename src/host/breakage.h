// Plays in processes of their own, whole or with damaged server messages.
#pragma once

#include <string>
#include <vector>

namespace Breakage {

/// Plays each file from the same fresh start; 0 when all hold.
int RunEach(const std::vector<std::string>& files);

/// Plays each file again and again with one server message damaged each time: a key missing, a value of
/// another kind, a huge or negative number, nothing where a list was, a cut text, deep nesting. The windows
/// may show what they like; a crash, a hang or a sanitizer's report fails. `arguments` may begin with the
/// seconds to spend on each file.
int Run(std::vector<std::string> arguments);

}  // namespace Breakage
