/*
 * Keeps lists of story ids for each kind of story and answers questions from them. One table,
 * Format::Kinds, ties the names in replies to the members, and both UpdateInfo and AddInfo loop
 * over it: the first replaces lists, the second appends to them. Both then recompute the chapter
 * reached by rank and the badge, which are stored results and not computed on reading. Event and
 * rally stories are also filtered by dates from the master tables, so those answers can change
 * with time alone.
 */
#include "data/stories/scenario_select_info.h"

#include "data/data_manager.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/stamp_rally.h"

namespace Manager::HomeData {

using namespace StorySelectData;

// ---- what the server says

struct ScenarioSelectInfo::Format {
  // Pairs a key in the reply with the member it fills. The pointer to member lets one loop handle
  // every list of every kind.
  struct List {
    std::string_view key;
    Ids Lists::* ids;
  };
  struct Kind {
    std::string_view key;
    Lists ScenarioSelectInfo::* lists;
    // When a reply contains the kind, the required lists are replaced without a look for their
    // keys, and an optional list only if its key is present.
    std::vector<List> required, optional;
    std::vector<List> announced;  // the lists that a popup's ids are appended to
  };

  static const std::vector<Kind>& Kinds() {
    using Info = ScenarioSelectInfo;
    constexpr List unlocked{"unlocked_ids", &Lists::unlocked}, unread{"unread_ids", &Lists::unread},
        campaign{"campaign_unlocked_ids", &Lists::campaign_unlocked}, archived{"archived_ids", &Lists::archived},
        welcome{"welcome_recommended_ids", &Lists::welcome_recommended},
        replay{"unlocked_ids_current_multiple_replay", &Lists::current_replay},
        former{"unlocked_ids_former_turns", &Lists::of_former_turns};
    // The fields are positional, so an empty pair of braces holds the place of the optional lists.
    // Kinds without a last list, such as "caulis", take nothing from a popup.
    static const std::vector<Kind> kinds{
        {"main", &Info::main, {unlocked, unread, campaign}, {}, {unlocked, unread}},
        {"card", &Info::card, {unlocked, unread}, {}, {unlocked, unread}},
        {"mission_character_manga", &Info::manga, {unlocked, unread}, {}, {unlocked, unread}},
        {"event", &Info::event, {unlocked, unread}, {campaign, archived, welcome}, {unlocked, unread, campaign}},
        {"resin", &Info::resin, {unlocked}},
        {"affection", &Info::affection, {unlocked, unread}, {}, {unlocked, unread}},
        {"login", &Info::login, {unlocked, unread}, {campaign}, {unlocked, unread, campaign}},
        {"caulis", &Info::caulis, {unlocked, unread}},
        {"mini_talk", &Info::mini_talk, {unlocked, unread}},
        {"duo_dialogue", &Info::duo_dialogue, {unlocked, unread}, {replay, former}},
        {"event_story_rally_scenario", &Info::story_rally, {unlocked, unread}, {former}},
    };
    return kinds;
  }
};

static void ReplaceIfPresent(std::vector<int>& ids, const Json& data, std::string_view key) {
  // A missing key keeps the former ids, whereas a key with an empty list clears them.
  if (data.Has(key)) ids = Reply::ToList(data[key]);
}

void ScenarioSelectInfo::UpdateInfo(const Json& data) {
  const Json& status = data["scenario_status"];
  for (const Format::Kind& kind : Format::Kinds()) {
    // Replies may cover only some kinds; the others keep what they had.
    if (!status.Has(kind.key)) continue;
    const Json& group = status[kind.key];
    Lists& lists = this->*kind.lists;
    for (const Format::List& list : kind.required) lists.*list.ids = Reply::ToList(group[list.key]);
    for (const Format::List& list : kind.optional) ReplaceIfPresent(lists.*list.ids, group, list.key);
  }
  // The flag marks these stamps as earned by reading, so they are also stored for StoryReadStamps.
  Store().stamp_rally_info->SetNewStampIds(Reply::IdsOf(data, "new_stamp_ids"), true);
  UpdateLastMainUnlocked();
  UpdateIsNew();
}

void ScenarioSelectInfo::AddInfo(const Json& data) {
  for (const Format::Kind& kind : Format::Kinds()) {
    Lists& lists = this->*kind.lists;
    for (const int id : Reply::IdsOf(data, kind.key))
      if (!Contains(lists.unlocked, id))
        for (const Format::List& list : kind.announced) (lists.*list.ids).push_back(id);
  }
  UpdateLastMainUnlocked();
  UpdateIsNew();
}

void ScenarioSelectInfo::UpdateAffectionInfo(const Json& data) {
  // The badge depends on the unread affection stories too, but isn't recomputed here; it changes
  // at the next UpdateIsNew.
  ReplaceIfPresent(affection.unlocked, data, "unlocked_affection_scenario_ids");
  ReplaceIfPresent(affection.unread, data, "unread_affection_scenario_ids");
}

// The table is in the order of the story, so the search ends at the first scenario beyond the player's rank.
void ScenarioSelectInfo::UpdateLastMainUnlocked() {
  const DataManager& store = Store();
  // Stays 0 if even the first scenario is beyond the rank. With key ranks 1, 10 and 15 and a
  // player of rank 12, the chapter of the second scenario remains.
  lastUnlockMainChapter_id = 0;
  for (const auto& [id, scenario] : store.main_scenario_table->GetAllInfo()) {
    if (scenario.key_rank() > store.main_info->rank) break;
    lastUnlockMainChapter_id = int(scenario.chapterId);
  }
}

void ScenarioSelectInfo::UpdateIsNew() {
  // Only these kinds and the events light the badge. Events go through GetEventUnreadIds, so a
  // story that opens later doesn't light it before its time.
  const Lists* const kinds[] = {&main, &card, &manga, &affection, &login};
  isNew = !GetEventUnreadIds().empty() ||
          std::ranges::any_of(kinds, [](const Lists* kind) { return !kind->unread.empty(); });
}

// ---- the main story

bool ScenarioSelectInfo::MainIsRead(int id) const {
  // With nothing unread, a locked story 7 counts as read; once story 5 is unread, 7 no longer
  // does, since it isn't unlocked.
  return main.unread.empty() || (!Contains(main.unread, id) && MainIsUnlock(id));
}

static std::vector<int> IdsOfChapter(MainScenarioChapterId chapter) {
  return ColumnOf(Store().main_scenario_table->GetScenarioChapterList(chapter), &MainScenarioTable::Info::id);
}

int ScenarioSelectInfo::GetChapterFirstLockIndex(MainScenarioChapterId chapterId) const {
  // The ids need a variable of their own, because the iterator below points into them.
  const Ids ids = IdsOfChapter(chapterId);
  const auto locked = std::ranges::find_if(ids, [this](int id) { return !MainIsUnlock(id); });
  // If the first two of three stories are unlocked, the result is 2. Callers can't tell a chapter
  // without locked stories from one whose first story is locked, as both give 0.
  return locked == ids.end() ? 0 : int(locked - ids.begin());
}

bool ScenarioSelectInfo::IsMainLockedAndReadedByChapterId(MainScenarioChapterId chapterId) const {
  // The comparison relies on chapter ids growing with the story. With 5 reached by rank, one
  // unlocked story in chapter 6 gives true, and chapter 5 always gives false.
  return lastUnlockMainChapter_id < int(chapterId) &&
         std::ranges::any_of(IdsOfChapter(chapterId), [this](int id) { return MainIsUnlock(id); });
}

// ---- event stories

static const EventScenarioTable& EventStories() { return *Store().event_scenario_table; }

bool ScenarioSelectInfo::EventStoryIsTimedOpen(int id) const {
  return EventStories().GetSingleScenario(id).timed_open_date > ServerNow();
}

auto ScenarioSelectInfo::GetEventUnreadIds() const -> Ids {
  // EventStoryIsRead applies the same rule, so a story with a later date is neither listed here
  // nor reported as unread there.
  return RowsWhere(event.unread, [this](int id) { return !EventStoryIsTimedOpen(id); });
}

auto ScenarioSelectInfo::GetStoryRallyUnreadIds() const -> Ids {
  return RowsWhere(story_rally.unread, [](int id) { return Store().eventStoryRallyScenarioTable->IsOpened(id); });
}

bool ScenarioSelectInfo::HasUnreadRallyStory(EventId event) const {
  return std::ranges::any_of(
      Store().eventStoryRallyScenarioTable->GetInfoList(event),
      [unread = GetStoryRallyUnreadIds()](const auto& story) { return Contains(unread, story.Id); });
}

bool ScenarioSelectInfo::EventStoryIsSecretOpen(int id) const {
  return EventStories().GetSingleScenario(id).secret_open_date > ServerNow();
}

void ScenarioSelectInfo::UpdateEventWelcomeRecommendedIds(EventId id) {
  // Overwrites the ids from the server, until a reply contains the welcome list again.
  event.welcome_recommended = ColumnOf(EventStories().GetScenarioChapterList(id), &EventScenarioTable::Info::id);
}

bool ScenarioSelectInfo::WelcomeCampaignIsUnlocked(int id, bool isCheckEventUnlockedIds) const {
  if (!Contains(event.welcome_recommended, id)) return is_read_as_welcome_cp;
  return !isCheckEventUnlockedIds || !EventStoryIsUnlocked(id);
}

bool ScenarioSelectInfo::WelcomeCampaignIsUnlockedEventId(EventId eventId) const {
  // The first test must stay in front, as front() needs a list that isn't empty. The first
  // recommended story stands for all, which fits a list filled from a single event.
  return WelcomeCampaignIsUnlocked() &&
         EventStories().GetSingleScenario(event.welcome_recommended.front()).event_id == eventId;
}

}  // namespace Manager::HomeData
