#include "logic/maincharacter.h"

#include <algorithm>

#include "data/template/fashiontemplate.h"
#include "data/template/maintransfertemplate.h"
#include "data/template/questtemplate.h"
#include "lib/lookup.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "logic/questsystem.h"

namespace {

const Prompt kPrompts[] = {
    {"HeroChange", [] { return g_Hero.IsHeroChangePrompt(); }},
};

/// A condition of a rebirth that is still to be met.
bool IsLeftToDo(int quest) {
  const CQuestData* data = g_QuestSystem.GetQuestData(quest);
  auto* row = Find<QuestTemplate>(quest);
  return row && row->mode == QUEST_MODE::QUEST_MODE_HeroChange && data &&
         data->QuestStatus == QUEST_STATUS::STATUS_IMCOMPLETE;
}

}  // namespace

int MainCharacter::GetMaxHeroChangeLevel() { return static_cast<int>(Rows<MainTransferTemplate>().size()); }

bool MainCharacter::IsHeroChangePrompt() const {
  if (changelv >= GetMaxHeroChangeLevel()) return false;
  auto* next = FindBy<&MainTransferTemplate::transferlv>(changelv + 1);
  return next && std::ranges::none_of(next->questids, IsLeftToDo);
}

Id MainCharacter::GetDressWeapon() const {
  auto* dress = FindBy<&FashionTemplate::id>(dressId);
  const int look = g_Hero.profession;
  return dress && look >= 1 && look <= std::ssize(dress->weaponId) ? dress->weaponId[look - 1] : 0;
}

bool MainCharacter::IsDressPartLock(int dress, int part) const {
  auto* unlocked = Lookup(dressLockIds, dress);
  return unlocked && unlocked->contains(part);
}

bool MainCharacter::IsDressUnLock(int dress) const {
  auto& parts = FindAll<&FashionTemplate::id>(dress);
  auto isUnlocked = [&](auto* part) { return IsDressPartLock(dress, part->partsid); };
  return !parts.empty() && std::ranges::all_of(parts, isUnlocked);
}

Property MainCharacter::GetAllDressProperty() const {
  Property all;
  for (auto& part : Rows<FashionTemplate>())
    if (IsDressPartLock(part.id, part.partsid)) all += Property(part.attr);
  return all;
}
