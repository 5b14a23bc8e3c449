#include "logic/holybag.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/holyappendtemplate.h"
#include "data/uihelper.h"
#include "host/scripthelp.h"
#include "logic/functionopen.h"
#include "logic/hero.h"

CHolyBag g_HolyBag;
CLEARED_AT_LOGIN(g_HolyBag);

namespace {

double FirstValue(const EquipTemplate& row) { return row.property.empty() ? 0 : row.property[0].second; }

}  // namespace

Property CHolyEquip::GetProperty() const {
  const EquipTemplate* row = GetTemplate();
  return (row ? Property::NewEx(row->property) : Property()) + Property(appendAttr);
}

int CHolyEquip::GetAppendAttrQuality(int position) const {
  const EquipTemplate* piece = GetTemplate();
  if (!piece || position < 1 || position > std::ssize(appendAttr)) return 0;
  const auto [type, value] = appendAttr[position - 1];
  const std::int64_t key = piece->lv * 100LL + type;
  auto* row = Find<HolyAppendTemplate>(key);
  if (!row) return logerror(Format("HolyAppendTemplate Error:%d", key)), 0;
  const int most[] = {row->max1, row->max2, row->max3, row->max4};
  return int(std::ranges::upper_bound(most, value) - most) + 1;
}

std::string CHolyEquip::GetAppendAttrDescEx() const {
  constexpr int kMostAttributes = 3;
  std::string lines;
  auto add = [&](const std::string& line) { lines += (lines.empty() ? "" : "\n") + line; };
  for (int i = 1; i <= std::ssize(appendAttr); ++i)
    add(UIHelper::GetEquipColor(GetAppendAttrQuality(i)) +
        Property::GetPlusDes(appendAttr[i - 1].first, appendAttr[i - 1].second) + "[-]");
  if (appendAttr.empty() && GetTemplate())
    for (int i = std::min(GetTemplate()->quality, kMostAttributes); i > 0; --i)
      add(GameMessage("PropertyRandom"));
  return lines;
}

std::string CHolyEquip::GetLevelDesc() const {
  const int level = GetTemplate() ? GetTemplate()->lv : 0;
  return GameMessage(g_Hero.GetLevel() < level ? "HolyItem_LvTips_less" : "HolyItem_LvTips", level);
}

void CHolyBag::UpdateBag(const std::vector<CHolyEquip>& changed) {
  for (const CHolyEquip& piece : changed) {
    const EquipTemplate* row = piece.GetTemplate();
    if (!row) {
      logerror(Format("装备类型不存在，id:%d", piece.type));
      continue;
    }
    m_bagItem.erase(piece.id);
    if (piece.iswear == 1) m_teamEquip[row->pos] = piece;
    else m_bagItem[piece.id] = piece;
  }
}

void CHolyBag::Delete(const std::vector<Id>& pieces) {
  for (Id piece : pieces) m_bagItem.erase(piece);
}

int CHolyBag::GetAllEquipSuitItemNum(int suit) const {
  return int(std::ranges::count(m_teamEquip, suit,
                                [](const auto& worn) { return worn.second.GetTemplate()->idSuit; }));
}

bool CHolyBag::IsFull() const { return std::ssize(m_bagItem) >= ConstantTemplate.TEAMHOLY_BAG_MAX; }

bool CHolyBag::IsPrompt() const {
  return IsFunctionOpened(ConstantTemplate.StageHolyOpen) && std::ranges::any_of(m_bagItem, [](auto& piece) {
           const EquipTemplate* row = piece.second.GetTemplate();
           return row->lv <= g_Hero.GetLevel() && row->quality >= EquipQuality::Excellent;
         });
}

bool CHolyBag::IsAnyCanEquip() const {
  constexpr int kLateSlots[] = {5, 6};
  return IsFunctionOpened(ConstantTemplate.StageHolyOpen) && std::ranges::any_of(m_bagItem, [&](auto& piece) {
           const EquipTemplate* row = piece.second.GetTemplate();
           const bool isLate = std::ranges::count(kLateSlots, row->pos) > 0;
           if (isLate && g_Hero.GetLevel() < ConstantTemplate.fivesixholyOpen) return false;
           auto worn = m_teamEquip.find(row->pos);
           const bool isBetter =
               worn == m_teamEquip.end() || FirstValue(*worn->second.GetTemplate()) < FirstValue(*row);
           return (isBetter && row->lv <= g_Hero.GetLevel()) || row->quality > EquipQuality::Good;
         });
}
