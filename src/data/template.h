// The static tables. A table is a struct whose members are the columns; its rows lie in assets/tables/, in a
// file named like the struct in lower case. Every struct of src/data/template/ is loaded: nothing is
// registered.
#pragma once

#include <memory>
#include <tuple>
#include <variant>

#include "lib/json.h"

/// What all tables have in common; for start-up, checks and plays.
class TableFile {
 public:
  TableFile(std::string_view name, const std::vector<Member>& columns);
  virtual ~TableFile();

  /// Loads every table that the code names. Returns what is wrong, a line per error; empty when all fit.
  static std::string LoadAll(const std::string& folder);
  static TableFile* ByName(std::string_view name);
  static const std::vector<TableFile*>& All();

  /// Adds a row, or replaces the one of that key; `cells` is an object from column to value.
  std::string Put(Json cells);

  /// The items that the rows name in columns of the type `Items`; for checks.
  std::vector<Id> ItemsNamed();

  const std::string name;  ///< the file's name without its ending
  const std::vector<Member>& columns;

  virtual std::size_t Size() const = 0;
  virtual void* At(std::size_t row) = 0;

  int version = 0;  ///< grows whenever rows change, which only plays do after the start

 protected:
  using Key = std::variant<std::int64_t, std::string>;
  static constexpr unsigned NONE = -1;

  /// The first row whose first column holds this.
  unsigned RowOf(std::int64_t key) const;
  unsigned RowOf(const std::string& key) const;

 private:
  virtual void Resize(std::size_t rows) = 0;
  virtual void Replace(std::size_t row) = 0;     ///< by the last one, which leaves its place
  virtual Key KeyAt(std::size_t row) const = 0;  ///< rows without one are found by their place

  std::string Load(Json file);
  void Index();

  struct Keys;
  std::unique_ptr<Keys> keys;
};

/// A key of a table: a number, or a name for the few tables that are keyed by one.
template <class Row>
using KeyOf = std::conditional_t<std::is_convertible_v<boost::pfr::tuple_element_t<0, Row>, std::string_view>,
                                 std::string, std::int64_t>;

template <class Row>
class Table final : public TableFile {
 public:
  Table() : TableFile(reflect::NameOf<Row>(), MembersOf<Row>()) {}

  std::vector<Row> rows;

  const Row* Find(const KeyOf<Row>& key) const {
    unsigned row = RowOf(key);
    return row == NONE ? nullptr : &rows[row];
  }

  std::size_t Size() const override { return rows.size(); }
  void* At(std::size_t row) override { return &rows[row]; }

 private:
  void Resize(std::size_t size) override { rows.resize(size); }
  void Replace(std::size_t row) override { std::swap(rows[row], rows.back()), rows.pop_back(); }

  Key KeyAt(std::size_t row) const override {
    auto& key = boost::pfr::get<0>(rows[row]);
    if constexpr (std::is_same_v<KeyOf<Row>, std::string>) return key;
    else if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(key)>>) return std::int64_t(key);
    else return std::int64_t(row + 1);
  }
};

/// Made in files that the build writes for all of src/data/template/, so that no other has to compile it.
template <class Row>
extern Table<Row> g_Table;

/// The rows in the order of the file.
template <class Row>
const std::vector<Row>& Rows() {
  return g_Table<Row>.rows;
}

/// The row whose first column is `key`, the first one where several share it; nullptr when there is none.
template <class Row>
const Row* Find(const KeyOf<Row>& key) {
  return g_Table<Row>.Find(key);
}

/// The row of that key, or the last one: for ladders whose top holds for all that lies above.
template <class Row>
const Row* FindOrLast(const KeyOf<Row>& key) {
  auto* row = Find<Row>(key);
  return row || Rows<Row>().empty() ? row : &Rows<Row>().back();
}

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
using IndexCell =
    std::conditional_t<std::is_convertible_v<Cell, std::string_view>, std::string, std::int64_t>;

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
