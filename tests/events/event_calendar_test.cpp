// The client through two rounds of the calendar: it reads what the server replies on each day.
#include "data/campaigns/campaign_info.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/events/bingo.h"
#include "data/events/box_gacha.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/event_vote_info.h"
#include "data/stories/event_scenario_shibori.h"
#include "events/story_rally/walk/rally_map.h"
#include "net/caulis_api.h"
#include "net/duo_battle_api.h"
#include "net/event_api.h"
#include "net/home_api.h"
#include "net/story_rally_api.h"
#include "server/awakened/characters.h"
#include "server/base/calendar.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "tests/data/data_test.h"
#include "tests/resources/built_content.h"
#include "tests/server/prepared_home.h"

namespace {

using namespace Manager;

// Joins the client's own request classes to a game server in memory, without a network between
// them. Post carries a request over and puts the reply into the client, Arrange changes the server
// without the client's knowledge, and ComeHome starts a day. Vote, DrawFromBox and their like each
// play one kind of event, and Begin picks among them.
class EventCalendarTest : public DataTest {
 protected:
  EventCalendarTest() {
    BeginAsUsual(server);
    uid = server.AddPreparedPlayer("ハル", "phone");
    server.TurnOnEvents();
  }

  // Inside, api has a name and so is an lvalue: this calls the overload below, not itself.
  void Post(IAPI&& api) { Post(api); }
  // Takes a reference so that a caller can keep the request and read its reply, as
  // TravelThroughCountries does with info. A failed status ends only Post; the calling function
  // goes on.
  void Post(IAPI& api) {
    // True counts as 1 in substr, which drops a leading slash. The key rises with each call, so no
    // request passes for a repeat of an earlier one.
    const Server::ServerReply reply =
        server.Answer({api.ApiName().substr(api.ApiName().starts_with('/')),
                       {{"x-did", "phone"}, {"x-uid", uid}, {"idempotency-key", std::to_string(++key)}},
                       api.GetDataToSend()});
    const Json read = Json::Parse(reply.body).value();
    ASSERT_EQ(read.Int("status"), 0) << api.ApiName() << " " << reply.body;
    api.SetResponse(read);
  }
  // The clock and, after a change of version, the tables are brought up to the server's before the
  // home request, so that its reply is read against the tables of that day.
  void ComeHome() {
    store.SetServerTime(server.Now());
    if (std::exchange(version, server.MasterVersion()) != version) BuiltContent::LoadTables(server.MasterData());
    Post(HomeApi());
  }
  void Give(int item, int count) {
    server.Arrange(uid, [&](Server::Call& call) { call.Grant(ItemID(item), count); });
  }

  // ---- each finds its event as if it had never run before, and leaves traces in it

  void Vote() {
    // Both are 0 in the second round too, although the first round voted. Then the seven items
    // granted become seven votes.
    EXPECT_EQ(store.event_vote_info->vote_chosen_team_no, 0);
    EXPECT_EQ(store.event_vote_info->vote_count, 0);
    Give(11000, 7);
    Post(EventVoteSelectApi(2));
    Post(EventVotePut());
    EXPECT_EQ(store.event_vote_info->vote_count, 7);
  }
  void DrawFromBox() {
    EXPECT_TRUE(store.event_boxgacha_info->GetAcquiredRewardList().empty());
    Give(12000, 100);
    Post(EventBoxGachaRollAPI(3));
    EXPECT_FALSE(store.event_boxgacha_info->GetAcquiredRewardList().empty());
  }
  void PlayBingo() {
    Post(EventBingoInfoAPI());
    const auto& card = store.bingoInfo->GetCurrentInfo();
    // Copied as a number, because the reply to the roll changes the count.
    const int numbers = card.not_selected_num_count;
    EXPECT_THAT(card.time_opened_bingo_stage_ids, testing::SizeIs(2)) << "its stages open anew";
    Give(13000, 100);
    Post(EventBingoRollAPI(2, EventBingoRollAPI::none));
    EXPECT_EQ(store.bingoInfo->GetCurrentInfo().not_selected_num_count, numbers - 2);
  }
  void ChooseReprint() {
    EXPECT_THAT(Event().actualTopInfo.reward, testing::IsEmpty());
    Post(MultipleReplayEventSelectApi(MultipleReplayEventId(1)));
    EXPECT_FALSE(Event().actualTopInfo.reward.empty());
  }
  // Adds three new characters at each call, so the dungeon party and the explore party in
  // EnterTower share no row.
  std::vector<int> Party() {
    std::vector<int> rows;
    server.Arrange(uid, [&](Server::Call& call) {
      for (const int form : {20, 40, 70})
        rows.push_back(AddCharacter(call, {.mission_char_id = MissionCharaId(form)}).row_id);
    });
    return rows;
  }
  void EnterTower() {
    constexpr int commonKeys = 14000, firstSlot = 2;
    const std::vector<int> party = Party();
    Give(commonKeys, 5);
    Post(HomeApi());  // the client tells how many keys it knows of
    Post(CaulisInfoApi());
    Post(CaulisKeyExchangeApi(3));
    Post(CaulisDungeonPartyUpdateApi(party));
    Post(CaulisDungeonStart(DungeonId(1), 1));
    Post(CaulisDungeonStop(MapId(-1)));
    // The command's number is ten times the event's id, so it follows the event that is on.
    Post(CaulisBeastInteractionDoCommandApi(10 * int(store.event_info->GetEventId()), ItemID::none));
    Post(CaulisExplorePartyUpdateAPI(firstSlot, Party()));
  }
  void BattleInPairs() {
    EXPECT_EQ(store.EventDevereruEventInfo->devereru_duo_level, 1);
    Give(100001, 100);
    Post(EventDevereruStartAPI(1));
    Post(EventDevereruResultAPI(3, 3, 3));
  }
  void TravelThroughCountries() {
    constexpr int firstCourse = 101, secondCourse = 102, companion = 1, dish = 1;
    Give(16000, 100);
    Give(16001, 100);
    EventStoryRallyInfoAPI info;
    Post(info);
    ASSERT_TRUE(info.Info);
    // An opened course outlasts the round, so opening is asked for only where it is still locked.
    if (!info.Info->IsCourseUnlocked(secondCourse)) Post(EventStoryRallyCourseOpenAPI(secondCourse, info.Info));
    EXPECT_TRUE(info.Info->IsCourseUnlocked(secondCourse)) << "what was opened stays open";
    EventStoryRallyTurnClearAPI::Report report{
        .course_id = firstCourse,
        .play_count = info.Info->GetUnlockedCourseInfo(firstCourse)->PlayCount + 1,
        .effective_select_id = companion};
    // The epilogue is taken from the last of the sets for this course and companion, and its first
    // scenario is reported as read.
    report.read_epilogue_id =
        StoryRally::SetsOf({*store.eventStoryRallyGroupDetailTable, *store.eventStoryRallyCourseDetailTable,
                            *store.eventStoryRallyScenarioTable},
                           firstCourse, companion)
            .back()
            .infos.front()
            .scenarioId;
    Post(EventStoryRallyTurnClearAPI(report));
    Post(EventStoryRallyCookingAPI(companion, dish));
    Post(EventStoryRallySageBookInfoAPI(store.event_info->GetEventId()));
  }
  // Called on the first day of a turn, when no points may be left from the round before. Types
  // without a line here just collect points.
  void Begin(EventType type) {
    EXPECT_EQ(store.event_info->GetEventPointCount(), 0);
    if (type == EventType::vote) Vote();
    if (type == EventType::boxGacha) DrawFromBox();
    if (type == EventType::bingo) PlayBingo();
    if (type == EventType::multipleReplayEvent) ChooseReprint();
    if (type == EventType::CaulisEvent || type == EventType::ReplayCaulisEvent) EnterTower();
    if (type == EventType::DevereruEvent) BattleInPairs();
    if (type == EventType::StoryRallyEvent) TravelThroughCountries();
  }
  // Reads what the server holds, not what the client believes, into a copy that later calls leave
  // alone.
  std::map<ItemID, int> Belongings() {
    std::map<ItemID, int> counts;
    server.Arrange(uid, [&](Server::Call& call) {
      for (const auto& [item, count] : call.State<Server::Items>().counts) counts[item] = count;
    });
    return counts;
  }
  const EventMainInfo& Event() const { return store.event_info->GetEventMainInfo(store.event_info->GetEventId()); }

  Server::GameServer server{":memory:", SampleContent()};
  std::string uid;
  int key = 0, version = 0;
};

TEST_F(EventCalendarTest, TheClientReadsEveryReplyThroughTwoRounds) {
  AllowError("ForceTutorial Error");  // the server knows more of the player than this device does
  using Server::Calendar::daysOfATurn, Server::Calendar::daysOfARound;
  for (int day = 0; day < 2 * daysOfARound; ++day, server.SetNow(server.Now().AddDays(1))) {
    SCOPED_TRACE(fmt::format("day {}", day));
    ComeHome();
    const EventInfo& events = *store.event_info;
    const EventId id = events.GetEventId();
    const EventType type = events.GetEventType();
    // The day within the round, divided by the length of a turn, gives the event's place in the
    // calendar's list; the remainder brings the second round back to its start.
    EXPECT_EQ(int(id), Server::Calendar::events[day % daysOfARound / daysOfATurn]);
    EXPECT_EQ(Event().actualTopInfo.end_time, store.eventTable->GetEventEnd(id));
    // Votes alone end a day early: the last day of their turn is for counting.
    const bool isCounting = type == EventType::vote && day % daysOfATurn == daysOfATurn - 1;
    EXPECT_EQ(events.IsEndEvent(), isCounting);
    for (const auto& chapter : store.event_scenario_chapter_table->GetScenarioChapterList()) {
      if (chapter.id != EventId::none)
        EXPECT_LE(chapter.StartTime(), server.Now()) << "an event's stories stay listed between its turns";
      if (chapter.id == id) EXPECT_EQ(LatestStart(chapter), store.eventTable->GetEventStart(id));
    }
    if (day % daysOfATurn == 0) Begin(type);
    server.Arrange(uid, [](Server::Call& call) { Server::AddEventPoints(call, 500); });
    if (store.campaign_info->GetCampaign(CampaignType::CollectItem).first) Post(CollectItemCpInfoAPI());
    ComeHome();
    // The visit just made may pay for the new points, so belongings are noted only after it; one
    // more visit must change nothing.
    const auto paid = Belongings();
    ComeHome();
    EXPECT_EQ(Belongings(), paid) << "no reward is paid twice";
  }
}

}  // namespace
