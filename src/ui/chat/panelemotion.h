// The chat over the idle world: lines of the server, and what the player says to all, with faces.
#pragma once

#include "ui/window.h"

class CPanelEmotion : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickSend();
  void OnOpenEmotionPanel();
  void OnCloseEmotionPanel();
  void OnClickEmotion();           ///< puts the tapped face behind what he has typed
  void PlayNormalChatTween();      ///< shows more lines, or fewer again
  void OnAnnunciateStatuChange();  ///< turns the notices over the screen on or off
  CALLS(CPanelEmotion, OnClickSend, OnOpenEmotionPanel, OnCloseEmotionPanel, OnClickEmotion,
        PlayNormalChatTween, OnAnnunciateStatuChange)
};

inline CPanelEmotion g_PanelEmotion;
