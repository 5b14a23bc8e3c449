#include "battle/stages/trackrows.h"

#include <algorithm>
#include <cmath>

#include "host/scripthelp.h"

namespace {

using namespace TrackThing;
using Thing = const MotocycleStageItemTemplate*;

constexpr double kFewWay = 150, kSomeWay = 800;  // until then a row holds fewer things of one type
constexpr int kShortestPattern = 3;
constexpr double kLongestPatternFirst = 18, kLongestPatternLast = 8, kLongestPatternChange = -0.005;
constexpr double kOnlyLine = 0.5, kFixedGold = 0.8, kLostHeal = 0.8;
constexpr double kEnoughGold = 1.5, kMostTopUp = 0.8;
constexpr int kGoldThatCounts = 2;

/// Without a rate it never is. The chance is drawn in any case.
bool IsRandomOK(std::optional<double> rate) {
  constexpr int kParts = 100'000'000;
  const double drawn = double(ScriptHelp::RangeInt(1, kParts)) / kParts;
  return rate && drawn <= *rate;
}

bool IsOf(Thing thing, int type) { return thing && thing->type == type; }

auto OfType(int type) {
  return [type](Thing thing) { return IsOf(thing, type); };
}

int CountOf(const TrackRow& row, int type) { return int(std::ranges::count_if(row, OfType(type))); }

/// One of the lanes with things of that type.
int LaneOf(const TrackRow& row, int type) {
  std::int64_t place = ScriptHelp::RangeInt(0, CountOf(row, type) - 1);
  int lane = 0;
  while (!IsOf(row[lane], type) || place-- > 0) ++lane;
  return lane;
}

/// Moves a value towards its end, or to it when it has gone past.
double Changed(double value, double change, double way, double end) {
  value += change * way;
  return (change > 0 && value > end) || (change < 0 && value < end) ? end : value;
}

}  // namespace

CTrackRows::CTrackRows() : curOrderRowMaxCount(kLongestPatternFirst) {
  for (const auto& row : Rows<MotocycleStageItemTemplate>())
    enemyItemList.push_back({&row, row.rateStart, row.rateRStart});
}

const CTrackRows::Kind* CTrackRows::Offer(const std::function<bool(Thing)>& mayLie) const {
  auto kind = std::ranges::find_if(enemyItemList, [&](const Kind& offered) {
    return mayLie(offered.data) && IsRandomOK(offered.curRate);
  });
  return kind == enemyItemList.end() ? nullptr : &*kind;
}

std::function<bool(Thing)> CTrackRows::HasRoomIn(const TrackRow& row) const {
  const int most = enemyTotalMove < kFewWay ? 1 : enemyTotalMove < kSomeWay ? 2 : 3;
  return [&row, most](Thing thing) { return CountOf(row, thing->type) < most; };
}

TrackRow CTrackRows::CreateRandEnemyData(bool isGoldRow, double way) {
  enemyTotalMove = way;
  if (nextEnemyDataOderRowCount > 0) {
    --nextEnemyDataOderRowCount;
    TrackRow row = CreateNextOderRow();
    if (isGoldRow) std::ranges::replace_if(row, OfType(DAMAGE), nullptr);
    return row;
  }
  TrackRow& last = isGoldRow ? nextGoldData : nextEnemyData;
  if (!IsRandomOK(nextEnemyDataRepeatRate)) last = isGoldRow ? RollGoldRow() : RollRow();
  return last;
}

TrackRow CTrackRows::RollGoldRow() {
  TrackRow row{};
  const auto hasRoom = HasRoomIn(row);
  for (Thing& lane : row)
    if (const Kind* kind = Offer([&](Thing thing) { return IsOf(thing, GOLD_SCORE) && hasRoom(thing); }))
      lane = kind->data;
  if (CountOf(row, GOLD_SCORE) && (IsRandomOK(nextEnemyDataRepeatRate) || IsStart())) SetNextOderRow(row);
  return row;
}

void CTrackRows::UpdateRates() {
  const double way = enemyTotalMove - std::exchange(enemyLastTotalMove, enemyTotalMove);
  for (Kind& kind : enemyItemList) {
    kind.curRate = Changed(kind.curRate, kind.data->rateChange, way, kind.data->rateEnd);
    kind.curRepeatRate = Changed(kind.curRepeatRate, kind.data->rateRChange, way, kind.data->rateREnd);
  }
  curOrderRowMaxCount = Changed(curOrderRowMaxCount, kLongestPatternChange, way, kLongestPatternLast);
}

TrackRow CTrackRows::RollRow() {
  nextEnemyDataRepeatRate = 0;
  UpdateRates();
  TrackRow row{};
  int placed = 0;
  double repeat = 0;
  const auto hasRoom = HasRoomIn(row);
  for (Thing& lane : row)
    if (const Kind* kind = Offer(hasRoom)) {
      lane = kind->data;
      repeat += kind->curRepeatRate;
      ++placed;
    }
  // Not everything can be had.
  if (placed == kLanes && !CountOf(row, DAMAGE) && CountOf(row, HEAL)) row[LaneOf(row, HEAL)] = nullptr;

  const int gold = CountOf(row, GOLD_SCORE), counted = std::min(gold, kGoldThatCounts);
  normalScoreAvgCount = normalScoreAvgCount ? (*normalScoreAvgCount * 3 + counted) / 4 : counted;
  if (gold) {
    if (IsRandomOK(repeat) || IsStart()) SetNextOderRow(row);
  } else if (*normalScoreAvgCount < kEnoughGold) {
    TopUpGold(row, placed);
  }
  if (placed) nextEnemyDataRepeatRate = repeat / placed;
  return row;
}

void CTrackRows::TopUpGold(TrackRow& row, int placed) const {
  const double rate = std::min(kMostTopUp, 1 / (kLanes + 0.5 - placed));
  const auto hasRoom = HasRoomIn(row);
  for (Thing& lane : row)
    for (const Kind& kind : enemyItemList)
      if (!lane && IsOf(kind.data, GOLD_SCORE) && hasRoom(kind.data) &&
          CountOf(row, GOLD_SCORE) < kGoldThatCounts && IsRandomOK(rate))
        lane = kind.data;
}

// The pattern.

void CTrackRows::SetNextOderRow(const TrackRow& row) {
  nextOrderRow = row;
  noChangeOrderRow = {};
  // Gold with no gold beside it stays in its lane, but not all of it.
  for (int lane = 0; lane < kLanes; ++lane) {
    const bool hasNeighbour = (lane > 0 && IsOf(row[lane - 1], GOLD_SCORE)) ||
                              (lane + 1 < kLanes && IsOf(row[lane + 1], GOLD_SCORE));
    if (IsOf(row[lane], GOLD_SCORE) && !hasNeighbour) noChangeOrderRow[lane] = row[lane];
  }
  const int gold = CountOf(row, GOLD_SCORE);
  if (gold == 1) noChangeOrderRow = {};
  else if (CountOf(noChangeOrderRow, GOLD_SCORE) == gold) noChangeOrderRow[LaneOf(row, GOLD_SCORE)] = nullptr;
  nextEnemyDataOderRowCount =
      int(ScriptHelp::RangeInt(kShortestPattern, std::int64_t(std::floor(curOrderRowMaxCount))));
  isOnlyLineGold = IsRandomOK(kOnlyLine);
}

TrackRow CTrackRows::CreateNextOderRow() {
  TrackRow& row = nextOrderRow;
  const double mostDamage = enemyTotalMove / kSomeWay;
  int damage = 0;
  // What is empty may become an obstacle; far down the track other things may, too.
  auto tested = [&](Thing thing) {
    if (thing && (thing->type == GOLD_SCORE || damage >= mostDamage)) return thing;
    const Kind* kind = Offer(OfType(DAMAGE));
    if (kind) ++damage;
    return kind ? kind->data : thing;
  };
  const bool isGoldFirst = IsOf(row.front(), GOLD_SCORE), isGoldLast = IsOf(row.back(), GOLD_SCORE);
  const auto shift =
      isOnlyLineGold ? 0 : ScriptHelp::RangeInt(isGoldFirst ? 0 : -1, !isGoldFirst && isGoldLast ? 0 : 1);
  auto trade = [&](int lane) {
    std::swap(row[lane], row[(lane + 1) % kLanes]);
    row[lane] = tested(row[lane]);
  };
  if (shift) row[shift < 0 ? 0 : kLanes - 1] = tested(row[shift < 0 ? 0 : kLanes - 1]);
  if (shift < 0)
    for (int lane = 0; lane < kLanes - 1; ++lane) trade(lane);
  if (shift > 0)
    for (int lane = kLanes - 1; lane > 0; --lane) trade(lane);

  TrackRow yielded = row;
  for (int lane = 0; lane < kLanes; ++lane) {
    if (!row[lane]) continue;
    if (noChangeOrderRow[lane]) yielded[lane] = IsRandomOK(kFixedGold) ? noChangeOrderRow[lane] : nullptr;
    else if (IsOf(row[lane], HEAL) && IsRandomOK(kLostHeal)) yielded[lane] = nullptr;
  }
  return yielded;
}
