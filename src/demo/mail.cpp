// Mail: what the server writes to the player, with gifts or with a fight to watch.
#include "demo/mail.h"

#include "demo/fight.h"
#include "demo/player.h"
#include "logic/rewards.h"
#include "network/msgmail.h"

namespace Demo {

namespace {

struct Post {
  Id last = 0;  ///< the number of the newest
  std::vector<MailRecord> mails;
  std::map<Id, std::string> fights;  ///< by mail
};
Kept<Post> post("mail");
constexpr const char* kKept = "长期有效";

/// Keeps it, as the newest.
const MailRecord& Write(MailRecord mail) {
  mail.id = ++post->last;
  mail.sendname = "系统";
  mail.overtime = kKept;
  post->mails.push_back(std::move(mail));
  return post->mails.back();
}

void WriteFirst() {
  Write({.title = "欢迎来到这座城市",
         .content = "新的冒险开始了，这份礼物请收好。",
         .items = {{2001, 50}, {10003, 10}}});
  Write({.title = "公告", .content = "家园里的邮箱会替您保管所有来信。"});
  Write({.title = "演习战报", .content = "队伍在演习中的表现都记在这里了。", .PlayBack = 1});
}

/// The first mail tells of a fight that is decided when he watches it.
Message Drill() {
  const Side team = OwnTeam();
  Message fight = Fight(team, Monsters({1015, 1012, 1012}, PowerOf(team) / 2));
  fight["StageID"] = 40002;
  return fight;
}

const AtLogin tell([] {
  if (!post->last) WriteFirst();
  for (MailRecord& mail : post->mails) mail.overtime = kKept;  // older ones promised a week
  Send(MAIL, 1, {{"MainInfo", ToJson(post->mails)}});
});

void Forget(Id mail) {
  std::erase_if(post->mails, [mail](const MailRecord& other) { return other.id == mail; });
  post->fights.erase(mail);
}

const Answers take(MAIL, 3, [](Json ask) {
  const Id id = ask["id"].Int();
  auto mail = std::ranges::find(post->mails, id, &MailRecord::id);
  if (mail == post->mails.end()) return Refuse(ask);
  const Items gifts = CMailBox::GetReward({*mail});
  Forget(id);
  Reward(gifts);
  Reply(ask, {{"id", id}});
});

const Answers takeAll(MAIL, 5, [](Json ask) {
  const Items gifts = CMailBox::GetReward(post->mails);
  post->mails.clear();
  post->fights.clear();
  Reward(gifts);
  Reply(ask);
});

const Answers replay(MAIL, 21, [](Json ask) {
  const Id id = ask["id"].Int();
  auto mail = std::ranges::find(post->mails, id, &MailRecord::id);
  if (mail == post->mails.end() || !mail->PlayBack) return Refuse(ask);
  auto fight = post->fights.find(id);
  if (fight == post->fights.end()) return Reply(ask, {{"PlayBack", Drill()}});
  Reply(ask, {{"PlayBack", ParseJson(fight->second).value_or(JsonValue())}});
});

}  // namespace

void SendMail(MailRecord mail, const Items& gifts, const Message& fight) {
  for (const Item& item : AddedUp(gifts)) mail.items.push_back({item.id, int(item.count)});
  mail.PlayBack = !fight.empty();
  const MailRecord& written = Write(std::move(mail));
  if (written.PlayBack) post->fights[written.id] = Dump(fight);
  Send(MAIL, 7, {{"MainInfo", boost::json::array{ToJson(written)}}});
}

void SendPrize(const std::string& ranking, int place, const Items& prize, int times) {
  if (prize.empty()) return;
  const MailRecord mail{.title = ranking + "奖励",
                        .content = place ? Format("您在%s中获得第%d名，这是您的奖励。", ranking, place)
                                         : Format("您在%s中达到了领奖要求，这是您的奖励。", ranking)};
  while (times-- > 0) SendMail(mail, prize);
}

}  // namespace Demo
