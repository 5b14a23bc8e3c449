#include "host/device.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "host/scripthelp.h"
#include "lib/json.h"
#include "lib/text.h"

namespace {

double Kept(std::string_view key, double otherwise, double low, double high) {
  std::string kept = ScriptHelp::GetPreference(key);
  return std::clamp(kept.empty() ? otherwise : GLToNumber(kept), low, high);
}

void Keep(std::string_view key, double value) { ScriptHelp::SetPreference(key, NumberText(value)); }

std::string PathOf(std::string_view name) {
  std::string folder = ScriptHelp::GetServerConfig("DeveloperFolder");
  bool isPlain = !name.empty() && name != "." && name != ".." && name.find_first_of("/\\:") == name.npos &&
                 name.find('\0') == name.npos;
  if (!folder.empty() && !isPlain) logerror("no name for a developer's file: " + std::string(name));
  return folder.empty() || !isPlain ? "" : folder + "/" + std::string(name);
}

bool Put(std::string_view name, std::string_view text, std::ios::openmode mode) {
  std::string path = PathOf(name);
  if (path.empty()) return false;
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
  std::ofstream file(path, std::ios::binary | mode);
  file << text;
  file.close();
  if (!file) logerror("cannot write " + path);
  return bool(file);
}

}  // namespace

int GameSetting::Quality() { return int(Kept("Quality", 3, 1, 3)); }
void GameSetting::SetQuality(int quality) { Keep("Quality", std::clamp(quality, 1, 3)); }
double GameSetting::MusicVolume() { return Kept("MusicVolume", 1, 0, 1); }
void GameSetting::SetMusicVolume(double volume) { Keep("MusicVolume", std::clamp(volume, 0.0, 1.0)); }
double GameSetting::SoundVolume() { return Kept("SoundVolume", 1, 0, 1); }
void GameSetting::SetSoundVolume(double volume) { Keep("SoundVolume", std::clamp(volume, 0.0, 1.0)); }
int GameSetting::DisplayCount() { return int(Kept("DisplayCount", 10, 0, 100)); }

bool DeveloperFiles::Write(std::string_view name, std::string_view text) {
  return Put(name, text, std::ios::trunc);
}
bool DeveloperFiles::Append(std::string_view name, std::string_view text) {
  return Put(name, text, std::ios::app);
}

std::vector<std::string> DeveloperFiles::ReadLines(std::string_view name) {
  std::vector<std::string> lines;
  std::string path = PathOf(name);
  if (path.empty()) return lines;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) {
    if (line.ends_with('\r')) line.pop_back();
    lines.push_back(std::move(line));
  }
  return lines;
}

bool ScriptHelp::IsTencentInstalled() { return GetServerConfig("TencentInstalled") == "true"; }
bool ScriptHelp::IsWeChatInstalled() { return GetServerConfig("WeChatInstalled") == "true"; }
void ScriptHelp::BindQQ() { Record("BindQQ"); }
void ScriptHelp::BindWeChat() { Record("BindWeChat"); }
