#include "ui/countdown.h"

#include <algorithm>
#include <cmath>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "host/panels.h"

namespace {

struct Running {
  Ref label;
  CountdownEnd end;
  std::string key;
  TimeLeft numbers;
  std::function<void()> whenOver;
  std::string written;
  int number = 0;     ///< in the order in which they were started
  bool over = false;  ///< stays in the list, so that the same end does not come twice

  void Write(double left) {
    if (numbers.rests && !written.empty() && std::fmod(left, 60) >= 59.5) return;
    std::string text = numbers.Text(left, key);
    if (text != written) label->text = written = std::move(text);
  }
};
std::vector<Running> all;
int started = 0;

/// What runs at the end may start and stop others.
void Tick(std::size_t index, double now) {
  Running& running = all[index];
  if (running.over || !running.label) return;
  const double left = running.end.Left(now);
  running.Write(left);
  if (left > 0) return;
  running.over = true;
  if (auto whenOver = std::exchange(running.whenOver, nullptr)) whenOver();
}

}  // namespace

double CountdownEnd::Left(double now) const {
  const Timer* timer = std::get_if<Timer>(&end);
  return std::max(timer ? timer->Left() : std::get<double>(end) - now, 0.0);
}

std::string TimeLeft::Text(double seconds, const std::string& key) const {
  auto [d, h, m, s] = SecondToTime(seconds);
  if (forever && d > ConstantTemplate.ACTIVITY_DAY_MAX) return GameMessage("Forever");
  if (largest == kDay) return GameMessage(key, d, h, m, s);
  if (!wraps) h += d * 24;
  if (largest == kHour) return GameMessage(key, h, m, s);
  if (!wraps) m += h * 60;
  if (largest == kMinute) return GameMessage(key, m, s);
  return GameMessage(key, wraps ? s : m * 60 + s);
}

void Countdown(Ref label, CountdownEnd end, std::string key, TimeLeft numbers,
               std::function<void()> whenOver) {
  if (!label) return;
  std::erase_if(all, [](const Running& running) { return !running.label; });
  auto place = std::ranges::find(all, label, &Running::label);
  if (place == all.end())
    place = all.insert(all.end(), {.label = label, .end = 0, .key = {}, .numbers = numbers});
  bool wasOver = place->over && place->end == end;
  *place = {label, end, std::move(key), numbers, wasOver ? nullptr : std::move(whenOver), {}, ++started};
  Tick(place - all.begin(), Time.GetServerTime());
}

void Countdown(Ref label, CountdownEnd end, std::string key, TimeLeft numbers, Ref instead) {
  auto show = [=](bool running) {
    label->active = running;
    instead->active = !running;
  };
  StopCountdown(label);
  show(true);
  Countdown(label, end, std::move(key), numbers, [show] { show(false); });
}

void StopCountdown(Ref label) {
  std::erase_if(all, [label](const Running& running) { return running.label == label; });
}

CountdownsOfRow::CountdownsOfRow(Ref row) : row(row), begun(started) {}

CountdownsOfRow::~CountdownsOfRow() {
  std::erase_if(all, [this](const Running& running) {
    Ref above = running.number <= begun ? running.label : Ref();
    while (above && above != row) above = above->parent;
    return bool(above);
  });
}

void TickCountdowns(double now) {
  for (std::size_t i = 0; i < all.size(); ++i) Tick(i, now);
}

std::function<void()> EventIsOver(std::vector<std::string> windows) {
  return [windows = std::move(windows)] {
    const std::string text = GameMessage("CARNIVAL_OVER");
    // The countdown tells it, and perhaps the server as well.
    if (std::ranges::find(MessageBoxPanel::dialogs, text, &MessageBoxPanel::Dialog::text) !=
        MessageBoxPanel::dialogs.end())
      return;
    auto close = [windows](MessageBoxResultTypes) {
      for (const std::string& window : windows) UIUtility::HidePanel(window);
    };
    MessageBoxPanel::Show(text, "", MessageBoxButtonTypes::OK, close);
  };
}

std::string TimeAgo(double seconds, const AgoTexts& texts) {
  auto [d, h, m, s] = SecondToTime(seconds);
  if (d >= texts.most) return GameMessage(texts.longAgo);
  if (d > 0) return GameMessage(texts.days, d);
  if (h > 0) return GameMessage(texts.hours, h);
  return m > 0 ? GameMessage(texts.minutes, m) : GameMessage(texts.now);
}
