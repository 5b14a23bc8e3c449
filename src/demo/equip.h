// The equipment of the player of ./play.
#pragma once

#include <map>

#include "demo/server.h"
#include "network/msgteamequip.h"

namespace Demo {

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
extern Kept<Equipment> equipment;

int SlotOf(const Piece& piece);
/// A piece for the player's level, of any quality between these; 0 where there is none.
Id AnyPiece(int lowest, int highest);
Piece MakePiece(Id type);  ///< with attributes as they fall
void AddPiece(Piece piece);
std::int64_t RoomForPieces();  ///< in his bag
void GainSmeltingPoints(std::int64_t points);
int SlotsEnhancedTo(int level);
int SlotsAdvancedTo(int level);
int GemsWorn();

}  // namespace Demo
