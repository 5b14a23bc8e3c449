// The main character's equipment: what is found, worn and taken off.
#include "data/template/equiptemplate.h"
#include "demo/player.h"
#include "host/scripthelp.h"

namespace Demo {

namespace {

constexpr int TEAMEQUIP = 134;

struct Piece {
  Id id = 0, type = 0;
  int iswear = 0;
  std::pair<int, double> baseattr;
  std::vector<std::pair<int, double>> attachattr;
};

struct Equipment {
  std::map<Id, Piece> pieces;
  Id last = 500;
};
Kept<Equipment> equipment("equipment");

void Tell(const Piece& piece) { Send(TEAMEQUIP, 8, {{"TeamEquipDetail", ToJson(piece)}}); }

/// What a slot gives first: life, attack or defence in turn.
constexpr int kFirst[] = {5, 6, 8, 5, 7, 8, 5, 6, 7};

void TakeIn(Id type, std::int64_t count) {
  const EquipTemplate* row = Find<EquipTemplate>(type);
  while (row && count-- > 0) {
    Piece& piece = equipment->pieces[++equipment->last];
    double worth = row->lv * (1 + 0.35 * row->quality) * double(ScriptHelp::RangeInt(90, 110)) / 100;
    int first = kFirst[(row->pos - 1) % 9];
    piece = {equipment->last, type, 0, {first, std::round(worth * (first == 5 ? 12 : 2))}, {}};
    for (int more = 1; more < row->quality; ++more)
      piece.attachattr.emplace_back(8 + more, std::round(worth / 2));
    Tell(piece);
  }
}

const Takes takesPieces([](Id item) { return Find<EquipTemplate>(item) != nullptr; }, TakeIn);

const AtLogin tellPieces([] {
  boost::json::array list;
  for (auto& [id, piece] : equipment->pieces) list.push_back(ToJson(piece));
  Send(TEAMEQUIP, 9, {{"TeamEquipInfo", list}});
});

int SlotOf(const Piece& piece) {
  auto* row = Find<EquipTemplate>(piece.type);
  return row ? row->pos : 0;
}

/// Puts a piece on in place of the one before, which is returned; 0 for none.
Id Wear(Piece& worn) {
  Id before = 0;
  for (auto& [id, piece] : equipment->pieces)
    if (piece.iswear && SlotOf(piece) == SlotOf(worn)) piece.iswear = 0, before = id;
  worn.iswear = 1;
  return before;
}

const Answers wear(TEAMEQUIP, 1, [](Json ask) {
  auto piece = equipment->pieces.find(ask["id"].Int());
  if (piece == equipment->pieces.end()) return Refuse(ask);
  if (Id before = Wear(piece->second)) Tell(equipment->pieces[before]);
  Tell(piece->second);
  Reply(ask);
});

const Answers quickWear(TEAMEQUIP, 20, [](Json ask) {
  boost::json::array off, on;
  for (Id id : ask["id"].As<std::vector<Id>>()) {
    auto piece = equipment->pieces.find(id);
    if (piece == equipment->pieces.end()) continue;
    if (Id before = Wear(piece->second)) off.push_back(before);
    on.push_back(id);
  }
  Send(TEAMEQUIP, 21, {{"OldTeamEquip", off}, {"NewTeamEquip", on}});
});

}  // namespace

}  // namespace Demo
