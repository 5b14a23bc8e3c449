#include "ui/window.h"

#include <algorithm>
#include <boost/core/demangle.hpp>
#include <unordered_map>

#include "data/gamemessage.h"
#include "data/template/maskbuttontemplate.h"
#include "data/template/uipaneltemplate.h"
#include "host/client.h"
#include "lib/clock.h"
#include "lib/text.h"
#include "logic/channel.h"
#include "logic/promptmgr.h"
#include "logic/switches.h"
#include "network/message.h"
#include "ui/cost.h"
#include "ui/guide/guidehelper.h"
#include "ui/guide/panelguide.h"
#include "ui/main/panelmain.h"
#include "ui/page.h"
#include "ui/tabs.h"

namespace {

std::vector<Window*>& Classes() {
  static std::vector<Window*> classes;
  return classes;
}

std::unordered_map<std::string, Window*> byName;
std::vector<Window*> ticking;  // an entry is empty from the moment it is taken out until the pass has ended
Timer second;

Window* ClassOf(Ref window) {
  auto found = byName.find(window->windowClass);
  return found == byName.end() ? nullptr : found->second;
}

Window* OpenClass(std::string_view name) {
  Ref window = UIUtility::GetPanelSceneObject(name);
  return window ? ClassOf(window) : nullptr;
}

/// For layouts: `Toast("ui_wait_warrior_opt")` shows an interface text, with a number if it has a place for
/// one.
void Toast(std::string key, std::int64_t number) { Tell(key, number); }
CALLABLE_FUNCTION(Toast);

/// What is taken out meanwhile is not called, what is added is. A page rests while another one shows.
void Tick(void (Window::*tick)(double), double now) {
  for (std::size_t i = 0; i < ticking.size(); ++i) {
    if (ticking[i] && !ticking[i]->m_wnd) ticking[i] = nullptr;
    Ref window = ticking[i] ? ticking[i]->m_wnd : Ref();
    if (window && (window->active || !window->parent)) (ticking[i]->*tick)(now);
  }
  std::erase(ticking, nullptr);
}

/// Hides the controls that the server has switched off.
void MaskButtons(Ref window) {
  for (auto* masked : FindAll<&MaskButtonTemplate::ui>(window->name)) {
    const bool exists = masked->buttonid >= 0 && masked->buttonid < std::ssize(window->controls);
    if (exists && g_Switches.CheckSystemSwitch(masked->type))
      window->controls[masked->buttonid]->active = false;
  }
}

/// The class of the page that a window shows; nullptr without one.
Window* PageOf(Ref window) {
  for (Ref child : window->children)
    if (child->active && !child->windowClass.empty()) return ClassOf(child);
  return nullptr;
}

/// The tabs that pages have brought into a window.
void ForEachTab(Ref window, auto call) {
  for (Ref tab : std::vector(FindChild(window, "Tabs")->children))
    if (auto* page = tab->page.empty() ? nullptr : dynamic_cast<Page*>(ClassOf(FindChild(window, tab->page))))
      call(tab, *page);
}

void ShowMarks() {
  PromptMgr::ShowAll();
  for (Ref open : UIUtility::OpenPanels())
    ForEachTab(open, [](Ref tab, const Page& page) {
      FindChild(tab, "Dot")->active = !tab->locked && page.HasDot();
    });
}

/// It is drawn each second, too.
const WindowTrait kShowsTime("showsTime");

unsigned news = 1;  ///< counts what has changed

void Draw(Window& window) {
  window.shownNews = news;
  if (window.m_wnd) window.Draw();
}

void DrawIfOld(Window* window) {
  if (window && window->shownNews != news) Draw(*window);
}

/// Each window, then its page. They may open and close others meanwhile.
void TellAll(auto what, auto... values) {
  for (Ref open : std::vector(UIUtility::OpenPanels())) {
    if (Window* window = open ? ClassOf(open) : nullptr) (window->*what)(values...);
    if (Window* page = open ? PageOf(open) : nullptr) (page->*what)(values...);
  }
}

}  // namespace

Window::Window() { Classes().push_back(this); }

void Window::OnClickClose() {
  const std::string name = m_wnd->name;
  PanelLogic::OnClickClose(m_wnd);
  Newplayer(name);
}

const Calls::Table& Window::Methods() const {
  static const Calls::Table none;
  return none;
}

void RegisterWindows() {
  for (Window* window : Classes()) {
    std::string name = boost::core::demangle(typeid(*window).name());
    byName[name] = window;
    Calls::Table methods = window->Methods();
    methods.push_back(Calls::Describe<Window, &Window::OnClickClose>("OnClickClose", &Window::OnClickClose));
    Calls::Register(name, window, std::move(methods));
  }
}

void RegUpdate(Window& window) {
  if (std::ranges::find(ticking, &window) == ticking.end()) ticking.push_back(&window);
}

void UnRegUpdate(Window& window) { std::ranges::replace(ticking, &window, static_cast<Window*>(nullptr)); }

void TickWindows(double now) { Tick(&Window::Update, now); }

void TickSeconds(double now) {
  if (!second.IsOver()) return;
  second = Timer(1);
  Tick(&Window::SecondUpdate, now);
  for (Ref open : std::vector(UIUtility::OpenPanels()))
    if (Window* window = open && open->active && kShowsTime(open) ? ClassOf(open) : nullptr) Draw(*window);
  ShowMarks();
}

void TellTab(Ref window, bool shown) {
  if (Window* tab = window ? ClassOf(window) : nullptr) shown ? tab->OnTabShown() : tab->OnTabHidden();
}
void TellFightBegin() { TellAll(&Window::OnFightBegin); }
void TellFightOver(bool won) { TellAll(&Window::OnFightOver, won); }

void OnNews() { ++news; }

void DrawWindows() {
  OnNews();
  PushMsgEndEvent(MsgEndEventType::Windows, [] { DrawNews(); });
}

void DrawNews(Ref hidden) {
  static unsigned shown = 0;
  if (std::exchange(shown, news) != news) {
    RefreshCosts();
    RefreshTabLocks();
  }
  for (Ref open : std::vector(UIUtility::OpenPanels())) {
    if (open && (open->active || open == hidden)) DrawIfOld(ClassOf(open));
    if (open && (open->active || open == hidden)) DrawIfOld(PageOf(open));
  }
}

bool CanChangeWindow() {
  return std::ranges::all_of(UIUtility::OpenPanels(), [](Ref open) {
    const Window *window = ClassOf(open), *page = PageOf(open);
    return (!window || window->CanLeave()) && (!page || page->CanLeave());
  });
}

std::string LayoutOf(std::string_view window) {
  std::string layout(window);
  // Some stores' reviewers get a way into the game of their own.
  if ((window == "LoginPanel" || window == "LoadingPanel") && IsCheckServer())
    layout += "_check_" + ToLower(ScriptHelp::GetServerConfig("ConfigChannelType"));
  return layout;
}

int LayerOf(std::string_view window) {
  constexpr int kOrdinary = 4;
  auto* row = Find<UIPanelTemplate>(std::string(window));
  return row ? row->panelLayer : kOrdinary;
}

std::string WhoWaits() {
  for (const void* owner : Wait::Owners()) {
    auto window =
        std::ranges::find(Classes(), owner, [](Window* one) { return dynamic_cast<const void*>(one); });
    if (window == Classes().end()) return "somebody";
    if (**window) return boost::core::demangle(typeid(**window).name());
  }
  return {};
}

// What the host reports.

bool OpenWnd(Ref window) {
  g_PanelMain.FollowView();
  g_PanelGuide.FollowView();
  Window* serving = ClassOf(window);
  if (!serving) {
    if (!window->windowClass.empty()) logerror(window->name + ": no class " + window->windowClass);
    ShowMarks();
    return false;
  }
  if (window->parent && std::exchange(serving->m_wnd, window) == window) {
    serving->OnReopen();
    Draw(*serving);
    return true;
  }
  serving->m_wnd = window;
  Wait::OnOpened(dynamic_cast<const void*>(serving));
  ForEachTab(window, [](Ref tab, const Page& page) { LockTab(tab, page.OpenLevel()); });
  serving->OnOpen(window);
  Draw(*serving);
  MaskButtons(window);
  if (serving->m_wnd) RegUpdate(*serving);
  ShowMarks();
  return true;
}

bool CloseWnd(Ref window) {
  for (Ref page : std::vector(window->children))
    if (!page->windowClass.empty()) CloseWnd(page);
  g_PanelMain.FollowView(window->name);
  Window* serving = ClassOf(window);
  const bool isServed = serving && serving->m_wnd == window;
  if (isServed) {
    serving->OnClose();
    UnRegUpdate(*serving);
  }
  window->active = false;  // gone, for whoever looks
  g_PanelGuide.FollowView();
  return isServed;
}

void ReOpenWnd(Ref window) {
  g_PanelMain.FollowView();
  g_PanelGuide.FollowView();
  Window* serving = ClassOf(window);
  if (!serving) return;
  serving->OnReopen();
  Draw(*serving);
  if (Window* page = serving->m_wnd ? PageOf(serving->m_wnd) : nullptr) Draw(*page);
}

bool OnClickClose(std::string_view name) {
  Window* serving = OpenClass(name);
  if (!serving) return false;
  serving->OnClickClose();
  return true;
}
