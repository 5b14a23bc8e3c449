// What the desktop view promises for every layout, also for those that are written later.
#include <gtest/gtest.h>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/file.h"
#include "ui/window.h"
#include "view/stage.h"

namespace {

using View::Look;
using View::Rect;

class ViewTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    static const std::string errors = Layouts::LoadAll();
    ASSERT_EQ(errors, "");
  }
};

/// Gives texts to labels that get theirs in the game, rows to lists, pictures to sprites.
void FillIn(Ref object) {
  if (object->kind == Kind::Label && object->text.empty()) object->text = "等级 12";
  if (object->kind == Kind::Sprite && object->sprite.empty()) object->sprite = "item_1";
  if (object->kind == Kind::Texture && object->texture.empty()) object->texture = "item_2";
  if (object->kind == Kind::List && object->row)
    for (int i = 0; i <= object->visible * std::max(object->columns, 1); ++i) {
      Ref row = Instantiate(object->row, object);
      row->dataIndex = i;
    }
  for (Ref child : std::vector<Ref>(object->children)) FillIn(child);
}

bool IsButton(Look look) {
  return look == Look::Button || look == Look::MainButton || look == Look::QuietButton || look == Look::SignButton || look == Look::Close ||
         look == Look::Tab || look == Look::Check;
}

TEST_F(ViewTest, EveryLayoutIsReadableAndNoButtonLiesOnAnother) {
  for (const std::string& name : Layouts::Names()) {
    SCOPED_TRACE(name);
    Ref window = Instantiate(Layouts::Find(name));
    FillIn(window);
    View::Scrolled scrolled;
    View::Arranged arranged = View::Arrange(window, scrolled);
    std::vector<std::pair<Rect, std::string>> buttons;
    for (const View::Spot& spot : arranged.spots) {
      const std::string& control = spot.object->name;
      EXPECT_TRUE(spot.text.fits) << "the text of " << control << " is cut off";
      EXPECT_GE(spot.rect.x, -12) << control << " lies outside the screen";
      Rect shown = spot.rect.Common(spot.clip);
      if (!IsButton(spot.look) || shown.h <= 0) continue;
      for (auto& [other, its] : buttons) {
        Rect common = shown.Common(other);
        EXPECT_FALSE(common.w > 1 && common.h > 1) << control << " lies on " << its;
      }
      buttons.emplace_back(shown, control);
    }
    Destroy(window);
  }
}

TEST_F(ViewTest, TipsLeaveInSightWhatTheyTellAbout) {
  JsonValue ground = ParseJson(R"({"style": "hud", "controls": [
    {"button": "TopLeft", "text": "1", "place": [0, 0, 90, 90]}, {"button": "Right", "text": "2", "place": [630, 600, 90, 90]},
    {"button": "Middle", "text": "3", "place": [300, 600, 120, 90]}, {"button": "Bottom", "text": "4", "place": [10, 1190, 700, 90]}]})").value();
  JsonValue tip = ParseJson(R"({"style": "tips", "controls": [{"label": "Text", "text": "说明\n说明\n说明"}]})").value();
  ASSERT_EQ(Layouts::Put("GroundPanel", ground) + Layouts::Put("TipPanel", tip), "");
  UIUtility::ShowPanel("GroundPanel");
  UIUtility::ShowPanel("TipPanel");
  Ref window = UIUtility::GetPanelSceneObject("TipPanel");
  View::Stage stage;
  for (Ref button : UIUtility::GetPanelSceneObject("GroundPanel")->children) {
    SCOPED_TRACE(button->name);
    window->beside = button;
    stage.Update(0);
    Rect told = stage.PlaceOf(button).value(), telling = stage.PlaceOf(window).value();
    Rect common = told.Common(telling), onScreen = telling.Common({0, 0, View::kWidth, View::kHeight});
    EXPECT_TRUE(common.w <= 0 || common.h <= 0);
    EXPECT_EQ(onScreen, telling);
  }
  UIUtility::HidePanel("TipPanel");
  UIUtility::HidePanel("GroundPanel");
}

}  // namespace
