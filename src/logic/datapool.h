// What all features ask for besides the player himself: his teams, the stages that he has passed, and the one
// that is on.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/datadef.h"
#include "data/property.h"
#include "logic/session.h"
#include "logic/warrior.h"

/// A team that the player may change before the server has agreed.
struct ChosenTeam {
  TeamLayout now;                       ///< his next change starts from here
  std::optional<TeamLayout> confirmed;  ///< while one is on its way: what the server has

  /// Until the server agrees it shows, and counts, as it was.
  const TeamLayout& Shown() const { return confirmed ? *confirmed : now; }
  void Choose(TeamLayout team);
  /// The server tells it. While a later change is on its way, that one stays chosen.
  void Confirm(TeamLayout team, bool isChanging);
  /// The server doesn't want the change.
  void PutBack();
};

/// What the player has done in a stage.
struct StageRecord {
  int stageID;
  int star;  ///< 0: not passed yet
};

class CDataPool {
 public:
  int currentStage = 0;  ///< being entered, fought or replayed
  std::map<int, StageRecord> stages;
  std::map<int, int> bossstage;  ///< the stars won in boss stages
  bool IsBossStagePerfect(int stage) const { return bossstage.contains(stage) && bossstage.at(stage) >= 3; }
  /// The player has passed it.
  bool IsStageOpen(int stage) const {
    auto record = stages.find(stage);
    return record != stages.end() && record->second.star > 0;
  }

  std::string holidayName;

  // Server switches. They hide controls.

  bool rankSwitch = false, exchangeSwitch = false;
  /// 1 the ranking switch, 2 the exchange switch; any other is off.
  bool CheckSystemSwitch(int kind) const { return kind == 1 ? rankSwitch : kind == 2 && exchangeSwitch; }

  // Teams.

  int fightteamidx = 1;  ///< the layout that fights
  /// A layout, 1 to 5. Some windows edit a team of their own instead. Empty when there is none.
  const TeamLayout& GetTeamByIndex(int index, TeamWndType::Type window = TeamWndType::Normal) const;
  void SetTeamByIndex(int index, TeamLayout layout, TeamWndType::Type window = TeamWndType::Normal);
  /// Computes the fight power of its heroes anew.
  void RebuildMainTeam();

  ChosenTeam mainTeam;  ///< the first layout
  /// The reinforcements. They do not fight; the stronger they are, the more they add to the main team.
  ChosenTeam secondTeam;
  const TeamLayout& GetSecondTeam() const { return secondTeam.now; }
  /// The server tells it; see ChosenTeam::Confirm().
  void SetSecondTeam(TeamLayout layout, bool isChanging = false);
  /// What they add to each hero of the main team; kept until it is asked for with `anew`.
  const Property& GetSecondTeamBattleProperty(bool anew = false);

  bool IsMainTeam(Id hero) const;
  bool IsSecondTeam(Id hero) const;
  /// One of the reinforcements is the same character.
  bool IsSecondTeamSameType(Id hero) const;
  /// One of both teams is that character, with this card or a better one.
  bool CheckHasHeroType(Id card) const;

  /// Who has left a team since the last change was confirmed: they lose what it gave them.
  std::vector<Id> teamRebuild;
  /// The server has confirmed a change of a team: computes anew what it changes.
  void OnTeamChanged();

  TeamLayout defLayout;  ///< the team that defends the player in the arena

 private:
  std::array<TeamLayout, 4> team;  // the others
  std::optional<Property> secondProperty;
};

extern CDataPool g_DataPool;
