// A page of a window: what one of its tabs shows. It has a class and a layout of its own, which names the
// window and brings the tab; the window knows neither:
//
//   {"class": "CDailyGiftPage", "pageOf": "GiftPanel",
//    "tab": {"toggle": "TabDaily", "at": 1, "text": "每日礼包"}, "controls": [
//      {"list": "Gifts", "at": 0, "row": {"part": "ItemCard"}}]}
//
//   class CDailyGiftPage : public Page {
//    public:
//     void Draw() override { Fill(m_wnd[0], g_Gifts.Daily(), ShowGift); }
//   };
//   CDailyGiftPage g_DailyGiftPage;  // all of it in the .cpp: nobody else calls it
//
// It is a window like any other: it opens when its tab is first switched on, is drawn anew when the player
// comes back to it, and closes with its window. Tabs stand in the window's control "Tabs", in the order of
// "at". Those of a list name their page while their row is drawn: `tab->page = "DailyGiftPage"`. Several may
// name the same one: it is drawn for each, after the tab's `call`, which tells the window what is wanted.
// A call text that names the class of the window also finds the methods of its pages.
#pragma once

#include "ui/window.h"

class Page : public Window {
 public:
  virtual int OpenLevel() const { return 0; }    ///< of the player; until then its tab is locked
  virtual bool HasDot() const { return false; }  ///< its tab has the mark "Dot"

  /// The player has come back to it: what he has chosen there stays.
  void OnReopen() override {}
};
