#include "logic/item/herorune.h"

#include "data/template/runeenhancetemplate.h"
#include "data/uihelper.h"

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
  if (auto* level = FindBy<&RuneEnhanceTemplate::runeId, &RuneEnhanceTemplate::lv>(runeid, enhanceLv))
    counting.insert(counting.end(), level->attr.begin(), level->attr.end());
  return Property(counting);
}
