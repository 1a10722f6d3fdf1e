// Reads the former file format of scripts (LZMA-compressed text with positional parameters), and converts it to a
// StoryInfo.
#pragma once

#include "story/script/story_info.h"

namespace story {

struct FormerScriptOptions {
  bool is_mission = false;  // changes blue-grey words to yellow
  // Replaces the placeholders for the player's names in chat lines.
  std::function<std::string(std::string_view)> putNames;
};

OrError<StoryInfo> ReadFormerScript(std::string_view text, const FormerScriptOptions& options);

}  // namespace story
