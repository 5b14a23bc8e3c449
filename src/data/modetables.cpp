/*
 * Answers questions about mines, lords and the expedition from their tables. Arrange sorts the
 * mines into pages by area and yield, GetPlunderTempByType caches that arrangement, and
 * GetPlunderTempByTypePage picks one page of it. The remaining functions search their tables anew
 * on each call.
 */
#include "data/modetables.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/template/crusadespeedtemplate.h"
#include "data/template/crusadetemplate.h"
#include "data/template/expeditionrewardcosttemplate.h"
#include "data/template/plunderleveltemplate.h"
#include "host/scripthelp.h"

namespace {

constexpr int kPublicMines = 1000;  ///< those of players have higher ids

/// Pages by area and type.
using Mines = std::map<std::pair<int, int>, std::vector<Template::MinePage>>;

// The thousands of a mine's id name its band: mine 12034 belongs to band 12.
const PlunderLevelTemplate* BandOf(const PlunderTemplate& mine) {
  return FindBy<&PlunderLevelTemplate::id>(mine.id / 1000);
}

Mines Arrange() {
  Mines mines;
  for (auto& mine : Rows<PlunderTemplate>()) {
    auto* band = mine.id > kPublicMines ? BandOf(mine) : nullptr;
    if (!band || mine.pages < 1 || mine.number < 1) continue;
    auto& pages = mines[{ConstantTemplate.GetPlunderLvState(band->max), band->type}];
    // Pages and places count from 1 and rows may come in any order, so both vectors grow to the
    // highest number seen. A mine with pages 3 and number 2 lands in pages[2][1]. Numbers that no
    // row has remain as empty pages or null places, which callers have to expect.
    if (pages.size() < std::size_t(mine.pages)) pages.resize(mine.pages);
    auto& places = pages[mine.pages - 1];
    if (places.size() < std::size_t(mine.number)) places.resize(mine.number);
    places[mine.number - 1] = &mine;
  }
  // A public mine has its type as its id. It is added after all others so that it forms the last
  // page, and the same row appears in both areas.
  for (int type : {PlunderType::Gold, PlunderType::Diamond})
    if (auto* open = Find<PlunderTemplate>(type))
      for (int area : {PlunderLvType::Low, PlunderLvType::High}) mines[{area, type}].push_back({open});
  return mines;
}

}  // namespace

namespace Template {

int GetPlunderType(const PlunderTemplate& mine) {
  if (mine.id <= kPublicMines) return mine.id;
  auto* band = BandOf(mine);
  return band ? band->type : mine.id / 1000;
}

const std::vector<MinePage>& GetPlunderTempByType(int area, int type) {
  static Mines mines;
  static int version = -1;
  static const std::vector<MinePage> none;
  // Rebuilding replaces the map, so references returned before a reload of the table end with the
  // next call.
  if (version != g_Table<PlunderTemplate>.version) {
    mines = Arrange();
    version = g_Table<PlunderTemplate>.version;
  }
  auto found = mines.find({area, type});
  return found == mines.end() ? none : found->second;
}

const MinePage& GetPlunderTempByTypePage(int area, int type, int page) {
  static const MinePage none;
  auto& pages = GetPlunderTempByType(area, type);
  if (page >= 1 && page <= int(pages.size())) return pages[page - 1];
  // Only a type and area without pages is logged; a page number out of range quietly gives the
  // empty page.
  if (pages.empty()) logerror("GetPlunderTempByTypePage error type = " + std::to_string(type));
  return none;
}

int GetCrusadeBuffTemplate(int lord, int attacks) {
  auto* row = Find<CrusadeTemplate>(lord);
  if (!row || row->buff.empty() || attacks < 1) return 0;
  // With the list {10, 20, 30}, two attacks give 20, and three or more give 30.
  return row->buff[std::min<std::size_t>(attacks, row->buff.size()) - 1];
}

int GetCrusadeSpeedCost(double seconds) {
  auto& steps = Rows<CrusadespeedTemplate>();
  // Written as a negation so that NaN costs nothing too.
  if (!(seconds > 0) || steps.empty()) return 0;
  // min is in minutes, and the steps must ascend. With steps of 1 and 5 minutes, 90 seconds fall
  // into the second, and anything beyond 5 minutes also costs what the last step does.
  auto step = std::ranges::find_if(steps, [&](auto& step) { return step.min * 60 >= seconds; });
  return (step == steps.end() ? steps.back() : *step).diamond;
}

int GetNextExpRewardStar(int stars) {
  int before = 0;
  // Rows of one chest have to be adjacent, as only a change of guanka counts as a new chest. For
  // 3, 3, 6, 9, stars 3 gives 6, stars 0 gives 3, and stars 9 runs out and gives 0.
  for (auto& chest : Rows<ExpeditionRewardCostTemplate>()) {
    if (chest.guanka != before && before == stars) return chest.guanka;
    before = chest.guanka;
  }
  return 0;
}

const ExpBuff* GetNextExpBuffTemplate(int floor) {
  if (!floor) return RowAt<ExpBuff>(1);
  auto* choice = FindBy<&ExpBuff::floor>(floor);
  // The next choice is found by id + 1, so the ids must be consecutive.
  return choice ? Find<ExpBuff>(choice->id + 1) : nullptr;
}

}  // namespace Template
