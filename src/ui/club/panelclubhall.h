// The club hall: what the club is, its members with their jobs, who wants to join, the other clubs, and what
// has happened. Members and applicants have a file each.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

struct ClubMember;

class CPanelClubHall : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void CloseBox();

  // The club.

  void OnClickUpClub();
  void ConfirmUpLevClub();
  void ShowEdtNameInfo();
  void ConfirmChgClubName();
  void OpenEdtNotice();
  void OnClickShowLog();
  void OnClickQuitClub();
  void OnClickListItem();  ///< another club

  // Members.

  void ShowMembers();
  void ChgMemberJob();
  void ChgJob();
  void OutClub();
  void OnClickImpeach();

  // Applicants.

  void ShowApplyPanel(bool show);
  void AgreeSomeoneJoin();
  void RefuseSomeJoin();
  void OnClickAllRefuse();
  void OnClickApplySetting();
  void ChgApplyTypeVar(int step);
  void ChgLvLimit(int step);
  void ApplySetChg();

  CALLS(CPanelClubHall, CloseBox, OnClickUpClub, ConfirmUpLevClub, ShowEdtNameInfo, ConfirmChgClubName,
        OpenEdtNotice, OnClickShowLog, OnClickQuitClub, OnClickListItem, ShowMembers, ChgMemberJob, ChgJob,
        OutClub, OnClickImpeach, ShowApplyPanel, AgreeSomeoneJoin, RefuseSomeJoin, OnClickAllRefuse,
        OnClickApplySetting, ChgApplyTypeVar, ChgLvLimit, ApplySetChg)

 private:
  enum Control {
    About,
    Card,
    ClubId,
    Money,
    Rank,
    Fight,
    Notice,
    Captain,
    BtnApplications,
    ApplyDot,
    Members,
    Clubs,
    Applicants,
    Condition,
    Applications,
    LevelUpBox,
    Levels,
    Caps,
    Price,
    RenameBox,
    NewName,
    LogBox,
    Log,
    JobBox,
    FirstJob,
    SettingBox = FirstJob + 4,
    JoinType,
    LevelLimit
  };

  void ShowBox(Control box);
  void ShowClub();
  void DrawMembers();
  void DrawApplicants();
  void ShowSetting();
  void SetJob(int job);  ///< of the chosen member

  Id chosen = 0;                      ///< the member whose job is talked about
  int limitlevel = 0, needapply = 0;  ///< as the player sets them now
  Wait asking;
};

inline CPanelClubHall g_PanelClubHall;
