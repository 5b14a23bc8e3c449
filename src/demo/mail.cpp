// Mail: what the server writes to the player, with gifts or with a fight to watch.
#include "demo/mail.h"

#include "demo/fight.h"
#include "demo/player.h"

namespace Demo {

namespace {

constexpr int MAIL = 4;

struct Post {
  Id last = 0;  ///< the number of the newest
  std::vector<MailRecord> mails;
  std::map<Id, std::string> fights;  ///< by mail
};
Kept<Post> post("mail");

/// Keeps it, as the newest.
const MailRecord& Write(MailRecord mail, const Message& fight = {}) {
  mail.id = ++post->last;
  mail.sendname = "系统";
  mail.overtime = "7天";
  mail.PlayBack = !fight.empty();
  if (mail.PlayBack) post->fights[mail.id] = boost::json::serialize(fight);
  post->mails.push_back(std::move(mail));
  return post->mails.back();
}

void WriteFirst() {
  Write({.title = "欢迎来到游戏",
         .content = "新的冒险开始了，这份礼物请收好。",
         .items = {{2001, 50}, {10003, 10}}});
  Write({.title = "公告", .content = "家园里的邮箱会替你保管所有来信。"});
  const Side team = OwnTeam();
  if (team.empty()) return;
  Message fight = Fight(team, Monsters({1015, 1012}, 300));
  fight["StageID"] = 40002;
  Write({.title = "演习战报", .content = "队伍在演习中的表现都记在这里了。"}, fight);
}

// Teams are known by then.
const AtLogin tell(
    [] {
      if (!post->last) WriteFirst();
      Send(MAIL, 1, {{"MainInfo", ToJson(post->mails)}});
    },
    AtLogin::Place);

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
  auto fight = post->fights.find(ask["id"].Int());
  if (fight == post->fights.end()) return Refuse(ask);
  Reply(ask, {{"PlayBack", boost::json::parse(fight->second)}});
});

}  // namespace

void SendMail(MailRecord mail, const Message& fight) {
  Send(MAIL, 7, {{"MainInfo", boost::json::array{ToJson(Write(std::move(mail), fight))}}});
}

}  // namespace Demo
