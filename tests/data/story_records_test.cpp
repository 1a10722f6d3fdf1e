/*
 * Checks how story records combine the master tables, the player's rank, the server time and the
 * lists in replies. The fixtures fill tables in the shared store and hold the clock at a fixed
 * time; the tests then feed status replies to the scenario record and ask it, or tables that
 * consult it, what is unlocked, read or new. Many dates lie exactly on that time, which shows
 * whether a boundary counts. Some values, such as the last unlocked chapter and the filter's check
 * flag, are stored results, so they must be updated after their inputs change.
 */
#include "data/campaigns/campaign_info.h"
#include "data/filters/filter_file.h"
#include "data/master/override_table.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_scenario_shibori.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/stories/stamp_rally.h"
#include "data/stories/story_to_read_info.h"
#include "net/story_api.h"
#include "tests/data/data_test.h"

namespace {

using namespace Manager;
using namespace Manager::HomeData;
using namespace Manager::StorySelectData;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

// Dates in cells equal to the clock show on which side of a boundary a rule falls.
constexpr const char* noon = "2024/4/1 12:00";  // the fixture's now

class StoryRecordsTest : public DataTest {
 protected:
  void SetStatus(std::string_view groups) {
    // fmt reads doubled braces as literal ones, so the groups land inside one scenario_status
    // object.
    stories.UpdateInfo(Parse(fmt::format(R"({{"scenario_status":{{{}}}}})", groups)));
  }
  // The campaign list is sent even though it is empty, because a main group without it is rejected
  // with a JsonError.
  void SetMain(std::string_view unlocked, std::string_view unread) {
    SetStatus(fmt::format(R"("main":{{"unlocked_ids":[{}],"unread_ids":[{}],"campaign_unlocked_ids":[]}})", unlocked,
                          unread));
  }

  const FixedServerNow clock{now};
  // Refers to the record in the store, so tables and requests that look there see what a test sets
  // here.
  ScenarioSelectInfo& stories = *store.scenario_select_info;
};

// ---- the main story

class MainStoryTest : public StoryRecordsTest {
 protected:
  MainStoryTest() {
    // Chapters 5 and 6 leave the part empty and so belong to part 1. They stand after parts 1.5
    // and 2, so nothing can rely on the sheet's order.
    Fill(store.main_scenario_chapter_table,
         {{"7", "1", "", "", "1.5"}, {"8", "1", "", "", "2"}, {"5", "1", "", ""}, {"6", "1", "", ""}});
    // Column 4 is the chapter, column 5 the rank that opens the scenario and column 7 its start.
    // Scenario 52 has a second row, which must not replace the first.
    Fill(store.main_scenario_table, {{"51", "1", "1", "", "5", "1", "0", "", "", "3"},
                                     {"52", "1", "2", "", "5", "5", "0", "", "", "3"},
                                     {"52", "1", "9", "ignored", "5", "5", "0"},
                                     {"61", "1", "3", "", "6", "12", "0", "", "", "4"},
                                     {"71", "1", "1", "", "7", "3", "0", noon},
                                     {"81", "1", "1", "", "8", "3", "0", "2024/4/2"}});
  }
  using Chapter = MainScenarioChapterId;
};

TEST_F(MainStoryTest, APartHasAllItsChaptersWhereverTheyStand) {
  const auto table = TableOf<MainScenarioChapterTable>(
      {{"1", "1", "", ""}, {"2", "1", "", ""}, {"3", "1", "", "", "2"}, {"4", "1", "", ""}});
  EXPECT_EQ(table.GetPartCount(), 2);
  // Chapters 1, 2 and 4 form part 1, although chapter 3 of part 2 stands between them.
  EXPECT_EQ(table.GetScenarioPartChapterList(1).size(), 3u);
  EXPECT_EQ(store.main_scenario_chapter_table->GetSeasonChapterId(1, 6), 2);
  // Chapter 6 is the second of part 1 but does not belong to part 2, for which the answer is 1.
  EXPECT_EQ(store.main_scenario_chapter_table->GetSeasonChapterId(2, 6), 1);
}

TEST_F(MainStoryTest, APartStartsAtItsDateAndAChapterAfterIt) {
  // Scenario 71 starts exactly now, which is enough for part 1.5 to have begun, while 81 of part 2
  // starts tomorrow. For the same instant, chapter 7 itself is not open yet.
  EXPECT_EQ(store.main_scenario_chapter_table->GetLargestPart(), 1.5f);
  EXPECT_FALSE(store.main_scenario_table->IsOpenChapter(Chapter(7)));
  EXPECT_TRUE(store.main_scenario_table->IsOpenChapter(Chapter(5)));
  EXPECT_FALSE(TableOf<MainScenarioChapterTable>({}).IsPartStart(0)) << "a part without chapters";
}

TEST_F(MainStoryTest, TheNextChapterMayCountOnOrStartAgain) {
  const MainScenarioTable& table = *store.main_scenario_table;
  // Within part 1 the numbers in column 2 run on across chapters, 1, 2, 3, and then start again at
  // 1 for scenario 71. Both forms must lead to the next scenario. The last scenario and an unknown
  // id give 99999999.
  for (const auto& [id, next] : {std::pair(51, 52), {52, 61}, {61, 71}, {81, 99999999}, {9, 99999999}})
    EXPECT_EQ(table.GetNextChapterId(id), next) << id;
  // Chapter 5, number 2: the name comes from the first row of 52, since the second would give 5-9.
  EXPECT_EQ(table.GetSingleScenarioScriptName(52), "scenario_main_5-2");
  EXPECT_EQ(table.GetSingleScenarioScriptName(9), "");
}

TEST_F(MainStoryTest, RankReachesChaptersWithoutAGap) {
  // The rank must be set first, because SetMain already works out the last chapter from it.
  store.main_info->rank = 10;
  SetMain("51,52,71", "");
  // Chapter 7 asks for rank 3 only and 71 is even unlocked, but chapter 6 asks for 12, so counting
  // stops at 5.
  EXPECT_EQ(stories.lastUnlockMainChapter_id, 5);
  EXPECT_TRUE(stories.IsMainLockedAndReadedByChapterId(Chapter(7)));
  EXPECT_FALSE(stories.IsMainLockedAndReadedByChapterId(Chapter(6)));
  Fill(store.override_table, {{"main_scenario", "61", "1", "key_rank", "", "", "10"}});
  // The stored chapter does not follow the override by itself. With 61 lowered to rank 10, the
  // chapters 6, 7 and 8 are reached in a row, even though 81 starts tomorrow.
  stories.UpdateLastMainUnlocked();
  EXPECT_EQ(stories.lastUnlockMainChapter_id, 8);
}

TEST_F(MainStoryTest, LockedScenariosCountAsReadOnlyWhileNothingIsUnread) {
  SetMain("51", "");
  // Scenario 52 is locked, but with an empty unread list it passes for read. The question about
  // the whole part is stricter and still says no.
  EXPECT_TRUE(stories.MainIsRead(52));
  EXPECT_FALSE(store.main_scenario_table->GetScenarioIsReadByPartId(1));
  // The index counts from 0: 51 is open at 0 and 52 is the first locked one at 1.
  EXPECT_EQ(stories.GetChapterFirstLockIndex(Chapter(5)), 1);
  SetMain("51,71", "71");
  EXPECT_TRUE(stories.MainIsRead(51));
  // One unread scenario, even in another chapter, ends the lenient answer for the locked 52.
  // Chapter 5 still counts as unlocked and read below, since its one open scenario has been read.
  EXPECT_FALSE(stories.MainIsRead(52));
  EXPECT_TRUE(store.main_scenario_table->GetScenarioIsUnlockAndIsReadByChapterId(Chapter(5)));
  EXPECT_FALSE(store.main_scenario_table->GetScenarioIsUnlockAndIsReadByChapterId(Chapter(7)));
}

TEST_F(MainStoryTest, ExperienceOpensChaptersDuringItsPeriod) {
  Fill(store.main_scenario_key_exp_Table, {{"3", "1", "100", "51", "2024/1/1", "2025/1/1"},
                                           {"3", "1", "100", "51", noon, "2025/1/1"},
                                           {"4", "1", "200", "52", "2024/1/1", "2025/1/1"}});
  EXPECT_FALSE(store.main_scenario_key_exp_Table->IsExpEvent(Chapter(5))) << "the last row counts, and starts just now";
  // Row 4 has been running since January, which is enough for part 1, although its scenario 52
  // also belongs to chapter 5.
  EXPECT_TRUE(store.main_scenario_key_exp_Table->IsExpEvent(1.f));

  SetMain("51,52,61", "");
  // Builds a new record for each amount, so no result carries over; the chapter has to be updated
  // before it can be asked for.
  const auto reached = [&](int exp) {
    MainScenarioExp record(Parse(fmt::format(R"({{"main_scenario_exp":[{{"key_exp_id":4,"user_exp":{}}}]}})", exp)));
    record.UpdateLastUnlockMainChapterId(1);
    return record.GetExpLastUnlockMainChapterId();
  };
  // Key 4 needs 200 points: 199 leaves the player at chapter 5, and exactly 200 opens chapter 6.
  EXPECT_EQ(reached(199), 5);
  EXPECT_EQ(reached(200), 6);
  Fill(store.main_scenario_chapter_table, {{"6", "1", "", ""}});
  EXPECT_EQ(reached(200), 7) << "a chapter is yet to be published";
  // The sixth cell is the sole difference from the table before, and it keeps the result at 6
  // instead of 7.
  Fill(store.main_scenario_chapter_table, {{"6", "1", "", "", "1", "1"}});
  EXPECT_EQ(reached(200), 6);
}

TEST_F(MainStoryTest, OnlyAPartThatIsReadCanBeRewardedForSharing) {
  const Json reply = Parse(R"({"share_reward_received_part_ids":[1,"2"],
      "scenario_status":{"main":{"unlocked_ids":[71],"unread_ids":[],"campaign_unlocked_ids":[]}}})");
  // Until the master data is loaded, the status in a reply is left aside, so the same reply has to
  // be given again afterwards.
  ScenarioReadApi(StoryType::MainStory, 71).SetResponse(reply);
  EXPECT_FALSE(stories.MainIsUnlock(71)) << "there is no master data yet";
  store.end_loadMasterData = true;
  ScenarioReadApi(StoryType::MainStory, 71).SetResponse(reply);

  const auto& shared = *store.mainScenarioShareRewardReceiveInfo;
  EXPECT_TRUE(shared.HasReceive_PartId(2));
  EXPECT_FALSE(shared.HasReadAll_PartId(1));
  MainScenarioShareRewardReceiveApi read(1.5), unread(3);
  // Parts are sent as text, a whole one without decimals: "3", not "3.0".
  EXPECT_EQ(read.GetDataToSend() + unread.GetDataToSend(),
            R"({"main_scenario_part_id":"1.5"}{"main_scenario_part_id":"3"})");
  // The empty reply names no part, so each request records its own. Part 1.5 is read through
  // scenario 71 and is noted; part 3 has no chapters and is not.
  read.SetResponse({});
  unread.SetResponse({});
  EXPECT_TRUE(shared.HasReceive_PartId(1.5));
  EXPECT_FALSE(shared.HasReceive_PartId(3));
}

// ---- other kinds

TEST_F(StoryRecordsTest, EachTableHasItsRuleForRepeatedIds) {
  const auto love = TableOf<LoveScenarioTable>(
      {{"9", "1", "a", "1", "5", "0", "1"}, {"9", "1", "b", "2", "5", "0", "1"}, {"9", "1", "c", "2", "5", "0", "1"}});
  // Row b has 2 in the fourth cell against 1 for a and takes its place; c has an equal 2 and does
  // not replace b. For the card stories below the last row wins, and for the login stories the
  // first.
  EXPECT_EQ(love.GetSingleScenario(9).sub_title, "b");
  const auto cards =
      TableOf<CharaScenarioTable>({{"9", "1", "1", "a", "2", "3", "1", "0"}, {"9", "1", "2", "b", "2", "3", "1", "0"}});
  EXPECT_EQ(cards.GetSingleScenario(9).sub_title, "b");
  const auto login = TableOf<LoginStoryTable>({{"501", "1", noon, noon, "a", noon, "4"},
                                               {"502", "1", noon, noon, "b", "2024/4/1", "4"},
                                               {"501", "1", noon, noon, "c", "", "5"},
                                               {"503", "1", noon, noon, "d", "", "5"}});
  EXPECT_EQ(login.GetSingleLoginStoryInfo(501).title, "a");
  // 502 follows 501 because both have 4 in the last cell; 503 has 5, so 502 has no successor and
  // gives 0.
  EXPECT_THAT((std::array{login.GetNextId(501), login.GetNextId(502)}), ElementsAre(502, 0));
  // A key date of exactly now is not open yet, midnight of the same day is, and an empty date does
  // not open the key.
  EXPECT_THAT((std::array{login.IsKeyOpen(501), login.IsKeyOpen(502), login.IsKeyOpen(503)}),
              ElementsAre(false, true, false));
}

TEST_F(StoryRecordsTest, AReplyReplacesOnlyTheListsThatItHas) {
  SetStatus(
      R"("event":{"unlocked_ids":[1],"unread_ids":[],"archived_ids":[4]},"caulis":{"unlocked_ids":[2],"unread_ids":[2]})");
  EXPECT_FALSE(stories.is_new()) << "Caulis stories don't light the badge";
  // A null list keeps the archived 4, and the caulis group, absent here, keeps its unread 2. The
  // unlocked list is present and replaces 1 with 3.
  SetStatus(R"("event":{"unlocked_ids":[3],"unread_ids":[],"archived_ids":null})");
  EXPECT_TRUE(stories.EventArchivedIsSale(4));
  EXPECT_FALSE(stories.CaulisStoryIsRead(2));

  // The event is added to the unlocked ones and also marked as opened by a campaign. The ids under
  // main and caulis have no effect.
  stories.AddInfo(Parse(R"({"event":[7],"main":[8],"caulis":[9]})"));
  EXPECT_THAT(stories.GetEventUnlockIds(), ElementsAre(3, 7));
  EXPECT_TRUE(stories.EventCampaignIsUnlocked(7));
  EXPECT_FALSE(stories.IsCampaignUnlocked(8));
  EXPECT_FALSE(stories.CaulisStoryIsUnlocked(9));
  EXPECT_TRUE(stories.is_new());
  // A list that is absent from a group that was sent is an error, while the null above was
  // accepted.
  EXPECT_THROW(SetStatus(R"("main":{"unlocked_ids":[],"unread_ids":[]})"), JsonError);
}

TEST_F(StoryRecordsTest, FavouritesAreSentInOneBatch) {
  using enum StoryType;
  ScenarioFavoritesInfo& favorites = *store.scenario_favorites_info;
  Json list;
  // One below the limit of 500, so a single addition reaches it.
  for (int id = 1; id <= 499; ++id) list.Add(Json::Object({{"type", Event}, {"id", id}}));
  favorites.UpdateInfo(Json::Object({{"scenario_favorites", list}}));
  EXPECT_EQ(ScenarioFavoritesAPI().GetDataToSend(), "");

  favorites.SetAddFavorite(Love, 5);
  // Adding the same story twice counts once, both towards the limit and in the request.
  favorites.SetAddFavorite(Love, 5);
  EXPECT_TRUE(favorites.IsLimitFavorite());
  // A pending deletion frees a place at once, before anything is sent: 500 becomes 499.
  favorites.SetDeleteFavorite(Event, 5);
  EXPECT_FALSE(favorites.IsLimitFavorite());
  EXPECT_TRUE(favorites.IsActualFavorite(Love, 5));
  EXPECT_FALSE(favorites.IsActualFavorite(Event, 5));
  // Taking the deletion back leaves no trace of it, so the request holds the addition alone.
  favorites.RemoveDeleteFavorite(Event, 5);
  EXPECT_EQ(ScenarioFavoritesAPI().GetDataToSend(), R"({"scenarios_to_add":[{"type":6,"id":5}]})");

  // The reply is the whole new list and not a change to the old one: event 5 is gone because it is
  // not named, and no change remains pending.
  ScenarioFavoritesAPI().SetResponse(Parse(R"({"scenario_favorites":[{"type":6,"id":5}]})"));
  EXPECT_FALSE(favorites.IsChangeFavorite());
  EXPECT_TRUE(favorites.IsFavorite(Love, 5));
  EXPECT_FALSE(favorites.IsFavorite(Event, 5));
}

TEST_F(StoryRecordsTest, UnlockingNamesAStoryOrAChapter) {
  EXPECT_EQ(ScenarioUnlockAPI(StoryType::MainStory, 12, true).GetDataToSend(), R"({"type":1,"chapter_id":12})");
  EXPECT_EQ(ScenarioUnlockAPI(StoryType::Event, 12, true, 2).GetDataToSend(),
            R"({"type":4,"chapter_id":12,"category_id":2})");
  // The category goes with a chapter only; for a single story the 2 is dropped.
  EXPECT_EQ(ScenarioUnlockAPI(StoryType::Event, 12, false, 2).GetDataToSend(), R"({"type":4,"scenario_id":12})");
}

TEST_F(StoryRecordsTest, AStampIsNewUntilItHasBeenShown) {
  Fill(store.stampRallyCardTable, {{"1", "", "5#6#7", noon, noon}, {"2", "", "8", "2024/1/1", ""}});
  // Page 1 starts and ends exactly now and is active, so both ends count. Page 2 has started but
  // its end is empty, and it is not active.
  EXPECT_THAT(ColumnOf(store.stampRallyCardTable->GetActivePageList(), &StampRallyCardTable::Info::page_id),
              ElementsAre(1));
  EXPECT_THROW(TableOf<StampRallyRewardTable>({{"1", "", "1.5", "", ""}, {"2", "", "1.5", "", ""}}), BadCell);

  StampRallyInfo& stamps = *store.stamp_rally_info;
  StampRallyApi(true).SetResponse(Parse(R"({"info":[5,6],"new":[6]})"));
  stories.UpdateInfo(Parse(R"({"scenario_status":{},"new_stamp_ids":[7,7,6]})"));
  // Stamp 7 came twice and is kept once; 6 was already known as new from the stamp reply and is
  // not reported again.
  EXPECT_THAT(stamps.StoryReadStamps(), ElementsAre(7));
  // A new stamp counts as not yet cleared, even 6, which the first reply also lists among those
  // owned. Once the new ones are set as already got, none is left.
  EXPECT_THAT(stamps.GetStampClearState(1), ElementsAre(Pair(5, true), Pair(6, false), Pair(7, false)));
  stamps.SetAlreadyGetStampIds(stamps.NewStampIds());
  EXPECT_THAT(stamps.AlreadyGetStampIds(), ElementsAre(5, 6, 7));
  EXPECT_THAT(stamps.GetNewStampIds(1), IsEmpty());
}

// ---- the filter of event chapters

class EventFilterTest : public StoryRecordsTest {
 protected:
  EventFilterTest() {
    // Chapters 1 to 3 have started, number 2 exactly now; 4 starts a second too late and 5 has no
    // readable date. Columns 5 and 6 hold countries and characters, and chapter 2 has some outside
    // their ranges, which must do no harm.
    Fill(store.event_scenario_chapter_table, {{"1", "1", "", "11", "2023/5/1", "3#5", ""},
                                              {"2", "1", "", "", noon, "7#0", "21#99"},
                                              {"3", "1", "", "13", "2023/5/1", "1", "2"},
                                              {"4", "1", "", "14", "2024/4/1 12:00:01", "1", ""},
                                              {"5", "1", "", "15", "soon", "1", ""}});
    // Links scenario 131 to event 13, so its unread state reaches chapter 3.
    Fill(store.event_scenario_table, {{"131", "1", "", "13", "0", "0", "0", "0", "1"}});
    filter.LoadView();
  }

  static std::vector<int> Ids(const EventScenarioShibori::Chapters& chapters) {
    return ColumnOf(chapters, &EventScenarioChapter::event_scenario_chapter_id);
  }
  // Works on a copy, so one choice does not affect the next. The check flag must be set after the
  // choice, because it is derived from it.
  std::vector<int> Listed(std::function<void(EventScenarioShibori&)> choose) const {
    EventScenarioShibori copy = filter;
    choose(copy);
    copy.SetShiboriCheck();
    return Ids(copy.ShiboriInfoEventChapter(store.event_scenario_chapter_table->GetScenarioChapterList()));
  }

  EventScenarioShibori& filter = *store.event_scenario_shibori;
};

TEST_F(EventFilterTest, NarrowsTheChaptersThatHaveStarted) {
  SetStatus(R"("event":{"unlocked_ids":[131],"unread_ids":[131]})");
  EXPECT_FALSE(filter.shibori_check);
  EXPECT_THAT(Listed([](auto&) {}), ElementsAre(2, 1, 3));
  EXPECT_THAT(Listed([](auto& f) { f.kuni_subete = false; }), IsEmpty());
  // Index 4 is country 5, which chapter 1 has, and index 20 is character 21, which chapter 2 has.
  // Matching either one is enough.
  EXPECT_THAT(Listed([](auto& f) { f.kuni_subete = false, f.kuni_shibori[4] = f.chara_shibori[20] = true; }),
              ElementsAre(2, 1));
  EXPECT_THAT(Listed([](auto& f) { f.year_subete = false, f.year_shibori[2023] = true; }), ElementsAre(1, 3));
  // Chapter 2 is the one of the three whose event cell is empty.
  EXPECT_THAT(Listed([](auto& f) { f.type_subete = false, f.type_shibori[1] = true; }), ElementsAre(2));
  EXPECT_THAT(Listed([](auto& f) { f.is_unread = true; }), ElementsAre(3));
}

TEST_F(EventFilterTest, SurvivesOldAndDamagedFiles) {
  // Overwrites the saved filter file with the given bytes and loads it into the shared filter.
  const auto load = [&](std::string_view bytes) {
    Util::SaveBytes(FilterFile::PathOf("event_scenario_chapter"), bytes);
    filter.LoadView();
  };
  filter.type_subete = false;
  EventScenarioShibori::SaveShibori(filter);
  filter.ResetShibori();
  filter.LoadView();
  // Loading works out the check flag again from the saved choice, after the reset had cleared it.
  EXPECT_TRUE(filter.shibori_check);

  load("\x96\xc2\xc2\x91\xc3\xc0\xc3\xc0");  // one country, nil for characters and years, no types
  // A file with fewer countries than there are now leaves the others unchosen, so just chapter 3
  // of country 1 is listed below.
  EXPECT_THAT(filter.kuni_shibori, ElementsAre(true, false, false, false, false));
  // Without years in the file the filter still has two, as many as the started chapters span: 2023
  // and 2024.
  EXPECT_EQ(filter.year_shibori.size(), 2u);
  EXPECT_THAT(Listed([](auto&) {}), ElementsAre(3));
  load("damaged");
  // An unreadable file leaves a filter that narrows nothing, and loading it does not throw.
  EXPECT_FALSE(filter.shibori_check);
}

TEST_F(EventFilterTest, PicksUpEachChapterThatACampaignOpensOnce) {
  stories.UpdateEventWelcomeRecommendedIds(EventId(13));
  store.campaign_info =
      CampaignInfo(Parse(R"({"campaigns":[{"campaign_type":11,"value2":4},{"campaign_type":11,"value2":4},
      {"campaign_type":11,"value2":99},{"campaign_type":11,"value2":1,"end_time":"2024/4/1"}]})"));
  // Chapter 4 is opened twice but listed once, even though its own start is still a second away.
  // Chapter 3 comes from the recommended event 13. Id 99 has no chapter, and the campaign for
  // chapter 1 ended at midnight.
  EXPECT_THAT(Ids(EventScenarioShibori::ShiboriOpenEventChapter()), ElementsAre(4, 3));
}

}  // namespace
