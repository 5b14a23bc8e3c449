// Attributes: every number that makes a hero, the main character or a piece of equipment stronger. A bonus is
// a vector of them; bonuses are added up, percentages are turned into amounts, and the sum has a fight power.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// The ids that server and tables use. The values of 21 to 47 and of 60 to 63 are tenths of a percent.
namespace PropertyType {
enum Type {
  // base: each also raises battle attributes, by the rule of the setting BasePropertyTrans
  Strength = 1,
  Stamina,
  Intelligence,
  Physique,
  // battle
  HP = 5,
  PhysicAttack,
  MagicAttack,
  Defence,
  Hit,
  Dodge,
  Crit,
  Resist,
  Block,
  Speed,
  Angry,
  // percentages
  PhysicAttPercentUp = 21,
  PhysicAttPercentDown,
  MagicAttPercentUp,
  MagicAttPercentDown,
  HpPercentUp,
  SecretAttPercentUp,
  ElementAttPercentUp,
  NormalAttPercentUp,
  EnergyAttPercentUp,
  ExpPercentUp,
  GoldPercentUp,
  PhysicDamPercentUp = 40,
  MagicDamPercentUp,
  DefencePercentUp,
  CritPercentUp,
  ResistPercentUp,
  HitPercentUp,
  DodgePercentUp,
  BlockPercentUp,
  // assists: what a hero adds to the attributes of others
  HpAssist = 51,
  PhysicAttAssist,
  MagicAttAssist,
  DefenceAssist,
  HitAssist,
  DodgeAssist,
  CritAssist,
  ResistAssist,
  BlockAssist,
  PhysicDamUpAssist,
  PhysicDamDownAssist,
  MagicDamUpAssist,
  MagicDamDownAssist,
};
}

/// (attribute, value), as the server and most tables write a bonus.
using PropertyPairs = std::vector<std::pair<int, double>>;

class Property {
 public:
  Property() = default;
  /// A base attribute in the pairs also raises the battle attributes that follow from it.
  explicit Property(const PropertyPairs& pairs);
  /// The pairs as they stand, for the `property` column of a table.
  static Property NewEx(const PropertyPairs& pairs);

  double GetValue(int type) const;  ///< 0 for an id that no attribute has

  Property& operator+=(const Property& other);
  Property& operator-=(const Property& other);
  Property& operator*=(double factor);
  friend Property operator+(Property a, const Property& b) { return a += b; }
  friend Property operator-(Property a, const Property& b) { return a -= b; }
  friend Property operator*(Property a, double factor) { return a *= factor; }
  friend Property operator/(Property a, double divisor) { return a *= 1 / divisor; }
  bool operator==(const Property&) const = default;
  Property& Floor();

  /// Turns percentages into amounts of `base`, which is as a rule a copy of this vector.
  Property& TranslatePercnetToBattle(const Property& base);
  /// Adds what the assists of a hero give.
  Property& TranslateAssistToBattle(const Property& source);

  /// Fight power: each attribute above 0 counts by its weight.
  double GetPower() const;

  // Texts. A percentage shows as "15.0%", any other value as a whole number, and an id that no attribute has
  // as "".

  static std::string GetPropertyName(int type);
  static std::string GetValueTextMethod(int type, double value);
  static std::string GetDesWithMark(int type, double value, std::string_view mark);
  /// "攻击+12".
  static std::string GetPlusDes(int type, double value) { return GetDesWithMark(type, value, "+"); }
  /// "攻击:12".
  static std::string GetColonDes(int type, double value) { return GetDesWithMark(type, value, ":"); }
  std::string GetValueText(int type) const { return GetValueTextMethod(type, GetValue(type)); }
  std::string GetColonDes(int type) const { return GetColonDes(type, GetValue(type)); }
  std::string GetTitlePerString() const;  ///< a line for each attribute that is not 0
  std::string GetTitleString() const;     ///< the same with percentages as plain numbers
  std::string LogText() const;            ///< the same for developers: " [HP]100.00"

  /// What a window announces as gained: attributes that are neither base values nor percentages.
  struct Reward {
    int type;
    std::string value;
  };
  std::vector<Reward> ToPropertyReward() const;

 private:
  std::array<double, 64> values{};  // by attribute id
};
