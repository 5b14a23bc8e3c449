#include "view/painter.h"

#include <algorithm>
#include <cmath>

#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "lib/text.h"
#include "view/backdrop.h"
#include "view/names.h"
#include "view/parts.h"

namespace View {
namespace {

constexpr double kToastSeconds = 2.6;

const Color kInk = Hex(0x4a2506), kCream = Hex(0xfdf3dc), kPale = Hex(0xa9c0ea), kGold = Hex(0xffdc86);
const Ink kGolden{Hex(0xfffbe0), Hex(0xffb93c), true};

const BoxLook kPopup{28, Hex(0x2b4888), Hex(0x111e46), Hex(0xffeab0), Hex(0xa87230), 3.5f, 30, 0.5f};
const BoxLook kBoard{22,  Hex(0x1d3266, 0.95f), Hex(0x101c42, 0.95f), Hex(0x8fb0f0), Hex(0x41609e), 2, 12,
                     0.3f};
const BoxLook kPanel{
    18, Hex(0x0c1738, 0.5f), Hex(0x0c1738, 0.36f), Hex(0x7fa4ea, 0.4f), Hex(0x7fa4ea, 0.16f), 1.5f};
const BoxLook kShade{
    20, Hex(0x0a1230, 0.62f), Hex(0x0a1230, 0.5f), Hex(0xa8c4ff, 0.36f), Hex(0xa8c4ff, 0.14f), 1.5f};
const BoxLook kStrip{22,  Hex(0x131f48, 0.97f), Hex(0x0b1533, 0.96f), Hex(0xf8d488), Hex(0xa87830), 2, 14,
                     0.3f};
const BoxLook kEdgeBar{0,   Hex(0x223a74, 0.97f), Hex(0x0e1a3e, 0.97f), Hex(0xf8d488), Hex(0xa87830), 2, 10,
                       0.3f};
const BoxLook kRow{16, Hex(0x304e92), Hex(0x203770), Hex(0x6f94dc), Hex(0x304e90), 1.5f, 7, 0.4f};
const BoxLook kRowOn{16, Hex(0x4d6db4), Hex(0x33539a), Hex(0xfff0b8), Hex(0xffbe48), 3, 8, 0.5f};
const BoxLook kCell{16, Hex(0x2a4482), Hex(0x1b2f60), Hex(0x5f84cc), Hex(0x2b478a), 1.5f, 5, 0.3f};
const BoxLook kButton{20, Hex(0x66a0f4), Hex(0x2f5cba), Hex(0xcbe1ff), Hex(0x1f4190), 2, 9, 0.7f};
const BoxLook kMain{20, Hex(0xffe694), Hex(0xee961e), Hex(0xfffbdc), Hex(0xa85a0c), 2.5f, 11, 0.8f};
const BoxLook kQuiet{20, Hex(0x3a5490), Hex(0x263e74), Hex(0x86a4dc), Hex(0x42609e), 2, 6, 0.3f};
const BoxLook kOff{20, Hex(0x5f6880), Hex(0x434c66), Hex(0x8b94ae), Hex(0x515a76), 2, 6, 0.2f};
const BoxLook kTabOn{17, Hex(0xffe694), Hex(0xee961e), Hex(0xfffbdc), Hex(0xb0620e), 2, 7, 0.7f};
const BoxLook kClose{31, Hex(0xf2705a), Hex(0xae2723), Hex(0xffe0ac), Hex(0x8e4c1c), 2.5f, 8, 0.7f};
const BoxLook kWell{15, Hex(0x070d24), Hex(0x101c42), Hex(0x24396c), Hex(0x5674b8), 2};
const BoxLook kChip{22,  Hex(0x0a1330, 0.62f), Hex(0x0a1330, 0.5f), Hex(0x3c5896, 0.8f), Hex(0x5674b8, 0.8f),
                    1.5f};
const BoxLook kFilled{15, Hex(0xb4f67a), Hex(0x34ae40), Hex(0xeaffd0), Hex(0x1f7e30), 1.5f, 0, 0.8f};
const BoxLook kDot{20, Hex(0xff7a5c), Hex(0xd81f25), Hex(0xfff0dd), Hex(0xffc9a8), 2, 5, 0.7f};
const BoxLook kRound{40, Hex(0x3f64b4), Hex(0x1a2f68), Hex(0xffecb4), Hex(0xb07c34), 3, 10, 0.6f};

const char* CaptionOf(MessageBoxResultTypes button) {
  static constexpr const char* captions[] = {"关闭", "确定", "取消",     "中止",    "重试", "忽略",
                                             "是",   "否",   "一",       "二",      "三",   "充值",
                                             "加入", "打开", "前往公会", "前往背包"};
  return captions[static_cast<int>(button)];
}

Rect DialogBox(Paragraph& text) {
  text = Fit(MessageBoxPanel::dialogs.back().text, 29, 540, 700);
  float height = std::max(text.height + 230, 330.f);
  return {48, (kHeight - height) / 2, kWidth - 96, height};
}

/// Letters keep a colour that was set; white, the usual one, becomes that of the place where they stand.
Color LetterColor(const Object& o, Color usual) {
  return glm::vec3(o.color) == glm::vec3(1) ? usual : Readable(o.color);
}

/// What a banner or a stamp says, by the name of its picture.
std::string_view WordOn(std::string_view name) {
  static constexpr std::pair<std::string_view, std::string_view> words[] = {
      {"victory,win,success", "胜利"},      {"lose,lost,fail,defeat", "失败"},  {"sold", "已售出"},
      {"got,received,taken,get", "已领取"}, {"finish,complete,done", "已完成"}, {"max,top", "已满级"}};
  for (auto& [known, word] : words)
    if (HasWord(name, known)) return word;
  return {};
}

std::string NameAndPicture(const Object& o) { return ToLower(std::string(PictureOf(o)) + " " + o.name); }

}  // namespace

std::vector<Painter::DialogButton> Painter::DialogButtons() {
  std::vector<DialogButton> buttons;
  if (MessageBoxPanel::dialogs.empty()) return buttons;
  Paragraph text;
  Rect box = DialogBox(text);
  const auto& results = MessageBoxPanel::dialogs.back().buttons;
  float width = std::min((box.w - 60) / float(results.size()) - 16, 240.f);
  float x = box.x + (box.w - (width + 16) * float(results.size()) + 16) / 2;
  for (MessageBoxResultTypes result : results) {
    buttons.push_back({{x, box.y + box.h - 104, width, 72}, static_cast<int>(result)});
    x += width + 16;
  }
  return buttons;
}

void Painter::Draw(const Stage& stage, int width, int height) {
  float scale = std::min(float(width) / kWidth, float(height) / kHeight);
  glm::vec2 origin((float(width) - kWidth * scale) / 2, (float(height) - kHeight * scale) / 2);
  canvas.SetScale(scale, origin);
  canvas.Tidy();
  canvas.Clip(nullptr);
  SDL_SetRenderDrawColor(canvas.Renderer(), 4, 7, 18, 255);
  SDL_RenderClear(canvas.Renderer());

  Rect clip = kScreen;
  canvas.Clip(&clip);
  // Most windows need it: the first one should not have to wait for it.
  canvas.Painted("page", kScreen, PaintPage, 0);
  showsWorld = stage.Windows().empty() || !stage.Windows().front()->full;
  if (showsWorld) world.Draw(canvas);
  // What a higher window's box hides is left out, and only the highest window dims all below it.
  std::vector<std::pair<std::size_t, Rect>> boxes;
  std::size_t dims = 0;
  for (std::size_t i = 0; i < stage.Windows().size(); ++i)
    for (const Spot& spot : stage.Windows()[i]->spots) {
      if (spot.look == Look::Dim) dims = i;
      if (spot.look == Look::Popup && spot.alpha >= 1) boxes.emplace_back(i, spot.rect.Inset(12));
    }
  for (std::size_t i = 0; i < stage.Windows().size(); ++i)
    for (const Spot& spot : stage.Windows()[i]->spots) {
      bool hidden = (spot.look == Look::Dim && i != dims) || std::ranges::any_of(boxes, [&](auto& box) {
                      return box.first > i && box.second.Contains(spot.rect.Common(spot.clip));
                    });
      if (!spot.object || hidden) continue;
      if (!(spot.clip == clip)) clip = spot.clip, canvas.Clip(&clip);
      if (spot.look == Look::Dim)
        DrawDim(spot.rect, boxes.empty() ? Rect() : boxes.back().second);
      else
        Draw(stage, spot);
    }
  canvas.Clip(&kScreen);
  if (Ref carried = stage.Carried()) {
    Spot tile;
    tile.object = carried;
    for (Ref child : carried->children)
      if (child->active && PartOf(*child) == Part::Icon) tile.object = child;
    tile.rect = {stage.Point().x - 56, stage.Point().y - 70, 112, 112};
    DrawTile(tile, 0.85f);
  }
  if (!MessageBoxPanel::dialogs.empty()) DrawDialog();
  DrawToasts();
  if (!UIUtility::IsInputFree()) DrawBusy();
  canvas.Clip(nullptr);
}

/// Darkens what lies behind a box, and leaves out what the box will hide.
void Painter::DrawDim(Rect area, Rect box) {
  const Color dark(0.01, 0.02, 0.07, 0.62);
  float right = box.x + box.w, below = box.y + box.h;
  canvas.Fill({area.x, area.y, area.w, box.y - area.y}, dark);
  canvas.Fill({area.x, box.y, box.x - area.x, box.h}, dark);
  canvas.Fill({right, box.y, area.x + area.w - right, box.h}, dark);
  canvas.Fill({area.x, below, area.w, area.y + area.h - below}, dark);
}

void Painter::DrawSymbol(std::string_view picture, Rect rect, float alpha, bool grey) {
  float size = std::min(rect.w, rect.h);
  rect = {rect.Center().x - size / 2, rect.Center().y - size / 2, size, size};
  canvas.Painted(
      "sign" + std::string(picture), rect, [&](Picture& image) { PaintSign(image, picture); }, alpha, grey);
}

void Painter::DrawTile(const Spot& spot, float alpha) {
  const Object& o = *spot.object;
  std::string picture(HasPicture(o) && spot.object != spot.frame ? PictureOf(o) : "");
  int quality = spot.frame && !picture.empty() ? QualityOf(PictureOf(*spot.frame)) : 0;
  canvas.Painted(
      "tile" + std::to_string(quality) + picture, spot.rect,
      [&](Picture& image) { PaintTile(image, picture, quality); }, alpha, o.grey);
}

void Painter::DrawButton(const Spot& spot, bool pressed) {
  const Object& o = *spot.object;
  const BoxLook& look = !o.enabled || o.grey            ? kOff
                        : spot.look == Look::MainButton ? kMain
                        : spot.look == Look::Button     ? kButton
                                                        : kQuiet;
  canvas.Box(pressed ? spot.rect.Inset(3) : spot.rect, look, spot.alpha);
  bool hasSign =
      std::ranges::any_of(o.children, [](Ref child) { return child->active && HasPicture(*child); });
  if (spot.look == Look::SignButton && !hasSign)
    DrawSymbol(Named(o, {"Add", "Plus"}) ? "plus" : o.name, spot.rect.Inset(spot.rect.w * 0.2f), spot.alpha,
               !o.enabled);
}

/// A round sign with its name. Where no sign fits the name, the first letter of what it says is one.
void Painter::DrawTool(const Spot& spot, bool pressed) {
  const Object& o = *spot.object;
  float side = spot.rect.h - 26;
  Rect round{spot.rect.Center().x - side / 2, spot.rect.y, side, side};
  if (pressed) round = round.Inset(3);
  canvas.Box(round, o.enabled && !o.grey ? kRound : kOff, spot.alpha);
  std::string_view caption = View::CaptionOf(o);
  std::string sign(spot.frame ? PictureOf(*spot.frame) : o.name);
  if (HasSign(sign) || caption.empty()) {
    DrawSymbol(sign, round.Inset(side * 0.17f), spot.alpha, !o.enabled);
  } else {
    std::string_view letter = caption.substr(0, (caption[0] & 0x80) ? 3 : 2);
    canvas.Text(Fit(letter, 38, side, side, true), round, Align::Center, kGolden, spot.alpha);
  }
  canvas.Text(spot.text, {spot.rect.x, spot.rect.y + side - 2, spot.rect.w, 28}, Align::Center,
              {.top = kCream, .rim = true}, spot.alpha);
}

/// A model on a lit ground.
void Painter::DrawScene(const Spot& spot) {
  const Rect& rect = spot.rect;
  canvas.Painted("scene", rect, [](Picture& image) {
    float w = float(image.width), h = float(image.height), edge = w * 0.003f + 1;
    image.PaintBox({0, 0, w, h},
                   {w * 0.03f, Hex(0x31508f), Hex(0x0d1738), Hex(0x8fb2f4, 0.8f), Hex(0x3a5596, 0.8f), edge});
    glm::vec2 ground(w / 2, h * 0.87f);
    float wide = std::min(h * 0.46f, w * 0.44f);
    image.Paint([=](glm::vec2 p) { return std::abs(p.x - w / 2) - h * (0.12f + 0.3f * p.y / h); },
                Hex(0xcfe2ff, 0.34f), Hex(0xcfe2ff, 0.04f), 0, h * 0.2f,
                {edge, edge, w - 2 * edge, h * 0.86f});
    for (float size : {1.f, 0.82f, 0.62f})
      image.Paint(
          [=](glm::vec2 p) {
            return (glm::length((p - ground) / glm::vec2(wide, wide * 0.2f) / size) - 1) * wide * 0.2f * size;
          },
          size == 0.82f ? Hex(0x1b2f66) : Hex(0x86aaf0), size == 0.82f ? Hex(0x15264f) : Hex(0x3a5ca8), 0,
          1.5f);
  });
  std::vector<std::string_view> avatars;
  for (Ref child : spot.object->children)
    if (child->active && !AvatarOf(*child).empty()) avatars.push_back(AvatarOf(*child));
  float high = std::min(rect.h * 0.78f, rect.w * 0.9f), apart = high * 0.8f;
  for (std::size_t i = 0; i < avatars.size(); ++i)
    DrawFigure(
        canvas, avatars[i],
        {rect.Center().x + (float(i) - float(avatars.size() - 1) / 2) * apart, rect.y + rect.h * 0.885f},
        high);
}

void Painter::DrawRibbon(std::string_view picture, Rect rect, float alpha) {
  std::string_view word = WordOn(picture);
  if (word.empty()) return DrawSymbol(picture, rect, alpha);
  bool bad = word == "失败";
  canvas.Painted(
      bad ? "ribbonbad" : "ribbon", rect,
      [=](Picture& image) {
        float w = float(image.width), h = float(image.height);
        Color top = bad ? Hex(0x8a94ae) : Hex(0xff6a52), low = bad ? Hex(0x4c566e) : Hex(0xb8202a);
        auto ends = [=](glm::vec2 p) {
          return std::max(
              std::abs(p.y - h * 0.58f) - h * 0.27f,
              std::abs(p.x - w / 2) - w * 0.49f + h * 0.16f * (1 - std::abs(p.y - h * 0.58f) / (h * 0.27f)));
        };
        image.Paint(ends, low, Darker(low, 0.6f));
        image.PaintBox(
            {w * 0.1f, h * 0.08f, w * 0.8f, h * 0.74f},
            {h * 0.12f, top, low, Hex(0xffeab0), Hex(0xb87c30), std::max(h * 0.04f, 1.f), 0, 0.6f});
      },
      alpha);
  canvas.Text(Fit(word, rect.h * 0.5f, rect.w * 0.76f, rect.h, true),
              {rect.x, rect.y - rect.h * 0.05f, rect.w, rect.h}, Align::Center, kGolden, alpha);
}

void Painter::Draw(const Stage& stage, const Spot& spot) {
  const Object& o = *spot.object;
  const Rect& rect = spot.rect;
  bool isPressed = stage.Pressed() == spot.object;
  float alpha = spot.alpha;
  auto text = [&](Color usual) {
    canvas.Text(spot.text, rect, spot.align, {.top = spot.ink ? kInk : LetterColor(o, usual)}, alpha);
  };
  switch (spot.look) {
    case Look::Nothing: break;
    case Look::Dim: break;
    case Look::Page: canvas.Painted("page", rect, PaintPage); break;
    case Look::Splash:
      canvas.Painted("splash", rect, [](Picture& image) { PaintSplash(image, true); });
      break;
    case Look::Night: canvas.Painted("night", rect, [](Picture& image) { PaintSplash(image, false); }); break;
    case Look::Header:
      canvas.Painted("header", {rect.x + 20, rect.y + rect.h - 9, rect.w - 40, 10}, [](Picture& image) {
        float w = float(image.width), h = float(image.height);
        image.Paint(
            [=](glm::vec2 p) { return std::abs(p.y - h / 2) - h * 0.2f * (1 - std::abs(p.x / w * 2 - 1)); },
            Hex(0xffe9b0), Hex(0xc98f35));
        image.Paint([=](glm::vec2 p) { return std::abs(p.x - w / 2) + std::abs(p.y - h / 2) - h * 0.5f; },
                    Hex(0xfff3cc), Hex(0xd99a3a));
      });
      break;
    case Look::Popup: canvas.Box(rect, kPopup, alpha); break;
    case Look::Strip: canvas.Box(rect, kStrip, alpha); break;
    case Look::Board: canvas.Box(rect, kBoard, alpha); break;
    case Look::Panel: canvas.Box(rect, kPanel, alpha); break;
    case Look::Shade: canvas.Box(rect, kShade, alpha); break;
    case Look::EdgeBar:
      canvas.Box({rect.x - 4, rect.y == 0 ? -4 : rect.y, rect.w + 8, rect.h + 4}, kEdgeBar, alpha);
      break;
    case Look::Row: canvas.Box(rect, isPressed ? kRowOn : kRow, alpha); break;
    case Look::RowOn: canvas.Box(rect, kRowOn, alpha); break;
    case Look::Cell: canvas.Box(rect, isPressed ? kRowOn : kCell, alpha); break;
    case Look::CellOn: canvas.Box({rect.x - 5, rect.y - 5, rect.w + 10, rect.h + 10}, kRowOn, alpha); break;
    case Look::Chip: canvas.Box(rect, kChip, alpha); break;
    case Look::Fade:
      canvas.Shape({{rect.x, rect.y},
                    {rect.x + rect.w, rect.y},
                    {rect.x + rect.w, rect.y + rect.h},
                    {rect.x, rect.y + rect.h}},
                   {Hex(0x0d1838, 0), Hex(0x0d1838, 0), Hex(0x0d1838, 0.92f), Hex(0x0d1838, 0.92f)});
      break;
    case Look::Text: text(kCream); break;
    case Look::Heading: text(Hex(0xfff0c4)); break;
    case Look::Small: text(kPale); break;
    case Look::Value: text(kGold); break;
    case Look::Title: canvas.Text(spot.text, rect, Align::Center, kGolden, alpha); break;
    case Look::Logo: canvas.Text(spot.text, rect, Align::Center, kGolden, alpha); break;
    case Look::Number:
      canvas.Text(spot.text, rect, spot.align, {.top = LetterColor(o, Color(1)), .rim = true}, alpha);
      break;
    case Look::Medal: {
      double place = GLToNumber(o.text);
      const Color metals[] = {Hex(0xffc83c), Hex(0xc4d2e6), Hex(0xe09a5c)};
      Color metal = place >= 1 && place <= 3 ? metals[int(place) - 1] : Hex(0x2c4888);
      if (o.text.size() < 4)
        canvas.Box({rect.Center().x - 26, rect.y, 52, rect.h},
                   {26, metal * Color(1.2, 1.2, 1.2, 1), Darker(metal), glm::mix(metal, Color(1), 0.6f),
                    Darker(metal, 0.5f), 2.5f, 5, 0.6f},
                   alpha);
      canvas.Text(spot.text, rect, Align::Center, {.top = Color(1), .rim = true}, alpha);
      break;
    }
    case Look::Tile: DrawTile(spot, alpha); break;
    case Look::Symbol:
    case Look::Badge:
      if (o.kind != Kind::Label)
        DrawSymbol(HasPicture(o) ? PictureOf(o) : std::string_view(o.name), rect, alpha, o.grey);
      break;
    case Look::Stamp:
    case Look::Banner: {
      std::string name = NameAndPicture(o);
      if (spot.look == Look::Stamp || !WordOn(name).empty())
        DrawRibbon(name, rect, alpha);
      else
        canvas.Painted(
            "poster" + name, rect, [&](Picture& image) { PaintPoster(image, name); }, alpha, o.grey);
      break;
    }
    case Look::Dot: canvas.Box(rect.Inset(rect.w * 0.14f), kDot, alpha); break;
    case Look::Button:
    case Look::MainButton:
    case Look::QuietButton:
    case Look::SignButton: DrawButton(spot, isPressed); break;
    case Look::Tool: DrawTool(spot, isPressed); break;
    case Look::Building: {
      float side = rect.h - 26;
      Rect house{rect.Center().x - side / 2, rect.y + (isPressed ? 3 : 0), side, side};
      canvas.Painted(
          "house" + o.name, house, [&](Picture& image) { PaintBuilding(image, o.name); }, alpha,
          !o.enabled || o.grey);
      float wide = spot.text.width + 22;
      canvas.Box({rect.Center().x - wide / 2, rect.y + side - 4, wide, 30}, kShade, alpha);
      canvas.Text(spot.text, {rect.x, rect.y + side - 4, rect.w, 29}, Align::Center,
                  {.top = kCream, .rim = true}, alpha);
      break;
    }
    case Look::Close:
      canvas.Box(isPressed ? rect.Inset(3) : rect, kClose);
      DrawSymbol("close", rect.Inset(14));
      break;
    case Look::Tab: {
      bool on = o.on || spot.ink;
      if (on)
        canvas.Box(rect, kTabOn, alpha);
      else if (spot.text.lines.empty())
        canvas.Box(rect, kChip, alpha);
      canvas.Text(spot.text, rect, Align::Center,
                  {.top = on         ? kInk
                          : o.locked ? Hex(0x6f80a6)
                                     : kPale},
                  alpha);
      break;
    }
    case Look::EdgeTab: {
      if (o.on) canvas.Glow(rect.Center(), rect.w * 0.62f, Hex(0xffc860, 0.6f));
      float size = o.on ? 62 : 52;
      DrawSymbol(spot.frame ? PictureOf(*spot.frame) : std::string_view(o.name),
                 {rect.Center().x - size / 2, rect.y + 34 - size / 2, size, size}, alpha, o.locked);
      canvas.Text(spot.text, {rect.x, rect.y + rect.h - 34, rect.w, 30}, Align::Center,
                  o.on ? kGolden : Ink{.top = kPale, .rim = true}, alpha);
      break;
    }
    case Look::Check: {
      Rect box{rect.x, rect.y + (rect.h - 40) / 2, 40, 40};
      canvas.Box(box, {11, Hex(0x0b1533), Hex(0x182a56), Hex(0x7896d4), Hex(0xa6bfee), 2});
      if (o.on) DrawSymbol("check", box.Inset(3));
      canvas.Text(spot.text, {rect.x + 52, rect.y, rect.w - 52, rect.h}, Align::Left, {.top = kCream});
      break;
    }
    case Look::Slider:
    case Look::Bar: {
      canvas.Box(rect, kWell);
      float filled = (rect.w - 6) * float(std::clamp(o.value, 0.0, 1.0));
      if (filled > 2) canvas.Box({rect.x + 3, rect.y + 3, std::max(filled, rect.h - 6), rect.h - 6}, kFilled);
      if (spot.look == Look::Slider && !o.call.empty())
        canvas.Box({rect.x + std::max(filled - 17, -4.f), rect.y - 5, 40, 40}, kTabOn);
      break;
    }
    case Look::Input: {
      canvas.Box(rect, kWell);
      Rect inner{rect.x + 18, rect.y, rect.w - 36, rect.h};
      bool isTyped = stage.input == spot.object;
      if (o.text.empty() && !isTyped)
        canvas.Text(Fit("点击输入", 24, inner.w), inner, Align::Left, {.top = Hex(0x6f86b8)});
      canvas.Text(spot.text, inner, Align::Left, {.top = kCream});
      if (isTyped) {
        float end = inner.x + spot.text.width;
        Paragraph composing = Fit(stage.composing, 25, std::max(inner.x + inner.w - end, 60.f), rect.h);
        canvas.Text(composing, {end, rect.y, composing.width, rect.h}, Align::Left, {.top = kGold});
        canvas.Fill({end + composing.width + 3, rect.y + 15, 3, rect.h - 30}, kGold);
      }
      break;
    }
    case Look::Scene: DrawScene(spot); break;
  }
}

void Painter::DrawToasts() {
  float y = 330;
  for (auto toast = MessageBoxPanel::toasts.rbegin(); toast != MessageBoxPanel::toasts.rend() && y > 100;
       ++toast) {
    double age = Time.realTime - toast->since;
    if (age > kToastSeconds) break;
    float alpha = float(std::clamp((kToastSeconds - age) / 0.5, 0.0, 1.0));
    Paragraph text = Fit(toast->text, 28, 560);
    Rect box{(kWidth - text.width - 64) / 2, y, text.width + 64, text.height + 26};
    canvas.Box(box, kStrip, alpha);
    canvas.Text(text, box, Align::Center, {.top = kCream, .rim = true}, alpha);
    y -= box.h + 8;
  }
}

void Painter::DrawDialog() {
  const auto& dialog = MessageBoxPanel::dialogs.back();
  Paragraph text;
  Rect box = DialogBox(text);
  DrawDim(kScreen, box.Inset(12));
  canvas.Box(box, kPopup);
  canvas.Text(Fit(dialog.title.empty() ? "提示" : dialog.title, 38, box.w - 80, 60, true),
              {box.x, box.y + 16, box.w, 60}, Align::Center, kGolden);
  canvas.Text(text, {box.x + 30, box.y + 84, box.w - 60, box.h - 204},
              text.lines.size() > 2 ? Align::Left : Align::Center, {.top = kCream});
  auto buttons = DialogButtons();
  for (const DialogButton& button : buttons) {
    bool isMain = &button == &buttons.back();
    canvas.Box(button.rect, isMain ? kMain : kQuiet);
    canvas.Text(Fit(CaptionOf(MessageBoxResultTypes(button.result)), 29, button.rect.w - 20, 60, true),
                button.rect, Align::Center, {.top = isMain ? kInk : kCream});
  }
}

/// The game is busy: quiet points that run in a circle.
void Painter::DrawBusy() {
  for (int i = 0; i < 8; ++i) {
    float angle = float(i) * float(M_PI) / 4;
    float lit = float(std::fmod(Time.realTime * 8 - i + 800, 8)) / 8;
    Rect point{kWidth / 2 + std::cos(angle) * 34 - 6, kHeight / 2 + std::sin(angle) * 34 - 6, 12, 12};
    canvas.Box(point, {6, kGold, kGold}, 0.25f + 0.75f * (1 - lit));
  }
}

bool Painter::Moves() const {
  const auto& toasts = MessageBoxPanel::toasts;
  return canvas.LacksPictures() || (showsWorld && world.Moves()) || !UIUtility::IsInputFree() ||
         (!toasts.empty() && Time.realTime - toasts.back().since < kToastSeconds + 0.1);
}

}  // namespace View
