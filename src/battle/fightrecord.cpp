#include "battle/fightrecord.h"

#include <algorithm>
#include <cmath>

#include "data/template/creaturetemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/wingmgr.h"

namespace {

/// A key that names a slot or counts something, as a number.
double Number(std::string_view key) { return TextNumber(key).value_or(0); }

template <class T>
std::optional<T> Maybe(Json value) {
  return value.AsNumber() ? std::optional(value.As<T>()) : std::nullopt;
}

/// Any value but false stands for yes, 0 too.
bool IsMarked(Json value) { return value && value.Text() != "false"; }

std::vector<Dispelled> ReadDispelled(Json list) { return list.As<std::vector<Dispelled>>(); }

UnitInfo ReadUnit(int slot, Json entry) {
  UnitInfo unit;
  unit.allIndex = slot;
  unit.hp = std::max<std::int64_t>(entry["HP"].Int(), 0);
  unit.maxHp = std::max(entry["TotalHP"].Int(unit.hp), unit.hp);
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
  unit.name = entry["Name"].Text();
  if (Id server = entry["serverid"].Int()) unit.name = GLGetNameWithServer(unit.name, server);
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
  event.ForEach([&](std::string_view key, Json entry) {
    if (!entry.IsObject()) return;  // the buff's id
    triggers.emplace_back(int(Number(key)), TriggerEntry{Maybe<std::int64_t>(entry["HP"]), Maybe<std::int64_t>(entry["Gas"]),
                                                         IsMarked(entry["NoAction"]),
                                                         ReadDispelled(entry["DisperseBuff"])});
  });
  return triggers;
}

Deed ReadDeed(Json event) {
  Deed deed;
  event["Main"].ForEach([&](std::string_view key, Json entry) {
    Attacker attacker;
    attacker.pos = int(Number(key));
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

SubRound ReadSubRound(std::string_view key, Json events) {
  SubRound sub;
  sub.index = Number(key);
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
  record["Team"].ForEach([&](std::string_view key, Json entry) {
    int slot = int(Number(key));
    if (slot < 1 || slot > kSlots || !entry["id"].Int()) return;
    const UnitInfo& unit = info.team[slot] = ReadUnit(slot, entry);
    if (unit.isCreature && Find<CreatureTemplate>(unit.cretureEntry)->hpShowType == 2) info.isShowBossHp = true;
  });

  Json names = record["Names"];
  bool byName = names["mine"] && names["enemy"];
  info.mainHeroTeam[0].name = names[byName ? "mine" : "0"].Text();
  info.mainHeroTeam[1].name = names[byName ? "enemy" : "1"].Text();
  if (Json mine = record["MineInfo"]) info.mainHeroTeam[0] = ReadMainHero(0, mine);
  if (Json enemy = record["EnemyInfo"]) info.mainHeroTeam[1] = ReadMainHero(1, enemy);

  for (int n = 1; Json round = fight[std::to_string(n)]; ++n) {
    std::vector<SubRound>& subs = info.loopInfo.emplace_back();
    round.ForEach([&](std::string_view key, Json events) { subs.push_back(ReadSubRound(key, events)); });
    std::ranges::stable_sort(subs, {}, &SubRound::index);
  }

  info.winner = record["Winer"].As<int>();
  info.stageConfig = Find<StageTemplate>(stage);
  info.leftHps = record["LeftHPs"].As<std::map<int, std::int64_t>>();
  return info;
}
