// The stages in which single heroes tell their stories: up to five for each, with three stars to win in each.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

/// What the player has done there; nothing yet without a record.
struct HeroStageRecord {
  int stageid;
  int star;   ///< the most that he has won at once
  int isget;  ///< 1: he has taken the gift for three
};

class CHeroStage {
 public:
  int m_nChallengeTimes = 0, m_nChallengeLimit = 0;  ///< attempts left today, of so many
  int m_challengeBuy = 0;                            ///< bought today

  void Set(const std::vector<HeroStageRecord>& records);
  HeroStageRecord Of(int stage) const;
  /// A fight has met these of the three conditions, told by 1.
  void SetFlags(int stage, std::vector<int> flags);
  const std::vector<int>& GetFlags() const { return flags; }  ///< of the last fight

  bool IsStagePass(int stage) const { return Of(stage).star > 0; }
  bool IsStageOpen(int stage) const;
  bool HasGift(int stage) const;  ///< one that he can take

  // Heroes, from 1.

  bool IsTypeOpen(int hero) const;  ///< all stages of the one before have been passed
  bool IsTypePass(int hero) const;
  bool IsTypePrompt(int hero) const;
  int GetTypeStar(int hero) const;

  /// What has to be done for a star, from 1; "" when the stage doesn't tell.
  static std::string GetStarCondition(int stage, int star);

 private:
  std::map<int, HeroStageRecord> records;
  std::vector<int> flags;
};

extern CHeroStage g_HeroStage;
