#include "ui/herostage/panelherostagetips.h"

#include "data/gamemessage.h"
#include "data/template/warriormemoirtalktemplate.h"
#include "data/template/warriormemoirtemplate.h"
#include "data/uihelper.h"
#include "logic/herostage.h"
#include "ui/herostage/panelherostageinfo.h"
#include "ui/herostage/panelherostageprize.h"
#include "ui/lists.h"
#include "ui/models.h"

namespace {

enum Control { Title, Model, Bubble, Line, Stages = 5 };
enum StageControl { Picture, StarGroup, FirstStar, Gift = 5, Border = 7 };

using Story = WarriorMemoirTemplate;

void ShowStage(Ref cell, const Story* stage) {
  const bool isOpen = g_HeroStage.IsStageOpen(stage->stageid);
  cell->name = std::to_string(stage->pos);
  cell[Picture]->texture = stage->pic;
  cell[Picture]->grey = !isOpen;
  cell[Border]->sprite = UIHelper::GetQualityBorderSpriteName(stage->pos + 1);
  cell[Border]->color = isOpen ? Hex(0xffffff) : Hex(0);
  cell[StarGroup]->active = isOpen;
  for (int star = 0; star < 3; ++star)
    cell[FirstStar + star]->active = star < g_HeroStage.Of(stage->stageid).star;
  cell[Gift]->active = isOpen && g_HeroStage.HasGift(stage->stageid);
}

}  // namespace

void CPanelHeroStageTips::OpenPanel(int wanted) {
  hero = wanted;
  UIUtility::ShowPanel("HeroLifeStagePanel");
}

void CPanelHeroStageTips::OnOpen(Ref) {
  const Story* first = FindBy<&Story::type, &Story::pos>(hero, 1);
  if (!first) return logerror(Format("stageConfigs is nil, type = %d", hero));
  m_wnd[Title]->text = first->name;
  if (auto* figure = Find<CreatureTemplate>(first->creatureid)) ShowModel(m_wnd[Model], *figure);
  Talk();
}

void CPanelHeroStageTips::Draw() { Fill(m_wnd[Stages], FindAll<&Story::type>(hero), ShowStage); }

void CPanelHeroStageTips::Talk() {
  const auto* line = ScriptHelp::AnyOf(FindAll<&WarriorMemoirTalkTemplate::talkid>(hero));
  m_wnd[Bubble]->active = line != nullptr;
  if (!line) return;
  m_wnd[Line]->text = line->msg;
  m_wnd[Bubble]->PlayTweens(Object::ALL);
}

void CPanelHeroStageTips::OnClickSceneBox() {
  m_wnd[Bubble]->PlayTweens(Object::ALL, true);
  ScriptHelp::StopAllCoroutines(m_wnd);
  ScriptHelp::StartCoroutine(m_wnd, {0.4, [this] { Talk(); }});
}

void CPanelHeroStageTips::OnClickStage() {
  const Story* stage = Tapped<const Story*>();
  if (!stage) return;
  if (g_HeroStage.IsStageOpen(stage->stageid)) g_PanelHeroStageInfo.OpenPanel(stage->type, stage->pos);
  else Tell("HeroStage_StageLock");
}

void CPanelHeroStageTips::OnClickBox() {
  if (const Story* stage = Tapped<const Story*>()) g_PanelHeroStagePrize.OpenPanel(stage->type, stage->pos);
}
