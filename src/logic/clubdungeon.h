// The club's dungeon: floors with three bosses each, whom all members wear down together. Who is dead leaves
// a box for everybody, and so does the whole floor.
#pragma once

#include <set>

#include "host/object.h"
#include "logic/returningpoints.h"
#include "logic/warrior.h"

struct club_stage;

struct ClubBoss {
  std::int64_t hp = 0, MaxHp = 0;
  std::string killer;
  /// By reward: who has taken a box of it, and which one of all.
  std::map<Id, std::set<std::pair<Id, int>>> gainprize;
  std::map<Id, std::set<std::pair<std::string, int>>> name;  ///< the same by the members' names

  bool IsDead() const { return hp <= 0; }
  /// From 0 to 1. Of whom the server has not told more, he is whole.
  double Health() const { return MaxHp > 0 ? Share(hp, MaxHp) : IsDead() ? 0 : 1; }
};

/// What a member has done in the dungeon.
struct ClubGlory {
  Id icon = 0, serverid = 0;
  std::string name;
  int level = 0, alchallenge = 0;  ///< how often he has fought
  std::int64_t damage = 0;
};

class CClubDungeon {
 public:
  static constexpr int kBosses = 3, kBoxes = 50;  ///< of a floor, and of a boss
  static constexpr int kClosingHour = 22;         ///< from then on no challenge comes back

  std::map<int, std::map<int, ClubBoss>> floors;  ///< by floor and by kind of boss, from 1
  std::set<int> claimed;                          ///< floors whose reward the player has
  std::map<int, TeamLayout> teams;                ///< of the player, by kind of boss
  std::vector<ClubGlory> ranking;                 ///< who has dealt most comes first
  Timer reset;                                    ///< until the next day
  int challenges = 0;
  ReturningPoints back;

  int foughtFloor = 0, foughtBoss = 0;  ///< the last one that he has gone to

  static const club_stage* RowOf(int floor, int boss);
  static int LastFloor();
  const ClubBoss* Find(int floor, int boss) const;

  /// What the bosses of a floor have left together, from 0 to 1; all of it while nothing is known.
  double GetFBChapterProgress(int floor) const;
  bool IsFloorDone(int floor) const;
  bool IsChapterOpen(int floor) const;  ///< the club has been there, or is
  /// A member has fought: `told` is what that has left of the boss. The club moves on when its floor is done.
  void SetOtherSummaryData(int floor, int boss, Json told);

  void AddPrize(int floor, int boss, Json prizes);
  /// The reward that the player has got from a boss, 0 for none.
  Id GetMyClaimRewardByType(int floor, int boss) const;
  bool IsFbChapterPrompt(int floor) const;  ///< a box waits for him
  bool IsRewardReady(int floor) const;      ///< the floor's own reward does
  bool IsClubFBPrompt() const;

  void SetMembership(Json record);
  /// Challenges come back until 22 o'clock while somebody looks: seconds until the next one, 0 for none.
  double CountDownChallenge();
  void SetChallengeTime(int left, double seconds);
  void ResetFBData();  ///< the next day
  /// The player has left his club. His challenges and teams stay his.
  void ForgetClub();
};

extern CClubDungeon g_ClubDungeon;

/// Seconds until that hour of the server's day; below 0 from then on.
double SecondsUntilHour(int hour);
