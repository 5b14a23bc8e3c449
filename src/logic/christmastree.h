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

class CChristmasTree {
 public:
  int m_activeType = 0;  ///< variant
  bool isOpen = false;
  std::int64_t m_score = 0, m_process = 0;  ///< the player's, and all players'
  std::set<int> m_scorePrize, m_progressPrize;  ///< claimed, by `pos`

  /// Forgets what the player has done there; the message tells it anew.
  void SetState(bool open) { *this = {.m_activeType = m_activeType, .isOpen = open}; }
  std::vector<TreePrize> ScorePrizes() const;
  std::vector<TreePrize> ProgressPrizes() const;
  /// What one decoration takes; an empty one for an unknown variant.
  Item Decoration() const;
  bool IsPrompt() const;
};

extern CChristmasTree g_ChristmasTree;
