// The map of the lords. While the player's team marches, his main character walks there to the lord.
#pragma once

#include "ui/window.h"

struct LordInfo;

class CPanelLord : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override;
  void Update(double) override;

  void OnClickLord();
  CALLS(CPanelLord, OnClickLord)

 private:
  /// From where the main character stands to the lord; nothing while he has nowhere to go.
  glm::vec2 Way() const;
};

inline CPanelLord g_PanelLord;

/// A lord's model, which stays while he does; a boss may have a light about him.
void ShowLord(Ref box, const LordInfo& lord, bool withLight = false);
