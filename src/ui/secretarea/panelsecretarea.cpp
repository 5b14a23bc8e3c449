#include "ui/secretarea/panelsecretarea.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/effecttemplate.h"
#include "data/template/secrettemplate.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "logic/secretarea.h"
#include "network/msgsecretarea.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/lists.h"
#include "ui/main/panelmain.h"

namespace {

enum Control {
  Hearts,
  Loots,
  Relive,
  ReliveTime,
  Head,
  BtnMyArea,
  Map,
  FirstSite
};  // the sites follow in their order
enum SiteControl { Model, Name, Level, Players };
enum PlayerControl { Body, PlayerName, Club, Arrow };
constexpr int kShield = 10002037, kSpots = 5;

/// The last one that is open to the player.
int BestSite() {
  int best = 1;
  for (const SecretTemplate& site : Rows<SecretTemplate>())
    if (site.level <= g_Hero.GetLevel()) best = site.id;
  return best;
}

}  // namespace

void CPanelSecretArea::OnOpen(Ref) {
  g_PanelMain.CoverBattle(true);
  shown.clear();
  for (const SecretTemplate& site : Rows<SecretTemplate>()) {
    Ref place = m_wnd[FirstSite + site.id - 1];
    place[Name]->text = site.name;
    place[Level]->text = GameMessage("PLAYER_INFO_LV", site.level);
    ShowOnCard(place[Model], site.avatar);
  }
  ShowSite(g_SecretArea.IsInSecretArea() ? g_SecretArea.GetMyData().secret_id : BestSite());
}

void CPanelSecretArea::ShowSite(int site) {
  m_wnd[Map]->ScrollTo(m_wnd[FirstSite + site - 1]->place.Middle());
}

void CPanelSecretArea::OnClose() { g_PanelMain.CoverBattle(false); }

void CPanelSecretArea::Draw() {
  m_wnd[Hearts]->text = Format("%d/%d", g_Hero.heartpoint, g_LordMgr.GetHeartLimit());
  m_wnd[Loots]->text =
      GameMessage("SecretAreaPlunder", g_SecretArea.m_plunderTimes, ConstantTemplate.SecretPlunderTotle);
  m_wnd[BtnMyArea]->active = g_SecretArea.IsInSecretArea();
  m_wnd[Relive]->active = g_SecretArea.IsMyRoleDeath();
  m_wnd[Head]->texture = g_Hero.GetIcon();
  m_wnd[ReliveTime]->text = TimeLeft::HoursOfDay.Text(g_SecretArea.GetReliveLeftTime(), "Time_HH_MM_SS");
  for (const SecretTemplate& site : Rows<SecretTemplate>()) ShowPlayers(site.id);
}

/// Everybody stands on his own spot, also when others come and go. Who has none takes what they leave.
void CPanelSecretArea::ShowPlayers(int site) {
  std::vector<Figure> figures(kSpots);
  std::vector<SecretRole> roles = g_SecretArea.GetAreaRoleDataBySecretId(site);
  std::ranges::stable_partition(roles, [](const SecretRole& role) { return role.pos > 0; });
  for (const SecretRole& role : roles) {
    const auto free = std::ranges::find(figures, 0, &Figure::id);
    const bool hasSpot = role.pos >= 1 && role.pos <= kSpots && !figures[std::size_t(role.pos - 1)].id;
    if (!hasSpot && free == figures.end()) continue;
    (hasSpot ? figures[std::size_t(role.pos - 1)] : *free) = {
        role.user_id,
        role.user_name,
        role.club.name,
        {role.icon, role.fashion, role.wing.wingid},
        CSecretArea::IsProtected(role.product_end_time)};
  }
  if (auto before = shown.find(site); before != shown.end() && before->second == figures) return;
  Fill(m_wnd[FirstSite + site - 1][Players], figures, ShowFigure);
  shown[site] = std::move(figures);
}

void CPanelSecretArea::ShowFigure(Ref cell, const Figure& figure) {
  cell->active = figure.id != 0;
  cell->name = "role_" + std::to_string(figure.id);
  if (!figure.id) return ClearModel(cell[Body]);
  cell->place.x = cell->place.width * float(cell->dataIndex);
  cell[PlayerName]->text = WithoutMarkup(figure.name);
  cell[Club]->text = WithoutMarkup(figure.club);
  cell[Arrow]->active = figure.id == g_Hero.uid;
  ShowOnCard(cell[Body], figure.look, [isProtected = figure.isProtected](Ref model) {
    const auto* shield = Find<EffectTemplate>(kShield);
    if (isProtected && shield) Hang(model, "", shield->assetPath, "Shield");
  });
}

void CPanelSecretArea::OnClickReport() {
  ONCE(asking);
  g_MsgSecretArea.RequestBattleReport().ThenShow(m_wnd, [](const Json& reply) {
    if (reply["secret_log"]) UIUtility::ShowPanel("SecretAreaReportPanel");
  });
}

void CPanelSecretArea::OnClickResurgence() {
  ONCE(asking);
  AskForRelive();
}

void AskForRelive() {
  if (!g_SecretArea.IsMyRoleDeath()) return;
  Ask(GameMessage("SecretAreaCostForRelive", g_SecretArea.GetRelivePrice()), [] {
    if (g_SecretArea.IsMyRoleDeath() && Cost().Diamonds(g_SecretArea.GetRelivePrice()).Pay())
      g_MsgSecretArea.RequestResurgence();
  });
}

void CPanelSecretArea::OnClickArea(int site) {
  ONCE(asking);
  const auto* row = Find<SecretTemplate>(site);
  if (!m_wnd || !row) return;
  if (g_Hero.GetLevel() < row->level) return Tell("SecretAreaNotEnoungh", row->level);
  g_PanelSecretAreaInfo.Look(m_wnd, site);
}

void CPanelSecretArea::OnClickRole() {
  ONCE(asking);
  if (const auto figure = Tapped<Figure>()) g_PanelSecretAreaEnemy.Look(m_wnd, figure->id);
}

void CPanelSecretArea::OnClickMyArea() {
  ONCE(asking);
  const int site = g_SecretArea.GetMyData().secret_id;
  if (!m_wnd || !g_SecretArea.IsInSecretArea()) return Tell("SecretAreaNoGuaji");
  ShowSite(site);
  g_PanelSecretAreaInfo.Look(m_wnd, site);
}
