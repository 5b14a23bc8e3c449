// Call texts: what a control does is written in its layout, as "CPanelMailBox:OnClickMail()". A text is
// parsed and looked up among the described methods, never evaluated.
//
//   statement;statement            an empty statement is fine
//   CPanelHeroUp:OnClickBreak()    "." and ":" are the same
//   CTrainPanel:OnClickUniting(3, true, "name")
//   OnClickItemCard()              a function of its own
//   CEquipChangePanel.UpdateRow    without brackets: fills a row, see Filler
#pragma once

#include <boost/preprocessor/seq/for_each.hpp>
#include <boost/preprocessor/stringize.hpp>
#include <boost/preprocessor/variadic/to_seq.hpp>
#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "host/object.h"
#include "lib/json.h"

namespace Calls {

using Argument = std::variant<std::monostate, std::int64_t, double, bool, std::string, Ref>;
using Arguments = std::vector<Argument>;

/// A method that can be called by its name. The result says whether a row was filled.
struct Method {
  std::string_view name;
  bool (*run)(void* object, const Arguments& arguments);
};
using Table = std::vector<Method>;

/// Makes an object's described methods known under a name.
void Register(std::string_view name, void* object, Table methods);

void Forget(std::string_view name);

/// What a window's class lacks is called in those of its pages.
void AddPage(std::string_view window, std::string_view page);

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

/// An object is registered under that name.
bool IsRegistered(std::string_view name);

/// Every statement of a call text can be read and names a method; for checks over all layouts.
bool Known(std::string_view text);

// What follows turns C++ methods into table entries. Every window has some, so it is kept quick to compile.

std::int64_t NumberAt(const Arguments& arguments, std::size_t i);  ///< 0 for what is no whole number
double FractionAt(const Arguments& arguments, std::size_t i);
std::string TextAt(const Arguments& arguments, std::size_t i);
Ref RefAt(const Arguments& arguments, std::size_t i);
bool Has(const Arguments& arguments, std::size_t i);

/// A missing argument is nothing, not 0: take a std::optional where that makes a difference. A text can hold
/// no function: what is to follow a call is left out.
template <class T>
T At(const Arguments& arguments, std::size_t i) {
  if constexpr (std::is_floating_point_v<T>) return static_cast<T>(FractionAt(arguments, i));
  else if constexpr (std::is_arithmetic_v<T>) return static_cast<T>(NumberAt(arguments, i));
  else if constexpr (std::is_same_v<T, std::string>) return TextAt(arguments, i);
  else if constexpr (std::is_same_v<T, Ref>) return RefAt(arguments, i);
  else if constexpr (requires(T t) { t.has_value(); })
    return Has(arguments, i) ? T(At<typename T::value_type>(arguments, i)) : T();
  else return T();
}

template <class Class, auto method, class Result, class... Types, std::size_t... I>
bool CallMethod(void* object, const Arguments& arguments, std::index_sequence<I...>) {
  if constexpr (std::is_same_v<Result, bool>)
    return (static_cast<Class*>(object)->*method)(At<std::remove_cvref_t<Types>>(arguments, I)...);
  else return (static_cast<Class*>(object)->*method)(At<std::remove_cvref_t<Types>>(arguments, I)...), true;
}

template <class Class, auto method, class Result, class Owner, class... Types>
Method Describe(const char* name, Result (Owner::*)(Types...)) {
  return {name, [](void* object, const Arguments& arguments) {
            return CallMethod<Class, method, Result, Types...>(object, arguments,
                                                               std::index_sequence_for<Types...>());
          }};
}

/// Registers an object that exists once, such as a manager, under its own name.
struct Named {
  template <class Class>
  Named(std::string_view name, Class& object) {
    Register(name, &object, object.Methods());
  }
};

/// Registers a function of its own.
struct Function {
  template <class Result, class... Types>
  Function(const char* name, Result (*function)(Types...)) {
    Register("", reinterpret_cast<void*>(function), {{name, &Call<Result, Types...>}});
  }

 private:
  template <class Result, class... Types>
  static bool Call(void* function, const Arguments& arguments) {
    return [&]<std::size_t... I>(std::index_sequence<I...>) {
      auto call = reinterpret_cast<Result (*)(Types...)>(function);
      if constexpr (std::is_same_v<Result, bool>)
        return call(At<std::remove_cvref_t<Types>>(arguments, I)...);
      else return call(At<std::remove_cvref_t<Types>>(arguments, I)...), true;
    }
    (std::index_sequence_for<Types...>());
  }
};

}  // namespace Calls

/// Inside a class: the methods that call texts may name.
#define CALLS(Class, ...)                                                                   \
  const Calls::Table& Methods() const {                                                     \
    static const Calls::Table table{                                                        \
        BOOST_PP_SEQ_FOR_EACH(CALLS_METHOD, Class, BOOST_PP_VARIADIC_TO_SEQ(__VA_ARGS__))}; \
    return table;                                                                           \
  }
#define CALLS_METHOD(r, Class, method) \
  Calls::Describe<Class, &Class::method>(BOOST_PP_STRINGIZE(method), &Class::method),

/// After an object that exists once and is no window, in its .cpp: `CALLABLE(g_GuaJi)`.
#define CALLABLE(object) inline const Calls::Named registered_##object(#object, object)

/// After a function: `CALLABLE_FUNCTION(GLCheckLabelLink)`.
#define CALLABLE_FUNCTION(function) inline const Calls::Function registered_##function(#function, &function)
