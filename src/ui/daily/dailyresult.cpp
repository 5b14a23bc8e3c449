#include "ui/daily/dailyresult.h"

#include <cmath>

#include "battle/road.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/stagetables.h"
#include "data/template/itemtemplate.h"
#include "data/template/stageviptemplate.h"
#include "data/uihelper.h"
#include "logic/dailyactivity.h"
#include "logic/hero.h"
#include "logic/welfactivitymgr.h"
#include "ui/battle/panelbattlewin.h"
#include "ui/lists.h"
#include "ui/tips/panelrewardtips.h"

namespace {

enum Position { FIRST, OPTIONS };
enum OptionPosition { ICON, FRAME, KIND, MULTIPLE, TITLE, RECOMMENDED = 6, COUNT, BACKGROUND, OTHER };

const Color kOpen{0, 1, 0, 1}, kClosed{1, 0, 0, 1};

struct Option {
  double multiple;
  std::string title;
  bool isOpen;
  bool isFree = false, isBest = false;
  std::int64_t Of(std::int64_t count) const { return std::int64_t(std::floor(double(count) * multiple)); }
};

/// The last one that is open is the best.
std::vector<Option> OptionsOf(int stage) {
  std::vector<Option> options{{1, GameMessage("DailyStageRewardMultipleVipsFree"), true, true}};
  auto offer = [&](double multiple, const std::string& title, bool isOpen) {
    options.push_back({multiple, title, isOpen});
  };
  auto fromVip = [&](double multiple, int vip) {
    offer(multiple, GameMessage("DailyStageRewardMultipleVips", vip), vip <= g_Hero.viplv);
  };
  auto withCard = [&](double multiple, const char* title, int card) {
    offer(multiple, GameMessage(title), g_WelfActivityMgr.IsBuyCardLeastOnce(card));
  };
  if (const auto* row = FindBy<&StageVipTemplate::stageid>(stage)) {
    const int kind = Template::GetStageActivityTypeByStageID(stage);
    fromVip(row->multiple2, row->vip2);
    if (kind == CDailyActivity::Material)
      withCard(row->multiple3, "DailyStageRewardMultipleVips1", WelfCard_Type::Month);
    else if (kind == CDailyActivity::Medicine)
      withCard(row->multiple3, "DailyStageRewardMultipleVips2", WelfCard_Type::Week);
    else fromVip(row->multiple3, row->vip3);
  } else {
    logwarning("daily stage vip config is nil,stageid = " + std::to_string(stage));
  }
  std::ranges::find_if(options.rbegin(), options.rend(), &Option::isOpen)->isBest = true;
  return options;
}

void Show(Ref window, const ItemTemplate& item, std::int64_t count, const std::vector<Option>& options,
          bool isFirst) {
  FindChild(window, "BtnOK")->active = false;  // the page has its own
  Ref page = FindChild(window, "Daily");
  page->active = true;
  page[FIRST]->active = isFirst;
  Fill(page[OPTIONS], options, [&item, count](Ref card, const Option& option) {
    card[ICON]->texture = item.icon;
    card[FRAME]->sprite = UIHelper::GetQualitySpriteName(item.quality);
    card[KIND]->active = card[RECOMMENDED]->active = false;
    card[MULTIPLE]->text = GameMessage("DailyStageRewardMultiple", Format("%s", option.multiple));
    card[TITLE]->text = option.title;
    if (!option.isFree) card[TITLE]->color = option.isOpen ? kOpen : kClosed;
    card[COUNT]->text = std::to_string(option.Of(count));
    card[BACKGROUND]->color = UIHelper::GetBackgroudSpriteColor(item.quality);
    card[OTHER]->active = !option.isBest;
    card[OTHER]->sprite = option.isOpen ? "unchosen" : "lock";
  });
  Choose(page[OPTIONS], int(std::ranges::find(options, true, &Option::isBest) - options.begin()));
}

}  // namespace

void OpenDailyResult(int stage, bool won, const Json& result) {
  const Items items = result["items"].As<Items>();
  const Item reward = items.empty() ? Item() : items[0];
  const ItemTemplate* row = reward.id ? Template::GetItemTemplate(reward.id) : nullptr;
  if (!row) {
    logwarning(reward.id ? "Daily item config is nil, id = " + std::to_string(reward.id)
                         : "Daily items is nil!");
    return won ? Road::OnWin() : Road::OnLost();
  }
  const std::vector<Option> options = OptionsOf(stage);
  g_BattleWinPanel.Open({.isVictory = won, .page = [=, isFirst = result["isfirst"].Bool()](Ref window) {
                           Show(window, *row, reward.count, options, isFirst);
                         }});
  const auto best = std::ranges::find(options, true, &Option::isBest);
  FindChild(g_BattleWinPanel.m_wnd, "Daily")[OPTIONS]
      ->children[std::size_t(best - options.begin())]
      ->PlayTweens(Object::ALL);
  g_PanelRewardTips.ShowSimpleReward(row->entry, best->Of(reward.count));
}
