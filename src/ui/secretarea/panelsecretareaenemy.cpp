#include "data/gamemessage.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "logic/secretarea.h"
#include "network/msgsecretarea.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/playercard.h"
#include "ui/secretarea/panelsecretarea.h"
#include "ui/team/panelresourceteam.h"

namespace {

enum Control { Player, ClubName, Left, Power, Heroes };

/// The player reads why he can't be looted.
bool CanBeLooted(Id player) {
  const SecretRole* role = g_SecretArea.GetOneAreaRoleData(player);
  if (player == g_Hero.uid) Tell("SecretAreaNotLootSelf");
  else if (!role) Tell("SecretAreaIsAllReadyLooted");
  else if (CSecretArea::IsProtected(role->product_end_time)) Tell("SecretAreaProtectRole");
  else return true;
  return false;
}

void Loot(Id player, const TeamLayout& team) {
  if (!g_SecretArea.GetOneAreaRoleData(player)) return Tell("SecretAreaEnemyGuajiOver");
  g_ResourceTeam.CloseAfter(g_MsgSecretArea.RequestPlunder(player, team));
}

}  // namespace

void CPanelSecretAreaEnemy::Look(Ref from, Id player) {
  if (!CanBeLooted(player)) return;
  g_MsgSecretArea.RequestRoleDetailInfo(player).ThenShow(from, [this, player] {
    curUserId = player;
    UIUtility::ShowPanel("SecretAreaEnemyInfoPanel");
  });
}

void CPanelSecretAreaEnemy::Draw() {
  const SecretRole* role = g_SecretArea.GetOneAreaRoleData(curUserId);
  if (!role) return;
  PlayerCard{.icon = role->icon, .name = role->user_name, .level = role->level}.Show(m_wnd[Player]);
  m_wnd[ClubName]->text = role->club.name.empty() ? GameMessage("None") : WithoutMarkup(role->club.name);
  Countdown(m_wnd[Left], Timer(CSecretArea::LeftTime(role->secret_id, role->hang_up_time)), "Time_H_M_S",
            TimeLeft::HoursOfDay);
  std::int64_t power = 0;
  TeamLayout team = role->defence_team;
  team.resize(kTeamSlots);
  Fill(m_wnd[Heroes], team, [](Ref card, Id id) {
    const auto& heroes = g_SecretArea.defenders;
    if (auto hero = heroes.find(id); id && hero != heroes.end())
      ItemCard::SetHero(card, Warrior({.entry = id, .level = hero->second.level}));
    else ItemCard::SetEmpty(card);
    card[ItemCard::Add]->active = false;  // nobody joins here
  });
  for (const auto& [id, hero] : g_SecretArea.defenders)
    if (IsInTeam(team, id)) power += std::clamp<std::int64_t>(hero.fighting, 0, kMostWhole);
  m_wnd[Power]->text = GameMessage("SecretAreaPowerLabel", power);
}

void CPanelSecretAreaEnemy::OnClickLoot() {
  if (!m_wnd) return;
  if (g_SecretArea.IsMyRoleDeath()) return Tell("SecretAreaRebirthLoot");
  if (!CanBeLooted(curUserId)) return;
  if (g_SecretArea.m_plunderTimes <= 0) return g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::SecretLoot);
  g_ResourceTeam.Open({
      .kind = kLootTeam,
      .busy = g_SecretArea.IsInSecretArea() ? g_SecretArea.GetMyData().hang_up_team : TeamLayout(),
      .hint = GameMessage("ResourcesTeamBottomTips") + GameMessage("SecretAreaLootTeamChangeTips"),
      .confirm =
          [player = curUserId](const auto& teams) {
            if (!g_SecretArea.IsMyGotProtect()) return Loot(player, teams[0]);
            Ask(GameMessage("SecretAreaConfirmLoot"), [player, team = teams[0]] { Loot(player, team); });
          },
      .empty = "SecretAreaLayoutEmpty",
  });
}

void CPanelSecretAreaEnemy::OnClickReviewGift() {
  ONCE();
  if (!m_wnd) return;
  if (!g_SecretArea.GetOneAreaRoleData(curUserId)) return Tell("SecretAreaIsAllReadyLooted");
  g_MsgSecretArea.RequestUpdateReward(curUserId);
}
