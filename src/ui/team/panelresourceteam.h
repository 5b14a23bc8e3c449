// Arranges a team for a feature: who takes a mine or defends it, who fights on the ladder. The window knows none
// of them; whoever opens it says what the team is for, and gets it:
//
//   g_ResourceTeam.Open({.kind = kLordTeam, .teams = {g_LordMgr.GetLordLayout()},
//                        .confirm = [](const auto& teams) {
//                          g_ResourceTeam.CloseAfter(g_MsgLord.RequestTeamChange(teams[0]));
//                        },
//                        .empty = "Lord_LayoutEmpty"});
#pragma once

#include "logic/warrior.h"
#include "network/request.h"
#include "ui/window.h"

/// What a team is arranged for.
struct TeamOrder {
  using Teams = std::vector<TeamLayout>;

  int kind = 0;        ///< which feature: the position of its title in "ResourcesTeamLabTitle"
  Teams teams = {{}};  ///< as they stand. Of several, a hero joins only one
  std::vector<std::string> names = {};  ///< of several teams
  TeamLayout busy = {};                 ///< heroes who can't join
  int faction = 0;                      ///< its heroes are worth more there, and marked
  std::string hint = {};                ///< in place of the usual one
  /// A line about the team that shows, by its number from 0.
  std::function<std::string(std::size_t which, const TeamLayout& team)> note = {};

  /// Takes the team however the player leaves, and the window closes at once. It may be empty.
  std::function<void(const TeamLayout& team)> save = {};
  /// Or takes all teams when he confirms, and closes the window itself.
  std::function<void(const Teams& teams)> confirm = {};
  std::string empty = {};  ///< key of what he reads when one of them has no hero
};

class CResourceTeam : public Window {
 public:
  void Open(TeamOrder order);
  /// If it is open for that feature, whose teams are of no more use.
  void CloseFor(int kind);
  void CloseAfter(Request& request);

  void OnOpen(Ref) override;
  void OnClose() override;
  void Draw() override;

  void OnClickSecretToggle(int team);  ///< from 1
  void OnClickChooseWarrior();
  void OnClickFightWarrior();
  void OnListDragStart();
  void OnCheckHoverIn();
  void OnCheckHoverOut() { hovered.reset(); }
  void OnListDragEnd();
  void OnClickOneKey();
  void OnClickComfirm();
  CALLS(CResourceTeam, OnClickSecretToggle, OnClickChooseWarrior, OnClickFightWarrior, OnListDragStart,
        OnCheckHoverIn, OnCheckHoverOut, OnListDragEnd, OnClickOneKey, OnClickComfirm)

 private:
  TeamLayout& Team() { return order.teams[current]; }
  Warriors Candidates() const;  ///< strongest first
  void Offer();
  bool Place(const Warrior& hero);
  void KeepOwn();

  TeamOrder order;
  std::size_t current = 0;     ///< the team that shows
  Warriors offered;            ///< they keep their places while he chooses
  std::optional<int> hovered;  ///< the slot under the card that is dragged
};

inline CResourceTeam g_ResourceTeam;

/// How strong these heroes of the player are side by side.
std::int64_t PowerTogether(const TeamLayout& team);
/// Nobody stands in it.
bool IsEmpty(const TeamLayout& team);
