// Reads the former format of scripts, a text with positional parameters, and converts it to a StoryInfo. The files are
// compressed with LZMA; the caller decompresses them.
#pragma once

#include "story/script/story_info.h"

namespace story {

struct FormerScriptOptions {
  bool is_mission = false;  // for a mission's story, whose blue-grey words are shown in yellow
  // Replaces the placeholders for the player's names in chat lines.
  std::function<std::string(std::string_view)> putNames;
};

OrError<StoryInfo> ReadFormerScript(std::string_view text, const FormerScriptOptions& options);

}  // namespace story
