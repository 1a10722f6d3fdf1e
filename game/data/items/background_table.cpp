/*
 * Chooses the background to show in place of another while a dated swap applies, and builds its
 * picture's name. GetBackgroundSwitchName waits until the tutorial is over, asks
 * GetSpecialBackgroundId for the id in force, and keeps the caller's name if the id is unchanged
 * or has no picture.
 */
#include "data/items/background_table.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/player/player_main_info.h"
#include "data/player/story_texts.h"
#include "data/player/tutorial_util.h"

namespace Manager {

// ---- swaps

BackgroundId SpecialBackgroundTable::GetSpecialBackgroundId(BackgroundId before_id) const {
  const DateTime now = ServerNow();
  const std::vector<Info> swaps = RowsWhere(table, [&](const Info& swap) {
    // Both ends of the period count as inside it, and an end_time of DateTime::Min means that the
    // swap has no end.
    return swap.background_id == before_id && swap.start_time <= now &&
           (swap.end_time == DateTime::Min || now <= swap.end_time);
  });
  const PlayerMainInfo& player = *Store().main_info;
  const Info* swap = FindRow(swaps, &Info::type, SPBackgroundType::UserBD);
  // A UserBD swap has to match the player's own birthday; otherwise a CharaBD swap is tried, and
  // without one before_id comes back unchanged.
  if (!swap || !IsDayMatch(now, player.birth_day, player.birth_month, 0))
    swap = FindRow(swaps, &Info::type, SPBackgroundType::CharaBD);
  return swap ? swap->after_background_id : before_id;
}

std::string SpecialBackgroundTable::GetBackgroundSwitchName(BackgroundId id, std::string bgName) const {
  if (!TutorialUtil::TutorialEnd()) return bgName;
  const BackgroundId inForce = GetSpecialBackgroundId(id);
  const std::string& image = Store().background_table->GetInfo(inForce).image_name;
  return inForce == id || image.empty() ? bgName : fmt::format("{}{}", image, Util::GetBGTimeString());
}

}  // namespace Manager
