#include "ui/equip/paneltrain.h"

#include <algorithm>
#include <cmath>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/fitgenetemplate.h"
#include "data/template/fitnesstemplate.h"
#include "data/template/fitpotentialtemplate.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "network/msgsavvy.h"
#include "ui/cost.h"

namespace {

enum Control { Pool, PoolBar, FirstLine };
enum LineControl { Level, Name, Gain, Points, Bar, Gold, Button, Dot, Coin };

constexpr int kLines = 4;

void ShowLine(Ref row, int place) {
  const int attribute = TrainedAttribute(place);
  const TrainingLine* line = TrainingLineOf(attribute);
  row->active = line != nullptr;
  if (!line) return;
  auto* level = Find<FitnessTemplate>(line->savvylevel);
  auto* potential = Find<FitgeneTemplate>(line->potential);
  if (!level) logerror(Format("data.savvylevel is %d attindex is %d", line->savvylevel, attribute));
  if (!potential) logerror(Format("data.potential is %d attindex is %d", line->potential, attribute));

  const int bonus = potential ? potential->attri : 0;  // thousandths; counted whole, so that nothing is lost
  const std::int64_t gain = level ? std::int64_t(level->attri) * (1000 + bonus) / 1000 : 0;
  row[Level]->text = GameMessage("UnitingTheLevel", line->savvylevel);
  row[Name]->text = Property::GetPropertyName(attribute) + ":";
  row[Gain]->text = "[c5f4f9]" + std::to_string(gain) + "[53d050]  (" + NumberText(bonus / 10.0) + "%" +
                    GameMessage("UntingUpTitle") + ")";

  const bool canRise = level && level->potential > 0 && !Training::IsUnitingFull(line->savvylevel);
  row[Button]->active = canRise;
  row[Button]->call = Format("CTrainPanel:OnClickUniting(%d,%d )", attribute, place);
  row[Dot]->active = Training::IsCanScienceOfUniting(*line);
  row[Points]->text = canRise ? GameMessage("UnitingSliderText", line->savvy, level->potential)
                              : GameMessage("UnitingHasMaxValue");
  row[Bar]->tweens.clear();
  row[Bar]->value = canRise ? Share(line->savvy, level->potential) : 1;
  Show(row[Gold], canRise ? Cost().Gold(level->Gold) : Cost());
  row[Coin]->active = canRise;
}

}  // namespace

int TrainedAttribute(int place) {
  const std::vector<int>& attributes = ConstantTemplate.Quality_Of_Practice;
  return place >= 1 && place <= std::ssize(attributes) ? attributes[std::size_t(place - 1)] : 0;
}

const TrainingLine* TrainingLineOf(int attribute) {
  const std::vector<TrainingLine>& lines = g_TeamEquipBag.GetUniting();
  return attribute >= 1 && attribute <= std::ssize(lines) ? &lines[std::size_t(attribute - 1)] : nullptr;
}

void CTrainPanel::OnOpen(Ref) {
  pouredInto = {};
  isRunning = false;
}

void CTrainPanel::Draw() {
  ShowPool();
  if (!uniting && !isRunning) pouredInto = {};  // the wait has ended without an answer
  for (int place = 1; place <= kLines; ++place)
    if (Ref row = m_wnd[FirstLine + place - 1]; row != pouredInto) ShowLine(row, place);
}

void CTrainPanel::ShowPool() {
  auto* pool = Find<FitpotentialTemplate>(g_Hero.gaslevel);
  if (!pool || pool->potential <= 0) return;
  const std::int64_t held = std::min<std::int64_t>(g_Hero.gasvalue, pool->potential);
  m_wnd[Pool]->text = GameMessage("UnitingSliderText", held, pool->potential);
  m_wnd[PoolBar]->value = std::max(double(held) / pool->potential, 0.0);
}

void CTrainPanel::OnClickUniting(int attribute, int place) {
  ONCE(uniting);
  const TrainingLine* line = TrainingLineOf(attribute);
  auto* level = line ? Find<FitnessTemplate>(line->savvylevel) : nullptr;
  if (!m_wnd || isRunning || place < 1 || place > kLines) return;
  if (!level || level->potential <= 0 || Training::IsUnitingFull(line->savvylevel)) return;
  const std::int64_t missing = std::int64_t(level->potential) - line->savvy;
  Cost cost;
  cost.Rule([] { return g_Hero.gasvalue > 0; }, "UnitingPotentialLess");
  // Only a full bar costs gold.
  if (g_Hero.gasvalue >= missing) cost.Gold(level->Gold).Else("UnitingGoldLess");
  if (!cost.Pay()) return;
  pouredInto = m_wnd[FirstLine + place - 1];
  size = level->potential;
  share = Share(line->savvy + std::int64_t(g_Hero.gasvalue), size);
  g_MsgSavvy.UpperAbility(attribute).Then(m_wnd, [this] { FillBar(); });
}

/// The bar fills before the line shows its new level.
void CTrainPanel::FillBar() {
  isRunning = true;
  auto fill = [this] {
    Ref bar = pouredInto[Bar];
    bar->Move({Tween::Value, glm::vec3(bar->value), glm::vec3(share), 0.2});
  };
  auto finish = [this] {
    isRunning = false;
    Draw();
  };
  ScriptHelp::StartCoroutine(m_wnd, {0.6, fill, 0.2, finish});
}

void CTrainPanel::Update(double) {
  if (!isRunning || !pouredInto) return;
  const double points = std::floor(pouredInto[Bar]->value * size);
  pouredInto[Points]->text = GameMessage("UnitingSliderText", points, size);
}
