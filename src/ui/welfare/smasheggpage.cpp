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
enum Movement { Blow, ComesIn, TurnsUp };

constexpr int kEggs = 3;

const NewGoldEggTemplate* Rules() { return FindBy<&NewGoldEggTemplate::type>(g_SmathEgg.type); }

/// What a blow has won, as far as the server has told. With the last egg it lays new ones, and tells of none that is
/// broken.
const Item* PrizeIn(int egg) {
  const auto broken = g_SmathEgg.broken.find(egg);
  if (broken != g_SmathEgg.broken.end()) return &broken->second;
  const NewGoldEggTemplate* rules = Rules();
  if (!rules || !g_SmathEgg.broken.empty()) return nullptr;
  const int times = g_SmathEgg.eggRewardBase;
  return times == 1 ? &rules->price1 : times == 5 ? &rules->price5 : &rules->price10;
}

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

/// After a blow the eggs lie as the server keeps them. When it has laid new ones, they come in as soon as the player
/// has read what the last one held.
void CSmashEggPage::Update(double) {
  if (struck && !smashing && !UIUtility::IsPanelShowing("GetItemPanel")) ShowEggs();
}

void CSmashEggPage::ShowEggs() {
  struck = 0;
  isOwed = false;
  for (int egg = 1; egg <= kEggs; ++egg) ShowEgg(egg, Lookup(g_SmathEgg.broken, egg));
}

void CSmashEggPage::ShowEgg(int egg, const Item* prize) {
  Ref card = Egg(egg)["ItemCardMini"], shell = Egg(egg)["Shell"];
  const bool wasBroken = card->active;
  shell->sprite = prize ? "brokenegg" : "goldegg";
  if (prize) ItemCard::SetData(card, prize->id, prize->count);
  card->active = prize != nullptr;
  Egg(egg)["Hammer"]->active = egg == struck && !prize;
  if (wasBroken && !prize) shell->PlayTweens(ComesIn);
}

void CSmashEggPage::OnSmash(int egg) {
  static constexpr double kBlow = 0.6, kUntilRead = 3;
  if (!m_wnd || egg < 1 || egg > kEggs || egg == struck || g_SmathEgg.broken.contains(egg)) return;
  ONCE(smashing);
  if (!BlowCost().Pay() || !Rules()) return;
  struck = egg;
  isOwed = true;
  g_SmathEgg.eggRewardBase = 0;
  ShowEgg(egg, nullptr);
  Egg(egg)->PlayTweens(Blow);
  g_MsgFestival.QueryPlayEgg(egg)
      .Then(m_wnd,
            [this, egg] {
              if (!IsUnderHammer(egg)) return;  // it lies open already
              smashing.Last(kUntilRead);
              ScriptHelp::StartCoroutine(m_wnd, {kBlow, [this, egg] { TurnUp(egg, PrizeIn(egg)); }});
            })
      .Else(m_wnd, [this, egg] {
        if (egg != struck) return;
        smashing.End();
        ShowEggs();
      });
}

bool CSmashEggPage::IsUnderHammer(int egg) const {
  return m_wnd && egg == struck && !Egg(egg)["ItemCardMini"]->active;
}

void CSmashEggPage::TurnUp(int egg, const Item* prize) {
  if (!prize || !IsUnderHammer(egg)) return;
  ShowEgg(egg, prize);
  Egg(egg)->PlayTweens(TurnsUp);
}

bool CSmashEggPage::KeepRewards(const Items& rewards) {
  constexpr double kUntilOpen = 0.9;
  if (!m_wnd || rewards.empty() || !std::exchange(isOwed, false)) return false;
  // They show wherever the player has gone meanwhile, and with them what lies in the egg.
  ScriptHelp::StartCoroutine({kUntilOpen, [this, egg = struck, rewards] {
                                TurnUp(egg, &rewards.front());
                                if (egg == struck) smashing.End();
                                const int times = g_SmathEgg.eggRewardBase;  // 0 when the answer is late
                                g_PanelGetItem.OpenWithType(
                                    times > 0 ? CPanelGetItem::SmathEggTips : CPanelGetItem::Normal, times,
                                    rewards);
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
