// A line of news about what players do.
#pragma once

#include <functional>
#include <string>

#include "host/object.h"

struct Notice {
  std::string text;
  double staytime;                 ///< seconds for which it rests on the screen
  std::function<void()> callback;  ///< of the button beside it; without one there is no button
};

/// The player turns notices and red packets on or off.
void ChangeAnnunciateStatus();
/// Some windows show them even when they are off.
bool IsShowAnnunciate();

/// Writes a text in one line into the middle of a strip, however long it is. Returns its width.
inline float PutInMiddle(Ref label, const std::string& text, const Place& strip) {
  label->text = text;
  float printed = label->PrintedWidth(), width = printed + 10;
  label->place = {(strip.width - width) / 2, 0, width, strip.height};
  return printed;
}
