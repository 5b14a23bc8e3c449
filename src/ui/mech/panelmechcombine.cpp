#include "ui/mech/panelmechcombine.h"

#include "data/gamemessage.h"
#include "logic/treasuremgr.h"
#include "network/msgmech.h"
#include "ui/itemcard.h"
#include "ui/mech/panelmechstrength.h"

namespace {

enum Control { Held, Result, Hint, BtnConfirm };

/// The blocks that the player has, the largest first.
std::vector<CTreasureMgr::ExpMech> Stacks() {
  std::vector<CTreasureMgr::ExpMech> stacks = g_Treasure.GetExpMechs();
  std::erase_if(stacks, [](const CTreasureMgr::ExpMech& stack) { return stack.count <= 0; });
  return stacks;
}

}  // namespace

void CMechCombinePanel::ToOpen() {
  if (Stacks().empty()) Tell("MechCombindUseLess");
  else UIUtility::ShowPanel("MechCombinePanel");
}

void CMechCombinePanel::Draw() {
  Items held;
  for (const auto& stack : Stacks()) held.push_back({stack.size->cimelia, stack.count, 0});
  const Items result = g_Treasure.ReturnExpTreasures();
  const bool isBetter = !result.empty() && result != held;
  ItemCard::ShowItems(m_wnd[Held], held);
  ItemCard::ShowItems(m_wnd[Result], isBetter ? result : Items());
  m_wnd[Hint]->active = !isBetter;
  m_wnd[BtnConfirm]->enabled = isBetter;
}

void CMechCombinePanel::OnClickComfire() {
  ONCE();
  std::vector<Id> stacks;
  for (const auto& stack : Stacks()) stacks.push_back(stack.entry);
  if (m_wnd && !stacks.empty())
    g_MsgMech.RequestMechCombind(stacks).Then(m_wnd, [this] {
      g_MechStrengthPanel.OnDesListReturn({});  // what was chosen to feed a mech has become others
      OnClickClose();
    });
}
