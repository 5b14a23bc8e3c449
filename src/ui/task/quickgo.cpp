// Where the player does what quests ask for, by their kind.
#include <algorithm>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/questtemplate.h"
#include "data/template/welfaretemplate.h"
#include "logic/clubmgr.h"
#include "logic/questsystem.h"
#include "logic/teams.h"
#include "ui/club/panelclubjoincreate.h"
#include "ui/guaji/panelguaji.h"
#include "ui/heropanel/panelherorelive.h"
#include "ui/heroup/panelheroup.h"
#include "ui/house/house.h"
#include "ui/house/panelhouse.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"
#include "ui/mines/panelresourceloot.h"
#include "ui/welfare/panelwelfare.h"
#include "ui/worldboss/worldbosspanel.h"

namespace {

using namespace QUEST_TYPE;
using Main = CPanelMain;

struct Route {
  std::vector<int> kinds;
  std::vector<Destination::Condition> gates;
  int tab = 0;                ///< of the main window, 0 for whichever shows
  std::string_view way = {};  ///< a destination with its gates, or just a window
  void (*then)() = nullptr;
  bool isTabFirst = false;  ///< it changes even when the way is closed
};

void FightMainStage() { g_GuaJiPanel.OnStart(); }

/// Opens the window of the first hero who fights.
template <int page, bool toMech = false>
void RaiseFirstHero() {
  const TeamLayout& team = g_Teams.GetTeamByIndex(1);
  auto hero = std::ranges::find_if(team, [](Id id) { return id > 0; });
  if (hero != team.end() && g_PanelMain.SetToggleValue(Main::WARRIOR))
    g_PanelHeroUp.OpenOfSuperLinik(page, *hero, toMech);
}

const Destination::Condition kInClub = When([] { return g_ClubMgr.IsJoinClub(); }, "ClubEnterNoClub");

const Route kRoutes[] = {
    {{QUEST_TYPE_KillCreature, QUEST_TYPE_UpHeroLevel}, {}, Main::BATTLE, {}, FightMainStage},
    {{QUEST_TYPE_EquipStrengthen, QUEST_TYPE_EquipAdvance, QUEST_TYPE_equipintensify, QUEST_EQUIPMENT_UPGRADE,
      QUEST_WEAR_GEM, QUEST_EQUIP_ADVANCE_NUMS, QUEST_WEAR_EQUIP_NUMS, QUEST_WEAR_QUALITY_EUQIP_NUMS,
      QUEST_WEAR_GEM_NUMS},
     {},
     Main::EQUIP},
    {{QUEST_TYPE_herostar, QUEST_TYPE_promotionfight, QUEST_WARRIOR_QUALITY_NUMS,
      QUEST_WARRIOR_BAG_SIZE_UP_NUMS, QUEST_LAYEROUT_NUMS},
     {},
     Main::WARRIOR},
    {{QUEST_DAILY_TALKWORLDCHANNEL, QUEST_FIGHT_SPEED_UP, QUEST_GUAJI_SPEED}, {}, Main::BATTLE},
    {{QUEST_TYPE_GetHero, QUEST_TYPE_WarriorCount, QUEST_TURN_EGG, QUEST_NET_SEARCH},
     {},
     Main::OPTION,
     "Gacha"},
    {{QUEST_TYPE_PVPCount, QUEST_TYPE_PVPWinCount, QUEST_ARENA}, {}, Main::OPTION, "Arena"},
    {{QUEST_TYPE_MoneyTreasure},
     {},
     0,
     {},
     [] { g_WelfarePanel.OpenWelfareByType(WELF_TYPE::FortuneCat, 1); }},
    {{QUEST_DAILY_ACTIVITY, QUEST_DAILY_DEFY, QUEST_DAILY_QUEST_TIMES}, {}, Main::OPTION, "Daily"},
    {{QUEST_EXPEDITION},
     {FromLevel(ConstantTemplate.ExpeditionOpenLv, "heroLevelOpen")},
     Main::OPTION,
     "Expedition"},
    {{QUEST_DO_EXPED}, {}, Main::OPTION, "Expedition"},
    {{QUEST_EQUIP_RECYCLE, QUEST_EQUIP_CREATE}, {}, 0, "Smelt"},
    {{QUEST_DAILY_CHARGE}, {}, 0, "Charge"},
    {{QUEST_WARRIOR_LEVEL_NUMS}, {}, 0, {}, RaiseFirstHero<1>},
    {{QUEST_BAG_SIZE_UP_NUMS}, {}, 0, "Storekeeper"},
    {{QUEST_POURCARD_NUMS}, {FromLevel(ConstantTemplate.FixsoulOpenLv)}, 0, "FixsoulPanel"},
    {{QUEST_PLUNDER_NUMS},
     {FromLevel(ConstantTemplate.PlunderLockLv)},
     Main::OPTION,
     {},
     [] { g_ResourceLoot.OpenPanel(1); }},
    {{QUEST_PLUNDER_DIAMONDNUMS}, {}, Main::OPTION, {}, [] { g_ResourceLoot.OpenPanel(2); }},
    {{QUEST_EQUIP_TRAIN}, {}, Main::EQUIP, "TrainPanel"},
    {{QUEST_WARRIOR_HELP}, {}, Main::WARRIOR, "HeroReinforcementsPanel"},
    {{QUEST_WARRIOR_RELIVE},
     {FromLevel(ConstantTemplate.DescomOpenLv), FromLevel(ConstantTemplate.RebirthOpenLv)},
     Main::WARRIOR,
     {},
     [] { g_HeroRelivePanel.OnOpenRelive(2); }},
    {{QUEST_WARRIORDESCOMDEN}, {FromLevel(ConstantTemplate.DescomOpenLv)}, Main::WARRIOR, "HeroRelivePanel"},
    {{QUEST_BOSS}, {}, Main::OPTION, {}, [] { g_WorldBossPanel.Enter(); }},
    {{QUEST_CHALLEGE, QUEST_HEROTRIAL}, {}, Main::OPTION, "Challenge"},
    {{QUEST_PKACTIVITY, QUEST_PKACTIVITYTIME},
     {FromLevel(ConstantTemplate.CompetitiveOpenLv)},
     Main::OPTION,
     "Ladder"},
    {{QUEST_LORDCRUSADE}, {}, Main::BATTLE, "Link7"},
    {{QUEST_WING}, {}, Main::OPTION, "Wing"},
    {{QUEST_MAGICSCOOL}, {}, Main::OPTION, "MagicSchool", nullptr, true},
    {{QUEST_HEROCHANGE},
     {FromLevel(ConstantTemplate.HeroChangeOpenLv)},
     Main::EQUIP,
     "ReincarnationPanel",
     nullptr,
     true},
    {{QUEST_MOTOR}, {}, Main::OPTION, "MotorcyclePanel"},
    {{QUEST_CLUB_INVEST},
     {kInClub},
     0,
     {},
     [] { g_PanelClubJoinCreate.OpenGetData(CPanelClubJoinCreate::Industry); }},
    {{QUEST_CLUB_BATTLE},
     {kInClub, FromLevel(ConstantTemplate.ClubStageLimit)},
     0,
     {},
     [] { g_PanelClubJoinCreate.OpenGetData(CPanelClubJoinCreate::Dungeon); }},
    {{QUEST_WARRIORDESMEMEROTY},
     {FromLevel(ConstantTemplate.CompetitiveOpenLv), [](bool) { return IsWayFree("HeroStage"); }},
     Main::OPTION,
     "HeroStage"},
    {{QUEST_WARRIOTREASURE}, {FromLevel(ConstantTemplate.WarriorMechOpenLv)}, 0, {}, RaiseFirstHero<0, true>},
    {{QUEST_WARRIOWEAPON}, {FromLevel(ConstantTemplate.WarriorWeaponOpenLv)}, 0, {}, RaiseFirstHero<6>},
    {{QUEST_TASK}, {}, 0, "Tasks"},
    {{QUEST_HEROSCREACA}, {}, Main::BATTLE, "SecretArea"},
    {{QUEST_HERODRESS},
     {FromLevel(ConstantTemplate.HeroDressOpenLv)},
     Main::BAG,
     {},
     [] { g_HousePanel.OnClickOpenNPC(CHouse::MainHero, true), GoTo("Dress"); }},
    {{QUEST_CROSSPK}, {}, Main::OPTION, "ServerPk"},
};

}  // namespace

/// A kind without a way counts as free.
bool CQuestSystem::QuickGo(int type) {
  auto route = std::ranges::find_if(kRoutes, [type](const Route& route) {
    return std::ranges::find(route.kinds, type) != route.kinds.end();
  });
  if (route == std::end(kRoutes)) return true;
  if (route->isTabFirst) g_PanelMain.SetToggleValue(route->tab);
  for (const auto& isMet : route->gates)
    if (!isMet(true)) return false;
  if (Destination::Find(route->way)) return GoTo(std::string(route->way), route->tab);
  if (route->tab && !g_PanelMain.SetToggleValue(route->tab)) return false;
  if (!route->way.empty()) UIUtility::ShowPanel(route->way);
  if (route->then) route->then();
  return true;
}
