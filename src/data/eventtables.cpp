/*
 * Both functions read the same rows of ParadeTemplate, matched on active, type and rank, so the
 * items and the title of a place come from one selection.
 */
#include "data/eventtables.h"

#include "data/template/paradetemplate.h"

namespace {

const std::vector<const ParadeTemplate*>& RowsOf(int ranking, int type, int place) {
  return FindAll<&ParadeTemplate::active, &ParadeTemplate::type, &ParadeTemplate::rank>(ranking, type, place);
}

}  // namespace

Items Template::GetParadeReward(int ranking, int type, int place) {
  Items reward;
  for (const ParadeTemplate* row : RowsOf(ranking, type, place))
    std::ranges::copy_if(row->prize, std::back_inserter(reward),
                         [](const Item& item) { return item.id > 0 && item.count > 0; });
  return reward;
}

std::string Template::GetParadeRankText(int ranking, int type, int place) {
  // If a place has several rows, only the first gives the title, whereas GetParadeReward joins the
  // items of all of them.
  auto& rows = RowsOf(ranking, type, place);
  return rows.empty() ? "" : rows.front()->titletext;
}
