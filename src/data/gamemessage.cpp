/*
 * Keeps the interface texts in one map from key to a list of strings, which LoadGameMessages fills
 * and the other functions read. A key without an entry gets an error line from Find, and
 * FillGameMessage then shows the key itself.
 */
#include "data/gamemessage.h"

#include <unordered_map>

#include "host/scripthelp.h"
#include "lib/file.h"

namespace {

std::unordered_map<std::string, std::vector<std::string>> texts;

// The pointer leads into the map and is good only until LoadGameMessages clears it.
const std::vector<std::string>* Find(std::string_view key) {
  auto found = texts.find(std::string(key));
  if (found != texts.end()) return &found->second;
  logerror(Format("GameMessage[%s]不存在", key));
  return nullptr;
}

}  // namespace

std::string FillGameMessage(std::string_view key, std::span<const Value> values) {
  const std::vector<std::string>* text = Find(key);
  return text && !text->empty() ? FormatValues(text->front(), values) : std::string(key);
}

std::string GameMessageAt(std::string_view key, int position) {
  const std::vector<std::string>* list = Find(key);
  return list && position >= 1 && position <= static_cast<int>(list->size()) ? (*list)[position - 1]
                                                                             : std::string();
}

int GameMessageCount(std::string_view key) {
  const std::vector<std::string>* list = Find(key);
  return list ? static_cast<int>(list->size()) : 0;
}

bool HasGameMessage(std::string_view key) { return texts.contains(std::string(key)); }

std::string GetErrorString(int code) { return GameMessage("error_" + std::to_string(code)); }

std::string LoadGameMessages() {
  std::string errors;
  texts.clear();
  for (const std::string& path : AssetFiles("texts", ".json")) {
    std::string reason;
    // A file that does not parse costs one error line; the remaining files are still loaded.
    std::optional<JsonValue> file = ParseJson(ReadFile(path).value_or(""), &reason);
    if (!file) {
      errors += path + ": " + reason + "\n";
      continue;
    }
    Json(*file).ForEach([&](std::string_view key, Json value) {
      // A single text becomes a list of one, so FillGameMessage and GameMessageAt need no second
      // case.
      auto list = value.IsList() ? value.As<std::vector<std::string>>() : std::vector{value.Text()};
      // emplace leaves an existing entry alone: of two texts with the same key, the one read first
      // stays.
      if (!texts.emplace(key, std::move(list)).second)
        errors += Format("%s: %s has a text already\n", path, key);
    });
  }
  return errors;
}
