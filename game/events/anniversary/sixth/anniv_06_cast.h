// Which characters the sixth anniversary shows on which day, and which recordings belong to them.
#pragma once

namespace Anniv06 {

struct Group {
  std::vector<int> characters;  // mini characters
  std::vector<int> voices;
};

constexpr int groupCount = 5;
const Group& GroupOf(int loginDay);  // empty for another day than 1 to 5
std::string VoiceName(int id);

// Of the day, or all groups on the final one.
Group CastOf(bool isFinalDay, int loginDay);
std::vector<std::string> FilesOf(const Group& cast);  // with the show's sounds

}  // namespace Anniv06
