// What members have earned for all: small boxes, opened one by one or all at once. What they hold fills the
// keys to a big box, and raises the level of all boxes.
#pragma once

#include <glm/vec3.hpp>

#include "network/wait.h"
#include "ui/window.h"

class CPanelClubGift : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  /// What was in them flies to where it is counted, one after the other.
  void Fly(const Items& held);

  void OnClickItemCliam();
  void OnClickOneKeyOpen();
  void OnClickClubBox();
  void OnCloseTipPanel();
  CALLS(CPanelClubGift, OnClickItemCliam, OnClickOneKeyOpen, OnClickClubBox, OnCloseTipPanel)

 private:
  void ShowBigBox();
  void ShowKeys();
  void FlyOne(const Item& item);

  std::optional<glm::vec3> from;  ///< where the last box lay that he has opened by itself
  double keys = 0;                ///< the share of the bar that shows, or to which it moves
  Wait opening;
};

inline CPanelClubGift g_PanelClubGift;
