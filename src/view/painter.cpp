#include "view/painter.h"

#include <algorithm>
#include <cmath>

#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "view/signs.h"

namespace View {
namespace {

constexpr double kToastSeconds = 2.6;

Color Hex(unsigned code, float alpha = 1) {
  return {float(code >> 16 & 255) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255, alpha};
}

const Color kInk = Hex(0x3a1f08), kCream = Hex(0xfdf3dc), kPale = Hex(0xa9c0ea), kGold = Hex(0xffd87a);

const BoxLook kPopup{26, Hex(0x27427c), Hex(0x101c40), Hex(0xffe4a0), Hex(0x9c6a26), 3, 26, 0.5f};
const BoxLook kPanel{18, Hex(0x1b3060, 0.82f), Hex(0x122148, 0.82f), Hex(0x4f72b8, 0.8f), Hex(0x2a437c, 0.8f), 1.5f};
const BoxLook kStrip{20, Hex(0x0b1533, 0.86f), Hex(0x0b1533, 0.78f), Hex(0xf0c870, 0.9f), Hex(0xa87830, 0.9f), 1.5f, 10};
const BoxLook kRow{16, Hex(0x2c4784), Hex(0x1d3265), Hex(0x5e82c8), Hex(0x2d4885), 1.5f, 6, 0.35f};
const BoxLook kCell{14, Hex(0x263e75), Hex(0x182a57), Hex(0x4d6fb3), Hex(0x263f78), 1.5f, 4, 0.25f};
const BoxLook kSelected{16, Hex(0xffc94d, 0.2f), Hex(0xffa21f, 0.26f), Hex(0xfff0b0), Hex(0xffb838), 3};
const BoxLook kButton{18, Hex(0x5b93ea), Hex(0x2b55b0), Hex(0xb9d6ff), Hex(0x1c3b85), 2, 8, 0.6f};
const BoxLook kMain{20, Hex(0xffe08a), Hex(0xe8901c), Hex(0xfff6cf), Hex(0xa75c10), 2.5f, 10, 0.7f};
const BoxLook kQuiet{18, Hex(0x2b4276), Hex(0x1d2f5c), Hex(0x6f8fcc), Hex(0x39538e), 2, 5, 0.2f};
const BoxLook kOff{18, Hex(0x59627a), Hex(0x3d4560), Hex(0x838ca6), Hex(0x4a536e), 2, 5, 0.2f};
const BoxLook kTab{16, Hex(0x1f3566), Hex(0x16264d), Hex(0x45659f), Hex(0x2b447c), 1.5f, 4};
const BoxLook kTabOn{16, Hex(0xffdf8e), Hex(0xe9992a), Hex(0xfff4cb), Hex(0xb56a15), 2, 8, 0.6f};
const BoxLook kClose{31, Hex(0xe8604a), Hex(0xa3231f), Hex(0xffd9a0), Hex(0x8a4a1c), 2.5f, 8, 0.6f};
const BoxLook kWell{15, Hex(0x070d22), Hex(0x101c40), Hex(0x22386c), Hex(0x4e6db0), 2};
const BoxLook kFilled{15, Hex(0xa6f06a), Hex(0x2fa83a), Hex(0xe4ffc4), Hex(0x1d7a2c), 1.5f, 0, 0.7f};
const BoxLook kDot{20, Hex(0xff7a5c), Hex(0xd81f25), Hex(0xfff0dd), Hex(0xffc9a8), 2, 5, 0.6f};

const char* CaptionOf(MessageBoxResultTypes button) {
  static constexpr const char* captions[] = {"关闭", "确定", "取消", "中止", "重试", "忽略", "是", "否", "一", "二", "三", "充值", "加入", "打开", "前往公会", "前往背包"};
  return captions[static_cast<int>(button)];
}

Rect DialogBox(Paragraph& text) {
  text = Fit(MessageBoxPanel::dialogs.back().text, 29, 540, 600);
  float height = std::max(text.height + 230, 330.f);
  return {48, (kHeight - height) / 2, kWidth - 96, height};
}

/// Letters keep a colour that was set; white, the usual one, becomes that of the place where they stand.
Color LetterColor(const Object& o, Color usual) { return glm::vec3(o.color) == glm::vec3(1) ? usual : o.color; }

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
  SDL_SetRenderDrawColor(canvas.Renderer(), 4, 7, 18, 255);
  canvas.Clip(nullptr);
  SDL_RenderClear(canvas.Renderer());

  const Rect screen{0, 0, kWidth, kHeight};
  Rect clip = screen;
  canvas.Clip(&clip);
  for (const Arranged* window : stage.Windows())
    for (const Spot& spot : window->spots) {
      if (!(spot.clip == clip)) clip = spot.clip, canvas.Clip(&clip);
      if (spot.object) Draw(stage, spot);
    }
  canvas.Clip(&screen);
  if (Ref carried = stage.Carried()) {
    Spot spot;
    spot.object = carried;
    spot.rect = {stage.Point().x - 52, stage.Point().y - 52, 104, 104};
    DrawIcon(spot, 0.85f);
  }
  if (!MessageBoxPanel::dialogs.empty()) DrawDialog();
  DrawToasts();
  if (!UIUtility::IsInputFree()) DrawBusy();
  canvas.Clip(nullptr);
}

void Painter::DrawIcon(const Spot& spot, float alpha) {
  const Object& o = *spot.object;
  const std::string& picture = o.kind == Kind::Texture ? o.texture : o.sprite;
  if (picture.empty() || picture == "None") return;
  bool isSmall = spot.rect.w < 60;
  canvas.Painted((isSmall ? "sign" : "tile") + picture, spot.rect, [&](Picture& image) { isSmall ? PaintSign(image, picture) : PaintTile(image, picture); }, alpha, o.grey);
}

void Painter::Draw(const Stage& stage, const Spot& spot) {
  const Object& o = *spot.object;
  const Rect& rect = spot.rect;
  bool isPressed = stage.Pressed() == spot.object;
  const std::string& picture = o.kind == Kind::Texture ? o.texture : o.sprite;
  float alpha = o.alpha;
  switch (spot.look) {
    case Look::Nothing: break;
    case Look::Dim: canvas.Fill(rect, {0.01, 0.02, 0.07, 0.62}); break;
    case Look::Page:
      canvas.Painted("page", rect, [](Picture& image) {
        float w = float(image.width), h = float(image.height);
        image.PaintBox({0, 0, w, h}, {0, Hex(0x1c3570), Hex(0x0a1230)});
        image.Paint([=](glm::vec2 p) { return glm::length((p - glm::vec2(w / 2, h * 0.1f)) * glm::vec2(1, 1.4f)); }, Hex(0x5c90ff, 0.5f), Hex(0x5c90ff, 0.5f), 0, w * 1.5f);
      });
      break;
    case Look::Header:
      canvas.Painted("header", {rect.x + 20, rect.y + rect.h - 8, rect.w - 40, 8}, [](Picture& image) {
        float w = float(image.width), h = float(image.height);
        image.Paint([=](glm::vec2 p) { return std::abs(p.y - h / 2) - h * 0.22f * (1 - std::abs(p.x / w * 2 - 1)); }, Hex(0xffe9b0), Hex(0xc98f35));
        image.Paint([=](glm::vec2 p) { return std::abs(p.x - w / 2) + std::abs(p.y - h / 2) - h * 0.5f; }, Hex(0xfff3cc), Hex(0xd99a3a));
      });
      break;
    case Look::Popup: Plate(rect, kPopup, alpha); break;
    case Look::Strip: Plate(rect, kStrip, alpha); break;
    case Look::Panel: Plate(rect, kPanel, alpha); break;
    case Look::RowPlate: Plate(rect, isPressed ? kSelected : kRow, alpha); break;
    case Look::CellPlate: Plate(rect, kCell, alpha); break;
    case Look::Selected: Plate(rect, kSelected, alpha); break;
    case Look::Frame: {
      int quality = QualityOf(picture);
      if (quality == 0) break;
      Color color = QualityColor(quality);
      Plate(rect, {rect.w * 0.14f, Color(glm::vec3(color), 0), Color(glm::vec3(color), 0.28f), glm::mix(color, Color(1), 0.4f), color * Color(0.75, 0.75, 0.75, 1), 4});
      break;
    }
    case Look::Title: canvas.Text(spot.text, rect, Align::Center, kGold, true, alpha); break;
    case Look::Logo: canvas.Text(spot.text, rect, Align::Center, LetterColor(o, kGold), true, alpha); break;
    case Look::Text: canvas.Text(spot.text, rect, spot.align, LetterColor(o, kCream), false, alpha); break;
    case Look::Caption: {
      const Object& on = o.kind == Kind::Label && o.parent && (o.parent->kind == Kind::Button || o.parent->kind == Kind::Toggle) ? *o.parent : o;
      bool isOnGold = on.kind == Kind::Button && on.enabled && !on.grey && on.style == "main";
      canvas.Text(spot.text, rect, spot.align, isOnGold ? kInk : LetterColor(o, o.kind == Kind::Label && on.kind == Kind::Label ? kPale : kCream), !isOnGold, alpha);
      break;
    }
    case Look::Icon: DrawIcon(spot, alpha); break;
    case Look::Banner:
      if (!picture.empty() && picture != "None") canvas.Painted("tile" + picture, rect, [&](Picture& image) { PaintTile(image, picture); }, alpha, o.grey);
      break;
    case Look::Badge:
    case Look::Stamp:
      if (o.kind != Kind::Label) canvas.Painted("sign" + (picture.empty() ? o.name : picture), {rect.x + (rect.w - rect.h) / 2, rect.y, rect.h, rect.h}, [&](Picture& image) { PaintSign(image, picture.empty() ? o.name : picture); }, alpha, o.grey);
      break;
    case Look::Dot: Plate(rect.Inset(rect.w * 0.14f), kDot); break;
    case Look::Button:
    case Look::MainButton:
    case Look::QuietButton:
    case Look::SignButton: {
      const BoxLook& look = !o.enabled || o.grey ? kOff : spot.look == Look::MainButton ? kMain : spot.look == Look::Button ? kButton : kQuiet;
      Plate(isPressed ? rect.Inset(3) : rect, look, alpha);
      if (spot.look == Look::SignButton && o.children.empty())
        canvas.Painted("sign" + o.name, rect.Inset(rect.w * 0.2f), [&](Picture& image) { PaintSign(image, o.name); }, alpha, !o.enabled);
      break;
    }
    case Look::Close:
      Plate(isPressed ? rect.Inset(3) : rect, kClose);
      canvas.Painted("signclose", rect.Inset(15), [](Picture& image) { PaintSign(image, "close"); });
      break;
    case Look::Tab:
      Plate(rect, o.on ? kTabOn : kTab);
      canvas.Text(spot.text, rect, Align::Center, o.on ? kInk : kPale);
      break;
    case Look::Check: {
      Rect box{rect.x, rect.y + (rect.h - 40) / 2, 40, 40};
      Plate(box, {10, Hex(0x0b1533), Hex(0x16264d), Hex(0x6f8fcc), Hex(0x9db6e6), 2});
      if (o.on) canvas.Painted("signcheck", box.Inset(3), [](Picture& image) { PaintSign(image, "check"); });
      canvas.Text(spot.text, {rect.x + 52, rect.y, rect.w - 52, rect.h}, Align::Left, kCream);
      break;
    }
    case Look::Slider:
    case Look::Bar: {
      Plate(rect, kWell);
      float filled = (rect.w - 6) * float(std::clamp(o.value, 0.0, 1.0));
      if (filled > 6) Plate({rect.x + 3, rect.y + 3, std::max(filled, rect.h - 6), rect.h - 6}, kFilled);
      if (spot.look == Look::Slider) Plate({rect.x + filled - 18 + 3, rect.y - 5, 40, 40}, kTabOn);
      break;
    }
    case Look::Input: {
      Plate(rect, kWell);
      Rect inner{rect.x + 16, rect.y, rect.w - 32, rect.h};
      bool isTyped = stage.input == spot.object;
      canvas.Text(spot.text, inner, Align::Left, kCream);
      if (isTyped) canvas.Fill({inner.x + spot.text.width + 3, rect.y + 15, 3, rect.h - 30}, kGold);
      break;
    }
    case Look::Scene: Plate(rect, kWell); break;
    case Look::Footer: Plate(rect, kStrip); break;
  }
}

void Painter::DrawToasts() {
  float y = 330;
  for (auto toast = MessageBoxPanel::toasts.rbegin(); toast != MessageBoxPanel::toasts.rend() && y > 100; ++toast) {
    double age = Time.realTime - toast->since;
    if (age > kToastSeconds) break;
    float alpha = float(std::clamp((kToastSeconds - age) / 0.5, 0.0, 1.0));
    Paragraph text = Fit(toast->text, 28, 560);
    Rect box{(kWidth - text.width - 64) / 2, y, text.width + 64, text.height + 26};
    Plate(box, kStrip, alpha);
    canvas.Text(text, box, Align::Center, kCream, true, alpha);
    y -= box.h + 8;
  }
}

void Painter::DrawDialog() {
  canvas.Fill({0, 0, kWidth, kHeight}, {0.01, 0.02, 0.07, 0.62});
  const auto& dialog = MessageBoxPanel::dialogs.back();
  Paragraph text;
  Rect box = DialogBox(text);
  Plate(box, kPopup);
  canvas.Text(Fit(dialog.title.empty() ? "提示" : dialog.title, 36, box.w - 80, 60, true), {box.x, box.y + 16, box.w, 60}, Align::Center, kGold, true);
  canvas.Text(text, {box.x + 30, box.y + 84, box.w - 60, box.h - 204}, Align::Center, kCream);
  auto buttons = DialogButtons();
  for (const DialogButton& button : buttons) {
    bool isMain = &button == &buttons.back();
    Plate(button.rect, isMain ? kMain : kButton);
    canvas.Text(Fit(CaptionOf(MessageBoxResultTypes(button.result)), 29, button.rect.w - 20, 60, true), button.rect, Align::Center, isMain ? kInk : kCream, !isMain);
  }
}

/// The game is busy: quiet points that run in a circle.
void Painter::DrawBusy() {
  for (int i = 0; i < 8; ++i) {
    float angle = float(i) * float(M_PI) / 4;
    float lit = float(std::fmod(Time.realTime * 8 - i + 800, 8)) / 8;
    Rect point{kWidth / 2 + std::cos(angle) * 34 - 6, kHeight / 2 + std::sin(angle) * 34 - 6, 12, 12};
    Plate(point, {6, kGold, kGold}, 0.25f + 0.75f * (1 - lit));
  }
}

bool MovesByItself() {
  const auto& toasts = MessageBoxPanel::toasts;
  return !UIUtility::IsInputFree() || (!toasts.empty() && Time.realTime - toasts.back().since < kToastSeconds + 0.1);
}

}  // namespace View
