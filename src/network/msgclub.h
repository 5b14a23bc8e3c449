// Clubs: the player's own one and those that he may join. Their dungeon and their war have classes of their own.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int CLUB = 138;
}

class CMsgClub : public Message {
 public:
  CMsgClub() : Message(MSGTYPE::CLUB) {}

  /// Who is in a club gets its record, everybody else the clubs that he may join.
  Request& GetClubData();
  static bool IsOwnClub(const Json& reply);  ///< which of both has come

  Request& CreateClub(const std::string& name, int icon);
  Request& JoinClubById(Id club);
  Request& CancelJoinClubById(Id club);
  Request& QuickJoinClub();  ///< the server chooses one
  Request& QuitClub();
  Request& WacthClubMemeroys(Id club);  ///< who is in it

  // What members do.

  Request& GetClubMember();
  Request& ChgTheClubName(const std::string& name);
  Request& ChgClubNotice(const std::string& text);
  Request& UplevTheClub();
  Request& ChgTheSetting(int limitlevel, int needapply);
  Request& SetNewJob(Id player, int job, Id server);  ///< 0 expels him
  Request& AgreeJoinClub(Id player);
  static constexpr int kInAnother = 2, kTakenIn = 3;  ///< its "ret"; with any other one the club is full
  Request& RefuseJoinClub(Id player);
  Request& QusetLog();
  Request& RequestClubImpeach(Id leader);

  Request& InvestTheIndustry(int industry);
  Request& GetRewardByTYpe(int box);

  Request& Roll();
  Request& RollAgain();
  Request& GetRollPrize();

  Request& GetClubGiftBox(Id gift);
  Request& GetClubGiftPersent();  ///< a big box
  Request& ClickOneKeyBoxOpen();

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    CLUBENTER = 1,
    MYCLUBINFO,
    INFOOFME,
    JOINMSG,
    CLUBCREATE,
    JOINCLUB,
    CANCELJOINCLUB,
    ADDONEPEOPLE,
    EXITCLUB,
    LOADMEMBERINFO,
    MEMBERINFOCHG,
    CHGCLUBNAME,
    EDTNOTICE,
    UPLEVCLUB,
    CHGCLUBSETTING,
    INVESTINDUSTRY,
    GETINVESTREWARD,
    SETJOB = 19,
    AGREEJOIN,
    REFUSEJOIN,
    CLUBLOG,
    QUICKJOIN,
    CAP_ADDONE = 30,
    CAP_DELONE,
    CAP_OUTMEMBER,
    RESETCLUB,
    ROLL_INFO = 50,
    ROLL_DICE,
    ROLL_AGAIN,
    ROLL_PRIZE,
    ClubImpeach = 67,
    CLUBGIFTSMALLBOXOPEN,
    CLUBGIFTVIGBOXOPEN,
    CLUBGIFTSMALLBOXOPENRETURN,
    CLUBGIFTLOGINDATA,
    CLUBGIFTONEKEYBOX,
    CLUBPERSETYBOXDATA,
    ClubAddBOXIDONE,
    ClubWatchMemeroys = 77
  };

  static void OnJobChange(const Json& reply);
  static void OnMyJobChange(const Json& reply);
  static void OnImpeachment(const Json& reply);
};

inline CMsgClub g_MsgClub;
