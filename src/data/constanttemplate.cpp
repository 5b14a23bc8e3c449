#include "data/constanttemplate.h"

#include "lib/file.h"
#include "lib/vector.h"

namespace {

template <class... Groups, class Visit>
void ForEachOf(CConstantTemplate& all, Visit& visit) {
  (reflect::ForEach(static_cast<Groups&>(all), visit), ...);
}

}  // namespace

template <class Visit>
void CConstantTemplate::ForEach(Visit&& visit) {
  ForEachOf<OpeningLevels, VipLevels, SpecialIds, Prices, Durations, Limits, Lists, Switches,
            DeveloperSettings>(*this, visit);
}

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
  bool known = false, fits = false;
  ForEach([&](std::string_view member, auto& setting) {
    if (member == name) known = true, fits = Read(value, setting);
  });
  if (!known) return "no setting is called " + std::string(name);
  return fits ? "" : std::string(name) + ": " + value.Dump() + " does not fit";
}

double CConstantTemplate::ByName(std::string_view name) const {
  double number = 0;
  const_cast<CConstantTemplate*>(this)->ForEach([&](std::string_view member, auto& setting) {
    if constexpr (std::is_arithmetic_v<std::remove_reference_t<decltype(setting)>>)
      if (member == name) number = static_cast<double>(setting);
  });
  return number;
}

const GemSetEffect* CConstantTemplate::GetCurGemLevelPath(int lowestLevel) const {
  if (lowestLevel <= 0) return nullptr;
  const GemSetEffect* reached = nullptr;
  for (const GemSetEffect& effect : EquipPartalSystemIDs)
    if (effect.level <= lowestLevel) reached = &effect;
  return reached;
}

std::string CConstantTemplate::GetExpedBuffPic(int attribute) const {
  auto found = ExpedBuffAttrPictures.find(attribute);
  return found == ExpedBuffAttrPictures.end() ? "" : found->second;
}

const std::vector<std::pair<int, double>>& CConstantTemplate::GetBasePropertyTranConfig(int attribute) const {
  static const std::vector<std::pair<int, double>> none;
  auto found = BasePropertyTrans.find(attribute);
  return found == BasePropertyTrans.end() ? none : found->second;
}
