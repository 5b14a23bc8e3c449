// The windows of the secret area: the map with its sites, one site, another player there, and what has been earned.
#pragma once

#include "network/wait.h"
#include "ui/models.h"
#include "ui/window.h"

/// Their numbers among the teams that are arranged: both of a site, and who loots.
inline constexpr int kSecretTeams = 5, kLootTeam = 6;

/// The map.
class CPanelSecretArea : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override;

  void OnClickShield() { UIUtility::ShowPanel("SecretAreaBuffPanel"); }
  void OnClickReport();
  void OnClickResurgence();
  void OnClickArea(int site);
  void OnClickRole();
  void OnClickMyArea();
  CALLS(CPanelSecretArea, OnClickShield, OnClickReport, OnClickResurgence, OnClickArea, OnClickRole,
        OnClickMyArea)

 private:
  /// A player as he stands there.
  struct Figure {
    Id id = 0;  ///< 0 for a free spot
    std::string name, club;
    PlayerLook look;
    bool isProtected = false;
    bool operator==(const Figure&) const = default;
  };
  static void ShowFigure(Ref cell, const Figure& figure);
  void ShowPlayers(int site);
  void ShowSite(int site);  ///< in the middle of the map

  std::map<int, std::vector<Figure>> shown;  ///< by site; their models load only when somebody has changed
  Wait asking;
};

inline CPanelSecretArea g_PanelSecretArea;

/// A site.
class CPanelSecretAreaInfo : public Window {
 public:
  /// Asks about a site, and opens with the answer if the window from which the player has come is still there.
  Request& Look(Ref from, int site);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickGiveUp();
  void OnClickAdjust() { EditTeams(false); }
  void OnClickStartGuaji();
  void OnClickHelp();
  void OnClickCheckOther();
  void OnClickCheckMe();
  void OnClickTeam(int team);  ///< 1 for the one that earns, 2 for the one that defends
  CALLS(CPanelSecretAreaInfo, OnClickGiveUp, OnClickAdjust, OnClickStartGuaji, OnClickHelp, OnClickCheckOther,
        OnClickCheckMe, OnClickTeam)

 private:
  /// The player arranges both teams, and occupies the site with them if he wants to.
  void EditTeams(bool occupies);
  void ShowTeam();

  int curId = 0;
  int team = 1;  ///< of his two there, the one that shows
  Wait asking;
};

inline CPanelSecretAreaInfo g_PanelSecretAreaInfo;

/// Another player, who can be looted.
class CPanelSecretAreaEnemy : public Window {
 public:
  /// The same for who defends him. When he can't be looted the player reads why.
  void Look(Ref from, Id player);
  bool CheckIsSameRole(Id player) const { return m_wnd && player == curUserId; }

  void Draw() override;

  void OnClickLoot();
  void OnClickReviewGift();
  CALLS(CPanelSecretAreaEnemy, OnClickLoot, OnClickReviewGift)

 private:
  Id curUserId = 0;
};

inline CPanelSecretAreaEnemy g_PanelSecretAreaEnemy;

/// What a player has earned on his site.
class CPanelSecretAreaReward : public Window {
 public:
  void OpenPanel(Id player);
  void Draw() override;

 private:
  Id curUId = 0;
};

inline CPanelSecretAreaReward g_PanelSecretAreaReward;

/// The player's dead main character comes back at once, for diamonds, if he wants that.
void AskForRelive();
