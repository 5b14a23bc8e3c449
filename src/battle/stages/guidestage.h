// The battle that a new player watches before he has a role. The client knows it by heart: three heroes hold
// off a monster and almost lose, three more come to help. In between they talk; a tap goes on with that, and so
// does time.
#pragma once

#include <set>

#include "battle/stages/guidestageinfo.h"
#include "battle/stages/normalstage.h"
#include "data/template/story.h"

class CGuideStage : public CNormalStage {
 public:
  /// Plays it; then the player chooses one of the names in `createData` of the stage manager, or his own.
  static void Play();

  CGuideStage();
  bool IsPrologue() const override { return true; }
  void EnterStage() override;
  void EndStage() override;
  void OnClickMask() override;
  void CheckOpenVideo() override;

 private:
  explicit CGuideStage(GuideStageInfo info);
  void BeginFight() override;
  void RoundLoop() override;
  void ShowHalo() override {}
  void GoOn();

  bool CheckBloodEvents();
  void DoDialog();
  void TalkLoop();
  void NextTalk();
  void HideAllTalk();
  void DoEvent(const Story& line);
  void BornSpecialUnit(Id role);
  Unit GetUnit(Id role) const;

  std::vector<UnitInfo> nextTeam;
  int waitsFor = 2;  ///< before the fight begins: the story that is read, and the units
  std::size_t nextTrigger = 0;
  int curDialogEntry = 1;  ///< the line with which they will go on
  std::vector<const Story*> talks;
  std::size_t talkIndex = 0;  ///< of `talks`, the line that is said
  Ref pause;                  ///< until the next one
  bool enableToNextTalk = false;
  std::vector<Unit> talkingList;  ///< what these have said can still be read
  std::set<Id> coming;            ///< their models are being loaded
  bool isTold = false;
};
