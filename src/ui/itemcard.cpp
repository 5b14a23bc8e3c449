#include "ui/itemcard.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/avatartemplate.h"
#include "data/uihelper.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/herorunebag.h"
#include "logic/item/item.h"
#include "logic/item/teamequip.h"
#include "logic/treasuremgr.h"
#include "ui/lists.h"

namespace {

constexpr const char* kEffectPlace = "item_ui_effect";

using enum ItemCard::Control;

/// What a card shows, but for marks that a window adds afterwards.
struct Look {
  std::string icon, name, count, level, star;
  std::string border = UIHelper::GetQualityBorderSpriteName(0);
  std::string type;  ///< a hero's faction
  std::string job;
  std::string tips;  ///< arguments of ShowTips
  Color nameColor{1}, background{1};
  int effect = 0;  ///< that plays on it
};

std::string LevelText(int level) { return GameMessage("PLAYER_INFO_LV", level); }
std::string Plus(int level) { return level > 0 ? "+" + std::to_string(level) : ""; }

/// One that plays already goes on. It has a place of its own, so that it comes to nothing once the card shows
/// something else.
void PlayOn(Ref card, int effect) {
  Ref place = FindChild(card, kEffectPlace);
  if (place && place->dataIndex == effect) return;
  Destroy(place);
  if (!effect) return;
  place = NewObject(kEffectPlace, card);
  place->dataIndex = effect;
  UIEffect::PlayAt(effect, place);
}

void Show(Ref card, const Look& look) {
  PlayOn(card, look.effect);
  card[Icon]->texture = look.icon;
  card[QualityBg]->color = look.background;
  card[QualityBorder]->sprite = look.border;
  card[Type]->sprite = look.type;
  card[ExtraFlag]->active = false;
  card[Name]->text = look.name;
  card[Name]->color = look.nameColor;
  card[Level]->text = look.level;
  card[Star]->text = look.star;
  card[Count]->text = look.count;
  card[Job]->texture = look.job;
  if (std::ssize(card->controls) > Add) {
    card[Power]->text = "";
    card[Dot]->active = card[Lock]->active = card[Add]->active = false;
  }
  if (card->call.starts_with("ShowTips(")) card->call = "ShowTips(" + look.tips + ")";
}

/// A hero has his portrait, and the marks of his faction and job.
bool ShowHero(Look& look, int card) {
  const WarriorCardTemplate* hero = Template::GetWarriorCardTemplate(card);
  if (!hero) return logerror("warriorcardtemplate missing:" + std::to_string(card)), false;
  auto* avatar = Find<AvatarTemplate>(hero->avatarID);
  look.icon = avatar ? avatar->halfIcon : "";
  look.type = UIHelper::GetWarriorClassifyIconName(hero->classify);
  look.job = UIHelper::GetTexture(hero->jobIcon);
  look.name = hero->name;
  return true;
}

void ShowRune(Ref card, const CHeroRune& rune, std::optional<std::int64_t> count, int effect = 0) {
  Look look{.effect = effect};
  look.icon = rune.GetTemplate()->icon;
  look.border = UIHelper::GetQualitySpriteName(rune.GetTemplate()->quality);
  look.name = rune.GetColorName();
  if (count) look.count = std::to_string(*count);
  look.tips = rune.id ? "\"TipsRunePanel\"," + std::to_string(rune.id) : "";
  card->active = true;
  Show(card, look);
}

}  // namespace

void ItemCard::SetData(Ref card, Id entry, std::int64_t count, bool owned, int effect) {
  if (Find<RuneTemplate>(entry))
    return ShowRune(card, g_HeroRuneBag.GetNewest(entry), count > 0 ? std::optional(count) : std::nullopt,
                    effect);
  const ItemTemplate* item = Template::GetItemTemplate(entry);
  if (!item) logerror("物品不存在!id:" + std::to_string(entry));
  Look look{.effect = effect};
  bool isHero = item && item->mainType == ItemMainTypes::Warrior;
  if (!item || (isHero && !ShowHero(look, item->subType))) return Show(card, {});

  if (!isHero) look.icon = item->icon, look.name = item->name;
  look.border = CItem::GetItemQualitySpriteName(*item);
  look.nameColor = UIHelper::GetQualityColor(item->quality);
  look.background = UIHelper::GetBackgroudSpriteColor(item->quality);
  bool isSingle = isHero || ConstantTemplate.IsTeamEquipID(entry);
  if (count > (isSingle ? 1 : 0)) look.count = std::to_string(count);
  if (owned && !isSingle)
    look.count = std::to_string(CItem::GetItemCount(entry)) + "/" + std::to_string(count);
  if (item->useType == UseItemType::UseToChoose)
    look.tips = "\"TipsItemChoosePanel\"," + std::to_string(entry);
  else if (!ConstantTemplate.IsTeamEquipID(entry))
    look.tips = "\"TipsItemMiniPanel\"," + std::to_string(entry);
  card->active = true;
  Show(card, look);
}

void ItemCard::ShowItems(Ref cards, const Items& items) {
  Fill(cards, items,
       [](Ref card, const Item& item) { SetData(card, item.id, item.count, false, int(item.extra)); });
}

void ItemCard::ShowReward(Ref cards, int reward) {
  ShowItems(cards, Template::GetRewardItems(reward, g_Hero.GetLevel()));
}

void ItemCard::SetEquip(Ref card, const CTeamEquip& piece) {
  const EquipTemplate* row = piece.GetTemplate();
  card->active = true;
  if (!row) return logerror("装备数据错误 id = " + std::to_string(piece.type));
  Show(card, {.icon = row->icon,
              .name = row->name,
              .level = LevelText(row->lv),
              .star = Plus(piece.IsEquiped() ? g_Hero.GetEquipEnhanceLv(row->pos) : 0),
              .border = UIHelper::GetQualitySpriteName(row->quality),
              .nameColor = UIHelper::GetQualityColor(std::min(row->quality, 5)),
              .background = UIHelper::GetBackgroudSpriteColor(row->quality)});
  card[ExtraFlag]->active = piece.IsBetter();
}

void ItemCard::SetTreasure(Ref card, const CTreasure& mech) {
  const TreasureTemplate* row = mech.GetTemplate();
  card->active = true;
  if (!row) return logerror("机甲数据错误id = " + std::to_string(mech.cimeliaId));
  bool isWearable = row->type == 1;
  Show(card, {.icon = row->icon,
              .name = row->name,
              .count = isWearable ? "" : std::to_string(mech.GetCount()),
              .level = isWearable ? LevelText(mech.enhanceLv) : "",
              .border = UIHelper::GetQualitySpriteName(row->quality),
              .tips = "\"TipsItemMiniPanel\"," + std::to_string(mech.cimeliaId),
              .nameColor = UIHelper::GetQualityColor(row->quality),
              .background = UIHelper::GetBackgroudSpriteColor(row->quality)});
}

void ItemCard::SetHero(Ref card, const Warrior& hero) {
  card->active = true;
  Look look{.level = std::to_string(hero.GetLevel()), .star = Plus(hero.data.stars)};
  if (!ShowHero(look, hero.GetTypeID())) return Show(card, {});
  look.icon = CHero::GetIconById(hero.GetID());
  look.border = UIHelper::GetQualityBorderSpriteName(hero.GetQuality());
  look.nameColor = UIHelper::GetQualityColor(hero.GetQuality());
  look.background = UIHelper::GetBackgroudSpriteColor(hero.GetQuality());
  Show(card, look);
}

void ItemCard::SetLocked(Ref card, std::string reason) {
  card->active = true;
  Show(card, {.name = std::move(reason)});
  card[Lock]->active = true;
}

void ItemCard::SetEmpty(Ref card) {
  card->active = true;
  Show(card, {});
  if (std::ssize(card->controls) > Add) card[Add]->active = true;
}

void ItemCard::SetRuneData(Ref card, Id id, std::optional<std::int64_t> count) {
  card->active = true;
  if (const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(id)) ShowRune(card, *rune, count);
  else logerror("符文数据错误id = " + std::to_string(id));
}
