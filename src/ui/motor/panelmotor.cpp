// The motorcycle's garage: runs that are left, the best score, and the ways to the prizes and the ranking.
#include "battle/gameunits/unitcreator.h"
#include "battle/stages/motorcyclestage.h"
#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/shoptables.h"
#include "logic/motor.h"
#include "network/msgmotor.h"
#include "ui/cost.h"
#include "ui/main/destinations.h"
#include "ui/models.h"
#include "ui/window.h"

namespace {

const Destination kWay("Link70", {FromLevel(ConstantTemplate.MotorOpenLv)}, "MotorcyclePanel");

enum Control { Best, Rider, Runs = 3 };
constexpr int kFirstProfession = 1;  // its weapon does not hinder him on the motorcycle

int RunPrice() {
  return Template::GetDiamondCost(Diamond_Cast_Type::MotorStageBuy,
                                  std::int64_t(g_Motor.buymotorfighttime) + 1);
}

/// The player on his motorcycle. He waits for it out of sight.
void ShowRider(Ref box) {
  PlayerLook look = PlayerLook::Mine();
  look.wing = 0;
  look.hasWeapon = look.icon == kFirstProfession;
  ShowModel(box, look, [box](Ref rider) {
    rider->animation = "Moto_Idle2";
    rider->active = false;
    ScriptHelp::LoadAvatar(UnitCreator::kMotor, [box, rider](Ref motor) {
      if (!rider) return Destroy(motor);
      box->AddAvatar(motor);
      rider->active = true;
    });
  });
}

}  // namespace

class CPanelMotor : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickRankReward();
  void OnClickDailyReward();
  void OnClickBeginStage();
  CALLS(CPanelMotor, OnClickRankReward, OnClickDailyReward, OnClickBeginStage)
};

CPanelMotor g_PanelMotor;

void CPanelMotor::OnOpen(Ref) { ShowRider(m_wnd[Rider]); }

void CPanelMotor::Draw() {
  m_wnd[Best]->text = std::to_string(g_Motor.mybestscore);
  m_wnd[Runs]->text =
      GameMessage("MotorFightDailyTimeLabel", g_Motor.figthdailytime, ConstantTemplate.MotorDailyTime);
}

void CPanelMotor::OnClickRankReward() {
  ONCE();
  g_MsgMotor.QueryMotorRankReward().ThenShow(m_wnd, [] { UIUtility::ShowPanel("MotorcycleRankPanel"); });
}

void CPanelMotor::OnClickDailyReward() { UIUtility::ShowPanel("MotorcycleDailyPanel"); }

void CPanelMotor::OnClickBeginStage() {
  ONCE();
  if (g_Motor.figthdailytime > 0) return CMotorcycleStage::Start();
  auto buy = [] {
    // A new day may have brought some while the question was open.
    if (g_Motor.figthdailytime <= 0 && Cost().Diamonds(RunPrice()).Else("DiamondLess").Pay())
      g_MsgMotor.QueryBuyMotorDaily();
  };
  AskInDialog(GameMessage("MotorFightDailyTimeBuyLabel", RunPrice()), buy, MessageBoxButtonTypes::OKCancel);
}
