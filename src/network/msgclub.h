// Clubs: the player's own one and those that he may join.
#pragma once

#include "logic/warrior.h"
#include "network/message.h"

namespace MSGTYPE { constexpr int CLUB = 138; }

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

  // The dungeon.

  Request& RequestFBChapterTypeReward(int boss, int place, int floor);  ///< a box that a boss has left
  Request& RequestFBChapterReward(int floor);
  Request& RequestFBGloryInfo();
  Request& ClubFBWarriorChange(int boss, const TeamLayout& team);
  Request& RequestEnterClubStage(int floor, int boss);
  Request& RequestClubGuajiSummary();  ///< what the fight has brought

  // The war.

  Request& RequestClubWarInfo();  ///< all of it
  Request& RequestClubWarBuildingInfo(int stronghold);
  Request& RequestClubWarGotoBuilding(int stronghold);
  Request& RequestClubWarSpeedUp();     ///< he is there at once
  Request& RequestClubWarExitBattle();  ///< he leaves the map
  Request& RequestClubWarFight(Id player);
  Request& RequestClubWarBossFight();
  Request& RequestClubWarFire(int stronghold);  ///< which one his club shall attack; 0 for none
  Request& RequestClubWarAllReport();
  Request& RequestClubWarReplay(Id report);
  Request& RequestClubWarRank(int ranking);  ///< a ClubWarRanking
  Request& RequestClubWarMyRank();

  void Process(const Json& reply) override;
  void OnNewDay() override;
  void OnReLogin() override;

 private:
  enum Action {
    CLUBENTER = 1, MYCLUBINFO, INFOOFME, JOINMSG, CLUBCREATE, JOINCLUB, CANCELJOINCLUB, ADDONEPEOPLE,
    EXITCLUB, LOADMEMBERINFO, MEMBERINFOCHG, CHGCLUBNAME, EDTNOTICE, UPLEVCLUB, CHGCLUBSETTING,
    INVESTINDUSTRY, GETINVESTREWARD, SETJOB = 19, AGREEJOIN, REFUSEJOIN, CLUBLOG, QUICKJOIN, CAP_ADDONE =
    30, CAP_DELONE, CAP_OUTMEMBER, RESETCLUB, FB_ADD_PRIZE = 36, FB_ADD_CHALLENGE_ALL, FB_SUMMARY, BROMD =
    40, ROLL_INFO = 50, ROLL_DICE, ROLL_AGAIN, ROLL_PRIZE, FB_GET_STAGE_PRIZE = 61, FB_GET_CHAPTER_PRIZE,
    FB_STAGE_PRIZE_INFO, FB_GLORY_INFO, FB_TEAM_CHANGE, FB_CHALLENGE_REMAIN_TIME, ClubImpeach,
    CLUBGIFTSMALLBOXOPEN, CLUBGIFTVIGBOXOPEN, CLUBGIFTSMALLBOXOPENRETURN, CLUBGIFTLOGINDATA,
    CLUBGIFTONEKEYBOX, CLUBPERSETYBOXDATA, ClubAddBOXIDONE, ClubFBWarriorChanged = 76, ClubWatchMemeroys,
    FB_GUAJI_ENTER_BATTLE = 85, FB_GUAJI_SUMMARY, CLUBWAR_BATTLE_BEGIN = 90, CLUBWAR_BATTLE_END,
    CLUBWAR_GET_ALL_INFO, CLUBWAR_GET_ONE_BUILD_INFO, CLUBWAR_GOTO_BUILD, CLUBWAR_FIGHT, CLUBWAR_SET_FIRE = 97,
    CLUBWAR_GET_REPORT, CLUBWAR_SEND_ONE_REPORT, CLUBWAR_REPLAY, CLUBWAR_GET_GLOTY, CLUBWAR_SPEED_UP,
    CLUBWAR_MY_RANK, CLUBWAR_EXIT_BATTLE, CLUBWAR_UPDATE_HP = 110, CLUBWAR_EXIT_BUILD = 112, CLUBWAR_IN_BUILD,
    CLUBWAR_SCORE_CHANGE, CLUBWAR_BUILD_CLUB_CHANGE, CLUBWAR_CHANGE_INFO = 119, CLUBWAR_BOSS_BATTLE = 121,
    CLUBWAR_BOSS_LEFT_BLOOD = 123, CLUBWAR_BOSS_INFO
  };

  static void ProcessDungeon(const Json& reply);
  static void ProcessWar(const Json& reply);
  static void OnLeftStronghold(const Json& reply);
  static void OnWarScore(const Json& told);
  static void OnJobChange(const Json& reply);
  static void OnMyJobChange(const Json& reply);
  static void OnImpeachment(const Json& reply);
};

inline CMsgClub g_MsgClub;
