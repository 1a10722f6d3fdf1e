// The client through two rounds of the calendar: it reads what the server replies on each day.
#include "data/events/bingo.h"
#include "data/events/box_gacha.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/event_vote_info.h"
#include "net/event_api.h"
#include "net/home_api.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "tests/data/data_test.h"
#include "tests/resources/built_content.h"
#include "tests/server/prepared_home.h"

namespace {

using namespace Manager;

class EventCalendarTest : public DataTest {
 protected:
  EventCalendarTest() {
    server.SetNow({2027, 1, 6, 12});
    server.TurnOnEvents("point");
  }

  void Post(IAPI&& api) {
    const Server::ServerReply reply =
        server.Answer({api.ApiName(),
                       {{"x-did", "phone"}, {"x-uid", uid}, {"idempotency-key", std::to_string(++key)}},
                       api.GetDataToSend()});
    const Json read = Json::Parse(reply.body).value();
    ASSERT_EQ(read.Int("status"), 0) << api.ApiName() << " " << reply.body;
    api.SetResponse(read);
  }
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
  void Begin(EventType type) {
    EXPECT_EQ(store.event_info->GetEventPointCount(), 0);
    if (type == EventType::vote) Vote();
    if (type == EventType::boxGacha) DrawFromBox();
    if (type == EventType::bingo) PlayBingo();
    if (type == EventType::multipleReplayEvent) ChooseReprint();
  }
  const EventMainInfo& Event() const { return store.event_info->GetEventMainInfo(store.event_info->GetEventId()); }

  Server::GameServer server{":memory:", SampleContent()};
  const std::string uid = server.AddPreparedPlayer("ハル", "phone");
  int key = 0, version = 0;
};

TEST_F(EventCalendarTest, TheClientReadsEveryReplyThroughTwoRounds) {
  AllowError("ForceTutorial Error");  // the server knows more of the player than this device does
  constexpr int daysOfATurn = 4, turns = 20;
  for (int day = 0; day < turns * daysOfATurn; ++day, server.SetNow(server.Now().AddDays(1))) {
    SCOPED_TRACE(fmt::format("day {}", day));
    ComeHome();
    const EventInfo& events = *store.event_info;
    const EventId id = events.GetEventId();
    const EventType type = events.GetEventType();
    EXPECT_EQ(int(id), 106 + day / daysOfATurn % 10);
    EXPECT_EQ(Event().actualTopInfo.end_time, store.eventTable->GetEventEnd(id));
    const bool isCounting = type == EventType::vote && day % daysOfATurn == daysOfATurn - 1;
    EXPECT_EQ(events.IsEndEvent(), isCounting);
    if (day % daysOfATurn == 0) Begin(type);
    server.Arrange(uid, [](Server::Call& call) { Server::AddEventPoints(call, 500); });
  }
}

}  // namespace
