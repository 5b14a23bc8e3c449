/*
 * Registers each table as it is constructed, fills its rows from a JSON file and keeps an index
 * from key to row. Constructors put the tables on one shared list; LoadAll spreads that list over
 * threads, and Load matches the file's columns to the struct's members before it reads cells.
 * Index has to run after rows change, since RowOf knows only what it stored and FindAll relies on
 * the version to notice that its row pointers are stale.
 */
#include "data/template.h"

#include <algorithm>
#include <atomic>
#include <boost/unordered/unordered_flat_map.hpp>
#include <sstream>
#include <thread>

#include "lib/file.h"
#include "lib/format.h"
#include "lib/text.h"

namespace {

// A static inside the function exists by the time the first table registers, whichever source
// file's globals are constructed first.
std::vector<TableFile*>& Tables() {
  static std::vector<TableFile*> tables;
  return tables;
}

}  // namespace

/// The place of each row by what its first column holds.
struct TableFile::Keys {
  boost::unordered_flat_map<std::int64_t, unsigned> numbers;
  boost::unordered_flat_map<std::string, unsigned> names;
};

TableFile::TableFile(std::string_view name, const std::vector<Member>& columns)
    : name(ToLower(name)), columns(columns), keys(std::make_unique<Keys>()) {
  Tables().push_back(this);
}

// Defined here because Keys is incomplete in the header, and unique_ptr needs the whole type to
// delete it.
TableFile::~TableFile() = default;

TableFile* TableFile::ByName(std::string_view name) {
  auto found = std::ranges::find(Tables(), ToLower(name), &TableFile::name);
  return found == Tables().end() ? nullptr : *found;
}

const std::vector<TableFile*>& TableFile::All() { return Tables(); }

std::string TableFile::LoadAll(const std::string& folder) {
  auto& tables = Tables();
  std::vector<std::string> errors(tables.size());
  // The counter hands each index to one thread only, so a table and its slot in errors need no
  // lock.
  std::atomic<std::size_t> next = 0;
  auto load = [&] {
    for (std::size_t i; (i = next++) < tables.size();) {
      std::string path = folder + "/" + tables[i]->name + ".json", reason;
      std::optional<std::string> text = ReadFile(path);
      boost::json::monotonic_resource memory(text ? text->size() * 2 + 1024 : 1024);
      std::optional<JsonValue> value = text ? ParseJson(*text, &reason, &memory) : std::nullopt;
      if (!value) tables[i]->Resize(0), tables[i]->Index();  // nothing of an earlier load stays
      std::stringstream lines(value ? tables[i]->Load(*value) : text ? reason : "cannot be read");
      for (std::string line; std::getline(lines, line);) errors[i] += path + ": " + line + "\n";
    }
  };
  // The tables know nothing of each other, so each core takes the next one.
  std::vector<std::jthread> helpers(
      std::min<std::size_t>(std::thread::hardware_concurrency(), tables.size()));
  for (auto& helper : helpers) helper = std::jthread(load);
  // Destroying the threads joins them, so errors is complete before it is sorted.
  helpers.clear();
  std::ranges::sort(errors);
  std::string all;
  for (const std::string& error : errors) all += error;
  return all;
}

std::string TableFile::Load(Json file) {
  std::string error;
  // Cell index by member, so the file may order its columns freely: members a, b and file columns
  // b, a give 1, 0.
  std::vector<std::optional<std::size_t>> place(columns.size());
  Json names = file["columns"], lines = file["rows"];
  for (std::size_t i = 0; i < names.Size(); ++i) {
    auto found = std::ranges::find(columns, names[i].Text(), &Member::name);
    if (found == columns.end()) error += "column " + names[i].Text() + " is unknown\n";
    else place[found - columns.begin()] = i;
  }
  for (std::size_t i = 0; i < columns.size(); ++i)
    if (!place[i]) error += "column " + std::string(columns[i].name) + " is missing\n";
  if (!error.empty()) return error;

  Resize(lines.Size());
  for (std::size_t line = 0; line < lines.Size(); ++line) {
    Json cells = lines[line];
    for (std::size_t i = 0; i < columns.size(); ++i)
      if (Json value = cells[*place[i]]; value && !columns[i].ReadAll(value, At(line)))
        error += Format("row {0}, column {1}: {2} does not fit\n", line + 1, columns[i].name, value.Dump());
    if (cells.Size() != names.Size())
      error += Format("row {0} has {1} cells, not {2}\n", line + 1, cells.Size(), names.Size());
  }
  Index();
  return error;
}

std::string TableFile::Put(Json cells) {
  const std::size_t added = Size();
  Resize(added + 1);
  std::string error;
  cells.ForEach([&](std::string_view name, Json value) {
    auto column = std::ranges::find(columns, name, &Member::name);
    if (column == columns.end()) error += "no column " + std::string(name) + "\n";
    else if (value && !column->ReadAll(value, At(added))) error += Format("column %s does not fit\n", name);
  });
  // The keys still describe the rows before this one, so the new row cannot find itself.
  unsigned earlier = std::visit([&](auto key) { return RowOf(key); }, KeyAt(added));
  if (!error.empty()) Resize(added);
  else if (earlier != NONE) Replace(earlier);
  // Needed even when the row was refused: growing the vector may have moved all rows, and the new
  // version makes FindAll drop its old pointers.
  Index();
  return error;
}

void TableFile::Index() {
  ++version;
  keys->numbers.clear();
  keys->names.clear();
  for (unsigned row = 0; row < Size(); ++row) {
    Key key = KeyAt(row);
    // try_emplace keeps the first row of a repeated key: with keys 7, 9, 7 the number 7 leads to
    // row 0.
    if (auto* number = std::get_if<std::int64_t>(&key)) keys->numbers.try_emplace(*number, row);
    else keys->names.try_emplace(std::get<std::string>(key), row);
  }
}

unsigned TableFile::RowOf(std::int64_t key) const {
  auto found = keys->numbers.find(key);
  return found == keys->numbers.end() ? NONE : found->second;
}

unsigned TableFile::RowOf(const std::string& key) const {
  auto found = keys->names.find(key);
  return found == keys->names.end() ? NONE : found->second;
}

std::vector<Id> TableFile::ItemsNamed() {
  std::vector<Id> items;
  // The type test ends the inner loop at once for other columns, so the cast meets only Items.
  // Repeated items stay repeated.
  for (const Member& column : columns)
    for (std::size_t row = 0; column.type == typeid(Items) && row < Size(); ++row)
      for (const Item& item : *static_cast<Items*>(column.In(At(row)))) items.push_back(item.id);
  return items;
}
