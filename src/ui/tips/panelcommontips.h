// The question that a feature asks before it does something: a text, up to three buttons, and on request a
// tick not to ask again. There is one; a new question takes the place of the one that shows, whose callback
// never runs.
#pragma once

#include "data/datadef.h"
#include "ui/window.h"

class CCommonTipsPanel : public Window {
 public:
  /// Gets the pressed button of CommonTipsBtnType. `askAgain` is false when the player confirmed with the
  /// right button and has ticked not to be asked again; the feature keeps that in mind.
  using Callback = std::function<void(int button, bool askAgain)>;

  struct Question {
    std::string text, title;                           ///< an empty one leaves what the layout says
    std::vector<std::pair<int, std::string>> buttons;  ///< of CommonTipsBtnType, with their captions
    Callback callback;
    /// Once the callback has returned; false leaves that to the feature, as a rule to a reply.
    bool closes = true;
    bool canBeSilenced = false;
  };
  void ShowPanel(Question question);
  void ShowNormalOneBtn(std::string text, std::string title = {}, Callback callback = {}, bool closes = true);
  /// Cancel on the left, confirm on the right.
  void ShowNormalTwoBtn(std::string text, std::string title, Callback callback, bool closes = true);

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override { shown = {}; }

  void OnClickLeft() { Press(CommonTipsBtnType::Left); }
  void OnClickMiddle() { Press(CommonTipsBtnType::Middle); }
  void OnClickRight() { Press(CommonTipsBtnType::Right); }
  CALLS(CCommonTipsPanel, OnClickLeft, OnClickMiddle, OnClickRight)

 private:
  void Press(int button);

  Question shown;
};

inline CCommonTipsPanel g_CommonTipsPanel;
