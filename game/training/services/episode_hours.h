// Episodes in broad daylight may play in the evening or at night of a run.
#pragma once

#include "story/script/story_info.h"

namespace Ikusei {

// Gives the story's scenes in daylight the hour of the run's background, unless its words name a time of day.
void FollowHour(story::StoryInfo& story, std::string_view runBackground);

}  // namespace Ikusei
