/*
 * Keeps what the server tells of the tree and joins it with the template rows of the variant
 * `m_activeType` to get the prizes and the prompt. SetState() has to come before scores and claims
 * are filled in, as it empties them.
 */
#include "logic/christmastree.h"

#include <algorithm>

#include "data/template/christmasprogresstemplate.h"
#include "data/template/christmasscoretemplate.h"
#include "data/template/christmastemplate.h"
#include "lib/clock.h"
#include "logic/bagmgr.h"
#include "logic/welfaretabs.h"

CChristmasTree g_ChristmasTree;
CLEARED_AT_LOGIN(g_ChristmasTree);

namespace {

const WelfareTab kTab(
    WELF_TYPE::ChristmasTree, [] { return g_ChristmasTree.isOpen; },
    [] { return g_ChristmasTree.IsPrompt(); });

// The two tables name their threshold differently, so the caller passes it as a pointer to member.
template <class Row>
std::vector<TreePrize> Prizes(int variant, int Row::*goal, const std::set<int>& claimed) {
  std::vector<TreePrize> prizes;
  for (const Row* row : FindAll<&Row::type>(variant))
    prizes.push_back({row->pos, row->*goal, row->prize, claimed.contains(row->pos)});
  return prizes;
}

bool IsAnyReady(const std::vector<TreePrize>& prizes, std::int64_t reached) {
  return std::ranges::any_of(
      prizes, [=](const TreePrize& prize) { return !prize.isClaimed && prize.goal <= reached; });
}

}  // namespace

// Members that are not named here fall back to their defaults, `end` among them, which is why it
// is set afterwards. With 0 seconds or less the tree is closed.
void CChristmasTree::SetState(double secondsLeft) {
  *this = {.m_activeType = m_activeType, .m_rank = m_rank, .isOpen = secondsLeft > 0};
  end = Time.GetServerTime() + secondsLeft;
}

std::vector<TreePrize> CChristmasTree::ScorePrizes() const {
  return Prizes(m_activeType, &ChristmasScoreTemplate::score, m_scorePrize);
}

std::vector<TreePrize> CChristmasTree::ProgressPrizes() const {
  return Prizes(m_activeType, &ChristmasProgressTemplate::value, m_progressPrize);
}

Item CChristmasTree::Decoration() const {
  auto* row = FindBy<&ChristmasTemplate::type>(m_activeType);
  return row && !row->items.empty() ? row->items[0] : Item{};
}

bool CChristmasTree::IsPrompt() const {
  if (!isOpen) return false;
  const Item needed = Decoration();
  // The tree's progress is measured by all players' sum, the score by his own. An unknown variant
  // gives an empty decoration, which must not be looked up in the bag.
  return IsAnyReady(ProgressPrizes(), m_process) || IsAnyReady(ScorePrizes(), m_score) ||
         (needed.id && g_bagMgr.Has(needed));
}
