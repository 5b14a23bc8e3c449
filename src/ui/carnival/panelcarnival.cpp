// The carnival's quests by day and kind, and what finished ones bring in all.
#include <algorithm>
#include <numeric>

#include "data/gamemessage.h"
#include "data/template/questtemplate.h"
#include "data/template/seven_quest.h"
#include "logic/carnival.h"
#include "logic/questsystem.h"
#include "logic/warriorbag.h"
#include "network/msgquest.h"
#include "network/wait.h"
#include "ui/claims.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/cityevent.h"
#include "ui/main/destinations.h"
#include "ui/window.h"

class CPanelCarnival : public Window {
 public:
  void OnOpen(Ref) override;
  void OnReopen() override {}
  void Draw() override;
  void OnDayListClicked();
  void OnActivityListClicked();
  void OnDetailsListClaimClicked();
  void OnDetailsListBuyClicked();
  void OnDetailsListGoClicked();
  void OnClickProgressBox() { UIUtility::ShowPanel("CarnivalRewardPanel"); }
  CALLS(CPanelCarnival, OnDayListClicked, OnActivityListClicked, OnDetailsListClaimClicked,
        OnDetailsListBuyClicked, OnDetailsListGoClicked, OnClickProgressBox)

 private:
  void ShowAchievements();
  void ShowPrize(int firstCard, const Items& prize);
  int day = 0, tab = 0;
};
CPanelCarnival g_PanelCarnival;

class CCarnivalRewardPanel : public Window {
 public:
  void Draw() override;
  void OnClaimClicked();
  CALLS(CCarnivalRewardPanel, OnClaimClicked)
};
CCarnivalRewardPanel g_CarnivalRewardPanel;

namespace {

enum Control {
  Days,
  Tabs,
  DaysLeft,
  Clock,
  Details,
  LastPrize,
  NextPrize = 7,
  Finished = 9,
  LastText,
  NextText,
  AllClaimed = 13,
  Slider,
  Ready,
  Target
};
constexpr int kWeek = 7, kWay = 1, kPack = 2;

const Destination kDestination("Carnival", {WhileOn([] { return g_Carnival.GetCarnivalTotalTime(); })},
                               "CarnivalPanel");

const CityEvent kEvent({.place = 7,
                        .icon = "btn_carnival",
                        .name = "CityCarnival",
                        .way = "Carnival",
                        .isOn = [] { return g_Carnival.GetCarnivalTotalTime() > 0; },
                        .hasDot =
                            [] {
                              for (int day = 1; day <= g_Carnival.carnivalDay; ++day)
                                if (g_Carnival.IsAnyClaimable(day)) return true;
                              return false;
                            }});

/// Ranks and stages are reached in their own way, so the claim only knows whether they are.
Claim ClaimOf(const seven_quest& quest) {
  const bool isPack = quest.button == kPack;
  const bool hasWay = quest.button == kWay || quest.type == QUEST_TYPE::QUEST_DAILY_CHARGE;
  return {quest.id,      !isPack && g_Carnival.IsReached(quest),         1, g_Carnival.IsClaimed(quest),
          quest.prizeID, isPack || !hasWay ? Claim::Nothing : Claim::Way};
}

void ShowQuest(Ref row, const Claim& claim) {
  auto* quest = Find<seven_quest>(int(claim.id));
  ShowClaim(row, claim);
  row[0]->text = quest->desc;
  const bool isCounted = quest->isShow != 0 && quest->type != QUEST_TYPE::QUEST_TYPE_KillCreature;
  const bool isPack = quest->button == kPack;
  row["Count"]->text = isCounted && !isPack ? Format("%d/%d", g_Carnival.Progress(*quest), quest->times) : "";
  // What had to be topped up on a day that has passed can't be made up for.
  const bool isPast = quest->type == QUEST_TYPE::QUEST_DAILY_CHARGE && !claim.claimed &&
                      !claim.IsClaimable() && quest->days != g_Carnival.realDay;
  if (isPast) row["BtnGo"]->active = false;
  Ref mark = row["Claimed"];
  mark->active = claim.claimed || isPast;
  mark->text = GameMessage(isPast ? "CARNIVAL_CLAIMED2" : isPack ? "CARNIVAL_BOUGHT" : "CARNIVAL_CLAIMED1");
  row["BtnBuy"]->active = isPack && !claim.claimed;
  row["Coin"]->active = isPack;
  row["OldPrice"]->text = isPack ? GameMessage("ORIGINAL_PRICE") + std::to_string(quest->costPrice) : "";
  row["Price"]->text = isPack ? GameMessage("CURRENT_PRICE") + std::to_string(quest->diamond) : "";
}

Claims AchievementClaims() {
  Claims claims;
  for (const seven_quest* step : g_Carnival.Achievements())
    claims.push_back({step->id, g_Carnival.GetCarnivalFinishedCounts(), step->times,
                      g_Carnival.IsClaimed(*step), step->prizeID, Claim::Disabled, true});
  return claims;
}

}  // namespace

void CPanelCarnival::OnOpen(Ref) {
  day = std::max(g_Carnival.carnivalDay, 1);
  tab = 0;
}

void CPanelCarnival::Draw() {
  Countdown(m_wnd[DaysLeft], g_Carnival.end, "CarnivalDaysLeft", TimeLeft::Days);
  Countdown(m_wnd[Clock], g_Carnival.end, "CarnivalClock", TimeLeft::HoursOfDay,
            EventIsOver({"CarnivalPanel", "CarnivalRewardPanel"}));
  std::vector<int> days(kWeek);
  std::iota(days.begin(), days.end(), 1);
  Fill(m_wnd[Days], days, [](Ref row, int shown) {
    const bool isOpen = shown <= g_Carnival.carnivalDay;
    row->enabled = isOpen;
    row[0]->text = GameMessage("DAY" + std::to_string(shown));
    row["Lock"]->active = !isOpen;
    row["Dot"]->active = isOpen && g_Carnival.IsAnyClaimable(shown);
  });

  Choose(m_wnd[Days], day - 1);

  const auto kinds = g_Carnival.GetCarnivalActivity(day);
  Fill(m_wnd[Tabs], kinds, [](Ref row, const CCarnival::Quests& quests) {
    row[0]->text = quests.front()->name;
    row["Dot"]->active =
        std::ranges::any_of(quests, [](const seven_quest* quest) { return g_Carnival.IsClaimable(*quest); });
  });

  Choose(m_wnd[Tabs], tab);

  Claims claims;
  if (tab < std::ssize(kinds))
    for (const seven_quest* quest : kinds[std::size_t(tab)]) claims.push_back(ClaimOf(*quest));
  Fill(m_wnd[Details], Sorted(std::move(claims)), ShowQuest);
  ShowAchievements();
}

/// The next step that can be claimed or lies ahead, and the last one of all.
void CPanelCarnival::ShowAchievements() {
  const Claims steps = AchievementClaims();
  const int count = g_Carnival.GetCarnivalFinishedCounts();
  m_wnd[Finished]->text = std::to_string(count);
  m_wnd[Ready]->active = IsAnyClaimable(steps);
  if (steps.empty()) return;
  auto next = std::ranges::find(steps, false, &Claim::claimed);
  m_wnd[AllClaimed]->active = next == steps.end();
  if (next == steps.end()) --next;
  ShowPrize(NextPrize, next->prize);
  ShowPrize(LastPrize, steps.back().prize);
  m_wnd[NextText]->text = Find<seven_quest>(int(next->id))->desc;
  m_wnd[LastText]->text = Find<seven_quest>(int(steps.back().id))->desc;
  m_wnd[Target]->text = std::to_string(next->goal);
  m_wnd[Slider]->value = next->goal > 0 ? std::min(float(count) / float(next->goal), 1.f) : 1;
}

/// The first two of it, each on a card.
void CPanelCarnival::ShowPrize(int firstCard, const Items& prize) {
  for (std::size_t i = 0; i < 2; ++i) {
    Ref card = m_wnd[firstCard + int(i)];
    card->active = i < prize.size();
    if (card->active) ItemCard::SetData(card, prize[i].id, prize[i].count);
  }
}

void CPanelCarnival::OnDayListClicked() {
  auto tapped = Tapped<int>();
  if (!tapped || *tapped == day || *tapped > g_Carnival.carnivalDay) return;
  day = *tapped;
  tab = 0;
  Draw();
  ScrollTo(m_wnd[Details], 0);
}

void CPanelCarnival::OnActivityListClicked() {
  auto tapped = Tapped<CCarnival::Quests>();
  if (!tapped) return;
  const auto kinds = g_Carnival.GetCarnivalActivity(day);
  tab = int(std::ranges::find(kinds, *tapped) - kinds.begin());
  Draw();
  ScrollTo(m_wnd[Details], 0);
}

void CPanelCarnival::OnDetailsListClaimClicked() {
  ONCE();
  auto claim = Tapped<Claim>();
  if (claim && claim->IsClaimable() && GLPrecheckBag(claim->prize))
    g_MsgQuest.QuestGetCarnivalPrize(int(claim->id));
}

void CPanelCarnival::OnDetailsListBuyClicked() {
  ONCE();
  auto claim = Tapped<Claim>();
  auto* pack = claim ? Find<seven_quest>(int(claim->id)) : nullptr;
  if (pack && !claim->claimed && GLPrecheckBag(claim->prize) && Cost().Diamonds(pack->diamond).Pay())
    g_MsgQuest.QuestGetCarnivalPrize(pack->id);
}

void CPanelCarnival::OnDetailsListGoClicked() {
  ONCE();
  auto claim = Tapped<Claim>();
  auto* quest = claim ? Find<seven_quest>(int(claim->id)) : nullptr;
  if (quest && g_QuestSystem.QuickGo(quest->type)) OnClickClose();
}

void CCarnivalRewardPanel::Draw() {
  m_wnd[0]->text = std::to_string(g_Carnival.GetCarnivalFinishedCounts());
  Claims steps = AchievementClaims();
  std::ranges::stable_sort(steps, {}, [](const Claim& step) { return std::pair(step.claimed, step.id); });
  Fill(m_wnd[2], steps, [](Ref row, const Claim& step) {
    ShowClaim(row, step);
    row[0]->text = Find<seven_quest>(int(step.id))->desc;
  });
}

void CCarnivalRewardPanel::OnClaimClicked() {
  ONCE();
  auto step = Tapped<Claim>();
  if (!step || step->claimed) return;
  if (!step->IsClaimable()) return Tell("CARNIVAL_CANT_GET_PRIZE");
  if (GLPrecheckBag(step->prize)) g_MsgQuest.QuestGetCarnivalPrize(int(step->id));
}
