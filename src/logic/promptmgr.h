// Red dots and locks. A layout marks the controls ("dot": "WorldBoss"), and the feature tells next to its
// logic when they show:
//
//   const Prompt kBoss("WorldBoss", [] { return WorldBossMgr.IsOpen(); });
//
// The marks of all open windows are looked at once a second and whenever a window opens, so nobody tells of a
// change. Conditions only read, and quickly. One that depends on what a window shows stands in that window's
// file. Nobody else switches a mark. A mark that no feature describes is named at the start.
//
// prompts.cpp holds what needs no feature of its own: the locks and the dots that only sum up others.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "host/object.h"

/// Tells when the marks of that name show. Constructing one is enough.
class Prompt {
 public:
  Prompt(std::string_view name, std::function<bool()> condition);
};

namespace PromptMgr {

/// Whether that prompt has something to tell now.
bool CheckPrompt(std::string_view name);
/// Whether one of several has; those after it are not asked.
bool CheckAnyPrompt(const std::vector<std::string_view>& names);
/// Whether a mark in a window or its layout has.
bool HasDot(Ref window);

/// Sets the marks of all open windows.
void ShowAll();

/// The marks in layouts that nobody describes, a line for each.
std::string FindUnknown();

}  // namespace PromptMgr
