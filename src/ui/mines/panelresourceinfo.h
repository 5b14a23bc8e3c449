// One mine: what it yields, who holds it and with whom. Here the player takes it, or harvests his own.
#pragma once

#include "logic/warrior.h"
#include "network/request.h"
#include "network/wait.h"
#include "ui/window.h"

/// Its number among the teams that are arranged.
inline constexpr int kMineTeam = 1;

class CResourceInfo : public Window {
 public:
  /// Asks about a mine, and opens with the answer if the window from which the player has come is still there.
  Request& Look(Ref from, Id mine);

  void Draw() override;
  void SecondUpdate(double) override { ShowReady(); }
  /// The server tells unasked who holds a mine now, but not who defends it.
  void OnMineChanged(Id mine);

  void OnClickOccupy();
  void OnClickGiveUp();
  void OnClickHarvest();
  void OnClickChoseHero();
  CALLS(CResourceInfo, OnClickOccupy, OnClickGiveUp, OnClickHarvest, OnClickChoseHero)

 private:
  void ShowTeam();
  void ShowReady();
  void Attack();
  void TakeUnfought(Id mine);
  Request& Take(Id mine, const TeamLayout& team);

  Id curID = 0;
  Wait asking;  ///< to take it, or for its harvest
};

inline CResourceInfo g_ResourceInfo;

struct PlunderTemplate;
/// What a mine yields in a period: "24400/20分钟".
std::string RateText(const PlunderTemplate& mine);
/// The sign of what it yields.
const char* YieldSign(const PlunderTemplate& mine);
