// The mail of ./play.
#pragma once

#include "demo/server.h"
#include "logic/mailbox.h"

namespace Demo {

/// Sends the player a mail under the next number. With the record of a fight, which names its own "StageID",
/// he can watch that.
void SendMail(MailRecord mail, const Message& fight = {});

}  // namespace Demo
