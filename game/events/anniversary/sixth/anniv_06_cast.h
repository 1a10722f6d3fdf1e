// The characters who appear in the sixth anniversary's show on each day, and their voices.
#pragma once

namespace Anniv06 {

struct Group {
  std::vector<int> characters;  // ids of mini characters
  std::vector<int> voices;      // ids for VoiceName
};

constexpr int groupCount = 5;
const Group& GroupOf(int loginDay);  // empty unless loginDay is 1 to 5
std::string VoiceName(int id);

// The day's group; on the final day, all groups together.
Group CastOf(bool isFinalDay, int loginDay);
std::vector<std::string> FilesOf(const Group& cast);  // the files of the characters and voices, and the show's sounds

}  // namespace Anniv06
