/*
 * Checks the records behind the home screen, from the remembered tab, news and presents to
 * birthday voices, the sage report and welcome rewards. A test builds its input from table rows or
 * a JSON reply, hands it to a record and compares what the getters return. Replies passed to an
 * API object through SetResponse reach the records by way of the shared store, while others are
 * parsed straight into an object. Marks such as read news or shown images outlive the object that
 * set them, so a second object made from the same reply shows whether they were kept.
 */
#include "data/characters/love_tables.h"
#include "data/home/home_news_image_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/home_tables.h"
#include "data/home/news.h"
#include "data/home/present_info.h"
#include "data/home/recommend_spot_tables.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/sage/sage_book.h"
#include "data/sage/sage_report.h"
#include "data/social/welcome_info.h"
#include "data/tasks/task_history_info.h"
#include "data/training/random_manager.h"
#include "data/training/resin_tables.h"
#include "data/training/user_training_data.h"
#include "net/home_api.h"
#include "net/task_api.h"
#include "net/welcome_api.h"
#include "tests/data/data_test.h"

namespace {

using namespace Manager;
using namespace Manager::HomeData;
using testing::ElementsAre;
using testing::Pair;

class HomeRecordsTest : public DataTest {
 protected:
  // Builds one present whose id, posting day in March 2024 and title vary, so that a test can
  // steer the order of the list. The doubled braces are literal ones for fmt.
  static std::string Present(int id, std::string_view day, std::string_view title = "") {
    return fmt::format(
        R"({{"id":{},"post_time":"2024/3/{}","title":"{}","body":"a<br>b","received":false,"item":null,"end_time":"2024/6/1"}})",
        id, day, title);
  }
  // Reads the ids in list order through the store, so one comparison covers both which presents
  // are left and how they are sorted.
  std::vector<int> PresentIds() const {
    std::vector<int> ids;
    for (const auto& present : store.present_info->GetList()) ids.push_back(int(present->id));
    return ids;
  }

  // Being a member, it holds the server time still for the whole test. A test that needs another
  // day puts a second FixedServerNow on top of it for a while.
  const FixedServerNow clock{now};
};

TEST_F(HomeRecordsTest, ATabIsRememberedOnce) {
  using Info = HomeScreenDisplayInfo;
  Info home;
  home.SetStoryScreenName(Info::StoryScreenName::CardStory, 7, true);
  home.SetPartyScreen(Info::PartyShowStatus::CardGrow, 3);
  // The party tab was set last, so it wins over the story tab. Reading the name uses it up, which
  // is why the same call then answers "Home".
  EXPECT_EQ(home.GetNextScreenName(), "Party");
  EXPECT_EQ(home.GetNextScreenName(), "Home");

  home.SetMenuScreen(Home::MenuScreenStatus::item);
  EXPECT_EQ(home.GetMenuStatus(), Home::MenuScreenStatus::item);
  EXPECT_EQ(home.GetPartyShowStatus(), Info::PartyShowStatus::CardGrow);
  // By now the party status has been read once and another screen has been chosen, and it must be
  // None. The gacha id is likewise given out once and then falls back to noGacha.
  home.SetScreenGacha(GachaId(4));
  EXPECT_EQ(home.GetGachaScreenInfo(), GachaId(4));
  EXPECT_EQ(home.GetGachaScreenInfo(), Info::noGacha);
  EXPECT_EQ(home.GetPartyShowStatus(), Info::PartyShowStatus::None);
  EXPECT_FALSE(home.IsMoveStorySelect());
  EXPECT_EQ(home.GetActualStoryId(), 7) << "only ResetStoryScreen forgets it";
}

TEST_F(HomeRecordsTest, AnEventSpotIsPreselectedOnlyWhileItIsOpen) {
  // Fills 26 cells with "0" and then sets those that matter here: the id, the type in cell 4, an
  // empty start in cell 7 and the end in cell 8.
  const auto spot = [](const char* id, const char* type, const char* end) {
    std::vector<std::string> row(26, "0");
    row[0] = id, row[1] = "1", row[4] = type, row[7] = "", row[8] = end, row[21] = "0#0";
    return row;
  };
  Fill(store.resin_table, {spot("3", "1", "2024/3/1"), spot("4", "2", "2024/3/1"), spot("5", "2", "")});
  // Spots 3 and 4 both ended on 1 March, but only 4, of type 2, is turned into 0. Spot 5 has no
  // end and stays, and 99, which has no row here, is handed back as it was set.
  for (const auto& [last, preselected] : {std::pair(3, 3), {5, 5}, {99, 99}, {4, 0}}) {
    HomeScreenDisplayInfo::SetPlayedLastResin(ResinId(last));
    EXPECT_EQ(HomeScreenDisplayInfo::GetPlayedLastResin(), ResinId(preselected)) << last;
  }
  // The last id set in the loop was 4, which reads as 0, so the 5 expected below can only come
  // from the training data. A running training goes before the remembered spot.
  store.user_training_data->status = 1;
  store.user_training_data->resin_id = ResinId(5);
  EXPECT_EQ(HomeScreenDisplayInfo::GetPlayedLastResin(), ResinId(5)) << "a run is in progress";
}

TEST_F(HomeRecordsTest, NewsAreOrderedAndAHeadlineIsAnnouncedOnce) {
  const Json reply = Parse(R"({"news":[
      {"id":1,"tag_code":null,"title":"a<br>b","start_time":"2024-03-02","thumbnail":null},
      {"id":2,"tag_code":4,"title":"","start_time":"2024-03-01","thumbnail":"x"},
      {"id":3,"tag_code":2,"title":"","start_time":"2024-03-02","thumbnail":null},
      {"id":4,"tag_code":8,"title":"","start_time":"2024-01-01","thumbnail":null,"order":1}]})");
  NewsInfo news(reply);
  // News 4 is the oldest, yet its order of 1 puts it first. The rest run from the newest start
  // time to the oldest, and 3 stands before 1, which starts on the same day.
  EXPECT_THAT(ColumnOf(news.GetList(), &NewsInfo::Info::id), ElementsAre(NewsId(4), NewsId(3), NewsId(1), NewsId(2)));
  EXPECT_EQ(news.GetInfoById(NewsId(1)).title, "a\nb");
  // Asking marks the headline as announced beyond this object, so a second NewsInfo made from the
  // same reply has nothing new to tell.
  EXPECT_TRUE(news.HasNewNews());
  EXPECT_FALSE(NewsInfo(reply).HasNewNews());

  EXPECT_TRUE(news.is_new());
  // The repeated 4 and the unknown 9 must leave no trace: the store ends up with 1, 2, 3 and 4,
  // each once. UpdateIsNew then brings the flag into line with what was read.
  for (const int id : {1, 2, 3, 4, 4, 9}) news.SetInfoRead(NewsId(id));
  news.UpdateIsNew();
  EXPECT_FALSE(news.is_new());
  EXPECT_THAT(store.readNewsList, ElementsAre(1, 2, 3, 4));
  EXPECT_EQ(NewsInfo(reply).CountUnreadNews(), 0);
  // This item has no tag_code key at all, whereas news 1 above carries it as null and is accepted.
  EXPECT_THROW(NewsInfo(Parse(R"({"news":[{"id":1,"title":"","start_time":"","thumbnail":null}]})")), JsonError);
}

TEST_F(HomeRecordsTest, ANewsImageIsShownOnce) {
  const auto images = [](std::string_view more) {
    // The bare 7 and the entry without a name are dropped instead of failing the whole reply. Text
    // passed as more lands inside the array, so it has to begin with a comma.
    return HomeNewsImageInfo(Parse(fmt::format(
        R"({{"home_news_images":[{{"no":3,"name":"c"}},7,{{"no":8}},{{"no":9,"name":"b"}},{{"type":2,"name":"a"}}{}]}})",
        more)));
  };
  EXPECT_THAT(images("").GetImageName(), ElementsAre("a", "b", "c"));
  // Read is called on a temporary, so what it marks has to be kept elsewhere. The next object,
  // built from the same three names and "d", offers "d" alone.
  images("").Read();
  EXPECT_THAT(images(R"(,{"name":"d"})").GetImageName(), ElementsAre("d"));
}

TEST_F(HomeRecordsTest, PresentsAreMergedNewestFirst) {
  // Presents are replaced inside the store's object, so this reference stays good through the
  // assignment, the updates and the API reply further down.
  PresentInfo& box = *store.present_info;
  box = PresentInfo(Parse(fmt::format("[{},{},{}]", Present(1, "2"), Present(2, "1"), Present(3, "1"))));
  EXPECT_THAT(PresentIds(), ElementsAre(1, 3, 2));
  // Without a list of new presents the call does nothing, not even the removal, so present 1 is
  // still there afterwards. The next call also returns false although it replaces 2 and removes 3,
  // so the result does not tell whether the list changed.
  EXPECT_FALSE(box.UpdatePresent(nullptr, Parse("[1]")));
  EXPECT_FALSE(box.UpdatePresent(Parse(fmt::format("[{}]", Present(2, "9", "again"))), Parse("[3]")));
  EXPECT_THAT(PresentIds(), ElementsAre(2, 1));

  // A present is a shared handle: the receipt written by the update below shows through held. The
  // unknown id 77 is passed over.
  const PresentInfo::Present held = box.GetInfoById(PresentId(2));
  EXPECT_EQ(held->title, "again");
  box.UpdatePresentInfo({2, 77});
  EXPECT_EQ(held->received_time, now);
  // Present 1 has not been received yet, so the box still counts as new until the next update
  // names it.
  EXPECT_TRUE(box.is_new());
  box.UpdatePresentInfo({1});
  EXPECT_FALSE(box.is_new());

  // A full reply replaces the whole box instead of being merged into it, so 5 is the one present
  // left.
  PresentApi().SetResponse(Parse(fmt::format(R"({{"user":{{"present_box":[{}]}}}})", Present(5, "1"))));
  EXPECT_THAT(PresentIds(), ElementsAre(5));
  EXPECT_TRUE(box.is_new());
}

TEST_F(HomeRecordsTest, EffectsComeByPriorityAndSkipMalformedHours) {
  // Effect 2 has an empty second cell, 3 starts a day too late, and 4 and 5 have hours that are no
  // time of day ("xx" seconds, hour 25). Of the others, 6 comes first through the 2 in its last
  // cell, and 1 and 7 keep their order.
  const auto effects = TableOf<HomeEffectTable>({{"1", "1", "", "2024/4/1 12:00"},
                                                 {"2", ""},
                                                 {"3", "1", "2024/4/2"},
                                                 {"4", "1", "", "", "", "", "7:30:xx", "9:00:00"},
                                                 {"5", "1", "", "", "", "", "7:30:00", "25:00:00"},
                                                 {"6", "1", "", "", "", "", "7:30:00", "9:00:00", "2"},
                                                 {"7", "1"}});
  EXPECT_THAT(ColumnOf(effects.GetList(), &HomeEffectTable::Info::id), ElementsAre(6, 1, 7));
  // An hour is set on the server's current day, here 1 April 2024. Text without seconds does not
  // count as an hour and yields DateTime::Min.
  EXPECT_EQ(HomeEffectTable::GetLimitTime("7:30:00"), DateTime(2024, 4, 1, 7, 30));
  EXPECT_EQ(HomeEffectTable::GetLimitTime("7:30"), DateTime::Min);
}

TEST_F(HomeRecordsTest, TheBirthdayChoosesItsVoices) {
  const auto voices = TableOf<HeroineBirthdayDateTable>({{"2022/6/1", "50"}, {"2023/3/1", "91", "1"}});
  // The inner clock replaces the fixture's for the length of one call, so each case can choose its
  // own today.
  const auto voiceFor = [&](int month, int day, DateTime today) {
    const FixedServerNow then(today);
    store.main_info->birth_month = month;
    store.main_info->birth_day = day;
    return int(voices.GetCurrentVoiceType());
  };
  // The birthday is dated first, and the row in force on that date gives the voice. From 1
  // February 2023 the 28th is still before the row of 1 March, so 50 holds. In the third case the
  // past 31 December 2022 is used, as the one in 2023 would give 91.
  EXPECT_EQ(voiceFor(2, 28, {2023, 2, 1}), 50);
  EXPECT_EQ(voiceFor(2, 29, {2023, 2, 1}), 91) << "it falls on 1 March";
  EXPECT_EQ(voiceFor(12, 31, {2023, 1, 1}), 50) << "it was yesterday";
  EXPECT_EQ(voiceFor(0, 0, {2023, 1, 1}), 8);
}

TEST_F(HomeRecordsTest, ARecommendationIsDrawnByWeight) {
  using enum RecommendSpotType;
  const auto table = TableOf<RecommendSpotTable>(
      {{"1", "1", "10"}, {"2", "1", "0"}, {"3", "1", "30"}, {"3", "1", "5"}, {"9", "1", "60"}});
  // The weights of the kinds asked for add up to 40: 10 for TutorialGoal and 30 for Event, whose
  // second row of 5 is ignored. Rolls 0 to 9 fall to the first and 10 to 39 to the second, in the
  // order of the table and not of the request.
  for (const auto& [roll, kind] : {std::pair(9, TutorialGoal), {10, Event}, {39, Event}}) {
    // Answers with the roll only when 40 sides are asked for. A wrong sum of weights would get 0
    // and make the Event cases fail.
    const RandomManager::Source dice([&](int sides) { return sides == 40 ? roll : 0; });
    EXPECT_EQ(table.GetLotteryRecommendSpotType({Event, LimitedEvent, TutorialGoal}), kind) << roll;
  }
  EXPECT_EQ(table.GetLotteryRecommendSpotType({LimitedEvent, Connection}), None);
}

TEST_F(HomeRecordsTest, TheSageReportCommentsByThresholds) {
  Fill(store.loveLevelTable, {{"1", "1", "100", "0"}, {"2", "1", "100", "100"}, {"3", "1", "100", "200"}});
  store.loveLevelTable.Edit().RefreshStartedList();
  const auto comments = TableOf<SageReportCommentTable>({{"1", "1", "1", "", "shy"},
                                                         {"1", "3", "2", "", "fond"},
                                                         {"1", "", "", "22", "of a guest"},
                                                         {"2", "10", "2", "", "close"},
                                                         {"9", "x"}});
  // An affection of 150 is level 2, since level 3 begins at 200. That reaches the threshold of 1
  // but not of 3, so the comment is "shy" with one star.
  EXPECT_THAT(comments.GetStarAndComment(ReportCommentType::Affection, 150), Pair(1, "shy"))
      << "by level, not by total";
  // A threshold counts from its exact value: 9 misses the 10 and gives no stars and no text, as
  // does a kind without rows, while 10 itself is enough.
  EXPECT_THAT(comments.GetStarAndComment(ReportCommentType::Understanding, 9), Pair(0, ""));
  EXPECT_THAT(comments.GetStarAndComment(ReportCommentType::Understanding, 10), Pair(2, "close"));
  EXPECT_THAT(comments.GetStarAndComment(ReportCommentType::Character, 4), Pair(0, ""));
  EXPECT_EQ(comments.GetOtherCharaComment(SageReportCommentTable::CommentType::Affection, 22), "of a guest");

  const SageReportInfo report(
      Parse(R"({"user_info":{"user_name":"","user_login_day":1,"user_rank":1,"created_time":"2021-04-05 late"},
      "training_info":null,"disaster_info":{"max_win_count_event_id":1,"max_win_count":4,"win_counts":[3,0,4]},
      "home_character_info":{"character_id":22,"affection":9},
      "scenario_info":{"main":{"read_count":1,"unlocked_count":10},"event":{"read_count":2,"unlocked_count":20},"char":{"read_count":4,"unlocked_count":40}}})"));
  // The date is cut out of the text, whatever follows it. The sums below come from 3 + 0 + 4 wins,
  // 1 + 2 + 4 stories read and 10 + 20 + 40 unlocked.
  EXPECT_EQ(report.user_info.created_time, "2021/04/05");
  EXPECT_THAT((std::array{report.disaster_info.total_win_count, report.home_character_info.affection,
                          report.scenario_info.allReadCount, report.scenario_info.allUnlockedCount}),
              ElementsAre(7, 0, 7, 70));
}

TEST_F(HomeRecordsTest, AMemoOnSeveralCharactersCountsOnce) {
  const auto memo = [](const char* id, const char* type) {
    return std::vector<std::string>{id, "1", "1", "4", type, "1", "", "1", ""};
  };
  const auto book = TableOf<BookTextTable>(
      {memo("1", "3"), memo("1", "3"), memo("1", "3"), memo("2", "3"), memo("3", "2"), memo("3", "2")});
  // Memo 1 has three rows and counts once, memo 2 with its single row adds nothing, and memo 3 is
  // of another type.
  EXPECT_EQ(book.GetType3InfoCount(CharaId(4)), 1);
}

TEST_F(HomeRecordsTest, AVeteranSeesTheNextReward) {
  Fill(store.reward_group_table, {{"1", "1", "7", "1", "3", "3", "3", "3", "3", "1"}});
  // Each call sends a whole new reply and reads the reward back through the store, so no state of
  // the previous call is left over.
  const auto next = [&](int completed) {
    WelcomeInfoAPI().SetResponse(Parse(fmt::format(R"({{"user":{{"welcome_type":0,"completed_user_num":{},
        "welcome_rewards":{{"1":null,"3":[{{"need_num":3,"reward_group_id":6}},{{"need_num":5,"reward_group_id":7}}]}}}}}})",
                                                   completed)));
    return store.welcome_info->veteranWelcomeInfo->GetNextCompleteRewardGroup().id;
  };
  // With 3 users completed the step of 3 is behind, so the step of 5 with group 7 is next. At 5 no
  // step is left and the answer is none.
  EXPECT_EQ(next(3), RewardGroupId(7));
  EXPECT_EQ(next(5), RewardGroupId::none);
  WelcomeInfoAPI().SetResponse(Json::Object());
  EXPECT_TRUE(store.welcome_info->IsEmpty());

  // The entry without achieve_num is left out, and type 1 is listed before type 3.
  const WelcomeRewardInfo earned(Parse(R"([{"type":3,"achieve_num":2},{"type":1,"achieve_num":5},{"type":2}])"));
  EXPECT_THAT(ColumnOf(earned.welcomeRewardList, &WelcomeRewardInfo::Info::achieve_num), ElementsAre(5, 2));
}

TEST_F(HomeRecordsTest, ABeginnerAcceptsACodeAndCollectsTasks) {
  WelcomeInfoAPI().SetResponse(Parse(R"({"user":{"welcome_reward_group_id":4,"recommended_chapter_id":9}})"));
  // The replies that follow have to update this very object. If one of them put a new object in
  // the store, the reference would dangle.
  auto& beginner = *store.welcome_info->beginnerWelcomeInfo;
  EXPECT_EQ(beginner.recommended_chapter_id, -1);
  EXPECT_THAT(beginner.GetNextUnReceivedTaskNum(), Pair(0, 0));

  WelcomeAcceptAPI().SetResponse(
      Parse(R"({"items":{},"received_items":[{"type":1,"id":2,"count":3}],"item_max_presents":[],
      "welcome_tasks":[{"task_id":8,"no":1,"status":1,"progress":1},{"task_id":8,"no":2,"status":0,"progress":0}]})"));
  EXPECT_EQ(beginner.inviteRewards.size(), 1u);
  EXPECT_FALSE(beginner.isInviteRewardItemMax);
  // The key is the task id and its number joined by "#". Task 8 number 1 becomes received and the
  // unknown "9#9" is ignored, so number 2 of 2 comes next.
  beginner.UpdateWelcomeTaskReceived("8#1");
  beginner.UpdateWelcomeTaskReceived("9#9");
  EXPECT_THAT(beginner.GetNextUnReceivedTaskNum(), Pair(2, 2));

  const auto history = [](const char* title) {
    return fmt::format(
        R"({{"tab":7,"title":"{}","received_item":{{"type":1,"id":2,"count":3}},"received_date":"2024/4/1"}})", title);
  };
  bool hasOverflow = false;
  // The reply reports number 2 with status 2, which leaves nothing to collect: the next number is
  // -1 while the total stays 2. The one entry in item_max_presents is what makes the overflow flag
  // true.
  TaskPresentReceive("8#2", [&](std::vector<RewardInfo>, bool overflow) { hasOverflow = overflow; })
      .SetResponse(Parse(fmt::format(
          R"({{"items":{{}},"received_items":[],"opened_task_ids":[],"opened_task_nos":[],"character_cards":{{}},
          "next_welcome_task":[{{"task_id":8,"no":2,"status":2,"progress":1}}],"item_max_presents":[{}],"task_present_received_history":[{},{}]}})",
          Present(5, "1"), history("a"), history("b"))));
  EXPECT_THAT(beginner.GetNextUnReceivedTaskNum(), Pair(-1, 2));
  EXPECT_TRUE(hasOverflow);
  // Both entries carry the same date, so the reversed order comes from their place in the reply.
  EXPECT_THAT(ColumnOf(store.task_history_info->GetTaskReceiveHistories(), &TaskHistoryInfo::Info::title),
              ElementsAre("b", "a"));
}

}  // namespace
