// The mail of ./play.
#pragma once

#include "demo/server.h"
#include "logic/mailbox.h"

namespace Demo {

/// Sends the player a mail under the next number, with gifts. With the record of a fight, which names its own
/// "StageID", he can watch that.
void SendMail(MailRecord mail, const Items& gifts = {}, const Message& fight = {});

/// What a ranking brings him when it is over: for his place, or 0 for having reached enough. No mail tells of
/// nothing. Those that end by the calendar pay like this, others whenever they are over:
///
///   const AtRoundEnd pay(7, [](int) { SendPrize("最美花园", Place(), PrizeOf(Place())); });
void SendPrize(const std::string& ranking, int place, const Items& prize, int times = 1);

}  // namespace Demo
