/*
 * Holds the table of the show's five groups and derives from it who appears and which files to
 * load. CastOf picks the cast for a day, and FilesOf turns that cast into file names.
 */
#include "events/anniversary/sixth/anniv_06_cast.h"

#include "events/anniversary/anniversary_rewards.h"

namespace Anniv06 {

const Group& GroupOf(int loginDay) {
  // The table is static, so the returned references stay valid. Day 1 is at index 0; day 0 or 6
  // gives the empty group.
  static const Group none, groups[groupCount] = {{{711, 712, 715, 714, 713}, {5, 6, 7, 8, 9}},
                                                 {{723, 722, 721, 720}, {14, 15, 16, 17}},
                                                 {{719, 718, 717, 716}, {10, 11, 12, 13}},
                                                 {{724, 725, 727, 726}, {18, 19, 20, 21}},
                                                 {{709, 707, 710, 708}, {1, 2, 3, 4}}};
  return loginDay >= 1 && loginDay <= groupCount ? groups[loginDay - 1] : none;
}

std::string VoiceName(int id) { return fmt::format("voice_{}_151_1", id); }

Group CastOf(bool isFinalDay, int loginDay) {
  if (!isFinalDay) return GroupOf(loginDay);
  // The final day's cast is a new group made of copies, in the order of the days: 5 + 4 + 4 + 4 +
  // 4 = 21 characters and as many voices.
  Group all;
  for (int day = 1; day <= groupCount; ++day) {
    const auto& [characters, voices] = GroupOf(day);
    all.characters.insert(all.characters.end(), characters.begin(), characters.end());
    all.voices.insert(all.voices.end(), voices.begin(), voices.end());
  }
  return all;
}

std::vector<std::string> FilesOf(const Group& cast) {
  std::vector<std::string> names;
  for (const int id : cast.characters) names.push_back(Anniversary::FigureName(id));
  for (const int id : cast.voices) names.push_back(VoiceName(id));
  // The sounds are added whatever the cast is, even the door's, which a day without a door doesn't
  // use.
  for (const char* sound : {"6thanniv_flight_se", "6thanniv_login_bgm", "6thanniv_appear_se",
                            "6thanniv_minichara_motion_se", "6thanniv_dooropen_se", "6thanniv_doorlight_se"})
    names.emplace_back(sound);
  return names;
}

}  // namespace Anniv06
