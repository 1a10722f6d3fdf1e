/*
 * Works out what a chapter of event stories offers at this moment, from the data tables, the
 * player's status and the server time. Tabs decides which tabs exist, StoriesOf turns a tab into
 * story ids, and Slots turns these ids into slots with their lock, time and news flags.
 * HasUnreadStory and RallyCategories read the finished slots, while Openable prices the same ids
 * through PriceOf and hands the locked ones to OpenableRun. An EventChapter stores just its id,
 * event and start. The rest is looked up on each call, so two calls can differ when an event
 * starts or ends between them.
 */
#include "storyselect/event/event_chapter.h"

#include "core/text.h"
#include "data/caulis/event_tables.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/shops/archive_shop.h"
#include "data/stories/event_scenario_shibori.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "data/training/episode_tables.h"
#include "storyselect/store.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

namespace {

using enum EventTab;
using Ikusei::EpisodeType;

const EventScenarioChapterTable& Chapters() { return *Store().event_scenario_chapter_table; }
const EventStoryRallyScenarioTable& Rally() { return *Store().eventStoryRallyScenarioTable; }
const DevereruDuoDialogueTitleTable& Duos() { return *Store().devereruDuoDialogueTitleTable; }
// Looks the stories up by chapter and not by event, because a campaign's chapter has no event.
const auto& LoginStories(int chapter) { return Store().login_story_table->GetLoginStoryListByChapterId(chapter); }
EventType TypeOf(EventId event) { return Store().eventDataTable->GetEventType(event); }

// During a multiple replay, the end date in the event table is compared with the server time;
// otherwise Events() decides.
bool IsDevereruDialogueEventEnd(EventId event) {
  return IsMultipleReplay() ? ServerNow() > Store().eventTable->GetEventEnd(event) : Events().IsEndEvent(event);
}

std::vector<int> EpisodesOf(EventId event, EpisodeType type) {
  std::vector<int> ids;
  for (const auto& episode : Store().iku_epi_table->GetInfoListByEventId(event))
    if (episode.type == type) ids.push_back(int(episode.id));
  return ids;
}

// Returns the ids of the tab's stories in the order of their table. rallyCategory matters for
// StoryRally alone; the other tabs ignore it, so callers pass -1 there.
std::vector<int> StoriesOf(const EventChapter& chapter, EventTab tab, int rallyCategory) {
  using RallyStory = EventStoryRallyScenarioTable::Info;
  const EventId event = chapter.event;
  switch (tab) {
    case Event:
      return ColumnOf(Store().event_scenario_table->GetScenarioChapterList(event), &EventScenarioTable::Info::id);
    case Login:
      // A login story is listed from the earlier of its two dates. With a display date of 1 May
      // and a start date of 5 May, it appears on 1 May, and IsTimed keeps it closed until the 5th.
      return ColumnOf(
          RowsWhere(LoginStories(chapter.id),
                    [](const auto& row) { return std::min(row.start_date, row.display_open_date) <= ServerNow(); }),
          &LoginStoryTable::Info::id);
    case SpecialSpotMain:
      return EpisodesOf(event, EpisodeType::SpotMain);
    case SpecialSpotSub:
      return EpisodesOf(event, EpisodeType::SpotSub);
    case Caulis:
      return ColumnOf(Store().caulis_scenario_table->GetCaulisScenarioChapterList(event),
                      &CaulisScenarioTable::Info::id);
    case MiniConverastion:
      return ColumnOf(Store().caulisMiniTalkTable->GetInfoList(event), &CaulisMiniTalkInfo::Id);
    case DevereruDuoDialogue:
      return ColumnOf(Duos().GetInfoList(event), &DevereruDuoDialogueTitleTable::Info::id);
    case StoryRally:
      return ColumnOf(Rally().GetTravelInfoListByCategory(event, rallyCategory), &RallyStory::Id);
    case StoryRallyPeek:
      return ColumnOf(Rally().GetPeekInfoList(event), &RallyStory::Id);
  }
  // Each EventTab returns inside the switch, so this serves a value outside the enum.
  return {};
}

// Finds the event to which a remembered story belongs. Login stories don't come here, because
// Remembered takes their chapter straight from the story. Types without a case of their own are
// looked up as rally stories.
EventId EventOf(StoryType type, int id) {
  switch (type) {
    case StoryType::Event:
      return Store().event_scenario_table->GetSingleScenario(id).event_id;
    case StoryType::Ikusei:
      return Store().iku_epi_table->GetInfo(IkuseiData::IkuEpiId(id)).event_id;
    case StoryType::Caulis:
      return Store().caulis_scenario_table->GetSingleCaulisScenarioEventId(id);
    case StoryType::DevereruDuoDialogue:
      return Duos().GetEventId(id);
    default:
      return Rally().GetEventId(id);
  }
}

// Returns the category's position: the smallest recommended order of the groups that contain one of its stories.
// Categories without a group come first.
int GetCategoryRecommendOrder(EventId event, const std::vector<int>& stories) {
  // Stays empty until a group is found, which tells "no group" from a real order. Orders 30 and 10
  // give 10; without a group the result is INT32_MIN, which sorts before the rest.
  std::optional<int> order;
  for (const int story : stories)
    for (const int groupId : Store().eventStoryRallyGroupDetailTable->GetGroupIdsByScenarioId(story))
      if (const auto* group = Store().eventStoryRallyGroupTable->GetInfo(int(event), groupId))
        order = std::min(order.value_or(INT32_MAX), group->recommendOrder);
  return order.value_or(INT32_MIN);
}

}  // namespace

// Tells whether time, and not a missing unlock, still holds the story back. Slots copies the
// answer into isTimed, and DecideTap refuses to play such a story even if it is unlocked. Tabs
// without a rule here return false.
bool IsTimed(EventTab tab, int id) {
  if (tab == Event) return Status().EventStoryIsTimedOpen(id);
  if (tab == Login) return Store().login_story_table->GetSingleLoginStoryInfo(id).start_date > ServerNow();
  if (tab == DevereruDuoDialogue) return IsDuoDialogueWithheld(id);
  return (tab == StoryRally || tab == StoryRallyPeek) && !Rally().IsOpened(id);
}

// The rows must stay in the order of EventTab, because the tab's number is the index: Caulis is 4
// and gets the fifth row. There is no range check, so a new tab needs a row here as well.
const EventTabInfo& InfoOf(EventTab tab) {
  using Screen = StoryScreenName;
  static constexpr EventTabInfo tabs[] = {{"イベントストーリー", StoryType::Event, Screen::EventStory},
                                          {"ログインストーリー", StoryType::LoginStory, Screen::LoginStory},
                                          {"限定メイン", StoryType::Ikusei, Screen::SpecialIkuseiMainStory},
                                          {"限定サブ", StoryType::Ikusei, Screen::SpecialIkuseiSubStory},
                                          {"ストーリー", StoryType::Caulis, Screen::CaulisStory},
                                          {"ミニ会話", StoryType::MiniConversation, Screen::StorySelect},
                                          {"かけあい", StoryType::DevereruDuoDialogue, Screen::DevereruDuoDialogue},
                                          {"旅ストーリー", StoryType::StoryRally, Screen::StoryRallyStory},
                                          {"のぞき見", StoryType::StoryRally, Screen::StoryRallyPeekStory}};
  return tabs[int(tab)];
}

// Collects the key count and key date of a story in one form, since the tables name their key
// count differently. A key date of its own need not be the final word: KeyRoute passes the price
// on to KeyDateOf.
KeyPrice PriceOf(EventTab tab, int id) {
  const auto price = [id](const auto& row, int keys) { return KeyPrice{id, keys, row.key_open_date}; };
  if (tab == Event) {
    const auto& row = Store().event_scenario_table->GetSingleScenario(id);
    return price(row, row.need_key_count);
  }
  if (tab == Login) {
    const auto& row = Store().login_story_table->GetSingleLoginStoryInfo(id);
    return price(row, row.unlock_key_count);
  }
  if (tab == Caulis) {
    const auto& row = Store().caulis_scenario_table->GetSingleCaulisScenario(id);
    return price(row, row.need_key_count);
  }
  if (tab == MiniConverastion) {
    const auto& row = Store().caulisMiniTalkTable->GetInfo(id);
    return price(row, row.unlock_key_count);
  }
  // Episodes and rally stories have no key price. They take the nullptr, so their price comes from
  // OrEmpty's substitute row.
  const auto& row = OrEmpty(tab == DevereruDuoDialogue ? Duos().GetInfo(id) : nullptr);
  return price(row, row.unlock_key_count);
}

// Concerns the event that Events() names as current, not the event of a particular chapter. At the
// exact end time the event still counts as running.
bool HasCurrentEventEnded() { return ServerNow() > Events().GetEventTopInfo(Events().GetEventId()).end_time; }

// A dialogue of a former turn is free at once. Otherwise it is held back until its event ends, and
// again while a running multiple replay includes both the event and this dialogue.
bool IsDuoDialogueWithheld(int id) {
  if (Status().DevereruDuoDialogueIsOfFormerTurn(id)) return false;
  const EventId event = Duos().GetEventId(id);
  const bool isReprinted = IsMultipleReplay() && !HasCurrentEventEnded() &&
                           Store().multipleReplayDataTable->GetMultipleReplayEventId(event) != MultipleReplayEventId{};
  return !IsDevereruDialogueEventEnd(event) || (isReprinted && Status().IsDevereruDuoDialogueCurrentMultipleReplay(id));
}

// ---- the state of the chapter

EventChapter::EventChapter(int chapterId) : id(chapterId) {
  const EventScenarioChapter& row = Chapters().GetSingleChapterInfoByChapterId(id);
  // The id of the row is the event's. The chapter's own number is event_scenario_chapter_id, which
  // Remembered reads.
  event = row.id;
  start = LatestStart(row).value_or(DateTime::Min);
}

// Tries the tabs in the order of the enum and takes the first whose screen has a remembered story;
// 0 means that there is none.
EventChapter EventChapter::Remembered() {
  for (int tab = 0; tab <= int(StoryRallyPeek); ++tab) {
    const EventTabInfo& info = InfoOf(EventTab(tab));
    const int story = RememberedStory(info.screen);
    if (story == 0) continue;
    // The login story names its chapter itself. Going through the event would fail for a campaign,
    // whose chapters share the event none.
    if (EventTab(tab) == Login)
      return EventChapter(Store().login_story_table->GetSingleLoginStoryInfo(story).event_scenario_chapter_id);
    return EventChapter(Chapters().GetSingleChapterInfo(EventOf(info.type, story)).event_scenario_chapter_id);
  }
  return EventChapter();
}

// Event 24 with "event_main_bg_" gives "event_main_bg_24"; a campaign's chapter 7 with
// "campaign_main_bg_" gives "campaign_main_bg_7".
std::string EventChapter::PictureName(std::string_view ofEvent, std::string_view ofCampaign) const {
  return event == EventId::none ? fmt::format("{}{}", ofCampaign, id) : fmt::format("{}{}", ofEvent, int(event));
}

bool EventChapter::IsCaulis() const {
  using enum EventType;
  return Contains(std::vector{continuousBattle, CaulisEvent, ReplayCaulisEvent}, TypeOf(event));
}

bool EventChapter::IsStoryRally() const { return TypeOf(event) == EventType::StoryRallyEvent; }

bool EventChapter::IsReplayed() const {
  using enum EventType;
  // This is the type of the current event, whereas IsCaulis and IsStoryRally test the type of the
  // chapter's own event. The check for none keeps a campaign's chapter from matching an empty
  // replay id.
  const EventType type = Events().GetEventType();
  return (type == replayEvent || type == multipleReplayEvent || type == ReplayCaulisEvent) && event != EventId::none &&
         event == Events().GetReplayEventId();
}

// If event 50 is running and reprints event 30, then 50 and 30 are not finished but 40 is. Once 50
// has ended, all three are. A campaign's chapter is not finished by this rule, so OffersOpenAll
// treats it separately.
bool EventChapter::IsFinished() const {
  return event != EventId::none && (HasCurrentEventEnded() || (event != Events().GetEventId() && !IsReplayed()));
}

bool EventChapter::HasMovedToMainStory() const {
  // The interlude is chapter 1.5 in the main story's table. The value is exact in binary, so
  // looking it up by equality works.
  return IsFirstAnniversary() && Store().main_scenario_chapter_table->GetScenarioAllChapterDictionary().contains(1.5f);
}

bool EventChapter::IsPickedUp(EventTab tab) const {
  // The campaign data is asked with the tab's number, 0 for Event and 1 for Login, so these two
  // enum values must not change.
  return (tab == Event || tab == Login) && Campaigns().IsOpenCampaignEventStoryChapterIdAndType(id, int(tab));
}

// Reads the flags after Slots has corrected them, so a story that waits for its date doesn't count
// as unread. A rally is answered by the player's status instead, without building slots.
bool EventChapter::HasUnreadStory() const {
  const auto hasUnread = [this](EventTab tab) { return FindRow(Slots(tab), &StorySlot::isNew, true) != nullptr; };
  if (IsStoryRally()) return Status().HasUnreadRallyStory(event);
  return hasUnread(IsCaulis() ? Caulis : Event) || hasUnread(Login);
}

bool EventChapter::HasFormerTurn() const {
  return std::ranges::any_of(Rally().GetInfoList(event),
                             [](const auto& story) { return Status().StoryRallyScenarioIsOfFormerTurn(story.Id); });
}

// Rallies are found by event and other chapters by chapter id. Callers compare the result with
// ArchiveShopId{} to see whether there is a shop.
ArchiveShopId EventChapter::ArchiveShop() const {
  const ArchiveShopItemTable& goods = *Store().archive_shop_item_table;
  return IsStoryRally() ? goods.GetArchiveShopIdByEventId(event) : goods.GetArchiveShopIdByEventScenarioChapterId(id);
}

// ---- its stories

std::vector<EventTab> EventChapter::Tabs() const {
  // The order of the offers below is the order of the result.
  std::vector<EventTab> tabs;
  const auto offer = [&](EventTab tab, bool isOffered) {
    if (isOffered) tabs.push_back(tab);
  };
  const bool isRally = IsStoryRally(), isEvent = event != EventId::none;
  offer(StoryRally, isRally);
  offer(StoryRallyPeek, isRally && !Rally().GetPeekInfoList(event).empty());
  offer(Caulis, IsCaulis());
  offer(MiniConverastion, IsCaulis());
  // The ordinary event tab gives way to the rally or Caulis tabs. The test relies on those being
  // offered earlier; if Login came before this line, a chapter with login stories would lose its
  // Event tab.
  offer(Event, isEvent && tabs.empty());
  // A campaign's chapter gets this tab unconditionally, since it has no other.
  offer(Login, !isEvent || Store().login_story_table->HasLoginStory(id));
  offer(SpecialSpotMain, isEvent && !isRally && !EpisodesOf(event, EpisodeType::SpotMain).empty());
  offer(SpecialSpotSub, isEvent && !isRally && !EpisodesOf(event, EpisodeType::SpotSub).empty());
  offer(DevereruDuoDialogue, TypeOf(event) == EventType::DevereruEvent);
  return tabs;
}

// Builds a slot for each story and then corrects its flags by the rules of the chapter and the
// tab. Other methods and DecideTap depend on these corrected flags.
std::vector<StorySlot> EventChapter::Slots(EventTab tab, int rallyCategory) const {
  std::vector<StorySlot> slots;
  for (const int story : StoriesOf(*this, tab, rallyCategory)) {
    StorySlot& slot = slots.emplace_back(StorySlot::Of(InfoOf(tab).type, story));
    slot.isTimed = IsTimed(tab, story);
    // A campaign opens a whole tab, whereas the welcome campaign recommends single event stories,
    // so the second test goes by story id.
    slot.isPickUp = IsPickedUp(tab) || (tab == Event && Contains(Status().GetWelcomeRecommendedIds(), story));
    if (slot.isTimed) slot.isNew = false;
    // The first anniversary's stories appear locked here whatever the player has unlocked, and
    // DecideTap leads to the main story instead. A login story before its start date is shown as
    // locked too.
    if ((IsFirstAnniversary() && (tab == Event || tab == SpecialSpotMain)) || (tab == Login && slot.isTimed))
      slot.isUnlock = slot.isNew = false;
    // Hides the title of a sub episode until the player has unlocked it.
    if (tab == SpecialSpotSub && !slot.isUnlock) slot.title = "？？？";
  }
  return slots;
}

std::vector<std::pair<int, ChapterEntry>> EventChapter::RallyCategories() const {
  // The multimap sorts by recommended order and keeps categories of equal order in the order of
  // their table.
  std::multimap<int, std::pair<int, ChapterEntry>> byOrder;
  for (const auto& row : Store().eventStoryRallyScenarioCategoryTable->GetInfoListByEventId(event)) {
    const std::vector<StorySlot> slots = Slots(StoryRally, row.category);
    const auto stories = Rally().GetTravelInfoListByCategory(event, row.category);
    // One unlocked story is enough to open the category. A category without stories counts as
    // locked.
    const bool isLocked = !FindRow(slots, &StorySlot::isUnlock, true);
    // The check for empty is needed because all_of is true for an empty list, which would hide a
    // category without stories as one still to come.
    const bool isToCome = !stories.empty() &&
                          std::ranges::all_of(stories, [](const auto& story) { return story.StartTime > ServerNow(); });
    // Both conditions must hold: a category stays visible if one of its stories is already
    // unlocked, even when all start dates lie ahead.
    if (isLocked && isToCome) continue;
    const ChapterEntry entry{row.categoryName, row.assetName, FindRow(slots, &StorySlot::isNew, true) != nullptr,
                             isLocked};
    byOrder.emplace(GetCategoryRecommendOrder(event, ColumnOf(slots, &StorySlot::id)), std::pair(row.category, entry));
  }
  std::vector<std::pair<int, ChapterEntry>> categories;
  for (const auto& [order, category] : byOrder) categories.push_back(category);
  return categories;
}

// ---- keys

bool EventChapter::OffersOpenAll(EventTab tab) const {
  // A campaign offers it once its last login story has ended. The check for an empty list must
  // come first, because back() needs an element.
  if (event == EventId::none) return !LoginStories(id).empty() && ServerNow() >= LoginStories(id).back().end_date;
  if (tab == Login) return HasMovedToMainStory() || IsReplayed() || IsFinished();
  // Dialogues need both an event that permits the unlock item and the end of that event.
  if (tab == DevereruDuoDialogue) return Duos().CanUseUnlockItem(event) && IsDevereruDialogueEventEnd(event);
  if (tab != Event || HasMovedToMainStory()) return false;
  if (!IsReplayed()) return IsFinished();
  // During a reprint, each story must have reached its key date; a single later one withholds the
  // offer for the whole tab.
  return std::ranges::all_of(StoriesOf(*this, tab, -1),
                             [](int story) { return Store().event_scenario_table->IsKeyOpen(story); });
}

// Gathers the prices of the locked stories in table order and lets OpenableRun choose among them
// with the keys held. Without the offer the run is empty.
KeyRun EventChapter::Openable(EventTab tab) const {
  std::vector<KeyPrice> locked;
  for (const int story : StoriesOf(*this, tab, -1))
    if (!KindOf(InfoOf(tab).type).IsUnlocked(story)) locked.push_back(PriceOf(tab, story));
  return OffersOpenAll(tab) ? OpenableRun(locked, KeysHeld(), event, *Store().item_table) : KeyRun();
}

// The kind of key depends on the event, so the count of one chapter need not apply to another.
int EventChapter::KeysHeld() const { return Held(KeyItemOf(event)); }

}  // namespace Home
