#include "ui/battle/panelbattlelost.h"

#include "battle/road.h"

void CBattleLostPanel::Open(std::optional<int> newScore) {
  score = newScore;
  UIUtility::ShowPanel("BattleLostPanel");
}

void CBattleLostPanel::OnClose() { Road::OnLost(std::exchange(hyperlink, {})); }
