// The colours of the four skills: on the top screen, the gauge, and in the effects.
#pragma once

#include "core/geometry.h"
#include "data/april/af2026_data.h"

namespace AF2026 {

constexpr Colour SkillColour(SkillType type) {
  constexpr auto of = [](int code) {
    return Colour{float(code >> 16) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255};
  };
  switch (type) {
    case SkillType::UpgradeNowJewel:
      return of(0xFF53B8);
    case SkillType::Shake:
      return of(0x2D6FFF);
    case SkillType::RerollNowJewel:
      return of(0xC8901C);
    case SkillType::DeleteRandomJewel:
      return of(0x01B465);
    default:
      return of(0xFFFFFF);
  }
}

}  // namespace AF2026
