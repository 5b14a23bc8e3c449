// What depends on where the game was installed from. The host's configuration tells.
#pragma once

/// The plain desktop build: developer commands and load tests work here and nowhere else.
bool IsDeveloper();
