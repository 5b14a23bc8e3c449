// The player's device: how he has set it, and the folder in which developers find what they let the client
// write.
#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Kept in the preferences.
namespace GameSetting {

int Quality();  ///< of the picture, 1 to 3
void SetQuality(int quality);
double MusicVolume();  ///< 0 to 1
void SetMusicVolume(double volume);
double SoundVolume();
void SetSoundVolume(double volume);
int DisplayCount();  ///< how many other players show

}  // namespace GameSetting

/// Files of the configuration's "DeveloperFolder". A name that leads out of it, or no folder at all: nothing
/// is written and nothing found.
namespace DeveloperFiles {

bool Write(std::string_view name, std::string_view text);
bool Append(std::string_view name, std::string_view text);
std::vector<std::string> ReadLines(std::string_view name);

}  // namespace DeveloperFiles

/// Services of the device whose account the player can bind to his own. They answer by OnBindAccount. The
/// desktop has neither; the configuration may say that one is installed.
namespace ScriptHelp {

bool IsTencentInstalled();
bool IsWeChatInstalled();
void BindQQ();
void BindWeChat();

}  // namespace ScriptHelp
