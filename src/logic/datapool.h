// What the client remembers of a session besides the player himself.
#pragma once

#include <algorithm>
#include <map>
#include <string>

#include "data/constanttemplate.h"
#include "host/panels.h"
#include "logic/session.h"
#include "logic/shopcache.h"

/// What the player has done in a stage.
struct StageRecord {
  int stageID;
  int star;  ///< 0: not passed yet
};

class CDataPool : public ShopCache {
 public:
  std::map<int, StageRecord> stages;
  std::string holidayName;
  std::string chargeItemName = "钻石";  ///< what is being bought for money, as the host names it
  bool rankSwitch = false, exchangeSwitch = false;  ///< server switches that hide controls

  int currentStage = 0;  ///< the stage that was entered last

  bool bShowAnnunciate = true;  ///< the player wants to see notices
  /// Some windows show them even when he does not.
  bool IsShowAnnunciate() const {
    return bShowAnnunciate || std::ranges::any_of(ConstantTemplate.SPECIAL_UI, UIUtility::IsPanelShowing);
  }

  bool IsGuiUnActiveSelf = false;  ///< the tutorial hides while a level-up is told

  /// 1 the ranking switch, 2 the exchange switch; any other is off.
  bool CheckSystemSwitch(int kind) const { return kind == 1 ? rankSwitch : kind == 2 && exchangeSwitch; }

  /// The player has passed it.
  bool IsStageOpen(int stage) const {
    auto record = stages.find(stage);
    return record != stages.end() && record->second.star > 0;
  }
};

inline CDataPool g_DataPool;
CLEARED_AT_LOGIN(g_DataPool);
