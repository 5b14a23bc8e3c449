#include "logic/pushtags.h"

#include "host/scripthelp.h"

namespace {

constexpr std::string_view kTags[] = {"pk", "boss", "qiexigua"};

bool Exists(int position) { return position >= 1 && position <= std::ssize(kTags); }

}  // namespace

void SetPushTag(int position, bool on) {
  if (!Exists(position)) return;
  std::string_view tag = kTags[position - 1];
  const std::string_view state = on ? "true" : "false";
  ScriptHelp::SetPreference(tag, state);
  ScriptHelp::Record("SetXGTag", tag, state);
}

bool GetPushTag(int position) {
  return Exists(position) && ScriptHelp::GetPreference(kTags[position - 1], "true") == "true";
}

void TellPushTags() {
  for (int position = 1; Exists(position); ++position) SetPushTag(position, GetPushTag(position));
}
