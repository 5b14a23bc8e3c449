#include "network/msgmail.h"

#include "battle/fightkind.h"
#include "logic/mailbox.h"

namespace {

/// How a lord was fought.
const FightKind kReplay{.comeBack = {"SuzerainPanel", "SuzerainInfoPanel", "MailboxPanel", "MailInfoPanel"}};

}  // namespace

Request& CMsgMail::CreateGetPrize(Id mail) { return Ask(ACTION_MAIL_GET, "id", mail); }

Request& CMsgMail::GetAllPrize() {
  g_MailBox.taken.clear();
  for (const MailRecord& mail : g_MailBox.mails) g_MailBox.taken.insert(mail.id);
  return Ask(ACTION_MAIL_GETALL);
}

Request& CMsgMail::RequestFightReplay(Id mail) { return Ask(ACTION_FIGHT_REPLAY, "id", mail); }

void CMsgMail::Process(const Json& reply) {
  auto mails = reply["MainInfo"].As<std::vector<MailRecord>>();
  switch (reply["Action"].Int()) {
    case ACTION_MAIL_INFO: g_MailBox.mails = std::move(mails); break;
    case ACTION_MAIL_NEW: g_MailBox.UpdateMails(std::move(mails)); break;
    case ACTION_MAIL_GET: g_MailBox.DeleteMail(reply["id"].Int()); break;
    case ACTION_MAIL_GETALL:
      // What has come since he asked is still to be read.
      std::erase_if(g_MailBox.mails, [&taken = g_MailBox.taken](const MailRecord& mail) {
        return taken.empty() || taken.contains(mail.id);
      });
      break;
    case ACTION_FIGHT_REPLAY:
      if (Json record = reply["PlayBack"])
        StageManager.CreateStage(record, kReplay, record["StageID"].As<int>());
      break;
  }
}
