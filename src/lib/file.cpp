#include "lib/file.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

std::string assetFolder = ASSET_FOLDER;

std::optional<std::string> ReadFile(const std::string& path) {
  std::error_code error;
  auto size = std::filesystem::file_size(path, error);
  std::ifstream file(path, std::ios::binary);
  if (error || !file) return {};
  std::string text(size, '\0');
  file.read(text.data(), static_cast<std::streamsize>(size));
  text.resize(static_cast<std::size_t>(file.gcount()));
  return text;
}

std::vector<std::string> AssetFiles(std::string_view folder, std::string_view ending) {
  std::vector<std::string> paths;
  std::error_code error;
  for (const auto& entry :
       std::filesystem::directory_iterator(assetFolder + "/" + std::string(folder), error))
    if (entry.path().extension() == ending) paths.push_back(entry.path().string());
  std::ranges::sort(paths);
  return paths;
}
