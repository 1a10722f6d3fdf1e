/*
 * Both functions leave the screen as it is and only tell NotYet what the player asked for.
 */
#include "framework/not_yet.h"
#include "storyselect/story_select_screen.h"

namespace Home {

void OpenCharaStories(StorySelectScreenController&) { NotYet("the characters' stories", Asked::ByPlayer); }
void OpenEventStories(StorySelectScreenController&) { NotYet("the events' stories", Asked::ByPlayer); }

}  // namespace Home
