// What the client makes of the fights that the server tells.
#include "battle/fightrecord.h"
#include "gametest.h"

namespace {

constexpr std::string_view kRecord = R"({
  "Team": {"1": {"id": 250140001, "HP": "1000", "Gas": 11, "stars": 2}, "4": {"id": 0}, "99": {"id": 5, "HP": 1},
           "7": {"id": 1015, "HP": 300, "TotalHP": 500, "isAssist": true}},
  "Names": {"0": "甲", "1": "乙"}, "EnemyInfo": {"Name": "丙", "serverid": 0, "MainID": 3},
  "Fight": {
    "1": {"3": [], "1": [
            {"BeginBuff": {"Buff": 1021, "7": {"HP": -5, "NoAction": true, "DisperseBuff": [["1021", 2]]}}},
            {"Main": {"10": {"Skill": 250103}, "2": {"Skill": "250203", "Gas": 0}}, "Target": [
              [{"Pos": "7", "HP": -500, "SpecialType": 2, "MainTarget": 0}, {"Pos": 8, "SpecialType": 77}], [{"Pos": 7}]]},
            {"Main": {"1": {"Buff": 1021, "Round": 2, "OverlayType": 4, "IsAttackRemove": 1}}, "Target": [[{"Pos": 7}]]},
            {"action": 3}, 5, null],
          "2.5": [{"Main": {"1": {"Skill": 0}}}]},
    "2": [], "4": {"9": []}},
  "Winer": "1", "LeftHPs": {"1": 1000, "7": 0}})";

struct FightRecord : testing::Test {
  static std::optional<StageInfo> Build(std::string_view text) {
    std::optional<JsonValue> record = ParseJson(text);
    return BuildStageInfo(*record, 101);
  }
};

}  // namespace

TEST_F(FightRecord, TellsWhoFights) {
  StageInfo info = *Build(kRecord);
  ASSERT_EQ(info.team.size(), 2u) << "0 is an empty slot, and there is no slot 99";
  const UnitInfo &hero = info.team[1], &boss = info.team[7];
  EXPECT_TRUE(hero.isWarrior && hero.warriorEntry == 25014 && hero.stars == 2);
  EXPECT_EQ(std::pair(hero.hp, hero.maxHp), std::pair(std::int64_t(1000), std::int64_t(1000)));
  EXPECT_EQ(hero.angry, 8);
  EXPECT_TRUE(boss.isCreature && boss.isAssist && boss.maxHp == 500);
  EXPECT_TRUE(info.isShowBossHp);
  EXPECT_EQ(info.mainHeroTeam[0].name, "甲");
  EXPECT_EQ(info.mainHeroTeam[1].name, "丙");
  EXPECT_EQ(info.mainHeroTeam[1].profession, 0) << "who knows no wings sees no main characters";
  EXPECT_EQ(info.winner, 1);
  EXPECT_EQ(info.leftHps, (std::map<int, std::int64_t>{{1, 1000}, {7, 0}}));
}

TEST_F(FightRecord, TellsWhatHappensInItsOrder) {
  StageInfo info = *Build(kRecord);
  ASSERT_EQ(info.loopInfo.size(), 2u) << "what follows a gap is not read";
  const std::vector<SubRound>& round = info.loopInfo[0];
  ASSERT_EQ(round.size(), 3u);
  EXPECT_TRUE(round[0].index == 1 && !round[0].ischild && round[1].index == 2.5 && round[1].ischild);

  const Deed& skill = *round[0].skill;
  EXPECT_EQ(skill.attackers[0].pos, 2) << "who spends rage leads, even none";
  EXPECT_EQ(skill.attackers[1].pos, 10);
  ASSERT_EQ(skill.victims.size(), 2u);
  const HitEntry &hit = skill.victims[0][0], &other = skill.victims[0][1];
  EXPECT_TRUE(hit.victimPos == 7 && hit.hpChange == -500 && hit.hitType == HitType::Crit && hit.mainTarget);
  EXPECT_TRUE(!other.hpChange && other.hitType == HitType::Hit && !other.mainTarget);

  const auto& [slot, trigger] = round[0].buffTriggers[0][0];
  EXPECT_TRUE(slot == 7 && trigger.HP == -5 && trigger.NoAction);
  EXPECT_EQ(trigger.Disperse[0].buffId, 1021);

  const Attacker& source = round[0].buffs[0].attackers[0];
  EXPECT_TRUE(source.buff == 1021 && source.round == 2 && source.isAttackRemove);
  EXPECT_EQ(round[1].skill->attackers[0].attackerSkill, 0);
}

TEST_F(FightRecord, HoldsNoAmountThatRunsOver) {
  StageInfo info = *Build(R"({"Team":{"1":{"id":1011,"HP":9223372036854775807,"TotalHP":-5}},
    "Fight":{"1":{"1e99":[{"Main":{"1":{"Skill":1e99}},"Target":[[{"Pos":-7e9,"HP":-9223372036854775808}]]}]}}})");
  const HitEntry& hit = info.loopInfo[0][0].skill->victims[0][0];
  EXPECT_LT(-*hit.hpChange + info.team[1].hp, 1e16);
  EXPECT_EQ(info.team[1].maxHp, info.team[1].hp);
}

TEST_F(FightRecord, MayCountInLists) {
  StageInfo info =
      *Build(R"({"Team":[{"id":1011,"HP":9}],"Fight":[[[{"Main":[{"Skill":101}],"Target":[[{"Pos":7}]]}]]],
    "LeftHPs":[3]})");
  EXPECT_TRUE(info.team[1].hp == 9 && info.leftHps[1] == 3 &&
              info.loopInfo[0][0].skill->attackers[0].pos == 1);
}

TEST_F(FightRecord, WithoutAFightIsNone) {
  for (auto text : {"{}", "[]", R"({"Fight":null,"Winer":1})"}) EXPECT_FALSE(Build(text)) << text;
  EXPECT_TRUE(Build(R"({"Fight":{},"Team":5,"LeftHPs":"x","Names":[],"MineInfo":3})")->loopInfo.empty());
}
