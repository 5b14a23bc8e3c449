// Mines that players take from each other. Who holds one harvests it, until his time is up.
#pragma once

#include <map>

#include "data/template/plundertemplate.h"
#include "lib/clock.h"
#include "logic/session.h"
#include "logic/warrior.h"

/// A hero who defends somebody else's mine.
struct MineDefender {
  Id entry = 0;
  int level = 1, stars = 0, awaken = 0;
  std::int64_t fight = 0;  ///< his fight power
};

/// A mine as the server tells it.
struct MineRecord {
  Id id = 0;
  Id user_id = 0;                     ///< who holds it, 0 for nobody
  double starttime = 0, endtime = 0;  ///< from when on, and until when
  double remaintime = 0;              ///< seconds
  std::string name;
  Id icon = 0;
  std::optional<Id> idserver;
  TeamLayout defLayout;              ///< his team there
  std::vector<MineDefender> detail;  ///< and its heroes; only who looks at the mine is told
  std::int64_t prize = 0;            ///< what he has harvested so far
};

class CPlunder {
 public:
  int plunderUse = 0;     ///< fights left today
  int buyPlunderUse = 0;  ///< fights bought today
  Id BattleID = 0;        ///< the mine that is fought for

  struct Mine {
    MineRecord record;
    Timer left;               ///< until it is free
    bool isOccupy = false;    ///< somebody holds it
    bool isCounting = false;  ///< its end has not been told to the server
  };
  void UpdateResInfo(MineRecord record);
  /// What the server has told of it; nullptr for nothing.
  const Mine* GetResInfo(Id mine) const;
  bool IsOwn(Id mine) const;

  /// The mines that the player holds: of each type the one that he has taken, then the public one.
  std::vector<Id> GetMyResInfo() const;
  /// One of them that yields the same; 0 for none.
  Id HasGotSameTypeMine(int type) const;
  /// Heroes who defend his other mines.
  TeamLayout GetDefendersElsewhere(Id mine) const;

  /// The mines whose time has just run out.
  std::vector<Id> UpdateTime();

  /// What a mine yields in each of its periods, at the player's level.
  static std::int64_t GetHarvest(const PlunderTemplate& mine);
  /// What is ready there. The first period has to be over for more than a moment.
  std::int64_t CalculateReward(const PlunderTemplate& mine) const;

  /// Diamonds are for who has the level, or has ever bought the special card.
  static bool IsDiamondLocked();

 private:
  std::map<Id, Mine> mines;
  std::map<std::pair<int, bool>, Id> held;  ///< by what they yield, and whether they are public
};

/// Nobody has to fight for it, and it has no team.
constexpr bool IsPublicMine(Id mine) { return mine < 1000; }

extern CPlunder g_Plunder;
