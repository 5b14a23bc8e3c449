#include "logic/item/herorune.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/uihelper.h"
#include "lib/text.h"

namespace {

/// Names of one width, so that the values stand below each other.
std::string PaddedName(int attribute) {
  return FillWithSpaces(Property::GetPropertyName(attribute), ConstantTemplate.HeroRuneAttrFillName);
}

}  // namespace

std::string CHeroRune::GetColorName() const {
  const RuneTemplate* rune = GetTemplate();
  return rune ? UIHelper::GetQualityColorEx(rune->quality) + rune->name + "[-]" : "";
}

int CHeroRune::GetAppendLvCondition(std::size_t place) const {
  const RuneTemplate* rune = GetTemplate();
  return rune && place < rune->appendlv.size() ? rune->appendlv[place] : 0;
}

Property CHeroRune::GetAllProperty() const {
  PropertyPairs counting{baseAttr};
  for (std::size_t i = 0; i < attachAttr.size(); ++i)
    if (int from = GetAppendLvCondition(i); from > 0 && from <= enhanceLv) counting.push_back(attachAttr[i]);
  if (auto* level = GetEnhanceRow(enhanceLv))
    counting.insert(counting.end(), level->attr.begin(), level->attr.end());
  return Property(counting);
}

const RuneEnhanceTemplate* CHeroRune::GetEnhanceRow(std::int64_t level) const {
  return FindBy<&RuneEnhanceTemplate::runeId, &RuneEnhanceTemplate::lv>(runeid, level);
}

std::string CHeroRune::GetMainLine() const {
  auto [type, value] = baseAttr;
  return type > 0 ? PaddedName(type) + "+" + NumberText(value) : "";
}

CHeroRune::Lines CHeroRune::GetAttachedLines(int level) const {
  Lines lines;
  for (std::size_t i = 0; i < attachAttr.size(); ++i) {
    const int from = GetAppendLvCondition(i);
    if (from <= 0) continue;  // it never counts
    auto [type, value] = attachAttr[i];
    const bool counts = from <= level;
    lines.attributes +=
        GameMessage(counts ? "HeroRune_AppAttAct" : "HeroRune_AppAttUnAct", PaddedName(type), value);
    lines.conditions += counts ? "\n" : GameMessage("HeroRune_TipsAppActCondText", from);
  }
  for (std::string* text : {&lines.attributes, &lines.conditions})
    if (text->size() > 1) text->pop_back();  // the last line break
  return lines;
}
