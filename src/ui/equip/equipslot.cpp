#include "ui/equip/equipslot.h"

#include "data/constanttemplate.h"
#include "host/effects.h"
#include "host/scripthelp.h"
#include "logic/teamgembag.h"
#include "ui/lists.h"
#include "data/itemtables.h"
#include "data/uihelper.h"

namespace {

constexpr int kGrids = 4;
constexpr const char* kGemLight = "GemLight";

/// What loads late finds its place gone when the gems have changed meanwhile.
void ShowGemLight(Ref card, const GemSetEffect* effect) {
  Ref light = FindChild(card, kGemLight);
  const std::string id = effect ? std::to_string(effect->id) : "";
  if (light && light->tag == id) return;
  Destroy(light);
  if (!effect) return;
  light = NewObject(kGemLight, card);
  light->tag = id;
  ScriptHelp::Load(effect->path, ScriptHelp::AssetLoadPriority::Middle, [light](Ref asset) {
    if (asset && light) Effects::Play(asset, light);
  });
}

}  // namespace

void EquipSlotLook::ShowPicture(Ref icon, Ref border, Ref background, Id entry) {
  const ItemTemplate* item = Template::GetItemTemplate(entry);
  icon->texture = item ? item->icon : "";
  border->sprite = item ? UIHelper::GetQualitySpriteName(item->quality) : "";
  background->color = UIHelper::GetBackgroudSpriteColor(item ? item->quality : 0);
}

std::string EquipSlotLook::Plus(int level) { return level > 0 ? "+" + std::to_string(level) : ""; }

void EquipSlotLook::ShowAdvance(Ref badge, int level) {
  badge->active = level > 0;
  badge["Star"]->text = std::to_string(level);
}

void EquipSlotLook::ShowGems(Ref grid, Ref card, int slot) {
  const auto gems = g_TeamGemBag.GetGemPosInfo(slot);
  ShowGemLight(card, ConstantTemplate.GetCurGemLevelPath(g_TeamGemBag.GetMinLevelPos(slot)));
  std::vector<int> places;
  for (int place = 1; place <= kGrids; ++place) places.push_back(place);
  Fill(grid, places, [&](Ref cell, int place) {
    auto gem = gems.find(place);
    auto* item = gem == gems.end() ? nullptr : Find<ItemTemplate>(gem->second.type);
    cell->active = CTeamGemBag::IsGridOpen(slot, place);
    Ref icon = cell["GemIcon"];
    icon->active = item != nullptr;
    icon->texture = item ? item->icon : "";
  });
}

void EquipSlotLook::HideGems(Ref grid, Ref card) {
  ShowGemLight(card, nullptr);
  Fill(grid, std::vector<int>(), [](Ref, int) {});
}
