// The main character's wings. He feeds them with feathers, whole stacks at a time, and what they add grows
// with the level that all kinds share.
#include <array>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/itemtemplate.h"
#include "data/template/wingbufftemplate.h"
#include "data/template/winglvtemplate.h"
#include "data/uihelper.h"
#include "logic/bagmgr.h"
#include "logic/wingmgr.h"
#include "network/msgwing.h"
#include "network/wait.h"
#include "ui/bag/panelsmeltequiplist.h"
#include "ui/itemcard.h"
#include "ui/levelup/panelfightinc.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/models.h"
#include "ui/stepup.h"
#include "ui/window.h"
#include "ui/wing/panelwinglist.h"

class CPanelWing : public Window {
 public:
  static constexpr int kPlaces = 4;

  void OnOpen(Ref) override { materials = {}; }
  void Draw() override;

  /// Puts all that the bag holds of a material into a place, from 1.
  void AddMaterial(int place, Id material);

  void OnClickMaterial(int place);
  void OnClickOneKey();
  void OnClickRefine();
  void OnClickChange();
  void OnClickOpenBuff();
  CALLS(CPanelWing, AddMaterial, OnClickMaterial, OnClickOneKey, OnClickRefine, OnClickChange,
        OnClickOpenBuff)

 private:
  void DrawWings();
  void DrawLevel();
  void DrawMaterials();
  void DrawExp();
  void DrawBuff();
  using Materials = std::array<Id, kPlaces>;  ///< 0 for an empty place
  void ShowFed(const Materials& fed, std::int64_t exp);
  Items Chosen() const;  ///< what lies in the places and in the bag

  Materials materials{};
  Wait refining;
};

CPanelWing g_PanelWing;

namespace {

const Destination kWay("Wing", {FromLevel(ConstantTemplate.WingLimit)}, "WingPanel");

enum Control {
  Box,
  Name,
  Levels,
  ExpBar,
  ExpAhead,
  Exp,
  FirstPlace,
  Special = FirstPlace + CPanelWing::kPlaces,
  BuffLevel,
  BuffName,
  Buff,
  BuffText,
  BuffTitle,
  BuffTitleLevel,
  Vitality,
  Head
};
enum RowControl { Sign, Text };
constexpr int kFedEffect = 23103152;

int HighestLevel() { return int(Rows<WingLvTemplate>().size()); }
bool IsTop() { return CWingMgr::IsMaxLevel(g_WingMgr.GetWingLv()); }

std::int64_t ExpOf(const Items& materials) {
  std::int64_t exp = 0;
  for (const Item& material : materials)
    if (auto* row = Find<ItemTemplate>(material.id)) exp += row->effect * material.count;
  return exp;
}

}  // namespace

void CPanelWing::Draw() {
  DrawWings();
  DrawLevel();
  DrawMaterials();
  DrawBuff();
}

void CPanelWing::DrawWings() {
  const int kind = g_WingMgr.m_wingID;
  const WingTemplate* wings = CWingMgr::GetWingData(kind, g_WingMgr.GetWingStar(kind));
  m_wnd[Name]->text = wings ? wings->Name : "";
  if (wings) ShowModel(m_wnd[Box], *wings);
  else ClearModel(m_wnd[Box]);
  Fill(m_wnd[Special], g_WingMgr.GetSpecialAttributes(), [](Ref row, std::pair<int, double> attribute) {
    row[Sign]->sprite = UIHelper::GetAttributePicture(attribute.first);
    row[Text]->text = Property::GetColonDes(attribute.first, attribute.second);
  });
}

void CPanelWing::DrawLevel() {
  const int level = std::min(g_WingMgr.GetWingLv(), HighestLevel());
  auto* now = FindBy<&WingLvTemplate::Lever>(level);
  auto* next = FindBy<&WingLvTemplate::Lever>(level + 1);
  StepUp step{GameMessage("Wing_NowLv_Text", level, HighestLevel()),
              GameMessage(IsTop() ? "Wing_MaxLv_Text" : "Wing_NextLv_Text"),
              {}};
  for (std::size_t i = 0; now && i < now->Attr.size(); ++i) {
    auto [type, value] = now->Attr[i];
    auto [nextType, nextValue] = next && i < next->Attr.size() ? next->Attr[i] : now->Attr[i];
    step.lines.push_back(
        {type, Property::GetColonDes(type, value), Property::GetColonDes(nextType, nextValue)});
  }
  Show(m_wnd[Levels], step);
}

/// The bar shows what the wings have, and behind it how far the chosen materials would take them.
void CPanelWing::DrawExp() {
  auto* row = FindBy<&WingLvTemplate::Lever>(IsTop() ? HighestLevel() - 1 : g_WingMgr.GetWingLv());
  if (!row) return;
  const std::int64_t had = IsTop() ? row->Exp : g_WingMgr.m_wingExp;
  const std::int64_t exp = IsTop() ? had : had + ExpOf(Chosen());
  const int whole = std::max(row->Exp, 1);
  m_wnd[ExpBar]->value = Share(had, whole);
  m_wnd[ExpAhead]->value = Share(exp, whole);
  m_wnd[Exp]->text = GameMessage("Wing_Exp_Text", exp, row->Exp);
}

void CPanelWing::DrawMaterials() {
  for (int i = 0; i < kPlaces; ++i) {
    Id& material = materials[std::size_t(i)];
    const std::int64_t count = g_bagMgr.GetItemCount(material);
    if (count <= 0 && !refining) material = 0;
    if (material) ItemCard::SetData(m_wnd[FirstPlace + i], material, count);
    else ItemCard::SetEmpty(m_wnd[FirstPlace + i]);
  }
  DrawExp();
}

void CPanelWing::DrawBuff() {
  const int level = g_WingMgr.m_wingBuffLv;
  auto* buff = Find<WingBuffTemplate>(level);
  if (!buff) return;
  m_wnd[BuffLevel]->text = "Lv." + std::to_string(level);
  m_wnd[BuffName]->text = m_wnd[BuffTitle]->text = buff->Name;
  m_wnd[BuffTitleLevel]->text = "LV." + std::to_string(level);
  m_wnd[BuffText]->text = buff->Des;
  m_wnd[Vitality]->text = GameMessage("Wing_Vitality_Text2", g_WingMgr.vitality, buff->limit);
}

Items CPanelWing::Chosen() const {
  Items chosen;
  for (Id material : materials)
    if (const std::int64_t count = g_bagMgr.GetItemCount(material); material && count > 0)
      chosen.push_back({material, count, 0});
  return chosen;
}

void CPanelWing::AddMaterial(int place, Id material) {
  if (!m_wnd || place < 1 || place > kPlaces || g_bagMgr.GetItemCount(material) <= 0) return;
  std::ranges::replace(materials, material, 0);
  materials[std::size_t(place - 1)] = material;
  DrawMaterials();
}

void CPanelWing::OnClickMaterial(int place) {
  if (!m_wnd || place < 1 || place > kPlaces) return;
  if (IsTop()) return Tell("Wing_MaxLv_Text");
  if (Id& material = materials[std::size_t(place - 1)]) {
    material = 0;
    return DrawMaterials();
  }
  auto candidates = [this] {
    std::vector<Material> free;
    for (const Item& item : g_bagMgr.GetWingMaterial({materials.begin(), materials.end()}))
      free.push_back({item.id, 0, item.count});
    return free;
  };
  if (candidates().empty()) return Tell("Wing_Material_Empty");
  g_SmeltequipListPanel.Open("Wing_Material_Select_Text", candidates,
                             [this, place](const Material& chosen) { AddMaterial(place, chosen.entry); });
}

void CPanelWing::OnClickOneKey() {
  if (!m_wnd) return;
  if (IsTop()) return Tell("Wing_MaxLv_Text");
  if (g_bagMgr.GetWingMaterial().empty()) return Tell("Wing_Material_Empty");
  const Items best = g_bagMgr.GetWingMaterialWithoutFragment();
  if (best.empty()) return Tell("Wing_Material_HandMade");
  materials = {};
  for (std::size_t i = 0; i < std::min(best.size(), materials.size()); ++i) materials[i] = best[i].id;
  DrawMaterials();
}

void CPanelWing::OnClickRefine() {
  ONCE(refining);
  if (!m_wnd) return;
  if (IsTop()) return Tell("Wing_MaxLv_Text");
  const Items chosen = Chosen();
  if (chosen.empty()) return Tell("Wing_Material_NoEnough");
  TellPowerChange(g_MsgWing.RequestWingUpgrade(chosen))
      .Then(m_wnd, [this, fed = materials, exp = ExpOf(chosen)] { ShowFed(fed, exp); });
}

/// The bag may have lost the materials before the answer comes, and with them the places.
void CPanelWing::ShowFed(const Materials& fed, std::int64_t exp) {
  Tell("Wing_LvUp_Success", exp);
  for (int i = 0; i < kPlaces; ++i)
    if (fed[std::size_t(i)]) UIEffect::PlayAt(kFedEffect, m_wnd[FirstPlace + i]);
  materials = {};
}

void CPanelWing::OnClickChange() { g_PanelWingList.OpenPanel(g_WingMgr.m_wingID); }

/// It takes the place of the wings, until it is tapped.
void CPanelWing::OnClickOpenBuff() {
  m_wnd[Head]->active = m_wnd[Buff]->active;
  m_wnd[Buff]->active = !m_wnd[Buff]->active;
}
