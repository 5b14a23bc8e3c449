// What every window's class is made of. A class exists once and outlives its windows: others may set its
// fields and call it while no window is open. Which class serves a window is written in the window's layout.
#pragma once

#include "host/calls.h"
#include "host/object.h"
#include "host/panels.h"
#include "host/scripthelp.h"

class Window {
 public:
  Window();
  Window(const Window&) = delete;
  virtual ~Window() = default;

  Ref m_wnd;  ///< the open window's root; gone while it is closed
  explicit operator bool() const { return bool(m_wnd); }

  virtual void OnOpen(Ref) {}  ///< its choices are those of now
  /// It is open and opened again, perhaps for something else.
  virtual void OnReopen() { OnOpen(m_wnd); }
  /// All that it shows, from the managers: after it has opened, and after each message while it can be seen.
  /// "showsTime" in its layout adds each second. Keeps what the player has typed, chosen or scrolled to.
  virtual void Draw() {}
  virtual void OnClose() {}  ///< the controls still live
  /// Its close button or the back key; closes it unless it has something better to do.
  virtual void OnClickClose();
  virtual void Update(double) {}        ///< each frame, with the server time
  virtual void SecondUpdate(double) {}  ///< each second, with the server time
  virtual void OnFightBegin() {}        ///< a fight that it may have asked for covers it, or closes it next
  virtual void OnFightOver(bool) {}     ///< it shows again after a fight, which was won or not
  virtual void OnTabShown() {}   ///< it is a tab of the main window, and the player has come (back) to it
  virtual void OnTabHidden() {}  ///< he has gone to another one; it stays open
  /// False keeps the player here: a wheel turns, a draw is awaited.
  virtual bool CanLeave() const { return true; }

  virtual const Calls::Table& Methods() const;

  unsigned shownNews = 0;  ///< what it has drawn last; see DrawNews()
};

/// Something that windows show has changed, and no message has told it: they draw themselves at once, or with
/// the message that is being handled.
void DrawWindows();
/// A message has changed something: the windows draw themselves with the last one that has arrived.
void OnNews();

/// Ticks an object of that kind from now on, or no longer. Open windows tick by themselves.
void RegUpdate(Window& window);
void UnRegUpdate(Window& window);
/// One frame for all that tick, and their second if one has passed. Red dots and locks follow each second.
void TickWindows(double now);
void TickSeconds(double now);

/// The player may go to another tab of the main window: no open window keeps him.
bool CanChangeWindow();

/// The player has come to that tab of the main window, or has left it.
void TellTab(Ref window, bool shown);
/// The same for OnFightBegin and OnFightOver.
void TellFightBegin();
void TellFightOver(bool won);

/// Makes the classes known by name, so that layouts can name them. Once, when all objects exist.
void RegisterWindows();
