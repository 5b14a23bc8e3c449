// The map of the club war: who stands where, who walks, and how near the player looks.
#include <cmath>
#include <glm/geometric.hpp>

#include "data/template/club_war.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "ui/clubwar/panelclubwar.h"

namespace {

enum RoleControl { Body, RoleName, Mine };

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
    if (figure.look != look) ShowOnCard(figure.body[Body], figure.look = look);
    figure.body[RoleName]->text = WithoutMarkup(role.name);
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
  const int first = row->type == club_war::Stronghold ? FirstBuild
                    : row->type == club_war::Start    ? FirstStart
                                                      : Boss;
  const Place& place = m_wnd[first + row->pos - 1]->place;
  return glm::vec2(place.x + place.width / 2, place.y + place.height * 0.62f);
}

void CPanelClubWar::Put(Figure& figure, const ClubWarRole& role) {
  constexpr float kTile = 88;
  auto from = GetTargetPos(role.IsWalking() ? role.lastbattleid : role.location),
       to = GetTargetPos(role.battleid);
  figure.path->active = role.IsWalking() && !role.IsAwaited() && from && to && from != to;
  figure.body->active = (from || to) && !role.IsAwaited();
  if (!figure.body->active) return;
  glm::vec2 feet = from ? *from : *to;
  const glm::vec2 way = figure.path->active ? *to - *from : glm::vec2(0);
  Run(figure.body[Body], way);
  if (figure.path->active) {
    const glm::vec2 tile = glm::normalize(way) * kTile;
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
