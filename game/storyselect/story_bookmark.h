// StoryBookmark: stores which story the player has started last, so that they can continue from there.
#pragma once

class Object;
namespace Manager {
enum class StoryType : int32_t;
}

namespace Home {

class StoryBookmark {
 public:
  // Only stores stories of the types that the player can start from a list.
  void SetBookmark(Manager::StoryType storyType, int storyID);
  // Whether there is a bookmark; removes that of a login story which can't be read any more.
  bool EnableBookmarkButton();
  void OpenBookmark(Object& windowParent);  // offers the story, or says why it can't be read

  static std::string GetStoryText(Manager::StoryType type, int id);
};

}  // namespace Home
