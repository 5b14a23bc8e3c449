// How a quality looks: white, green, blue, purple, orange and red for 1 to 6. A quality below or above what
// there is looks like the nearest one.
#pragma once

#include <string>
#include <string_view>

#include "host/object.h"

namespace UIHelper {

// Opens a colour in a text; "[-]" ends it.
const char* GetQualityColorEx(int quality);  ///< items
const char* GetEquipColor(int quality);      ///< equipment, which ends at orange
const char* GetWarriorColor(int quality);    ///< heroes

// Frames.
const char* GetQualitySpriteName(int quality);  ///< of items, equipment and runes
const char* GetQualityBorderSpriteName(int quality);
const char* GetHalidomQualitySpriteName(int quality, bool asItem);
const char* GetSoulQualitySpriteName(int quality);
const char* GetFragmentQualitySpriteName(int quality);

// Colours of labels and sprites. The name of a hero runs from a top to a bottom colour.
Color GetQualityColor(int quality);
Color GetBackgroudSpriteColor(int quality);
Color GetWarriorTopColor(int quality);
Color GetWarriorBottomColor(int quality);

// Of heroes.
const char* GetWarriorCardIconName(int attribute);
const char* GetWarriorClassifyIconName(int camp);
const char* GetWarriorCareerIconName(int career);  ///< "" for no career
std::string GetWarriorQualityDesc(int quality);    ///< the quality's name in its colour

// Other things.
std::string GetTexture(std::string_view name);    ///< a picture of UITextureTemplate; "" for none
std::string GetAttributePicture(int attribute);   ///< "" for one without a sign
std::string GetShortAmount(std::int64_t amount);  ///< "12万" for 120000; up to 100000 the number itself

}  // namespace UIHelper
