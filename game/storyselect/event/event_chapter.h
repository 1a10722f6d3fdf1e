// EventChapter: a chapter of event stories in the player's current state: its tabs, the stories in them, and what the
// player can unlock with keys.
#pragma once

#include "data/home/home_screen_display_info.h"
#include "storyselect/chapter_column.h"
#include "storyselect/event/key_rules.h"
#include "storyselect/story_list.h"

namespace Home {

enum class EventTab : int32_t {
  Event,
  Login,
  SpecialSpotMain,
  SpecialSpotSub,
  Caulis,
  MiniConverastion,
  DevereruDuoDialogue,
  StoryRally,
  StoryRallyPeek,  // the short extra stories of a rally
};

struct EventTabInfo {
  std::string_view label;
  Manager::StoryType type;
  Manager::HomeScreenDisplayInfo::StoryScreenName screen;  // the screen that Home opens after a story of this tab
};
const EventTabInfo& InfoOf(EventTab tab);

struct EventChapter {
  EventChapter() = default;
  explicit EventChapter(int chapterId);
  // The chapter of the story from which the player returns; its id is 0 if there is none.
  static EventChapter Remembered();

  int id = 0;
  Manager::EventId event{};  // none for a campaign's chapter, which contains only login stories
  DateTime start;

  // Returns ofEvent followed by the event's id, or for a campaign, ofCampaign followed by the chapter's id.
  std::string PictureName(std::string_view ofEvent, std::string_view ofCampaign) const;
  std::string BackgroundName() const { return PictureName("event_main_bg_", "campaign_main_bg_"); }

  bool IsCaulis() const;
  bool IsStoryRally() const;
  bool IsReplayed() const;  // whether the current event is a reprint of this one
  bool IsFinished() const;
  bool IsFirstAnniversary() const { return int(event) == 24; }
  bool HasMovedToMainStory() const;     // the stories of the first anniversary are now an interlude of the main story
  bool IsPickedUp(EventTab tab) const;  // whether a campaign opens the stories of this tab
  bool HasUnreadStory() const;
  bool HasFormerTurn() const;  // whether the player took part in an earlier run of this story rally
  Manager::ArchiveShopId ArchiveShop() const;

  std::vector<EventTab> Tabs() const;
  // rallyCategory: the id of one of RallyCategories; only the tab StoryRally has them.
  std::vector<StorySlot> Slots(EventTab tab, int rallyCategory = -1) const;
  std::vector<std::pair<int, ChapterEntry>> RallyCategories() const;  // in the recommended order, each with its id

  bool OffersOpenAll(EventTab tab) const;
  KeyRun Openable(EventTab tab) const;  // the stories that "open all" would unlock now
  int KeysHeld() const;
};

KeyPrice PriceOf(EventTab tab, int id);  // id: the story's
bool IsTimed(EventTab tab, int id);      // the story becomes available at a later time
bool HasCurrentEventEnded();
// Whether the event that has unlocked the dialogue is still running; until then, it can be read only there.
bool IsDuoDialogueWithheld(int id);

}  // namespace Home
