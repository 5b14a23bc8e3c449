/*
 * Answers questions about bag growth from the table's steps, found by bag and size or level.
 */
#include "data/template/bagsizediamondtemplate.h"

// The size must match a step exactly; nullptr otherwise, and also at the last step.
const BagSizeDiamondTemplate* Template::GetNextBagDataBySize(BagSizeType::Type bag, int size) {
  auto* now = FindBy<&BagSizeDiamondTemplate::type, &BagSizeDiamondTemplate::size>(bag, size);
  return now ? FindBy<&BagSizeDiamondTemplate::type, &BagSizeDiamondTemplate::level>(bag, now->level + 1) : nullptr;
}

int Template::GetBagSizeByLevelAndType(BagSizeType::Type bag, int level) {
  auto* step = FindBy<&BagSizeDiamondTemplate::type, &BagSizeDiamondTemplate::level>(bag, level);
  return step ? step->size : 0;
}

int Template::GetMaxBagSizeByType(BagSizeType::Type bag) {
  // Relies on the file listing a bag's largest step last.
  auto& steps = FindAll<&BagSizeDiamondTemplate::type>(bag);
  return steps.empty() ? 0 : steps.back()->size;
}
