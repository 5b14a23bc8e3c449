#include "host/calls.h"

#include <algorithm>
#include <charconv>
#include <unordered_map>

#include "host/scripthelp.h"

namespace Calls {
namespace {

struct Target {
  void* object;
  Table methods;
};

struct Statement {
  std::string object, method;
  Arguments arguments;
};

std::unordered_map<std::string, std::vector<Target>>& Targets() {
  static std::unordered_map<std::string, std::vector<Target>> targets;
  return targets;
}

/// Reads one call text; nothing when it is none.
class Parser {
 public:
  explicit Parser(std::string_view text) : rest(text) {}

  std::optional<std::vector<Statement>> Statements() {
    std::vector<Statement> all;
    while (true) {
      while (Skip(';')) {
      }
      if (rest.empty()) return all;
      Statement statement;
      statement.method = Word();
      if (Skip(':') || Skip('.')) statement.object = std::exchange(statement.method, Word());
      if (statement.method.empty()) return {};
      if (Skip('(') && !ReadArguments(statement.arguments)) return {};
      if (!rest.empty() && !Skip(';')) return {};
      all.push_back(std::move(statement));
    }
  }

 private:
  bool Skip(char c) {
    Blanks();
    if (!rest.starts_with(c)) return false;
    rest.remove_prefix(1);
    Blanks();
    return true;
  }

  void Blanks() {
    while (!rest.empty() && (rest[0] == ' ' || rest[0] == '\n' || rest[0] == '\t')) rest.remove_prefix(1);
  }

  std::string Word() {
    Blanks();
    auto end = std::ranges::find_if_not(rest, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
    std::string word(rest.begin(), end);
    rest.remove_prefix(word.size());
    Blanks();
    return word;
  }

  bool ReadArguments(Arguments& arguments) {
    if (Skip(')')) return true;
    do {
      if (Skip('"')) {
        std::size_t end = rest.find('"');
        if (end == rest.npos) return false;
        arguments.emplace_back(std::string(rest.substr(0, end)));
        rest.remove_prefix(end + 1);
      } else if (std::int64_t number; true) {
        const char* last = rest.data() + rest.size();
        auto [end, error] = std::from_chars(rest.data(), last, number);
        if (error == std::errc()) {
          if (double fraction = 0; end != last && *end == '.') {
            end = std::from_chars(rest.data(), last, fraction, std::chars_format::fixed).ptr;
            arguments.emplace_back(fraction);
          } else {
            arguments.emplace_back(number);
          }
          rest.remove_prefix(end - rest.data());
        } else if (std::string word = Word(); word == "true" || word == "false") {
          arguments.emplace_back(word == "true");
        } else if (word == "nil") {
          arguments.emplace_back();
        } else {
          return false;
        }
      }
    } while (Skip(','));
    return Skip(')');
  }

  std::string_view rest;
};

std::vector<Statement> Parse(std::string_view text) {
  std::optional<std::vector<Statement>> statements = Parser(text).Statements();
  if (!statements) logerror("call text cannot be read: " + std::string(text));
  return statements.value_or(std::vector<Statement>());
}

const Method* FindMethod(std::string_view object, std::string_view name, void*& target) {
  auto found = Targets().find(std::string(object));
  if (found == Targets().end()) return nullptr;
  for (const Target& candidate : found->second)
    for (const Method& method : candidate.methods)
      if (method.name == name) {
        target = candidate.object;
        return &method;
      }
  return nullptr;
}

const Method* MethodOf(const Statement& statement, void*& object) {
  const Method* method = FindMethod(statement.object, statement.method, object);
  if (!method) logerror("no method for call text: " + statement.object + ":" + statement.method);
  return method;
}

const Argument& ArgumentAt(const Arguments& arguments, std::size_t i) {
  static const Argument none;
  return i < arguments.size() ? arguments[i] : none;
}

}  // namespace

std::int64_t NumberAt(const Arguments& arguments, std::size_t i) {
  const Argument& argument = ArgumentAt(arguments, i);
  if (auto* flag = std::get_if<bool>(&argument)) return *flag;
  auto* number = std::get_if<std::int64_t>(&argument);
  return number ? *number : 0;
}

double FractionAt(const Arguments& arguments, std::size_t i) {
  auto* fraction = std::get_if<double>(&ArgumentAt(arguments, i));
  return fraction ? *fraction : double(NumberAt(arguments, i));
}

std::string TextAt(const Arguments& arguments, std::size_t i) {
  auto* text = std::get_if<std::string>(&ArgumentAt(arguments, i));
  return text ? *text : "";
}

Ref RefAt(const Arguments& arguments, std::size_t i) {
  auto* ref = std::get_if<Ref>(&ArgumentAt(arguments, i));
  return ref ? *ref : Ref();
}

bool Has(const Arguments& arguments, std::size_t i) { return ArgumentAt(arguments, i).index() != 0; }

void Register(std::string_view name, void* object, Table methods) {
  Targets()[std::string(name)].push_back({object, std::move(methods)});
}

void Forget(std::string_view name) { Targets().erase(std::string(name)); }

void AddPage(std::string_view window, std::string_view page) {
  auto& all = Targets()[std::string(window)];
  for (const Target& target : Targets()[std::string(page)])
    if (std::ranges::find(all, target.object, &Target::object) == all.end()) all.push_back(target);
}

void Run(std::string_view text, Ref source) {
  if (text.empty()) return;
  ScriptHelp::OnBehalfOf event(source);
  for (const Statement& statement : Parse(text)) {
    void* object = nullptr;
    if (const Method* method = MethodOf(statement, object)) method->run(object, statement.arguments);
  }
}

Filler::Filler(std::string_view text, Ref list) : list(list) {
  std::vector<Statement> statements = Parse(text);
  if (statements.empty()) return;
  method = MethodOf(statements[0], object);
  arguments = std::move(statements[0].arguments);
  arguments.resize(arguments.size() + 2);
}

bool Filler::operator()(int index, Ref row) {
  if (!method) return false;
  ScriptHelp::OnBehalfOf event(list);
  arguments.end()[-2] = std::int64_t(index);
  arguments.end()[-1] = row;
  return method->run(object, arguments);
}

bool IsRegistered(std::string_view name) { return Targets().contains(std::string(name)); }

bool Known(std::string_view text) {
  void* object = nullptr;
  auto statements = Parser(text).Statements();
  return statements && std::ranges::all_of(*statements, [&](const Statement& statement) {
           return FindMethod(statement.object, statement.method, object) != nullptr;
         });
}

}  // namespace Calls
