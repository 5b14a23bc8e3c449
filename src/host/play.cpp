/*
 * Runs plays: text files whose statements set up the game, drive its interface, stand in for the
 * server and say what must hold. RunFile reads a file, fills in stored values and gives each line
 * to RunLine, which finds the statement by its first word. Settle then delivers messages and runs
 * the answers that requests have queued, until none is due. A check that does not hold throws a
 * Failure, which Run turns into text. Logged error lines gather beside this: `log` takes out those
 * that are expected, and one that is left over fails the play.
 */
#include "host/play.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <sstream>

#include "host/calls.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "host/touch.h"
#include "host/unit.h"
#include "lib/clock.h"
#include "lib/file.h"
#include "lib/text.h"

namespace {

// The longest step of time, in seconds, that `wait` takes at once.
constexpr double kFrame = 0.05;

/// What makes a play fail.
struct Failure {
  std::string text;
};

// Failure has no standard exception as its base, so only a handler that names it, as in RunLine
// and Run, gets its text.
[[noreturn]] void Fail(const std::string& text) { throw Failure{text}; }

void Expect(const std::string& what, const std::string& expected, const std::string& found) {
  if (expected != found) Fail(what + ": expected \"" + expected + "\", found \"" + found + "\"");
}

void ExpectThat(const std::string& what, bool holds, const std::string& expected, const std::string& found) {
  if (!holds) Fail("expected " + what + " " + expected + ", found it " + found);
}

// For calls that return "" when they have succeeded and a reason when they have not.
void Carried(const std::string& reason) {
  if (!reason.empty()) Fail(reason);
}

/// `found` has all keys and values of `expected`; it may have others.
bool Holds(Json found, Json expected) {
  if (expected.IsObject()) {
    // An empty expected object holds for whatever was found, even for null or a number. Otherwise
    // the found value must be an object too.
    bool all = found.IsObject() || expected.Size() == 0;
    // Once `all` is false nothing more is looked up, so `found` is not indexed when it is no
    // object.
    expected.ForEach([&](std::string_view key, Json value) { all = all && Holds(found[key], value); });
    return all;
  }
  if (expected.IsList()) {
    // Unlike objects, lists may not have extras: [1,2] does not hold for [1,2,3]. The elements
    // themselves are compared loosely again.
    if (found.Size() != expected.Size()) return false;
    for (std::size_t i = 0; i < expected.Size(); ++i)
      if (!Holds(found[i], expected[i])) return false;
    return true;
  }
  // Plain values are compared as written JSON, so the number 1 and the text "1" differ.
  return found.Dump() == expected.Dump();
}

/// The way to a control: "BagPanel:1/0/2:3".
Ref Control(const std::string& way) {
  // A colon is followed by a place in `controls`, a slash by a path for FindPath that runs up to
  // the next colon. "BagPanel:1/0/2:3" is thus the window BagPanel, its controls[1], the path
  // "0/2" from there, and controls[3] of what that finds.
  std::size_t end = way.find_first_of(":/");
  Ref at = UIUtility::GetPanelSceneObject(way.substr(0, end));
  if (!at) Fail("window " + way.substr(0, end) + " is not open");
  // Comes before the walk, so that the way is followed through the window as this call leaves it.
  DrawNews(at);
  while (end < way.size()) {
    std::size_t begin = end + 1;
    bool isPosition = way[end] == ':';
    end = std::min(way.find_first_of(isPosition ? ":/" : ":", begin), way.size());
    std::string part = way.substr(begin, end - begin);
    auto place = static_cast<std::size_t>(GLToNumber(part));
    // A position past the end gives an empty handle, which the next line reports together with the
    // part of the way walked so far.
    at = !isPosition ? FindPath(at, part) : place < at->controls.size() ? at->controls[place] : Ref();
    if (!at) Fail("nothing at " + way.substr(0, end));
  }
  return at;
}

/// All rows that a list has to show.
int CountRows(Ref list) {
  // What is no list has no filler to ask; its active children count as its rows.
  if (list->kind != Kind::List) {
    return static_cast<int>(std::ranges::count_if(list->children, [](Ref child) { return child->active; }));
  }
  // The filler is asked with a spare row, index by index, until it says no, so rows that are not
  // on the screen count as well. The limit ends the loop for a filler that never says no.
  Ref row = Instantiate(list->row, list);
  int count = 0;
  Calls::Filler fill(list->call, list);
  while (count < 100'000 && fill(count, row)) ++count;
  Destroy(row);
  list->Refresh();
  return count;
}

// Searches depth first and returns the first match, active or not, as the caller wants to tell
// "off" from missing. An empty handle comes back as it is, so a closed window has no dot.
Ref Dot(Ref object, const std::string& kind) {
  if (!object || object->dot == kind) return object;
  for (Ref child : object->children)
    if (Ref dot = Dot(child, kind)) return dot;
  return {};
}

double UnixTime(const std::string& text) {
  std::tm calendar{};
  if (!strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &calendar)) Fail("no date and time: " + text);
  // The text is a time of day at UTC+8, while timegm takes it for UTC; hence the eight hours less.
  // "1970-01-01 08:00:00" gives 0.
  return static_cast<double>(timegm(&calendar)) - 8 * 3600;
}

}  // namespace

// Goes up to the root and puts the names together on the way back. A list's row is named by its
// data index, so that the way tells which entry is meant and not which row object shows it.
std::string WayTo(Ref control) {
  if (!control->parent) return control->name;
  const bool isCell = control->dataIndex >= 0 && control->parent->kind == Kind::List;
  return WayTo(control->parent) + "/" + (isCell ? std::to_string(control->dataIndex) : control->name);
}

/// The words after a statement's name: plain, quoted or JSON.
struct Play::Words {
  struct Word {
    std::string text;
    char kind;  // 'w' plain, 't' quoted, 'j' JSON
  };
  std::vector<Word> words;

  explicit Words(std::string_view rest) {
    while (true) {
      std::size_t begin = rest.find_first_not_of(" \t");
      // A # starts a comment only where a word would begin; within a word, as in a#b, it belongs
      // to the word.
      if (begin == rest.npos || rest[begin] == '#') return;
      rest.remove_prefix(begin);
      std::size_t end;
      if (rest[0] == '"') {
        // A backslash moves `end` one further, so an escaped quote does not end the text. The
        // quotes stay in what is parsed, and the JSON parser resolves the escapes. Without a
        // closing quote the parser refuses the rest, which is then reported.
        for (end = 1; end < rest.size() && rest[end] != '"'; ++end) end += rest[end] == '\\';
        ++end;
        std::optional<JsonValue> text = ParseJson(rest.substr(0, end));
        if (!text) Fail("a quoted text does not end");
        words.push_back({Json(*text).Text(), 't'});
      } else if (rest[0] == '{' || rest[0] == '[') {
        end = EndOfJson(rest);
        words.push_back({std::string(rest.substr(0, end)), 'j'});
      } else {
        // A plain word ends at a space, but a bracket carries it on to the next closing one, so
        // "@KEY(a, b)" stays one word. If none closes, the word takes the rest of the line.
        for (end = 0; end < rest.size() && rest[end] != ' '; ++end)
          if (rest[end] == '(') end = std::min(rest.find(')', end), rest.size() - 1);
        words.push_back({std::string(rest.substr(0, end)), 'w'});
      }
      rest.remove_prefix(std::min(end, rest.size()));
    }
  }

  // Finds the length of the JSON at the start of the text. Both kinds of brackets share one depth,
  // and those within quotes are passed over: {"a":"}"} gives 9. Whether the kinds match is left to
  // the parser.
  static std::size_t EndOfJson(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
      if (quoted) {
        if (text[i] == '\\') ++i;
        else quoted = text[i] != '"';
      } else if (text[i] == '"') {
        quoted = true;
      } else if (text[i] == '{' || text[i] == '[') {
        ++depth;
      } else if ((text[i] == '}' || text[i] == ']') && --depth == 0) {
        return i + 1;
      }
    }
    Fail("a bracket does not close");
  }

  std::size_t Size() const { return words.size(); }

  // Statements read their words through this without counting them first; a missing one fails the
  // line. Reading `words` directly has no such check, so it must come after an access through here
  // or a look at Size.
  const std::string& operator[](std::size_t i) const {
    if (i >= words.size()) Fail("something is missing at the end of the line");
    return words[i].text;
  }

  double Number(std::size_t i) const {
    std::optional<double> number = TextNumber((*this)[i]);
    if (!number) Fail("\"" + words[i].text + "\" is no number");
    return *number;
  }

  /// A text, or the interface text that "@KEY(values)" stands for.
  std::string TextAt(std::size_t i) const {
    const std::string& text = (*this)[i];
    // Only a plain word is looked up. In quotes, a text that begins with @ stands for itself.
    if (words[i].kind != 'w' || !text.starts_with('@')) return text;
    std::size_t bracket = text.find('(');
    std::vector<Value> values;
    // For @HP(3,"Tom") the bracket is at 3 and the size is 12, so the 7 characters 3,"Tom" are
    // split at the comma and Tom loses its quotes. The key is what lies between @ and the bracket.
    // Empty brackets give no values.
    if (bracket != text.npos && text.size() > bracket + 2)
      for (const std::string& value : Split(text.substr(bracket + 1, text.size() - bracket - 2), ","))
        values.emplace_back(value.starts_with('"') ? value.substr(1, value.size() - 2) : value);
    return InterfaceText(text.substr(1, bracket == text.npos ? bracket : bracket - 1), values);
  }

  JsonValue JsonAt(std::size_t i) const {
    const std::string& text = (*this)[i];
    // A quoted word has already been unescaped and is the JSON text itself; parsing it again would
    // fail or change it. Plain words such as 12 or true are parsed.
    if (words[i].kind == 't') return JsonValue(text);
    std::string reason;
    std::optional<JsonValue> value = ParseJson(text, &reason);
    if (!value) Fail("no JSON: " + reason);
    return *value;
  }
};

/// What a line can begin with.
struct Play::Statement {
  // The function is a bare pointer, so the lambdas in the table can capture nothing. What they
  // need comes in through the play and the words.
  std::string_view name;
  void (*run)(Play& play, const Words& words);
};

// The table is built at the first call and shared by all plays. Its groups are only for reading:
// RunLine accepts any statement at any point.
const std::vector<Play::Statement>& Play::Statements() {
  // Static, because the lambda of `host` cannot capture it. Names not listed here become the text
  // of a call: the words Foo 3 "x" are run as Foo(3,"x"), with the quotes put back around quoted
  // words.
  static const auto hostCall = [](const Words& w) {
    auto text = [&](std::size_t i) { return i < w.Size() ? w[i] : std::string(); };
    if (w[0] == "OnLogout") OnLogout();
    else if (w[0] == "SendReLogin") SendReLogin();
    else if (w[0] == "OnApplicationFocus") OnApplicationFocus(text(1) != "false");
    else if (w[0] == "OnEnterScene") Scene::Enter(static_cast<int>(w.Number(1)));
    else if (w[0] == "OnClickLoginServer") OnClickLoginServer();
    else if (w[0] == "OnBindAccount") OnBindAccount(w[1], w[2]);
    else if (w[0] == "Back") PanelStack::Back();
    else
      Calls::Run(w[0] + "(" + [&] {
        std::string list;
        for (std::size_t i = 1; i < w.Size(); ++i)
          list += (i > 1 ? "," : "") + (w.words[i].kind == 't' ? "\"" + w[i] + "\"" : w[i]);
        return list;
      }() + ")");
  };

  static const std::vector<Statement> all = {
      // Before.
      {"config", [](Play&, const Words& w) { ScriptHelp::SetConfig(w[0], w[1]); }},
      {"prefer", [](Play&, const Words& w) { ScriptHelp::SetPreference(w[0], w[1]); }},
      {"setting",
       [](Play&, const Words& w) {
         JsonValue value = w.JsonAt(1);
         Carried(SetSetting(w[0], value));
       }},
      {"row",
       [](Play&, const Words& w) {
         JsonValue columns = w.JsonAt(1);
         Carried(SetTemplateRow(w[0], columns));
       }},
      {"layout",
       [](Play& play, const Words& w) {
         // The layout is the indented block below the statement, joined without line breaks.
         // RunFile fills in $ names on the statement's own line only, so a $ in the block stays as
         // it is.
         std::string text, reason;
         for (const Line& line : play.current->body) text += line.text;
         std::optional<JsonValue> file = ParseJson(text, &reason);
         Carried(file ? Layouts::Put(w[0], *file) : "no JSON: " + reason);
       }},
      {"clock", [](Play&, const Words& w) { ScriptHelp::SetDeviceTime(UnixTime(w[0])); }},
      {"seed", [](Play&, const Words& w) { ScriptHelp::Seed(static_cast<std::uint64_t>(w.Number(0))); }},
      {"chances",
       [](Play&, const Words& w) {
         JsonValue list = w.JsonAt(0);
         auto results = Json(list).As<std::vector<double>>();
         ScriptHelp::SetChances({results.begin(), results.end()});
       }},
      {"missing", [](Play&, const Words& w) { ScriptHelp::SetMissing(w[0]); }},
      {"play",
       [](Play& play, const Words& w) {
         // Paths count from the folder of the file that is playing. This must be worked out before
         // any file runs, since RunFile leaves `current` null.
         std::filesystem::path path = std::filesystem::path(play.current->file).parent_path() / w[0];
         if (!std::filesystem::is_directory(path)) return play.RunFile(path);
         std::vector<std::string> files;
         for (const auto& entry : std::filesystem::directory_iterator(path)) files.push_back(entry.path());
         // A directory is listed in no particular order; sorting makes each run the same.
         std::ranges::sort(files);
         for (const std::string& file : files) play.RunFile(file);
       }},
      // During.
      {"login", [](Play&, const Words& w) { OnLoginBegin(w[0], w[1], w[2]); }},
      {"host", [](Play&, const Words& w) { hostCall(w); }},
      {"server",
       [](Play& play, const Words& w) {
         // Quoted text goes out as it is, so a play can send something that is no JSON. Anything
         // else must parse and is written anew.
         std::string text = w[0];
         if (w.words[0].kind != 't') text = Dump(w.JsonAt(0));
         ScriptHelp::Receive(play.damage ? play.damage(text) : text);
       }},
      {"fetched",
       [](Play& play, const Words& w) {
         if (play.fetches.empty()) Fail("no page is waited for");
         // Taken out of the queue before it is called, because the answer may ask for a further
         // page and so add to the same queue.
         auto answer = std::move(play.fetches.front());
         play.fetches.pop_front();
         answer(play.damage ? play.damage(w[0]) : w[0]);
       }},
      {"on",
       [](Play& play, const Words& w) {
         play.answers.push_back({w.JsonAt(0), play.current->body});
       }},
      {"menu", [](Play& play, const Words& w) { play.menu.emplace_back(w[0], play.current->body); }},
      {"let",
       [](Play& play, const Words& w) {
         double value = 0;
         char sign = '+';
         // With more than two words this is a sum worked from left to right: "let n 5 + 3 - 2"
         // goes 5, 8, 6. Every sign but a minus adds.
         for (std::size_t i = 1; w.Size() > 2 && i < w.Size(); i += 2) {
           value = sign == '-' ? value - w.Number(i) : value + w.Number(i);
           if (i + 1 < w.Size()) sign = w[i + 1][0];
         }
         auto known = std::ranges::find(play.variables, w[0], [](auto& variable) { return variable.first; });
         if (known == play.variables.end()) known = play.variables.insert(known, {w[0], ""});
         // A single quoted value is stored with its quotes, so that $name can stand in JSON as a
         // text. Other single values are stored as written.
         known->second =
             w.Size() == 2 ? (w.words[1].kind == 't' ? Dump(w.JsonAt(1)) : w[1]) : NumberText(value);
       }},
      {"tap",
       [](Play&, const Words& w) {
         if (w.Size() < 2) return Carried(Touch::Do({Control(w[0])}));
         if (w[1] != "outside") Fail("a tap is on a control or outside of a window");
         Carried(Touch::TapOutside(Control(w[0])));
       }},
      {"refused",
       [](Play&, const Words& w) {
         // The other way round from `tap`: a reason is what is wanted, and an empty text means
         // that the tap went through.
         if (Touch::Tap(Control(w[0])).empty()) Fail("expected the tap refused, " + w[0] + " took it");
       }},
      {"toggle", [](Play&, const Words& w) { Carried(Touch::Do({Control(w[0])})); }},
      {"press", [](Play&, const Words& w) { Carried(Touch::Do({.control = Control(w[0]), .stays = true})); }},
      {"release",
       [](Play&, const Words&) {
         if (!Touch::touched) Fail("nothing is pressed");
         Touch::Lift();
       }},
      {"drag",
       [](Play&, const Words& w) {
         Touch::Gesture drag{Control(w[0])};
         // Two numbers say how far to drag; otherwise each further word is a control to drag over.
         // Once `by` is set, the loop below does nothing.
         if (TextNumber(w[1])) drag.by = {w.Number(1), w.Number(2)};
         for (std::size_t i = 1; !drag.by && i < w.Size(); ++i) drag.over.push_back(Control(w[i]));
         Carried(Touch::Do(drag));
       }},
      {"slide",
       [](Play&, const Words& w) { Carried(Touch::Do({.control = Control(w[0]), .value = w.Number(1)})); }},
      {"choose",
       [](Play&, const Words& w) {
         Ref choice = Control(w[0]);
         const std::string wanted = w.TextAt(1);
         if (!std::ranges::count(choice->options, wanted)) Fail(w[0] + " has no such text");
         // Taps until the wanted text shows, at most once for each option, so a control that never
         // gets there cannot keep the play in this loop.
         for (std::size_t taps = choice->options.size(); taps > 0 && choice->Chosen() != wanted; --taps)
           Carried(Touch::Do({choice}));
       }},
      {"type", [](Play&, const Words& w) { Carried(Touch::Do({.control = Control(w[0]), .text = w[1]})); }},
      {"answer",
       [](Play&, const Words& w) {
         using namespace MessageBoxPanel;
         if (dialogs.empty()) Fail("no dialog is shown");
         // Returns straight after the answer, since that may remove the dialog whose buttons are
         // being gone through.
         for (MessageBoxResultTypes button : dialogs.back().buttons)
           if (NameOfButton(button) == w[0]) return void(MessageBoxPanel::Answer(button));
         Fail("the dialog has no button " + w[0]);
       }},
      {"scene", [](Play&, const Words& w) { Scene::LoadScene(int(w.Number(0)), [] {}); }},
      {"stand",
       [](Play&, const Words& w) {
         Ref root = NewObject("unit" + w[0], Scene::Root());
         root->slot = int(w.Number(0));
         AddScriptUnit(root).avatar = w[1];
         // The handle is copied into the callback, as the model may arrive after this statement
         // has ended.
         ScriptHelp::LoadAvatar(std::int64_t(w.Number(1)), [=](Ref model) { Attach(model, root); });
         Ref points = Scene::Find("mainstage");
         // Slots 1 to 6 stand at points 0 to 5 and slots from 7 on at points from 9 on: slot 3
         // takes point 2, slot 7 takes point 9.
         int point = root->slot < 7 ? root->slot - 1 : root->slot + 2;
         if (!points) Fail("no scene has places for units");
         Scene::SetWorldPosition(root, WorldPosition(points[point]));
         Scene::SetWorldRotation(root, Scene::WorldRotation(points[point]));
       }},
      {"cast",
       [](Play&, const Words& w) {
         Ref unit = Scene::Unit(int(w.Number(0)));
         if (!unit) Fail("no unit in slot " + w[0]);
         GetScriptUnit(unit).CallSpell(w[1], w.Size() > 2 ? int(w.Number(2)) : 0);
       }},
      {"call", [](Play&, const Words& w) { Calls::Run(w[0]); }},
      {"show", [](Play&, const Words& w) { UIUtility::ShowPanel(w[0]); }},
      {"hide", [](Play&, const Words& w) { UIUtility::HidePanel(w[0]); }},
      {"hole", [](Play&, const Words& w) { Control(w[0])->holes = {Control(w[1])}; }},
      {"wait",
       [](Play& play, const Words& w) {
         // Time passes in frames, the last one shorter: 0.12 is stepped as 0.05, 0.05 and 0.02.
         // Requests are answered after each frame, not only at the end. The small bound keeps a
         // rounding rest from becoming a frame of its own.
         for (double left = w.Number(0); left > 1e-9; left -= kFrame) {
           ScriptHelp::Step(std::min(left, kFrame));
           play.Settle();
         }
       }},
      // Must hold.
      {"sent",
       [](Play& play, const Words& w) {
         if (w[0] == "nothing") {
           if (!play.requests.empty()) Fail("expected no request, found " + Dump(play.requests.front()));
           return;
         }
         JsonValue expected = w.JsonAt(0);
         if (play.requests.empty()) Fail("expected request " + w[0] + ", found none");
         // Requests are checked in the order in which they were sent. The oldest is used up even
         // when it does not match, while "sent nothing" leaves the queue alone.
         JsonValue found = std::move(play.requests.front());
         play.requests.pop_front();
         if (!Holds(found, expected)) Fail("expected request " + w[0] + ", found " + Dump(found));
       }},
      {"open",
       [](Play&, const Words& w) {
         if (!UIUtility::GetPanelSceneObject(w[0])) Fail("expected " + w[0] + " open, found it closed");
       }},
      {"closed",
       [](Play&, const Words& w) {
         if (UIUtility::GetPanelSceneObject(w[0])) Fail("expected " + w[0] + " closed, found it open");
       }},
      {"hidden",
       [](Play&, const Words& w) {
         if (!UIUtility::GetPanelSceneObject(w[0])) Fail("expected " + w[0] + " hidden, found it closed");
         if (UIUtility::IsPanelShowing(w[0])) Fail("expected " + w[0] + " hidden, found it visible");
       }},
      {"text",
       [](Play&, const Words& w) {
         Ref control = Control(w[0]);
         std::string_view shown = control->kind == Kind::Choice ? control->Chosen() : control->text;
         Expect("text of " + w[0], w.TextAt(1), std::string(shown));
       }},
      {"sprite",
       [](Play&, const Words& w) { Expect("sprite of " + w[0], w.TextAt(1), Control(w[0])->sprite); }},
      {"color",
       [](Play&, const Words& w) {
         // The channels go from 0..1 to two lower-case hex digits each, without alpha: (1, 0.2, 0)
         // is ff3300.
         glm::ivec3 parts = glm::round(glm::vec3(Control(w[0])->color) * 255.f);
         char found[32];
         std::snprintf(found, sizeof found, "%02x%02x%02x", parts.x, parts.y, parts.z);
         Expect("color of " + w[0], w.TextAt(1), found);
       }},
      {"texture",
       [](Play&, const Words& w) { Expect("texture of " + w[0], w.TextAt(1), Control(w[0])->texture); }},
      {"value",
       [](Play&, const Words& w) {
         double value = Control(w[0])->value;
         // Beyond the tolerance the written forms are still compared, so a value that prints just
         // as the play has it passes too.
         if (std::abs(value - w.Number(1)) > 1e-6) Expect("value of " + w[0], w[1], NumberText(value));
       }},
      {"rows",
       [](Play&, const Words& w) {
         Expect("rows of " + w[0], w[1], std::to_string(CountRows(Control(w[0]))));
       }},
      {"visible",
       [](Play&, const Words& w) { ExpectThat(w[0], Control(w[0])->IsActive(), "visible", "hidden"); }},
      {"invisible",
       [](Play&, const Words& w) { ExpectThat(w[0], !Control(w[0])->IsActive(), "hidden", "visible"); }},
      {"enabled",
       [](Play&, const Words& w) { ExpectThat(w[0], Control(w[0])->enabled, "enabled", "disabled"); }},
      {"disabled",
       [](Play&, const Words& w) { ExpectThat(w[0], !Control(w[0])->enabled, "disabled", "enabled"); }},
      {"checked", [](Play&, const Words& w) { ExpectThat(w[0], Control(w[0])->on, "on", "off"); }},
      {"unchecked", [](Play&, const Words& w) { ExpectThat(w[0], !Control(w[0])->on, "off", "on"); }},
      {"toast",
       [](Play&, const Words& w) {
         auto& toasts = MessageBoxPanel::unseen;
         std::string found = toasts.empty() ? "nothing" : toasts.front();
         // A toast is used up whether it matches or not, so the next `toast` looks at the one
         // after it. "nothing" checks that none is left.
         if (!toasts.empty()) toasts.pop_front();
         Expect("toast", w.TextAt(0), found);
       }},
      {"dialog",
       [](Play&, const Words& w) {
         // Looks only at the dialog in front and leaves it open; `answer` is what presses its
         // buttons.
         auto& dialogs = MessageBoxPanel::dialogs;
         Expect("dialog", w.TextAt(0), dialogs.empty() ? "nothing" : dialogs.back().text);
       }},
      {"log",
       [](Play& play, const Words& w) {
         // Fetches what has been logged since the last collection, so that it can be found here
         // too. One `log` accounts for one line, the first that contains the part; the same error
         // twice needs two.
         play.CollectErrors();
         std::string part = w.TextAt(0);
         auto line = std::ranges::find_if(play.errors,
                                          [&](auto& error) { return error.second.find(part) != part.npos; });
         if (line == play.errors.end()) Fail("expected an error line with \"" + part + "\", found none");
         play.errors.erase(line);
       }},
      {"dot",
       [](Play&, const Words& w) {
         Ref dot = Dot(UIUtility::GetPanelSceneObject(w[0]), w[1]);
         if (!dot) Fail(w[0] + " has no red dot " + w[1]);
         Expect("red dot " + w[1] + " of " + w[0], w[2], dot->active ? "on" : "off");
       }},
      {"called",
       [](Play&, const Words& w) {
         auto& calls = ScriptHelp::recorded;
         std::string others;
         for (auto call = calls.begin(); call != calls.end(); ++call) {
           bool same = call->name == w[0];
           for (std::size_t i = 1; i < w.Size(); ++i)
             same = same && i <= call->arguments.size() && call->arguments[i - 1] == w.TextAt(i);
           // A call that is found is used up, so a second `called` needs a second call. The erased
           // iterator must not be moved on, hence the return.
           if (same) return void(calls.erase(call));
           if (call->name == w[0]) {
             others += "\n    " + call->name;
             for (const std::string& argument : call->arguments) others += " \"" + argument + "\"";
           }
         }
         Fail("expected a call of " + w[0] + " with these arguments, found " +
              (others.empty() ? "none" : others));
       }},
      {"unit",
       [](Play&, const Words& w) {
         Ref unit = Scene::Unit(static_cast<int>(w.Number(0)));
         if (!unit) Fail("no unit in slot " + w[0]);
         if (w[1] == "state") return Expect("state of unit " + w[0], w.TextAt(2), unit->animation);
         if (w[1] == "says") {
           Ref talk = FindChild(unit, "TalkText");
           return Expect("what unit " + w[0] + " says", w.TextAt(2),
                         talk && talk->IsActive() ? talk->text : "nothing");
         }
         if (w[1] != "floating")
           Fail("a unit has a state, says something and has floating texts, no " + w[1]);
         std::string found = unit->unseen.empty() ? "nothing" : unit->unseen.front();
         if (!unit->unseen.empty()) unit->unseen.erase(unit->unseen.begin());
         Expect("text over unit " + w[0], w.TextAt(2), found);
       }},
  };
  return all;
}

// Fills one row of the menu list; false for an index past the last entry tells the list where it
// ends.
bool Play::FillMenu(int index, Ref row) {
  if (index >= static_cast<int>(menu.size())) return false;
  row[0]->text = menu[index].first;
  return true;
}

// The entry's lines are only queued here, and Settle runs them later. They answer no request, so
// their $ names come from `let` alone. A negative row index becomes huge in the cast and fails the
// check below.
void Play::PickMenu() {
  auto index = static_cast<std::size_t>(ScriptHelp::LastCtrl->RowIndex());
  if (index < menu.size()) due.emplace_back(menu[index].second, JsonValue());
}

void Play::Note(std::string text) { ScriptHelp::Record("Note", text); }

// The hooks hold `this` and there is one of each, so a second play alive at the same time would
// take them from the first.
Play::Play() {
  Calls::Register("Play", this, Methods());
  ScriptHelp::onRequest = [this](std::string_view text) { OnRequest(text); };
  ScriptHelp::onFetch = [this](std::string_view address, std::function<void(std::string_view)> answer) {
    // The answer is kept for `fetched`, and the fetch is also noted as a request {"fetch":
    // address}, so `sent` and `on` see it like any other.
    fetches.push_back(std::move(answer));
    OnRequest(Dump({{"fetch", address}}));
  };
}

// The hooks point to this play and must not outlive it.
Play::~Play() {
  Calls::Forget("Play");
  ScriptHelp::onRequest = {};
  ScriptHelp::onFetch = {};
}

void Play::OnRequest(std::string_view text) {
  // What is no JSON becomes null and is still recorded, so `sent` can find it.
  JsonValue request = ParseJson(text).value_or(JsonValue());
  // Every `on` that matches is queued, not just the first. The lines do not run here, because the
  // request comes from the middle of the game's own work; Settle runs them in the order of the
  // queue.
  for (const Answer& answer : answers)
    if (Holds(request, answer.request)) due.emplace_back(answer.lines, request);
  requests.push_back(std::move(request));
  if (requests.size() > 10'000) requests.pop_front();  // nobody looks at them in ./play
}

void Play::Settle() {
  // Each round delivers messages and then runs one answer, so what one answer sends has arrived
  // before the next begins. The limit stops answers that keep causing new requests.
  for (int round = 0; round < 10'000; ++round) {
    ScriptHelp::DeliverMessages();
    if (due.empty()) return;
    auto [lines, request] = std::move(due.front());
    // Removed before its lines run, since these may queue further answers.
    due.pop_front();
    for (Line line : lines) {
      line.text = Fill(line.text, request);
      for (Line& inner : line.body) inner.text = Fill(inner.text, request);
      RunLine(line);
    }
  }
  Fail("the server's answers ask for ever new requests");
}

/// "$id" is the value of that key in the request that is answered, or what `let` has stored.
std::string Play::Fill(std::string text, Json request) const {
  for (std::size_t at = 0; (at = text.find('$', at)) != text.npos;) {
    std::size_t end = at + 1;
    while (end < text.size() && (std::isalnum(static_cast<unsigned char>(text[end])) || text[end] == '_'))
      ++end;
    std::string name = text.substr(at + 1, end - at - 1);
    auto variable = std::ranges::find(variables, name, [](auto& known) { return known.first; });
    // The request goes before `let`, and an unknown name becomes null. Values are put in as JSON:
    // with "Tom" under name, $name becomes "Tom" with its quotes.
    std::string value = request[name]                 ? request[name].Dump()
                        : variable != variables.end() ? variable->second
                                                      : "null";
    text.replace(at, end - at, value);
    // Goes on behind the value, so a $ within it is not filled in again.
    at += value.size();
  }
  return text;
}

std::string Play::PlaceOf(const Line& line) { return line.file + ":" + std::to_string(line.number); }

// Moves the error lines out of the log and marks each with the line now running, so it has to be
// called before `current` changes. Lines of other levels are dropped.
void Play::CollectErrors() {
  for (auto& line : ScriptHelp::logLines)
    if (line.level == 'e') errors.emplace_back(current ? PlaceOf(*current) : "", line.text);
  ScriptHelp::logLines.clear();
}

std::vector<Play::Line> Play::Read(const std::string& path) {
  std::optional<std::string> text = ReadFile(path);
  if (!text) Fail("cannot read " + path);
  std::vector<Line> lines;
  std::istringstream in(*text);
  int number = 0;
  for (std::string line; std::getline(in, line);) {
    // Counted before empty lines and comments are skipped, so that the places reported match the
    // file.
    ++number;
    std::size_t begin = line.find_first_not_of(" \t");
    if (begin == line.npos || line[begin] == '#') continue;
    // An indented line belongs to the last one that is not indented. However deep the indent,
    // there is just one level of blocks.
    auto& block = begin > 0 && !lines.empty() ? lines.back().body : lines;
    block.push_back({path, number, line.substr(begin), {}});
  }
  return lines;
}

void Play::RunLine(const Line& line) {
  // Lines nest, as when `play` runs a file or `wait` runs answers, so the outer one is remembered
  // and put back on every way out.
  const Line* outer = std::exchange(current, &line);
  std::size_t end = line.text.find(' ');
  std::string name = line.text.substr(0, end);
  auto& statements = Statements();
  auto statement = std::ranges::find(statements, name, &Statement::name);
  try {
    if (statement == statements.end()) Fail("no statement is called " + name);
    // The words are split within the try, because bad quotes or brackets throw as well.
    statement->run(*this, Words(end == line.text.npos ? "" : std::string_view(line.text).substr(end)));
    CollectErrors();
  } catch (Failure& failure) {
    CollectErrors();
    // When not strict, the failure is dropped and the play goes on with the next line.
    if (isStrict) {
      // A line break in front marks a text that already names its place. An outer line passes it
      // on unchanged, so the innermost place is the one reported.
      if (!failure.text.starts_with('\n'))
        failure.text = "\n" + PlaceOf(line) + ": " + line.text + "\n  " + failure.text;
      current = outer;
      throw;
    }
  }
  current = outer;
}

void Play::RunFile(const std::string& path) {
  for (Line& line : Read(path)) {
    // Filled in just before the line runs, so it sees what earlier lines stored with `let`. The
    // block below it is left as it is, because its $ names may mean a request still to come.
    line.text = Fill(line.text, {});
    if (between) between(PlaceOf(line), line.text);
    RunLine(line);
    current = &line;  // what the server answers belongs to the line that asked
    Settle();
    CollectErrors();
    // The lines go away with this function, so the pointer must not stay behind.
    current = nullptr;
  }
}

// Returns "" when all went well. An error line that no `log` took out fails a play even though
// every check held.
std::string Play::Run(const std::string& path) {
  try {
    RunFile(path);
    CollectErrors();
    if (errors.empty()) return {};
    auto& [place, line] = errors.front();
    return place + ": an error line that no `log` expects: " + line;
  } catch (const Failure& failure) {
    // Drops the line break that RunLine uses as its mark, if there is one.
    std::string text = failure.text.substr(failure.text.starts_with('\n'));
    for (const auto& [place, line] : errors)
      text += "\n  perhaps because of an error at " + place + ": " + line;
    return text;
  }
}
