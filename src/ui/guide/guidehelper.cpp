#include "ui/guide/guidehelper.h"

#include "data/gamemessage.h"
#include "data/template/guidetemplate.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/hero.h"

namespace {

constexpr int kNewPlayer = 50;  ///< up to this level
constexpr int kExperienced = 100;  ///< above this level

/// A guide that goes on where another one has ended, once the player is back from what it led to.
constexpr struct {
  std::string_view window;
  int finished, next;
} kFollowing[] = {
    {"OfflineRewardPanel", 45, 8},
    {"BattleWinPanel", 4, 58},
};

}  // namespace

void GLOpenGuide(int guide) {
  const GuideTemplate* row = Find<GuideTemplate>(guide);
  if (!row) return logerror(Format("GuideTemplate id error:%d", guide));
  if (g_Hero.HasGuideId(guide) || g_Hero.GetLevel() >= row->lv) return;
  ScriptHelp::Record("OpenGuide", guide);
}

void GLOpenIfExsitGuide() {
  for (const GuideTemplate& guide : Rows<GuideTemplate>())
    for (int next : guide.idNext) {
      const GuideTemplate* row = Find<GuideTemplate>(next);
      if (row && g_Hero.HasGuideId(guide.id) && !g_Hero.HasGuideId(next) && g_Hero.GetLevel() < row->lv)
        return GLOpenGuide(next);
    }
}

void Newplayer(std::string_view window) {
  if (g_Hero.GetLevel() > kNewPlayer) return;
  for (const auto& rule : kFollowing) {
    if (rule.window != window || !g_Hero.HasGuideId(rule.finished) || g_Hero.HasGuideId(rule.next)) continue;
    if (Find<GuideTemplate>(rule.next)) GLOpenGuide(rule.next);
    else logerror(Format("引导配置为空:%d", rule.next));
  }
}

void GuideBreak() {
  if (g_Hero.GetLevel() <= kExperienced) return;
  MessageBoxPanel::Show(GameMessage("skipguide"), "", MessageBoxButtonTypes::YesNo,
                        [](MessageBoxResultTypes answer) {
                          if (answer == MessageBoxResultTypes::Yes) ScriptHelp::Record("SkipGuides");
                        });
}
