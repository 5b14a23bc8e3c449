// The heroes, stages and stories: what one table says must hold in the others.
#include "data/stagetables.h"
#include "data/template/activitygathertemplate.h"
#include "data/template/avatartemplate.h"
#include "data/template/battleperformancetemplate.h"
#include "data/template/bestteam.h"
#include "data/template/bufftemplate.h"
#include "data/template/characterchattemplate.h"
#include "data/template/config_relief_fate.h"
#include "data/template/creaturetemplate.h"
#include "data/template/effecttemplate.h"
#include "data/template/facetemplate.h"
#include "data/template/loadingtemplate.h"
#include "data/template/localizationtemplate.h"
#include "data/template/logotemplate.h"
#include "data/template/missileavatartemplate.h"
#include "data/template/reinfheropowertemplate.h"
#include "data/template/skilltemplate.h"
#include "data/template/spelllocalizationtemplate.h"
#include "data/template/stagebreaktemplate.h"
#include "data/template/stagehelpertemplate.h"
#include "data/template/stagetemplate.h"
#include "data/template/stageviptemplate.h"
#include "data/template/storytalkavatartemplate.h"
#include "data/template/uitexturetemplate.h"
#include "data/template/warriorcompoundtemplate.h"
#include "data/template/warriordeifybaseattrtemplate.h"
#include "data/template/warriorenhancedeifytemplate.h"
#include "data/template/warriorlevelbasetemplate.h"
#include "data/template/warriorleveltemplate.h"
#include "data/template/warriormarkdeifytemplate.h"
#include "data/template/warriorpourcardtemplate.h"
#include "data/template/warriorresolvetemplate.h"
#include "data/template/warriorupgradetemplate.h"
#include "data/texttables.h"
#include "data/warriortables.h"
#include "tabletest.h"

using World = TableTest;

TEST_F(World, EveryHeroIsWhole) {
  for (auto& card : Rows<WarriorCardTemplate>()) {
    Exists<AvatarTemplate>(card.avatarID, card.name);
    Exists<AvatarTemplate>(card.avatarWaken, card.name);
    // A look of 0 means no weapon. A look without an avatar is turned into -1, because Exists has
    // to let 0 pass, as for a nextcard of 0 below, and the gap would go unnoticed.
    for (int look : {card.weapon, card.weapon2, card.weaponWaken, card.weaponWaken2})
      if (look) Exists<AvatarTemplate>(Template::GetWeaponAvatar(look) ?: -1, card.name);
    for (auto& [bone, effect] : card.effects) Exists<EffectTemplate>(effect, card.name);

    auto& skills = FindAll<&SkillTemplate::warriorid>(card.entry);
    EXPECT_GE(skills.size(), 3u) << card.name;
    // For heroes, skill i has type i + 1, so code may take the number of a skill for its place.
    // The main character, with classify 0, is exempt.
    for (std::size_t i = 0; i < skills.size(); ++i) {
      EXPECT_TRUE(!card.classify || skills[i]->type == int(i) + 1)
          << "the place of a skill is its number, " << card.name;
      EXPECT_TRUE(Find<SpellLocalizationTemplate>(skills[i]->name)) << skills[i]->name;
      // An unknown key comes back as it is, and a formula that cannot be worked out keeps its
      // braces, so both checks are needed to find a text that was not filled in.
      std::string text = Template::GetSpellDescription(skills[i]->desc, 3);
      EXPECT_TRUE(text != skills[i]->desc && text.find('{') == text.npos) << text;
    }
    if (!card.classify) continue;  // the main character

    // The last digit of a card is its quality: card 25014 has quality 4.
    EXPECT_EQ(card.quality, card.entry % 10);
    EXPECT_TRUE(FindBy<&WarriorCompoundTemplate::card>(card.entry)) << card.entry;
    EXPECT_FALSE(Template::GetHeroUpLevelTemplate(card.entry, 1).empty()) << card.entry;
    // The rows are numbered by character and skill. Card 25014 belongs to character 2501, so 2501
    // * 100 + 1 to 4 gives 250101 to 250104.
    for (int skill = 1; skill <= 4; ++skill)
      Exists<BattlePerformanceTemplate>(Template::GetWarriorModeId(card.entry) * 100 + skill, card.name);
    ExpectWholeLadder<&WarriorBreakTemplate::card, &WarriorBreakTemplate::breaktimes,
                      &WarriorBreakTemplate::attr>(card.entry);
    ExpectWholeLadder<&WarriorDestinyTemplate::card, &WarriorDestinyTemplate::level,
                      &WarriorDestinyTemplate::attr>(card.entry);
    // A step may go without a text, but a key that is given must lead to one.
    for (auto* level : FindAll<&WarriorBreakTemplate::card>(card.entry))
      EXPECT_TRUE(level->des.empty() || Find<SpellLocalizationTemplate>(level->des)) << level->des;

    auto* next = Template::GetWarriorQualityTemplate(card.entry);
    // Fatal, as the row is read below; the heroes after this one are then not checked.
    ASSERT_TRUE(next) << card.entry;
    Exists<WarriorCardTemplate>(next->nextcard, card.name);
    // The next quality is the next number, 25014 to 25015, and 0 marks the end of the line.
    EXPECT_TRUE(!next->nextcard || next->nextcard == card.entry + 1) << card.entry;
    // The breaks asked for can be at most as many as the card has rows for.
    EXPECT_LE(next->breakLv, int(FindAll<&WarriorBreakTemplate::card>(card.entry).size()))
        << "cannot be reached";

    // Not every hero has such a weapon; null just skips these checks. Where there is one, it needs
    // an avatar, exactly four marks, and an effect for each level.
    if (auto* weapon = Template::GetWarriorDeifyTemplate(card.entry)) {
      Exists<AvatarTemplate>(Template::GetWeaponAvatar(weapon->weaponAvatar) ?: -1, weapon->name);
      EXPECT_EQ(FindAll<&WarriorMarkDeifyTemplate::warriorid>(card.entry).size(), 4u) << weapon->name;
      for (auto* level : FindAll<&WarriorEnhanceDeifyTemplate::warriorid>(card.entry))
        EXPECT_NE(Template::GetWeaponEffect(weapon->weaponAvatar, level->effectType), "") << weapon->name;
    }
  }
}

TEST_F(World, HeroesAreNamedThatExist) {
  for (int card : ConstantTemplate.ChoosePartnersIds) Exists<WarriorCardTemplate>(card, "ChoosePartnersIds");
  std::map<int, int> last;  // the card of a group's row before
  for (auto& bond : Rows<config_relief_fate>()) {
    Exists<WarriorCardTemplate>(bond.warrid, bond.name);
    for (int partner : bond.fate) Exists<WarriorCardTemplate>(partner, bond.name);
    // A group not seen before starts at 0, so its first card passes. After that each card must be
    // higher than the last of its group, even if rows of other groups stand in between.
    EXPECT_GT(bond.warrid, last[bond.group]) << "levels of a bond stand lowest first, " << bond.name;
    last[bond.group] = bond.warrid;
    // The addresses are compared, so the type of a bond must be its place in the table.
    EXPECT_EQ(&bond, RowAt<config_relief_fate>(bond.type));
  }
  for (auto& team : Rows<BestTeam>()) {
    Exists<StageTemplate>(team.Battle, team.Title);
    // A recommended team fills all six places.
    EXPECT_EQ(team.Warrid.size(), 6u);
    for (int card : team.Warrid) Exists<WarriorCardTemplate>(card, team.Title);
  }
  for (auto& set : Rows<WarriorPourcardTemplate>())
    for (int card : {set.cardId1, set.cardId2, set.cardId3, set.cardId4})
      Exists<WarriorCardTemplate>(card, "a soul set");
}

TEST_F(World, EveryStageCanBePlayed) {
  // The main stages are numbered without a gap, so the next one can be reached by adding one. The
  // first missing number ends the test, since the row is read right after.
  for (int id = 10001; id <= ConstantTemplate.GuaJiStageMaxID; ++id) {
    auto* stage = Find<StageTemplate>(id);
    ASSERT_TRUE(stage) << "main stage " << id;
    EXPECT_TRUE(stage->stageType && stage->worldEntry) << id;
    EXPECT_GT(stage->time, 0) << "incomes are divided by it, " << id;
  }
  for (auto& stage : Rows<StageTemplate>()) {
    EXPECT_TRUE(Find<StageHelperTemplate>(stage.positionType)) << stage.title;
    // Any one of the three lists being empty is an error, as the negation covers all of them.
    EXPECT_FALSE(stage.refreshTime.empty() || stage.attack.empty() || stage.olineMonster.empty())
        << stage.title;
    EXPECT_EQ(stage.appearPro.size(), 3u) << stage.title;
    for (int creature : stage.olineMonster) EXPECT_TRUE(Find<CreatureTemplate>(creature)) << stage.title;
    Exists<StageTemplate>(stage.needStageEntries, stage.title);
    Exists<StageBreakTemplate>(stage.pricetype, stage.title);
    // The condition decides how many stories belong to a stage: 3 needs two, any other condition
    // one, and 0 none.
    EXPECT_EQ(stage.story.size(), stage.condition == 3 ? 2u : stage.condition ? 1u : 0u) << stage.title;
    for (int story : stage.story) Exists<Story>(story, stage.title);
  }
  for (auto& creature : Rows<CreatureTemplate>())
    for (Id avatar : {creature.avatarEntry, creature.leftWeaponAvatarEntry, creature.rightWeaponAvatarEntry})
      Exists<AvatarTemplate>(avatar, creature.name);
  for (auto& kind : Rows<StageActivityTemplate>())
    for (auto& [stage, level] : kind.stageEntries) {
      Exists<StageTemplate>(stage, kind.name);
      EXPECT_TRUE(FindBy<&StageVipTemplate::stageid>(stage)) << stage;
    }
  // The other direction of the check above: a stage names its gift, and the gift must name a stage
  // that points back to it. The stage is dereferenced, so it has to exist.
  for (auto& gift : Rows<StageBreakTemplate>())
    EXPECT_EQ(Find<StageTemplate>(gift.stageid)->pricetype, gift.entry);
}

TEST_F(World, SkillsShowEffectsThatExist) {
  // Takes the part before the first semicolon: "120;35" gives 120. Without a semicolon find
  // returns npos and substr keeps the whole cell.
  auto id = [](std::string_view cell) { return Id(GLToNumber(cell.substr(0, cell.find(';')))); };
  for (auto& skill : Rows<BattlePerformanceTemplate>()) {
    Exists<MissileAvatarTemplate>(id(skill.MissileID), skill.Desc);
    for (Id effect : {Id(skill.HurtEffectID), Id(skill.GroundEffectID), id(skill.ExplosionEffectID)})
      Exists<EffectTemplate>(effect, skill.Desc);
  }
  for (auto& buff : Rows<BuffTemplate>())
    for (auto* effect : {&buff.AppearEffect, &buff.Effect, &buff.EndEffect})
      Exists<EffectTemplate>(id(*effect), buff.Desc);
}

TEST_F(World, EverySpeakerHasAPlace) {
  for (auto& line : Rows<Story>()) {
    Exists<Story>(line.nextid, line.dialogue);
    // Roles 0 and 1 are neither creature nor card, so they are not looked up.
    if (line.Role < 2) continue;
    auto* creature = Find<CreatureTemplate>(line.Role);
    auto* card = Find<WarriorCardTemplate>(line.Role);
    // At least one of the two is now known to exist, which the choice in the next line relies on.
    // A creature goes before a card with the same number.
    ASSERT_TRUE(creature || card) << line.id;
    EXPECT_TRUE(Find<StoryTalkAvatarTemplate>(creature ? creature->avatarEntry : card->avatarID)) << line.id;
  }
}

TEST_F(World, FeaturesFindWhatTheyAskFor) {
  // Both professions need something to say in each of the five time limits, ten pairs in all.
  for (int profession : {1, 2})
    for (int hour = 1; hour <= 5; ++hour)
      EXPECT_FALSE((FindAll<&CharacterChatTemplate::type, &CharacterChatTemplate::timeLimit>(profession, hour)
                        .empty()));
  for (int scene : {4, 5, 6, 7}) EXPECT_FALSE(FindAll<&CharacterChatTemplate::type>(scene).empty()) << scene;
  for (int quality = 1; quality <= 6; ++quality) EXPECT_TRUE(Find<WarriorResolveTemplate>(quality));
  // Sorted by power, with equal neighbours allowed, so the row for a given strength can be found
  // by going up the table.
  EXPECT_TRUE(std::ranges::is_sorted(Rows<reinfheropowertemplate>(), {}, &reinfheropowertemplate::fight));
  EXPECT_EQ(Rows<WarriorUpgradeTemplate>().size(), 100u) << "the highest level of a skill";
  EXPECT_EQ(Find<WarriorDeifyBaseattrTemplate>(1)->Reset2Items, (Items{{10026, 3, 0}}));
  EXPECT_EQ(FindBy<&ActivityGatherTemplate::type>("80")->stage, 10503);
  EXPECT_EQ(Find<FaceTemplate>(24)->name, "#24");
  EXPECT_TRUE(Find<UITextureTemplate>("icon_motor_gold"));
  EXPECT_TRUE(FindBy<&logotemplate::name>("ITUNES_7"));
  EXPECT_EQ(GameLocalization::GetValue("ui_crit"), "A");
  EXPECT_EQ(GameLocalization::GetValue("ui_none"), "");
}

TEST_F(World, IdsTellCardAndCharacter) {
  // A long id carries the card in front: 250140017 without its last four digits is card 25014, and
  // without one more digit character 2501. Short numbers such as 1234 and 2 stay as they are, and
  // a negative id gives 0 for both.
  struct {
    Id hero;
    int card, character;
  } cases[] = {
      {250140017, 25014, 2501}, {25014, 25014, 2501}, {1234, 1234, 1234}, {2, 2, 2}, {0, 0, 0}, {-5, 0, 0}};
  for (auto& c : cases) {
    EXPECT_EQ(Template::GetWarriorNewTypeId(c.hero), c.card);
    EXPECT_EQ(Template::GetWarriorModeId(c.hero), c.character);
  }
  EXPECT_EQ(Template::GetWarriorCardTemplate(250140017), Find<WarriorCardTemplate>(25014));
}

TEST_F(World, HeroesGrow) {
  // Card 25014 has the health of a tank and no physical attack.
  PropertyPairs first = Template::GetHeroUpLevelTemplate(25014, 1);
  ASSERT_EQ(first.size(), 9u);
  // The first property at level 1 is the base value times the factor of this card: 481 * 2.17 =
  // 1043.77.
  EXPECT_DOUBLE_EQ(first[0].second, 481 * 2.17);
  // A property of value 0 stays in the list, so the size is 9 even for a hero who lacks one.
  EXPECT_EQ(first[1], std::pair(6, 0.0));
  // Level 0 and an unknown card both give an empty list and no error.
  EXPECT_TRUE(Template::GetHeroUpLevelTemplate(25014, 0).empty());
  EXPECT_TRUE(Template::GetHeroUpLevelTemplate(1, 1).empty());

  int breaks = FindAll<&WarriorBreakTemplate::card>(25014).size();
  EXPECT_EQ(Template::GetHeroBreakNextTalen(25014, 1)->breaktimes, 2);
  EXPECT_EQ(Template::GetHeroBreakNextTalen(25014, 2)->breaktimes, 2);
  // Only the steps from 1 to the number of breaks have an answer; below and above that the result
  // is null.
  for (int from : {-1, 0, breaks + 1}) EXPECT_EQ(Template::GetHeroBreakNextTalen(25014, from), nullptr);
  EXPECT_EQ(Template::GetHeroDestinyNextTalen(25014, 3)->level, 4);
  EXPECT_EQ(Template::GetHeroDestinyNextTalen(999, 1), nullptr);

  // Qualities outside the range, such as -1 and 22, give 0, just as a quality without a sub-level
  // does.
  for (auto [quality, level] : {std::pair{-1, 0}, {2, 0}, {5, 3}, {21, 5}, {22, 0}})
    EXPECT_EQ(Template::GetQualitySubLevel(quality), level);

  for (auto* card : Template::GetWarriorCardTemplateByQualityAndClassfy(5, 1))
    EXPECT_EQ(FindBy<&WarriorCompoundTemplate::card>(card->entry)->show, 1);
  EXPECT_FALSE(Template::GetWarriorCardTemplateByQualityAndClassfy(4, 1).empty());
}

TEST_F(World, SkillTextsAreFilledIn) {
  auto text = [](const char* words, const char* values, int level = 0) {
    // Each call puts its row under the same key, so the text looked up is the one just given.
    JsonValue row = {{"key", "Text_test"}, {"text", words}, {"values", values}};
    EXPECT_EQ(g_Table<SpellLocalizationTemplate>.Put(row), "");
    return Template::GetSpellDescription("Text_test", level);
  };
  // The values are read by name: dmgBase is 2.1 and becomes 100 * 2.1 = 210, and round gives 4.
  EXPECT_EQ(text("造成{Mul(100,GetSpellField(dmgBase))}%伤害，持续{GetSpellField(round)}回合",
                 "dmgBase:2.1;round:4;values:lv;"),
            "造成210%伤害，持续4回合");
  // The level comes from the caller and not from the values: 2 * 7 = 14.
  EXPECT_EQ(text("{Mul(2,GetSpellField(lv))}", "values:lv;", 7), "14");
  // An unknown field, a missing argument or an unbalanced brace leaves the whole text as it was
  // written.
  for (const char* broken : {"{GetSpellField(none)}", "{Mul(2,}", "{Mul(2)}", "{1", "{}", "{2)}"})
    EXPECT_EQ(text(broken, ""), broken);
  std::string nested;
  // 100,000 openings of four characters make 400,000, and with the two braces 400,002 must come
  // back. A parser that went one call deeper for each of them without a limit would run out of
  // stack.
  for (int i = 0; i < 100'000; ++i) nested += "Mul(";
  EXPECT_EQ(text(("{" + nested + "}").c_str(), "").size(), nested.size() + 2);
  EXPECT_EQ(Template::GetSpellDescription("Text_unknown"), "Text_unknown");
}

TEST_F(World, ConversationsEnd) {
  auto ids = [](int first) {
    std::vector<int> lines;
    for (auto* line : Template::GetStoryTalk(first)) lines.push_back(line->id);
    return lines;
  };
  // The talk stops at 166 although 167 exists: the chain of nextid decides, not the numbering.
  EXPECT_EQ(ids(164), (std::vector{164, 165, 166})) << "help arrives after this line";
  EXPECT_EQ(ids(167), (std::vector{167, 168}));
  EXPECT_EQ(ids(0), std::vector<int>{});
  // A table that goes in circles: 901, 902, 903, 902 ...
  for (auto [id, next] : {std::pair{901, 902}, {902, 903}, {903, 902}}) {
    JsonValue row = {{"id", id}, {"nextid", next}};
    g_Table<Story>.Put(row);
  }
  // The talk ends before the first line that would be heard a second time, here 902. Without that
  // rule the walk would never finish.
  EXPECT_EQ(ids(901), (std::vector{901, 902, 903}));
}

TEST_F(World, DailyStagesAreToldByTheirNumber) {
  // Stage 1106 belongs to kind 2, while 0 is the answer for a stage that no kind lists.
  EXPECT_EQ(Template::GetStageActivityTypeByStageID(1106), 2);
  EXPECT_EQ(Template::GetStageActivityTypeByStageID(1107), 0);
  EXPECT_FALSE(Template::IsStageActivityOpen(3));
  EXPECT_TRUE(Template::IsStageActivityOpen(4));
}

TEST_F(World, TipsFollowTheLevel) {
  // The maximum itself is excluded: level 29 gets the tip for 30, and level 30 already the one for
  // 60.
  for (int level : {30, 60}) {
    JsonValue row = {{"maxlv", level}, {"content", {"below " + std::to_string(level)}}};
    g_Table<LoadingTemplate>.Put(row);
  }
  EXPECT_EQ(Template::GetLoadingInfo(29), "below 30");
  EXPECT_EQ(Template::GetLoadingInfo(30), "below 60");
  // Level 95 lies above both new rows, so the text has to come from the table's own rows.
  const std::string veterans = Template::GetLoadingInfo(95);
  EXPECT_TRUE(!veterans.empty() && !veterans.starts_with("below"));
}
