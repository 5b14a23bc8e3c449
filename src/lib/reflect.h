// Names and members of plain structs, read from the compiler, so that a record is its own description.
#pragma once

#include <algorithm>
#include <array>
#include <boost/pfr.hpp>
#include <string_view>
#include <type_traits>
#include <utility>

namespace reflect {

template <class T>
struct Holder {
  T value;
};
template <class T>
extern const Holder<T> fake;  // never defined: only the names of its members are looked at

template <auto Pointer>
consteval std::string_view NameOfMember() {
  // GCC: "... [with auto Pointer = (& reflect::fake<A>.reflect::Holder<A>::value.A::name); ..."
  // clang: "... [Pointer = &fake.value.name]"
  std::string_view text = __PRETTY_FUNCTION__;
  text = text.substr(0, std::min(text.find(");"), text.rfind(']')));
  text.remove_prefix(text.find_last_of(":.") + 1);
  if (text.ends_with('_')) text.remove_suffix(1);  // `class_` stands for the key "class"
  return text;
}

template <class T>
consteval std::string_view FullName() {
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("T = ") + 4);
  return text.substr(0, text.find_first_of(";]"));
}

/// The name of a type, without its namespaces.
template <class T>
consteval std::string_view NameOf() {
  std::string_view name = FullName<T>();
  if (std::size_t colon = name.rfind("::"); colon != name.npos) name.remove_prefix(colon + 2);
  return name;
}

template <class T>
inline constexpr std::size_t kMembers = boost::pfr::tuple_size_v<T>;

template <class T>
inline constexpr auto kNames = []<std::size_t... I>(std::index_sequence<I...>) {
  return std::array<std::string_view, sizeof...(I)>{NameOfMember<&boost::pfr::get<I>(fake<T>.value)>()...};
}
(std::make_index_sequence<kMembers<T>>());

/// Calls `visit(name, member)` for every member, in the order of the struct.
template <class T, class Visit>
void ForEach(T& record, Visit&& visit) {
  boost::pfr::for_each_field(
      record, [&](auto& member, std::size_t i) { visit(kNames<std::remove_const_t<T>>[i], member); });
}

/// A struct whose members can be listed: neither a number, a text nor a container.
template <class T>
concept Record = std::is_aggregate_v<T> && std::is_class_v<T> && !requires(T t) {
  t.size();
};

template <auto Value>
consteval std::string_view NameOfValue() {
  std::string_view text = __PRETTY_FUNCTION__;
  text = text.substr(0, text.find_first_of(";]"));
  return text.substr(text.rfind(':') + 1);
}

/// The names of an enum whose values count from 0 up to `Last`.
template <auto Last>
inline constexpr auto kValueNames = []<std::size_t... I>(std::index_sequence<I...>) {
  return std::array{NameOfValue<static_cast<decltype(Last)>(I)>()...};
}
(std::make_index_sequence<static_cast<std::size_t>(Last) + 1>());

}  // namespace reflect
