// Requests that no walk makes, since only developers send them or they take long play: the server grants them, and the
// store can read its replies.
#include "engine/draw/renderer.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"
#include "net/cheat_api.h"
#include "net/event_api.h"
#include "net/magical_house_api.h"
#include "server/april/season.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "tests/home/running_home.h"
#include "tests/util/player_test.h"

namespace {

using namespace Manager;

class RareRequestsTest : public PlayerTest, protected RunningHome {
 protected:
  // These tests look only at the outcome of requests, so the frames that StepUntil() runs need no
  // painting.
  RareRequestsTest() { world.renderer->paintsNothing = true; }
  void ExpectSuccess(const std::vector<ApiRecord>& requests) {
    for (const ApiRecord& request : requests) {
      // Empty means still waiting, so a failure can't be mistaken for a reply that hasn't come.
      // Each request is waited for before the next is posted, and the failure message names the
      // one that was refused.
      std::optional<bool> outcome;
      ApiManager::Instance()->Post(request, Unowned{[&] { outcome = true; }}, Unowned{[&] { outcome = false; }});
      StepUntil([&] { return outcome.has_value(); });
      EXPECT_TRUE(*outcome) << request->ApiName();
    }
  }
  void Arrange(const std::function<void(Server::Call&)>& rule) { servers.Game().Arrange(uid, rule); }
};

TEST_F(RareRequestsTest, AreGranted) {
  Open();
  // Sets this player's season to 2023, the year that the last request of the list names, and only
  // then answers game/title, so that the answer is made with the year already in the state.
  Arrange([](Server::Call& call) {
    call.State<Server::AprilSeason>().year = 2023;
    Server::FindEndpoint("game/title")->Answer(call);
  });
  ExpectSuccess({CheatItem(), MaximizeCardAndCharSlotApi(), OpenAffectionScenarioAPI(), CheatCharaSubEpiAll(),
                 ChangeCharHungryAPI(), AddCookwareExp(1, 10), Z8::API::debug_FinishForgingTrialAPI(),
                 DebugAddScenarioFavoritesAPI(3), DebugResetScenarioFavoritesAPI(), CheatResetItemMark(),
                 MaximizeUnderstandingResetAPI(), ChangeUnderstandingCountAPI(CharaId(7), 3),
                 AF2023ResultAPI(CharaId(3), 1, 60'000)});
}

}  // namespace
