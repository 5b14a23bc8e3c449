// Countdowns. A label gets the moment up to which it counts, once, a date of the server or a Timer; then it runs
// by itself: no pause and no speed of the game touches it, and it ends with its label.
//
//   Countdown(m_wnd[Time], g_Shop.opens, "LeftTime", TimeLeft::Hours, [] { g_MsgShop.RequestGoods(); });
#pragma once

#include <functional>
#include <string>
#include <variant>
#include <vector>

#include "host/object.h"
#include "lib/clock.h"

/// Which numbers a text gets, the largest unit first. Those that it has no place for are left out.
struct TimeLeft {
  enum Unit { kDay, kHour, kMinute, kSecond } largest;
  bool wraps = false;    ///< the largest unit goes without the larger ones: 25 hours are 1
  bool forever = false;  ///< what lasts longer than events do is everlasting
  bool rests = false;    ///< the text stands still in the last half second before a full minute

  static const TimeLeft Days;           ///< days, hours, minutes, seconds
  static const TimeLeft Event;          ///< the same, or `Forever`
  static const TimeLeft Hours;          ///< hours counted on, minutes, seconds: 49:00:00
  static const TimeLeft HoursOfDay;     ///< without the whole days: 01:00:00
  static const TimeLeft Minutes;        ///< minutes counted on, seconds: 75:03
  static const TimeLeft MinutesOfHour;  ///< without the whole hours: 15:03
  static const TimeLeft Seconds;

  constexpr TimeLeft Resting() const { return {largest, wraps, forever, true}; }
  std::string Text(double seconds, const std::string& key) const;
};
inline constexpr TimeLeft TimeLeft::Days{kDay}, TimeLeft::Event{kDay, false, true, true},
    TimeLeft::Hours{kHour}, TimeLeft::HoursOfDay{kHour, true}, TimeLeft::Minutes{kMinute, false, false, true},
    TimeLeft::MinutesOfHour{kMinute, true}, TimeLeft::Seconds{kSecond};

struct CountdownEnd {
  CountdownEnd(double date) : end(date) {}
  CountdownEnd(Timer timer) : end(timer) {}
  double Left(double now) const;
  bool operator==(const CountdownEnd&) const = default;

 private:
  std::variant<double, Timer> end;
};

/// Writes the time left into the label under an interface text, until the end. A new countdown
/// of the same label takes the place of the old one. `whenOver` runs once: at the end, or within the call
/// when that has passed; not again when the label gets the same end a second time.
void Countdown(Ref label, CountdownEnd end, std::string key, TimeLeft numbers,
               std::function<void()> whenOver = {});
/// Shows a control, mostly a button, as soon as the time is over, and until then the label in its place.
void Countdown(Ref label, CountdownEnd end, std::string key, TimeLeft numbers, Ref instead);
/// The label keeps its text from now on.
void StopCountdown(Ref label);
/// Lives while a row is drawn anew: countdowns in it that are not started again belong to what it showed
/// before, and end.
class CountdownsOfRow {
 public:
  explicit CountdownsOfRow(Ref row);
  ~CountdownsOfRow();

 private:
  Ref row;
  int begun;
};
/// One frame.
void TickCountdowns(double now);

/// For the end of an event whose windows are open: tells the player, then closes them.
std::function<void()> EventIsOver(std::vector<std::string> windows);

/// Texts for how long ago something was: just now, minutes, hours and days, and from a number of days on the
/// last one.
struct AgoTexts {
  const char *now, *minutes, *hours, *days, *longAgo;
  int most;
};
inline constexpr AgoTexts kAgo{"Time_Diff1", "Time_Diff2", "Time_Diff3", "Time_Diff4", "Time_Diff5", 30};
inline constexpr AgoTexts kClubAgo{"clubTimeJustNow", "clubTimeMin",       "clubTimeHour",
                                   "clubTimeDay",     "clubTimeAfterWeek", 7};

/// "3小时前" for so many seconds.
std::string TimeAgo(double seconds, const AgoTexts& texts = kAgo);
