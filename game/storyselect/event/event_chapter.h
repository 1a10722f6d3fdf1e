// EventChapter: one chapter of event stories as the player finds it now: its tabs, their stories, and what keys open.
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
  StoryRallyPeek,
};

struct EventTabInfo {
  std::string_view label;
  Manager::StoryType type;
  Manager::HomeScreenDisplayInfo::StoryScreenName screen;  // by which Home comes back to it
};
const EventTabInfo& InfoOf(EventTab tab);

struct EventChapter {
  EventChapter() = default;
  explicit EventChapter(int chapterId);
  static EventChapter Remembered();  // of the story that the player comes back from; id 0 without one

  int id = 0;
  Manager::EventId event{};  // none: a campaign's chapter, of login stories only
  DateTime start;

  // "event_main_bg_" and the event's id, or "campaign_main_bg_" and the chapter's.
  std::string PictureName(std::string_view ofEvent, std::string_view ofCampaign) const;
  std::string BackgroundName() const { return PictureName("event_main_bg_", "campaign_main_bg_"); }

  bool IsCaulis() const;
  bool IsStoryRally() const;
  bool IsReplayed() const;  // the current event is its reprint
  bool IsFinished() const;
  bool IsFirstAnniversary() const { return int(event) == 24; }
  bool HasMovedToMainStory() const;  // the first anniversary's stories are its interlude now
  bool IsPickedUp(EventTab tab) const;
  bool HasUnreadStory() const;
  bool HasFormerTurn() const;  // the player has taken part in an earlier turn of this rally
  Manager::ArchiveShopId ArchiveShop() const;

  std::vector<EventTab> Tabs() const;
  std::vector<StorySlot> Slots(EventTab tab, int rallyCategory = -1) const;
  std::vector<std::pair<int, ChapterEntry>> RallyCategories() const;  // in the recommended order

  bool OffersOpenAll(EventTab tab) const;
  KeyRun Openable(EventTab tab) const;
  int KeysHeld() const;
};

KeyPrice PriceOf(EventTab tab, int id);
bool HasCurrentEventEnded();
bool IsDuoDialogueWithheld(int id);  // the event or reprint that has opened it still runs: it is read there

}  // namespace Home
