#include "ui/battle/panelbattlelost.h"

#include "battle/road.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"

void CBattleLostPanel::Open(std::string newLine) {
  line = std::move(newLine);
  UIUtility::ShowPanel("BattleLostPanel");
}

void CBattleLostPanel::Draw() {
  Ref label = m_wnd["LabelPk"];
  label->text = line;
  label->active = !line.empty();
}

void CBattleLostPanel::OnHyperLink(std::string name) {
  if (!IsWayFree(name, true)) return;
  way = std::move(name);
  PanelLogic::OnClickClose(m_wnd);
}

void CBattleLostPanel::OnClose() {
  line.clear();
  if (way.empty()) return Road::OnLost();
  Road::OnLost([way = std::exchange(way, "")] { GoTo(way, CPanelMain::OPTION); });
}
