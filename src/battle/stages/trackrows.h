// What lies on the motorcycle's track, row after row: things that hurt, heal and score in four lanes. The
// further the rider comes, the more there is, and the more of it hurts.
//
// Most rows are rolled. One that holds gold may begin a pattern: a stretch of rows in which it wanders from
// lane to lane, while what is empty fills with obstacles.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <vector>

#include "data/template/motocyclestageitemtemplate.h"

namespace TrackThing {
enum Type { DAMAGE = 1, HEAL, GOLD_SCORE };
}

constexpr int kLanes = 4;
/// By lane; an empty one has nullptr.
using TrackRow = std::array<const MotocycleStageItemTemplate*, kLanes>;

class CTrackRows {
 public:
  CTrackRows();
  /// The next row, seen from so far down the track. Rows with gold alone lie between the others.
  TrackRow CreateRandEnemyData(bool isGoldRow, double way);

 private:
  using Thing = const MotocycleStageItemTemplate*;
  struct Kind {
    Thing data;
    double curRate, curRepeatRate;  ///< to be placed, and to let the next row be the same
  };

  TrackRow RollGoldRow();
  TrackRow RollRow();
  void UpdateRates();
  void TopUpGold(TrackRow& row, int placed) const;
  /// The first kind that may lie there and has its chance.
  const Kind* Offer(const std::function<bool(Thing)>& mayLie) const;
  std::function<bool(Thing)> HasRoomIn(const TrackRow& row) const;  ///< for one more of its type
  bool IsStart() const { return enemyTotalMove == 0; }

  void SetNextOderRow(const TrackRow& row);
  TrackRow CreateNextOderRow();

  std::vector<Kind> enemyItemList;  ///< lanes are offered to them in this order
  double enemyTotalMove = 0, enemyLastTotalMove = 0;
  TrackRow nextEnemyData{}, nextGoldData{};  ///< the last ones that were rolled
  std::optional<double> nextEnemyDataRepeatRate;
  std::optional<double> normalScoreAvgCount;  ///< gold in a rolled row

  // The pattern.
  double curOrderRowMaxCount;                   ///< the longest that can begin now
  int nextEnemyDataOderRowCount = 0;            ///< rows still to come
  TrackRow nextOrderRow{}, noChangeOrderRow{};  ///< what wanders, and gold that stays in its lane
  bool isOnlyLineGold = false;                  ///< nothing wanders
};
