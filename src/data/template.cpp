#include "data/template.h"

#include <algorithm>
#include <atomic>
#include <sstream>
#include <thread>

#include "lib/file.h"
#include "lib/text.h"

namespace {

std::vector<TableFile*>& Tables() {
  static std::vector<TableFile*> tables;
  return tables;
}

}  // namespace

TableFile::TableFile(std::string_view name) : name(ToLower(name)) { Tables().push_back(this); }

TableFile* TableFile::ByName(std::string_view name) {
  auto found = std::ranges::find(Tables(), ToLower(name), &TableFile::name);
  return found == Tables().end() ? nullptr : *found;
}

const std::vector<TableFile*>& TableFile::All() { return Tables(); }

std::string TableFile::LoadAll(const std::string& folder) {
  auto& tables = Tables();
  std::vector<std::string> errors(tables.size());
  std::atomic<std::size_t> next = 0;
  auto load = [&] {
    for (std::size_t i; (i = next++) < tables.size();) {
      std::string path = folder + "/" + tables[i]->name + ".json", reason;
      std::optional<std::string> text = ReadFile(path);
      boost::json::monotonic_resource memory(text ? text->size() * 2 + 1024 : 1024);
      std::optional<JsonValue> value = text ? ParseJson(*text, &reason, &memory) : std::nullopt;
      std::stringstream lines(value ? tables[i]->Load(*value) : text ? reason : "cannot be read");
      for (std::string line; std::getline(lines, line);) errors[i] += path + ": " + line + "\n";
    }
  };
  // The tables know nothing of each other, so each core takes the next one.
  std::vector<std::jthread> helpers(std::min<std::size_t>(std::thread::hardware_concurrency(), tables.size()));
  for (auto& helper : helpers) helper = std::jthread(load);
  helpers.clear();
  std::ranges::sort(errors);
  std::string all;
  for (const std::string& error : errors) all += error;
  return all;
}
