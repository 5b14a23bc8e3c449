// Call texts: what a control does is written in its layout, as "CPanelMailBox:OnClickMail()". A text is parsed
// and looked up among the described methods, never evaluated.
//
//   statement;statement            an empty statement is fine
//   CPanelHeroUp:OnClickBreak()    "." and ":" are the same
//   CTrainPanel:OnClickUniting(3, true, "name")
//   OnClickItemCard()              a function of its own
//   CEquipChangePanel.UpdateRow    without brackets: fills a row, see Filler
#pragma once

#include <boost/describe.hpp>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <variant>
#include <vector>

#include "host/object.h"
#include "lib/json.h"

namespace Calls {

using Argument = std::variant<std::monostate, std::int64_t, bool, std::string, Ref>;
using Arguments = std::vector<Argument>;

/// A method that can be called by its name. The result says whether a row was filled.
struct Method {
  std::string_view name;
  std::function<bool(void* object, const Arguments&)> run;
};
using Table = std::vector<Method>;

/// Makes an object's described methods known under a name.
void Register(std::string_view name, void* object, Table methods);

void Forget(std::string_view name);

/// Runs a call text; `source` is the control that asks for it. Unknown names are error lines.
void Run(std::string_view text, Ref source = {});

/// Asks the method that a list's call text names to fill rows. It is searched once, so keep this no longer
/// than one refresh. Numbers in the text come before the index and the row.
class Filler {
 public:
  Filler(std::string_view text, Ref list);
  bool operator()(int index, Ref row);  ///< false past the end

 private:
  Ref list;
  const Method* method = nullptr;
  void* object = nullptr;
  Arguments arguments;
};

/// The method of a registered object, called with the arguments given; false when there is none of that name.
bool Invoke(std::string_view object, std::string_view method, const Arguments& arguments = {});

/// An object is registered under that name.
bool IsRegistered(std::string_view name);

/// Every statement of a call text can be read and names a method; for checks over all layouts.
bool Known(std::string_view text);

// What follows turns C++ methods into table entries.

/// A missing argument is nothing, not 0: take a std::optional where that makes a difference.
template <class T>
struct Take {
  static T From(const Argument& argument) {
    if constexpr (std::is_arithmetic_v<T>) {
      if (auto* number = std::get_if<std::int64_t>(&argument)) return static_cast<T>(*number);
      if (auto* flag = std::get_if<bool>(&argument)) return static_cast<T>(*flag);
      return T{};
    } else {
      auto* value = std::get_if<T>(&argument);
      return value ? *value : T{};
    }
  }
};
template <class T>
struct Take<std::optional<T>> {
  static std::optional<T> From(const Argument& argument) {
    if (argument.index() == 0) return {};
    return Take<T>::From(argument);
  }
};
/// A text can hold no function: what is to follow a call is left out.
template <>
struct Take<std::function<void()>> {
  static std::function<void()> From(const Argument&) { return {}; }
};

template <class Function, class... Types>
bool Apply(const Function& function, const Arguments& arguments) {
  return [&]<std::size_t... I>(std::index_sequence<I...>) {
    auto at = [&](std::size_t i) { return i < arguments.size() ? arguments[i] : Argument(); };
    if constexpr (std::is_same_v<decltype(function(Take<Types>::From(at(I))...)), bool>)
      return function(Take<Types>::From(at(I))...);
    else
      return function(Take<Types>::From(at(I))...), true;
  }(std::index_sequence_for<Types...>());
}

template <class Class, class Result, class Owner, class... Types>
Method Describe(const char* name, Result (Owner::*method)(Types...)) {
  return {name, [method](void* object, const Arguments& arguments) {
            auto call = [&](auto&&... values) { return (static_cast<Class*>(object)->*method)(values...); };
            return Apply<decltype(call), std::remove_cvref_t<Types>...>(call, arguments);
          }};
}

template <class Class>
const Table& TableOf() {
  static const Table table = [] {
    Table methods;
    using namespace boost::describe;
    boost::mp11::mp_for_each<describe_members<Class, mod_public | mod_function>>(
        [&](auto member) { methods.push_back(Describe<Class>(member.name, member.pointer)); });
    return methods;
  }();
  return table;
}

/// Registers an object that exists once, such as a manager, under its own name.
template <class Class>
struct Named {
  Named(std::string_view name, Class& object) { Register(name, &object, TableOf<Class>()); }
};

/// Registers a function of its own.
template <class Result, class... Types>
struct Function {
  Function(const char* name, Result (*function)(Types...)) {
    Register("", nullptr, {{name, [function](void*, const Arguments& arguments) {
                              return Apply<decltype(function), std::remove_cvref_t<Types>...>(function, arguments);
                            }}});
  }
};

}  // namespace Calls

/// Inside a class: the methods that call texts may name.
#define CALLS(Class, ...)                                      \
  BOOST_DESCRIBE_CLASS(Class, (), (__VA_ARGS__), (), ())       \
  const Calls::Table& Methods() const { return Calls::TableOf<Class>(); }

/// After an object that exists once and is no window: `CALLABLE(g_GuaJi)`.
#define CALLABLE(object) inline const Calls::Named registered_##object(#object, object)

/// After a function: `CALLABLE_FUNCTION(GLCheckLabelLink)`.
#define CALLABLE_FUNCTION(function) inline const Calls::Function registered_##function(#function, &function)
