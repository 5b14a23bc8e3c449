// The first page: levels, one or several at a time. Some of them ask for a rebirth of the main character.
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/warriorleveltemplate.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "logic/item/item.h"
#include "network/msgwarrior.h"
#include "ui/heroup/herostep.h"
#include "ui/heroup/panelheroup.h"
#include "ui/hyperlink/panelhyperlink.h"
#include "ui/itemcard.h"

namespace {

enum Control { Change, LevelButtons, OnceButton, MoreButton, ChangeButton, ChangeHint };
constexpr int kGoldCard = 4;  // of the step

constexpr Id kGold = 1;
constexpr int kLevelsAtOnce = 5, kLevelUpEffect = 10000004, kRebirthEffect = 23103104;

const WarriorLevelTemplate* NextLevel(const Warrior& hero) {
  return Find<WarriorLevelTemplate>(1LL + hero.GetLevel());
}

/// Levels are paid with potions alone.
Items LevelItem(const WarriorLevelTemplate& row) {
  return row.items.empty() ? Items() : Items{row.items.front()};
}
std::int64_t PotionCount(Id item) {
  auto* row = Template::GetItemTemplate(item);
  return row && row->mainType == ItemMainTypes::ExpDan ? CItem::GetItemCount(item) : 0;
}

Cost CostOf(const Warrior& hero) {
  auto* next = NextLevel(hero);
  const bool isRebirth = next && next->transferlv > 0;
  const int level = hero.GetLevel(), quality = hero.GetQuality();
  Cost cost;
  if (isRebirth)
    cost.Level(next->transferlv).Held([] { return g_Hero.changelv; }).Else("HeroLevelUpChangeLimit");
  cost.Rule([next, level] { return next && level < g_Hero.GetEnhanceLimit(); }, "HeroLevelIsMost");
  if (!next) return cost;
  if (isRebirth)
    cost.Rule([next, quality] { return quality >= next->quality; }).Else([next] {
      Tell("HeroLevelUpQualityLimit", GameMessageAt("ReliveQuality", next->quality));
    });
  cost.Gold(next->gold).Else(isRebirth ? "HeroLvChangeLimitUpOfMonLess" : "LimitUpOfMonLess");
  for (const Item& item : LevelItem(*next))
    cost.Items({item})
        .Held([id = item.id] { return PotionCount(id); })
        .Else(isRebirth ? "HeroLvChangeLimitUpOfWaterLess" : "LimitUpOfWaterLess");
  return cost;
}

int LevelsAtOnce(const Warrior& hero) {
  std::vector<const WarriorLevelTemplate*> rows;
  Items potions;
  for (int level = hero.GetLevel() + 1; std::ssize(rows) < kLevelsAtOnce; ++level) {
    auto* row = Find<WarriorLevelTemplate>(level);
    if (!row) break;
    rows.push_back(row);
    std::ranges::copy(LevelItem(*row), std::back_inserter(potions));
  }
  const int levels = StepsToPay(int(rows.size()), [&rows](int steps) {
    std::int64_t gold = 0;
    for (int i = 0; i < steps; ++i) gold += rows[i]->gold;
    auto isAllowed = [row = rows[steps - 1]] {
      return row->level <= g_Hero.GetEnhanceLimit() && row->transferlv == 0;
    };
    return Cost().Rule(isAllowed).Gold(gold);
  });
  // Potions count for themselves: a level that asks for none isn't among those whose potions are there.
  const int paid = StepsToPay(int(potions.size()), [&potions](int steps) {
    std::int64_t count = 0;
    for (int i = 0; i < steps; ++i) count += potions[i].count;
    return Cost().Items({{potions[steps - 1].id, count, 0}});
  });
  return std::max(1, std::min(levels, paid));
}

}  // namespace

class CHeroLevelPage : public HeroPage {
 public:
  void OnClickLevelUp() { Raise(1); }
  void OnClickLevelsUp() {
    if (const WarriorPtr hero = g_PanelHeroUp.roleCard) Raise(LevelsAtOnce(*hero));
  }
  void OnClickRebirth();
  void OnClickMatrial(int position);  ///< where it is earned: 1 gold, 2 the potion
  CALLS(CHeroLevelPage, OnClickLevelUp, OnClickLevelsUp, OnClickRebirth, OnClickMatrial)

 private:
  bool CanRaise(const Warrior& hero) const override { return hero.CanWarriorUpLevel(); }
  void DrawHero(const Warrior& hero) override;
  void Raise(int levels);
};

CHeroLevelPage g_HeroLevelPage;

void CHeroLevelPage::DrawHero(const Warrior& hero) {
  const int level = hero.GetLevel(), card = hero.GetTypeID();
  auto* next = NextLevel(hero);
  m_wnd[LevelButtons]->active = next != nullptr;
  if (!next)
    return ShowTop(m_wnd[Change], hero, Template::GetHeroUpLevelTemplate(card, level),
                   GameMessage("HeroLevelMax"), GameMessage("Warrior_CurLevel", level, level));

  const bool isRebirth = next->transferlv > 0;
  Warrior higher = hero;
  ++higher.data.level;
  const Property now = hero.GetMercenaryProperty(), then = higher.GetMercenaryProperty();
  HeroStep step{.change = {"Lv." + std::to_string(level),
                           GameMessage(isRebirth ? "HeroLvChangeLabel" : "HeroNextLvLabel"),
                           {}},
                .cost = CostOf(hero)};
  for (auto [type, value] : Template::GetHeroUpLevelTemplate(card, level + 1))
    step.change.lines.push_back({type, now.GetColonDes(type), then.GetColonDes(type)});
  Show(m_wnd[Change], hero, step);

  Ref gold = m_wnd[Change][kGoldCard];
  gold->active = next->gold > 0;
  if (next->gold > 0) {
    ItemCard::SetData(gold, kGold, next->gold);
    Show(gold[ItemCard::Count], Cost().Gold(next->gold), CostColors::RedGreen);
  }

  m_wnd[OnceButton]->active = m_wnd[MoreButton]->active = !isRebirth;
  m_wnd[ChangeButton]->active = isRebirth;
  FindChild(m_wnd[MoreButton], "Label")->text = GameMessage("HeroUpgradeBtnLabel", LevelsAtOnce(hero));
  m_wnd[ChangeHint]->text =
      g_Hero.changelv < next->transferlv ? GameMessage("HeroLevelChangeLevel", next->transferlv)
      : hero.GetQuality() < next->quality
          ? GameMessage("WarriorChangeLevelQuality", GameMessageAt("ReliveQuality", next->quality))
          : "";
}

void CHeroLevelPage::OnClickMatrial(int position) {
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  auto* next = hero ? NextLevel(*hero) : nullptr;
  if (position == 1) g_PanelHyperlink.OpenPanel(kGold);
  else if (next && !next->items.empty()) g_PanelHyperlink.OpenPanel(next->items[0].id, next->items[0].count);
}

void CHeroLevelPage::Raise(int levels) {
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  if (hero && (levels > 1 || CostOf(*hero).Pay()))
    g_PanelHeroUp.TellPower(g_MsgWarrior.RequestWarriorUpLevel(hero->GetID(), levels), kLevelUpEffect);
}

void CHeroLevelPage::OnClickRebirth() {
  const WarriorPtr hero = g_PanelHeroUp.roleCard;
  auto* next = hero ? NextLevel(*hero) : nullptr;
  if (!hero || !CostOf(*hero).Pay() || next->transferlv <= 0) return;
  g_PanelHeroUp.TellPower(g_MsgWarrior.RequestWarriorLevelChange(hero->GetID(), next->transferlv)
                              .Then(m_wnd, [this] { UIEffect::PlayAt(kRebirthEffect, m_wnd); }),
                          kLevelUpEffect);
}
