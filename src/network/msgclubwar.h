// The war between clubs.
#pragma once

#include "network/msgclub.h"

// Asks for the state of the war and for moves and fights in it, and takes in what the server tells
// of them. The requests only send; changes to the war data happen in Process when a message
// arrives, whether asked for or not.
class CMsgClubWar : public Message {
 public:
  CMsgClubWar();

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
  void OnReLogin() override;

 private:
  // The server's numbers, with gaps: CLUBWAR_FIGHT is 95 and CLUBWAR_SET_FIRE 97. A name put in
  // between shifts those after it up to the next explicit value.
  enum Action {
    CLUBWAR_BATTLE_BEGIN = 90,
    CLUBWAR_BATTLE_END,
    CLUBWAR_GET_ALL_INFO,
    CLUBWAR_GET_ONE_BUILD_INFO,
    CLUBWAR_GOTO_BUILD,
    CLUBWAR_FIGHT,
    CLUBWAR_SET_FIRE = 97,
    CLUBWAR_GET_REPORT,
    CLUBWAR_SEND_ONE_REPORT,
    CLUBWAR_REPLAY,
    CLUBWAR_GET_GLOTY,
    CLUBWAR_SPEED_UP,
    CLUBWAR_MY_RANK,
    CLUBWAR_EXIT_BATTLE,
    CLUBWAR_UPDATE_HP = 110,
    CLUBWAR_EXIT_BUILD = 112,
    CLUBWAR_IN_BUILD,
    CLUBWAR_SCORE_CHANGE,
    CLUBWAR_BUILD_CLUB_CHANGE,
    CLUBWAR_CHANGE_INFO = 119,
    CLUBWAR_BOSS_BATTLE = 121,
    CLUBWAR_BOSS_LEFT_BLOOD = 123,
    CLUBWAR_BOSS_INFO
  };

  // Takes the whole reply, while OnWarScore takes only its "Info".
  static void OnLeftStronghold(const Json& reply);
  static void OnWarScore(const Json& told);
};

inline CMsgClubWar g_MsgClubWar;
