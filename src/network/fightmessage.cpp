#include "network/fightmessage.h"

#include "battle/road.h"

Request& FightMessage::BeginEnd(int action) {
  asked = action;
  return Begin(action);
}

void FightMessage::OnRefused(int action) {
  if (action == asked) Road::OnLost();
}
