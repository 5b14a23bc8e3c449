#include "ui/equip/equipchangepanel.h"

#include <algorithm>

#include "data/gamemessage.h"
#include "logic/item/item.h"
#include "logic/teamequipbag.h"
#include "network/msgteamequip.h"
#include "ui/equip/equipslot.h"
#include "ui/lists.h"

namespace {

enum Control { Worn, Candidates };
enum PieceControl {
  Background,
  Icon,
  Border,
  Level,
  Enhancement,
  Name,
  Score,
  BaseAttribute,
  Appended,
  Up,
  Down,
  Wear
};

const Color kAllowed{1}, kForbidden{1, 0, 0, 1};

void ShowPiece(Ref row, const CTeamEquip& piece) {
  EquipSlotLook::ShowPicture(row[Icon], row[Border], row[Background], piece.type);
  row[Level]->text = "Lv." + std::to_string(piece.GetLevel());
  row[Name]->text = CItem::GetColorNameDesc(piece.type);
  row[Score]->text = GameMessage("EquipScore", piece.GetBasePower());
  row[BaseAttribute]->text = piece.GetBasePropertyDes();
  row[Appended]->text = piece.GetAppendOriginalDes();
}

/// What he may wear first, the strongest of it at the top.
std::vector<CTeamEquip> CandidatesFor(int slot) {
  std::vector<std::pair<std::pair<bool, double>, const CTeamEquip*>> ranked;
  for (const CTeamEquip* piece : g_TeamEquipBag.GetEquipsByPos(slot))
    ranked.push_back({{piece->CanEquip(), piece->GetBasePower()}, piece});
  std::ranges::stable_sort(ranked, std::greater{}, [](const auto& one) { return one.first; });
  std::vector<CTeamEquip> pieces;
  for (const auto& [rank, piece] : ranked) pieces.push_back(*piece);
  return pieces;
}

}  // namespace

void CEquipChangePanel::OpenPanel(int slot, std::optional<Id> current) {
  if (!current) return;
  curType = slot;
  UIUtility::ShowPanel("EquipTipsChangePanel");
}

void CEquipChangePanel::OnOpen(Ref) { ScrollTo(m_wnd[Candidates], 0); }

void CEquipChangePanel::Draw() {
  const CTeamEquip* worn = g_TeamEquipBag.GetEquipItem(curType);
  m_wnd[Worn]->active = worn != nullptr;
  if (worn) ShowPiece(m_wnd[Worn], *worn);

  const std::optional<double> now = worn ? std::optional(worn->GetBasePower()) : std::nullopt;
  Fill(m_wnd[Candidates], CandidatesFor(curType), [now](Ref row, const CTeamEquip& piece) {
    ShowPiece(row, piece);
    row[Enhancement]->text = EquipSlotLook::Plus(piece.GetEnhanceLv());
    row[Up]->active = now && piece.GetBasePower() > *now;
    row[Down]->active = now && piece.GetBasePower() < *now;
    row[Wear]->text = GameMessage(now ? "ExchangeEquip" : "WearEquip");
    row[Wear]->color = piece.CanEquip() ? kAllowed : kForbidden;
    row[Wear]->call = "CEquipChangePanel:OnExChangeEquip(" + std::to_string(piece.id) + ")";
  });
}

void CEquipChangePanel::OnExChangeEquip(Id id) {
  ONCE(wearing);
  const CTeamEquip* piece = g_TeamEquipBag.GetBagItem(id);
  if (!m_wnd || !piece) return;
  if (!piece->CanEquip()) return Tell("TeamEquip_LevelLess");
  g_MsgTeamEquip.SendEquipMsg(id).Then(m_wnd, [this] { OnClickClose(); });
}
