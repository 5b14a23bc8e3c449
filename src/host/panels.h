// Windows: their layouts, the order in which they lie, the way back, toasts, dialogs and the input lock.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "host/object.h"
#include "lib/json.h"

namespace UIUtility {

/// Opens a window within the call, or shows an open one again. One that is just closing opens anew once it
/// has closed. A name without a layout is an error line.
void ShowPanel(std::string_view name);
/// Closes a window.
void HidePanel(std::string_view name);

/// The window that a control lies in.
Ref WindowOf(Ref control);
/// The root of an open window, active or not; an empty handle while it is closed.
Ref GetPanelSceneObject(std::string_view name);
/// Open and active.
bool IsPanelShowing(std::string_view name);
/// "" when no active window of its screen lies above it, else the topmost one that does. Those whose layouts
/// say "small" leave in view what lies under them.
std::string IsPanelInView(std::string_view name, std::string_view leaveOut = {});

/// The same above all others, for what no control of an open window has asked for. A window always lies above
/// the one that opened it.
void ShowPanelOnTheTop(std::string_view name);
/// Closes the windows that were raised in this way.
void RemoveAllHigherPanels();

/// Closes the windows of a screen but those whose layouts say "main" or "notice".
void ClearChildPanels(Screen screen);

/// Nothing of a session stays: closes every window and dialog, frees the input and lets time run as usual.
void CloseAllPanels();

/// The input lock: false blocks every tap, drag and key.
void SetEnable(bool enable);
/// Blocks input as well, for what belongs to a window: until it is freed once for each time, or the window is
/// gone.
void HoldInput(Ref window);
void FreeInput(Ref window);
bool IsInputFree();

/// Where the middle of a control stands, counted to the right and up from the middle of the screen. Only the
/// view knows; without it everything stands there.
inline std::function<glm::vec3(Ref)> CalcUIPositoin = [](Ref) { return glm::vec3(0); };

/// All open windows, the lowest first.
const std::vector<Ref>& OpenPanels();

}  // namespace UIUtility

namespace PanelLogic {
/// Closes the window whose root this is.
void OnClickClose(Ref window);
}  // namespace PanelLogic

namespace PanelStack {
/// The back key: closes the window that was opened last, or says no to the dialog that shows.
void Back();
}  // namespace PanelStack

enum class MessageBoxButtonTypes {
  OK,
  OKCancel,
  AbortRetryIgnore,
  YesNoCancel,
  YesNo,
  RetryCancel,
  Retry,
  OKPay,
  JoinCancel,
  CancelOpen,
  GoClub,
  GoBag
};
enum class MessageBoxResultTypes {
  None,
  OK,
  Cancel,
  Abort,
  Retry,
  Ignore,
  Yes,
  No,
  Custom1,
  Custom2,
  Custom3,
  Pay,
  Join,
  Open,
  GoClub,
  GoBag
};

namespace MessageBoxPanel {

/// A short toast.
void ShowMessage(std::string_view text, int kind = 1);

/// A dialog. It stays until a button is pressed; the callback runs once.
using Callback = std::function<void(MessageBoxResultTypes)>;
void Show(std::string_view text, std::string_view title, MessageBoxButtonTypes buttons,
          Callback callback = {});

struct Toast {
  std::string text;
  double since;  ///< real time
};
struct Dialog {
  std::string text, title;
  std::vector<MessageBoxResultTypes> buttons;
  Callback callback;
  Ref asker;  ///< the control whose event has raised it
};
extern std::deque<Toast> toasts;
extern std::deque<std::string> unseen;  ///< toasts that no play has looked at
extern std::deque<Dialog> dialogs;      ///< the last one is in front
/// Presses a button of the dialog in front; false when it has no such button.
bool Answer(MessageBoxResultTypes button);
std::string_view NameOfButton(MessageBoxResultTypes button);

}  // namespace MessageBoxPanel

/// What a layout may say of its window: "club": true. Whoever wants to know declares it, and asks:
///
///   const WindowTrait kOfClub("club");
///   if (kOfClub.IsShowing()) …
class WindowTrait {
 public:
  explicit WindowTrait(std::string_view name);
  bool operator()(Ref window) const;
  bool IsShowing(std::string_view leaveOut = {}) const;  ///< some window of which it is true

  static bool IsKnown(std::string_view name);

 private:
  std::string_view name;
};

/// Layouts: one file a window in assets/layouts, read at the start; see the comment in layouts.cpp.
namespace Layouts {

/// Reads every layout; returns what is wrong, a line per error.
std::string LoadAll();
/// The name by which a window is known, for one of its other names.
std::string NameOf(std::string_view window);
/// The tree of a window or of a part, to be instantiated; an empty handle when there is none.
Ref Find(std::string_view name);
std::vector<std::string> Names();
/// Adds a layout or replaces it; returns "" or what is wrong.
std::string Put(std::string_view name, Json file);
inline int version = 0;  ///< grows with each that is put, which only plays do
/// Builds what a file like a layout describes, under a name, and adds what is wrong in it.
Ref Build(std::string_view name, Json file, std::string& errors);

}  // namespace Layouts
