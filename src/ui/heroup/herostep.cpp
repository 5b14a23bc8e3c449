#include "ui/heroup/herostep.h"

#include <cmath>

#include "data/warriortables.h"
#include "lib/format.h"

namespace {

enum Control {
  Comparison,
  Top,
  TopFirst,
  TopSecond,
  Gold,
  Materials,
  Talent,
  Price,
  LevelMissing,
  PriceLine
};

void ShowChange(Ref part, const Warrior& hero, StepUp change) {
  // He fights with one kind of attack; the other one would only confuse.
  auto* card = Template::GetWarriorCardTemplate(hero.GetID());
  const int unused = card && card->attack_type == 1 ? PropertyType::PhysicAttack : PropertyType::MagicAttack;
  std::erase_if(change.lines, [unused](const StepUp::Line& line) { return line.attribute == unused; });
  Show(part[Comparison], change);
}

}  // namespace

void Show(Ref part, const Warrior& hero, const HeroStep& step) {
  ShowChange(part, hero, step.change);
  part[Top]->active = false;
  part[LevelMissing]->text = step.levelMissing;
  part[Talent]->text = step.talent;
  part[PriceLine]->active = step.gold > 0 && step.levelMissing.empty();
  Show(part[Price], Cost().Gold(step.gold));
  Show(part[Materials], step.cost, CostColors::RedGreen);
}

void ShowTop(Ref part, const Warrior& hero, const PropertyPairs& attributes, const std::string& first,
             const std::string& second) {
  const Property all = hero.GetMercenaryProperty();
  HeroStep step;
  for (auto [type, value] : attributes) step.change.lines.push_back({type, all.GetColonDes(type), ""});
  Show(part, hero, step);
  part[Gold]->active = false;
  part[Top]->active = true;
  part[TopFirst]->text = first;
  part[TopSecond]->text = second;
}

std::vector<StepUp::Line> LinesOf(const Warrior& hero, const PropertyPairs& from, const PropertyPairs& to,
                                  bool taken) {
  const Property all = hero.GetMercenaryProperty();
  std::vector<StepUp::Line> lines;
  for (std::size_t i = 0; i < to.size(); ++i) {
    const auto [type, value] = to[i];
    const double gain = value - (i < from.size() ? from[i].second : 0);
    const double other = std::floor(all.GetValue(type) + (taken ? -gain : gain));
    const bool isNew = !from.empty() && i >= from.size();
    StepUp::Line line{type, all.GetColonDes(type), isNew ? "" : Property::GetColonDes(type, other)};
    if (taken) std::swap(line.before, line.after);
    lines.push_back(std::move(line));
  }
  return lines;
}

std::string Plus(const std::string& name, int level) { return Format("%s+%d", name, level); }
