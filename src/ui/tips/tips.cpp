#include "ui/tips/tips.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/spelltext.h"
#include "data/template/tipsinfotemplate.h"
#include "data/template/warriorupgradetemplate.h"
#include "host/scripthelp.h"
#include "lib/text.h"
#include "logic/herorunebag.h"
#include "logic/item/item.h"
#include "ui/itemcard.h"
#include "ui/uihelper.h"

namespace {

void ShowName(Ref label, const ItemTemplate& item) {
  label->text = item.name;
  label->color = UIHelper::GetQualityColor(item.quality);
}

}  // namespace

bool TipsItemMiniPanel::SetData(Ref panel) const {
  const ItemTemplate* row = Template::GetItemTemplate(item);
  if (!row) return false;
  panel[0]->texture = row->icon;
  ShowName(panel[1], *row);
  panel[2]->text = CItem::GetOwnedText(*row);
  panel[3]->text = row->desc;
  panel[4]->text = row->getway;
  panel[5]->sprite = CItem::GetItemQualitySpriteName(*row);
  panel[8]->color = UIHelper::GetBackgroudSpriteColor(row->quality);
  return true;
}

bool TipsItemChoosePanel::SetData(Ref panel) const {
  const ItemTemplate* row = Template::GetItemTemplate(item);
  if (!row || row->useType != UseItemType::UseToChoose) return false;
  ShowName(panel[0], *row);
  panel[1]->text = CItem::GetOwnedText(*row);
  ItemCard::ShowReward(panel[2], row->effect);
  return true;
}

bool TipsRunePanel::SetData(Ref panel) const {
  const CHeroRune* held = g_HeroRuneBag.GetRuneByID(rune);
  if (!held) return false;
  auto name = [](int type, int width) { return FillWithSpaces(Property::GetPropertyName(type), width); };
  panel[0]->texture = held->GetTemplate()->icon;
  panel[1]->text = held->GetColorName();
  panel[2]->text = GameMessage("HeroRune_TipsFightLabel", held->GetAllProperty().GetPower());
  auto [type, value] = held->baseAttr;
  if (type > 0) panel[3]->text = name(type, 12) + "+" + NumberText(value);
  std::string attributes, conditions;
  for (std::size_t i = 0; i < held->attachAttr.size(); ++i) {
    int from = held->GetAppendLvCondition(i);
    if (from <= 0) continue;
    auto [type, value] = held->attachAttr[i];
    attributes += GameMessage("HeroRune_AppAttUnAct", name(type, ConstantTemplate.HeroRuneAttrFillName), value);
    conditions += GameMessage("HeroRune_TipsAppActCondText", from);
  }
  for (std::string* text : {&attributes, &conditions})
    if (text->ends_with('\n')) text->pop_back();
  panel[4]->text = attributes;
  panel[9]->text = conditions;
  return true;
}

bool TipsEquipPanel::SetData(Ref panel) const {
  const EquipTemplate* row = piece.GetTemplate();
  if (!row) return false;
  panel[0]->text = CItem::GetColorNameDesc(piece.type);
  panel[2]->text = piece.baseattr.second > 0 ? piece.GetFirstDesc() : row->desc;  // the server gives pieces their power
  panel[3]->texture = row->icon;
  panel[4]->sprite = UIHelper::GetQualitySpriteName(row->quality);
  panel[17]->active = piece.IsEquiped();

  panel[15]->active = HasButtons();
  auto show = [&](int button, const std::optional<Button>& what) {
    panel[button]->active = what && what->shown;
    if (!what) return;
    panel[button]->text = what->text;
    panel[button]->call = what->call;
  };
  bool forges = left && left->text == GameMessage("TipsBtnName_Forge");  // stands alone in the middle
  show(7, forges ? std::nullopt : left);
  show(20, forges ? left : std::nullopt);
  show(8, right);
  show(22, recast);
  panel[18]->active = bShowEh && left && left->text == GameMessage("TipsBtnName_Wear");
  panel[19]->active = bShowBaptize && !bShowEh && right && right->text == GameMessage("TipsBtnName_Refine");
  return true;
}

bool TipsSkillPanel::SetData(Ref panel) const {
  if (!config) return false;
  auto descriptionAt = [&](int lv) { return Template::GetSpellDescription(config->desc, lv); };
  panel[0]->texture = config->iconPath;
  if (config->warriorid >= 10'000) panel[15]->sprite = UIHelper::GetQualitySpriteName(config->warriorid % 10);
  panel[3]->text = Template::GetSpellDescription(config->name);
  bool levels = !isPet && !isPassivity;
  if (levels) panel[4]->text = GameMessage("LevelDesc") + std::to_string(level);
  panel[2]->active = levels;
  panel[5]->text = levels && level == 0 ? GameMessage("ui_skill_unactive") : descriptionAt(level);
  const int highest = int(Rows<WarriorUpgradeTemplate>().size());
  if (levels)
    panel[6]->text = level >= highest ? GetErrorString(12027) : descriptionAt(level + 1);
  else if (!isPet && level == 0)
    panel[6]->text = GameMessage("PassiveSkillFetterLevel", GameMessage("WarriorQuality" + std::to_string(quality)));
  return true;
}

bool TipsCreatureSpellPanel::SetData(Ref panel) const {
  panel[0]->text = spellName;
  panel[1]->text = description;
  panel[2]->text = GameMessage("ui_skill_cooldown_time_format", cooldown);
  return true;
}

bool TipsInfoPanel::SetData(Ref panel) const {
  auto* row = Find<TipsInfoTemplate>(entry);
  if (!row) return logerror("TipsInfoTemplate empty:" + std::to_string(entry)), false;
  panel[0]->texture = row->icon;
  panel[0]->active = !row->icon.empty();
  panel[1]->sprite = row->sprite;
  panel[1]->active = !row->sprite.empty();
  panel[2]->text = row->name;
  panel[3]->text = row->desc1;
  panel[4]->text = row->desc2;
  return true;
}

bool TipsCommonPanel::SetData(Ref panel) const {
  Ref label = Instantiate(panel[0], panel);
  label->text = line;
  label->active = true;
  return true;
}
