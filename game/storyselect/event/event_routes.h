// Decides what happens when the player taps an event story: the story starts, keys are offered, or a notice says why it
// can't be read yet.
#pragma once

#include "storyselect/event/event_chapter.h"
#include "storyselect/event/event_windows.h"

namespace Home {

struct Route {
  enum Kind {
    nothing,
    play,
    notice,      // shows `text` with the title "確認"
    condition,   // shows `text` with the title "開放条件"
    toTraining,  // leads to the training spot of the story, which is unlocked
    keyOffer,
    noKeys,
    campaignChoice,  // lets the player choose between reading it for free and unlocking it with keys
    campaignEnded,
    toMainStory,
  };
  Kind kind = nothing;
  std::string text;
  std::optional<CheckNotice> first;  // a notice to show before
};

Route DecideTap(const EventChapter& chapter, EventTab tab, const StorySlot& slot);
Route DecideLocked(const EventChapter& chapter, EventTab tab, int id);  // for a story that can't be read yet
// For a story that the player wants to unlock permanently.
Route DecideKeys(const EventChapter& chapter, EventTab tab, int id);
Route DecideRallyShop(const EventChapter& chapter);  // says where the stories of a rally are sold, or from when on

// The notice to show before a story, unless the player has switched it off: about a campaign's selected stories
// ("pick-up"), a reprint, or the archive shop.
std::optional<CheckNotice> DueNotice(const EventChapter& chapter, EventTab tab);
// Only the notice about a campaign's selected stories, unless the player has switched it off.
std::optional<CheckNotice> PickUpNotice(const EventChapter& chapter, EventTab tab);

}  // namespace Home
