// The kinds and times of events that the sample content doesn't have.
#include "storyselect/event/event_routes.h"

#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/scenario_select_info.h"
#include "tests/data/data_test.h"

namespace {

using namespace Manager;
using namespace Manager::StorySelectData;
using Home::EventTab;
using Home::Route;
using testing::ElementsAre;
using testing::HasSubstr;

// Each test fills the store's tables with rows for chapter 1, sets what runs and what is unlocked,
// and then asks DecideTap what a tap on a slot leads to.
class EventRoutesTest : public DataTest {
 protected:
  // Dates are offsets from the frozen now: Day(-1) has passed and Day(1) is still to come.
  std::string Day(int days) const { return now.AddDays(days).ToText("yyyy-MM-dd HH:mm:ss"); }

  // Chapter 1 is event 7's.
  void SetType(EventType type) {
    // The event table holds event 7 alone, so the reprints 40 and 41 of the first test exist just
    // in the list that Run fills.
    store.event_scenario_chapter_table.Edit() =
        TableOf<EventScenarioChapterTable>({{"1", "1", "", "7", Day(-30), "1", "1"}});
    store.eventDataTable.Edit() = TableOf<EventDataTable>({{"7", "1", std::to_string(int(type)), "", "", "30"}});
  }
  // Now lies between the end of the preparation, yesterday, and the end of the event, tomorrow.
  // The replayed event is 7 whatever runs, which ties a reprint to chapter 1.
  void Run(int event, EventType type) {
    const Manager::EventMainInfo info{
        .eventId = EventId(event),
        .replay_event_id = EventId(7),
        .eventType = type,
        .actualTopInfo = {.end_time = now.AddDays(1), .prepare_end_time = now.AddDays(-1)}};
    store.event_info->list = {info};
  }
  // The ids go into both lists, so these stories are open and unread at once.
  void Unlock(const std::string& group, std::vector<int> ids) {
    const Json lists = Json::Object({{"unlocked_ids", ids}, {"unread_ids", ids}});
    store.scenario_select_info->UpdateInfo(Json::Object({{"scenario_status", Json::Object({{group, lists}})}}));
  }
  // Slots count from 0, and at() throws if the tab has too few. Category -1 serves the tabs
  // without categories.
  static Route Tap(EventTab tab, size_t slot, int category = -1) {
    const Home::EventChapter chapter(1);
    return DecideTap(chapter, tab, chapter.Slots(tab, category).at(slot));
  }

  // The rules must see the same now from which Day counts.
  const FixedServerNow clock{now};
};

TEST_F(EventRoutesTest, AStoryTakesPointsWhileItsEventRunsAndKeysAfterwards) {
  SetType(EventType::normnal);
  const auto story = [](std::string id, std::string keyDate, std::string timed) {
    return std::vector<std::string>{id, "1", "", "7", "30", "1500", "2", "0", id, keyDate, timed};
  };
  // Story 1 takes keys since yesterday, 2 from tomorrow, 3 has no key date and so can't be opened
  // by key, and 4 can be read from tomorrow.
  store.event_scenario_table.Edit() = TableOf<EventScenarioTable>(
      {story("1", Day(-1), ""), story("2", Day(1), ""), story("3", "", ""), story("4", "", Day(1))});
  Unlock("event", {4});
  EXPECT_FALSE(store.scenario_select_info->is_new()) << "4 opens later";

  EXPECT_EQ(Tap(EventTab::Event, 0).kind, Route::noKeys);
  // Two keys are just what a story costs here, so the answer turns from noKeys to keyOffer.
  store.my_item->SetItemCount(ItemID(16), 2);
  EXPECT_EQ(Tap(EventTab::Event, 0).kind, Route::keyOffer);
  EXPECT_THAT(Tap(EventTab::Event, 1).text, HasSubstr("以下の日時から\nイベスト開放キー"));
  EXPECT_THAT(Tap(EventTab::Event, 2).text, HasSubstr("開放することができません"));
  EXPECT_THAT(Tap(EventTab::Event, 3).text, HasSubstr("読むことができるようになります"));

  // The two keys are still there, but while event 7 itself runs its points count instead.
  Run(7, EventType::normnal);
  EXPECT_THAT(Tap(EventTab::Event, 0).text, HasSubstr("1,500pt以上"));
  EXPECT_FALSE(Home::EventChapter(1).OffersOpenAll(EventTab::Event));

  // A reprint of 7 takes keys again, and brings a notice until that is remembered. The memory
  // belongs to the one reprint: 41 shows the notice anew.
  Run(40, EventType::replayEvent);
  const Route reprinted = Tap(EventTab::Event, 0);
  EXPECT_EQ(reprinted.kind, Route::keyOffer);
  reprinted.first.value().remember();
  EXPECT_FALSE(Tap(EventTab::Event, 0).first);
  Run(41, EventType::replayEvent);
  EXPECT_TRUE(Tap(EventTab::Event, 0).first) << "another reprint tells again";
}

TEST_F(EventRoutesTest, DuoDialoguesAreReadHereOnlyAfterTheirEvent) {
  SetType(EventType::DevereruEvent);
  // Both dialogues have passed their date. Only 1 is unlocked, so after the event 1 plays and 2
  // asks for a key.
  store.devereruDuoDialogueTitleTable.Edit() = TableOf<DevereruDuoDialogueTitleTable>(
      {{"1", "1", "7", "1", "1", "朝", "0", Day(-1)}, {"2", "1", "7", "2", "1", "夜", "0", Day(-1)}});
  Unlock("duo_dialogue", {1});
  constexpr EventTab tab = EventTab::DevereruDuoDialogue;
  EXPECT_THAT(Home::EventChapter(1).Tabs(), ElementsAre(EventTab::Event, tab));
  EXPECT_EQ(Tap(tab, 0).kind, Route::play);
  EXPECT_EQ(Tap(tab, 1).kind, Route::keyOffer);

  // During the event even the unlocked dialogue gives a date instead of playing.
  Run(7, EventType::DevereruEvent);
  EXPECT_THAT(Tap(tab, 0).text, HasSubstr("このかけあいは以下の日時から"));
  EXPECT_THAT(Tap(tab, 1).text, HasSubstr("デュオバトルを１回プレイ"));
}

TEST_F(EventRoutesTest, ARallyHidesCategoriesThatAreStillToCome) {
  SetType(EventType::StoryRallyEvent);
  store.eventStoryRallyScenarioCategoryTable.Edit() = TableOf<EventStoryRallyScenarioCategoryTable>(
      {{"1", "7", "1", "港", ""}, {"2", "7", "2", "森", ""}, {"3", "7", "3", "空", ""}});
  const auto story = [](std::string category, std::string start) {
    // The id is 1 followed by the category, so category 2 has story 12.
    return std::vector<std::string>{"1" + category, "1", "7", "1", category, "", "", "", start};
  };
  // The one story of category 3 starts tomorrow, which leaves two categories. In the first, 11 is
  // unread; in the second, 12 is locked.
  store.eventStoryRallyScenarioTable.Edit() =
      TableOf<EventStoryRallyScenarioTable>({story("1", ""), story("2", ""), story("3", Day(1))});
  Unlock("event_story_rally_scenario", {11});

  const auto categories = Home::EventChapter(1).RallyCategories();
  ASSERT_EQ(categories.size(), 2u);
  EXPECT_TRUE(categories[0].second.isNew);
  EXPECT_TRUE(categories[1].second.isLocked);
  EXPECT_EQ(Tap(EventTab::StoryRally, 0, 1).kind, Route::play);
  Run(7, EventType::StoryRallyEvent);
  EXPECT_THAT(Tap(EventTab::StoryRally, 0, 2).text, HasSubstr("森を旅して開放"));
}

}  // namespace
