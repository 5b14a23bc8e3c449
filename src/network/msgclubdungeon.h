// The club's dungeon: its fights, and what the dead bosses leave.
#pragma once

#include "logic/warrior.h"
#include "network/msgclub.h"

class CMsgClubDungeon : public Message {
 public:
  CMsgClubDungeon();

  Request& RequestFBChapterTypeReward(int boss, int place, int floor);  ///< a box that a boss has left
  Request& RequestFBChapterReward(int floor);
  Request& RequestFBGloryInfo();
  Request& ClubFBWarriorChange(int boss, const TeamLayout& team);
  Request& RequestEnterClubStage(int floor, int boss);
  Request& RequestClubGuajiSummary();  ///< what the fight has brought

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    FB_ADD_PRIZE = 36,
    FB_ADD_CHALLENGE_ALL,
    FB_SUMMARY,
    BROMD = 40,
    FB_GET_STAGE_PRIZE = 61,
    FB_GET_CHAPTER_PRIZE,
    FB_STAGE_PRIZE_INFO,
    FB_GLORY_INFO,
    FB_TEAM_CHANGE,
    FB_CHALLENGE_REMAIN_TIME,
    ClubFBWarriorChanged = 76,
    FB_GUAJI_ENTER_BATTLE = 85,
    FB_GUAJI_SUMMARY
  };
};

inline CMsgClubDungeon g_MsgClubDungeon;
