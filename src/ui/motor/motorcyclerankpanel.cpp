#include "ui/motor/motorcyclerankpanel.h"

#include "data/gamemessage.h"
#include "data/template/rankprizemotocycletemplate.h"
#include "logic/motor.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

namespace {

enum Control { OwnPlace, OwnBest, Ranking };
enum RowControl { Badges, Place = 3, Name, Score, Prize = 7 };
constexpr int kBadges = 3;  ///< the first places have one each, the others a number

void ShowPlace(Ref row, const RankprizeMotocycleTemplate& prize) {
  for (int badge = 0; badge < kBadges; ++badge) row[Badges + badge]->active = badge + 1 == prize.rank;
  row[Place]->active = prize.rank > kBadges;
  row[Place]->text = std::to_string(prize.rank);
  const bool isHeld = prize.rank <= std::ssize(g_Motor.rankInfo);
  row[Name]->active = row[Score]->active = isHeld;
  if (isHeld) {
    const MotorRider& rider = g_Motor.rankInfo[std::size_t(prize.rank - 1)];
    row[Name]->text = rider.name;
    row[Score]->text = std::to_string(rider.bestscoreweek);
  }
  ItemCard::ShowItems(row[Prize], prize.price);
}

}  // namespace

void CMotorcycleRankPanel::OnRefresh() {
  if (!m_wnd) return;
  m_wnd[OwnPlace]->text =
      GameMessage("MotorMyRankLabel",
                  g_Motor.myrank > 0 ? std::to_string(g_Motor.myrank) : GameMessage("MotorMyRankLabelNull"));
  m_wnd[OwnBest]->text = GameMessage("MotorDailyRewardBestScore", g_Motor.weekbestscore);
  Fill(m_wnd[Ranking], Rows<RankprizeMotocycleTemplate>(), ShowPlace);
}
