/*
 * Fills the button of a character with banner, name and new mark. The mark depends on card
 * stories, manga and love stories; training episodes don't count, so unread episodes alone leave
 * the button unmarked.
 */
#include "storyselect/chara/chara_chapter.h"

#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "resources/show_sprite.h"
#include "storyselect/chara/chara_story_pages.h"

using namespace Manager;

namespace Home {

void CharaChapterController::SetCharaChapter(CharaId chara, std::function<void()> onTap) {
  object.SetName(fmt::format("Chara{}", int(chara)));
  ShowSprite(*thisButton->TargetImage(), fmt::format("chara_story_banner_{}", int(chara)));
  nameText->SetText(ChapterNameOf(chara));
  SwitchNewMark(IsReadStoryChapter(chara));
  thisButton->OnClick.Add(*this, std::move(onTap));
}

void CharaChapterController::Describe(Description& d) {
  using T = CharaChapterController;
  d.Members<&T::thisButton, &T::nameText, &T::newImage>();
}

// Stops at the first kind with something unread. A kind without any stories counts as read.
bool IsReadStoryChapter(CharaId chara) {
  return !HasUnreadStory(chara, StoryType::Kyara) && !HasUnreadStory(chara, StoryType::Manga) &&
         !HasUnreadStory(chara, StoryType::Love);
}

}  // namespace Home
