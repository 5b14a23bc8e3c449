// Commands that a developer types as a line: the first word names one, the others are for it.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The words of a line, counted from 0, which is the command's name. A missing one is told on the standard
/// output.
struct CommandLine {
  std::vector<std::string> words;

  std::optional<std::string> getString(std::size_t i) const;
  std::optional<double> getNumber(std::size_t i) const;  ///< nothing also when it is no number
  std::optional<bool> getBool(std::size_t i) const;      ///< "true", and false for any other word
};

/// A command known by its name; the last one of a name counts.
struct Command {
  Command(const std::string& name, std::function<void(const CommandLine&)> run);
};

/// Runs the command that a line names; false when there is none.
bool CommandProcess(std::string_view line);
