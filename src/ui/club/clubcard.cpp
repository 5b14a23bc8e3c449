#include "ui/club/clubcard.h"

#include "data/gamemessage.h"
#include "lib/text.h"
#include "network/msgclub.h"
#include "ui/playercard.h"

void ClubCard::Show(Ref card, const ClubRecord& club) {
  card[Badge]->texture = club.BadgePath();
  card[Name]->text = WithoutMarkup(club.name);
  card[Level]->text = GameMessage("clubJustLv", club.level);
  card[Leader]->text =
      GameMessage("ClubLeaderName", NameWithServer(club.captainname, club.captainservicerid));
  card[Members]->text = MembersOf(club);
}

void ShowMember(Ref playerCard, const ClubMember& member) {
  PlayerCard{.icon = member.icon,
             .name = member.name,
             .server = member.serverid,
             .level = std::max(member.level, 1),
             .power = member.fight,
             .vip = member.viplv}
      .Show(playerCard);
}

std::string MembersOf(const ClubRecord& club) {
  return Format("[%s]%d/%d[-]", club.IsFull() ? "FF0000" : "00FF00", club.peoplenums, club.MostMembers());
}

std::string NoticeOf(const ClubRecord& club) {
  return WithoutBrackets(ScriptHelp::ReplaceHideWords(club.desc));
}

std::string JoinTypeOf(int needapply) {
  const std::string type = GameMessageAt("clubLimitType", needapply + 1);
  return type.empty() ? "XX" : type;
}

std::string LevelLimitOf(int level) {
  return level ? GameMessage("clubLvLimit", level) : GameMessage("clubNoLvLimit");
}

std::string BadClubName(int ret) {
  return GameMessage(ret == 1 ? "clubNameRepeat" : ret == 2 ? "clubNameSensitive" : "clubNameError");
}

bool HasClub(bool tell) {
  if (tell && !g_ClubMgr.IsJoinClub()) Tell("clubNoClub");
  return g_ClubMgr.IsJoinClub();
}

void AskForClub() {
  if (!g_ClubMgr.club.clubid) g_MsgClub.GetClubData();
}

void WithClub(std::function<void()> go) {
  if (g_ClubMgr.club.clubid) return go();
  g_MsgClub.GetClubData().ThenShow([go](const Json& reply) {
    if (CMsgClub::IsOwnClub(reply)) go();
  });
}
