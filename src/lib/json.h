// JSON that never fails: whatever a message lacks, or holds in another form, reads as nothing.
#pragma once

#include <algorithm>
#include <boost/json.hpp>
#include <cstdint>
#include <limits>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "lib/reflect.h"

/// Ids of players, heroes, pieces of equipment: 64 bits, since servers number them from their own number on.
using Id = std::int64_t;

/// How large numbers from outside are at most: whole ones, ids, and fractions or counts of items. What is larger
/// is read as this, so that nobody who adds up a few overflows.
inline constexpr int kMostWhole = 1'000'000'000;
inline constexpr Id kMostId = (Id(1) << 62) - 1;
inline constexpr double kMostNumber = 1e15;

/// A value that owns its content and keeps the order of its keys.
using JsonValue = boost::json::value;

/// A look at a value that somebody else holds: a message while it is processed, or a `JsonValue`. Copy what
/// is to be kept, as a rule with `As<Record>()`.
class Json {
 public:
  Json() = default;
  Json(const JsonValue& value) : value(&value) {}
  Json(JsonValue&&) = delete;  // would look at what is gone with the statement

  /// The member of that key, or the element at that position from 0; nothing where there is none.
  Json operator[](std::string_view key) const;
  Json operator[](const char* key) const { return (*this)[std::string_view(key)]; }
  Json operator[](std::size_t position) const;
  Json operator[](int position) const { return (*this)[static_cast<std::size_t>(position)]; }

  /// There is a value, and it is not null.
  explicit operator bool() const { return value && !value->is_null(); }
  bool IsObject() const { return value && value->is_object(); }
  bool IsList() const { return value && value->is_array(); }
  bool IsText() const { return value && value->is_string(); }

  /// Numbers and flags may arrive as texts; what is no number gives the given default.
  std::int64_t Int(std::int64_t otherwise = 0) const;
  double Number(double otherwise = 0) const;
  bool Bool() const;
  std::optional<double> AsNumber() const;
  /// A text as it is, a number in its shortest form, else an empty text.
  std::string Text() const;
  /// The value as JSON text.
  std::string Dump() const;
  /// A copy that may be kept.
  JsonValue Copy() const { return value ? JsonValue(*value, boost::json::storage_ptr()) : JsonValue(); }

  /// The value as a record, a list, a map, a number or a text; what does not fit is left empty.
  template <class T>
  T As() const;

  /// Elements of a list, or the values of an object.
  std::size_t Size() const;
  template <class Visit>
  void ForEach(Visit&& visit) const;  ///< visit(key or "", value)

 private:
  const JsonValue* value = nullptr;
};

inline std::string Dump(const JsonValue& value) { return Json(value).Dump(); }

/// Reads a text; nothing and a reason in `error` when it is no JSON or nests too deep.
std::optional<JsonValue> ParseJson(std::string_view text, std::string* error = nullptr,
                                   boost::json::storage_ptr memory = {});

/// Reads a text whose object may hold another one under `key`, that one a third, and so on: all of them, each
/// without the next. The chain may be of any length; what nests in another way may not nest deep.
std::optional<std::vector<JsonValue>> ParseChain(std::string_view text, std::string_view key,
                                                 std::string* error = nullptr,
                                                 boost::json::storage_ptr memory = {});

/// A number in its shortest form: 25, 10.0001, 0.5.
std::string NumberText(double number);

/// The whole text as a number, or nothing.
std::optional<double> TextNumber(std::string_view text);

// Reading into C++ values. `Read` returns whether the value fitted; where it did not, `to` keeps what it had.
// An element of a list that does not fit is left out, and a number is brought into its range.

bool Read(Json from, bool& to);
bool Read(Json from, std::string& to);
bool Read(Json from, double& to);
/// A whole number no further from 0 than `most`.
bool ReadWhole(Json from, Id& to, Id most);
/// Notes that part of a value did not fit; see Member::ReadAll.
void LeftOut();

template <class T>
requires std::is_arithmetic_v<T>
bool Read(Json from, T& to) {
  using Limits = std::numeric_limits<T>;
  if constexpr (Limits::is_integer) {
    constexpr Id most = sizeof(T) == 8 ? kMostId : std::min<Id>(Limits::max(), kMostWhole);
    Id number = 0;
    if (!ReadWhole(from, number, most)) return false;
    to = static_cast<T>(Limits::is_signed ? number : std::max<Id>(number, 0));
  } else {
    double number = 0;
    if (!Read(from, number)) return false;
    to = static_cast<T>(number);
  }
  return true;
}

/// Only an enum that names the type of its numbers (`enum Type : int`) can hold whatever the server sends.
template <class T>
requires(std::is_enum_v<T>&& requires { T{0}; }) bool Read(Json from, T& to) {
  auto number = std::underlying_type_t<T>{};
  if (!Read(from, number)) return false;
  to = static_cast<T>(number);
  return true;
}

inline bool Read(Json from, JsonValue& to) { return to = from.Copy(), true; }

template <class T>
bool Read(Json from, std::optional<T>& to);
template <class A, class B>
bool Read(Json from, std::pair<A, B>& to);
template <class K, class V>
bool Read(Json from, std::map<K, V>& to);
template <class T>
bool Read(Json from, std::vector<T>& to);
template <class T>
bool Read(Json from, std::set<T>& to);
template <reflect::Record T>
bool Read(Json from, T& to);

/// A member of a record, told so that one piece of code can read records of every kind.
struct Member {
  std::string_view name;
  std::type_index type;
  std::size_t offset;
  bool (*read)(Json from, void* to);

  void* In(void* record) const { return static_cast<char*>(record) + offset; }
  /// Reads it from a file of our own, where it is a mistake if anything does not fit: returns whether all did.
  bool ReadAll(Json from, void* record) const;
};

void AddMember(std::vector<Member>& all, std::string_view name, std::type_index type, const void* member,
               const void* record, bool (*read)(Json from, void* to));

/// The members of a record, in the order of the struct.
template <reflect::Record T>
const std::vector<Member>& MembersOf() {
  static const std::vector<Member> members = [] {
    T sample{};
    std::vector<Member> all;
    reflect::ForEach(sample, [&]<class M>(std::string_view name, M& member) {
      AddMember(all, name, typeid(M), &member, &sample,
                [](Json from, void* to) { return Read(from, *static_cast<M*>(to)); });
    });
    return all;
  }();
  return members;
}

void MergeMembers(const std::vector<Member>& members, void* record, Json from);
bool ReadMembers(const std::vector<Member>& members, void* record, Json from);

/// Copies the keys that are present into a record and leaves its other members alone.
template <reflect::Record T>
void Merge(T& record, Json from) {
  MergeMembers(MembersOf<T>(), &record, from);
}

template <class T>
bool Read(Json from, std::optional<T>& to) {
  T value{};
  if (!Read(from, value)) return false;
  to = std::move(value);
  return true;
}

template <class A, class B>
bool Read(Json from, std::pair<A, B>& to) {
  if (from.Size() > 2) LeftOut();
  return from.IsList() && Read(from[0], to.first) && Read(from[1], to.second);
}

/// Lists and objects stand for each other: the server writes an empty list as {} and a list with gaps as an
/// object; a list read into a map has the keys 1, 2, 3 ...
template <class T>
bool Read(Json from, std::vector<T>& to) {
  if (!from.IsList() && !from.IsObject()) return false;
  to.clear();
  to.reserve(from.Size());
  from.ForEach([&](std::string_view, Json element) {
    T value{};
    if (Read(element, value)) to.push_back(std::move(value));
    else LeftOut();
  });
  return true;
}

template <class T>
bool Read(Json from, std::set<T>& to) {
  std::vector<T> all;
  if (!Read(from, all)) return false;
  to = {all.begin(), all.end()};
  return true;
}

template <class K, class V>
bool Read(Json from, std::map<K, V>& to) {
  if (!from.IsList() && !from.IsObject()) return false;
  to.clear();
  std::int64_t position = 0;
  from.ForEach([&](std::string_view name, Json element) {
    ++position;
    JsonValue text = from.IsObject() ? JsonValue(name) : JsonValue(position);
    K key{};
    V value{};
    if (Read(Json(text), key) && Read(element, value)) to.insert_or_assign(std::move(key), std::move(value));
    else LeftOut();
  });
  return true;
}

/// An object by the names of the members, a list by their order.
template <reflect::Record T>
bool Read(Json from, T& to) {
  return ReadMembers(MembersOf<T>(), &to, from);
}

template <class T>
T Json::As() const {
  T result{};
  if (*this) Read(*this, result);
  return result;
}

template <class Visit>
void Json::ForEach(Visit&& visit) const {
  if (IsList())
    for (const JsonValue& element : value->get_array()) visit(std::string_view(), Json(element));
  else if (IsObject())
    for (const auto& member : value->get_object())
      visit(std::string_view(member.key()), Json(member.value()));
}

/// One reward or cost: an item and how many of it. Some tables add a third field.
struct Item {
  Id id;
  std::int64_t count;
  std::int64_t extra;
  bool operator==(const Item&) const = default;
};
using Items = std::vector<Item>;

/// Items come as a list of [id, count] or as an object from id to count.
template <>
inline bool Read(Json from, Items& to) {
  if (!from.IsList() && !from.IsObject()) return false;
  to.clear();
  from.ForEach([&](std::string_view id, Json element) {
    Item item{};
    JsonValue key(id);
    if (from.IsList() ? !Read(element, item) : !Read(Json(key), item.id) || !Read(element, item.count))
      return LeftOut();
    if (from.IsList() && element.Size() < 2) LeftOut();
    constexpr auto most = static_cast<std::int64_t>(kMostNumber);
    item.count = std::clamp(item.count, -most, most);
    to.push_back(item);
  });
  return true;
}
