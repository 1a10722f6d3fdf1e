// StoryBookmark: remembers the story that the player started last, so that they can go on from there.
#pragma once

class Object;
namespace Manager {
enum class StoryType : int32_t;
}

namespace Home {

class StoryBookmark {
 public:
  void SetBookmark(Manager::StoryType storyType, int storyID);  // only the kinds that the reader plays from a list
  bool EnableBookmarkButton();                                  // forgets a login story whose reading period is over
  void OpenBookmark(Object& windowParent);                      // offers the story, or tells why it can't be read

  static std::string GetStoryText(Manager::StoryType type, int id);
};

}  // namespace Home
