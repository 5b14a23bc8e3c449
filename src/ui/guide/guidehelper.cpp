#include "ui/guide/guidehelper.h"

#include "data/gamemessage.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/lookup.h"
#include "logic/arena.h"
#include "logic/clubmgr.h"
#include "logic/dailyactivity.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "logic/teamgembag.h"
#include "network/msgplayerattr.h"
#include "ui/guide/panelguide.h"
#include "ui/main/panelmain.h"

CGuideHelper GuideHelper;
CLEARED_AT_LOGIN(GuideHelper);

namespace {

constexpr int kNewPlayer = 50;     ///< up to this level
constexpr int kExperienced = 100;  ///< above this level

constexpr int kSmelting = 8, kIdleSpeedUp = 45;

/// Daily stages of that kind can still be fought today.
template <int kind>
bool IsLeft() {
  return ValueAt(g_DailyActivity.challengeCount, kind, 1) > 0;
}
template <int kind>
bool IsOpen() {
  return g_DailyActivity.IsDailyStageOpen(kind) && IsLeft<kind>();
}

/// Who has set his gems by himself needs not be shown how.
bool HasGemForWeapon() {
  constexpr int kWeapon = 9, kFirst = 1;
  return !g_TeamGemBag.GetGemPosInfo(kWeapon).contains(kFirst) &&
         !g_TeamGemBag.GetCanInsertGems(kWeapon).empty();
}

/// Else the lesson would lead him to a price.
bool CanFightInArena() { return g_Arena.arenaLeftCnt > 0 && !g_Arena.MustWait(); }

bool IsFightingOn() { return g_PanelMain.IsBattleWnd(); }

/// What a level brings. The first that fits is taken.
const struct {
  int level, guide;
  bool (*isWanted)() = [] { return true; };
} kByLevel[] = {
    {1, 1},
    {6, 2},
    {8, kIdleSpeedUp},
    {2, 4},
    {8, kSmelting},
    {85, 12},
    {40, 15, HasGemForWeapon},
    {37, 18},
    {4, 24, IsLeft<CDailyActivity::Medicine>},
    {18, 22, IsLeft<CDailyActivity::Gold>},
    {22, 26, IsOpen<CDailyActivity::Material>},
    {48, 28, IsOpen<CDailyActivity::Gem>},
    {10, 36},
    {12, 5, CanFightInArena},
    {65, 50},
    {30, 55, [] { return !g_ClubMgr.IsJoinClub(); }},
    {45, 62},
    {25, 65},
    {55, 70},
    {57, 74},
    {96, 71},
    {5, 60, IsFightingOn},
    {42, 77},
    {90, 78},
    {89, 79},
    {70, 80},
    {44, 81},
    {120, 82},
    {21, 83},
    {16, 84},
    {20, 85},
    {15, 86},
    {80, 87},
    {105, 88},
    {110, 89},
};

/// A guide that goes on where another one has ended, once the player is back from what it led to.
constexpr struct {
  std::string_view window;
  int finished, next;
  bool (*isWanted)() = [] { return true; };
} kFollowing[] = {
    {"OfflineRewardPanel", 45, 8},
    {"BattleWinPanel", 4, 58, IsFightingOn},  // not where he comes back to a daily stage
};

}  // namespace

bool CGuideHelper::IsValid(int guide) const {
  const GuideTemplate* row = Find<GuideTemplate>(guide);
  if (!row) logerror(Format("GuideTemplate id error:%d", guide));
  return row && !row->steps.empty() && !g_Hero.HasGuideId(guide) && g_Hero.GetLevel() < row->lv;
}

void CGuideHelper::Open(int guide) {
  if (guide == id || !IsValid(guide)) return;
  id = guide;
  GoTo(0);
}

void CGuideHelper::Close() {
  *this = {};
  g_PanelGuide.Clear();
}

void CGuideHelper::GoTo(std::size_t step) {
  curstep = step;
  isSaving = false;
  g_PanelGuide.OpenWait();
}

const GuideStep* CGuideHelper::Step() const {
  const GuideTemplate* row = isSaving ? nullptr : Find<GuideTemplate>(id);
  return row && curstep < row->steps.size() ? &row->steps[curstep] : nullptr;
}

void CGuideHelper::Next() {
  const GuideStep* step = Step();
  if (!step) return;
  const GuideTemplate& guide = *Find<GuideTemplate>(id);
  const bool isLast = curstep + 1 == guide.steps.size();
  if (!isLast && (!step->save || guide.noRecord)) return GoTo(curstep + 1);
  const int saved = id;
  auto follow = [this, saved, isFight = step->battle] { Follow(saved, isFight); };
  if (isLast) Close();
  if (guide.noRecord) return follow();
  Request& request = g_MsgPlayerAttr.SendGuideMsg(saved);
  if (isLast) return void(request.Then(follow));
  auto goOn = [this, saved] {
    if (id == saved && isSaving) GoTo(curstep + 1);
  };
  request.Then(goOn).Else(goOn);
  isSaving = true;
  g_PanelGuide.OpenWait();
}

void CGuideHelper::Follow(int finished, bool isFight) {
  if (IsRunning()) return;  // something else has led him on meanwhile
  const std::vector<int>& next = Find<GuideTemplate>(finished)->idNext;
  for (int guide : next)
    if (IsValid(guide)) return Open(guide);
  if (next.empty() && !isFight) OpenIfExsitNext();
}

void CGuideHelper::SkipAll() {
  if (!IsRunning()) return;
  const GuideTemplate& skipped = *Find<GuideTemplate>(id);
  if (!skipped.noRecord) g_MsgPlayerAttr.SendGuideMsg(id, true);
  for (int guide : skipped.idNext)
    if (IsValid(guide) && !Find<GuideTemplate>(guide)->noRecord) g_MsgPlayerAttr.SendGuideMsg(guide, true);
  Close();
}

void CGuideHelper::OpenIfExsitNext() {
  for (const GuideTemplate& row : Rows<GuideTemplate>())
    for (int next : row.idNext)
      if (g_Hero.HasGuideId(row.id) && IsValid(next)) return Open(next);
  OpenLevelupGuid();
}

void CGuideHelper::OpenLevelupGuid() {
  for (const auto& [level, guide, isWanted] : kByLevel) {
    if (g_Hero.GetLevel() < level || !IsValid(guide) || !isWanted()) continue;
    const bool isBagFull = guide == kIdleSpeedUp && g_TeamEquipBag.IsFull();
    return Open(isBagFull && IsValid(kSmelting) ? kSmelting : guide);
  }
}

void GLOpenGuide(int guide) { GuideHelper.Open(guide); }
void GLOpenIfExsitGuide() { GuideHelper.OpenIfExsitNext(); }

void Newplayer(std::string_view window) {
  if (g_Hero.GetLevel() > kNewPlayer) return;
  // Later, since closing it may have been the last step of another one.
  for (const auto& rule : kFollowing)
    if (rule.window == window && g_Hero.HasGuideId(rule.finished))
      ScriptHelp::Later([&rule] {
        if (rule.isWanted()) GuideHelper.Open(rule.next);
      });
}

void GuideBreak() {
  if (g_Hero.GetLevel() <= kExperienced) return;
  MessageBoxPanel::Show(GameMessage("skipguide"), "", MessageBoxButtonTypes::YesNo,
                        [](MessageBoxResultTypes answer) {
                          if (answer == MessageBoxResultTypes::Yes) g_PanelGuide.OnSkip();
                        });
}
