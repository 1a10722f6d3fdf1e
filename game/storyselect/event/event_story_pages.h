// The pages of the story tab with the events' stories.
#pragma once

namespace Home {

class StorySelectScreenController;

void OpenEventChapters(StorySelectScreenController& screen, int centredChapterId);
void OpenEventScenarios(StorySelectScreenController& screen, int chapterId);

}  // namespace Home
