// What a victory has brought. Closing it leads back to the idle fight.
#pragma once

#include <string>

#include "ui/window.h"

struct ItemTemplate;
struct StageVipTemplate;

class CBattleWinPanel : public Window {
 public:
  /// What it shows besides the rewards depends on the kind of fight.
  enum class ShowType {
    Normal = 1, Daily, Arena, WorldBoss, Plunder, Expedition, PkMatch, MagicSchool,
    ClubWar, Trial, ClubWarBoss, SecretArea
  };
  /// `result` as the server tells it, or as the kind of fight needs it. `stageGift` is the kind of gift
  /// that this stage brings nearer, which the player sees before he can leave.
  void OpenWithData(Json result, ShowType type = ShowType::Normal, int stageGift = 0);

  void OnOpen(Ref) override { OnRefresh(); }
  void OnRefresh() override;
  void OnClose() override;
  void OnClickClose() override;

  void CloseFunction();
  void OnClickOpenBox();
  /// The reward of a daily stage comes up.
  void OnClaimBack();
  CALLS(CBattleWinPanel, CloseFunction, OnClickOpenBox, OnClaimBack)

 private:
  void Show(std::initializer_list<int> panels, bool isVictory = true);
  void ShowLine(std::string text);
  void ShowResource(std::string text);
  void ShowPkMatch();
  void ShowExpedition();
  void ShowDaily();
  int ChooseDaily(const StageVipTemplate& stage) const;

  JsonValue data;
  ShowType showType = ShowType::Normal;
  int stageGift = 0;  ///< about to open

  /// What a daily stage offers: the further the player is, the more of it he gets.
  struct DailyOption {
    int number;
    double multiple;
    std::string title;
    bool isOpen;
  };
  const ItemTemplate* itemConfig = nullptr;
  std::int64_t itemCount = 0;  ///< that he gets
};

inline CBattleWinPanel g_BattleWinPanel;
