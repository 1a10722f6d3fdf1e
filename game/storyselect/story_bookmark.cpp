#include "storyselect/story_bookmark.h"

#include "data/story_to_read_info.h"
#include "util/settings.h"

namespace Home {

void StoryBookmark::SetBookmark(Manager::StoryType storyType, int storyID) {
  using enum Manager::StoryType;
  const bool isBookmark = storyType >= MainStory && storyType <= Caulis && storyType != Manga;
  if (!isBookmark) return;
  Util::SaveInt(Util::PPKeys::BookmarkStoryType, int(storyType));
  Util::SaveInt(Util::PPKeys::BookmarkStoryID, storyID);
  Util::Save();
}

}  // namespace Home
