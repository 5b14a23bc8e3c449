#include "logic/mailbox.h"

#include "data/constanttemplate.h"
#include "logic/promptmgr.h"
#include "logic/rewards.h"
#include "logic/session.h"
#include "logic/teamequipbag.h"

CMailBox g_MailBox;
CLEARED_AT_LOGIN(g_MailBox);

namespace {

const Prompt kMail("Mail", [] { return !g_MailBox.mails.empty(); });

}  // namespace

const MailRecord* CMailBox::GetMail(Id id) const {
  auto mail = std::ranges::find(mails, id, &MailRecord::id);
  return mail == mails.end() ? nullptr : &*mail;
}

void CMailBox::UpdateMails(std::vector<MailRecord> news) {
  for (MailRecord& mail : news)
    if (!GetMail(mail.id)) mails.push_back(std::move(mail));
  auto age = [this](const MailRecord& mail) { return std::pair(mail.id == current, mail.id); };
  while (std::ssize(mails) > MAX_MAILS) mails.erase(std::ranges::min_element(mails, {}, age));
}

void CMailBox::DeleteMail(Id id) {
  std::erase_if(mails, [id](const MailRecord& mail) { return mail.id == id; });
}

Items CMailBox::GetReward(const std::vector<MailRecord>& mails) {
  Items reward;
  for (const MailRecord& mail : mails)
    for (auto [id, count] : mail.items) reward.push_back({id, count});
  return AddedUp(reward);
}

bool CMailBox::IsMailLegal(const Items& reward) {
  std::int64_t pieces = 0;
  for (const Item& item : reward)
    if (ConstantTemplate.IsTeamEquipID(item.id)) pieces += item.count;
  return pieces <= 0 || pieces + g_TeamEquipBag.GetSize() <= g_TeamEquipBag.GetMaxSize();
}
