#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/secretcollegetemplate.h"
#include "data/template/secretleveltemplate.h"
#include "data/template/secrettemplate.h"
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

enum Control {
  Model,
  FightBonus,
  ClubBonus,
  Number,
  TimeGroup,
  TimeLabel,
  Rewards,
  BtnGiveUp,
  BtnAdjust,
  Occupy,
  Hearts,
  Players,
  Help,
  HelpLines,
  Team,
  FirstTeam,
  TeamNote = 17,
  TeamPower,
  TeamHeroes
};
/// After the controls of the player card.
enum RowControl { Empty = 5, ClubName, Left, BtnLoot, BtnView, Mine };
enum HelpControl { Asked, Bonus };

/// What the bonuses of a site ask for: a line each.
std::vector<std::pair<std::string, std::string>> HelpOf(int type) {
  std::vector<std::pair<std::string, std::string>> lines;
  const std::string rate = GameMessage("SecretAreaHelpRate");
  lines.emplace_back(GameMessage("SecretAreaHelpClubTitle"),
                     GameMessage("SecretAreaHelpClubExTitle") + " " + rate);
  for (const auto* row : FindAll<&SecretcollegeTemplate::type>(type))
    lines.emplace_back(std::to_string(row->number), NumberText(row->college));
  lines.emplace_back(GameMessage("SecretAreaHelpGuaJiTitle"),
                     GameMessage("SecretAreaHelpGuaJiExTitle") + " " + rate);
  for (const auto* row : FindAll<&SecretLevelTemplate::type>(type))
    lines.emplace_back(std::to_string(row->combat), NumberText(row->Courage));
  return lines;
}

/// A place on the site; nobody's without a player.
void ShowPlayer(Ref row, const SecretRole& role) {
  const bool isThere = role.user_id != 0, isOwn = role.user_id == g_Hero.uid;
  PlayerCard{.icon = role.icon, .name = role.user_name, .level = role.level}.Show(row);
  row[Empty]->active = !isThere;
  row[ClubName]->active = row[Left]->active = isThere;
  row[ClubName]->text = GameMessage(
      "SecretAreaClubName", role.club.name.empty() ? GameMessage("None") : WithoutMarkup(role.club.name));
  row[Left]->text =
      TimeLeft::HoursOfDay.Text(CSecretArea::LeftTime(role.secret_id, role.hang_up_time), "Time_H_M_S");
  row[BtnLoot]->active = isThere && !isOwn;
  row[BtnView]->active = row[Mine]->active = isOwn;
}

}  // namespace

Request& CPanelSecretAreaInfo::Look(Ref from, int site) {
  return g_MsgSecretArea.RequestAreaDetailInfo(site).ThenShow(from, [this, site](const Json& reply) {
    if (!reply["secret_info"]) return;
    curId = site;
    UIUtility::ShowPanel("SecretAreaInfoPanel");
  });
}

void CPanelSecretAreaInfo::OnOpen(Ref) {
  const auto* site = Find<SecretTemplate>(curId);
  if (!site) return;
  m_wnd["Title"]->text = site->name;
  ScriptHelp::ShowAvatar(m_wnd[Model], site->avatar,
                         [scale = site->scale](Ref model) { model->scale = glm::vec3(scale); });
  Items rewards;
  for (const Item& item : Template::GetRewardItems(site->Reward, g_Hero.GetLevel()))
    rewards.push_back({item.id, 0, 0});
  ItemCard::ShowItems(m_wnd[Rewards], rewards);
  m_wnd[Help]->active = false;
  team = 1;
}

void CPanelSecretAreaInfo::Draw() {
  const auto* site = Find<SecretTemplate>(curId);
  if (!site) return;
  const bool isThere = g_SecretArea.IsInSecretArea(),
             isOwn = isThere && g_SecretArea.GetMyData().secret_id == curId;
  m_wnd[FightBonus]->text = NumberText(g_SecretArea.site.courageFight);
  m_wnd[ClubBonus]->text = NumberText(g_SecretArea.site.courageClub);
  m_wnd[Number]->text = Format("%d/%d", g_SecretArea.site.num, site->Num);
  m_wnd[TimeGroup]->active = isOwn;
  m_wnd[TimeLabel]->text = TimeLeft::HoursOfDay.Text(g_SecretArea.GetMySecretAreaLeftTime(), "Time_HH_MM_SS");
  m_wnd[BtnGiveUp]->active = isOwn;
  m_wnd[BtnAdjust]->active = isOwn || !isThere;
  m_wnd[Occupy]->active = !isOwn;
  m_wnd[Hearts]->text = std::to_string(site->hold);
  m_wnd[Hearts]->color = g_Hero.heartpoint >= site->hold ? Color(1) : Hex(0xff0000);

  std::vector<SecretRole> places = g_SecretArea.GetAreaRoleDataBySecretId(curId);
  places.resize(std::size_t(site->Num));
  Fill(m_wnd[Players], places, ShowPlayer);
  m_wnd[Team]->active = isOwn;
  if (isOwn) ShowTeam();
}

/// Who of his heroes is there.
void CPanelSecretAreaInfo::ShowTeam() {
  const SecretSelf& own = g_SecretArea.GetMyData();
  const bool earns = team == 1;
  TeamLayout heroes = earns ? own.hang_up_team : own.defence_team;
  heroes.resize(kTeamSlots);
  for (int tab : {1, 2}) m_wnd[FirstTeam + tab - 1]->on = tab == team;
  m_wnd[TeamNote]->text = GameMessage(earns ? "SecretAreaPowerNotice" : "SecretAreaDefenceNotice");
  const std::int64_t told = earns ? g_SecretArea.site.fight : 0;
  m_wnd[TeamPower]->text = GameMessage("SecretAreaPowerLabel", told ? told : PowerTogether(heroes));
  Fill(m_wnd[TeamHeroes], heroes, [](Ref card, Id id) {
    const WarriorPtr hero = g_Hero.GetWarrior(id);
    hero ? ItemCard::SetHero(card, *hero) : ItemCard::SetEmpty(card);
    card[ItemCard::Add]->active = false;  // nobody joins here
  });
}

void CPanelSecretAreaInfo::OnClickTeam(int wanted) {
  if (!m_wnd) return;
  team = wanted == 2 ? 2 : 1;
  Draw();
}

void CPanelSecretAreaInfo::OnClickHelp() {
  const auto* site = Find<SecretTemplate>(curId);
  if (!m_wnd || !site) return;
  m_wnd[Help]->active = !m_wnd[Help]->active;
  Fill(m_wnd[HelpLines], HelpOf(site->type), [](Ref row, const auto& line) {
    row[Asked]->text = line.first;
    row[Bonus]->text = line.second;
  });
}

void CPanelSecretAreaInfo::OnClickGiveUp() {
  ONCE(asking);
  const auto* site = Find<SecretTemplate>(curId);
  if (!m_wnd || !site) return;
  Ask(GameMessage("SecretAreaGiveUpConfirm", site->name), [name = site->name] {
    if (!g_SecretArea.IsInSecretArea()) return;
    g_MsgSecretArea.RequestEndGuaji(true).Then([name] { Tell("SecretAreaGiveUpFinish", name); });
  });
}

void CPanelSecretAreaInfo::EditTeams(bool occupies) {
  if (!m_wnd) return;
  const SecretSelf& own = g_SecretArea.GetMyData();
  g_ResourceTeam.Open({
      .kind = kSecretTeams,
      .teams = {own.hang_up_team, own.defence_team},
      .names = {GameMessageAt("SecretAreaTeamName", 1), GameMessageAt("SecretAreaTeamName", 2)},
      .note =
          [](std::size_t which, const TeamLayout&) {
            return GameMessage(which ? "SecretAreaDefenceNotice" : "SecretAreaPowerNotice");
          },
      .confirm =
          [site = curId, occupies](const auto& teams) {
            g_ResourceTeam.CloseAfter(occupies ? g_MsgSecretArea.RequestStartGuaji(site, teams[0], teams[1])
                                               : g_MsgSecretArea.RequestChangeTeam(site, teams[0], teams[1]));
          },
      .empty = "SecretAreaTeamEmpty",
  });
}

void CPanelSecretAreaInfo::OnClickStartGuaji() {
  ONCE(asking);
  const auto* site = Find<SecretTemplate>(curId);
  if (!m_wnd || !site) return;
  const SecretSelf& own = g_SecretArea.GetMyData();
  if (g_SecretArea.IsMyRoleDeath()) return Tell("SecretAreaRebirth");
  if (g_Hero.heartpoint < site->hold) return g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::LordHeart);
  if (g_SecretArea.site.num >= site->Num) return Tell("SecretAreaFull");
  if (g_SecretArea.IsInSecretArea()) return Tell("SecretAreaGotOtherArea");
  if (IsEmpty(own.hang_up_team) || IsEmpty(own.defence_team)) return EditTeams(true);
  g_MsgSecretArea.RequestStartGuaji(curId, own.hang_up_team, own.defence_team);
}

void CPanelSecretAreaInfo::OnClickCheckOther() {
  ONCE(asking);
  if (const auto role = Tapped<SecretRole>()) g_PanelSecretAreaEnemy.Look(m_wnd, role->user_id);
}

void CPanelSecretAreaInfo::OnClickCheckMe() { g_PanelSecretAreaReward.OpenPanel(g_Hero.uid); }
