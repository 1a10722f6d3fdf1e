// The colours of the four skills, for the top screen, the skill gauge and the effects.
#pragma once

#include "core/geometry.h"
#include "data/april/af2026_data.h"

namespace AF2026 {

constexpr Colour OfCode(int code, float alpha = 1) {
  return {float(code >> 16) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255, alpha};
}

constexpr Colour SkillColour(SkillType type) {
  switch (type) {
    case SkillType::UpgradeNowJewel:
      return OfCode(0xFF53B8);
    case SkillType::Shake:
      return OfCode(0x2D6FFF);
    case SkillType::RerollNowJewel:
      return OfCode(0xC8901C);
    case SkillType::DeleteRandomJewel:
      return OfCode(0x01B465);
    default:
      return OfCode(0xFFFFFF);
  }
}

}  // namespace AF2026
