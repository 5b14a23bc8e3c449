#include "battle/fightrecord.h"

#include <algorithm>
#include <cmath>

#include "data/template/creaturetemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/wingmgr.h"

namespace {

/// Visits what is kept under numbers; a server may write 1, 2, 3 ... as a list.
void ForEachNumber(Json values, auto visit) {
  double position = 0;
  values.ForEach([&](std::string_view key, Json value) {
    ++position;
    visit(values.IsList() ? position : TextNumber(key).value_or(0), value);
  });
}

/// 0 for what is none.
int Slot(double number) { return number >= 1 && number <= 14 ? int(number) : 0; }

/// Amounts are added up; none is so large that a sum could run over.
std::int64_t Amount(Json value, std::int64_t otherwise = 0) {
  constexpr std::int64_t most = 1'000'000'000'000'000;
  return std::clamp(value.Int(otherwise), -most, most);
}

template <class T>
std::optional<T> Maybe(Json value) {
  if (!value.AsNumber()) return {};
  if constexpr (sizeof(T) == 8) return Amount(value);
  else return value.As<T>();
}

/// Any value but false stands for yes, 0 too.
bool IsMarked(Json value) { return value && value.Text() != "false"; }

std::vector<Dispelled> ReadDispelled(Json list) { return list.As<std::vector<Dispelled>>(); }

UnitInfo ReadUnit(int slot, Json entry) {
  UnitInfo unit;
  unit.allIndex = slot;
  unit.hp = std::max<std::int64_t>(Amount(entry["HP"]), 0);
  unit.maxHp = std::max(Amount(entry["TotalHP"], unit.hp), unit.hp);
  unit.angry = std::clamp(entry["Gas"].As<int>(), 0, 8);
  unit.serverId = entry["id"].Int();
  unit.isAssist = entry["isAssist"].Bool();
  unit.deifyEnhanceLevel = Maybe<int>(entry["deifyEnhanceLevel"]);
  if (const auto* creature = Find<CreatureTemplate>(unit.serverId)) {
    unit.isCreature = true;
    unit.cretureEntry = creature->entry;
  } else {
    unit.isWarrior = true;
    unit.warriorEntry = Template::GetWarriorNewTypeId(unit.serverId);
    unit.stars = Maybe<int>(entry["stars"]);
  }
  return unit;
}

/// The main character of side 0 or 1. He shows himself only to players who know wings.
UnitInfo ReadMainHero(int side, Json entry) {
  UnitInfo unit;
  const Id server = entry["serverid"].Int();
  unit.name = GLGetNameWithServer(entry["Name"].Text(), server ? std::optional(server) : std::nullopt);
  unit.playerId = entry["id"].Int(side + 1);
  unit.dressId = entry["MainFashionID"].As<int>();
  if (g_WingMgr.IsWingOpen()) {
    unit.profession = entry["MainID"].As<int>();
    unit.wingId = entry["WingID"].As<int>();
  }
  return unit;
}

HitEntry ReadHit(Json entry) {
  HitEntry hit;
  hit.victimPos = entry["Pos"].As<int>();
  hit.hpChange = Maybe<std::int64_t>(entry["HP"]);
  if (int type = entry["SpecialType"].As<int>(); type >= HitType::Hit && type <= HitType::Block)
    hit.hitType = HitType::Type(type);
  hit.mainTarget = IsMarked(entry["MainTarget"]);
  hit.Gas = Maybe<std::int64_t>(entry["Gas"]);
  hit.Speed = Maybe<std::int64_t>(entry["Speed"]);
  hit.Defence = Maybe<std::int64_t>(entry["Defence"]);
  hit.physicAttack = Maybe<std::int64_t>(entry["PhysicAttack"]);
  hit.FinalDamage = Maybe<std::int64_t>(entry["FinalDmage"]);
  hit.FinalDamageReduce = Maybe<std::int64_t>(entry["FinalDmageReduce"]);
  hit.ReboundHP = Maybe<std::int64_t>(entry["ReboundHP"]);
  hit.ShiledHP = Maybe<std::int64_t>(entry["ShiledHP"]);
  hit.NoAction = IsMarked(entry["NoAction"]);
  hit.Disperse = ReadDispelled(entry["DisperseBuff"]);
  return hit;
}

Triggers ReadTriggers(Json event) {
  Triggers triggers;
  ForEachNumber(event, [&](double slot, Json entry) {
    if (!entry.IsObject()) return;  // the buff's id
    triggers.emplace_back(Slot(slot),
                          TriggerEntry{Maybe<std::int64_t>(entry["HP"]), Maybe<std::int64_t>(entry["Gas"]),
                                       IsMarked(entry["NoAction"]), ReadDispelled(entry["DisperseBuff"])});
  });
  return triggers;
}

Deed ReadDeed(Json event) {
  Deed deed;
  ForEachNumber(event["Main"], [&](double slot, Json entry) {
    Attacker attacker;
    attacker.pos = Slot(slot);
    attacker.attackerSkill = Maybe<int>(entry["Skill"]);
    attacker.angryChange = Maybe<std::int64_t>(entry["Gas"]);
    attacker.laysBuff = bool(entry["Buff"]);
    attacker.buff = entry["Buff"].As<int>();
    attacker.round = entry["Round"].As<int>();
    attacker.overlayType = entry["OverlayType"].As<int>();
    attacker.isAttackRemove = entry["IsAttackRemove"].Int() == 1;
    deed.attackers.push_back(attacker);
  });
  event["Target"].ForEach([&](std::string_view, Json hit) {
    hit.ForEach([&, &entries = deed.victims.emplace_back()](std::string_view, Json entry) {
      entries.push_back(ReadHit(entry));
    });
  });
  // Of two who act together the one who spends rage leads.
  auto second = std::find_if(deed.attackers.begin() + !deed.attackers.empty(), deed.attackers.end(),
                             [](const Attacker& attacker) { return attacker.angryChange.has_value(); });
  if (second != deed.attackers.end()) std::swap(*second, deed.attackers[0]);
  return deed;
}

SubRound ReadSubRound(double index, Json events) {
  SubRound sub;
  sub.index = index;
  sub.ischild = sub.index != std::floor(sub.index);
  events.ForEach([&](std::string_view, Json event) {
    if (event["BeginBuff"]) return void(sub.buffTriggers.push_back(ReadTriggers(event["BeginBuff"])));
    if (event["EndBuff"]) return void(sub.endBuffs.push_back(ReadTriggers(event["EndBuff"])));
    Deed deed = ReadDeed(event);
    if (deed.attackers.empty()) return;
    if (deed.attackers[0].attackerSkill) sub.skill = std::move(deed);
    else if (deed.attackers[0].laysBuff) sub.buffs.push_back(std::move(deed));
  });
  return sub;
}

}  // namespace

std::optional<StageInfo> BuildStageInfo(Json record, int stage) {
  Json fight = record["Fight"];
  if (!fight) return logerror("Battle Fight info is nil!"), std::nullopt;

  StageInfo info;
  info.isInTest = record["isInTest"].Bool();
  ForEachNumber(record["Team"], [&](double number, Json entry) {
    int slot = Slot(number);
    if (slot < 1 || slot > kSlots || !entry["id"].Int()) return;
    const UnitInfo& unit = info.team[slot] = ReadUnit(slot, entry);
    if (unit.isCreature && Find<CreatureTemplate>(unit.cretureEntry)->hpShowType == 2)
      info.isShowBossHp = true;
  });

  Json names = record["Names"];
  bool byName = names["mine"] && names["enemy"];
  info.mainHeroTeam[0].name = names[byName ? "mine" : "0"].Text();
  info.mainHeroTeam[1].name = names[byName ? "enemy" : "1"].Text();
  if (Json mine = record["MineInfo"]) info.mainHeroTeam[0] = ReadMainHero(0, mine);
  if (Json enemy = record["EnemyInfo"]) info.mainHeroTeam[1] = ReadMainHero(1, enemy);

  for (int n = 1; Json round = fight.IsList() ? fight[n - 1] : fight[std::to_string(n)]; ++n) {
    std::vector<SubRound>& subs = info.loopInfo.emplace_back();
    ForEachNumber(round, [&](double index, Json events) { subs.push_back(ReadSubRound(index, events)); });
    std::ranges::stable_sort(subs, {}, &SubRound::index);
  }

  info.winner = record["Winer"].As<int>();
  info.stageConfig = Find<StageTemplate>(stage);
  ForEachNumber(record["LeftHPs"], [&](double slot, Json hp) { info.leftHps[Slot(slot)] = Amount(hp); });
  return info;
}
