// Plays a fight that the server has decided: both sides run in, act one after the other as the record says,
// and stand at the end as it says. What follows is in result.cpp.
#pragma once

#include <array>

#include "battle/gameunits/baseunit.h"

class CNormalStage : public CStage {
 public:
  explicit CNormalStage(StageInfo info);

  void EnterStage() override;
  void BeginStage() override;
  void EndStage() override;
  void FollowUp() override;
  void DestroyStage() override;

  void AppearDone() override;
  void HitTarget(BaseUnit& unit) override;
  void OnSpellFinish(BaseUnit& unit) override;
  void PlayHurtSound() override;
  void ActorReboundHP(std::int64_t value) override;
  void BackgroundChange(double seconds) override;
  void UnitDestroy(BaseUnit& unit) override;

  std::optional<glm::vec3> GetUnitOriPos(int slot) const override;
  std::optional<Target> GetCurRoundTarget() const override;
  int GetHitCount() const override { return std::max(int(hits.size()), 1); }
  bool IsHetiCasting() const override { return actorPos2 != 0; }
  std::optional<glm::vec3> GetHetiDestPosition(int slot) const override;
  Spot GetTeamCenterPos(int side) const override;
  Spot GetTeamRowPos(int slot) const override;

  double GetCurRoundIndex() const override { return roundIndex; }
  std::optional<std::pair<double, double>> GetHpPercentInfo() const override;
  Unit GetBossInfo() const override;
  Ref GetUnitAvatar(Id serverId) const override;
  Ref GetWarriorAvatar(int entry) const override;
  Ref GetCreatureAvatar(int entry) const override;

 protected:
  virtual void BeginFight();  ///< all units are there
  virtual void RoundLoop();   ///< the next action
  virtual void ShowHalo();
  Unit GetVictim(int slot) const;  ///< 13 and 14 are the shields of the main characters

  std::array<Spot, 15> born;            ///< by slot
  std::array<Unit, 15> units;           ///< by slot; 13 and 14 bear the shields
  std::array<std::int64_t, 2> maxHp{};  ///< of both sides

 private:
  // The way in.
  void Announce();
  void Bring(const UnitInfo& info, Unit& place, const Spot& start);
  void LoadHalo(Ref& halo);
  void Loaded();
  void OnLoadOver();
  void RunIn();
  bool MakesEntrance(const BaseUnit& unit) const;  ///< it does not run in
  void StartRoundLoop();
  enum Moment { BeforeFight = 1, AfterVictory = 2 };  ///< as the table has them
  int StoryOf(Moment moment) const;
  void Talk(int firstLine);
  void CheckTalkEvent(const struct Story& line);
  void ShowAssisUnit(Id serverId);

  // The fight.
  const SubRound& Current() const { return data.loopInfo[curRound - 1][curSubRound - 1]; }
  bool NextSubRound();  ///< false after the last one
  void Cast(const Deed& skill);
  void CastNothing();
  void HitNow(int hit, bool summed);
  void StrikeTogether(const Unit& target, double size);
  void StrikeNobody();
  void WaitForEnd(int seconds);
  void CheckNextRound(int count = 0);
  void ToNextRound();
  void CastBuffs(int hit, BuffActiveType::Type moment);
  void DoBuffTriggers(const std::vector<Triggers>& triggers);
  void HideHalo();

  // Who is who.
  Unit GetActor(int slot) const;  ///< 13 and 14 are the main characters
  Unit GetMainTarget() const;

  // The end.
  void ShowEndStageUnit();

  std::array<std::array<Spot, 2>, 2> stands;  ///< by side, for skills done together
  std::array<Spot, 2> leaderSpots;
  std::array<Unit, 2> leaders;
  std::array<Ref, 2> halos;  ///< under those who act
  mutable Unit boss;
  int birthMode = 0;             ///< AppearStatus: how the enemy comes
  int maxConfigRound = 0;        ///< rounds that such a fight may take
  int loads = 0, entrances = 0;  ///< still to come
  int curSubRound = 0;

  double roundIndex = 0;
  int actorPos = 0, actorPos2 = 0;  ///< 0 for nobody
  Unit actor, actor2;
  const BattlePerformanceTemplate *skillTpl = nullptr, *skillTpl2 = nullptr;
  Hits hits;  ///< of the running skill
  Victims victims;
  int hitTimes = 0;                ///< hits so far
  std::vector<BaseUnit*> casting;  ///< they still have to tell that they are done
  int casts = 0;
  bool settling = false;
};
