// The heroes fight on by themselves from stage to stage.
#pragma once

#include <set>

#include "logic/session.h"

class CGuaJi {
 public:
  std::set<int> BreakStagePrize;  ///< rewards for passing certain stages that have been claimed, by their type

  bool IsStageGift() const;        ///< one of them has not
  bool IsStageGiftPrompt() const;  ///< and its stage has been passed
};

extern CGuaJi g_GuaJi;
