// The tree that all players of a server decorate together. It stays until the server closes it.
#pragma once

#include <set>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

/// A step of the player's score or of the tree's progress.
struct TreePrize {
  int pos;
  std::int64_t goal;
  Items prize;
  bool isClaimed;
};

struct TreeRankRecord {
  std::string name;
  std::int64_t score;
  Id IdServer;  ///< 0 for the player's own
};

class CChristmasTree {
 public:
  int m_activeType = 0;  ///< variant
  int m_rank = 0;        ///< the player's place, 0 for none
  bool isOpen = false;
  double end = 0;                               ///< as far as the server has told
  std::int64_t m_score = 0, m_process = 0;      ///< the player's, and all players'
  std::set<int> m_scorePrize, m_progressPrize;  ///< claimed, by `pos`
  std::vector<TreeRankRecord> m_tempRankInfo;   ///< the first one first

  /// Forgets what the player has done there; the message tells it anew.
  void SetState(double secondsLeft);
  std::vector<TreePrize> ScorePrizes() const;
  std::vector<TreePrize> ProgressPrizes() const;
  /// What one decoration takes; an empty one for an unknown variant.
  Item Decoration() const;
  bool IsPrompt() const;
};

extern CChristmasTree g_ChristmasTree;
