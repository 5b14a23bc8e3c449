/*
 * Fills the game's settings from JSON by name and answers lookups in them. Load passes each entry
 * to Set, which, like ByName, uses Find to turn a name into a member and the address of the struct
 * that holds it. The getters read what Load has stored, so it has to run before them.
 */
#include "data/constanttemplate.h"

#include "lib/file.h"
#include "lib/vector.h"

CConstantTemplate ConstantTemplate;

namespace {

struct Setting {
  const Member* member = nullptr;
  void* group = nullptr;
};

// Each base struct has its own place within CConstantTemplate, so the cast to Groups* is what
// gives a member the right address. All groups are searched, and if two share a name the later one
// wins.
template <class... Groups>
Setting FindAmong(CConstantTemplate& all, std::string_view name) {
  Setting found;
  auto look = [&](const std::vector<Member>& members, void* group) {
    auto member = std::ranges::find(members, name, &Member::name);
    if (member != members.end()) found = {&*member, group};
  };
  (look(MembersOf<Groups>(), static_cast<Groups*>(&all)), ...);
  return found;
}

Setting Find(const CConstantTemplate& all, std::string_view name) {
  // A struct that isn't listed here can't be set or read by name, even if CConstantTemplate
  // inherits it.
  return FindAmong<OpeningLevels, VipLevels, SpecialIds, Prices, Durations, Limits, Lists, Switches, Channels,
                   DeveloperSettings>(const_cast<CConstantTemplate&>(all), name);
}

}  // namespace

std::string CConstantTemplate::Load() {
  const std::string path = assetFolder + "/tables/constanttemplate.json";
  std::string reason, errors;
  std::optional<JsonValue> file = ParseJson(ReadFile(path).value_or(""), &reason);
  if (!file) return path + ": " + reason + "\n";
  Json(*file).ForEach([&](std::string_view name, Json value) {
    if (std::string error = Set(name, value); !error.empty()) errors += path + ": " + error + "\n";
  });
  return errors;
}

std::string CConstantTemplate::Set(std::string_view name, Json value) {
  Setting setting = Find(*this, name);
  if (!setting.member) return "no setting is called " + std::string(name);
  return setting.member->ReadAll(value, setting.group)
             ? ""
             : std::string(name) + ": " + value.Dump() + " does not fit";
}

double CConstantTemplate::ByName(std::string_view name) const {
  Setting setting = Find(*this, name);
  if (!setting.member) return 0;
  const void* value = setting.member->In(setting.group);
  if (setting.member->type == typeid(int)) return *static_cast<const int*>(value);
  if (setting.member->type == typeid(double)) return *static_cast<const double*>(value);
  // Switches, texts and lists also give 0, the same as an unknown name.
  return setting.member->type == typeid(Id) ? static_cast<double>(*static_cast<const Id*>(value)) : 0;
}

const GemSetEffect* CConstantTemplate::GetCurGemLevelPath(int lowestLevel) const {
  if (lowestLevel <= 0) return nullptr;
  const GemSetEffect* reached = nullptr;
  // This relies on rising levels, since the last match wins: with 3, 6 and 9, a lowest level of 7
  // gives the entry for 6, and 2 gives nullptr.
  for (const GemSetEffect& effect : EquipPartalSystemIDs)
    if (effect.level <= lowestLevel) reached = &effect;
  return reached;
}

std::string CConstantTemplate::GetExpedBuffPic(int attribute) const {
  auto found = ExpedBuffAttrPictures.find(attribute);
  return found == ExpedBuffAttrPictures.end() ? "" : found->second;
}

const std::vector<std::pair<int, double>>& CConstantTemplate::GetBasePropertyTranConfig(int attribute) const {
  // Static, so that the reference returned for an unknown attribute outlives the call.
  static const std::vector<std::pair<int, double>> none;
  auto found = BasePropertyTrans.find(attribute);
  return found == BasePropertyTrans.end() ? none : found->second;
}
