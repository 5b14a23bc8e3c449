#include "ui/rune/runelook.h"

void ShowRune(Ref icon, Ref name, Ref level, const CHeroRune* rune) {
  icon->active = name->active = rune != nullptr;
  level->active = rune && rune->enhanceLv > 0;
  if (!rune) return;
  icon->texture = rune->GetTemplate()->icon;
  name->text = rune->GetColorName();
  level->text = "+" + std::to_string(rune->enhanceLv);
}
