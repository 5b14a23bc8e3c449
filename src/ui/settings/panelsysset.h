// The player's own card with his name, face and VIP progress; his titles; sound, picture and notices; codes for
// gifts. Behind his head in the corner of the city.
#pragma once

#include "host/device.h"
#include "lib/clock.h"
#include "ui/window.h"

class CPanelSysSet : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void SecondUpdate(double) override;

  void OnClickCharacterInfo();
  void OnClickSystemInfo();
  void OnClickTitleInfo();

  void OnClickChangeHead();
  void OnClickVIP();
  void OnClickChangeName();
  void OnClickChangeNameCancel();
  void OnClickChangeNameOK();

  void OnClickGiftExchange();
  void OnClickGECancle();
  void OnClickGEOK();

  void OnClickMusic();
  void OnClickSound();
  void OnClickQuality1() { GameSetting::SetQuality(1); }
  void OnClickQuality2() { GameSetting::SetQuality(2); }
  void OnClickQuality3() { GameSetting::SetQuality(3); }
  void OnClickPush(int position);
  void OnClickChangeAccount();
  void OnClickLogoutSDK();

  // An account of another service that is bound to his own.

  void OnClickBind();
  void OnClickBindQQ();
  void OnClickBindWeChat();
  void OnClickExitBind();

  void OnClickGM() { UIUtility::ShowPanel("GMPanel"); }  ///< only developers have this button

  void OnClickTitle();
  void OnClickEquip();  ///< puts the title on that he looks at, or takes it off
  CALLS(CPanelSysSet, OnClickCharacterInfo, OnClickSystemInfo, OnClickTitleInfo, OnClickChangeHead,
        OnClickVIP, OnClickChangeName, OnClickChangeNameCancel, OnClickChangeNameOK, OnClickGiftExchange,
        OnClickGECancle, OnClickGEOK, OnClickMusic, OnClickSound, OnClickQuality1, OnClickQuality2,
        OnClickQuality3, OnClickPush, OnClickChangeAccount, OnClickLogoutSDK, OnClickBind, OnClickBindQQ,
        OnClickBindWeChat, OnClickExitBind, OnClickGM, OnClickTitle, OnClickEquip)

 private:
  bool MayBind();
  void ShowTitles();
  void ShowTitle();

  int title = 0;   ///< the one that he looks at
  Timer nextBind;  ///< a second tap in the bind box comes too early until then
};

inline CPanelSysSet g_PanelSysSet;
