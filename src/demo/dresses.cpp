// The main character's dresses: parts are unlocked one by one, and what is whole can be worn.
#include <set>

#include "data/template/fashiontemplate.h"
#include "demo/player.h"
#include "network/msgherochange.h"

namespace Demo {

namespace {

struct Dress {
  int is_wear = 0;
  std::set<int> partsIds;
};

struct Dresses {
  std::map<int, Dress> all;
};
Kept<Dresses> dresses("dresses");

/// Who has come some way has one that lacks its first part.
void Begin() {
  if (dresses->all.empty() && HasComeFar()) dresses->all = {{1, {0, {2, 3}}}};
}

const AtLogin tellDresses([] {
  Begin();
  Send(HEROCHANGE, 1, {{"fashion", ToJson(dresses->all)}});
});

const Answers unlock(HEROCHANGE, 4, [](Json ask) {
  const int dress = ask["fashion_id"].As<int>(), part = ask["partsId"].As<int>();
  auto* row = FindBy<&FashionTemplate::id, &FashionTemplate::partsid>(dress, part);
  if (!row || dresses->all[dress].partsIds.contains(part) || !Pay(row->needItems)) return Refuse(ask);
  dresses->all[dress].partsIds.insert(part);
  Reply(ask, {{"fashion_id", dress}, {"partsId", part}});
});

const Answers wear(HEROCHANGE, 5, [](Json ask) {
  const int wanted = ask["fashion_id"].As<int>();
  const std::size_t parts = FindAll<&FashionTemplate::id>(wanted).size();
  if (!parts || dresses->all[wanted].partsIds.size() < parts) return Refuse(ask);
  const bool puts = !dresses->all[wanted].is_wear;
  for (auto& [id, dress] : dresses->all) dress.is_wear = puts && id == wanted;
  Reply(ask, puts ? Message{{"id", wanted}} : Message());
});

}  // namespace

}  // namespace Demo
