#include "logic/playerinfo.h"

#include <algorithm>

#include "lib/lookup.h"
#include "lib/text.h"

CPlayerInfoMgr g_PlayerInfo;
CLEARED_AT_LOGIN(g_PlayerInfo);

namespace {

constexpr int kGems = 4;

/// What a list holds for a battle slot, from 1. With gaps it may come as an object.
Json At(Json list, int slot) { return list.IsObject() ? list[std::to_string(slot)] : list[slot - 1]; }

}  // namespace

void CPlayerInfoMgr::SetPlayerInfoData(const Json& info) {
  *this = {};
  if (Json user = info["UserInfo"]) UserInfo = user.As<PlayerUserInfo>();
  showrank = info["WingInfo"]["showrank"].As<int>();
  dressId = info["MainFashionID"].As<int>();

  std::map<Id, WarriorPtr> heroes;
  for (int slot = 1; slot <= kTeamSlots; ++slot) {
    Json record = At(info["WarriorInfo"], slot);
    if (!record) continue;
    auto hero = std::make_shared<Warrior>(record.As<WarriorInfo>());
    if (Json weapon = At(info["DeifyInfo"], slot)) Merge(hero->data, weapon);
    // Who wears no mech has an empty record.
    if (Json mech = At(info["Treasure"], slot); mech["cimeliaId"])
      TreasureInfo[hero->GetID()] = mech.As<CTreasure>();
    RuneInfo[hero->GetID()] = At(info["EnhanceLv"], slot).As<std::map<int, WornRune>>();
    FightInfo[hero->GetID()] = record["fighting"].Int();
    heroes[hero->GetID()] = hero;
  }
  for (const std::string& piece : Split(info["TeamInfo"]["team1"].Text(), ",")) {
    const JsonValue id(piece);
    if (auto hero = heroes.find(Json(id).Int()); hero != heroes.end()) HeroInfo.push_back(hero->second);
  }

  info["TeamEquipInfo"].ForEach([this](std::string_view, Json piece) {
    EquipInfo[piece["pos"].As<int>()] = {piece.As<CTeamEquip>(), piece["enhance"].As<int>(),
                                         piece["awaken"].As<int>(), piece["advance"].As<int>()};
  });
  for (const GemRecord& gem : info["GemInfo"].As<std::vector<GemRecord>>())
    GemInfo[gem.equippos][gem.gempos] = gem;
}

int CPlayerInfoMgr::GetEquipEnhanceLv(int slot) const {
  auto* piece = Lookup(EquipInfo, slot);
  return piece ? piece->strengthen : 0;
}

int CPlayerInfoMgr::GetGemMinLvByPos(int slot) const {
  auto* gems = Lookup(GemInfo, slot);
  if (!gems || std::ssize(*gems) < kGems) return 0;
  auto level = [](const auto& gem) { return GetGemLevel(gem.second.type); };
  return level(*std::ranges::min_element(*gems, {}, level));
}

bool CPlayerInfoMgr::IsGemGridOpen(int slot, int place) const {
  return CTeamGemBag::GetGridOpenLv(place) <= GetEquipEnhanceLv(slot);
}
