#include "logic/crossserverpk.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/template/crossserverpktemplate.h"
#include "lib/lookup.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CCrossServerPk g_CrossServerPK;
CLEARED_AT_LOGIN(g_CrossServerPK);

namespace {

const Prompt kPrompts[] = {
    {"CSPkMain", [] { return g_CrossServerPK.IsMainPrompt(); }},
    {"CSPkBubble",
     [] {
       return IsFunctionOpened(ConstantTemplate.CrossServerPkOpenLv) && g_CrossServerPK.IsSignUpPrompt();
     }},
};

template <class Record>
std::map<std::int64_t, Record> ById(Json list) {
  std::map<std::int64_t, Record> records;
  for (Record& record : list.As<std::vector<Record>>()) records[record.id] = std::move(record);
  return records;
}

}  // namespace

bool CCrossServerPk::IsSignedUp() const {
  return isSignUp || (allowSignUp && g_Hero.GetLevel() >= ConstantTemplate.CrossServerPkOpenLv &&
                      g_Hero.viplv >= ConstantTemplate.ServerPKVipLv);
}

void CCrossServerPk::UpdateAllowInfo(Json info) {
  isSignUp = IsSignedUp();  // who takes part still does when nobody else can
  Read(info["apply"], allowSignUp);
  Read(info["is_apply"], isSignUp);
  Read(info["bet"], allowBet);
  Read(info["is_bet"], isBetArray);
}

bool CCrossServerPk::IsMainPrompt() const {
  return IsSignUpPrompt() ||
         std::ranges::any_of(kServerPkRounds, [this](int round) { return IsPromptByType(round); });
}

int CCrossServerPk::GetFightCount(int round) {
  // One row of each round is that of its bets.
  return std::max(int(FindAll<&CrossServerPkTemplate::type>(round).size()) - 1, 0);
}

void CCrossServerPk::SetRankInfo(Json reply) {
  rankInfos = {.curRank = reply["Rank"].As<int>()};
  UpdateRankInfo(reply);
}

void CCrossServerPk::UpdateRankInfo(Json news) {
  if (news["Rank"].As<int>() != rankInfos.curRank) return;
  Read(news["RankInfo"], rankInfos.groupInfo);
  for (auto& pair : rankInfos.groupInfo) pair.resize(2);
  if (Json players = news["UserInfo"]) rankInfos.playerInfo = ById<ServerPkPlayerRecord>(players);
  Read(news["BattleInfo"], rankInfos.battleInfo);
}

const ServerPkPlayerRecord* CCrossServerPk::GetRankPlayerInfo(std::int64_t id) const {
  return Lookup(rankInfos.playerInfo, id);
}

std::vector<ServerPkBattleRecord> CCrossServerPk::GetRankBattleInfo(std::int64_t player) const {
  std::vector<ServerPkBattleRecord> battles;
  for (const ServerPkBattleRecord& battle : rankInfos.battleInfo)
    if (battle.user_id == player || battle.targetid == player) battles.push_back(battle);
  std::ranges::stable_sort(battles, {}, &ServerPkBattleRecord::times);
  return battles;
}

void CCrossServerPk::SetBetInfo(Json reply) {
  betInfos = {.rank = reply["rank"].As<int>(),
              .bet = ById<ServerPkBetEntry>(reply["info"]),
              .targetid = reply["bet"]["targetid"].Int(),
              .pos = reply["bet"]["pos"].As<int>()};
}

void CCrossServerPk::UpdateBetInfo(Json news) {
  if (news["rank"].As<int>() != betInfos.rank) return;
  for (auto [id, odds] : news["info"].As<std::map<std::int64_t, double>>())
    if (auto entry = betInfos.bet.find(id); entry != betInfos.bet.end()) entry->second.odds = odds;
}

void CCrossServerPk::PlaceBet(int round, std::int64_t player, int pos) {
  isBetArray.insert(round);
  if (round == betInfos.rank) betInfos.targetid = player, betInfos.pos = pos;
}

const ServerPkBetEntry* CCrossServerPk::GetBetInfo(std::int64_t id) const { return Lookup(betInfos.bet, id); }
