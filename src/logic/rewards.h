// What the player has just received. The window "GetItemPanel" shows it, up to six cards a page:
//
//   ShowRewards(reply["items"].As<Items>());
//   ShowRewards(row->prize, [] { UIUtility::ShowPanel("SignInPanel"); });  // once he has seen them
#pragma once

#include <functional>
#include <map>

#include "lib/json.h"
#include "logic/session.h"

/// Shows these, each item once, runes and mechs last. What was still to be shown is forgotten. `then` runs
/// when the window is gone.
void ShowRewards(const Items& rewards, std::function<void()> then = {});
/// Shows them after what is still to be shown.
void ShowMoreRewards(const Items& rewards);
/// Shows a package before all else, as it is.
void ShowGiftPackage(const Items& package);

/// Rewards that the server sends while something goes on that has brought them, a wheel that turns, say, are kept
/// back by that window, which shows them in its own time. A record beside it is enough:
///
///   const RewardKeeper kWheel([](const Items& rewards) { return g_TurntablePanel.KeepRewards(rewards); });
class RewardKeeper {
 public:
  /// `keep` is false for what it hasn't brought.
  explicit RewardKeeper(std::function<bool(const Items& rewards)> keep);
  /// Somebody keeps them.
  static bool Keep(const Items& rewards);
};

/// Each item once, where it came first.
Items AddedUp(const Items& items);

/// What the window has still to show.
class CRewards {
 public:
  void Add(const Items& rewards);
  void AddPackage(const Items& package);
  /// He plays for more: what he has now is what he reads until he is told what he has won. The server may tell the new
  /// balance before that or after.
  void NoteBalances();
  /// Somebody has won these, and a light still runs that will tell him.
  void Keep(const Items& won);
  bool HasKept() const { return !kept.empty(); }
  void ShowKept();
  /// A balance that tells nothing of what is kept.
  std::int64_t Told(Id currency) const;
  /// The next ones, at most that many; they are taken off. Empty when all have been shown.
  Items TakePage(std::size_t most);
  /// The window has closed: forgets what it has not shown, and goes on with what had to wait for it.
  void OnClosed();

 private:
  friend void ShowRewards(const Items& rewards, std::function<void()> then);

  Items rewards, package, kept;
  std::map<Id, std::int64_t> before;  ///< the balances when he began to play
  std::function<void()> next;
};

extern CRewards g_Rewards;
