#include "host/unit.h"

#include <map>
#include <unordered_map>

#include "host/client.h"
#include "host/panels.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "lib/file.h"

using ScriptHelp::GameTime;

namespace {

constexpr double kFirstBlow = 0.3, kBetweenBlows = 0.2, kAfterBlows = 0.3;

/// What happens in a clip, in seconds from its beginning.
struct Event {
  double at;
  std::string method, argument;
};
struct Clip {
  double seconds = 0;  ///< 0 for one that lasts
  std::vector<Event> events;
  std::vector<double> blows;  ///< of a skill: the first, and when the last one must have fallen
};

std::map<std::string, std::map<std::string, Clip, std::less<>>, std::less<>> clips;  // by avatar and state

struct Due {
  Ref unit;
  std::string method, argument;
};
std::multimap<double, Due> due;  // by game time
std::unordered_map<Ref, ScriptUnit> units;

Clip ClipOf(std::string_view avatar, std::string_view state) {
  for (std::string_view whose : {avatar, std::string_view()})
    if (auto own = clips.find(whose); own != clips.end())
      if (auto clip = own->second.find(state); clip != own->second.end()) return clip->second;
  return {};
}

Clip Read(Json description) {
  Clip clip{description["seconds"].Number(), {}, description["blows"].As<std::vector<double>>()};
  description["events"].ForEach([&](std::string_view, Json event) {
    clip.events.push_back({event[0].Number(), event[1].Text(), event[2].Text()});
  });
  return clip;
}

}  // namespace

std::string LoadClips() {
  std::string path = assetFolder + "/clips.json", reason;
  std::optional<JsonValue> file = ParseJson(ReadFile(path).value_or(""), &reason);
  if (!file) return path + ": " + reason + "\n";
  Json(*file).ForEach([&](std::string_view avatar, Json states) {
    states.ForEach([&](std::string_view state, Json clip) {
      clips[std::string(avatar)].insert_or_assign(std::string(state), Read(clip));
    });
  });
  return {};
}

ScriptUnit& AddScriptUnit(Ref root) {
  ScriptUnit& unit = units[root];
  unit.object = root;
  return unit;
}

ScriptUnit& GetScriptUnit(Ref root) {
  static ScriptUnit lost;
  if (auto known = units.find(root); known != units.end() && root) return known->second;
  return lost = {};
}

void ScriptUnit::Play(std::string_view state, bool again) {
  if (object->animation == state && !again) return;
  Clip clip = ClipOf(avatar, state);
  object->animation = state;
  since = Scene::clock;
  until = clip.seconds > 0 ? GameTime() + clip.seconds : 0;
  if (until == 0) lasting = state;
  for (const Event& event : clip.events)
    due.emplace(GameTime() + event.at, Due{object, event.method, event.argument});
}

void ScriptUnit::CallSpell(std::string_view state, int blows) {
  const std::string before = lasting;
  Play(state, true);
  Clip clip = ClipOf(avatar, state);
  if (clip.blows.size() < 2 && blows <= 0) return;
  lasting = before;
  const int pauses = std::max(blows, 1) - 1;
  if (clip.blows.size() < 2) {
    clip.blows = {kFirstBlow, kFirstBlow + pauses * kBetweenBlows};
    clip.seconds = clip.blows[1] + kAfterBlows;
  }
  const double now = GameTime(), room = clip.blows[1] - clip.blows[0];
  const double between = std::min(kBetweenBlows, room / std::max(pauses, 1));
  for (int i = 0; i <= pauses; ++i)
    due.emplace(now + clip.blows[0] + i * between, Due{object, "HitTarget", ""});
  until = now + clip.seconds;
  due.emplace(until, Due{object, "CastEnd", std::string(state)});
}

void ScriptUnit::Stop(std::string_view state) {
  if (lasting == state) lasting = "Idle";
  if (object->animation == state) Play(lasting);
}

void ScriptUnit::CallAppear(std::string_view state) { Play(state, true); }

bool ScriptUnit::IsCurrrentAnimationName(std::string_view state) const { return object->animation == state; }

void ScriptUnit::StopEvents() {
  std::erase_if(due, [this](const auto& event) { return event.second.unit == object; });
}

void ScriptUnit::AddFloatingText(std::string_view text, int style) {
  Scene::AddFloatingText(object, text, style);
}
void ScriptUnit::SetHudTargetHeight(float height) { hudPanelObj->position.y = height; }
void ScriptUnit::AcquireHightLight() { Scene::Highlight(object, true); }
void ScriptUnit::ClearPPEffect() { Scene::Highlight(object, false); }

void AdvanceUnits() {
  const double now = GameTime();
  std::vector<Ref> all;
  for (const auto& [root, unit] : units) all.push_back(root);
  std::ranges::sort(all, {}, [](Ref root) { return units[root].instanceId; });
  for (Ref root : all) {
    int id = units[root].instanceId;
    if (!root) {
      units.erase(root);
      BehaviourManager::OnDestroy(id);
    } else if (!std::exchange(units[root].started, true)) {
      BehaviourManager::Start(id);
      GetScriptUnit(root).hudPanelObj = Instantiate(Layouts::Find("UnitHud"), root);
      if (root) BehaviourManager::OnCreateHud(id);
    }
  }
  constexpr double kRounding = 1e-9;
  while (!due.empty() && due.begin()->first <= now + kRounding) {
    Due event = std::move(due.extract(due.begin()).mapped());
    // The dead strike no more.
    if (!event.unit || event.unit->animation == "Dead") continue;
    if (event.method == "HitTarget") GetScriptUnit(event.unit).struck = Scene::clock;
    ScriptHelp::Record("UnitEvent", event.unit->slot, event.method, event.argument);
    BehaviourManager::CheckUnitMessage(GetScriptUnit(event.unit).instanceId, event.method, event.argument);
  }
  for (auto& [root, unit] : units)
    if (root && unit.until > 0 && unit.until <= now + kRounding) unit.Play(unit.lasting);
}
