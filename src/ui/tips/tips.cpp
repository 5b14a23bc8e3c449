/*
 * Fills the parts of a tips window, with one SetData for each kind of tip. The struct carries what
 * the caller knows, such as an id; SetData looks up the rest in the templates or the rune bag and
 * writes it into the numbered slots of the panel it is given. The enums name these slots, so they
 * have to change together with the layout. Whatever can fail is checked before the first write, so
 * a false result leaves the panel untouched.
 */
#include "ui/tips/tips.h"

#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/tipsinfotemplate.h"
#include "data/template/warriorupgradetemplate.h"
#include "data/texttables.h"
#include "data/uihelper.h"
#include "host/scripthelp.h"
#include "logic/herorunebag.h"
#include "logic/item/item.h"
#include "ui/itemcard.h"

namespace {

void ShowName(Ref label, const ItemTemplate& item) {
  label->text = item.name;
  label->color = UIHelper::GetQualityColor(item.quality);
}

}  // namespace

bool TipsItemMiniPanel::SetData(Ref panel) const {
  // Slots 6 and 7 are not written here, hence the jump to 8.
  enum { Icon, Name, Owned, Text, GetWay, Frame, Background = 8 };
  const ItemTemplate* row = Template::GetItemTemplate(item);
  if (!row) return false;
  panel[Icon]->texture = row->icon;
  ShowName(panel[Name], *row);
  panel[Owned]->text = CItem::GetOwnedText(*row);
  panel[Text]->text = row->desc;
  panel[GetWay]->text = row->getway;
  panel[Frame]->sprite = CItem::GetItemQualitySpriteName(*row);
  panel[Background]->color = UIHelper::GetBackgroudSpriteColor(row->quality);
  return true;
}

bool TipsItemChoosePanel::SetData(Ref panel) const {
  enum { Name, Owned, Cards };
  const ItemTemplate* row = Template::GetItemTemplate(item);
  // Only for this use type is effect read as the list of things to choose from, so other items are
  // refused.
  if (!row || row->useType != UseItemType::UseToChoose) return false;
  ShowName(panel[Name], *row);
  panel[Owned]->text = CItem::GetOwnedText(*row);
  ItemCard::ShowReward(panel[Cards], row->effect);
  return true;
}

bool TipsRunePanel::SetData(Ref panel) const {
  enum { Icon, Name, Power, BaseAttribute, Attributes, Conditions = 9 };
  const CHeroRune* held = g_HeroRuneBag.GetRuneByID(rune);
  if (!held) return false;
  panel[Icon]->texture = held->GetTemplate()->icon;
  panel[Name]->text = held->GetColorName();
  panel[Power]->text = GameMessage("HeroRune_TipsFightLabel", held->GetAllProperty().GetPower());
  panel[BaseAttribute]->text = held->GetMainLine();
  // Here each further attribute tells its condition, whether it is met or not.
  const CHeroRune::Lines lines = held->GetAttachedLines(0);
  panel[Attributes]->text = lines.attributes;
  panel[Conditions]->text = lines.conditions;
  return true;
}

bool TipsEquipPanel::SetData(Ref panel) const {
  enum {
    Name,
    Text = 2,
    Icon,
    Frame,
    LeftButton = 7,
    RightButton,
    Buttons = 15,
    Worn = 17,
    EnhanceMark,
    RefineMark,
    MiddleButton,
    RecastButton = 22
  };
  const EquipTemplate* row = piece.GetTemplate();
  if (!row) return false;
  panel[Name]->text = CItem::GetColorNameDesc(piece.type);
  // Without a positive base attribute the piece has no rolled values to tell, and the template's
  // description stands in.
  panel[Text]->text =
      piece.baseattr.second > 0 ? piece.GetFirstDesc() : row->desc;  // the server gives pieces their power
  panel[Icon]->texture = row->icon;
  panel[Frame]->sprite = UIHelper::GetQualitySpriteName(row->quality);
  panel[Worn]->active = piece.IsEquiped();

  // One given button is enough to show the group, even if its own shown is false.
  panel[Buttons]->active = HasButtons();
  auto show = [&](int button, const std::optional<Button>& what) {
    // A button that was not given is hidden and keeps its old text and call; one with shown false
    // is hidden too, but filled.
    panel[button]->active = what && what->shown;
    if (!what) return;
    panel[button]->text = what->text;
    panel[button]->call = what->call;
  };
  // The button is known by its text alone, so callers have to build it from the same message key.
  // A forging left button moves to MiddleButton, and LeftButton is hidden.
  bool forges = left && left->text == GameMessage("TipsBtnName_Forge");  // stands alone in the middle
  show(LeftButton, forges ? std::nullopt : left);
  show(MiddleButton, forges ? left : std::nullopt);
  show(RightButton, right);
  show(RecastButton, recast);
  panel[EnhanceMark]->active = bShowEh && left && left->text == GameMessage("TipsBtnName_Wear");
  // bShowEh takes precedence: while it is set this mark stays off, even when the left button is
  // not the one that wears.
  panel[RefineMark]->active =
      bShowBaptize && !bShowEh && right && right->text == GameMessage("TipsBtnName_Refine");
  return true;
}

bool TipsSkillPanel::SetData(Ref panel) const {
  enum { Icon, NextLevel = 2, Name, Level, Text, NextText, Frame = 15 };
  if (!config) return false;
  auto descriptionAt = [&](int lv) { return Template::GetSpellDescription(config->desc, lv); };
  panel[Icon]->texture = config->iconPath;
  // The last digit of warriorid is the quality: 10'023 gives 3. For smaller ids the frame is left
  // alone.
  if (config->warriorid >= 10'000)
    panel[Frame]->sprite = UIHelper::GetQualitySpriteName(config->warriorid % 10);
  panel[Name]->text = Template::GetSpellDescription(config->name);
  bool levels = !isPet && !isPassivity;
  if (levels) panel[Level]->text = GameMessage("LevelDesc") + std::to_string(level);
  panel[NextLevel]->active = levels;
  panel[Text]->text = levels && level == 0 ? GameMessage("ui_skill_unactive") : descriptionAt(level);
  // The row count serves as the highest level: with 100 rows, level 99 still describes level 100,
  // while level 100 gets the text 12027.
  const int highest = int(Rows<WarriorUpgradeTemplate>().size());
  if (levels) panel[NextText]->text = level >= highest ? GetErrorString(12027) : descriptionAt(level + 1);
  else if (!isPet && level == 0)
    panel[NextText]->text =
        GameMessage("PassiveSkillFetterLevel", GameMessage("WarriorQuality" + std::to_string(quality)));
  return true;
}

bool TipsCreatureSpellPanel::SetData(Ref panel) const {
  enum { Name, Text, Cooldown };
  panel[Name]->text = spellName;
  panel[Text]->text = description;
  panel[Cooldown]->text = GameMessage("ui_skill_cooldown_time_format", cooldown);
  return true;
}

bool TipsInfoPanel::SetData(Ref panel) const {
  enum { Picture, Sprite, Name, Text, MoreText };
  auto* row = Find<TipsInfoTemplate>(entry);
  if (!row) return logerror("TipsInfoTemplate empty:" + std::to_string(entry)), false;
  panel[Picture]->texture = row->icon;
  panel[Picture]->active = !row->icon.empty();
  panel[Sprite]->sprite = row->sprite;
  panel[Sprite]->active = !row->sprite.empty();
  panel[Name]->text = row->name;
  panel[Text]->text = row->desc1;
  panel[MoreText]->text = row->desc2;
  return true;
}

bool TipsCommonPanel::SetData(Ref panel) const {
  // Each call adds a new label made from slot 0, and switches it on so that it shows even if its
  // model is off.
  Ref label = Instantiate(panel[0], panel);
  label->text = line;
  label->active = true;
  return true;
}
