// A layout is a tree of controls. The first key of a control is its kind, with its name:
//
//   {"class": "CPanelMailBox", "title": "邮箱", "controls": [
//     {"label": "Empty", "at": 0, "text": "没有邮件"},
//     {"list": "Mails", "at": 1, "call": "CPanelMailBox.OnFillMail", "row": {"controls": [
//       {"label": "Title", "at": 0},
//       {"part": "ItemCard", "name": "Prize", "at": 1}]}},
//     {"button": "BtnTakeAll", "at": 2, "text": "一键领取", "call": "CPanelMailBox:OnClickAllMail()"}]}
//
// "at" is the position by which the class finds the control. Rows, and every control of the kind "row" or with
// "counts": true, count their positions anew. "part" takes in another layout. "dot" names the kind of prompt that
// shows and hides a control. A window with a title has a close button, unless "close" is false; any other button
// closes it with "CPanelMailBox:OnClickClose()". Of one screen's windows, those with a higher "depth" lie above the
// others, whichever was opened last. With "pause": 0.5 a tap counts only that many seconds after the last one that
// did; what is then called besides is "touch": {"tooSoon": ...}.
#include <algorithm>
#include <filesystem>
#include <map>

#include "host/panels.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "lib/file.h"
#include "lib/json.h"

namespace {

std::map<std::string, Ref, std::less<>> layouts;
std::map<std::string, JsonValue, std::less<>> files;

/// A movement: {"alpha": [0, 1], "seconds": 0.5, "group": 1, "loop": true}; positions, rotations and scales are
/// lists of three.
Tween TweenOf(Json description) {
  static constexpr std::string_view values[] = {"position", "rotation", "scale", "alpha", "value"};
  auto end = [](Json v) { return v.IsList() ? v.As<glm::vec3>() : glm::vec3(v.Number()); };
  Tween tween{};
  for (std::size_t i = 0; i < std::size(values); ++i)
    if (Json ends = description[values[i]]) tween = {static_cast<Tween::What>(i), end(ends[0]), end(ends[1])};
  tween.seconds = description["seconds"].Number(tween.seconds);
  tween.group = int(description["group"].Int());
  tween.loop = description["loop"].Bool();
  return tween;
}

/// What a layout may say of a control, besides its kind, its position and what lies in it.
const std::map<std::string, void (*)(Object&, Json), std::less<>> kSettings = {
    {"text", [](Object& o, Json v) { o.text = v.Text(); }},
    {"picture", [](Object& o, Json v) { (o.kind == Kind::Texture ? o.texture : o.sprite) = v.Text(); }},
    {"style", [](Object& o, Json v) { o.style = v.Text(); }},
    {"dot", [](Object& o, Json v) { o.dot = v.Text(), o.active = false; }},
    {"color", [](Object& o, Json v) { o.color = Hex(unsigned(std::strtoul(v.Text().c_str(), nullptr, 16))); }},
    {"alpha", [](Object& o, Json v) { o.alpha = float(v.Number()); }},
    {"tweens", [](Object& o, Json v) {
       v.ForEach([&](std::string_view, Json tween) { o.tweens.push_back(TweenOf(tween)); });
     }},
    {"active", [](Object& o, Json v) { o.active = v.Bool(); }},
    {"enabled", [](Object& o, Json v) { o.enabled = v.Bool(); }},
    {"call", [](Object& o, Json v) { o.call = v.Text(); }},
    {"pause", [](Object& o, Json v) { o.value = v.Number(); }},  // of what is tapped
    {"touch", [](Object& o, Json v) {
       v.ForEach([&](std::string_view event, Json call) { o.touch.emplace(event, call.Text()); });
     }},
    {"on", [](Object& o, Json v) { o.on = v.Bool(); }},
    {"startsActive", [](Object& o, Json v) { o.startsActive = v.Bool(); }},
    {"locked", [](Object& o, Json v) { o.locked = v.Bool(); }},
    {"group", [](Object& o, Json v) { o.group = v.Text(); }},
    {"page", [](Object& o, Json v) { o.tag = v.Text(); }},  // of a tab: what shows while it is on
    {"value", [](Object& o, Json v) { o.value = v.Number(); }},
    {"steps", [](Object& o, Json v) { o.steps = int(v.Int()); }},
    {"limit", [](Object& o, Json v) { o.limit = int(v.Int()); }},
    {"visible", [](Object& o, Json v) { o.visible = int(v.Int()); }},
    {"columns", [](Object& o, Json v) { o.columns = int(v.Int()); }},
    {"depth", [](Object& o, Json v) { o.depth = int(v.Int()); }},
    {"position", [](Object& o, Json v) { o.position = v.As<glm::vec3>(); }},
    {"rotation", [](Object& o, Json v) { o.rotation = glm::quat(glm::radians(v.As<glm::vec3>())); }},
    {"place", [](Object& o, Json v) { o.place = v.As<Place>(); }},
};

/// Builds the tree of one file and collects what is wrong in it.
class Builder {
 public:
  std::string errors;

  Ref Window(const std::string& name, Json file) {
    Ref root = NewObject(name);
    root->kind = Kind::Panel;
    std::string screen = file["screen"] ? file["screen"].Text() : "default";
    root->screen = screen == "reserved" ? Screen::Reserved : screen == "resident" ? Screen::Resident : Screen::Default;
    root->windowClass = file["class"].Text();
    root->onWayBack = root->screen == Screen::Default && (!file["back"] || file["back"].Bool());
    root->text = file["title"].Text();
    file.ForEach([&](std::string_view key, Json value) {
      static constexpr std::string_view known[] = {"class", "screen", "back", "title", "close", "controls"};
      if (std::ranges::find(known, key) == std::end(known)) Set(root, key, value);
    });
    if (!root->text.empty()) Styled(root, "Title", Kind::Label, "title")->text = root->text;
    if (file["close"] ? file["close"].Bool() : !root->text.empty()) Styled(root, "BtnClose", Kind::Button, "close");
    Controls(root, root, file["controls"]);
    return root;
  }

 private:
  static Ref Styled(Ref parent, std::string_view name, Kind kind, std::string_view style) {
    Ref control = NewObject(name, parent);
    control->kind = kind;
    control->style = style;
    return control;
  }

  void Error(Ref control, const std::string& text) { errors += control->name + ": " + text + "\n"; }

  /// `owner` is the window, row or card that counts the positions.
  void Controls(Ref parent, Ref owner, Json list) {
    list.ForEach([&](std::string_view, Json control) { Control(parent, owner, control); });
  }

  void Control(Ref parent, Ref owner, Json description) {
    std::string kind, name;
    description.ForEach([&](std::string_view key, Json value) {
      if (kind.empty()) kind = key, name = value.Text();
    });
    Ref control;
    if (kind == "part") {
      control = Instantiate(Layouts::Find(name), parent);
      if (!control) return Error(parent, "no layout for the part " + name);
      control->name = description["name"] ? description["name"].Text() : name;
      control->kind = Kind::Row;
    } else {
      control = NewObject(name, parent);
      control->kind = KindByName(kind);
      if (NameOfKind(control->kind) != kind) Error(control, "no kind of control is called " + kind);
    }
    bool first = true;
    description.ForEach([&](std::string_view key, Json value) {
      if (std::exchange(first, false) || key == "controls" || key == "counts" || key == "name") return;
      if (key == "at") Number(owner->controls, control, value);
      else if (key == "row") control->row = Row(value);
      else Set(control, key, value);
    });
    bool counts = control->kind == Kind::Row || description["counts"].Bool();
    Controls(control, counts ? control : owner, description["controls"]);
  }

  void Number(std::vector<Ref>& controls, Ref control, Json position) {
    auto at = static_cast<std::size_t>(position.Int(-1));
    if (at > 999) return Error(control, "position " + position.Dump() + " is out of bounds");
    if (controls.size() <= at) controls.resize(at + 1);
    if (controls[at]) Error(control, "position " + position.Dump() + " belongs to " + controls[at]->name + " already");
    controls[at] = control;
  }

  Ref Row(Json description) {
    Ref row;
    if (description["part"]) {
      row = Instantiate(Layouts::Find(description["part"].Text()));
      if (!row) errors += "no layout for the part " + description["part"].Text() + "\n";
    }
    if (!row) row = NewObject("Row");
    row->name = "Row";
    row->kind = Kind::Row;
    description.ForEach([&](std::string_view key, Json value) {
      if (key != "controls" && key != "part") Set(row, key, value);
    });
    Controls(row, row, description["controls"]);
    return row;
  }

  void Set(Ref control, std::string_view key, Json value) {
    auto setting = kSettings.find(key);
    if (setting == kSettings.end()) Error(control, "nothing is called " + std::string(key));
    else setting->second(*control, value);
  }
};

std::string errors;

}  // namespace

std::string Layouts::LoadAll() {
  errors.clear();
  for (const std::string& path : AssetFiles("layouts", ".json")) {
    std::string reason;
    std::optional<JsonValue> value = ParseJson(ReadFile(path).value_or(""), &reason);
    if (value) files[std::filesystem::path(path).stem()] = std::move(*value);
    else errors += path + ": " + reason + "\n";
  }
  for (const std::string& name : Names()) Find(name);
  return errors;
}

Ref Layouts::Find(std::string_view name) {
  if (auto built = layouts.find(name); built != layouts.end()) return built->second;
  auto file = files.find(name);
  if (file == files.end()) return {};
  layouts.emplace(name, Ref());  // a part that takes in itself finds nothing
  Builder builder;
  Ref root = builder.Window(std::string(name), file->second);
  if (!builder.errors.empty()) errors += "assets/layouts/" + std::string(name) + ".json: " + builder.errors;
  return layouts[std::string(name)] = root;
}

std::vector<std::string> Layouts::Names() {
  std::vector<std::string> names;
  for (const auto& [name, file] : files) names.push_back(name);
  return names;
}

std::string Layouts::Put(std::string_view name, Json file) {
  errors.clear();
  files.insert_or_assign(std::string(name), file.Copy());
  if (auto built = layouts.find(name); built != layouts.end()) layouts.erase(built);
  Find(name);
  return errors;
}

Ref Layouts::Build(std::string_view name, Json file, std::string& errors) {
  Builder builder;
  Ref root = builder.Window(std::string(name), file);
  if (!builder.errors.empty()) errors += std::string(name) + ": " + builder.errors;
  return root;
}
