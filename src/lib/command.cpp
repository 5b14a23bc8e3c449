#include "lib/command.h"

#include <cstdio>
#include <map>

#include "lib/text.h"

namespace {

std::map<std::string, std::function<void(const CommandLine&)>>& Commands() {
  static std::map<std::string, std::function<void(const CommandLine&)>> commands;
  return commands;
}

}  // namespace

std::optional<std::string> CommandLine::getString(std::size_t i) const {
  if (i < words.size()) return words[i];
  std::puts("index out of range!");
  return {};
}

std::optional<double> CommandLine::getNumber(std::size_t i) const {
  std::optional<std::string> word = getString(i);
  return word ? TextNumber(*word) : std::nullopt;
}

std::optional<bool> CommandLine::getBool(std::size_t i) const {
  std::optional<std::string> word = getString(i);
  return word ? std::optional(*word == "true") : std::nullopt;
}

Command::Command(const std::string& name, std::function<void(const CommandLine&)> run) {
  Commands()[name] = std::move(run);
}

bool CommandProcess(std::string_view text) {
  CommandLine line{Split(text, " ")};
  auto command = Commands().find(line.words[0]);
  if (command == Commands().end()) return false;
  command->second(line);
  return true;
}
