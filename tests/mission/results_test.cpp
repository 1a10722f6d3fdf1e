// What a mission has brought, from the server's battle to the result screen and its details.
#include "battle/results/result_notices.h"
#include "data/data_manager.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"
#include "data/stories/story_to_read_info.h"
#include "engine/draw/renderer.h"
#include "figures/filters/filter_window.h"
#include "framework/controls/z8_button.h"
#include "mission/battle/result_windows.h"
#include "mission/result/battle_details.h"
#include "mission/result/mission_disaster_result.h"
#include "mission/result/mission_outcome.h"
#include "net/api_manager.h"
#include "net/disaster_api.h"
#include "server/endpoint.h"
#include "server/mission/disasters.h"
#include "tests/engine/picture.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"
#include "tools/walk/player.h"
#include "training/views/panels/disaster_appear_view.h"

namespace {

using namespace Manager;

// Each test starts at a running home whose server has the party of the walk and disaster 2. Both
// are arranged before Open, so that the home finds them when it asks.
class MissionResultsTest : public PlayerTest {
 protected:
  MissionResultsTest() {
    home.servers.Game().Arrange(home.uid, Server::FindEndpoint("walk/disasterParty")->rule);
    home.servers.Game().Arrange(home.uid, [](Server::Call& call) { Server::Raise(call, {2}); });
    home.Open();
  }

  // The mission type is set before the request goes out, and two seconds pass for the reply to be
  // stored. What the fight brought is then read from the store or from MissionOutcome::Last.
  void Fight(int mp) {
    Store().story_to_read->miss_info.mission_type = MissionStartType::yakusai;
    ApiManager::Instance()->Post(MissionDisasterStartApi(2, 1, mp, {}));
    RunningHome::Pass(2);
  }

  RunningHome home;
};

// The client replays the effect log by itself, starting from the bonus of each of the ten party
// members under the key {0, place}. Its sum has to meet the server's total, and the disaster's HP
// has to fall by just as much.
TEST_F(MissionResultsTest, TheDetailsEndWithTheServersTotal) {
  Fight(1);
  const auto& result = Store().yakusai_result_info->GetResult();
  MissionDetails::Fighters fighters;
  for (int no = 0; no < 10; ++no)
    fighters[{0, no}] = Store().my_mini->GetCardInfo(Store().my_mini_parties->GetPartyRowId(1, no))->commu_bonus;
  int total = 0;
  for (const auto& [place, parameters] : MissionDetails::Replay(result.effect_log, fighters, 0).final)
    total += Awakened::Sum(parameters);
  EXPECT_EQ(total, result.self_params_total);
  EXPECT_EQ(result.end_yakusai.actual_hp, result.start_yakusai.actual_hp - total);
}

// A function of its own, because a coroutine keeps its parameters but not the captures of a
// lambda. The copies of a Signal share their state, so the test sees on its own copy what is given
// here.
Task<> Note(Signal happened) {
  happened.Give();
  co_return;
}

// After one second the numbers are still counting and `afterwards` has not been called; the touch
// ends the counting and so leads to the call.
TEST_F(MissionResultsTest, ATouchShowsAllThatTheBattleHasBrought) {
  Fight(3);
  ASSERT_TRUE(MissionOutcome::Last().isWin);
  const Signal counted;
  Object& layer = *HomeSceneController::Instance()->ScreenRect;
  auto& screen = MissionDisasterResult::Open(layer, {.afterwards = [=] { return Note(counted); }});
  RunningHome::Pass(1);
  EXPECT_FALSE(counted.IsGiven());
  Render(world, 720, 1280, "mission result counting");
  screen.object.Find("Touch")->Get<Z8Button>()->OnClick.Raise();
  RunningHome::Pass(1);
  EXPECT_TRUE(counted.IsGiven());
  Render(world, 720, 1280, "mission result");
  screen.object.Find("Info/Area/Detail")->Get<Z8Button>()->OnClick.Raise();
  RunningHome::Pass(1);
  Render(world, 720, 1280, "mission details");
  for (const char* page : {"All", "Sky", "Land"}) {
    // The chips are looked up anew in each round, and the last group found is the one of the
    // details.
    layer.GetAllInChildren<ChipGroup>().back()->object.Find(page)->Get<Z8Button>()->OnClick.Raise();
    RunningHome::Pass(0.5);
    Render(world, 720, 1280, fmt::format("mission details {}", page));
  }
}

// The server is arranged again with a chain to disaster 4, and the home opened again so that the
// client learns of it. The result's music has to play before the windows open, for it is what the
// postponed disaster must give back.
TEST_F(MissionResultsTest, TheNextDisasterGivesTheResultItsMusicBack) {
  home.servers.Game().Arrange(home.uid, [](Server::Call& call) { Server::Raise(call, {2, 4}, Server::Chain::Yes); });
  home.Open();
  Fight(3);
  ASSERT_TRUE(MissionOutcome::Last().isWin);
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
  HomeSceneController& scene = *HomeSceneController::Instance();
  const Work windows = scene.StartTask(Mission::ShowResultWindows(*scene.ScreenRect, CharaId(1)));
  // The condition also acts: it closes each reward in the way, since the disaster appears only
  // after them.
  RunningHome::StepUntil([&] {
    if (const auto* reward = world.Find<RewardNotice>())  // of the league's first rank
      reward->object.Find("Frame/Close")->Get<Z8Button>()->OnClick.Raise();
    return world.Find<Ikusei::DisasterAppearView>();
  });
  RunningHome::Pass(3);
  EXPECT_EQ(AudioManager::Instance()->CurrentBgmName(), "mission_bgm");
  world.Find<Ikusei::DisasterAppearView>()->onClickPostpone.Raise();
  RunningHome::Pass(2);
  EXPECT_EQ(AudioManager::Instance()->CurrentBgmName(), "result_bgm");
}

}  // namespace
