#include "ui/lord/panellord.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/creaturetemplate.h"
#include "data/template/crusadetemplate.h"
#include "data/template/effecttemplate.h"
#include "data/template/lordvectortemplate.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "ui/lists.h"
#include "ui/lord/panellordinfo.h"
#include "ui/main/panelmain.h"
#include "ui/models.h"

namespace {

enum Control { Hearts, Map, Lords, Marks, Walker };
enum LordControl { Model, Hp, Level, MarchGlow };

constexpr int kBossLight = 10000018;
constexpr float kDash = 88;  // from one of the marks on his way to the next

void DrawLord(Ref marker, const LordInfo& lord) {
  const auto* spot = Find<LordVectorTemplate>(lord.crusadeID);
  marker->name = "Lord" + std::to_string(lord.crusadeID);
  marker->active = lord.IsAlive();
  if (!lord.IsAlive()) return ClearModel(marker[Model]);
  // The map's middle is where the table counts from, to the right and up.
  marker->place.SetMiddle(marker->parent->place.Middle() + glm::vec2(spot->x, -spot->y));
  marker[Hp]->value = lord.Health();
  marker[Level]->text = GameMessage("PLAYER_INFO_LV", Find<CrusadeTemplate>(lord.crusadeID)->lv);
  marker[MarchGlow]->active = g_LordMgr.CheckIsMyCrusade(lord.crusadeID);
  ShowLord(marker[Model], lord, true);
}

}  // namespace

void ShowLord(Ref box, const LordInfo& lord, bool withLight) {
  const std::string name = Format("lord %d as %d", lord.crusadeID, lord.modelid);
  if (!box->avatars.empty() && box->avatars[0]->name == name) return;
  const auto* figure = Find<CreatureTemplate>(lord.modelid);
  if (!figure) return ClearModel(box);
  const bool isBoss = Find<CrusadeTemplate>(lord.crusadeID)->isboss == 1;
  ShowModel(box, *figure, SceneBoxSystem::CrusadeLord, [=](Ref model) {
    model->name = name;
    const auto* light = Find<EffectTemplate>(kBossLight);
    if (withLight && isBoss && light) Hang(model, "", light->assetPath, "Boss");
  });
}

void CPanelLord::OnOpen(Ref) {
  g_PanelMain.CoverBattle(true);
  ShowModel(m_wnd[Walker], PlayerLook::Mine());
  m_wnd[Map]->ScrollTo(m_wnd[Walker]->place.Middle());
}

void CPanelLord::OnClose() { g_PanelMain.CoverBattle(false); }

void CPanelLord::Draw() {
  m_wnd[Hearts]->text = Format("%d/%d", g_Hero.heartpoint, g_LordMgr.GetHeartLimit());
  Fill(m_wnd[Lords], g_LordMgr.GetLordsInfo() | std::views::values, DrawLord);

  const glm::vec2 way = Way();
  std::vector<glm::vec2> marks;
  for (float at = kDash; at < glm::length(way) - kDash; at += kDash)
    marks.push_back(m_wnd[Walker]->place.Middle() + glm::normalize(way) * at);
  Fill(m_wnd[Marks], marks, [](Ref mark, glm::vec2 at) { mark->place.SetMiddle(at); });
}

glm::vec2 CPanelLord::Way() const {
  const LordFightInfo* march = g_LordMgr.GetMyLordFightInfo();
  if (!march || march->Left() <= 0) return {};
  Ref lord = FindChild(m_wnd[Lords], "Lord" + std::to_string(march->crusadeid));
  return lord && lord->active ? lord->place.Middle() - m_wnd[Walker]->place.Middle() : glm::vec2();
}

/// Where he is follows from the time that is left, so that he is never late.
void CPanelLord::Update(double) {
  const glm::vec2 way = Way();
  const bool walks = way != glm::vec2();
  m_wnd[Marks]->active = walks;
  double done = 0;
  if (walks) {
    const LordFightInfo& march = *g_LordMgr.GetMyLordFightInfo();
    done = std::clamp(1 - march.Left() / std::max(Find<CrusadeTemplate>(march.crusadeid)->time, 1), 0.0, 1.0);
    const glm::vec2 moved = glm::normalize(way) * kDash * float(std::fmod(Time.realTime, 1));
    m_wnd[Marks]->position = {moved.x, -moved.y, 0};
  }
  m_wnd[Walker]->position = glm::vec3(way.x, -way.y, 0) * float(done);
  Run(m_wnd[Walker], way);
}

void CPanelLord::OnClickLord() {
  ONCE();
  const auto lord = Tapped<LordInfo>();
  if (!m_wnd || !lord) return;
  const int level = Find<CrusadeTemplate>(lord->crusadeID)->minlv;
  if (g_Hero.GetLevel() < level) return Tell("Lord_HeroLvNoEnough", level);
  g_PanelLordInfo.Look(m_wnd, lord->crusadeID);
}
