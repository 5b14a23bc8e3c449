// What depends on where the game was installed from. The host's configuration tells.
#pragma once

/// The plain desktop build, which belongs to no channel.
bool IsWindowsNormal();
/// The same with the configuration's switch "Developer" on: developer commands, load tests and dumps work
/// here and nowhere else.
bool IsDeveloper();
/// A build that a store is just reviewing.
bool IsCheckServer();

/// Players of this channel cannot pay, or are asked once more before they do.
bool IsNoChargeTeam();
bool IsNeedChargeComfirmTeam();
