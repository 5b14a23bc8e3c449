#include "ui/itemcard.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/template/avatartemplate.h"
#include "data/template/rewardtemplate.h"
#include "data/template/uitexturetemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "logic/herorunebag.h"
#include "logic/item/item.h"
#include "ui/lists.h"
#include "ui/uihelper.h"

namespace {

constexpr const char* kEffectPlace = "item_ui_effect";

enum Control { QualityBg, Icon, QualityBorder, Type, ExtraFlag, Name, Level, Count, Star, Job };

/// What a card shows, but for marks that a window adds afterwards.
struct Look {
  std::string icon, name, count;
  std::string border = UIHelper::GetQualityBorderSpriteName(0);
  std::string type;  ///< a hero's faction
  std::string job;
  std::string tips;  ///< arguments of ShowTips
  Color nameColor{1}, background{1};
};

void Show(Ref card, const Look& look) {
  Destroy(FindChild(card, kEffectPlace));
  card[Icon]->texture = look.icon;
  card[QualityBg]->color = look.background;
  card[QualityBorder]->sprite = look.border;
  card[Type]->sprite = look.type;
  card[ExtraFlag]->active = false;
  card[Name]->text = look.name;
  card[Name]->color = look.nameColor;
  card[Level]->text = card[Star]->text = "";
  card[Count]->text = look.count;
  card[Job]->texture = look.job;
  if (card->call.starts_with("ShowTips(")) card->call = "ShowTips(" + look.tips + ")";
}

/// A hero has his portrait, and the marks of his faction and job.
bool ShowHero(Look& look, int card) {
  const WarriorCardTemplate* hero = Template::GetWarriorCardTemplate(card);
  if (!hero) return logerror("warriorcardtemplate missing:" + std::to_string(card)), false;
  auto* avatar = Find<AvatarTemplate>(hero->avatarID);
  auto* job = Find<UITextureTemplate>(hero->jobIcon);
  look.icon = avatar ? avatar->halfIcon : "";
  look.type = UIHelper::GetWarriorClassifyIconName(hero->classify);
  look.job = job ? job->assetPath : "";
  look.name = hero->name;
  return true;
}

void ShowRune(Ref card, const CHeroRune& rune, std::optional<std::int64_t> count) {
  Look look;
  look.icon = rune.GetTemplate()->icon;
  look.border = UIHelper::GetQualitySpriteName(rune.GetTemplate()->quality);
  look.name = rune.GetColorName();
  if (count) look.count = std::to_string(*count);
  look.tips = rune.id ? "\"TipsRunePanel\"," + std::to_string(rune.id) : "";
  card->active = true;
  Show(card, look);
}

}  // namespace

void ItemCard::SetData(Ref card, Id entry, std::int64_t count, bool owned) {
  if (Find<RuneTemplate>(entry)) return ShowRune(card, g_HeroRuneBag.GetNewest(entry), count);
  const ItemTemplate* item = Template::GetItemTemplate(entry);
  if (!item) logerror("物品不存在!id:" + std::to_string(entry));
  Look look;
  bool isHero = item && item->mainType == ItemMainTypes::Warrior;
  if (!item || (isHero && !ShowHero(look, item->subType))) return Show(card, {});

  if (!isHero) look.icon = item->icon, look.name = item->name;
  look.border = CItem::GetItemQualitySpriteName(*item);
  look.nameColor = UIHelper::GetQualityColor(item->quality);
  look.background = UIHelper::GetBackgroudSpriteColor(item->quality);
  bool isSingle = isHero || ConstantTemplate.IsTeamEquipID(entry);
  if (count > (isSingle ? 1 : 0)) look.count = std::to_string(count);
  if (owned && !isSingle) look.count = std::to_string(CItem::GetItemCount(entry)) + "/" + std::to_string(count);
  if (item->useType == UseItemType::UseToChoose) look.tips = "\"TipsItemChoosePanel\"," + std::to_string(entry);
  else if (!ConstantTemplate.IsTeamEquipID(entry)) look.tips = "\"TipsItemMiniPanel\"," + std::to_string(entry);
  card->active = true;
  Show(card, look);
}

void ItemCard::ShowItems(Ref cards, const Items& items) {
  Fill(cards, items, [](Ref card, const Item& item) {
    SetData(card, item.id, item.count);
    // In a place of its own, so that it comes to nothing once the card shows something else.
    if (item.extra) UIEffect::PlayAt(int(item.extra), NewObject(kEffectPlace, card), [](Ref) {});
  });
}

void ItemCard::ShowReward(Ref cards, int reward) { ShowItems(cards, Template::GetRewardItems(reward)); }

void ItemCard::SetRuneData(Ref card, Id id, std::optional<std::int64_t> count) {
  card->active = true;
  if (const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(id)) ShowRune(card, *rune, count);
  else logerror("符文数据错误id = " + std::to_string(id));
}
