// The player's club: the club itself, his membership, and what its members share.
#pragma once

#include <array>

#include "lib/clock.h"
#include "lib/json.h"

struct club_level;

/// A lower number ranks higher; 0 is who has been expelled.
namespace ClubJob {
enum Type : int { Expelled, President, VicePresident, Elite, Normal };
}

/// A club. Others than his own come without what only members know.
struct ClubRecord {
  Id clubid = 0;
  std::string name;
  int icon = 0;  ///< a row of club_icon
  int level = 0;
  std::int64_t clubmoney = 0;
  Id captain = 0;
  std::string captainname;
  Id captainservicerid = 0;
  int peoplenums = 0;
  int rank = 0;
  std::string desc;            ///< what the president tells the members
  int limitlevel = 0;          ///< who wants to join needs it; 0 asks for none
  int needapply = 0;           ///< how one joins, a text of "clubLimitType" from 0 on
  int appoint = 0, times = 0;  ///< points and investments of the day
  Id boxid = 0;                ///< the big box that the keys open
  int boxlv = 0, boxexp = 0, keyexp = 0;
  int chapter = 0;                 ///< of its dungeon, where it fights now
  std::map<int, int> ChapterInfo;  ///< 1 for the floors that it has passed today
  int assister = 0;                ///< the stronghold that it attacks in the war; 0 for none in particular
  int bosskills = 0;               ///< how often it has beaten the guardian there

  enum Joining : int { Open, OnRequest, Closed };  ///< values of `needapply`

  const club_level* Level() const;  ///< a club that is not known yet has the first one
  int MostMembers() const;
  bool IsFull() const { return peoplenums >= MostMembers(); }
  std::string BadgePath() const;
};

/// What the server tells of a member; applicants and members of other clubs are some of it.
struct ClubMember {
  Id user_id = 0, serverid = 0;
  std::string name;
  Id icon = 0;
  int level = 0;
  std::int64_t fight = 0;
  int job = ClubJob::Normal;
  std::int64_t contribute = 0;
  int viplv = 0;
  int online = 0;          ///< 1 while he is there
  double lastofftime = 0;  ///< seconds since he has left
  double time = 0;         ///< of an applicant: seconds since he applied
};
using ClubMembers = std::vector<ClubMember>;

/// The player's own membership.
struct ClubMembership {
  Id clubid = 0;  ///< 0 while he is in none
  int job = ClubJob::Normal;
  double time = 0;                    ///< seconds since he has joined, when the server told it
  double jointime = 0;                ///< the moment
  int it = 0, server = 0, house = 0;  ///< 1 for the industry in which he has invested today
  std::map<int, int> prize;           ///< the day's boxes: 1 for those that he has opened
};

/// The game of dice: what lies on the table, and what the day has left.
struct ClubDice {
  static constexpr int kTop = 6;
  std::array<int, 6> faces{};  ///< 0 while no game is on the table
  int bought = 0, thrownAgain = 0, games = 0;

  bool IsOnTable() const;
  int Tops() const;
};

struct ClubLogEntry {
  std::string dowhat;
  double time = 0;  ///< seconds since then
};

/// A box that a member has earned for all.
struct ClubGiftBox {
  Id id = 0, boxid = 0;
  std::string name, data;
};

class CClubMgr {
 public:
  ClubRecord club;  ///< his own; nothing in it until the server has told of it
  ClubMembership me;
  ClubDice dice;
  ClubMembers members, applications;
  std::vector<std::string> investments;  ///< the latest ones, as texts
  std::vector<ClubLogEntry> log;
  std::vector<ClubGiftBox> gifts;  ///< the newest first
  std::vector<Id> bigBoxes;        ///< those that he may open
  std::int64_t magicClubCoin = 0;  ///< earned by helping others in the magic school

  int buyChallenge = 0;      ///< challenges of the dungeon bought today
  int buyTeamChallenge = 0;  ///< and assaults of the whole team

  bool IsJoinClub() const { return me.clubid != 0; }
  int GetClubLevel() const { return club.level; }
  int GetFBChapter() const { return club.chapter; }

  void SetMembership(Json record);
  /// Only a member is told of his club: whoever hears of it belongs to it, whichever message came first.
  void KnowMembership();
  void SetMyJob(int job);
  void SetClubZero();  ///< he has left, or had to
  bool IsMyJoinTimeEnough() const;
  bool IsClubLeaderOffTimeEnough() const;

  // Clubs that he may join.

  std::vector<ClubRecord> clubs;
  std::vector<Id> appliedTo;
  Timer mayJoin;  ///< who has left a club has to wait
  /// All of these anew, for who comes without a club.
  void SetClubEnterData(Json reply);
  /// Whatever a message tells of his own club or of others; the rest stays.
  void SetClubData(Json reply);
  bool IsApplyClub(Id id) const;

  // Members and applicants.

  static void Sort(ClubMembers& all);  ///< the highest job first, then the strongest
  void SetMembers(ClubMembers all);
  const ClubMember* GetMember(Id player) const;
  void SetMemberJob(Id player, int job);
  void RemoveMember(Id player);
  std::int64_t GetClubFight() const;
  void AddNewJoin(const ClubMember& applicant);
  void DelApplyById(Id player);

  // Investing.

  void ResetMyInvest(int industry);
  int InvestedIn() const;  ///< the industry of today, 0 for none
  /// He has not invested yet, or a box waits for him.
  bool ChkExistPrize() const;
  bool IsBoxOpened(int box) const;

  // Dice.

  /// Nine numbers: the faces and what is used up. The counters, if they came, are newer.
  void SetRollInfo(Json told, Json counters);
  int GamesLeft() const;
  int FreeThrowsLeft() const;  ///< second throws that cost nothing
  int ThrowPrice() const;      ///< of the next one that does
  bool CanRoll() const;

  // Gifts.

  void SetClubBoxGift(std::vector<ClubGiftBox> boxes);
  void AddClubBoxGift(const ClubGiftBox& box);
  int MostGifts() const;  ///< 0 while the club is not known
  bool CheckGift() const { return !gifts.empty() || !bigBoxes.empty(); }

  void ResetData();  ///< the next day

 private:
  void SetCaptain(const ClubMember& president);
};

extern CClubMgr g_ClubMgr;
