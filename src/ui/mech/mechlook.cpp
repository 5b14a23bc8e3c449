#include "ui/mech/mechlook.h"

namespace {

template <class Row>
std::string Lines(const Row* level, std::string_view mark, auto text) {
  std::string lines;
  if (level)
    for (const auto& attribute : level->attr) lines += (lines.empty() ? "" : "\n") + text(attribute, mark);
  return lines;
}

}  // namespace

std::string MechLook::Gain(const std::pair<int, double>& attribute, std::string_view mark) {
  return Property::GetPropertyName(attribute.first).append(mark) + NumberText(attribute.second);
}

std::string MechLook::Raise(const std::pair<int, double>& attribute, std::string_view mark) {
  return Gain({attribute.first, attribute.second / 10}, mark) + "%";
}

std::string MechLook::Gains(const TreasurestrengTemplate* level, std::string_view mark) {
  return Lines(level, mark, Gain);
}

std::string MechLook::Raises(const TreasurerefineTemplate* level, std::string_view mark) {
  return Lines(level, mark, Raise);
}
