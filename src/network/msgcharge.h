// What topping up earns: rewards for it, by its yuan, or for days on end. Spending diamonds earns something, too.
#pragma once

#include "network/msgwelfareactivity.h"

class CMsgCharge : public Message {
 public:
  // Names its actions because other classes may share the type WELF. An action that is new in the
  // enum must be added here too, or its replies will not come to this class.
  CMsgCharge()
      : Message(MSGTYPE::WELF, {SINGLE_CHARGE, SINGLE_CHARGE_CLAIM, TOTAL_CHARGE, TOTAL_CHARGE_CLAIM,
                                CHARGE_STATUS, HOLIDAY, DIAMOND_TOTAL, CHARGE_REBATE_MAIL, CONTINUETOP_UPINFO,
                                CONTINUE_DAILY, CONTINUE_BOX, CONTINUEOPEN, ACTIVITCHARGEHAPPY}) {}

  Request& CreateClaimSingleChargeAward(int rmb) {
    // Process has no case for the claim's own action; the new state comes with SINGLE_CHARGE, and
    // either of the two settles the request.
    return Ask(SINGLE_CHARGE_CLAIM, "type", rmb).AlsoAnsweredBy(SINGLE_CHARGE);
  }
  Request& CreateClaimTotalChargeAward(int rmb) {
    return Ask(TOTAL_CHARGE_CLAIM, "type", rmb).AlsoAnsweredBy(TOTAL_CHARGE);
  }
  // The claim has the same action as the event's data, so its answer goes to g_ChargeEvents like
  // any HOLIDAY message.
  Request& CreateClaimHolidayChargeAward(int rmb) { return Ask(HOLIDAY, "type", rmb); }
  Request& QuestChargeStatus(int rmb) { return Ask(CHARGE_STATUS, "type", rmb); }

  Request& QusetConutinecharge() { return Ask(CONTINUETOP_UPINFO); }
  // Of the actions that settle this, only CONTINUETOP_UPINFO has a case in Process and can refresh
  // g_ContineCharge.
  Request& QusetConutinechargeDaily() { return Ask(CONTINUE_DAILY).AlsoAnsweredBy(CONTINUETOP_UPINFO); }
  Request& QusetConutinechargeBox(int days) {
    return Ask(CONTINUE_BOX, "days", days).AlsoAnsweredBy(CONTINUETOP_UPINFO);
  }

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    SINGLE_CHARGE = 30,
    SINGLE_CHARGE_CLAIM,
    TOTAL_CHARGE,
    TOTAL_CHARGE_CLAIM,
    CHARGE_STATUS = 36,
    HOLIDAY,
    DIAMOND_TOTAL = 56,
    CHARGE_REBATE_MAIL = 74,
    CONTINUETOP_UPINFO = 95,
    CONTINUE_DAILY,
    CONTINUE_BOX,
    CONTINUEOPEN,
    ACTIVITCHARGEHAPPY = 111
  };
};

inline CMsgCharge g_MsgCharge;
