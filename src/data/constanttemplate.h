// The game's settings: opening levels, prices, caps, id ranges. Values lie in assets/tables/constanttemplate.json;
// one that is missing there is 0 or empty, and an opening level of 0 is open to everybody.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "lib/json.h"

// Several structs, since each is listed by reflection; read them as one: ConstantTemplate.ArenaClearCD.

struct DeveloperSettings {
  bool isDebug;                         ///< debug lines are written
  bool SaveBattleLog;                   ///< each fight record that is replayed also goes to a file
  bool SavePropertyLog;                 ///< the same for attribute replies
  bool SERVER_TEST_OPEN;                ///< load test: every request is sent several times
  int SERVER_TEST_OPEN_SEND_TIMES;
  int SERVER_TEST_OPEN_GM_SEND_TIMES;   ///< copies when the developer panel switches the load test on
};

struct CConstantTemplate : DeveloperSettings {
  /// Reads the file; returns what is wrong, a line per error.
  std::string Load();
  /// Changes a setting by its name; returns "" or what is wrong.
  std::string Set(std::string_view name, Json value);
  /// The value of a setting whose name stands in a table, such as an opening level; 0 when there is none.
  double ByName(std::string_view name) const;

 private:
  template <class Visit>
  void ForEach(Visit&& visit);
};

inline CConstantTemplate ConstantTemplate;
