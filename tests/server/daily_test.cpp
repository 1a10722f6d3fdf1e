// Rewards of every day arrive exactly once.
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "server/tasks/tasks.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

class DailyTest : public ServerTest {
 protected:
  int Held(ItemID id) { return State<Items>().Count(id); }
  void Advance(IraiType type) {
    Arrange([type](Call& call) { call.Progress(type); });
  }
  static std::set<int> IdsIn(const Json& list) { return FromJson<std::set<int>>(list); }
};

TEST_F(DailyTest, ATaskPaysOnceAndOnlyInItsDay) {
  const std::string run = R"({"task_id":1,"no":2})";
  constexpr int isOver = 10026;
  EXPECT_EQ(StatusOf("game/taskPresentReceive", run), isOver) << "not done yet";
  Advance(IraiType::ikusei);
  const int stones = Held(freeStones);
  Ask("game/taskPresentReceive", run);
  EXPECT_EQ(StatusOf("game/taskPresentReceive", run), isOver);
  EXPECT_EQ(Held(freeStones), stones + 5);
  EXPECT_EQ(Ask("game/taskPresentReceivedHistory")["task_present_received_history"].Items().size(), 1u);

  Pass(TimeSpan::FromDays(1));
  Home();
  Advance(IraiType::ikusei);
  Pass(TimeSpan::FromDays(1));
  EXPECT_EQ(StatusOf("game/taskPresentReceive", run), isOver) << "yesterday's";
}

TEST_F(DailyTest, ANewPlayerCollectsOnlyTheBeginnersTasks) {
  Advance(IraiType::ikusei);
  Arrange([](Call& call) { call.State<Profile>().new_user = 1; });
  EXPECT_EQ(IdsIn(Ask("game/taskPresentReceive")["opened_task_ids"]), std::set{6});
  Arrange([](Call& call) { call.State<Profile>().new_user = 0; });
  EXPECT_EQ(IdsIn(Ask("game/taskPresentReceive")["opened_task_ids"]), std::set{1});
}

TEST_F(DailyTest, PresentsThatTogetherPassAMaximumAreTakenAsFarAsTheyFit) {
  constexpr ItemID key{16};
  int room = 0;
  Arrange([&](Call& call) {
    call.State<PresentBox>() = {};
    room = RoomFor(call, {.type = RewardType::item, .id = int(key)});
    for (const int count : {room - 1, 2, 1}) SendPresent(call, RewardInfo{RewardType::item, int(key), count}, "鍵");
    SendPresent(call, std::nullopt, "手紙");
  });
  const int before = Held(key);
  const Json reply = Ask("game/presentReceive");
  EXPECT_EQ(IdsIn(reply["opened_presents"]), (std::set{1, 3, 4}));
  EXPECT_EQ(IdsIn(reply["unopened_presents"]), std::set{2});
  EXPECT_NE(StatusOf("game/presentReceive", R"({"present_id":1})"), 0) << "a second time";
  EXPECT_EQ(Held(key), before + room);
}

}  // namespace
