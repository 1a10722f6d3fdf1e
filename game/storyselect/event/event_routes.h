// What a tap on an event story leads to: the story, an offer of keys, or the reason why it can't be read yet.
#pragma once

#include "storyselect/event/event_chapter.h"
#include "storyselect/event/event_windows.h"

namespace Home {

struct Route {
  enum Kind {
    nothing,
    play,
    notice,      // `text` below "確認"
    condition,   // `text` below "開放条件"
    toTraining,  // its spot is open
    keyOffer,
    noKeys,
    campaignChoice,  // between reading it for nothing and keys
    campaignEnded,
    toMainStory,
  };
  Kind kind = nothing;
  std::string text;
  std::optional<CheckNotice> first;  // is shown before
};

Route DecideTap(const EventChapter& chapter, EventTab tab, const StorySlot& slot);
Route DecideLocked(const EventChapter& chapter, EventTab tab, int id);  // for a story that can't be read now
Route DecideKeys(const EventChapter& chapter, EventTab tab, int id);    // for one that the player wants to own
Route DecideRallyShop(const EventChapter& chapter);  // where a rally's stories are sold, or from when

// At most one of the notices that the player hasn't ticked away: of a pick-up, a reprint, the archive shop.
std::optional<CheckNotice> DueNotice(const EventChapter& chapter, EventTab tab);
std::optional<CheckNotice> PickUpNotice(const EventChapter& chapter, EventTab tab);

}  // namespace Home
