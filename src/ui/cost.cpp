#include "ui/cost.h"

#include <algorithm>
#include <list>

#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/currencytemplate.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "logic/item/item.h"
#include "ui/itemcard.h"
#include "ui/tips/panelcommontips.h"

namespace {

const Color kShort = Hex(0xff0000), kEnough = Hex(0x00ff00);

}  // namespace

void Cost::Need::Tell() const {
  if (tell) return tell();
  Value value = count;
  if (auto* row = Find<CurrencyTemplate>(currency)) value = row->name;
  if (auto* row = item ? Template::GetItemTemplate(item) : nullptr) value = row->name;
  ::Tell(key, value);
}

Cost& Cost::Add(Need need) {
  last = needs.size();
  needs.push_back(std::move(need));
  return *this;
}

Cost& Cost::Level(int level) {
  return Add({[] { return g_Hero.GetLevel(); }, level, "heroLevelOpen"});
}

Cost& Cost::Vip(int level) {
  return Add({[] { return g_Hero.viplv; }, level, "VipLvLess"});
}

Cost& Cost::Currency(Id type, std::int64_t amount) {
  Add({[type] { return g_Hero.GetCurrency(type); }, amount, "ShopCurrencyNotEnough", {}, type});
  if (type == ShopMoneyType::Gold) Else("GoldLess");
  if (type == ShopMoneyType::Diamond) Else([] { UIUtility::ShowPanel("MsgBoxCharge"); });
  return *this;
}

Cost& Cost::Items(const std::vector<Item>& items) {
  const std::size_t first = needs.size();
  for (const Item& item : items)
    Add({[id = item.id] { return CItem::GetItemCount(id); }, item.count, "lessItem", {}, 0, item.id});
  last = first;
  return *this;
}

Cost& Cost::Items(const std::vector<Item>& items, Id hero) {
  const std::size_t first = needs.size();
  for (const Item& item : items) {
    Items({item});
    auto* row = Template::GetItemTemplate(item.id);
    if (!row || row->mainType != ItemMainTypes::Warrior) continue;
    needs.back().except = hero;
    Held([card = Template::GetWarriorNewTypeId(item.id), hero] {
      return g_Hero.GetMercenaryCountByType(card, hero);
    });
  }
  last = first;
  return *this;
}

Cost& Cost::Rule(std::function<bool()> holds, std::string key) {
  return Add({std::move(holds), 1, std::move(key)});
}

Cost& Cost::Else(std::string key) {
  for (std::size_t i = last; i < needs.size(); ++i) needs[i].key = key, needs[i].tell = {};
  return *this;
}

Cost& Cost::Else(std::function<void()> tell) {
  for (std::size_t i = last; i < needs.size(); ++i) needs[i].tell = tell;
  return *this;
}

Cost& Cost::Held(std::function<std::int64_t()> held) {
  for (std::size_t i = last; i < needs.size(); ++i) needs[i].held = held;
  return *this;
}

bool Cost::IsMet() const { return std::ranges::all_of(needs, &Need::IsMet); }

bool Cost::Pay() const {
  auto missing = std::ranges::find_if_not(needs, &Need::IsMet);
  if (missing != needs.end()) missing->Tell();
  return missing == needs.end();
}

/// A price on the screen, with what is needed to draw it again.
class ShownCost {
 public:
  ShownCost(Ref where, Cost cost, CostColors colors, Color own)
      : where(where), own(own), cost(std::move(cost)), colors(colors) {}

  const Ref where;
  const Color own;  ///< the label's, while nothing is missing

  void Draw() {
    if (where->kind == Kind::Label) DrawLabel();
    else DrawCards();
    written = Written();
  }
  /// Something else shows there by now.
  bool IsOver() const { return !where || Written() != written; }

 private:
  /// What tells that the control shows this price still: its text, or what a tap on the first card does.
  std::string Written() const {
    if (where->kind == Kind::Label) return where->text;
    Ref card = where->kind == Kind::Row || where->children.empty() ? where : where->children[0];
    return card->call;
  }

  void DrawLabel() {
    const Cost::Need* price = First(&Cost::Need::currency);
    if (!price) price = First(&Cost::Need::item);
    bool inText = colors == CostColors::RedText || colors == CostColors::RedGreenText;
    bool green = colors == CostColors::RedGreen || colors == CostColors::RedGreenText;
    bool met = !price || price->IsMet();
    std::string text = !price ? "" : price->item ? HeldOf(*price) : std::to_string(price->count);
    if (price && inText) text.insert(0, !met ? "[ff0000]" : green ? "[00ff00]" : "");
    where->text = text;
    where->color = inText || !price ? own : !met ? kShort : green ? kEnough : own;
  }

  void DrawCards() {
    std::vector<Ref> cards{where};
    if (where->kind != Kind::Row) cards = where->children;
    std::size_t next = 0;
    for (const Cost::Need& need : cost.needs) {
      if (!need.item) continue;
      if (next == cards.size()) {
        if (where->kind == Kind::Row || cards.empty()) break;
        cards.push_back(Instantiate(cards[0], where));
      }
      DrawCard(cards[next++], need);
    }
    for (; next < cards.size(); ++next) cards[next]->active = false;
  }

  void DrawCard(Ref card, const Cost::Need& need) {
    ItemCard::SetData(card, need.item, need.count, true);
    Ref count = FindChild(card, "Count");
    count->text = HeldOf(need);
    count->color = !need.IsMet() ? kShort : colors == CostColors::RedGreen ? kEnough : Color(1);
    if (card->call.starts_with("ShowTips("))
      card->call = Format("ShowTips(\"Missing\",%d,%d,%d)", need.item, need.count, need.except);
  }

  const Cost::Need* First(Id Cost::Need::*kind) const {
    auto need = std::ranges::find_if(cost.needs, [kind](const Cost::Need& need) { return need.*kind != 0; });
    return need == cost.needs.end() ? nullptr : &*need;
  }
  static std::string HeldOf(const Cost::Need& need) { return Format("%d/%d", need.held(), need.count); }

  Cost cost;
  CostColors colors;
  std::string written;
};

namespace {

std::list<ShownCost> shown;

}  // namespace

void Show(Ref where, Cost cost, CostColors colors) {
  if (!where) return;
  Color own = where->color;
  if (auto before = std::ranges::find(shown, where, &ShownCost::where); before != shown.end()) {
    own = before->own;
    shown.erase(before);
  }
  shown.emplace_back(where, std::move(cost), colors, own).Draw();
}

void RefreshCosts() {
  shown.remove_if([](const ShownCost& price) {
    bool over = price.IsOver();
    if (over) price.where->color = price.own;
    return over;
  });
  for (ShownCost& price : shown) price.Draw();
}

void Ask(std::string text, std::function<void()> yes, bool* silenced) {
  if (silenced && *silenced) return yes();
  CCommonTipsPanel::Question question{std::move(text)};
  question.buttons = {{CommonTipsBtnType::Left, GameMessage("CommonBtnName_Cancel")},
                      {CommonTipsBtnType::Right, GameMessage("CommonBtnName_Confirm")}};
  question.canBeSilenced = silenced != nullptr;
  question.closes = false;  // but before `yes`, which may ask the next one
  question.callback = [yes = Wait::Carry(std::move(yes)), silenced](int button, bool askAgain) {
    UIUtility::HidePanel("CommonTipsPanel");
    if (button != CommonTipsBtnType::Right) return;
    if (silenced) *silenced = !askAgain;
    yes();
  };
  g_CommonTipsPanel.ShowPanel(std::move(question));
}

void AskInDialog(std::string text, std::function<void()> yes, MessageBoxButtonTypes buttons) {
  auto answer = [yes = Wait::Carry(std::move(yes))](MessageBoxResultTypes pressed) {
    if (pressed == MessageBoxResultTypes::Yes || pressed == MessageBoxResultTypes::OK) yes();
  };
  MessageBoxPanel::Show(text, "", buttons, std::move(answer));
}
