#include "ui/magicschool/panelmagicproduce.h"

#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/config_magic_school.h"
#include "data/template/creaturetemplate.h"
#include "data/uihelper.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "logic/magicschool.h"
#include "network/msgmagicschool.h"
#include "network/wait.h"
#include "ui/countdown.h"
#include "ui/guide/guidehelper.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/magicschool/panelmagicschool.h"
#include "ui/models.h"

namespace {

enum Control {
  Name,
  Picture,
  Locked,
  Idle,
  Started,
  // Locked
  GuardName,
  Rewards,
  GuardModel,
  // Idle
  Duration,
  Faction,
  FactionMark,
  Quality,
  BaseYield,
  ChosenYield,
  Times,
  ShortBar,
  LongBar,
  ChosenCount,
  HeroList,
  // Started
  Yield,
  YieldCount,
  Multiple,
  TimeLabel,
  BtnHelp,
  BtnHarvest
};
enum HeroControl { Card, Bonus, Recommended, Ticked };

constexpr int kGuide = 76;

/// What a research yields once.
Item YieldOf(const config_magic_school& institute) {
  const Items items = Template::GetRewardItems(institute.rewardid, g_Hero.GetLevel());
  return items.empty() ? Item{} : items[0];
}

}  // namespace

void CPanelMagicProduce::OpenPanel(int id) {
  institute = Find<config_magic_school>(id);
  if (!institute) return logerror("Open MagicProducePanel error!");
  UIUtility::ShowPanel("MagicProducePanel");
}

void CPanelMagicProduce::OnOpen(Ref) {
  guard = 0;
  chosen.clear();
  if (institute && !Shown()) logerror("nothing is known of institute " + std::to_string(institute->stageid));
  OpenGuide();
}

Research* CPanelMagicProduce::Shown() const {
  return institute ? g_MagicSchool.Find(institute->stageid) : nullptr;
}

Warriors CPanelMagicProduce::Candidates() const {
  Warriors heroes = g_Hero.GetAllWarrior();
  std::erase_if(heroes, [](const WarriorPtr& hero) { return g_MagicSchool.IsBusy(hero->GetID()); });
  std::ranges::stable_sort(heroes, std::greater{}, [research = Shown()](const WarriorPtr& hero) {
    return research ? research->BonusOf(hero->GetID()) : 0;
  });
  return heroes;
}

bool CPanelMagicProduce::IsIdle() const {
  const Research* research = Shown();
  return research && research->IsOpen() && !research->IsStarted();
}

void CPanelMagicProduce::Draw() {
  if (!institute) return;
  m_wnd[Name]->text = institute->name;
  m_wnd[Picture]->texture = institute->pic;
  const Research* research = Shown();
  m_wnd[Locked]->active = research && !research->IsOpen();
  m_wnd[Idle]->active = IsIdle();
  m_wnd[Started]->active = research && research->IsStarted();
  if (m_wnd[Locked]->active) ShowGuard();
  IsIdle() ? ShowChoice(*research) : chosen.clear();
  if (m_wnd[Started]->active) ShowResearch(*research);
}

void CPanelMagicProduce::ShowGuard() {
  m_wnd[GuardName]->text = institute->Bossname;
  ItemCard::ShowReward(m_wnd[Rewards], institute->rewardid);
  if (std::exchange(guard, institute->avata) == institute->avata) return;
  if (const auto* creature = Find<CreatureTemplate>(institute->avata))
    return ShowModel(m_wnd[GuardModel], *creature, SceneBoxSystem::MagicBoss);
  ClearModel(m_wnd[GuardModel]);
  logerror("creatureConfig is nil creatureid = " + std::to_string(institute->avata));
}

void CPanelMagicProduce::ShowChoice(const Research& research) {
  const Warriors heroes = Candidates();
  std::erase_if(chosen,
                [&](Id id) { return std::ranges::find(heroes, id, &Warrior::GetID) == heroes.end(); });
  const double multiple = research.MultipleWith(chosen), base = ConstantTemplate.MAGIC_BASE_MULTIPLE;
  const int times = research.YieldWith(chosen);

  const TimeParts time = SecondToTime(institute->prizetime, false);
  m_wnd[Duration]->text = GameMessage("Time_HH_MM", time.h, time.m);
  const int camp = std::clamp(research.camp, 1, 3);
  m_wnd[Faction]->text = GameMessageAt("TypeArrs", camp);
  m_wnd[FactionMark]->sprite = UIHelper::GetWarriorClassifyIconName(camp);
  m_wnd[Quality]->text = UIHelper::GetWarriorQualityDesc(research.quality);

  const Item yield = YieldOf(*institute);
  ItemCard::SetData(m_wnd[BaseYield], yield.id, yield.count);
  ItemCard::SetData(m_wnd[ChosenYield], yield.id, yield.count * times);
  m_wnd[Times]->sprite = "x" + std::to_string(times);
  const bool isLong = g_Hero.GetLevel() >= ConstantTemplate.MAGIC_HIGH_LIMIT_LV;
  m_wnd[ShortBar]->active = !isLong;
  m_wnd[LongBar]->active = isLong;
  m_wnd[isLong ? LongBar : ShortBar]->value =
      std::clamp((multiple - base) / (CMagicSchool::MostMultiple() - base), 0.0, 1.0);
  m_wnd[ChosenCount]->text = Format("%d/%d", chosen.size(), ConstantTemplate.MAGIC_MAX_CHOOSE);

  Fill(m_wnd[HeroList], heroes, [research, this](Ref row, const WarriorPtr& hero) {
    const double bonus = research.BonusOf(hero->GetID());
    ItemCard::SetData(row[Card], hero->GetTypeID());
    row[Bonus]->text = GameMessage("MagicProduceMulti", bonus);
    row[Recommended]->active = bonus == ConstantTemplate.MAGIC_DOUBLE_MATCH;
    row[Ticked]->active = std::ranges::find(chosen, hero->GetID()) != chosen.end();
  });
}

void CPanelMagicProduce::ShowResearch(const Research& research) {
  const Item yield = YieldOf(*institute);
  const int times = research.YieldWith(research.layerout);
  ItemCard::SetData(m_wnd[Yield], yield.id);
  m_wnd[YieldCount]->text = GameMessage("MagicRewardLabel", yield.count * times);
  m_wnd[Multiple]->text = GameMessage("MagicMultipleLabel", times);
  const bool isRunning = research.IsRunning();
  m_wnd[TimeLabel]->active = isRunning;
  m_wnd[BtnHelp]->active = isRunning && !research.hadask;
  m_wnd[BtnHarvest]->active = !isRunning;
  if (isRunning) Countdown(m_wnd[TimeLabel], research.End(), "MagicTimeLeft", TimeLeft::Hours, DrawWindows);
  else StopCountdown(m_wnd[TimeLabel]);
}

void CPanelMagicProduce::OpenGuide() {
  if (IsIdle()) GLOpenGuide(kGuide);
}

void CPanelMagicProduce::OnFightBegin() { fightsGuard = StageManager.kind == &kMagicBoss; }

void CPanelMagicProduce::OnFightOver(bool won) {
  if (!std::exchange(fightsGuard, false)) return;
  Tell(won ? "MagicFightWin" : "MagicFightFail");
  OpenGuide();
}

void CPanelMagicProduce::OnClickFight() {
  ONCE();
  if (m_wnd && institute) g_MsgMagicSchool.RequestFight(institute->stageid);
}

void CPanelMagicProduce::OnClickWarrior() {
  const auto hero = Tapped<WarriorPtr>();
  const Research* research = Shown();
  if (!hero || !research) return;
  if (!std::erase(chosen, hero->GetID())) {
    if (std::ssize(chosen) >= ConstantTemplate.MAGIC_MAX_CHOOSE) return;
    if (research->MultipleWith(chosen) >= CMagicSchool::MostMultiple()) return Tell("MagicMultipleLimit");
    chosen.push_back(hero->GetID());
  }
  Draw();
}

void CPanelMagicProduce::OnClickConfirm() {
  ONCE();
  if (!m_wnd || !IsIdle()) return;
  if (g_MagicSchool.CountRunning() >= g_MagicSchool.m_maxQueue) return OfferResearch(true);
  if (chosen.empty() && !Candidates().empty()) return Tell("MagicChooseYourWarrior");
  g_MsgMagicSchool.RequestLayerout(institute->stageid, chosen);
}

void CPanelMagicProduce::OnClickHelp() {
  ONCE();
  if (!g_ClubMgr.IsJoinClub()) return Tell("MagicHelpNoClub");
  if (m_wnd && institute)
    g_MsgMagicSchool.RequestHelp(institute->stageid).Then(m_wnd, [] { Tell("MagicHelpRequestSuccess"); });
}

void CPanelMagicProduce::OnClickHarvest() {
  ONCE();
  if (m_wnd && institute) g_MsgMagicSchool.RequestGetPrize(institute->stageid);
}
