// The talk of the club war: its last lines, faces, and the switch of the barrage over the map.
#pragma once

#include "logic/clubwar.h"
#include "ui/window.h"

class CPanelClubWarChat : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnOpenEmotion();
  void OnCloseEmotion();
  void OnClickEmotion();
  void OnClickBarrage();
  void OnClickSend();
  CALLS(CPanelClubWarChat, OnOpenEmotion, OnCloseEmotion, OnClickEmotion, OnClickBarrage, OnClickSend)
};

inline CPanelClubWarChat g_PanelClubWarChat;

/// Who says what, as everybody reads it.
std::string TextOf(const ClubWarMessage& line);
