/*
 * Holds the places for equipment to be smelted and sends their contents to the server. RecycleData
 * keeps piece ids, 0 for an empty place, and each use looks the piece up in the bag again, because
 * it may be gone. Places are filled by ChooseWeakest or by hand through OpenPicker; OnClickRecycle
 * gathers them and Smelt sends them after the effect. The wait smelting locks the places
 * meanwhile. Rewards are shown here only while this window is open or the decompose panel awaits
 * them.
 */
#include "ui/smelt/panelrecycle.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/rewards.h"
#include "logic/teamequipbag.h"
#include "network/msgteamequip.h"
#include "ui/bag/panelsmeltequiplist.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/smelt/paneldecompose.h"
#include "ui/smelt/panelforge.h"
#include "ui/tips/panelrewardtips.h"

namespace {

const Destination kSmelt("Smelt", {FromLevel(ConstantTemplate.SmeltOpenLv)}, "SmeltPanel");

/// While the player smelts they float by, so that he can go on.
const RewardKeeper kSmelted([](const Items& rewards) {
  // Rewards that come at another time are declined and not shown here.
  if (!g_BagEquipRecyclePanel && !g_DecomposePanel.IsAwaited()) return false;
  g_DecomposePanel.EndDecompose();
  g_PanelRewardTips.ShowSinglePieces(rewards);
  return true;
});

enum Control { SmeltValue, Places };
constexpr int kSmeltEffect = 23103147;

/// All that nobody wears, the lowest quality first, and of these the lowest level.
std::vector<const CTeamEquip*> WeakestFirst() {
  // These point into the bag, so the list is only good until the bag changes; callers use it at
  // once and keep ids.
  std::vector<const CTeamEquip*> pieces;
  for (const auto& [id, piece] : g_TeamEquipBag.GetBagItems()) pieces.push_back(&piece);
  // The pair compares quality first and level second. Equal pieces keep their order in the bag.
  std::ranges::stable_sort(
      pieces, {}, [](const CTeamEquip* piece) { return std::pair(piece->GetQuality(), piece->GetLevel()); });
  return pieces;
}

}  // namespace

void CBagEquipRecyclePanel::ChooseWeakest() {
  const auto pieces = WeakestFirst();
  // Replaces what was chosen before. With 3 pieces in the bag the first 3 places are filled and
  // the others set to 0.
  for (std::size_t i = 0; i < RecycleData.size(); ++i) RecycleData[i] = i < pieces.size() ? pieces[i]->id : 0;
}

void CBagEquipRecyclePanel::Draw() {
  // Clears the places whose piece has left the bag, for instance after smelting, before they are
  // drawn.
  for (Id& piece : RecycleData)
    if (!g_TeamEquipBag.GetBagItem(piece)) piece = 0;
  // Places count from 1, as in the call that each card carries, while RecycleData counts from 0.
  Fill(m_wnd[Places], std::views::iota(1, int(RecycleData.size()) + 1), [this](Ref card, int place) {
    card->call = Format("CBagEquipRecyclePanel:OnClickRecycleItem(%d)", place);
    const CTeamEquip* piece = g_TeamEquipBag.GetBagItem(RecycleData[place - 1]);
    if (piece) ItemCard::SetEquip(card, *piece);
    else ItemCard::SetEmpty(card);
  });
  m_wnd[SmeltValue]->text = GameMessage("SmeltLabelTips", g_Hero.SmeltingValue);
}

void CBagEquipRecyclePanel::OnClose() {
  RecycleData = {};
  // With the window closed and this wait ended, rewards that come later are no longer shown as
  // smelted ones.
  g_DecomposePanel.EndDecompose();
}

void CBagEquipRecyclePanel::OnClickRecycleItem(int place) {
  // During smelting the places stay as they are.
  if (!m_wnd || smelting || place < 1 || place > std::ssize(RecycleData)) return;
  if (!RecycleData[place - 1]) return OpenPicker(place);
  RecycleData[place - 1] = 0;
  Draw();
}

/// An empty place takes one of the pieces that lie in none.
void CBagEquipRecyclePanel::OpenPicker(int place) {
  // Reads RecycleData when it is called, so the list leaves out what lies in a place at that
  // moment.
  auto free = [this] {
    std::vector<Material> pieces;
    for (const CTeamEquip* piece : WeakestFirst())
      if (std::ranges::find(RecycleData, piece->id) == RecycleData.end())
        pieces.push_back({piece->type, piece->id});
    return pieces;
  };
  g_SmeltequipListPanel.Open("SmeltEquipSelectTop", free, [this, place](const Material& chosen) {
    // The choice may come late: by then the window can be closed, smelting begun or the place
    // filled, and then it is dropped.
    if (!m_wnd || smelting || RecycleData[place - 1]) return;
    RecycleData[place - 1] = chosen.piece;
    Draw();
  });
}

void CBagEquipRecyclePanel::OnClickRecycle() {
  ONCE(smelting);
  std::vector<Id> pieces;
  bool isPrecious = false;
  for (Id id : RecycleData) {
    const CTeamEquip* piece = g_TeamEquipBag.GetBagItem(id);
    if (!piece) continue;
    pieces.push_back(id);
    // One piece above Epic is enough to make the whole lot wait for his consent.
    isPrecious |= piece->GetQuality() > EquipQuality::Epic;
  }
  if (pieces.empty()) return Tell("DontHaveEquipToRecycle");
  if (!isPrecious) return Smelt(pieces);
  AskInDialog(
      GameMessage("EquipRecycle_Re_QualityCheck"), [=, this] { Smelt(pieces); },
      MessageBoxButtonTypes::OKCancel);
}

/// The fire burns first. Closing the window puts it out.
void CBagEquipRecyclePanel::Smelt(std::vector<Id> pieces) {
  UIEffect::PlayAt(kSmeltEffect, m_wnd);
  auto ask = smelting.Later([this, pieces = std::move(pieces)]() mutable {
    // One may have been put on meanwhile.
    std::erase_if(pieces, [](Id piece) { return !g_TeamEquipBag.GetBagItem(piece); });
    // If no piece is left nothing is sent. After success the places are filled with the next
    // weakest pieces, so he can smelt again at once.
    if (!pieces.empty()) g_MsgTeamEquip.SendDecomposeMsg(pieces).Then(m_wnd, [this] { ChooseWeakest(); });
  });
  ScriptHelp::StartCoroutine(m_wnd, {ConstantTemplate.MERCENARY_RECEff_Time, std::move(ask)});
}

void CBagEquipRecyclePanel::OnClickSomeSmelt() { UIUtility::ShowPanel("DecomposePanel"); }

void CBagEquipRecyclePanel::OnClickForge() { g_ForgePanel.OpenPanel(); }
