/*
 * Works out the bands around a line, compares a level with them, and draws talks from those not
 * yet played.
 */
#include "events/story_rally/tea_game/tea_rules.h"

#include "core/random.h"
#include "data/master/rows.h"

namespace StoryRally {

TeaBands BandsAround(float middle) {
  constexpr float success = 0.1f, great = 0.035f;
  return {middle - success, middle + success, middle - great, middle + great};
}

StoryRallyMiniGameRank Judge(float level, const TeaBands& bands) {
  using enum StoryRallyMiniGameRank;
  // Widens both bands at each end: around 0.51, levels from 0.395 to 0.625 succeed, and those from
  // 0.46 to 0.56 are great.
  constexpr float tolerance = 0.015f;
  if (level < bands.successFrom - tolerance) return TooLittle;
  if (level > bands.successTo + tolerance) return TooMuch;
  return level >= bands.greatFrom - tolerance && level <= bands.greatTo + tolerance ? GreatSuccess : Success;
}

std::string TalkChooser::Choose(const std::vector<std::string>& names) {
  if (names.empty()) return "";
  auto left = Manager::RowsWhere(names, [this](const std::string& name) { return !Contains(played, name); });
  if (left.empty()) {
    // After a full round the memory starts empty, so the last talk may come again at once.
    played.clear();
    left = names;
  }
  return played.emplace_back(left[size_t(Random::Shared().Int(0, int(left.size())))]);
}

}  // namespace StoryRally
