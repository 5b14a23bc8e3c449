#include "ui/tips/panelrewardtips.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/itemtemplate.h"
#include "data/uihelper.h"
#include "host/touch.h"
#include "logic/hero.h"
#include "logic/session.h"

namespace {

enum Control { TextRow, Middle = 2, IconRow, CaptionRow };
enum RowControl { Text, Icon };

// Heights count from the middle of the screen.
constexpr float kBottom = -1200, kTop = 1500, kSpacing = 50;
constexpr int kMostLines = int((kTop - kBottom) / kSpacing);
// What comes faster than it can be read: the oldest rows and lists are left out.
constexpr std::size_t kMostRows = 30, kMostLists = 20;
constexpr double kRise = 0.3, kLife = 1.5;  // seconds

void Append(Steps& steps, double wait, std::function<void()> call) {
  steps.emplace_back(wait);
  steps.emplace_back(std::move(call));
}

/// A copy of a hidden row template that vanishes after a while.
Ref Float(Ref row, Ref parent) {
  Ref copy = Instantiate(row, parent);
  copy->active = true;
  copy->PlayTweens();
  ScriptHelp::StartCoroutine(copy, {kLife, [copy] { Destroy(copy); }});
  return copy;
}

std::string Gain(std::int64_t count) { return "+" + std::to_string(count); }

const ClearedAtLogin kCleared([] { g_PanelRewardTips.Clear(); });

}  // namespace

void CPanelRewardTips::ShowItemReward(const Items& items) {
  Steps steps;
  int count = std::min(int(items.size()), kMostLines);
  for (int i = 0; i < count; ++i) {
    const ItemTemplate* row = Template::GetItemTemplate(items[i].id);
    if (!row || !items[i].count) continue;
    std::string item =
        UIHelper::GetQualityColorEx(row->quality) + row->name + "x" + std::to_string(items[i].count);
    float height = (kBottom + kTop) / 2 + kSpacing * float(count / 2 - i);
    Append(steps, 0.05,
           [this, text = GameMessage("RewardItemLabel", item), height] { AddLine(text, height); });
  }
  Play(std::move(steps));
}

void CPanelRewardTips::ShowSinglePieces(const Items& items) {
  Items single;
  for (const Item& item : items) {
    if (ConstantTemplate.IsTeamEquipID(item.id) && item.count > 1)
      single.insert(single.end(), std::size_t(std::min<std::int64_t>(item.count, kMostLines)),
                    {item.id, 1, 0});
    else single.push_back(item);
  }
  ShowItemReward(single);
}

void CPanelRewardTips::ShowRewardEx(const Items& items, Ref earner) {
  Steps steps;
  for (const Item& item : items) {
    const ItemTemplate* row = Template::GetItemTemplate(item.id);
    Append(steps, 0.6,
           [=, this, icon = row ? row->icon : "", text = Gain(item.count)] { AddIcon(icon, text, earner); });
  }
  Play(std::move(steps));
}

void CPanelRewardTips::ShowRewardID(int reward) {
  ShowRewardEx(Template::GetRewardItems(reward, g_Hero.GetLevel()));
}

void CPanelRewardTips::ShowLabelReward(std::string caption, const Items& items) {
  Steps steps;
  for (const Item& item : items) {
    const ItemTemplate* row = Template::GetItemTemplate(item.id);
    Append(steps, 0.6, [this, caption, icon = row ? row->icon : "", text = Gain(item.count)] {
      Ref copy = Float(m_wnd[CaptionRow], m_wnd[Middle]);
      copy["Label1"]->text = caption;
      copy["Label"]->text = text;
      copy["Icon"]->texture = icon;
    });
  }
  Play(std::move(steps));
}

void CPanelRewardTips::ShowLootCombo(int times) {
  Play({0.6, [this, text = GameMessage("LootCritical", times)] { AddIcon("", text); }});
}

void CPanelRewardTips::ShowPropertyReward(const Property& gained) {
  Steps steps;
  for (const Property::Reward& reward : gained.ToPropertyReward())
    Append(steps, 0.2,
           [this, text = Property::GetPropertyName(reward.type) + "+" + reward.value] { AddLine(text); });
  Play(std::move(steps));
}

void CPanelRewardTips::ShowExpReward(const std::vector<Experience>& gained) {
  Steps steps;
  for (auto [isup, exp] : gained) {
    const char* key = isup ? "EquipAdvance_ExpUpReward" : "EquipAdvance_ExpReward";
    Append(steps, 0.2, [this, text = GameMessage(key, exp)] { AddLine(text); });
  }
  Play(std::move(steps));
}

void CPanelRewardTips::ShowMessageLabel(std::string text) {
  Play({0.2, [this, text] { AddLine(text); }});
}

void CPanelRewardTips::ShowMessageLabel2(std::string text) {
  Play({0.3, [text] { MessageBoxPanel::ShowMessage(text); }});
}

void CPanelRewardTips::Play(Steps rows) {
  // Each row is a wait and a call.
  if (rows.size() > 2 * kMostRows) rows.erase(rows.begin(), rows.end() - 2 * kMostRows);
  lists.push_back(std::move(rows));
  if (lists.size() > kMostLists) lists.erase(lists.begin() + 1);  // the first one may be playing
  UIUtility::ShowPanel("TipsRewardPanel");
}

void CPanelRewardTips::OnOpen(Ref) {
  playing = false;
  PlayNext();
}

void CPanelRewardTips::PlayNext() {
  if (playing || lists.empty()) return;
  playing = true;
  Steps steps = lists.front();
  steps.emplace_back([this] {
    lists.pop_front();
    playing = false;
    PlayNext();
  });
  ScriptHelp::StartCoroutine(m_wnd, std::move(steps));
}

void CPanelRewardTips::Clear() {
  UIUtility::HidePanel("TipsRewardPanel");
  lists.clear();
}

/// With a height the line rises there and stays; without one it moves as the layout says.
void CPanelRewardTips::AddLine(const std::string& text, std::optional<float> height) {
  Ref row = Float(m_wnd[TextRow], m_wnd);
  row[Text]->text = text;
  if (height) row->Move({Tween::Position, {0, kBottom, 0}, {0, *height, 0}, kRise});
}

void CPanelRewardTips::AddIcon(const std::string& icon, const std::string& text, Ref earner) {
  Ref row = Float(m_wnd[IconRow], m_wnd[Middle]);
  row[Text]->text = text;
  row[Icon]->texture = icon;
  row[Icon]->active = !icon.empty();
  if (earner) earned.emplace_back(row, earner);
}

void CPanelRewardTips::Update(double) {
  std::erase_if(earned, [](const auto& one) {
    const auto& [row, earner] = one;
    if (!earner->active || Touch::CoverOf(earner)) Destroy(row);
    return !row;
  });
}

void TellInTurn(const std::vector<std::string>& texts) {
  Steps steps;
  for (const std::string& text : texts) {
    steps.emplace_back(0.2);
    steps.emplace_back([text] { MessageBoxPanel::ShowMessage(text); });
  }
  ScriptHelp::StartCoroutine(std::move(steps));
}
