#include "network/msgsecretarea.h"

#include "battle/fightkind.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/secrettemplate.h"
#include "logic/counters.h"
#include "logic/hero.h"
#include "logic/secretarea.h"
#include "ui/main/destinations.h"
#include "ui/secretarea/panelsecretarea.h"
#include "ui/team/panelresourceteam.h"
#include "ui/tips/panelcommontips.h"

namespace {

const DailyCounter kLoots("plunder_num", g_SecretArea.m_plunderTimes,
                          [] { return ConstantTemplate.SecretPlunderTotle; });

const Destination kWay("SecretArea Link76", {FromLevel(ConstantTemplate.SecretAreaOpenLv)},
                       [] { g_MsgSecretArea.RequestAllInfo(); });

void OnFought(bool won) {
  const Items& loot = g_SecretArea.m_lootItems;
  if (!won) return g_BattleLostPanel.Open();
  if (!loot.empty())
    return g_BattleWinPanel.Open({.line = GameMessage("SecretAreaBattleWin"), .items = loot});
  g_BattleWinPanel.Open(
      {.line = GameMessage("SecretAreaBattleWinNoGift"), .text = GameMessage("SecretAreaBattleNoGift")});
}

const FightKind kLoot{.comeBack = {"SecretAreaPanel", "SecretAreaInfoPanel", "DressPanel", "DressInfoPanel"},
                      .over = OnFought};

}  // namespace

Request& CMsgSecretArea::RequestAllInfo() {
  return Ask(SECRET_ALLINFO).ThenShow([] { UIUtility::ShowPanel("SecretAreaPanel"); });
}

Request& CMsgSecretArea::RequestBattleReport() { return Ask(SECRET_BATTLE_REPORT); }

Request& CMsgSecretArea::RequestAreaDetailInfo(int site) {
  return Ask(SECRET_AREA_DETAIL, "secret_id", site);
}

Request& CMsgSecretArea::RequestRoleDetailInfo(Id player) {
  return Ask(SECRET_ROLE_DETAIL, "to_uid", player);
}

Request& CMsgSecretArea::RequestUpdateReward(Id player) {
  if (!player) return Ask(SECRET_UPDATE_REWARD);
  return Ask(SECRET_UPDATE_REWARD, "to_uid", player).ThenShow([player] {
    g_PanelSecretAreaReward.OpenPanel(player);
  });
}

Request& CMsgSecretArea::RequestStartGuaji(int site, const TeamLayout& hangUp, const TeamLayout& defence) {
  return Ask(SECRET_START_GUAJI, "secret_id", site, "hang_up_team", hangUp, "defence_team", defence);
}

Request& CMsgSecretArea::RequestChangeTeam(int site, const TeamLayout& hangUp, const TeamLayout& defence) {
  return Ask(SECRET_CHOOSE_TEAM, "hang_up_team", hangUp, "defence_team", defence, "secret_id", site);
}

Request& CMsgSecretArea::RequestEndGuaji(bool givesUp) {
  return givesUp ? Ask(SECRET_END_GUAJI, "giveup", true) : Ask(SECRET_END_GUAJI);
}

Request& CMsgSecretArea::RequestProtect(int product) { return Ask(SECRET_PROTECT, "product_id", product); }

Request& CMsgSecretArea::RequestPlunder(Id player, const TeamLayout& team) {
  return Ask(SECRET_ATTACK, "to_uid", player, "attack_team", team).RefusedBy(SECRET_CANNOT_ATTACK);
}

Request& CMsgSecretArea::RequestBuyLootTimes() { return Ask(SECRET_BUY_LOOT); }

Request& CMsgSecretArea::RequestResurgence() { return Ask(SECRET_RESURGENCE); }

void CMsgSecretArea::Process(const Json& reply) {
  auto& area = g_SecretArea;
  switch (reply["Action"].Int()) {
    case SECRET_START_GUAJI:
      area.SetMyTeams(Asked());
      g_ResourceTeam.CloseFor(kSecretTeams);
      if (const auto* site = Find<SecretTemplate>(reply["secret_id"].Int()))
        g_CommonTipsPanel.ShowNormalOneBtn(GameMessage("SecretAreaSuccessOccupy", site->name));
      break;
    case SECRET_CHOOSE_TEAM:
      area.SetMyTeams(Asked());
      area.SetMyData(reply);
      Tell("SecretAreaTeamChange");
      break;
    case SECRET_BUY_LOOT: area.SetMyData(reply); break;
    case SECRET_ATTACK:
      if (Json record = reply["Info"];
          record && StageManager.CreateStage(record, kLoot, ConstantTemplate.SecretPlunderId))
        area.m_lootItems = reply["items"].As<Items>();
      break;
    case SECRET_RESURGENCE:
      area.Relive();
      Tell("SecretAreaReliveSuccess");
      break;
    case SECRET_UPDATE_REWARD:
      if (reply["to_uid"].Int()) area.otherRewards = reply["items"].As<Items>();
      else area.SetMyData(reply);
      break;
    case SECRET_UPDATE_INFO_CPP:
      Merge(area.site, reply["secret_info"]);
      for (const char* who : {"user_info", "self_info"})
        if (Json record = reply[who]) TakeRole(record);
      break;
    case SECRET_ALLINFO:
      if (Json all = reply["secret_info"]) area.InitAreaRoleData(all.As<std::vector<SecretRole>>());
      break;
    case SECRET_LOGIN: area.SetMyData(reply["user_secret"]); break;
    case SECRET_BATTLE_REPORT: Take(reply, "secret_log", area.reports); break;
    case SECRET_AREA_DETAIL:
      if (Json site = reply["secret_info"]) area.site = site.As<SecretSite>();
      break;
    case SECRET_ROLE_DETAIL: area.defenders = reply["detail"].As<std::map<Id, SecretDefender>>(); break;
    case SECRET_CANNOT_ATTACK:
      Tell("SecretAreaCannotLoot");
      UIUtility::HidePanel("SecretAreaEnemyInfoPanel");
      g_ResourceTeam.CloseFor(kLootTeam);
      break;
  }
}

void CMsgSecretArea::TakeRole(const Json& record) {
  auto role = record.As<SecretRole>();
  const Id player = role.user_id;
  if (player == g_Hero.uid) g_SecretArea.SetMyData(record);
  g_SecretArea.UpdateRole(std::move(role));
  if (g_PanelSecretAreaEnemy.CheckIsSameRole(player)) RequestRoleDetailInfo(player);
}

void CMsgSecretArea::OnNewDay() { g_SecretArea.m_buyPlunderTimes = 0; }

void CMsgSecretArea::OnSecond(double) {
  for (CSecretArea::Due due : g_SecretArea.CountDownMyLeftTime())
    due == CSecretArea::End ? RequestEndGuaji(false) : RequestUpdateReward();
}
