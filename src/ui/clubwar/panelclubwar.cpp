#include "ui/clubwar/panelclubwar.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "battle/gameunits/unitcreator.h"
#include "battle/stageloader.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/club_war.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "network/msgclub.h"
#include "ui/club/clubcard.h"
#include "ui/clubwar/panelclubwarinfo.h"
#include "ui/cost.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/tips/panelcommontips.h"

namespace {

enum Control {
  EndTime, OpenTime, WayTime, TopThree, Map, FirstBuild, Boss = FirstBuild + 6, FirstStart,
  Path = FirstStart + 3, Role, Zoom, BtnFire, NewReport
};
enum BuildControl { Model, Name, Club, Fire, Arrow };
enum BossControl { Health = 1, Level };
enum RoleControl { Body, RoleName, Mine };
enum PlaceType { Stronghold = 1, Start };

/// What a club needs is known once the server has told of it.
bool MayFightForClub(bool tell) {
  if (g_ClubMgr.IsJoinClub() && !g_ClubMgr.club.clubid) return true;
  const int level = ConstantTemplate.CLUBWAR_LIMIT_CLUB_LV, hours = ConstantTemplate.CLUBWAR_LIMIT_CLUB_HOUR;
  std::string reason;
  if (g_ClubMgr.GetClubLevel() < level) reason = GameMessage("ClubWar_ClubLvLess", level);
  else if (!g_ClubWar.IsJoinTimeEnough()) reason = GameMessage("ClubWar_ClubJoinTimeLess", hours);
  if (tell) MessageBoxPanel::ShowMessage(reason);
  return reason.empty();
}

const Destination kWar("Link74", {MayFightForClub}, [] {
  WithClub([] {
    if (MayFightForClub(true)) UIUtility::ShowPanel("ClubWarPanel");
  });
});

const club_war* BuildAt(int position) {
  return FindBy<&club_war::type, &club_war::pos>(Stronghold, position);
}

std::string Clock(std::string_view key, double seconds) {
  const auto left = std::int64_t(std::clamp(seconds, 0.0, 1e9));
  return GameMessage(key, Format("%02d:%02d", left / 60, left % 60));
}

/// Those at one place stand in rows of three, the first one in the middle.
glm::vec2 Beside(int count) {
  constexpr float kAcross[] = {0, 0.45f, -0.45f};
  return {kAcross[count % 3], -0.5f * float(count / 3 % 3)};
}

void Grow(Ref control, float factor) {
  Place& place = control->place;
  place = {place.x * factor, place.y * factor, place.width * factor, place.height * factor};
  for (Ref child : control->children) Grow(child, factor);
}

}  // namespace

void CPanelClubWar::OnOpen(Ref) {
  strongholds.clear(), figures.clear();
  zoom = 1, at = 0;
  m_wnd[Zoom]->value = 0;
  OnSliderChange();
  for (int position = 1; position <= 6; ++position)
    if (auto* row = BuildAt(position))
      ShowModel(m_wnd[FirstBuild + position - 1][Model], row->avatarid, {}, [=, this](Ref model) {
        strongholds[position] = UnitCreator::CreateWindowUnit(model, row->avatarid);
        ShowStrongholds();
      });
  OnRefresh();
  g_ClubWar.m_isShowBarrage = true;
  if (g_ClubWar.IsClubWarOpen()) Cover();
}

void CPanelClubWar::OnClose() {
  Uncover();
  strongholds.clear(), figures.clear();
  UIUtility::HidePanel("BarragePanel");
}

void CPanelClubWar::Cover() {
  constexpr double kClouds = 0.75, kMost = 10;  // seconds
  m_wnd->alpha = 0;
  asking.Last(kClouds);
  StageLoader::ShowCloud();
  ScriptHelp::StartCoroutine(m_wnd, {kClouds, [this] { RequestClubInfo(); }, kMost, [this] { Uncover(); }});
}

void CPanelClubWar::Uncover() {
  if (m_wnd->alpha > 0) return;
  m_wnd->alpha = 1;
  StageLoader::HideCloud();
}

void CPanelClubWar::RequestClubInfo() {
  if (!g_ClubWar.IsClubWarOpen()) return Uncover();
  if (!m_wnd) return;
  const Wait::Asking ask(asking, this);
  auto uncover = [this] { Uncover(); };
  g_MsgClub.RequestClubWarInfo().Then(m_wnd, uncover).Else(m_wnd, uncover);
}

void CPanelClubWar::Relogin() {
  if (m_wnd && g_ClubWar.IsClubWarOpen()) Cover();
}

void CPanelClubWar::OnRefresh() {
  ShowTimes();
  ShowStrongholds();
  ShowBoss();
  ShowRoles();
  Fill(m_wnd[TopThree], g_ClubWar.m_topThreeClub, [](Ref row, const ClubWarLeader& club) {
    row[0]->text = std::to_string(row->dataIndex + 1);
    row[1]->text = club.name;
    row[2]->text = GameMessage("ClubWar_ClubScore", club.battlescore);
  });
  m_wnd[NewReport]->active = g_ClubWar.m_newReportRed;
  m_wnd[BtnFire]->active = g_ClubMgr.me.job <= ClubJob::VicePresident;
  FollowMe();
}

void CPanelClubWar::ShowTimes() {
  const bool isOpen = g_ClubWar.IsClubWarOpen();
  m_wnd[OpenTime]->active = !isOpen;
  m_wnd[EndTime]->active = isOpen;
  m_wnd[EndTime]->text = Clock("ClubWar_CountDown", g_ClubWar.GetLeftTime());
  m_wnd[WayTime]->active = isOpen && g_ClubWar.IsMyOnTheWayToBuilding();
  if (auto& mine = g_ClubWar.m_myRoleInfo)
    m_wnd[WayTime]->text = Clock("ClubWar_PathCountDown", mine->arrival.Left());
}

void CPanelClubWar::ShowStrongholds() {
  for (int position = 1; position <= 6; ++position) {
    auto* row = BuildAt(position);
    if (!row) continue;
    Ref site = m_wnd[FirstBuild + position - 1];
    const bool isOpen = g_ClubWar.IsClubWarOpen();
    auto* stronghold = g_ClubWar.GetOneBuildingInfo(row->Id);
    const bool isHeld = isOpen && stronghold && stronghold->clubid;
    site[Name]->text = row->name;
    site[Club]->text = isHeld ? GameMessage("ClubWar_ClubName", stronghold->name) : "";
    site[Fire]->active = isOpen && g_ClubMgr.club.assister == row->Id;
    site[Arrow]->active = isHeld && g_ClubWar.IsMyInBuilding(row->Id);
    if (auto& unit = strongholds[position]) {
      unit->PlayAnimation(isHeld ? "Occupy" : "Idle");
      if (!isHeld) unit->DestroyEffect();
    }
  }
}

void CPanelClubWar::ShowBoss() {
  const ClubWarBoss& boss = g_ClubWar.boss;
  auto* row = Find<club_war>(ConstantTemplate.CLUBWAR_BOSS_ID);
  Ref card = m_wnd[Boss];
  card->active = row && boss.IsAlive();
  if (!card->active) return;
  ShowOnCard(card[Model], row->avatarid);
  card[Health]->value = boss.Health();
  card[Level]->text = GameMessage("PLAYER_INFO_LV", boss.level);
}

/// Who is in a stronghold shows there, and not on the map.
void CPanelClubWar::ShowRoles() {
  constexpr int kInFront = 3;
  auto isGone = [](Id player) {
    auto* role = g_ClubWar.GetRoleInfo(player);
    return !g_ClubWar.IsClubWarOpen() || !role || !role->IsOnMap() || !role->icon;
  };
  std::erase_if(figures, [&](auto& figure) {
    if (!isGone(figure.first)) return false;
    Destroy(figure.second.body), Destroy(figure.second.path);
    return true;
  });
  std::map<int, int> standing;  // how many do, by place
  auto show = [&](Id player, const ClubWarRole& role) {
    if (isGone(player)) return;
    Figure& figure = figures[player];
    if (!figure.body) {
      figure.path = Instantiate(m_wnd[Path], m_wnd[Map]);
      figure.body = Instantiate(m_wnd[Role], m_wnd[Map]);
      figure.body->name = "Role" + std::to_string(player);
      figure.body->active = true;
    }
    const bool isMe = player == g_Hero.uid;
    const PlayerLook look = isMe ? PlayerLook::Mine() : PlayerLook{role.icon, role.FashionID, role.wing};
    if (figure.look != look) ShowModel(figure.body[Body], figure.look = look);
    figure.body[RoleName]->text = role.name;
    figure.body[Mine]->active = isMe;
    figure.body->depth = isMe ? kInFront : 2;
    figure.beside = role.IsWalking() ? 0 : standing[role.location]++;
    Put(figure, role);
  };
  if (auto& mine = g_ClubWar.m_myRoleInfo) show(g_Hero.uid, *mine);
  for (const auto& [player, role] : g_ClubWar.m_otherRoleInfo) show(player, role);
}

/// Where one stands there.
std::optional<glm::vec2> CPanelClubWar::GetTargetPos(int id) const {
  auto* row = Find<club_war>(id);
  if (!row) return {};
  const int first = row->type == Stronghold ? FirstBuild : row->type == Start ? FirstStart : Boss;
  const Place& place = m_wnd[first + row->pos - 1]->place;
  return glm::vec2(place.x + place.width / 2, place.y + place.height * 0.62f);
}

void CPanelClubWar::Put(Figure& figure, const ClubWarRole& role) {
  constexpr float kTile = 88;
  auto from = GetTargetPos(role.IsWalking() ? role.lastbattleid : role.location),
       to = GetTargetPos(role.battleid);
  figure.path->active = role.IsWalking() && from && to && from != to;
  figure.body->active = from || to;
  if (!figure.body->active) return;
  glm::vec2 feet = from ? *from : *to;
  if (figure.path->active) {
    const glm::vec2 way = *to - *from, tile = glm::normalize(way) * kTile;
    const auto creeping = float(std::fmod(Time.realTime, 1.0));
    const glm::vec2 start = *from + tile * creeping;
    Place& place = figure.path->place;
    place = {start.x, start.y - place.height / 2, (std::floor(glm::length(way) / kTile) - 1) * kTile,
             place.height};
    figure.path->rotation = glm::angleAxis(std::atan2(-way.y, way.x), glm::vec3(0, 0, 1));
    feet += way * float(role.Progress());
  }
  Place& place = figure.body->place;
  feet += Beside(figure.beside) * place.width;
  place.x = feet.x - place.width / 2;
  place.y = feet.y - place.height * 0.8f;
}

void CPanelClubWar::Update(double) {
  for (auto& [player, figure] : figures)
    if (auto* role = g_ClubWar.GetRoleInfo(player); role && role->IsWalking()) Put(figure, *role);
}

/// The view goes with him when he sets off, arrives or is thrown out.
void CPanelClubWar::FollowMe() {
  auto& mine = g_ClubWar.m_myRoleInfo;
  if (!mine) return;
  const int place = mine->IsWalking() ? mine->lastbattleid : mine->battleid ? mine->battleid : mine->location;
  if (std::exchange(at, place) == place) return;
  if (auto point = GetTargetPos(place)) m_wnd[Map]->ScrollTo(*point);
}

void CPanelClubWar::OnSliderChange() {
  constexpr float kFar = 0.83f, kNear = 1.5f;
  Ref map = m_wnd[Map];
  const float wanted = std::lerp(kFar, kNear, float(std::clamp(m_wnd[Zoom]->value, 0.0, 1.0)));
  const float factor = wanted / std::exchange(zoom, wanted);
  const glm::vec2 room(map->place.width, map->place.height), middle = map->scrolled + room / 2.f;
  for (Ref control : map->children) Grow(control, factor);
  map->ScrollTo(middle * factor);
}

void CPanelClubWar::WhenClubWarOver() {
  if (!m_wnd) return;
  Uncover();  // nobody answers any more
  g_CommonTipsPanel.ShowNormalOneBtn(GameMessage("ClubWar_TimeOver"), {},
                                     [](int, bool) { UIUtility::HidePanel("ClubWarPanel"); });
}

void CPanelClubWar::Enter(int stronghold) {
  if (!m_wnd) return;
  UIUtility::HidePanel("CommonTipsPanel");  // a question about his way
  if (m_wnd->active && UIUtility::IsPanelInView("ClubWarPanel").empty())
    g_PanelClubWarInfo.Look(m_wnd, stronghold);
}

void CPanelClubWar::OnClickBuild(int position) {
  ONCE(asking);
  auto* row = BuildAt(position);
  if (!m_wnd || !row) return;
  if (!g_ClubWar.IsClubWarOpen()) return MessageBoxPanel::ShowMessage(GameMessage("ClubWar_NotOpenNotice"));
  g_PanelClubWarInfo.Look(m_wnd, row->Id);
}

void CPanelClubWar::OnClickBoss() {
  if (g_ClubWar.boss.IsAlive()) UIUtility::ShowPanel("ClubWarBossPanel");
}

void CPanelClubWar::OnClickSpeed() {
  ONCE(asking);
  if (!g_ClubWar.IsClubWarOpen()) return;
  Ask(GameMessage("ClubWar_SpeedUp", ConstantTemplate.CLUBWAR_SPEEDUP_COST), [] {
    const Cost cost = Cost().Diamonds(ConstantTemplate.CLUBWAR_SPEEDUP_COST).Else("ClubWar_DiamondLess");
    if (cost.Pay() && g_ClubWar.IsMyOnTheWayToBuilding()) g_MsgClub.RequestClubWarSpeedUp();
  });
}

void CPanelClubWar::OnClickReplay() {
  ONCE(asking);
  g_MsgClub.RequestClubWarAllReport().Then([] { UIUtility::ShowPanel("ClubWarReplayPanel"); });
}

void CPanelClubWar::OnClickReport() { UIUtility::ShowPanel("ClubWarRankPanel"); }
void CPanelClubWar::OnClickReward() { UIUtility::ShowPanel("ClubWarRewardPanel"); }
void CPanelClubWar::OnClickChat() { UIUtility::ShowPanel("BarrageChatPanel"); }

void CPanelClubWar::OnClickFire() {
  if (asking) return;
  if (!g_ClubWar.IsClubWarOpen()) return MessageBoxPanel::ShowMessage(GameMessage("ClubWar_NotOpenNotice"));
  UIUtility::ShowPanel("ClubWarFirePanel");
}

/// During the war he leaves the map when the server knows. It may say that he isn't there.
void CPanelClubWar::OnClickClose() {
  ONCE(leaving);
  if (!g_ClubWar.IsClubWarOpen()) return Window::OnClickClose();
  auto leave = Wait::Carry([this] {
    auto close = [this] { Window::OnClickClose(); };
    g_MsgClub.RequestClubWarExitBattle().Then(m_wnd, close).Else(m_wnd, close);
  });
  if (!g_ClubWar.IsMyRoleMovingOrInTheBuild()) return leave();
  g_CommonTipsPanel.ShowNormalTwoBtn(GameMessage("ClubWar_ComfirmExitBattle"), GameMessage("MessageBoxTitle"),
                                     [leave](int button, bool) {
                                       if (button == CommonTipsBtnType::Right) leave();
                                     });
}
