// Heroes are summoned with their souls and gold.
#include "data/template/warriorcompoundtemplate.h"
#include "demo/player.h"

namespace Demo {

namespace {

/// By the hero's card; or by his soul, as it lies in the bag: then he takes nothing else.
const WarriorCompoundTemplate* RecipeOf(Id cardOrSoul) {
  if (auto* recipe = FindBy<&WarriorCompoundTemplate::card>(int(cardOrSoul))) return recipe;
  auto hasSoul = [=](auto& recipe) { return recipe.show && recipe.subitems[0].id == cardOrSoul; };
  auto recipe = std::ranges::find_if(Rows<WarriorCompoundTemplate>(), hasSoul);
  return recipe == Rows<WarriorCompoundTemplate>().end() ? nullptr : &*recipe;
}

const Answers summon(107, 59, [](Json ask) {
  const Id wanted = ask["warriorID"].Int();
  const std::int64_t count = std::clamp<std::int64_t>(ask["count"].Int(1), 1, 200);
  auto* recipe = RecipeOf(wanted);
  if (!recipe) return Refuse(ask);
  Items cost = recipe->subitems;
  if (recipe->card == wanted) cost.push_back({kGold, recipe->gold});
  for (Item& item : cost) item.count *= count;
  if (!Pay(cost)) return Refuse(ask);
  Give({{recipe->card, count}});
  Reply(ask);
});

}  // namespace

}  // namespace Demo
