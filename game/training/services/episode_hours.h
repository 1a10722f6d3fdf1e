// Fits episodes that were written for broad daylight to the hour of the run.
#pragma once

#include "story/script/story_info.h"

namespace Ikusei {

// Replaces the story's daylight backgrounds by those for the hour of the run's background, unless the story's text
// mentions a time of day.
void FollowHour(story::StoryInfo& story, std::string_view runBackground);

}  // namespace Ikusei
