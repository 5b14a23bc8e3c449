#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The whole content of a file; nothing when it cannot be read.
std::optional<std::string> ReadFile(const std::string& path);

/// The folder that ships with the client.
extern std::string assetFolder;

/// All files of a folder of assets with that ending, by name.
std::vector<std::string> AssetFiles(std::string_view folder, std::string_view ending);
