/*
 * Puts two tiles of the same reward side by side in a running Home, one not yet owned and one
 * owned, and checks that both end with the count on a line of its own while only the owned one
 * shows its stamp. A picture of both is drawn at the end.
 */
#include "former/mission/mission_reward_item.h"

#include "data/items/rewards.h"
#include "engine/text/text.h"
#include "tests/engine/picture.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"

namespace {

using namespace Manager;

struct MissionRewardItemTest : PlayerTest {
  MissionRewardItemTest() { home.Open(); }
  RunningHome home;
};

TEST_F(MissionRewardItemTest, ARewardHasAStampOnceThePlayerHasIt) {
  Object& layer = *HomeSceneController::Instance()->ScreenRect;
  for (const bool isOwned : {false, true}) {
    auto& item = Instantiate<MissionRewardItemController>(&layer);
    item.Init({.type = RewardType::item, .id = 1, .count = 800}, isOwned);
    item.object.SetLocalPosition({isOwned ? 100.f : -100.f, 0});
    EXPECT_TRUE(item.object.Find("Name")->Get<Text>()->GetText().ends_with("\n×800"));
    EXPECT_EQ(item.object.Find("Stamp")->IsActive(), isOwned);
  }
  RunningHome::Pass(1);
  Render(world, 720, 1280, "mission_reward_items");
}

}  // namespace
