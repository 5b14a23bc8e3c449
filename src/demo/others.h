// The other players of his server. Who they are follows from their ids.
#pragma once

#include "demo/fight.h"

namespace Demo {

struct Other {
  Id id;
  std::string name;
  int level;
  std::int64_t power;
  int icon;
  std::vector<Id> team;  ///< his heroes, from the first slot on
};

/// Of anybody's number; neighbours have different ones.
std::string NameOf(Id number);
bool IsNameTaken(const std::string& name);

/// How strong players become by a level.
std::int64_t PowerAt(int level);

/// The last digit of a base of 60 makes him strong: level 30 to 89.
Other OtherPlayer(Id id);
/// One of level 1 to 60.
Other Beginner(int number, int level);
/// The strongest of his server, from 0 on.
Other Leader(int place);
int LadderScore(int place);  ///< of each of them; 0 behind the fiftieth

/// What the best of the server have, from 0 on.
using Values = std::function<std::int64_t(int place)>;
/// His place among so many, from 1 on; 0 for none.
int PlaceAmong(const Values& others, std::int64_t own, int listed = 10);
/// The list of them by a value that is told under that key, and he among them if he has enough.
boost::json::array Ranking(const char* key, std::int64_t own, const Values& others, int listed = 10);
Side TeamOf(const Other& player);
/// What the record of a fight tells of him. His main character stands behind his heroes.
Message FigureOf(const Other& player);
/// The record of a fight with him.
Message Fight(const Side& own, const Other& player);

}  // namespace Demo
