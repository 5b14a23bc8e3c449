// The tournament of all servers, without a calendar: it goes on once he has signed up or bet, and begins anew
// some minutes after the final. Sixteen fight in pairs, and the stronger one always wins.
#include "data/constanttemplate.h"
#include "data/template/crossserverpkbettemplate.h"
#include "demo/mail.h"
#include "demo/others.h"
#include "demo/player.h"
#include "logic/crossserverpk.h"
#include "logic/hero.h"
#include "network/msgserverpk.h"

namespace Demo {

namespace {

constexpr int kSignUp = 32, kPlayers = 16, kChampion = 1, kPoints = 999;

struct Tournament {
  int phase = kSignUp;  ///< the round that can be bet on now, or how many are left after the final
  bool isApplied = false;
  std::vector<int> bets;                  ///< rounds on which he has bet
  std::map<int, std::pair<Id, int>> bet;  ///< on whom, with which stake, by round
};
Kept<Tournament> tournament("tournament");

Message Allowed() {
  const bool takesIn = tournament->phase == kSignUp;
  boost::json::array rounds;
  if (!takesIn && tournament->phase != kChampion) rounds.push_back(tournament->phase);
  return {{"info",
           {{"apply", takesIn},
            {"is_apply", tournament->isApplied},
            {"bet", rounds},
            {"is_bet", ToJson(tournament->bets)}}}};
}

/// Who is far enough has signed up by himself.
void TakeIn() {
  if (tournament->phase != kSignUp || me->level < ConstantTemplate.CrossServerPkOpenLv ||
      me->viplv < ConstantTemplate.ServerPKVipLv)
    return;
  tournament->isApplied = true;
  tournament->phase = kPlayers;
}

const AtLogin tell([] { TakeIn(), Send(SERVERPK, 10, Allowed()); });

const Later nextOne("tournament", [](Json) {
  *tournament = {};
  Send(SERVERPK, 19, Allowed());
  TakeIn();
  Send(SERVERPK, 19, Allowed());
});

/// The next round. After the final the champion stands for some minutes.
void GoOn() {
  constexpr double kStands = 600;
  tournament->phase /= 2;
  if (tournament->phase == kChampion) nextOne.In(kStands);
  Send(SERVERPK, 19, Allowed());
}

/// Players are numbered by their strength.
Other PlayerOf(int number) { return OtherPlayer(Id{60} * (50'000'000 + number) + 60 - number); }

/// The first one meets the last one, and so on.
boost::json::array PairsOf(int round) {
  boost::json::array pairs;
  for (int i = 1; i <= round / 2; ++i) pairs.push_back({i, round + 1 - i});
  return pairs;
}

bool IsOver(int round) { return tournament->phase < round; }

Message Record(int number, int round) {
  const Other player = PlayerOf(number);
  const int fights = IsOver(round) ? CCrossServerPk::GetFightCount(round) : 0;
  const bool isWinner = number <= round / 2;
  return {{"id", number},
          {"user_id", player.id},
          {"name", player.name},
          {"idserver", 101 + number},
          {"icon", player.icon},
          {"fighting", player.power},
          {"lv", player.level},
          {"gamenum", fights},
          {"wintimes", isWinner ? fights : 0}};
}

/// A fight is known by its round, the number of a player and its own.
int IdOf(int round, int number, int times) { return (round * 100 + number) * 10 + times; }

/// Who meets whom, and what has come of it.
Message Bracket(int round) {
  boost::json::array players, battles;
  for (int number = 1; number <= round; ++number) players.push_back(Record(number, round));
  for (int number = 1; IsOver(round) && number <= round / 2; ++number)
    for (int times = 1; times <= CCrossServerPk::GetFightCount(round); ++times) {
      const int opponent = round + 1 - number;
      battles.push_back({{"id", IdOf(round, number, times)},
                         {"user_id", PlayerOf(number).id},
                         {"targetid", PlayerOf(opponent).id},
                         {"winner", PlayerOf(number).id},
                         {"times", times}});
    }
  return {{"Rank", round}, {"RankInfo", PairsOf(round)}, {"UserInfo", players}, {"BattleInfo", battles}};
}

const Answers pairs(SERVERPK, 2, [](Json ask) {
  const int round = ask["Rank"].As<int>();
  if (round < 2 || round > kPlayers) return Refuse(ask);
  Reply(ask, Bracket(round));
});

const Answers signUp(SERVERPK, 3, [](Json ask) {
  if (tournament->phase != kSignUp) return Refuse(ask);
  tournament->isApplied = true;
  Reply(ask);
  GoOn();
});

const Answers bets(SERVERPK, 12, [](Json ask) {
  const int round = ask["rank"].As<int>();
  boost::json::array players;
  for (int number = 1; number <= round && number <= kPlayers; ++number)
    players.push_back({{"id", number}, {"user_id", PlayerOf(number).id}, {"odds", 1 + number / 10.0}});
  Message answer{{"rank", round}, {"info", players}};
  if (auto bet = tournament->bet.find(round); bet != tournament->bet.end())
    answer["bet"] = Message{{"targetid", bet->second.first}, {"pos", bet->second.second}};
  Reply(ask, answer);
});

const Answers bet(SERVERPK, 4, [](Json ask) {
  const int round = ask["rank"].As<int>(), pos = ask["pos"].As<int>();
  auto* stake = FindBy<&CrossServerPkBetTemplate::type, &CrossServerPkBetTemplate::pos>(round, pos);
  if (!stake || round != tournament->phase || !Pay({{kGold, stake->gold}})) return Refuse(ask);
  tournament->bets.push_back(round);
  tournament->bet[round] = {ask["targetid"].Int(), pos};
  Reply(ask, {{"rank", round}, {"targetid", ask["targetid"].Int()}, {"pos", pos}});
  for (int number = 1; number <= round / 2; ++number)
    if (const Other player = PlayerOf(number); player.id == ask["targetid"].Int())
      SendMail({.title = "竞猜奖励", .content = Format("您支持的%s赢得了比赛，这是您的奖励。", player.name)},
               {{kGold, stake->gold * (10 + number) / 10}});
  GoOn();
  Send(SERVERPK, 14, Bracket(round));
});

const Answers match(SERVERPK, 13, [](Json ask) {
  const int round = ask["Rank"].As<int>();
  auto recordOf = [round](Id player) {
    for (int number = 1; number <= kPlayers; ++number)
      if (PlayerOf(number).id == player) return Record(number, round);
    return Message();
  };
  Reply(ask, {{"Rank", round},
              {"InfoOne", recordOf(ask["idOne"].Int())},
              {"InfoTwo", recordOf(ask["idTwo"].Int())}});
});

/// Ends as it was told before: the loser has half the winner's power.
Message Replay(Side left, Side right, bool leftWins) {
  Side& loser = leftWins ? right : left;
  const double change = PowerOf(leftWins ? left : right) / PowerOf(loser) / 2;
  for (auto& [slot, fighter] : loser) fighter.power *= change;
  return Fight(left, right);
}

/// In the race for points he has lost every third fight.
bool HasWon(int times) { return times % 3 != 0; }

const Answers watch(SERVERPK, 6, [](Json ask) {
  const int id = ask["id"].As<int>(), round = id / 1000, number = id / 10 % 100;
  const bool isMine = round == kPoints;
  if (!isMine && (round < 2 || round > kPlayers || number < 1 || number > round)) return Refuse(ask);
  const Other left = PlayerOf(number), right = isMine ? left : PlayerOf(round + 1 - number);
  Message fight = Replay(isMine ? OwnTeam() : TeamOf(left), TeamOf(right), !isMine || HasWon(id % 10));
  if (!isMine) fight["MineInfo"] = FigureOf(left);
  fight["EnemyInfo"] = FigureOf(right);
  Reply(ask, {{"PlayBack", fight}});
});

const Answers reports(SERVERPK, 5, [](Json ask) {
  constexpr int kFights = 6;
  boost::json::array fights;
  for (int times = 1; tournament->isApplied && times <= kFights; ++times) {
    const int number = kPlayers + times;
    const Other player = PlayerOf(number);
    fights.push_back({{"Id", IdOf(kPoints, number, times)},
                      {"rank", kPoints},
                      {"times", times},
                      {"winner", HasWon(times) ? me->user_id : player.id},
                      {"myinfo",
                       {{"user_id", me->user_id},
                        {"idserver", ChosenServer()},
                        {"fight", std::int64_t(g_Hero.GeMainBattle())}}},
                      {"targetinfo",
                       {{"user_id", player.id},
                        {"name", player.name},
                        {"idserver", 101 + number},
                        {"icon", player.icon},
                        {"lv", player.level},
                        {"fight", player.power}}}});
  }
  Reply(ask, {{"info", fights}});
});

const Answers results(SERVERPK, 7, [](Json ask) {
  Message places;
  for (int number = 1; number <= kPlayers; ++number) {
    Message player = Record(number, 2);
    player["score"] = 100 * (kPlayers + 1 - number);
    places[std::to_string(number)] = player;
  }
  Reply(ask, {{"info", places}});
});

const Answers points(SERVERPK, 11, [](Json ask) {
  Message places;
  for (int number = 1; number <= kPlayers; ++number) {
    const Other player = PlayerOf(number);
    places[std::to_string(number)] = {{"icon", player.icon},
                                      {"server_name", player.name},
                                      {"lv", player.level},
                                      {"score", 600 - 10 * number}};
  }
  Reply(ask, {{"ranks", places},
              {"cur_rank", tournament->isApplied ? 17 : 0},
              {"cur_score", tournament->isApplied ? 430 : 0}});
});

}  // namespace

}  // namespace Demo
