/*
 * Gathers the asset paths that the game's tables name, straight from their JSON files.
 * AssetsOfTables goes through kPaths, finds the place of each listed column in the file's header
 * and hands that cell of every row to Collect, which appends to one shared list. A path named
 * twice stays in it twice.
 */
#include "data/assetexport.h"

#include "lib/file.h"
#include "lib/json.h"
#include "lib/text.h"

namespace {

struct Columns {
  const char* table;
  std::vector<const char*> names;
};

/// The columns that hold paths. They are read from the files: some of these tables serve nothing else.
const Columns kPaths[] = {
    {"GodWeaponTemplate", {"effect"}},
    {"EquipTemplate", {"icon"}},
    {"HyperlinkTemplate", {"icon"}},
    {"IconTemplate", {"iconPath"}},
    {"ItemTemplate", {"icon"}},
    {"QuestTemplate", {"icon"}},
    {"StageActivityTemplate", {"titlePicture", "activityPicture"}},
    {"UIPanelTemplate", {"assetPath"}},
    {"UITextureTemplate", {"assetPath"}},
    {"WingTemplate", {"png", "avatarPath"}},
    {"TitleTemplate", {"iconPath"}},
    {"club_icon", {"icon"}},
    {"seven_quest", {"typePic"}},
    {"ChargeTemplate", {"icon"}},
    {"PlunderTemplate", {"pic"}},
    {"club_heroRollIcon", {"icon"}},
    {"logotemplate", {"icon"}},
    {"ScenePrefabTemplate", {"assetPath", "lightingPath"}},
    {"EffectTemplate", {"assetPath"}},
    {"BuffTemplate", {"BuffIcon"}},
    {"SkillTemplate", {"iconPath"}},
    {"MissileAvatarTemplate", {"assetPath"}},
    {"WelfareTemplate", {"pic"}},
    {"RuneTemplate", {"icon"}},
    {"PkSegmentTemplate", {"pic"}},
    {"FunctionTemplate", {"Icon"}},
    {"TipsInfoTemplate", {"icon"}},
    {"config_magic_school", {"pic"}},
    {"WarriorDeifyTemplate", {"icon"}},
    {"TreasureTemplate", {"icon"}},
    {"FashionTemplate", {"Icon1", "Icon2", "partsIcon1", "partsIcon2"}},
    {"WarriorMarkDeifyTemplate", {"icon"}},
    {"SuperHeroesTemplate", {"pic"}},
    {"FreecaTemplate", {"pic", "background"}},
};

/// The texts of a cell, which may be a list.
void Collect(Json cell, std::vector<std::string>& paths) {
  // Both an empty text and "0" stand for no path; a cell that holds a number is passed over.
  if (cell.IsText() && cell.Text() != "" && cell.Text() != "0") paths.push_back(cell.Text());
  // A list inside a list is followed too, so ["a", ["b", "0"]] gives a and b.
  cell.ForEach([&](std::string_view, Json part) { Collect(part, paths); });
}

}  // namespace

std::vector<std::string> AssetsOfTables() {
  std::vector<std::string> paths;
  for (const Columns& columns : kPaths) {
    // A table without a file is read as an empty object, and one that doesn't parse is skipped, so
    // neither stops the export.
    std::optional<JsonValue> file =
        ParseJson(ReadFile(assetFolder + "/tables/" + ToLower(columns.table) + ".json").value_or("{}"));
    if (!file) continue;
    const auto names = Json(*file)["columns"].As<std::vector<std::string>>();
    for (const char* name : columns.names) {
      // The header gives the index into a row: with the columns id, name and icon, the cell for
      // icon is row[2].
      auto place = static_cast<std::size_t>(std::ranges::find(names, name) - names.begin());
      Json(*file)["rows"].ForEach([&](std::string_view, Json row) { Collect(row[place], paths); });
    }
  }
  return paths;
}
