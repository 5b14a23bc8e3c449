// The places where single heroes train for hours, as far as the server has told of them.
#pragma once

#include <map>

#include "logic/session.h"
#include "logic/warrior.h"

/// One of the places. They are numbered like the rows of DtcombatcustomsTemplate.
struct TrialRecord {
  int isOpen, isSuccess;  ///< 1: its guard can be fought, and has been beaten
  int triType;            ///< what is trained
  double beginTime;       ///< server time, 0 while nobody trains there
  double triTimeType;     ///< for so many hours
  TeamLayout layout;      ///< who trains, the hero that was sent first
  Items reward;           ///< waits to be taken

  double GetEndTime() const { return beginTime > 0 ? beginTime + triTimeType * 3600 : 0; }
  bool IsOver() const;  ///< or nobody trains there
};

/// What has happened to him who trains.
struct TrialStageRecord {
  std::vector<int> textDes;     ///< rows of DtcombateventTemplate, in the order of time
  std::vector<int> warriorDes;  ///< a friend of the place, from 1; 0 for none, or for whoever trains
  Items reward;                 ///< what each has brought
};

class CTrials {
 public:
  void SetTrialData(Json list);
  /// nullptr when the server has told of no such place.
  const TrialRecord* GetTrialData(int place) const;
  const TrialRecord* GetTrialByStage(int stage) const;
  /// A hero has been sent to a stage, or his training is looked at.
  void SetTrialStageData(Json record, int stage);
  const TrialStageRecord& GetTrialStageData() const { return trailStageData; }

  // The fight for a place is over, which may open the next one.
  void UpdateTrialSuccess(int stage, int isSuccess);
  void SetStageOpen(int stage, int isOpen);
  /// The reward has been taken: the place is free.
  void ClearTrialData(int stage);

  /// A place is open to the player, and nobody trains there.
  bool IsTrialPrompt() const;

  /// The stage of the first guard who has not been beaten; 0 when all have.
  int GetTrialCurStageId() const;
  /// Who can be sent: the strongest of each character of whom nobody trains, and behind them those who train.
  Warriors GetTrialChooseWarriors() const;

  /// He has been sent to train.
  bool IsTrialWarrior(Id hero) const;

 private:
  TrialRecord* Of(int stage);

  std::map<int, TrialRecord> trailData;  // by place
  TrialStageRecord trailStageData;
};

extern CTrials g_Trials;
