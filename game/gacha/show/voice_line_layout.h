// What a character says before an SR or SSR is revealed. The content builder checks its length, too.
#pragma once

#include "core/geometry.h"

namespace GachaShow {

// The layout of a character's line, which is written vertically in one or two columns, from right to left.
struct VoiceLine {
  std::vector<std::string> columns;  // with a line break after each letter
  std::vector<Vec2> positions;
  float height = 0;  // the height of both columns together

  static constexpr float mostHeight = 720;  // that the screen shows
};
VoiceLine LayOutVoiceLine(std::string_view text);  // "#" begins the second column

}  // namespace GachaShow
