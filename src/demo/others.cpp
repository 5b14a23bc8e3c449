// The other players of his server. Who they are follows from their ids.
#include "data/template/equiptemplate.h"
#include "data/template/runetemplate.h"
#include "data/template/treasuretemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "demo/equip.h"
#include "demo/others.h"
#include "demo/player.h"
#include "network/msgfriend.h"

namespace Demo {

namespace {

constexpr int PLAYER_INFO = 15, kTeam = 6;
constexpr int kBeginners = 25;  ///< millions: their numbers begin there

constexpr const char *kFirstNames[] = {"夜行", "霓虹", "赤焰", "午夜", "银翼", "街角",
                                       "暴走", "零点", "北桥", "晴天", "蒸汽", "老城"},
                     *kLastNames[] = {"猫",   "列车", "星",   "狐",   "信使", "旅人",
                                      "弹头", "鸟",   "少年", "小姐", "电台", "游侠"};
constexpr Id kNames = std::size(kFirstNames) * std::size(kLastNames);

/// Good cards, a character each.
std::vector<int> CardsOf(Id player) {
  std::vector<int> good, chosen;
  for (const WarriorCardTemplate& card : Rows<WarriorCardTemplate>())
    if (card.quality >= 4 && card.entry > 9999) good.push_back(card.entry);
  for (std::size_t i = 0; i < good.size() && chosen.size() < kTeam; ++i) {
    int card = good[(std::size_t(player) * 7 + i * 5) % good.size()];
    bool isNew = std::ranges::none_of(chosen, [card](int other) { return other / 10 == card / 10; });
    if (isNew) chosen.push_back(card);
  }
  return chosen;
}

const Answers look(FRIEND, PLAYER_INFO, [](Json ask) {
  const Other player = OtherPlayer(ask["targetid"].Int());
  const int level = player.level;
  boost::json::array heroes, runes, weapons, mechs, pieces;
  std::string team;
  std::vector<int> allRunes;
  for (const RuneTemplate& rune : Rows<RuneTemplate>()) allRunes.push_back(rune.runeId);
  constexpr int kWorn = 1;
  auto allMechs = FindAll<&TreasureTemplate::type>(kWorn);
  std::erase_if(allMechs, [](const TreasureTemplate* mech) { return mech->cimelia == 0; });
  for (Id hero : player.team) {
    const Id card = hero / 10'000;
    heroes.push_back(
        {{"entry", hero}, {"level", level}, {"stars", 3}, {"destiny", 2}, {"fighting", level * 410}});
    boost::json::array worn;
    for (std::size_t place = 0; place < 2 && !allRunes.empty(); ++place)
      worn.push_back({{"runeid", allRunes[(std::size_t(card) + place * 4) % allRunes.size()]}, {"lv", 5}});
    runes.push_back(worn);
    weapons.push_back(Message());
    const TreasureTemplate& mech = *allMechs[std::size_t(card) % allMechs.size()];
    mechs.push_back({{"cimeliaId", mech.cimelia}, {"enhanceLv", level / 5}, {"refineLv", 1}});
    team += std::to_string(hero) + ",";
  }
  for (const EquipTemplate& row : Rows<EquipTemplate>()) {
    if (row.lv != level / 10 * 10 || row.quality != 4 || std::ssize(pieces) >= 9) continue;
    Message piece = ToJson(MakePiece(row.entry)).as_object();
    piece["pos"] = row.pos, piece["enhance"] = level, piece["advance"] = 1;
    pieces.push_back(piece);
  }
  Reply(ask, {{"Info",
               {{"UserInfo",
                 {{"name", player.name},
                  {"level", level},
                  {"viplv", int(player.id % 8)},
                  {"nTotalFight", player.power},
                  {"mainFightInfo", 900},
                  {"clubname", "夜行"},
                  {"icon", player.icon}}},
                {"WarriorInfo", heroes},
                {"EnhanceLv", runes},
                {"DeifyInfo", weapons},
                {"Treasure", mechs},
                {"TeamInfo", {{"team1", team}}},
                {"TeamEquipInfo", pieces}}}});
});

}  // namespace

std::string NameOf(Id number) {
  constexpr Id kFirst = std::size(kFirstNames), kLast = std::size(kLastNames);
  return std::string(kFirstNames[number % kFirst]) + kLastNames[(number / kFirst + number) % kLast];
}

bool IsNameTaken(const std::string& name) {
  for (Id number = 0; number < kNames; ++number)
    if (NameOf(number) == name) return true;
  return false;
}

std::int64_t PowerAt(int level) { return std::int64_t{level} * std::min(4000, 85 * level); }

Other OtherPlayer(Id id) {
  id = std::max<Id>(id, 0);
  const int level = (id / 60 / 1'000'000 == kBeginners ? 1 : 30) + int(id % 60);
  Other player{id, NameOf(id / 60), level, PowerAt(level), 1 + int(id % 2), {}};
  for (int card : CardsOf(id)) player.team.push_back(Id(card) * 10'000 + 1);
  return player;
}

Other Beginner(int number, int level) {
  return OtherPlayer(Id{60} * (Id{kBeginners} * 1'000'000 + number) + std::clamp(level, 1, 60) - 1);
}

Other Leader(int place) { return OtherPlayer(Id{60} * (30'000'000 + place) + 59 - place); }

int LadderScore(int place) { return std::max(40 * (50 - place), 0); }

int PlaceAmong(const Values& others, std::int64_t own, int listed) {
  for (int place = 0; own > 0 && place < listed; ++place)
    if (own >= others(place)) return place + 1;
  return 0;
}

boost::json::array Ranking(const char* key, std::int64_t own, const Values& others, int listed) {
  boost::json::array ranking;
  const int mine = PlaceAmong(others, own, listed);
  for (int place = 0; std::ssize(ranking) < listed; ++place) {
    if (place + 1 == mine)
      ranking.push_back(Message{{"name", me->nickname}, {"user_id", me->user_id}, {key, own}});
    const Other player = Leader(place);
    ranking.push_back(Message{{"name", player.name}, {"user_id", player.id}, {key, others(place)}});
  }
  return ranking;
}

Side TeamOf(const Other& player) {
  Side side;
  for (Id hero : player.team)
    side[int(side.size()) + 1] = {hero, double(player.power) / double(player.team.size())};
  return side;
}

Message FigureOf(const Other& player) {
  return {{"Name", player.name}, {"id", player.id}, {"MainID", player.icon}};
}

Message Fight(const Side& own, const Other& player) {
  Message fight = Fight(own, TeamOf(player));
  fight["EnemyInfo"] = FigureOf(player);
  return fight;
}

}  // namespace Demo
