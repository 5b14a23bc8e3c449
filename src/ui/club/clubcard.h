// What the club's windows show alike. The part "ClubCard" is a club; a row that is one counts its own
// controls from 5. Members and applicants are player cards.
#pragma once

#include "logic/clubmgr.h"
#include "network/request.h"

namespace ClubCard {

enum Control { Badge, Name, Level, Leader, Members };
void Show(Ref card, const ClubRecord& club);

}  // namespace ClubCard

void ShowMember(Ref playerCard, const ClubMember& member);

/// "19/20", green, or red when nobody else fits in.
std::string MembersOf(const ClubRecord& club);
/// What the president has written for its members.
std::string NoticeOf(const ClubRecord& club);
std::string JoinTypeOf(int needapply);
std::string LevelLimitOf(int level);
/// Why the server refuses a name, by its "ret".
std::string BadClubName(int ret);

/// For ways that only members may go.
bool HasClub(bool tell);
/// Windows of members can be reached before the server has told of the club: asks for it then.
void AskForClub();
/// Goes on when the server has told of it.
void WithClub(std::function<void()> go);
