/*
 * Looks up an item by any id: ids that the constants class as team equipment or hero treasure come
 * from converted copies of their own tables, all others straight from the item table.
 */
#include "data/template/itemtemplate.h"

#include "data/constanttemplate.h"
#include "data/template/equiptemplate.h"
#include "data/template/treasuretemplate.h"

namespace {

// Fields not copied, such as bagType, stay 0 or empty.
ItemTemplate AsItem(const EquipTemplate& piece) {
  ItemTemplate item{.entry = piece.entry, .name = piece.name, .icon = piece.icon, .quality = piece.quality};
  item.hyperlink = piece.hyperlink;
  item.hdesc = piece.hdesc;
  item.desc = piece.desc;
  item.price = piece.param1;
  return item;
}

ItemTemplate AsItem(const TreasureTemplate& mech) {
  ItemTemplate item{.entry = mech.cimelia, .name = mech.name, .icon = mech.icon, .quality = mech.quality};
  item.hyperlink = mech.hyperlink;
  item.desc = mech.desc;
  item.getway = mech.getway;
  return item;
}

/// Rows of another table as items. They are made once.
template <auto Key>
const ItemTemplate* Other(Id id) {
  using Row = decltype(detail::RowOf(Key));
  // Each Key has its own map and version. A new table version rebuilds the map, so pointers
  // returned before must not be kept across a reload.
  static std::unordered_map<Id, ItemTemplate> items;
  static int version = -1;
  if (version != g_Table<Row>.version) {
    items.clear();
    // Of rows with the same key the first stays.
    for (const Row& row : Rows<Row>()) items.try_emplace(row.*Key, AsItem(row));
    version = g_Table<Row>.version;
  }
  auto found = items.find(id);
  return found == items.end() ? nullptr : &found->second;
}

}  // namespace

const ItemTemplate* Template::GetItemTemplate(Id id) {
  if (ConstantTemplate.IsTeamEquipID(id)) return Other<&EquipTemplate::entry>(id);
  if (ConstantTemplate.IsHeroTreasureID(id)) return Other<&TreasureTemplate::cimelia>(id);
  return Find<ItemTemplate>(id);
}
