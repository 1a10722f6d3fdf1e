// The game's fixed colours.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

namespace Util {

// Divisions by powers of 256 pick out red, green and blue, and 255 scales each to the range 0 to
// 1: 0xff8000 gives 1, about 0.5 and 0. Red isn't masked, so the number must not exceed 0xffffff;
// opacity goes in `alpha` instead.
constexpr Colour ConvertHexColorToColor(int hexColor, float alpha = 1) {  // 0xff8000
  return {float(hexColor / 65536) / 255, float(hexColor / 256 % 256) / 255, float(hexColor % 256) / 255, alpha};
}

constexpr Colour clear_white{1, 1, 1, 0};
constexpr Colour black_color = ConvertHexColorToColor(0x2f3549);
constexpr Colour pink_color = ConvertHexColorToColor(0xff1568);
constexpr Colour blue_color = ConvertHexColorToColor(0x21abfb);
constexpr Colour gray_color = ConvertHexColorToColor(0x73768a);
constexpr Colour orange_color = ConvertHexColorToColor(0xe07b42);
constexpr Colour SettingTextBlue = ConvertHexColorToColor(0x0d5a83);
constexpr Colour SettingTextWhite{1, 1, 1};
constexpr Colour ButtonActiveColor{1, 1, 1}, ButtonUnActiveColor{0.5f, 0.5f, 0.5f};

// White for values without a colour of their own.
Colour GetCountryColor(Manager::KuniType countryType);
Colour GetCharacterColor(Manager::CharaId charaId);
Colour GetSkillNameOutlineColor(Manager::CharaId charaId);
// Counts from 0, unlike the other lookups here, whose coloured ids start at 1.
Colour GetSageCrownColor(int sageClass);
Colour GetIkuseiParamColor(Ikusei::ParamType paramType);

}  // namespace Util
