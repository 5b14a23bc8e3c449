/*
 * Does the arithmetic on vectors of attributes, indexed by attribute id, and puts them into words.
 * Pairs enter through the constructor, which also expands base attributes, or through NewEx, which
 * does not. TranslatePercnetToBattle and TranslateAssistToBattle then add to the battle attributes
 * what percentages and assists are worth. GetPower has no weight for the percentages and assists
 * these two convert, so they count only if translated first.
 */
#include "data/property.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "host/scripthelp.h"
#include "lib/reflect.h"

using namespace PropertyType;

namespace {

/// What each point counts in fight power.
constexpr std::pair<int, double> kWeights[] = {
    {HP, 0.415},
    {PhysicAttack, 2.5},
    {MagicAttack, 3.53},
    {Defence, 6.25},
    {Hit, 1.245},
    {Dodge, 1.5},
    {Crit, 1.5},
    {Resist, 1.5},
    {Block, 1.5},
    {Speed, 15},
    {PhysicAttPercentUp, 10},
    {PhysicAttPercentDown, 10},
    {MagicAttPercentUp, 10},
    {MagicAttPercentDown, 10},
    {SecretAttPercentUp, 10},
    {ElementAttPercentUp, 10},
    {NormalAttPercentUp, 10},
    {EnergyAttPercentUp, 10},
};

/// The attribute that a percentage or an assist raises.
using Raises = std::pair<int, int>;
// Only these percentages become amounts. Others, such as PhysicAttPercentUp, stay percentages, and
// several of them have a weight of their own in kWeights.
constexpr Raises kPercents[] = {
    {HpPercentUp, HP},
    {PhysicDamPercentUp, PhysicAttack},
    {MagicDamPercentUp, MagicAttack},
    {DefencePercentUp, Defence},
    {CritPercentUp, Crit},
    {ResistPercentUp, Resist},
    {HitPercentUp, Hit},
    {DodgePercentUp, Dodge},
    {BlockPercentUp, Block},
};
// The last four raise percentages, not amounts, which is why IsPercentValue includes them.
constexpr Raises kAssists[] = {
    {HpAssist, HP},
    {PhysicAttAssist, PhysicAttack},
    {MagicAttAssist, MagicAttack},
    {DefenceAssist, Defence},
    {HitAssist, Hit},
    {DodgeAssist, Dodge},
    {CritAssist, Crit},
    {ResistAssist, Resist},
    {BlockAssist, Block},
    {PhysicDamUpAssist, PhysicAttPercentUp},
    {PhysicDamDownAssist, PhysicAttPercentDown},
    {MagicDamUpAssist, MagicAttPercentUp},
    {MagicDamDownAssist, MagicAttPercentDown},
};

bool In(int type, int first, int last) { return first <= type && type <= last; }
bool IsBaseValue(int type) { return In(type, Strength, Physique); }
// Covers ids 21 to 47 and 60 to 63. The gap from 32 to 39 is included, so callers that need a real
// attribute check IsAttribute as well.
bool IsPercentValue(int type) {
  return In(type, PhysicAttPercentUp, BlockPercentUp) || In(type, PhysicDamUpAssist, MagicDamDownAssist);
}
// Guards the indexing of values: the ranges 1 to 15, 21 to 31, 40 to 47 and 51 to 63 all fit its
// 64 entries. A new id needs a place in these ranges, and one above 63 a larger array too.
bool IsAttribute(int type) {
  return In(type, Strength, Angry) || In(type, PhysicAttPercentUp, GoldPercentUp) ||
         In(type, PhysicDamPercentUp, BlockPercentUp) || In(type, HpAssist, MagicDamDownAssist);
}

}  // namespace

Property::Property(const PropertyPairs& pairs) {
  for (auto [type, value] : pairs) {
    // Id 0 is skipped without a word, while any other unknown id is logged.
    if (IsAttribute(type)) values[type] += value;
    else if (type != 0) logerror(Format("unknown attr type[%d]", type));
    if (!IsBaseValue(type)) continue;
    // The base attribute keeps its own value as well: with a factor of 2 for HP, Strength 10
    // stores 10 and adds 20 to HP.
    for (auto [target, factor] : ConstantTemplate.GetBasePropertyTranConfig(type))
      if (IsAttribute(target)) values[target] += factor * value;
  }
}

// Unknown ids are dropped without an error line, unlike in the constructor.
Property Property::NewEx(const PropertyPairs& pairs) {
  Property property;
  for (auto [type, value] : pairs)
    if (IsAttribute(type)) property.values[type] += value;
  return property;
}

double Property::GetValue(int type) const { return IsAttribute(type) ? values[type] : 0; }

Property& Property::operator+=(const Property& other) {
  for (std::size_t i = 0; i < values.size(); ++i) values[i] += other.values[i];
  return *this;
}

Property& Property::operator-=(const Property& other) {
  for (std::size_t i = 0; i < values.size(); ++i) values[i] -= other.values[i];
  return *this;
}

Property& Property::operator*=(double factor) {
  for (double& value : values) value *= factor;
  return *this;
}

Property& Property::Floor() {
  for (double& value : values) value = std::floor(value);
  return *this;
}

Property& Property::TranslatePercnetToBattle(const Property& base) {
  // The percentages are this vector's, the amounts come from base: HpPercentUp 150 on a base HP of
  // 1000 adds 1000 * 150 * 0.001 = 150. The percentages themselves remain, so a second call would
  // add them again.
  for (auto [percent, target] : kPercents) values[target] += base.values[target] * values[percent] * 0.001;
  return *this;
}

Property& Property::TranslateAssistToBattle(const Property& source) {
  // A negative assist counts as 0, so it never lowers the target. The assists of source are not
  // added as such, only what they raise.
  for (auto [assist, target] : kAssists) values[target] += std::max(source.values[assist], 0.0);
  return *this;
}

double Property::GetPower() const {
  double power = 0;
  // HP 100 and Speed 10 give 41.5 + 150 = 191.5, shown as 191. Rounding comes after the sum, so
  // fractions of single attributes still add up.
  for (auto [type, weight] : kWeights) power += std::max(values[type], 0.0) * weight;
  return std::floor(power);
}

std::string Property::GetPropertyName(int type) {
  // HP, for example, has the key PropertyTypeEx5; without a text, the key itself is returned.
  return GameMessage("PropertyTypeEx" + std::to_string(type));
}

std::string Property::GetValueTextMethod(int type, double value) {
  if (!IsAttribute(type)) return "";
  return IsPercentValue(type) ? Format("%.1f%%", value * 0.1) : Format("%d", value);
}

std::string Property::GetDesWithMark(int type, double value, std::string_view mark) {
  if (IsAttribute(type)) return GetPropertyName(type).append(mark) + GetValueTextMethod(type, value);
  logerror(Format("unknown attr type[%d]", type));
  return "";
}

std::string Property::GetTitlePerString() const {
  std::string text;
  for (int type = 0; type < std::ssize(values); ++type)
    if (values[type] != 0) text += GetColonDes(type) + "\n";
  return text;
}

std::string Property::GetTitleString() const {
  std::string text;
  for (int type = 0; type < std::ssize(values); ++type)
    if (values[type] != 0) text += GetPropertyName(type) + Format(":%d\n", values[type]);
  return text;
}

std::string Property::LogText() const {
  // The names go up to MagicDamDownAssist, 63, which is also the last index of values; the two
  // have to grow together.
  constexpr auto& names = reflect::kValueNames<MagicDamDownAssist>;
  std::string text;
  for (int type = 0; type < std::ssize(values); ++type)
    if (values[type] != 0) text += Format(" [%s]%.2f\n", names[type], values[type]);
  return text;
}

// The result is in order of id. Assists 51 to 59 are announced, but 60 to 63 are left out as
// percentages.
std::vector<Property::Reward> Property::ToPropertyReward() const {
  std::vector<Reward> rewards;
  for (int type = 0; type < std::ssize(values); ++type)
    if (values[type] != 0 && !IsBaseValue(type) && !IsPercentValue(type))
      rewards.push_back({type, GetValueText(type)});
  return rewards;
}
