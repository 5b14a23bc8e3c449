// The static tables. A table is a struct whose members are the columns; its rows lie in assets/tables/, in a
// file named like the struct in lower case. Whoever names a table here has it loaded: nothing is registered.
#pragma once

#include <boost/unordered/unordered_flat_map.hpp>
#include <memory>
#include <tuple>

#include "lib/json.h"

/// What all tables have in common; for start-up, checks and plays.
class TableFile {
 public:
  explicit TableFile(std::string_view name);
  virtual ~TableFile() = default;

  /// Loads every table that the code names. Returns what is wrong, a line per error; empty when all fit.
  static std::string LoadAll(const std::string& folder);
  static TableFile* ByName(std::string_view name);
  static const std::vector<TableFile*>& All();

  /// Adds a row, or replaces the one of that key; `columns` is an object from column to value.
  virtual std::string Put(Json columns) = 0;

  /// The items that the rows name in columns of the type `Items`; for checks.
  virtual std::vector<Id> ItemsNamed() const = 0;

  const std::string name;  ///< the file's name without its ending

 protected:
  virtual std::string Load(Json file) = 0;
};

/// A key of a table: a number, or a name for the few tables that are keyed by one.
template <class Row>
using KeyOf = std::conditional_t<std::is_convertible_v<boost::pfr::tuple_element_t<0, Row>, std::string_view>,
                                 std::string, std::int64_t>;

template <class Row>
class Table final : public TableFile {
 public:
  Table() : TableFile(reflect::NameOf<Row>()) {}

  std::vector<Row> rows;
  int version = 0;  ///< grows whenever rows change, which only plays do after the start

  const Row* Find(const KeyOf<Row>& key) const {
    auto found = byKey.find(key);
    return found == byKey.end() ? nullptr : &rows[found->second];
  }

  std::string Put(Json columns) override {
    Row row{};
    std::string error;
    reflect::ForEach(row, [&](std::string_view column, auto& cell) {
      if (Json value = columns[column]; value && !Read(value, cell)) error += "column " + std::string(column) + " does not fit\n";
    });
    columns.ForEach([&](std::string_view column, Json) {
      if (std::ranges::find(reflect::kNames<Row>, column) == reflect::kNames<Row>.end())
        error += "no column " + std::string(column) + "\n";
    });
    if (!error.empty()) return error;
    auto found = byKey.find(Key(row));
    if (found != byKey.end()) rows[found->second] = std::move(row);
    else rows.push_back(std::move(row));
    Index();
    return {};
  }

  std::vector<Id> ItemsNamed() const override {
    std::vector<Id> items;
    for (const Row& row : rows)
      reflect::ForEach(row, [&](std::string_view, const auto& cell) {
        if constexpr (std::is_same_v<std::remove_cvref_t<decltype(cell)>, Items>)
          for (const Item& item : cell) items.push_back(item.id);
      });
    return items;
  }

 private:
  static KeyOf<Row> Key(const Row& row) {
    if constexpr (std::is_same_v<KeyOf<Row>, std::string>) return boost::pfr::get<0>(row);
    else if constexpr (std::is_arithmetic_v<boost::pfr::tuple_element_t<0, Row>>) return std::int64_t(boost::pfr::get<0>(row));
    else return 0;
  }

  void Index() {
    ++version;
    byKey.clear();
    byKey.reserve(rows.size());
    for (std::size_t i = 0; i < rows.size(); ++i) byKey.try_emplace(Key(rows[i]), static_cast<unsigned>(i));
  }

  std::string Load(Json file) override {
    constexpr auto& names = reflect::kNames<Row>;
    std::array<int, names.size()> place;
    place.fill(-1);
    std::string error;
    Json columns = file["columns"];
    for (std::size_t i = 0; i < columns.Size(); ++i) {
      auto found = std::ranges::find(names, columns[i].Text());
      if (found == names.end()) error += "column " + columns[i].Text() + " is unknown\n";
      else place[found - names.begin()] = static_cast<int>(i);
    }
    for (std::size_t i = 0; i < names.size(); ++i)
      if (place[i] < 0) error += "column " + std::string(names[i]) + " is missing\n";
    if (!error.empty()) return error;

    Json lines = file["rows"];
    rows.resize(lines.Size());
    for (std::size_t line = 0; line < rows.size(); ++line) {
      std::size_t member = 0;
      Json cells = lines[line];
      reflect::ForEach(rows[line], [&](std::string_view column, auto& cell) {
        if (Json value = cells[place[member++]]; value && !Read(value, cell))
          error += "row " + std::to_string(line + 1) + ", column " + std::string(column) + ": " + value.Dump() + " does not fit\n";
      });
      if (cells.Size() != columns.Size())
        error += "row " + std::to_string(line + 1) + " has " + std::to_string(cells.Size()) + " cells, not " + std::to_string(columns.Size()) + "\n";
    }
    Index();
    return error;
  }

  boost::unordered_flat_map<KeyOf<Row>, unsigned> byKey;
};

template <class Row>
inline Table<Row> g_Table;

/// The rows in the order of the file.
template <class Row>
const std::vector<Row>& Rows() { return g_Table<Row>.rows; }

/// The row whose first column is `key`, the first one where several share it; nullptr when there is none.
template <class Row>
const Row* Find(const KeyOf<Row>& key) { return g_Table<Row>.Find(key); }

/// The row at a place counted from 1, for tables that are lists; nullptr past the end.
template <class Row>
const Row* RowAt(std::int64_t place) {
  auto& rows = Rows<Row>();
  return place >= 1 && place <= std::int64_t(rows.size()) ? &rows[place - 1] : nullptr;
}

namespace detail {

template <class Row, class Column>
Row RowOf(Column Row::*);
template <class Cell>
using IndexCell = std::conditional_t<std::is_convertible_v<Cell, std::string_view>, std::string, std::int64_t>;

}  // namespace detail

/// All rows that hold these values in these columns, in the order of the file. Indexed on first use.
template <auto Column, auto... Columns, class... Values>
const auto& FindAll(const Values&... values) {
  using Row = decltype(detail::RowOf(Column));
  using Key = std::tuple<detail::IndexCell<std::remove_cvref_t<decltype(std::declval<Row>().*Column)>>,
                         detail::IndexCell<std::remove_cvref_t<decltype(std::declval<Row>().*Columns)>>...>;
  static std::map<Key, std::vector<const Row*>> index;
  static int version = -1;
  static const std::vector<const Row*> none;
  if (version != g_Table<Row>.version) {
    index.clear();
    for (const Row& row : Rows<Row>()) index[Key(row.*Column, row.*Columns...)].push_back(&row);
    version = g_Table<Row>.version;
  }
  auto found = index.find(Key(values...));
  return found == index.end() ? none : found->second;
}

/// The first row that holds these values in these columns; nullptr when there is none.
template <auto Column, auto... Columns, class... Values>
auto FindBy(const Values&... values) -> const decltype(detail::RowOf(Column))* {
  auto& rows = FindAll<Column, Columns...>(values...);
  return rows.empty() ? nullptr : rows.front();
}
