// What something asks for, in the order in which it is tested. A window makes it with one function of its
// own, from the player's state of now, and uses it for everything:
//
//   Cost StepCost() {
//     auto* row = Find<WingLvTemplate>(g_WingMgr.m_wingLv);
//     return Cost().Level(row->level).Gold(row->gold).Items(row->items);
//   }
//   Show(m_wnd[Price], StepCost());                        // "2000", red when short
//   Show(m_wnd[Materials], StepCost());                    // cards with "3/5"
//   if (StepCost().Pay()) g_MsgPlayerAttr.RaiseWing();     // else what is missing has been told
//   {"Wing", [] { return StepCost().IsMet(); }}  // the red dot
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/datadef.h"
#include "host/calls.h"
#include "host/panels.h"
#include "lib/json.h"
#include "network/wait.h"

class Cost {
 public:
  Cost& Level(int level);
  Cost& Vip(int level);
  Cost& Gold(std::int64_t amount) { return Currency(ShopMoneyType::Gold, amount); }
  Cost& Diamonds(std::int64_t amount) { return Currency(ShopMoneyType::Diamond, amount); }
  /// Any balance, by its ShopMoneyType.
  Cost& Currency(Id type, std::int64_t amount);
  Cost& Items(const std::vector<Item>& items);
  /// The same, but cards of heroes are paid with other heroes who are free: not with this one, who is raised.
  Cost& Items(const std::vector<Item>& items, Id hero);
  /// Anything else: attempts that are left today, room in a bag.
  Cost& Rule(std::function<bool()> holds, std::string key = {});

  // These change what was named last: all the items of a list, say.

  /// What the player reads when it is missing, in place of the usual toast or box: an interface text, filled
  /// with the name of the currency or item, or with the level.
  Cost& Else(std::string key);
  /// Or what happens then.
  Cost& Else(std::function<void()> tell);
  /// How many he has, where that is not the number in his bag: heroes of a card without the one that shows.
  Cost& Held(std::function<std::int64_t()> held);

  /// Nothing is missing: the red dot.
  bool IsMet() const;
  /// The same, and the first thing that is missing is told. The price itself is taken by the server.
  bool Pay() const;

  /// For texts: "[ff0000]" when something is missing, else what is given.
  std::string Mark(std::string enough = {}) const { return IsMet() ? enough : "[ff0000]"; }

 private:
  friend class ShownCost;
  struct Need {
    std::function<std::int64_t()> held;
    std::int64_t count;
    std::string key;
    std::function<void()> tell;
    Id currency = 0, item = 0;  ///< 0 for a need of another kind
    Id except = 0;              ///< the hero with whom it isn't paid
    bool IsMet() const { return held() >= count; }
    void Tell() const;
  };
  Cost& Add(Need need);
  std::vector<Need> needs;
  std::size_t last = 0;  ///< of them, the first that was named last
};

/// How a label tells whether its price can be paid.
enum class CostColors {
  Red,       ///< it is red when not
  RedGreen,  ///< and green when it can
  RedText,   ///< the same in the text, as "[ff0000]2000"
  RedGreenText
};

/// Shows what is asked for: in a label the first price, in a card the first item, in a group or grid a card
/// for each item. It follows what the player owns, until something else shows there. An empty cost shows
/// nothing.
void Show(Ref where, Cost cost, CostColors colors = CostColors::Red);

/// Asks the player first. `yes` runs when he confirms, perhaps much later, and looks at price and balance
/// anew:
///
///   Ask(GameMessage("ShopRefresh", price), [] { if (RefreshCost().Pay()) g_MsgShop.Refresh(); });
///
/// With `silenced` he can tick not to be asked again before the logout; the flag is CLEARED_AT_LOGIN.
void Ask(std::string text, std::function<void()> yes, bool* silenced = nullptr);
/// The same in a plain dialog.
void AskInDialog(std::string text, std::function<void()> yes,
                 MessageBoxButtonTypes buttons = MessageBoxButtonTypes::YesNo);

/// What the player owns has changed: prices that show follow.
void RefreshCosts();
