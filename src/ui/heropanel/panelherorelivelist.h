// Heroes or mechs to choose from, for another window: one that is tapped, or up to five that are ticked. That
// window says what there is and hears what the player has chosen, in any order:
//
//   g_HeroReliveListPanel.OnOpenTreasure(mech, materials, [this](const std::vector<Id>& chosen) { ... });
#pragma once

#include <functional>

#include "logic/warrior.h"
#include "ui/window.h"

class CHeroReliveListPanel : public Window {
 public:
  static constexpr std::size_t kMost = 5;  ///< can be ticked

  using Heroes = std::function<Warriors()>;  ///< asked anew when the player's heroes have changed
  using Choose = std::function<void(Id)>;
  using Confirm = std::function<void(const std::vector<Id>&)>;

  // One. Who trains in a trial is marked and stays.

  void OnOpenRelive(Heroes heroes, Choose choose);
  void OnOpenTrial(Heroes heroes, Choose choose) { OnOpenRelive(std::move(heroes), std::move(choose)); }
  void OnOpenTreasureRelivel(Choose choose);  ///< a mech that can be reborn

  // Several. `ticked` is what has been chosen already.

  void OnOpenDescomend(Heroes heroes, std::vector<Id> ticked, Confirm confirm);
  /// Mechs that are fed to `mech`. Each of a stack counts: its id comes as often as it was ticked.
  void OnOpenTreasure(Id mech, std::vector<Id> ticked, Confirm confirm);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnItemClick();
  void ClickChose();
  void OnClickDesComfire();
  CALLS(CHeroReliveListPanel, OnItemClick, ClickChose, OnClickDesComfire)

 private:
  struct Entry {
    Id id;
    int number;  ///< of a stack, from 1
    bool operator==(const Entry&) const = default;
  };
  void Open(bool isMechs, std::function<std::vector<Id>()> candidates, Choose choose,
            const std::vector<Id>& ticked = {}, Confirm confirm = {});
  void ShowMech(Ref row, Id id) const;
  static std::vector<Entry> Numbered(const std::vector<Id>& ids);

  bool isMechs = false;
  std::function<std::vector<Id>()> candidates;
  Choose choose;
  Confirm confirm;  ///< only where several are ticked
  std::vector<Entry> ticked;
};

inline CHeroReliveListPanel g_HeroReliveListPanel;
