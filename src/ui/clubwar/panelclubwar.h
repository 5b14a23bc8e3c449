// The map of the war between clubs: six strongholds, the guardian, and everybody who stands there or walks.
#pragma once

#include "battle/gameunits/unitkinds.h"
#include "logic/clubwar.h"
#include "network/wait.h"
#include "ui/models.h"
#include "ui/window.h"

class CPanelClubWar : public Window {
 public:
  void OnOpen(Ref) override;
  void OnClose() override;
  void OnReopen() override {}  ///< the map stays as he looks at it
  void Draw() override;
  void OnClickClose() override;
  void Update(double) override;

  void RequestClubInfo();  ///< all of the war
  void WhenClubWarOver();
  void Relogin();
  /// The player has come to a stronghold: he sees who is there, unless he looks at something else.
  void Enter(int stronghold);

  void OnClickBuild(int position);
  void OnClickBoss();
  void OnClickSpeed();
  void OnClickReplay();
  void OnClickReport();
  void OnClickReward();
  void OnClickChat();
  void OnClickFire();
  void OnSliderChange();  ///< nearer, or further away
  CALLS(CPanelClubWar, OnClickBuild, OnClickBoss, OnClickSpeed, OnClickReplay, OnClickReport, OnClickReward,
        OnClickChat, OnClickFire, OnSliderChange)

 private:
  enum Control {
    EndTime,
    OpenTime,
    WayTime,
    TopThree,
    Map,
    FirstBuild,
    Boss = FirstBuild + 6,
    FirstStart,
    Path = FirstStart + 3,
    Role,
    Zoom,
    BtnFire,
    NewReport
  };

  /// Somebody on the map, with the path that he walks.
  struct Figure {
    Ref body, path;
    PlayerLook look;
    int beside = 0;  ///< how many stand there before him
  };

  void Cover();  ///< a cloud hides the map until the server has told of it
  void Uncover();
  void ShowTimes();
  void ShowStrongholds();
  void ShowBoss();
  void ShowRoles();
  void Put(Figure& figure, const ClubWarRole& role);
  std::optional<glm::vec2> GetTargetPos(int place) const;
  void FollowMe();

  std::map<int, std::shared_ptr<WindowUnit>> strongholds;  ///< their models, by position
  std::map<Id, Figure> figures;
  float zoom = 1;
  int at = 0;  ///< the place to which the view has followed the player
  Wait asking, leaving;
};

inline CPanelClubWar g_PanelClubWar;
