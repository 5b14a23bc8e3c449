#include "network/msgmail.h"

#include "host/client.h"
#include "logic/mailbox.h"

void CMsgMail::Process(const Json& reply) {
  auto mails = reply["MainInfo"].As<std::vector<MailRecord>>();
  switch (reply["Action"].Int()) {
    case ACTION_MAIL_INFO: g_MailBox.mails = std::move(mails); break;
    case ACTION_MAIL_NEW: g_MailBox.UpdateMails(std::move(mails)); break;
    case ACTION_MAIL_GET: g_MailBox.DeleteMail(reply["id"].Int()); break;
    case ACTION_MAIL_GETALL: g_MailBox.mails.clear(); break;
  }
  RefreshWnd("MailboxPanel");
}
