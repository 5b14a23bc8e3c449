#include "ui/noticestrip.h"

#include "host/scripthelp.h"

static void ShowNext(Ref strip, std::function<std::string()> next) {
  constexpr double kStays = 5.2;
  const std::string text = next();
  strip->active = !text.empty();
  if (text.empty()) return;
  strip["Label"]->text = text;
  strip->PlayTweens();
  ScriptHelp::StartCoroutine(strip, {kStays, [strip, next = std::move(next)] { ShowNext(strip, next); }});
}

void RunNotices(Ref strip, std::function<std::string()> next) {
  if (strip && !strip->active) ShowNext(strip, std::move(next));
}
