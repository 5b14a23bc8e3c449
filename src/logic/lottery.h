// The supreme lottery, an event: a marker walks around a board of prizes, and boxes reward the plays of a month.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

/// Somebody has won something.
struct LotteryNotice {
  enum { Cell = 1, Box };
  int state = Cell;
  std::string name;
  Items prize;
};

/// A step of the marker: how long it rests before it goes to that cell.
struct LotteryStep {
  double rest;
  int cell;
};

class CLottery {
 public:
  int m_status = 0;                                ///< 1 while it goes on
  int m_playType = 1;                              ///< variant of the board
  int m_startPos = 1;                              ///< the cell on which the marker stands
  int m_playFreeTimes = 0, m_playChargeTimes = 0;  ///< plays that are left: of the day, and for top-ups
  int m_monthlyTimes = 0;
  std::set<int> m_getBox;                     ///< claimed boxes, by their places
  std::vector<LotteryNotice> m_awardNotices;  ///< that nobody has read yet

  bool IsOpen() const;
  std::int64_t GetPlayTimes() const { return std::int64_t(m_playChargeTimes) + m_playFreeTimes; }
  bool IsPrompt() const { return IsOpen() && GetPlayTimes() > 0; }
  /// It begins anew.
  void Open();
  void GiveFreePlays();  ///< another day

  /// The marker's way to a cell: some rounds, slow at first and in the end. Empty for a cell that the board lacks.
  std::vector<LotteryStep> WayTo(int cell) const;
};

extern CLottery g_Lottery;
