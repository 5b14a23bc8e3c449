// Shows the game on the desktop: what the host holds becomes a picture, mouse and keys become touches.
#pragma once

#include <string>

namespace View {

/// From now on plays touch controls where these stand, and meet what lies over them.
void Begin();

/// Plays a file, then shows the game in a window until it is closed. The result is the program's.
int Run(const std::string& file);

/// Draws what shows now into a PNG file. Needs no display.
bool Shot(const std::string& path);

}  // namespace View
