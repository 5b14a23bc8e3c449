#include "view/parts.h"

#include <algorithm>
#include <cctype>

#include "host/touch.h"

namespace View {
namespace {

bool Says(std::string_view caption, std::initializer_list<std::string_view> words) {
  return std::ranges::any_of(words,
                             [&](std::string_view word) { return caption.find(word) != caption.npos; });
}

Part PictureKind(const Object& o) {
  if (o.style == "icon") return Part::Icon;
  if (o.style == "big") return Part::Banner;
  if (Named(o, {"Bg", "BG", "Back", "Background", "Mask", "Border", "Frame", "Quality", "Light", "Glow",
                "Decoration", "Ground"}) ||
      MarksChoice(o))
    return Part::Cover;
  // Where a line is to join something, only its layout knows.
  if (Named(o, {"Line"})) return o.place ? Part::Symbol : Part::Cover;
  // Some marks are known by their name, the others show what their picture says.
  if (Named(o, {"New", "Red", "Dot", "Lock", "Locked", "Hot", "Check", "Extra", "Sold", "Got", "Finish",
                "Finished", "Received", "Claimed", "Discount"}))
    return Part::Badge;
  if (Named(o, {"Type", "Job", "Flag", "Mark", "Tag", "Camp", "Faction", "State"}))
    return HasPicture(o) ? Part::Badge : Part::Gone;
  if (Named(o, {"Picture", "Banner", "Poster", "Big", "Victory", "Win", "Lose", "Fail", "Defeat"}))
    return Part::Banner;
  if (o.kind == Kind::Texture) return Part::Icon;
  // A place for cards feels them also while it is empty.
  return HasPicture(o) || !o.touch.empty() || !o.call.empty() ? Part::Symbol : Part::Gone;
}

/// It leads on from a frame.
bool IsDrawnLine(const Object& o) { return o.kind == Kind::Sprite && Named(o, {"Line"}); }

/// A group that is nothing but a frame for what has places has its size also while none of that shows.
bool IsFrame(const Object& o) {
  auto belongs = [](Ref child) { return child->place || IsDrawnLine(*child); };
  return o.kind == Kind::Group && std::ranges::all_of(o.children, belongs) && FrameOf(o) > 0;
}

}  // namespace

bool Named(const Object& object, std::initializer_list<std::string_view> words) {
  for (std::string_view word : words)
    for (std::size_t at = object.name.find(word); at != std::string::npos;
         at = object.name.find(word, at + 1)) {
      std::size_t end = at + word.size();
      if (end >= object.name.size() || !std::islower(static_cast<unsigned char>(object.name[end])))
        return true;
    }
  return false;
}

std::string_view PictureOf(const Object& o) { return o.kind == Kind::Texture ? o.texture : o.sprite; }

bool HasPicture(const Object& o) { return !PictureOf(o).empty() && PictureOf(o) != "None"; }

bool MarksChoice(const Object& o) {
  return o.style == "selected" || Named(o, {"Select", "Selected", "Choose", "Chosen"});
}

bool IsAmount(std::string_view text) {
  auto digits = std::ranges::count_if(text, [](unsigned char c) { return std::isdigit(c); });
  auto letters = std::ranges::count_if(text, [](unsigned char c) { return (c & 0xC0) != 0x80; });
  return digits > 0 && digits * 2 >= letters && text.find("：") == text.npos;
}

bool IsParagraph(const Object& o) { return Named(o, {"Desc", "Description", "Content", "Message"}); }

bool RunsSideways(const Object& list) {
  return list.columns <= 1 && (list.style == "tabs" || list.style == "strip" || Named(list, {"Tab", "Tabs"}));
}

bool IsMap(const Object& o) {
  return o.kind == Kind::Scroll &&
         std::ranges::any_of(o.children, [](Ref child) { return bool(child->place); });
}

float FrameOf(const Object& o) {
  float height = 0;
  for (Ref child : o.children)
    if (child->place && !IsDrawnLine(*child)) height = std::max(height, child->place.y + child->place.height);
  return height;
}

std::string_view CaptionOf(const Object& object) {
  if (object.kind == Kind::Choice) return object.Chosen();
  if (!object.text.empty()) return object.text;
  for (Ref child : object.children)
    if (child->active && child->kind == Kind::Label && !child->text.empty()) return child->text;
  return {};
}

Part PartOf(const Object& o) {
  using enum Part;
  if (!o.active || o.self == FlingCard::Flying()) return Gone;
  if (!o.dot.empty() && o.children.empty()) return o.dot.ends_with("Lock") ? Badge : Dot;
  if (o.style == "title") return Title;
  if (o.style == "close") return Close;
  if (o.style == "badge") return o.sprite == "new" && Named(o, {"Dot", "Glow"}) ? Dot : Badge;
  if (o.style == "cover" || o.style == "selected") return Cover;
  switch (o.kind) {
    case Kind::Label: return o.text.empty() ? Gone : Text;
    case Kind::Sprite:
    case Kind::Texture: return PictureKind(o);
    case Kind::Button:
      if (o.style == "tab") return Tab;
      if (!CaptionOf(o).empty()) return Button;
      return o.children.empty() && Named(o, {"Left", "Right", "Prev", "Next", "Last"}) ? Arrow : Sign;
    case Kind::Toggle: return !o.group.empty() && o.style != "check" ? Tab : Check;
    case Kind::Slider:
    case Kind::Bar: return Bar;
    case Kind::Input: return Input;
    case Kind::Row: return Card;
    case Kind::List: return List;
    case Kind::Scroll: return Scroll;
    case Kind::SceneBox: return Scene;
    case Kind::Blocker:
    case Kind::Mask: return Surface;
    case Kind::Choice: return Button;
    case Kind::Model: return Gone;
    default: break;
  }
  if (std::ranges::any_of(o.children, [](Ref child) { return PartOf(*child) != Gone; }) || IsFrame(o))
    return Block;
  return o.touch.empty() && o.call.empty() ? Gone : Surface;
}

Weight WeightOf(const Object& o) {
  std::string_view caption = CaptionOf(o);
  if (o.style == "main") return Weight::Main;
  if (o.style == "quiet" || Named(o, {"Cancel", "Quit", "Logout"}) ||
      Says(caption, {"取消", "放弃", "退出", "返回", "稍后"}))
    return Weight::Quiet;
  bool acts = Named(o, {"Ok", "OK", "Confirm", "Sure", "Enter", "Buy", "Take", "Challenge", "OneKey"}) ||
              Says(caption, {"确定", "确认", "领取", "购买", "进入", "挑战", "开始", "升级", "前往", "发送",
                             "一键", "合成", "强化", "使用"});
  return acts ? Weight::Main : Weight::Plain;
}

Voice VoiceOf(const Object& o) {
  using enum Voice;
  if (o.style == "logo") return Logo;
  if (o.style == "big") return Big;
  if (o.style == "small") return Small;
  if (Named(o, {"Name", "Title"})) return Heading;
  if (!o.text.ends_with("：") && Named(o, {"Power", "Fight", "Score", "Price"})) return Value;
  if (Named(o, {"Time", "Date", "Countdown", "Desc", "Description", "Tip", "Tips", "Hint", "Sender", "Id",
                "ID", "Caption", "Allowance"}) ||
      o.text.ends_with("：") || o.text.ends_with(':'))
    return Small;
  return Plain;
}

}  // namespace View
