/*
 * Filters and sorts the event chapters, and keeps the player's choices in a file. Loading copies
 * the file into the store's filter and then rebuilds the years from the chapter table, since the
 * table may have changed since the file was saved. ShiboriInfoEventChapter first drops chapters
 * that haven't started, then applies the choices, and sorts by LatestStart. It relies on
 * shibori_check, which isn't saved, so SetShiboriCheck has to run after a choice changes.
 */
#include "data/stories/event_scenario_shibori.h"

#include <set>

#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/events/event_tables.h"
#include "data/filters/filter_file.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/stories/scenario_select_info.h"

namespace Manager::StorySelectData {

using Chapters = EventScenarioShibori::Chapters;
using Start = std::optional<DateTime>;

static const Chapters& AllChapters() { return Store().event_scenario_chapter_table->GetScenarioChapterList(); }

Start LatestStart(const EventScenarioChapter& chapter) {
  const Start start = chapter.StartTime();
  const DateTime turn = Store().eventTable->GetEventStart(chapter.id);
  // A repeat counts only once it has begun. A chapter from 2021 whose event is repeated in 2023
  // gets the 2023 date from that day on, and the 2021 date until then.
  return start && turn <= ServerNow() ? std::max(*start, turn) : start;
}

// ---- the choices

void EventScenarioShibori::ResetShibori() {
  *this = {.kuni_subete = true, .year_subete = true, .type_subete = true};
  // The assignment has emptied year_shibori, so the years are offered again here, all unselected.
  SetYearShiboriData();
}

void EventScenarioShibori::SetYearShiboriData() {
  std::set<int> years;
  for (const EventScenarioChapter& chapter : AllChapters())
    if (const Start start = LatestStart(chapter)) years.insert(start->Year());
  // Former choices survive for years that still occur, and new years start unselected: {2022:
  // true} with chapters in 2022 and 2023 becomes {2022: true, 2023: false}.
  const auto former = std::exchange(year_shibori, {});
  for (const int year : years) year_shibori.Add(year, former.Get(year));
  // With no year selected, the filter would hide every chapter, so that state is turned into "all
  // years". A flag that is set already stays set.
  year_subete |= std::ranges::none_of(year_shibori, [](const auto& year) { return year.second; });
  SetShiboriCheck();
}

void EventScenarioShibori::SetShiboriCheck() {
  shibori_check = !kuni_subete || Contains(chara_shibori, true) || !year_subete || !type_subete || is_unread;
}

// ---- the file

static std::string Path() { return FilterFile::PathOf("event_scenario_chapter"); }

namespace {
// A filter without type choices, so that a file without them can be told from one in which none is selected.
struct StoredFilter : EventScenarioShibori {
  // The default has two entries, so it must be emptied before loading; SetCacheShiboriInfo tests
  // for that.
  StoredFilter() { type_shibori.clear(); }
};
}  // namespace

void EventScenarioShibori::LoadView() {
  LoadShibori();
  SetShiboriCheck();
}

void EventScenarioShibori::LoadShibori() {
  const auto stored = FilterFile::Load<StoredFilter>(Path());
  if (!stored) return ResetShibori();
  SetCacheShiboriInfo(*stored);
  // Works on this object, while the line above fills the store's filter. The two must be the same
  // object for the loaded years to be kept.
  SetYearShiboriData();
}

void EventScenarioShibori::SaveShibori(const EventScenarioShibori& info) { FilterFile::Save(Path(), info); }

void EventScenarioShibori::SetCacheShiboriInfo(const EventScenarioShibori& info) {
  const bool hasTypes = !info.type_shibori.empty();  // older files have no choices of types
  EventScenarioShibori& shared = *Store().event_scenario_shibori;
  FilterFile::CopyStored(info, shared);
  // Selects reads type_shibori by index unless this flag is set, so a filter without type choices
  // needs it.
  if (!hasTypes) shared.type_subete = true;
}

// ---- lists

template <class Id>
static bool IsAnySelected(const std::vector<Id>& ids, const EventScenarioShibori::Flags& flags) {
  // Id 3 reads flags[2]. Id 0 wraps round to a huge index, fails the size test and counts as not
  // selected.
  return std::ranges::any_of(ids, [&](Id id) { return size_t(id) - 1 < flags.size() && flags[size_t(id) - 1]; });
}

bool EventScenarioShibori::Selects(const EventScenarioChapter& chapter) const {
  const Start start = LatestStart(chapter);
  // Kuni and chara form one filter, where a match in either is enough; the year and the type must
  // match as well. The year is that of LatestStart, so a repeated event is found under the year of
  // its repeat.
  return (kuni_subete || IsAnySelected(chapter.kuni, kuni_shibori) || IsAnySelected(chapter.chara, chara_shibori)) &&
         (year_subete || (start && year_shibori.Get(start->Year()))) &&
         (type_subete || type_shibori[chapter.id == EventId::none ? 1 : 0]);
}

static bool HasUnreadStory(const EventScenarioChapter& chapter) {
  using Info = HomeData::ScenarioSelectInfo;
  const DataManager& store = Store();
  const auto hasUnread = [&](const auto& stories, bool (Info::*isRead)(int) const) {
    return std::ranges::any_of(stories,
                               [&](const auto& story) { return !((*store.scenario_select_info).*isRead)(story.id); });
  };
  // Stops at the first kind of story with an unread one. Login stories are looked up by the
  // chapter's own id, the others by the event's id.
  return hasUnread(store.event_scenario_table->GetScenarioChapterList(chapter.id), &Info::EventStoryIsRead) ||
         hasUnread(store.login_story_table->GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id),
                   &Info::LoginStoryIsRead) ||
         hasUnread(store.caulis_scenario_table->GetCaulisScenarioChapterList(chapter.id), &Info::CaulisStoryIsRead) ||
         store.scenario_select_info->HasUnreadRallyStory(chapter.id);
}

static Chapters NewestFirst(Chapters chapters) {
  return SortedBy(std::move(chapters), &LatestStart, std::ranges::greater());
}

Chapters EventScenarioShibori::GetOpenEventScenarioChapters(const Chapters& check_list) {
  // The time is taken once, so that all chapters are compared with the same moment.
  return RowsWhere(check_list, [now = ServerNow()](const EventScenarioChapter& chapter) {
    const auto start = chapter.StartTime();
    return start && *start <= now;
  });
}

Chapters EventScenarioShibori::ShiboriInfoEventChapter(const Chapters& need_to_sort_list) const {
  return NewestFirst(
      RowsWhere(GetOpenEventScenarioChapters(need_to_sort_list), [this](const EventScenarioChapter& chapter) {
        // Without any filter, all started chapters pass. The search for unread stories goes
        // through several tables, so it comes last and only if is_unread is set.
        return !shibori_check || (Selects(chapter) && (!is_unread || HasUnreadStory(chapter)));
      }));
}

Chapters EventScenarioShibori::ShiboriOpenEventChapter() {
  const DataManager& store = Store();
  const EventScenarioChapterTable& table = *store.event_scenario_chapter_table;
  Chapters chapters;
  const auto add = [&](const EventScenarioChapter& chapter) {
    // A chapter that is both recommended and opened by a campaign is added just once. The player's
    // filter plays no part in this list.
    if (chapter.StartTime()) AddIfMissing(chapters, chapter);
  };
  if (const auto& recommended = store.scenario_select_info->GetWelcomeRecommendedIds(); !recommended.empty()) {
    const EventId event = store.event_scenario_table->GetSingleScenario(recommended.front()).event_id;
    if (event != EventId::none) add(table.GetSingleChapterInfo(event));
  }
  for (const CampaignInfo::Info& campaign : store.campaign_info->GetOpenEventStoryList())
    add(table.GetSingleChapterInfoByChapterId(campaign.value2));
  return NewestFirst(std::move(chapters));
}

bool EventScenarioShibori::IsNoEventStory(EventId event_id) const {
  // Also true if the chapter hasn't started or has no date, even with no filter set. The found
  // pointer leads into a temporary list, so it is only tested here and must not be kept.
  return !FindRow(ShiboriInfoEventChapter(AllChapters()), &EventScenarioChapter::id, event_id);
}

}  // namespace Manager::StorySelectData
