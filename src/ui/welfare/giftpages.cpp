// Pages of the welfare window for who comes: gifts for levels, check-ins, and codes.
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/activitylvcfg.h"
#include "data/template/checkintemplate.h"
#include "data/template/viptemplate.h"
#include "logic/gameformula.h"
#include "logic/hero.h"
#include "logic/serverawards.h"
#include "network/msgopenaward.h"
#include "network/wait.h"
#include "ui/claims.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/page.h"
#include "ui/welfare/giftcode.h"
#include "ui/welfare/welfarepage.h"

class CLevelGiftPage : public Page {
 public:
  void Draw() override {
    Claims claims;
    for (const ActivityLvCfg& gift : Rows<ActivityLvCfg>())
      claims.push_back({gift.index, g_Hero.GetLevel(), gift.lv, g_ServerAwards.IsGetLvPrize(gift.index),
                        Template::GetRewardItems(gift.prize, g_Hero.GetLevel())});
    // One that lies ahead stands where its level puts it, not behind those that are ready.
    std::ranges::stable_sort(claims, {}, &Claim::claimed);
    Fill(m_wnd[0], claims, [](Ref row, const Claim& claim) {
      row[0]->text = GameMessage("HeroLvGetPrizeText", claim.goal);
      ShowClaim(row, claim);
    });
  }
  void OnGetLvPrize() {
    ONCE();
    auto claim = Tapped<Claim>();
    if (claim && claim->IsClaimable()) g_MsgOpenAward.SendLvPrize(int(claim->id));
  }
  CALLS(CLevelGiftPage, OnGetLvPrize)
};
CLevelGiftPage g_LevelGiftPage;

/// Once a day; missed days can be made up for, as many as the VIP level allows.
class CCheckInPage : public Page {
 public:
  void OnOpen(Ref) override { isPlaced = false; }
  void Draw() override;
  void OnCheckIn();
  void OnRetroactive();
  void OnCloseBox() { Box()->active = false; }
  CALLS(CCheckInPage, OnCheckIn, OnRetroactive, OnCloseBox)

 private:
  enum Control { Month, Allowed, Days, Missed, Caption };
  bool isPlaced = false;  ///< the list has begun with today
  Ref Box() const { return m_wnd["Box"]; }
  /// He has missed days that the highest VIP level could make up for.
  bool CanMakeUpAsVip() const { return g_ServerAwards.GetCheckInSupplyNum(VipTemplate::MaxLevel()) > 0; }
  int Price() const { return GameFormula::GetRetroactiveCheckInPrice(g_ServerAwards.CheckIn()->supply); }
};
CCheckInPage g_CheckInPage;

void CCheckInPage::Draw() {
  const CheckInInfo* month = g_ServerAwards.CheckIn();
  m_wnd[Month]->active = m_wnd["BtnCheckIn"]->active = month != nullptr;
  if (!month) return;
  Fill(m_wnd[Month], FindAll<&CheckInTemplate::month>(month->month),
       [done = month->checkinnum](Ref cell, const CheckInTemplate* day) {
         Ref card = cell["ItemCardMini"];
         ItemCard::SetData(card, day->item, day->num);
         card[ItemCard::Name]->text = GameMessage("ChenckDaysText", day->day);
         cell["Done"]->active = day->day <= done;
         cell["Vip"]->text = day->viplv > 0 ? GameMessage("CheckInLvReq", day->viplv,
                                                          GameMessage("ToCn" + std::to_string(day->ratio)))
                                            : "";
       });
  if (!std::exchange(isPlaced, true)) ScrollTo(m_wnd[Month], month->checkinnum);
  const int allowed = VipTemplate::GetEffect(g_Hero.viplv, VipRightsTypes::CheckIn);
  m_wnd[Allowed]->text = GameMessage("ReCheckText", std::max(allowed - month->supply, 0), allowed);
  m_wnd[Days]->text = std::to_string(month->checkinnum);
  m_wnd[Missed]->text = std::to_string(g_ServerAwards.GetCheckInSupplyNum(g_Hero.viplv));
  const bool canNow = month->cansign == 1, canMakeUp = !canNow && CanMakeUpAsVip();
  m_wnd["Diamond"]->active = m_wnd["MakeUp"]->active = canMakeUp;
  m_wnd[Caption]->text =
      canMakeUp ? std::to_string(Price()) : GameMessage(canNow ? "NotCheckIn" : "OverCheckIn");
  m_wnd["BtnCheckIn"]->grey = !canNow && !canMakeUp;
  m_wnd["LabelTimes"]->text = std::to_string(month->supply + 1);
  m_wnd["LabelDiamond"]->text = std::to_string(Price());
}

void CCheckInPage::OnCheckIn() {
  ONCE();
  if (!g_ServerAwards.CheckIn()) return;
  if (g_ServerAwards.CheckIn()->cansign == 1) {
    g_MsgOpenAward.SendCheckInMsg();
  } else if (g_ServerAwards.GetCheckInSupplyNum(g_Hero.viplv) > 0) {
    Box()->active = true;
  } else if (CanMakeUpAsVip()) {
    Tell("LevelUpVipToSign");
  }
}

void CCheckInPage::OnRetroactive() {
  ONCE();
  if (!g_ServerAwards.CheckIn() || !Cost().Diamonds(Price()).Pay()) return;
  g_MsgOpenAward.SendRetroactiveCheckInMsg();
  OnCloseBox();
}

bool SendGiftCode(const std::string& code) {
  constexpr std::size_t kShortest = 8;
  const bool isValid = code.size() >= kShortest && std::ranges::all_of(code, [](char letter) {
                         return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
                                (letter >= 'a' && letter <= 'z');
                       });
  if (isValid) g_MsgOpenAward.SendGetGiftPackage(code);
  else Tell("SysSet_Error_GifeCode");
  return isValid;
}

class CGiftCodePage : public Page {
 public:
  void OnOpen(Ref) override { m_wnd[0]->text = ""; }
  void OnConfirmClick() {
    ONCE();
    SendGiftCode(std::exchange(m_wnd[0]->text, ""));
  }
  CALLS(CGiftCodePage, OnConfirmClick)
};
CGiftCodePage g_GiftCodePage;

namespace {

const WelfarePage kPages[] = {{1, "LevelGiftPage", {WELF_TYPE::Lv}},
                              {2, "CheckInPage", {WELF_TYPE::CheckIn}},
                              {6, "GiftCodePage", {WELF_TYPE::CDKey}}};

}  // namespace
