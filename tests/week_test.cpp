// The first week in ./play, as a sensible player has it: up to a quarter of an hour four times a day. He does as the
// tutor says, claims what there is, raises his heroes, and fights on. What windows promise him he gets.
#include "battle/guaji.h"
#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "data/eventtables.h"
#include "data/itemtables.h"
#include "data/template/activeallranktemplate.h"
#include "data/template/activeexchangetemplate.h"
#include "data/template/activitylvcfg.h"
#include "data/template/activitypointtemplate.h"
#include "data/template/athleticstemplate.h"
#include "data/template/christmasranktemplate.h"
#include "data/template/config_magic_school.h"
#include "data/template/functiontemplate.h"
#include "data/template/paradetemplate.h"
#include "data/template/plundertemplate.h"
#include "data/template/questtemplate.h"
#include "data/template/rankprizemotocycletemplate.h"
#include "data/template/seven_quest.h"
#include "data/template/stageactivitytemplate.h"
#include "data/template/stagebreaktemplate.h"
#include "data/template/warriorleveltemplate.h"
#include "data/template/welfaretemplate.h"
#include "demo/server.h"
#include "logic/arena.h"
#include "logic/bagmgr.h"
#include "logic/carnival.h"
#include "logic/christmastree.h"
#include "logic/clubmgr.h"
#include "logic/contests.h"
#include "logic/dailyactivity.h"
#include "logic/draws.h"
#include "logic/hero.h"
#include "logic/idleincome.h"
#include "logic/magicschool.h"
#include "logic/mailbox.h"
#include "logic/motor.h"
#include "logic/plunder.h"
#include "logic/questsystem.h"
#include "logic/rewards.h"
#include "logic/runeslots.h"
#include "logic/serverawards.h"
#include "logic/teamequipbag.h"
#include "logic/teamgembag.h"
#include "network/msgarena.h"
#include "network/msgbag.h"
#include "network/msgchristmas.h"
#include "network/msgclub.h"
#include "network/msgcontest.h"
#include "network/msgegg.h"
#include "network/msgfestival.h"
#include "network/msggem.h"
#include "network/msgguaji.h"
#include "network/msgherochange.h"
#include "network/msgherorune.h"
#include "network/msglive.h"
#include "network/msgmagicschool.h"
#include "network/msgmail.h"
#include "network/msgmotor.h"
#include "network/msgopenaward.h"
#include "network/msgplayerattr.h"
#include "network/msgplunder.h"
#include "network/msgquest.h"
#include "network/msgsavvy.h"
#include "network/msgshop.h"
#include "network/msgstage.h"
#include "network/msgteamequip.h"
#include "network/msgwarrior.h"
#include "network/msgwing.h"
#include "newcomer.h"
#include "ui/battle/panelbattle.h"
#include "ui/guaji/panelguaji.h"
#include "ui/guide/guidehelper.h"
#include "ui/heropanel/panelhero.h"
#include "ui/main/panelmain.h"

namespace {

// Visit drives everything: it logs in, collects what grew meanwhile, then loops, obeying the tutor
// first and acting by himself only when nothing else happens. The helpers send requests and then
// Wait, because the checks of the next step read state that the answers change.
class Week : public Newcomer {
 protected:
  /// The answers of all that he has asked for arrive.
  void Wait() { Pass(0.2, 0.2); }
  static bool IsOpen(int level) { return g_Hero.GetLevel() >= level; }

  // Every prize is tested as ready and not yet taken before it is asked for. The requests go out
  // together and a single Wait at the end collects the answers, so no check here may depend on an
  // earlier claim of the same call.
  void Claim() {
    if (!g_MailBox.mails.empty()) g_MsgMail.GetAllPrize();
    for (const QuestTemplate& row : Rows<QuestTemplate>())
      if (const CQuestData* quest = g_QuestSystem.GetQuestData(row.id);
          quest && quest->QuestStatus == QUEST_STATUS::STATUS_COMPLETE && IsOpen(row.needLevel))
        g_MsgQuest.CompleteQuest(row.id);
    // A chest needs both enough activity points and an entry that is not among those already
    // taken.
    for (const auto& chest : Rows<ActivityPointTemplate>())
      if (g_QuestSystem.mActivityPoint >= chest.point && !g_QuestSystem.mGetActivity.contains(chest.entry))
        g_MsgLive.CreateOpenDaily(chest.entry);
    for (const auto& quest : Rows<seven_quest>())
      if (quest.days <= g_Carnival.carnivalDay && g_Carnival.IsClaimable(quest))
        g_MsgQuest.QuestGetCarnivalPrize(quest.id);
    for (const auto& gift : Rows<StageBreakTemplate>())
      if (gift.stageid < g_Hero.idStage && !g_IdleIncome.BreakStagePrize.contains(gift.type))
        g_MsgGuaJi.GetGuajiStageReward(gift.type);
    for (const auto& gift : Rows<ActivityLvCfg>())
      if (IsOpen(gift.lv) && !g_ServerAwards.IsGetLvPrize(gift.index)) g_MsgOpenAward.SendLvPrize(gift.index);
    // Days count from 1 and the list from 0, so day 1 reads element 0.
    for (int day = 1; day <= std::ssize(g_ServerAwards.openaward); ++day)
      if (g_ServerAwards.openaward[std::size_t(day - 1)] == CServerAwards::Ready) g_MsgOpenAward.GetGift(day);
    if (g_ServerAwards.IsCheckInPrompt()) g_MsgOpenAward.SendCheckInMsg();
    Wait();
  }

  /// Draws heroes, opens boxes, and makes gold of what is left.
  void Use() {
    constexpr int kDrawing = 4;
    const Id ticket = ConstantTemplate.GachaTickets;
    if (g_Hero.HasGuideId(kDrawing) && g_Draws.diaover == 0) g_MsgEgg.SentDiamondExtractMsg(false);
    if (g_Hero.HasGuideId(kDrawing) && g_bagMgr.Has({ticket, 1})) g_MsgEgg.SentHotPointMsg(int(ticket), 1);
    // The count is read once and the whole stack is used in one request. An item has one useType,
    // so at most one of the two requests below is sent for it.
    for (const ItemTemplate& item : Rows<ItemTemplate>()) {
      const int count = int(g_bagMgr.GetItemCount(item.entry));
      if (count > 0 && item.useType == UseItemType::UseToFixReward) g_MsgBag.UseItem(item.entry, count);
      // Where a box lets him choose, he takes the first reward on offer at his level.
      if (count > 0 && item.useType == UseItemType::UseToChoose)
        g_MsgBag.UseItemWithChoose(item.entry, Template::GetRewardItems(item.effect, g_Hero.GetLevel())[0].id,
                                   count);
    }
    // The row of type 1 at position 1 must exist, since it is dereferenced at once. The exchange
    // is asked for only when every one of its ingredients is owned.
    const auto& gold = *FindBy<&ActiveExchangeTemplate::type, &ActiveExchangeTemplate::pos>(1, 1);
    if (std::ranges::all_of(gold.subitem, [](const Item& item) { return g_bagMgr.Has(item); }))
      g_MsgFestival.QuestChristmasGift(gold.pos);
    if (IsOpen(ConstantTemplate.ClubLimitOpenLv) && !g_ClubMgr.IsJoinClub()) g_MsgClub.QuickJoinClub();
    if (IsOpen(ConstantTemplate.WelfareCatOpenLv) && !g_ServerAwards.freeCatCharge)
      g_MsgOpenAward.SendGetCatPrize();
    // A reserve is kept: at 300 diamonds or fewer he buys no gold.
    if (IsOpen(ConstantTemplate.WelfareCatOpenLv) && g_Hero.diamond > 300) g_MsgShop.GoldPoint();
    Wait();
  }

  /// What makes all of his heroes stronger.
  void Equip() {
    // The comma makes Wait part of the condition, so the pieces below are chosen for the team as
    // it stands after the change.
    if (!g_Hero.IsWarriorAllFull()) g_HeroPanel.OnClickAutoAdjustTeam(), Wait();
    if (!IsOpen(ConstantTemplate.EquipOpenLv)) return;
    constexpr int kSmelting = 8;
    // Wearing comes before smelting. Pieces are melted down only when none is better than what is
    // worn, so no useful piece is lost, and only once more than 20 lie in the bag.
    if (const auto pieces = g_TeamEquipBag.GetBestPieces(); !pieces.empty())
      g_MsgTeamEquip.SendEquipQuickWearMsg(pieces);
    else if (g_Hero.HasGuideId(kSmelting) && g_TeamEquipBag.GetSize() > 20)
      g_MsgTeamEquip.SendQuickDecomposeMsg({1, 2, 3, 4, 5});
    if (const auto gems = g_TeamGemBag.GetOneKeyInsertArr();
        !gems.empty() && IsOpen(ConstantTemplate.GamOpenLv))
      g_MsgGem.QuestWear(gems);
    // The server counts the lines from 1 while the list is read from 0, hence the line - 1.
    for (int line = 1; line <= std::ssize(g_TeamEquipBag.GetUniting()); ++line)
      if (IsOpen(ConstantTemplate.UnitingOpenLv) &&
          Training::IsCanScienceOfUniting(g_TeamEquipBag.GetUniting()[std::size_t(line - 1)]))
        g_MsgSavvy.UpperAbility(line);
    // Only the first material is spent in each call; the rest waits for a later round of Visit.
    if (const Items feathers = g_bagMgr.GetWingMaterialWithoutFragment();
        !feathers.empty() && IsOpen(ConstantTemplate.WingLimit))
      g_MsgWing.RequestWingUpgrade({feathers[0]});
    if (IsOpen(ConstantTemplate.HeroChangeOpenLv) && g_Hero.IsHeroChangePrompt())
      g_MsgHeroChange.QueryChange();
    Wait();
  }

  /// One step for each piece that he wears and each hero of his team. False when there was none.
  bool Raise() {
    bool raises = false;
    // The loop runs over a copy of the worn pieces, so a change to the bag while requests go out
    // cannot upset the iteration.
    for (const auto& [slot, piece] : std::map(g_TeamEquipBag.GetAllEquips()))
      if (IsOpen(ConstantTemplate.EquipOpenLv) && g_TeamEquipBag.IsPosCanEh(slot))
        g_MsgTeamEquip.SendEquipEnhanceMsg(piece.id, 1), raises = true;
    // An advance does not set raises, so it does not by itself make Visit call Raise again.
    for (const auto& [slot, piece] : std::map(g_TeamEquipBag.GetAllEquips()))
      for (Id stone : ConstantTemplate.EquipAdvanceProp)
        if (g_TeamEquipBag.IsPosCanAdvanced(slot) && g_bagMgr.Has({stone, 1}))
          g_MsgTeamEquip.SendEquipAdvanceMsg({}, {stone}, piece.id);
    // Each hero sends at most one request per pass, and the order of the branches is the order of
    // preference: break, destiny, quality, runes, level. A hero with none of them reaches the
    // continue and does not count as raised.
    for (const WarriorPtr& hero : g_Hero.GetTeamSortWarriors(1)) {
      const Id id = hero->GetID();
      // The row of the level after his own: a hero of level 20 looks up row 21. It is dereferenced
      // only after CanWarriorUpLevel has said yes, which matters at the highest level, where there
      // may be no next row.
      const auto* next = Find<WarriorLevelTemplate>(hero->GetLevel() + 1);
      if (hero->IsCanBreak()) g_MsgWarrior.CreateStarUpMsg(id);
      else if (hero->IsCanDestiny()) g_MsgWarrior.RequestDestinyUp(id);
      else if (hero->IsCanQuality()) g_MsgWarrior.CreateCardAdvanceMsg(id);
      else if (hero->IsRuneToWear()) g_MsgHeroRune.CreateAutoWear(id, RuneSlots::FillEmpty(*hero));
      else if (hero->CanWarriorUpLevel() && next->transferlv) g_MsgWarrior.RequestWarriorLevelChange(id, 1);
      else if (hero->CanWarriorUpLevel()) g_MsgWarrior.RequestWarriorUpLevel(id, 1);
      else continue;
      raises = true;
    }
    // The answers must be in before the next pass, or the same step would be judged possible again
    // from old numbers.
    Wait();
    return raises;
  }

  /// What a window promises for this he gets.
  void Earn(Item promised, const std::function<void()>& ask) {
    // What he owns is counted before asking. With 500 owned and 20 promised he must have at least
    // 520 afterwards; more is accepted, since other income may arrive during the same Wait.
    const std::int64_t before = Demo::Owned(promised.id);
    ask(), Wait();
    EXPECT_GE(Demo::Owned(promised.id), before + promised.count) << "item " << promised.id;
  }

  /// His mine and his heroes' researches go on while he is away.
  void Work() {
    if (IsOpen(ConstantTemplate.CompetitiveOpenLv)) {
      const auto& mine = *Find<PlunderTemplate>(1);
      g_MsgPlunder.QuestAll(), Wait();
      // The mine has to be won before it yields, so the reward is calculated only after this
      // battle has been answered.
      if (!g_Plunder.IsOwn(mine.id)) g_MsgPlunder.QuestBattle(mine.id, {}), Wait();
      // What its last second brings comes by mail.
      if (const std::int64_t ready = g_Plunder.CalculateReward(mine);
          ready && g_Plunder.GetResInfo(mine.id)->left.Left() > 1)
        Earn({mine.item, ready}, [&] { g_MsgPlunder.QuestGetPrize(mine.id); });
    }
    // A copy again, because collecting and laying out change the researches while the loop runs.
    for (const auto& [id, research] : std::map(g_MagicSchool.researches)) {
      const int reward = FindBy<&config_magic_school::stageid>(id)->rewardid;
      const Item yield = Template::GetRewardItems(reward, g_Hero.GetLevel())[0];
      // The promise is the yield of one unit times what the heroes laid out there bring: a yield
      // of 10 with a factor of 3 promises 30.
      if (research.IsDone())
        Earn({yield.id, yield.count * research.YieldWith(research.layerout)},
             [&] { g_MsgMagicSchool.RequestGetPrize(id); });
      // Collecting comes first, then the research is started again with the first hero of the
      // list, so it works until the next visit.
      if (research.IsOpen() && !research.IsRunning())
        g_MsgMagicSchool.RequestLayerout(id, {g_Hero.GetAllWarrior()[0]->GetID()}), Wait();
    }
  }

  /// A ride, and what hangs on the tree.
  void Celebrate() {
    // The score grows with his level: 2000 at level 20.
    if (IsOpen(ConstantTemplate.MotorOpenLv) && g_Motor.figthdailytime > 0)
      g_MsgMotor.QueryMotorStageEnd({.score = 100 * g_Hero.GetLevel()});
    if (g_bagMgr.Has(g_ChristmasTree.Decoration())) g_MsgChristmas.RequestTreePlay();
    Wait();
  }

  /// The guard of an institute, or the weakest whom the arena offers. The tutor shows both first.
  bool FightsForMore() {
    constexpr int kArena = 5, kSchool = 74;
    for (const auto& [id, research] : g_MagicSchool.researches) {
      // An institute is passed over until the tutor has shown it, and also when it is open
      // already, was tried today, or asks for a higher level.
      if (!g_Hero.HasGuideId(kSchool) || research.IsOpen() || tooHard.contains(id) ||
          !IsOpen(FindBy<&config_magic_school::stageid>(id)->LV))
        continue;
      // Marked before the fight, won or lost, so each institute is tried once a day. Returning
      // right after the request also leaves the loop before the answer's changes to the researches
      // could matter to it.
      tooHard.insert(id);
      g_MsgMagicSchool.RequestFight(id), Wait();
      return true;
    }
    if (!g_Hero.HasGuideId(kArena) || !g_Arena.arenaLeftCnt || g_Arena.GetArenaCd() > 0) return false;
    g_MsgArena.QueryTargetMsg(), Wait();
    // The opponents must have arrived, as the smallest element is dereferenced without a check for
    // an empty list; hence the Wait after the query.
    const auto weakest = std::ranges::min_element(g_Arena.arenaTarget, {}, &ArenaOpponentRecord::fighting);
    g_MsgArena.SendBattleMsg(weakest->user_id, weakest->rank), Wait();
    return true;
  }

  /// A fight of the day that he has not had yet: the hardest in which he has not lost today.
  bool FightsDaily() {
    for (const auto& kind : Rows<StageActivityTemplate>()) {
      if (!g_DailyActivity.IsDailyStageOpen(kind.type) || g_DailyActivity.challengeCount[kind.type] <= 0)
        continue;
      // From the hardest stage downwards. The number counts from 1, so hardest 3 reads entry 2,
      // and a stage lost today gives way to the next easier one.
      for (int hardest = g_DailyActivity.CalculateHighestStage(kind.type); hardest > 0; --hardest) {
        const int stage = kind.stageEntries[std::size_t(hardest - 1)].first;
        if (tooHard.contains(stage)) continue;
        g_PanelMain.SetToggleValue(CPanelMain::OPTION);
        g_MsgStage.QueryDailyStage(stage);
        Wait();
        // The outcome can be read while the battle is still on show; Visit skips it in its next
        // round. Without a kind no battle has begun, so nothing is marked.
        if (StageManager.kind && !StageManager.IsStageWin()) tooHard.insert(stage);
        // False when the server started no battle, which lets Visit go on to the other fights
        // instead of waiting for one.
        return bool(StageManager.kind);
      }
    }
    return false;
  }
  // Daily stages lost and institutes tried today, in one set. The test clears it after the last
  // visit of each day.
  std::set<int> tooHard;

  /// The next main stage, as soon as it can be fought. False when he has lost there and is no stronger since.
  bool FightsOn() {
    const double power = g_Hero.GeMainBattle();
    // After a defeat with a power of 1000 he tries the same stage again only from 1020 on. Without
    // this rule he would lose there until the quarter of an hour is over.
    if (lostAt == g_Hero.idStage && power < lostWith * 1.02) return false;
    // A cooldown counts as still fighting: returning true keeps Visit going until the stage can be
    // started.
    if (g_GuaJi.BattleCDBeginTime > Time.GetServerTime() || !g_GuaJi.cooldown.IsOver()) return true;
    g_PanelMain.SetToggleValue(CPanelMain::BATTLE);
    g_GuaJiPanel.OnStart();
    Pass(0.4);
    if (!StageManager.kind || StageManager.IsStageWin()) return true;
    // Both belong together: the stage where he lost and the power he had when the fight began. A
    // stage number other than this one lifts the block.
    lostAt = g_Hero.idStage, lostWith = power;
    ++defeats;
    return true;
  }
  // No stage has been lost while lostAt is 0. The test compares defeats from day to day.
  int lostAt = 0, defeats = 0;
  double lostWith = 0;

  /// Every feature that has opened since the last time leads somewhere.
  void LooksAround() {
    // Stores the present level and keeps the old one. With 10 seen and level 14 reached, the
    // features of levels 11 to 14 are visited, each only once in the week.
    const int before = std::exchange(known, g_Hero.GetLevel());
    for (const FunctionTemplate& feature : Rows<FunctionTemplate>()) {
      const int level = int(ConstantTemplate.ByName(feature.Constant));
      if (level <= before || !IsOpen(level)) continue;
      EXPECT_TRUE(g_QuestSystem.QuickGo(feature.type)) << feature.Name;
      Pass(0.6);
      // A feature may open several windows on top of each other; five steps back clear the way for
      // the next one.
      for (int windows = 5; windows > 0; --windows) PanelStack::Back();
    }
  }
  int known = 0;  ///< the level up to which he has seen all

  /// What windows promise him by mail for tonight, by the first words of its title.
  std::map<std::string, Items> Promises(int day) {
    std::map<std::string, Items> all;
    // Each row whose rank does not lie beyond his overwrites the one before, so the last that fits
    // counts. With bands from 1, 4 and 11, a player of rank 6 gets the prize of band 4. This
    // relies on the rows standing in rising order.
    for (const AthleticsTemplate& band : Rows<AthleticsTemplate>())
      if (band.rank <= g_Arena.rank) all["竞技场"] = band.prize;
    // Days count from 0, so this holds on days 2 and 5 of the week.
    if (day % 3 == 2) {
      g_MsgContest.QuestLevelParadeInfo(), g_MsgContest.QuestFightParadeInfo(), Wait();
      all["等级比拼"] = ParadePrize(CContests::Level, g_Hero.GetLevel());
      all["战力比拼"] = ParadePrize(CContests::FightPower, g_Hero.GeMainBattle());
      for (const ActiveAllRankTemplate& row : Rows<ActiveAllRankTemplate>()) {
        // The row of rank 1 fetches the standings of its contest, so it has to come before the
        // other rows of the same type, which are compared with that answer.
        if (row.rank == 1) g_MsgContest.QueryActivity(row.activetype), Wait();
        if (row.rank == g_Contests.GetActivityRank(row.activetype))
          all[FindBy<&WelfareTemplate::activeType>(row.activetype)->name] = row.price;
      }
    }
    if (day == 4) {
      g_MsgChristmas.RequestRankInfo(), Wait();
      all["金猪送福"] = FindBy<&ChristmasRankTemplate::rank>(g_ChristmasTree.m_rank)->prize;
    }
    if (day == 6) {
      g_MsgMotor.QueryMotorRankReward(), Wait();
      all["极限摩托"] = FindBy<&RankprizeMotocycleTemplate::rank>(g_Motor.myrank)->price;
    }
    // A place without a prize brings no mail to look for, and ComeIn would fail over its title.
    std::erase_if(all, [](const auto& promise) { return promise.second.empty(); });
    return all;
  }
  // Filled on the second visit of each day and emptied by the next ComeIn.
  std::map<std::string, Items> promised;

  static Items ParadePrize(int parade, double reached) {
    const ParadeRecord& record = g_Contests.parades[parade];
    const auto own = std::ranges::find(record.info, g_Hero.GetName(), &ParadeRecord::Winner::name);
    // His place is his position in the list plus one: the third name gives 2 + 1 = 3. If he is not
    // listed, find returns the end, so ten winners make him the eleventh.
    Items prize = Template::GetParadeReward(parade, record.type, int(own - record.info.begin()) + 1);
    constexpr int kForAll = 1000;
    // Besides the prize for the place, every row for all whose limit he has reached is added, so
    // several limits pay together.
    for (const ParadeTemplate* row : FindAll<&ParadeTemplate::active, &ParadeTemplate::rank>(parade, kForAll))
      if (row->type == record.type && reached >= row->limit)
        prize.insert(prize.end(), row->prize.begin(), row->prize.end());
    return prize;
  }

  /// The first mails that he reads are those that he was promised.
  void ComeIn() {
    // Each visit is a new login, and two seconds are given for the mails to arrive.
    OnLoginBegin("week", "demo", "demo");
    Pass(2);
    // The exchange empties the promises as they are read, so the two visits that follow before new
    // ones are made do not look for the same mails again.
    for (const auto& [title, prize] : std::exchange(promised, {})) {
      const auto isMeant = [&](const MailRecord& mail) { return mail.title.starts_with(title); };
      const auto mail = std::ranges::find_if(g_MailBox.mails, isMeant);
      // A fatal failure leaves only ComeIn. Visit runs on, and the ASSERT_NO_FATAL_FAILURE in the
      // test stops the week.
      ASSERT_NE(mail, g_MailBox.mails.end()) << title << " has not paid";
      // ParadePrize joins several rows, so an item may stand in the prize more than once. It is
      // added up before it is compared with the mail.
      EXPECT_EQ(CMailBox::GetReward({*mail}), AddedUp(prize)) << title;
    }
  }

  void Visit() {
    ComeIn();
    Work(), Celebrate();
    // 900 seconds are the quarter of an hour that a visit may last.
    const double end = Time.GetServerTime() + 900;
    // Counts the seconds in which nothing happened. From the start it goes 0, 0.6, 1.2, 1.8, 2.4,
    // so in the fifth quiet round he begins to act by himself.
    for (double idle = 0; Time.GetServerTime() < end; idle += 0.6) {
      Pass(0.6, 0.6);
      const bool fights = StageManager.kind || StageManager.IsStageLoading();
      if (fights) g_BattlePanel.OnSkip();
      // One thing per round: Reads is tried only when Obeys had nothing to do.
      if (Obeys() || Reads() || fights) idle = 0;
      if (GuideHelper.IsRunning()) {
        const GuideStep* step = GuideHelper.Step();
        // While the tutor is running he does nothing of his own accord. If 90 seconds pass without
        // a step that can be obeyed, the guide is stuck. The step may be null, so it is checked
        // before it is named.
        ASSERT_LT(idle, 90) << "the tutor stands at " << (step ? step->panel + " " + step->ctrl : "");
      } else if (idle > 2) {
        Claim(), Use(), Equip();
        // Raise does all its work in the condition; it is repeated until a pass finds nothing to
        // raise.
        while (Raise()) {
        }
        // The first fight that can be had ends the chain, so there is at most one per round. The
        // visit is over early when all three decline.
        if (!FightsDaily() && !FightsForMore() && !FightsOn()) return;
      }
    }
  }
};

}  // namespace

TEST_F(Week, IsWorthPlaying) {
  constexpr double kHour = 3600;
  const double start = ScriptHelp::DeviceTime();
  double victory = start;
  int defeatsBefore = 0, daysWithDefeats = 0, carnivalQuests = 0;
  for (int day = 0; day < 7; ++day) {
    for (int visit = 0; visit < 4; ++visit) {
      const int stage = g_Hero.idStage;
      // Set from the start and not from the last visit, so the length of a visit does not shift
      // the next one. Day 2, visit 3 lies 2 * 24 + 3 * 4 = 60 hours after the start.
      ScriptHelp::SetDeviceTime(start + (day * 24 + visit * 4) * kHour);
      ASSERT_NO_FATAL_FAILURE(Visit());
      if (g_Hero.idStage > stage) victory = ScriptHelp::DeviceTime();
      // Visit 1 comes four hours after the first of the day and visit 2 eight hours after it;
      // midnight must fall between them. If the hours of the visits or the start change, this
      // number has to follow, or the promises are made for the wrong night.
      constexpr int kLastBeforeMidnight = 1;
      if (visit == kLastBeforeMidnight) promised = Promises(day);
      carnivalQuests = std::max(carnivalQuests, g_Carnival.GetCarnivalFinishedCounts());
      // Time is measured from the last visit that passed a stage, so a wall may hold him for a day
      // but not for 36 hours.
      EXPECT_LT(ScriptHelp::DeviceTime() - victory, 36 * kHour) << "he comes no further than " << stage;
    }
    LooksAround();
    tooHard.clear();
    // Adds one for a day with any defeat, however many: from 3 to 5 defeats adds 1, from 5 to 5
    // adds 0.
    daysWithDefeats += std::exchange(defeatsBefore, defeats) < defeats;
  }
  // Progress alone is not enough; a week with fewer than four days of resistance is too easy.
  EXPECT_GE(daysWithDefeats, 4);
  EXPECT_GE(carnivalQuests, g_Carnival.Achievements().back()->times) << "the last goal, for who doesn't pay";
  EXPECT_TRUE(RuneSlots::WearsAny(*g_Hero.GetTeamSortWarriors(1).front()));
  // More than 20 main stages must still lie ahead of him.
  EXPECT_LT(g_Hero.idStage, ConstantTemplate.GuaJiStageMaxID - 20) << "a road for the second week";
  // A single line logged as an error at any time in the week fails the test.
  for (const auto& [level, text] : ScriptHelp::logLines) EXPECT_NE(level, 'e') << text;
}
