// The player's own card with his name, face and VIP progress; his titles; sound, picture and notices; codes for
// gifts. Behind his head in the corner of the city.
#include <algorithm>

#include "data/gamemessage.h"
#include "host/device.h"
#include "lib/clock.h"
#include "lib/text.h"
#include "logic/bagmgr.h"
#include "logic/channel.h"
#include "logic/hero.h"
#include "logic/pushtags.h"
#include "logic/titles.h"
#include "network/msgplayerattr.h"
#include "network/msgtitle.h"
#include "ui/chat/chat.h"
#include "ui/cost.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/title/paneltitle.h"
#include "ui/vip/panelvip.h"
#include "ui/welfare/giftcode.h"
#include "ui/window.h"

namespace {

const Destination kWay("Settings", {}, "SyssetPanel");

enum Control {
  GiftBox = 2,
  Name,
  Head,
  Level,
  Experience,
  HeroLevel,
  Account,
  VipBar,
  VipText,
  VipLevel,
  VipNeeded,
  NewName,
  BelowTopVip = 16,
  RenameBox = 20,
  Music = 23,
  Sound,
  FirstQuality,
  InfoTab = 28,
  SystemTab,
  TitleTab,
  Titles = 39,
  TitlePower,
  TitleEmblem,
  TitleName,
  TitleDesc,
  TitleBonus,
  TitleTime,
  BtnEquip,
  BtnBind = 63,
  BindBox,
  BtnQQ,
  BtnWeChat
};
enum TitleControl { Icon, Unget, RowName, Worn };

constexpr int kQualities = 3, kLowestHeroLevel = 20;
constexpr Id kRenameCard = 14007;
constexpr const char* kPushSwitches[] = {"PK", "WorldBoss", "Fruit"};

bool HasRenameCard() { return g_bagMgr.Has({kRenameCard, 1}); }
Cost RenameCost() { return HasRenameCard() ? Cost().Items({{kRenameCard, 1}}) : Cost().Diamonds(500); }

/// What he has of his level, and all that it takes.
std::string ExperienceText() {
  const std::int64_t begin = g_Hero.GetMaxExp();
  if (g_Hero.GetExp() <= 0 && begin <= 0) return "-- / --";
  return std::to_string(g_Hero.GetExp() - begin) + " / " + std::to_string(g_Hero.GetNextExp() - begin);
}

}  // namespace

class CPanelSysSet : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void SecondUpdate(double) override;

  void OnClickCharacterInfo();
  void OnClickSystemInfo();
  void OnClickTitleInfo();

  void OnClickChangeHead();
  void OnClickVIP();
  void OnClickChangeName();
  void OnClickChangeNameCancel();
  void OnClickChangeNameOK();

  void OnClickGiftExchange();
  void OnClickGECancle();
  void OnClickGEOK();

  void OnClickMusic();
  void OnClickSound();
  void OnClickQuality1() { GameSetting::SetQuality(1); }
  void OnClickQuality2() { GameSetting::SetQuality(2); }
  void OnClickQuality3() { GameSetting::SetQuality(3); }
  void OnClickPush(int position);
  void OnClickChangeAccount();
  void OnClickLogoutSDK();

  // An account of another service that is bound to his own.

  void OnClickBind();
  void OnClickBindQQ();
  void OnClickBindWeChat();
  void OnClickExitBind();

  void OnClickGM() { UIUtility::ShowPanel("GMPanel"); }  ///< only developers have this button

  void OnClickTitle();
  void OnClickEquip();  ///< puts the title on that he looks at, or takes it off
  CALLS(CPanelSysSet, OnClickCharacterInfo, OnClickSystemInfo, OnClickTitleInfo, OnClickChangeHead,
        OnClickVIP, OnClickChangeName, OnClickChangeNameCancel, OnClickChangeNameOK, OnClickGiftExchange,
        OnClickGECancle, OnClickGEOK, OnClickMusic, OnClickSound, OnClickQuality1, OnClickQuality2,
        OnClickQuality3, OnClickPush, OnClickChangeAccount, OnClickLogoutSDK, OnClickBind, OnClickBindQQ,
        OnClickBindWeChat, OnClickExitBind, OnClickGM, OnClickTitle, OnClickEquip)

 private:
  bool MayBind();
  void ShowTitles();
  void ShowTitle();

  int title = 0;   ///< the one that he looks at
  Timer nextBind;  ///< a second tap in the bind box comes too early until then
};

CPanelSysSet g_PanelSysSet;

void CPanelSysSet::OnOpen(Ref) {
  title = 0;
  m_wnd[Music]->on = GameSetting::MusicVolume() > 0;
  m_wnd[Sound]->on = GameSetting::SoundVolume() > 0;
  for (int quality = 1; quality <= kQualities; ++quality)
    m_wnd[FirstQuality + quality - 1]->on = GameSetting::Quality() == quality;
  for (int i = 0; i < std::ssize(kPushSwitches); ++i) m_wnd[kPushSwitches[i]]->on = GetPushTag(i + 1);
  m_wnd["BtnGM"]->active = IsDeveloper();
  m_wnd[BindBox]->active = false;
  m_wnd[BtnQQ]->enabled = ScriptHelp::IsTencentInstalled();
  m_wnd[BtnWeChat]->enabled = ScriptHelp::IsWeChatInstalled();
}

void CPanelSysSet::Draw() {
  m_wnd[Name]->text = WithoutMarkup(g_Hero.GetName());
  m_wnd[Head]->texture = g_Hero.GetIcon();
  m_wnd[Level]->text = std::to_string(g_Hero.GetLevel());
  m_wnd[Experience]->text = ExperienceText();
  const int highest = CHero::GetMaxLv();
  m_wnd[HeroLevel]->text = std::to_string(std::min(std::max(g_Hero.GetLevel(), kLowestHeroLevel), highest)) +
                           " / " + std::to_string(highest);
  m_wnd[Account]->text = std::to_string(g_Hero.GetID());
  m_wnd["ItemCost"]->active = HasRenameCard();
  m_wnd["Cost"]->active = !HasRenameCard();
  Show(m_wnd[HasRenameCard() ? "Card" : "Diamonds"], RenameCost());
  VipProgress{m_wnd[VipLevel], m_wnd[BelowTopVip], m_wnd[VipNeeded], m_wnd[VipBar], m_wnd[VipText]}.Show();
  m_wnd[BtnBind]->active = !g_Hero.bind && ScriptHelp::GetServerConfig("AccountBinding") == "true";
  if (g_Hero.bind) m_wnd[BindBox]->active = false;
  ShowTitles();
}

void CPanelSysSet::OnClickCharacterInfo() { m_wnd[InfoTab]->Switch(true); }
void CPanelSysSet::OnClickSystemInfo() { m_wnd[SystemTab]->Switch(true); }

void CPanelSysSet::OnClickTitleInfo() {
  m_wnd[TitleTab]->Switch(true);
  title = 0;
  ShowTitles();
}

void CPanelSysSet::OnClickChangeHead() { UIUtility::ShowPanel("ChangeHeadIconPanel"); }
void CPanelSysSet::OnClickVIP() { GoTo("Vip"); }

void CPanelSysSet::OnClickChangeName() { m_wnd[RenameBox]->active = true; }

void CPanelSysSet::OnClickChangeNameCancel() {
  m_wnd[NewName]->text = "";
  m_wnd[RenameBox]->active = false;
}

void CPanelSysSet::OnClickChangeNameOK() {
  ONCE();
  const std::string name = m_wnd[NewName]->text;
  if (CheckInputValueIsIllegal(name) || !RenameCost().Pay()) return;
  if (name == g_Hero.GetName()) return Tell("WarriorArt_HeroNameIsSame");
  g_MsgPlayerAttr.ChangeHeroName(name);
  OnClickChangeNameCancel();
}

void CPanelSysSet::OnClickGiftExchange() { m_wnd[GiftBox]->active = true; }

void CPanelSysSet::OnClickGECancle() {
  m_wnd["AccountInput"]->text = "";
  m_wnd[GiftBox]->active = false;
}

void CPanelSysSet::OnClickGEOK() {
  ONCE();
  if (SendGiftCode(std::exchange(m_wnd["AccountInput"]->text, ""))) m_wnd[GiftBox]->active = false;
}

void CPanelSysSet::OnClickMusic() { GameSetting::SetMusicVolume(m_wnd[Music]->on ? 1 : 0); }
void CPanelSysSet::OnClickSound() { GameSetting::SetSoundVolume(m_wnd[Sound]->on ? 1 : 0); }

void CPanelSysSet::OnClickPush(int position) {
  if (position >= 1 && position <= std::ssize(kPushSwitches))
    SetPushTag(position, m_wnd[kPushSwitches[position - 1]]->on);
}

void CPanelSysSet::OnClickChangeAccount() { ScriptHelp::LeaveAccount("AccountRelation"); }
void CPanelSysSet::OnClickLogoutSDK() { ScriptHelp::LeaveAccount("OnClickLogoutSDK"); }

void CPanelSysSet::OnClickBind() { m_wnd[BindBox]->active = true; }

void CPanelSysSet::OnClickBindQQ() {
  if (MayBind()) ScriptHelp::BindQQ();
}
void CPanelSysSet::OnClickBindWeChat() {
  if (MayBind()) ScriptHelp::BindWeChat();
}
void CPanelSysSet::OnClickExitBind() {
  if (MayBind()) m_wnd[BindBox]->active = false;
}

/// Meanwhile the service opens, whichever he has tapped.
bool CPanelSysSet::MayBind() {
  if (!nextBind.IsOver()) return false;
  nextBind = Timer(2);
  return true;
}

void CPanelSysSet::ShowTitles() {
  const std::vector<CTitles::Shown> all = g_Titles.GetShowTitleList();
  if (!title && !all.empty()) title = all.front().row->entry;
  Fill(m_wnd[Titles], all, [this](Ref row, const CTitles::Shown& shown) {
    row[Icon]->texture = shown.row->iconPath;
    row[RowName]->text = shown.row->name;
    row[Unget]->active = !shown.IsActive();
    row[Worn]->active = shown.IsWorn();
    row["Check"]->active = shown.row->entry == title;
  });
  m_wnd[TitlePower]->text = std::to_string(std::int64_t(g_Titles.GetProperty().GetPower()));
  ShowTitle();
}

void CPanelSysSet::ShowTitle() {
  const TitleTemplate* row = Find<TitleTemplate>(title);
  if (!row) return;
  const CTitle* owned = g_Titles.GetActive(title);
  m_wnd[TitleEmblem]->texture = row->iconPath;
  m_wnd[TitleName]->text = row->name;
  m_wnd[TitleDesc]->text = row->desc;
  m_wnd[TitleBonus]->text = Property(row->property).GetTitleString();
  m_wnd[TitleTime]->text = TitleTimeText(*row, owned);
  m_wnd[BtnEquip]->grey = !owned;
  m_wnd[BtnEquip][0]->text = GameMessage(!owned          ? "TitleNotActive"
                                         : owned->iswear ? "TitleTakeOff"
                                                         : "TitlePutOn");
}

void CPanelSysSet::SecondUpdate(double) { ShowTitle(); }

void CPanelSysSet::OnClickTitle() {
  if (auto shown = Tapped<CTitles::Shown>()) title = shown->row->entry;
  ShowTitles();
}

void CPanelSysSet::OnClickEquip() {
  ONCE();
  const CTitle* owned = g_Titles.GetActive(title);
  if (!owned) return;
  if (owned->iswear) g_MsgTitle.CreateTakeoff(title);
  else g_MsgTitle.CreatePuton(title);
}
