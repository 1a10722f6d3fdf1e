// The former script format: LZMA-packed text with positional parameters, converted to the current records.
#pragma once

#include "story/script/story_info.h"

namespace story {

struct FormerScriptOptions {
  bool is_mission = false;                                // blue-grey words become yellow
  std::function<std::string(std::string_view)> putNames;  // replaces the codes for the player's names in chat lines
};

OrError<StoryInfo> ReadFormerScript(std::string_view text, const FormerScriptOptions& options);

}  // namespace story
