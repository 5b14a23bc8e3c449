#include "ui/welfare/smasheggpage.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/newgoldeggtemplate.h"
#include "lib/lookup.h"
#include "lib/text.h"
#include "logic/bagmgr.h"
#include "logic/item/item.h"
#include "logic/rewards.h"
#include "logic/welfactivitymgr.h"
#include "network/msgfestival.h"
#include "ui/charge/panelmsgboxcharge.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/noticestrip.h"
#include "ui/reward/panelgetitem.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/welfare/welfarepage.h"

namespace {

const WelfarePage kPage(12, "SmashEggPage", {WELF_TYPE::SmashEgg});
const RewardKeeper kKeeper([](const Items& rewards) { return g_SmashEggPage.KeepRewards(rewards); });

enum Control { Hammers, Price, HammersOfDay };

constexpr int kEggs = 3;

const NewGoldEggTemplate* Rules() { return FindBy<&NewGoldEggTemplate::type>(g_SmathEgg.type); }

/// Topping up brings more hammers, but only so many a day.
void TellNoHammer() {
  if (g_SmathEgg.senttimes >= ConstantTemplate.GlodHammerEveryDay) Tell("GlodHammerLess");
  else g_PanelMsgBoxCharge.OpenCutom(CPanelMsgBoxCharge::Hammers);
}

Cost BlowCost() {
  const NewGoldEggTemplate* rules = Rules();
  return Cost().Items({{CSmashEgg::kHammer, 1, 0}}).Else(TellNoHammer).Diamonds(rules ? rules->diamond : 0);
}

std::string TextOf(const EggNotice& notice) {
  if (!Template::GetItemTemplate(notice.Items.id)) return "";
  return GameMessage("EggNotice", WithoutMarkup(notice.name)) + CItem::GetColorNameDesc(notice.Items.id) +
         "x" + std::to_string(notice.Items.count);
}

}  // namespace

void CSmashEggPage::OnOpen(Ref) {
  struck = 0;
  isOwed = false;
  notices.clear();
  OnClosePrizePanel();
  AddShowNotices(g_SmathEgg.smashEggNotices);
}

void CSmashEggPage::Draw() {
  if (g_WelfarePanel.Chosen()) m_wnd["Rules"]->text = g_WelfarePanel.Chosen()->detail;
  ShowEventEnd(m_wnd["EndsIn"], ActivityType::SmathEgg);
  m_wnd[Hammers]->text = std::to_string(g_bagMgr.GetItemCount(CSmashEgg::kHammer));
  if (auto* rules = Rules()) m_wnd[Price]->text = std::to_string(rules->diamond);
  const int most = ConstantTemplate.GlodHammerEveryDay;
  m_wnd[HammersOfDay]->text = GameMessage("ChargeMaxCanGetGlod", most, g_SmathEgg.senttimes, most);
  if (!struck) ShowEggs();
}

/// After a blow the eggs lie as the server keeps them. When it has laid new ones, they show as soon as the player
/// has read what the last one held.
void CSmashEggPage::Update(double) {
  const bool wasReading = std::exchange(isReading, UIUtility::IsPanelShowing("GetItemPanel"));
  if (isReading) return;
  if (wasReading && g_SmathEgg.broken.empty()) smashing.End();
  if (struck && !smashing) ShowEggs();
}

void CSmashEggPage::ShowEggs() {
  struck = 0;
  for (int egg = 1; egg <= kEggs; ++egg) ShowEgg(egg, Lookup(g_SmathEgg.broken, egg));
}

void CSmashEggPage::ShowEgg(int egg, const Item* prize) {
  Ref card = Egg(egg)["ItemCardMini"];
  Egg(egg)["Shell"]->sprite = prize ? "brokenegg" : "goldegg";
  if (prize) ItemCard::SetData(card, prize->id, prize->count);
  card->active = prize != nullptr;
}

void CSmashEggPage::OnSmash(int egg) {
  constexpr double kBlow = 4;
  if (!m_wnd || egg < 1 || egg > kEggs || egg == struck || g_SmathEgg.broken.contains(egg)) return;
  if (!BlowCost().Pay() || !Rules()) return;
  ONCE(smashing);
  struck = egg;
  isOwed = true;
  Egg(egg)["Shell"]->PlayTweens();
  g_MsgFestival.QueryPlayEgg(egg)
      .Then(m_wnd,
            [this, egg] {
              if (egg == struck) TurnUp();  // else it lies open already
            })
      .Else(m_wnd, [this] {
        isOwed = false;
        smashing.End();
        ShowEggs();
      });
  smashing.Last(kBlow);
}

void CSmashEggPage::TurnUp() {
  auto broken = g_SmathEgg.broken.find(struck);
  if (broken != g_SmathEgg.broken.end()) ShowEgg(struck, &broken->second);
  // With the last egg the server lays new ones, and tells of none that is broken.
  else if (g_SmathEgg.broken.empty() && Rules()) ShowEgg(struck, &Rules()->price10);
  Egg(struck)["ItemCardMini"]->PlayTweens();
}

bool CSmashEggPage::KeepRewards(const Items& rewards) {
  constexpr double kUntilOpen = 0.9;
  if (!m_wnd || !std::exchange(isOwed, false)) return false;
  // They show wherever the player has gone meanwhile.
  ScriptHelp::StartCoroutine({kUntilOpen, [rewards] {
                                g_PanelGetItem.OpenWithType(CPanelGetItem::SmathEggTips,
                                                            g_SmathEgg.eggRewardBase, rewards);
                              }});
  return true;
}

void CSmashEggPage::AddShowNotices(const std::vector<EggNotice>& news) {
  if (!m_wnd) return;
  notices.insert(notices.end(), news.begin(), news.end());
  RunNotices(m_wnd["Notice"], [this] {
    std::string text;
    for (; text.empty() && !notices.empty(); notices.pop_front()) text = TextOf(notices.front());
    return text;
  });
}

void CSmashEggPage::OnOpenPrizePanel() {
  const NewGoldEggTemplate* rules = Rules();
  if (!rules) return;
  m_wnd["PrizeBox"]->active = true;
  std::vector<std::pair<int, Item>> prizes{{1, rules->price1}, {5, rules->price5}, {10, rules->price10}};
  std::erase_if(prizes, [](const auto& prize) { return !prize.second.id; });
  Fill(m_wnd["Prizes"], prizes, [](Ref row, const std::pair<int, Item>& prize) {
    row["LabelTitle"]->text = GameMessage("EggRewardBase", prize.first);
    ItemCard::SetData(row["ItemCardMini"], prize.second.id, prize.second.count);
  });
}

void CSmashEggPage::OnClosePrizePanel() { m_wnd["PrizeBox"]->active = false; }
