// Plays: a file that plays the client from outside, in virtual time. It is the format of tests, the script of
// the demo and the stand-in server in one. One statement a line, as docs/plays.md tells.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "host/calls.h"
#include "host/client.h"
#include "lib/json.h"

/// How a play names a control: "BagPanel/Rows/3/Name".
std::string WayTo(Ref control);

class Play {
 public:
  Play();
  ~Play();
  Play(const Play&) = delete;

  /// Carries out a file. Returns "" or the first thing that did not hold: file, line, expected, found.
  std::string Run(const std::string& path);
  /// Answers what the client has sent meanwhile; for a view that goes on where the file ends.
  void Settle();

  /// What the demo's menu offers: see `menu`.
  bool FillMenu(int index, Ref row);
  void PickMenu();
  /// For layouts of a play that want to tell what happened: `called Note "…"`.
  void Note(std::string text);
  CALLS(Play, FillMenu, PickMenu, Note)

  /// It ends where something doesn't hold.
  bool isStrict = true;
  /// Changes server messages on their way, to see what the client makes of broken ones.
  std::function<std::string(const std::string&)> damage;
  /// Runs before each line of the played files: it is told where that stands, and what it says.
  std::function<void(const std::string& place, const std::string& line)> between;

 private:
  struct Line {
    std::string file;
    int number;
    std::string text;
    std::vector<Line> body;
  };
  struct Answer {
    JsonValue request;
    std::vector<Line> lines;
  };
  struct Words;
  struct Statement;
  static const std::vector<Statement>& Statements();

  std::vector<Line> Read(const std::string& path);
  void RunFile(const std::string& path);
  void RunLine(const Line& line);
  std::string Fill(std::string text, Json request) const;

  void OnRequest(std::string_view text);
  static std::string PlaceOf(const Line& line);
  void CollectErrors();

  const Line* current = nullptr;
  std::vector<Answer> answers;                              // `on`: what the server does
  std::deque<std::pair<std::vector<Line>, JsonValue>> due;  // lines that a request has called for
  std::deque<JsonValue> requests;                           // not yet looked at
  std::deque<std::function<void(std::string_view)>> fetches;
  std::vector<std::pair<std::string, std::string>> variables{{"GUIDES", AllGuides()}};
  std::vector<std::pair<std::string, std::vector<Line>>> menu;
  std::vector<std::pair<std::string, std::string>> errors;  // place and error line that no `log` has expected
};
