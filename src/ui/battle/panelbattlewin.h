// What a victory has brought. Closing it leads back to the idle fight.
#pragma once

#include "ui/window.h"

class CBattleWinPanel : public Window {
 public:
  /// What it shows besides the rewards depends on the kind of fight.
  enum class ShowType {
    Normal = 1, Daily, Arena, WorldBoss, Plunder, Expedition, PkMatch, MagicSchool,
    ClubWar, Trial, ClubWarBoss, SecretArea
  };
  /// `result` as the server tells it, or as the kind of fight needs it.
  void OpenWithData(Json result, ShowType type = ShowType::Normal);
  void OnClose() override;

 private:
  JsonValue data;
  ShowType showType = ShowType::Normal;
};

inline CBattleWinPanel g_BattleWinPanel;
