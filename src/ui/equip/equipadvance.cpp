// Advancing a slot: other pieces and stones are used up for its experience.
#include <algorithm>
#include <cmath>

#include "data/gamemessage.h"
#include "data/template/teamequipadvancetemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "host/client.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "network/msgteamequip.h"
#include "ui/bag/panelsmeltequiplist.h"
#include "ui/equip/equipslot.h"
#include "ui/equip/equiptipspanel.h"
#include "ui/lists.h"
#include "data/uihelper.h"

namespace {

enum PageControl {
  Below,
  Top,
  Card,
  Places,
  OneKey,
  LevelNow,
  AttributesNow,
  LevelNext,
  AttributesNext,
  Bar,
  Experience,
  TopCard,
  TopAttributes,
  Projected,
  OneKeyDot,
  Heroes = 16,
  TopHeroes,
  Hint,
  FirstSign,
  SecondSign
};
enum CardControl { Icon, Border, Badge };
enum PlaceControl { Empty, Filled, PlaceBorder, PlaceBackground };

constexpr int kSpent = 23103152;
constexpr double kSpendTime = 1;
/// Of one item no more are offered at a time.
constexpr std::int64_t kMostUnits = 100;

bool isOpenEquipHerpTips = true;  // who profits from a slot is pointed out once a session
const ClearedAtLogin herpTips([] { isOpenEquipHerpTips = true; });

using Row = TeamEquipAdvanceTemplate;
const Row* RowOf(int slot, std::int64_t level) { return FindBy<&Row::pos, &Row::lv>(slot, level); }

std::int64_t ExperienceOf(const Material& material) {
  if (auto* piece = Find<EquipTemplate>(material.entry)) return piece->exp;
  auto* item = Find<ItemTemplate>(material.entry);
  return item ? item->effect : 0;
}

/// All that can be spent: items first, one by one, then legendary pieces; the least valuable of each come
/// first.
std::vector<Material> AllMaterials() {
  auto quality = [](const Item& item) {
    auto* row = Find<ItemTemplate>(item.id);
    return row ? row->quality : 0;
  };
  Items items = g_bagMgr.GetEquipAdvanceProp();
  std::ranges::stable_sort(items, {}, quality);
  std::vector<const CTeamEquip*> pieces;
  for (const auto& [id, piece] : g_TeamEquipBag.GetBagItems())
    if (piece.GetQuality() == EquipQuality::Legend) pieces.push_back(&piece);
  std::ranges::stable_sort(pieces, {}, &CTeamEquip::GetLevel);

  std::vector<Material> all;
  for (const Item& item : items)
    all.insert(all.end(), std::size_t(std::clamp<std::int64_t>(item.count, 0, kMostUnits)), {item.id});
  for (const CTeamEquip* piece : pieces) all.push_back({piece->type, piece->id});
  return all;
}

void AddLine(std::string& text, const std::string& line) { text += (text.empty() ? "" : "\n") + line; }

void ShowPiece(Ref card, const CTeamEquip& piece) {
  EquipSlotLook::ShowPicture(card[Icon], card[Border], {}, piece.type);
  EquipSlotLook::ShowAdvance(card[Badge], piece.GetAdvanceLv());
}

/// The heroes of the first team who profit from what the slot gives, once for each attribute that is theirs.
Warriors Profiting(int slot, const Row& row) {
  Warriors heroes;
  for (const WarriorPtr& hero : g_Hero.GetTeamSortWarriors(1)) {
    auto* card = Find<WarriorCardTemplate>(hero->GetTypeID());
    if (!card || slot == 1) continue;
    const int own =
        card->attrType >= 1 && card->attrType <= 4 ? PropertyType::HpPercentUp + card->attrType : 0;
    std::ptrdiff_t times = 1;
    if (slot >= 3 && slot <= 6)
      times = own ? std::ranges::count(row.attr, own, &std::pair<int, double>::first) : 0;
    if (slot == 8) times = card->attack_type == 1;
    if (slot == 9) times = card->attack_type == 0;
    heroes.insert(heroes.end(), std::size_t(times), hero);
  }
  return heroes;
}

}  // namespace

void CEquipTipsPanel::ShowAdvancePage() {
  const CTeamEquip& piece = *Piece();
  Ref page = GetAdvancePage();
  const int level = piece.GetAdvanceLv();
  const Row *now = RowOf(curPos, level), *next = RowOf(curPos, level + 1LL);
  page[Below]->active = next != nullptr;
  page[Top]->active = !next;
  DropMissing();
  if (busy) ShowExperience();  // the materials are just being used up
  else ShowMaterials();

  const Row& shown = now ? *now : next ? *next : *FindAll<&Row::pos>(curPos).back();
  ShowHeroes(page[next ? Heroes : TopHeroes], Profiting(curPos, shown), next != nullptr);
  ShowPiece(page[next ? Card : TopCard], piece);
  page[OneKeyDot]->active = next && g_TeamEquipBag.IsPosCanAdvanced(curPos);

  const Property all = piece.GetProperty();
  std::string before, after, top;
  for (auto [type, value] : shown.attr) AddLine(top, Property::GetColonDes(type, value));
  for (std::size_t i = 0; next && i < next->attr.size(); ++i) {
    const auto [type, value] = next->attr[i];
    const double gain = value - (now && i < now->attr.size() ? now->attr[i].second : 0);
    AddLine(before, all.GetColonDes(type));
    AddLine(after, Property::GetColonDes(type, all.GetValue(type) + gain));
    for (int control : {FirstSign, SecondSign}) page[control]->sprite = UIHelper::GetAttributePicture(type);
  }
  page[TopAttributes]->text = top;
  page[LevelNow]->text = std::to_string(level);
  page[LevelNext]->text = std::to_string(level + 1);
  page[AttributesNow]->text = before;
  page[AttributesNext]->text = after;
}

void CEquipTipsPanel::ShowHeroes(Ref grid, const Warriors& heroes, bool canRise) {
  Fill(grid, heroes, [](Ref cell, const WarriorPtr& hero) {
    cell["Icon"]->texture = CHero::GetIconById(hero->GetID());
    cell["QualityBorder"]->sprite = UIHelper::GetQualityBorderSpriteName(hero->GetQuality());
  });
  Ref hint = GetAdvancePage()[Hint];
  hint->active = !heroes.empty();
  if (!heroes.empty() && canRise && std::exchange(isOpenEquipHerpTips, false)) hint->PlayTweens();
}

/// What has been chosen stays, as long as the player has it.
void CEquipTipsPanel::DropMissing() {
  std::vector<Material> free = AllMaterials();
  for (auto& material : materials) {
    if (!material) continue;
    auto same = std::ranges::find(free, *material);
    if (same == free.end()) material.reset();
    else free.erase(same);
  }
}

void CEquipTipsPanel::ShowMaterials() {
  Ref page = GetAdvancePage();
  for (int i = 0; i < std::ssize(materials); ++i) {
    const auto& material = materials[std::size_t(i)];
    Ref place = page[Places][i];
    for (int control : {Filled, PlaceBorder, PlaceBackground}) place[control]->active = material.has_value();
    place[Empty]->active = !material;
    place->call = Format(
        material ? "CEquipTipsPanel:CancelMaterial(%d)" : "CEquipTipsPanel:OpenEquipSelectPanel(%d)", i + 1);
    if (!material) continue;
    EquipSlotLook::ShowPicture(place[Filled], place[PlaceBorder], place[PlaceBackground], material->entry);
  }
  ShowExperience();
}

/// The slot's, with what the chosen materials will bring.
void CEquipTipsPanel::ShowExperience() {
  Ref page = GetAdvancePage();
  std::int64_t gain = 0;
  for (const auto& material : materials) gain += material ? ExperienceOf(*material) : 0;
  const int level = g_Hero.GetAdvanceLv(curPos);
  const Row *now = RowOf(curPos, level), *next = RowOf(curPos, level + 1LL);
  if (!next) return;
  const std::int64_t begin = now ? now->exp : 0, needed = next->exp - begin;
  const std::int64_t held = g_Hero.GetEquipAdvanceExp(curPos) - begin;
  if (needed <= 0) return;
  page[Bar]->value = Share(held, needed);
  page[Projected]->value = Share(held + gain, needed);
  page[Experience]->text = GameMessage("EquipAdvance_ExpLabel", held + gain, needed);
}

std::vector<Material> CEquipTipsPanel::FreeMaterials() const {
  std::vector<Material> free = AllMaterials();
  for (const auto& used : materials)
    if (auto same = used ? std::ranges::find(free, *used) : free.end(); same != free.end()) free.erase(same);
  return free;
}

void CEquipTipsPanel::OneClickAdvanceUp() {
  if (!m_wnd || busy) return;
  const std::vector<Material> all = AllMaterials();
  if (all.empty()) return Tell("EquipAdvance_LessMaterial");
  materials = {};
  std::copy_n(all.begin(), std::min(all.size(), materials.size()), materials.begin());
  ShowMaterials();
}

void CEquipTipsPanel::OpenEquipSelectPanel(int place) {
  if (!m_wnd || busy) return;
  if (FreeMaterials().empty()) return Tell("EquipAdvance_LessMaterial");
  g_SmeltequipListPanel.Open(
      "SmeltEquipSelectTop", [this] { return FreeMaterials(); },
      [this, place](const Material& chosen) { SetSingleAdvanceEquip(place, chosen); });
}

void CEquipTipsPanel::SetSingleAdvanceEquip(int place, std::optional<Material> material) {
  if (!m_wnd || place < 1 || place > std::ssize(materials)) return;
  materials[std::size_t(place) - 1] = material;
  ShowMaterials();
}

void CEquipTipsPanel::CancelMaterial(int place) {
  if (!busy) SetSingleAdvanceEquip(place, {});
}

void CEquipTipsPanel::OnAdvanceUp() {
  if (busy) return;
  ONCE(advancing);
  const CTeamEquip* piece = Piece();
  if (!m_wnd || !piece) return;
  std::vector<Id> pieces, items;
  for (const auto& material : materials)
    if (material) material->piece ? pieces.push_back(material->piece) : items.push_back(material->entry);
  if (pieces.empty() && items.empty()) return Tell("EquipAdvance_NoMaterial");

  g_MsgTeamEquip.SendEquipAdvanceMsg(pieces, items, piece->id);
  busy.Hold();  // whether it has been answered by then or not
  LockTabs();
  for (int i = 0; i < std::ssize(materials); ++i)
    if (materials[std::size_t(i)]) UIEffect::PlayAt(kSpent, GetAdvancePage()[Places][i]);
  materials = {};
  ScriptHelp::StartCoroutine(m_wnd, {kSpendTime, [this] {
                                       busy.End();
                                       Draw();
                                     }});
}
