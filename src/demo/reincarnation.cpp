// The main character's rebirths. Who has reached the level for one has done the rest of its quests as well.
#include "data/template/maintransferskilltemplate.h"
#include "data/template/maintransfertemplate.h"
#include "data/template/questtemplate.h"
#include "demo/player.h"
#include "logic/questsystem.h"
#include "network/msgherochange.h"
#include "network/msgquest.h"

namespace Demo {

namespace {

struct Rebirths {
  int level = 0;
  int pos = 0;  ///< the skill that he has chosen
};
Kept<Rebirths> rebirths("rebirths");

int LevelFor(const MainTransferTemplate& step) {
  for (int id : step.questids)
    if (auto* quest = Find<QuestTemplate>(id); quest && quest->type == QUEST_TYPE::QUEST_TYPE_UpHeroLevel)
      return quest->typeDataCount;
  return 0;
}

const MainTransferTemplate* Next() {
  auto* step = FindBy<&MainTransferTemplate::transferlv>(rebirths->level + 1);
  return step && me->level >= LevelFor(*step) ? step : nullptr;
}

CQuestData StateOf(int id, const MainTransferTemplate& step) {
  auto* quest = Find<QuestTemplate>(id);
  const bool isDone = me->level >= LevelFor(step);
  const bool isLevel = quest->type == QUEST_TYPE::QUEST_TYPE_UpHeroLevel;
  return {id, isDone ? QUEST_STATUS::STATUS_COMPLETE : QUEST_STATUS::STATUS_IMCOMPLETE,
          isDone ? quest->typeDataCount : isLevel ? me->level : 0};
}

const AtLogin tell([] {
  Send(HEROCHANGE, 1, {{"Info", ToJson(*rebirths)}});
  TellQuests();
});

const Answers change(HEROCHANGE, 2, [](Json ask) {
  if (!Next()) return Refuse(ask);
  ++rebirths->level;
  Reply(ask);
});

const Answers choose(HEROCHANGE, 3, [](Json ask) {
  auto* skill = FindBy<&MainTransferSkillTemplate::pos>(ask["Pos"].As<int>());
  if (!skill || skill->transferlv > rebirths->level) return Refuse(ask);
  rebirths->pos = skill->pos;
  Reply(ask, {{"Pos", skill->pos}});
});

}  // namespace

void TellQuests() {
  boost::json::array quests;
  for (const MainTransferTemplate& step : Rows<MainTransferTemplate>())
    if (step.transferlv > rebirths->level)
      for (int id : step.questids) quests.push_back(ToJson(StateOf(id, step)));
  Send(QUEST, 1, {{"questInfo", quests}});
}

}  // namespace Demo
