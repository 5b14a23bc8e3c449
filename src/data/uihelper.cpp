#include "data/uihelper.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/uitexturetemplate.h"

namespace {

/// The entry of a list that starts with 1.
template <class T, std::size_t N>
T Clamped(const T (&list)[N], int place) {
  return list[std::clamp<int>(place, 1, N) - 1];
}

}  // namespace

const char* UIHelper::GetQualityColorEx(int quality) {
  static constexpr const char* list[] = {"[FFFFFF]", "[18fd00]", "[0cb2fe]",
                                         "[f022f9]", "[fba001]", "[FF0000]"};
  return Clamped(list, quality);
}

const char* UIHelper::GetEquipColor(int quality) { return GetQualityColorEx(std::min(quality, 5)); }

const char* UIHelper::GetWarriorColor(int quality) {
  static constexpr const char* list[] = {"[FFFFFF]", "[00FF00]", "[1E90FF]",
                                         "[BF3EFF]", "[FFC125]", "[FF0000]"};
  return Clamped(list, quality);
}

const char* UIHelper::GetQualitySpriteName(int quality) {
  static constexpr const char* list[] = {"Bg_Quality_Item_White_00", "Bg_Quality_Item_Green_00",
                                         "Bg_Quality_Item_Blue_00",  "Bg_Quality_Item_Purple_00",
                                         "Bg_Quality_Item_Gold_00",  "Bg_Quality_Item_Red_00"};
  return Clamped(list, quality);
}

const char* UIHelper::GetQualityBorderSpriteName(int quality) {
  static constexpr const char* list[] = {"Bg_Quality_Border_Green_00",  "Bg_Quality_Border_Green_00",
                                         "Bg_Quality_Border_Blue_00",   "Bg_Quality_Border_Purple_00",
                                         "Bg_Quality_Border_Purple_01", "Bg_Quality_Border_Gold_00"};
  return Clamped(list, quality);
}

const char* UIHelper::GetHalidomQualitySpriteName(int quality, bool asItem) {
  static constexpr const char* borders[] = {"Bg_Quality_Border_White_00", "Bg_Quality_Border_Green_00",
                                            "Bg_Quality_Border_Blue_00", "Bg_Quality_Border_Purple_00",
                                            "Bg_Quality_Border_Gold_00"};
  return asItem ? GetQualitySpriteName(std::min(quality, 5)) : Clamped(borders, quality);
}

const char* UIHelper::GetSoulQualitySpriteName(int quality) {
  static constexpr const char* list[] = {"bg_quality_fragment_1", "bg_quality_fragment_1",
                                         "bg_quality_fragment_2", "bg_quality_fragment_3",
                                         "bg_quality_fragment_4", "bg_quality_fragment_5"};
  return Clamped(list, quality);
}

const char* UIHelper::GetFragmentQualitySpriteName(int quality) {
  static constexpr const char* list[] = {"bg_fragment1", "bg_fragment2", "bg_fragment3", "bg_fragment4",
                                         "bg_fragment5"};
  return Clamped(list, quality);
}

Color UIHelper::GetQualityColor(int quality) {
  static constexpr Color list[] = {{1, 1, 1, 1},          {0.09, 1, 0, 1},    {0.05, 0.7, 1, 1},
                                   {0.97, 0.13, 0.98, 1}, {0.98, 0.63, 0, 1}, {1, 0, 0, 1}};
  return Clamped(list, quality);
}

Color UIHelper::GetBackgroudSpriteColor(int quality) {
  static constexpr Color list[] = {{1, 1, 1, 1},    {0.31, 1, 0.31, 1}, {0, 0.88, 1, 1},
                                   {1, 0.31, 1, 1}, {1, 0.75, 0.1, 1},  {1, 0.12, 0.33, 1}};
  return Clamped(list, quality);
}

Color UIHelper::GetWarriorTopColor(int quality) {
  static constexpr Color list[] = {{1, 1, 1, 1},       {0.72, 1, 0.76, 1}, {0.7, 0.9, 1, 1},
                                   {0.94, 0.75, 1, 1}, {1, 1, 0.75, 1},    {1, 0.89, 0.75, 1}};
  return Clamped(list, quality);
}

Color UIHelper::GetWarriorBottomColor(int quality) {
  static constexpr Color list[] = {{1, 1, 1, 1},          {0.28, 1, 0.31, 1},    {0.26, 0.64, 1, 1},
                                   {0.82, 0.31, 0.89, 1}, {0.93, 0.71, 0.12, 1}, {1, 0, 0, 1}};
  return Clamped(list, quality);
}

const char* UIHelper::GetWarriorCardIconName(int attribute) {
  static constexpr const char* list[] = {"Icon_Job01", "Icon_Job02", "Icon_Job03", "Icon_Job04"};
  return Clamped(list, attribute);
}

const char* UIHelper::GetWarriorClassifyIconName(int camp) {
  static constexpr const char* list[] = {"nation_1", "nation_2", "nation_3"};
  return Clamped(list, camp);
}

const char* UIHelper::GetWarriorCareerIconName(int career) {
  static constexpr const char* list[] = {"type2_1", "type2_2", "type2_3"};
  return career >= 1 && career <= 3 ? Clamped(list, career) : "";
}

std::string UIHelper::GetWarriorQualityDesc(int quality) {
  const std::string key = "WarriorQuality" + std::to_string(quality);
  return HasGameMessage(key) ? GetWarriorColor(quality) + GameMessage(key) : "";
}

std::string UIHelper::GetShortAmount(std::int64_t amount) {
  return amount > 100'000 ? GameMessage("MainMoney", double(amount) / 10'000) : std::to_string(amount);
}

std::string UIHelper::GetTexture(std::string_view name) {
  auto* row = Find<UITextureTemplate>(std::string(name));
  return row ? row->assetPath : "";
}

std::string UIHelper::GetAttributePicture(int attribute) {
  auto picture = ConstantTemplate.AttributePictures.find(attribute);
  return picture == ConstantTemplate.AttributePictures.end() ? "" : picture->second;
}
