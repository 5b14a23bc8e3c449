// Clubs for who has none: he looks through them, searches, applies, or founds his own.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelClubJoinCreate : public Window {
 public:
  /// What opens with the club home.
  enum Entry { Home, Industry, Dungeon };
  /// Goes to his club, or to those that he may join: the server knows.
  void OpenGetData(int entry);
  /// A club has taken him in.
  void OnJoinReturn(const std::string& club);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnTurn(int pages);
  void OnClickClub();  ///< who is in it
  void OnClickJoin();
  void OnClickCancel();
  void OnQuickJoin();
  void FindClub();
  void OnClickBadge();
  void CreateNewClub();
  CALLS(CPanelClubJoinCreate, OpenGetData, OnTurn, OnClickClub, OnClickJoin, OnClickCancel, OnQuickJoin,
        FindClub, OnClickBadge, CreateNewClub)

 private:
  int page = 1;
  int badge = 1;  ///< of the club that he would found
  Id found = 0;   ///< by the last search
  Wait entering, asking;
};

inline CPanelClubJoinCreate g_PanelClubJoinCreate;
