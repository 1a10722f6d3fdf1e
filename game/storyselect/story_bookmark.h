// StoryBookmark: remembers the story that the player started last, so that they can go on from there.
#pragma once

namespace Manager {
enum class StoryType : int32_t;
}

namespace Home {

class StoryBookmark {
 public:
  void SetBookmark(Manager::StoryType storyType, int storyID);
};

}  // namespace Home
