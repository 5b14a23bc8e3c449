// What the player has gained: rows that float over whatever window is open and vanish by themselves. Every
// call makes a list of rows; the lists play one after another.
#pragma once

#include <deque>

#include "data/property.h"
#include "ui/window.h"

class CPanelRewardTips : public Window {
 public:
  void ShowItemReward(const Items& items);  ///< names and counts, all below each other
  /// The same with each piece of equipment for itself, since no two are alike.
  void ShowSinglePieces(const Items& items);
  /// Icons and counts, one by one. What a window has earned shows only while nothing covers that.
  void ShowRewardEx(const Items& items, Ref earner = {});
  void ShowRewardID(int reward);  ///< the same for a row of RewardTemplate
  void ShowSimpleReward(Id item, std::int64_t count) { ShowRewardEx({{item, count, 0}}); }
  void ShowLabelReward(std::string caption, const Items& items);  ///< the same under a caption
  void ShowLootCombo(int times);                                  ///< a lucky strike

  void ShowPropertyReward(const Property& gained);
  struct Experience {
    int isup;  ///< not 0: it made the next level
    int exp;
  };
  void ShowExpReward(const std::vector<Experience>& gained);  ///< of equipment
  void ShowMessageLabel(std::string text);
  void ShowMessageLabel2(std::string text);  ///< as a toast, when its turn has come

  void OnOpen(Ref wnd) override;
  void Update(double) override;
  void OnReopen() override { PlayNext(); }
  CALLS(CPanelRewardTips, ShowSimpleReward, ShowLootCombo, ShowRewardID, ShowMessageLabel, ShowMessageLabel2)

  /// Forgets what has not been shown.
  void Clear();

 private:
  void Play(Steps rows);
  void PlayNext();  ///< unless one is playing
  void AddLine(const std::string& text, std::optional<float> height = {});
  void AddIcon(const std::string& icon, const std::string& text, Ref earner = {});

  /// The first one plays; it stays until it has ended, so that a closed window loses no row.
  std::deque<Steps> lists;
  bool playing = false;
  std::vector<std::pair<Ref, Ref>> earned;  ///< rows that float, and the windows that have earned them
};

inline CPanelRewardTips g_PanelRewardTips;

/// Toasts that can be read one after the other.
void TellInTurn(const std::vector<std::string>& texts);
