/*
 * Keeps how far a player has come in each tutorial, in one shared Tutorials state. The Prepare
 * hook sets the statuses to their finished values, so a prepared player isn't led through them.
 * Later changes come from the client, either as flags in the home request or through the endpoints
 * below, and the home hook replies the result.
 */
#include "server/boot/profile.h"
#include "server/endpoint.h"

namespace Server {

template const SavedState savedState<Tutorials>;

namespace {

const Hook prepare(
    When::Prepare,
    [](Call& call) {
      Tutorials& tutorials = call.State<Tutorials>();
      tutorials.forced = tutorials.training = tutorials.mission = tutorials.forging = Tutorials::finished;
      // These two end at houseFinished, not at finished as the four above, so the constants can't
      // be swapped.
      tutorials.house = tutorials.indoorTraining = Tutorials::houseFinished;
      tutorials.cooking = Tutorials::cookingFinished;
    },
    Hook::First);

const Hook takeReport(
    When::BeforeHome,
    [](Call& call) {
      Tutorials& tutorials = call.State<Tutorials>();
      // A missing flag reads as false and changes nothing, so a report can finish a tutorial but
      // not reopen it.
      if (call.body.Bool("finish_forced_tutorial_flag", false)) tutorials.forced = Tutorials::finished;
      if (call.body.Bool("finish_individual_ikusei_tutorial_flag", false)) tutorials.training = Tutorials::finished;
      // Merging keeps the ids reported earlier, and a repeated id has no effect.
      if (call.body.Has("finished_individual_tutorials"))
        tutorials.individual.merge(call.Body<std::set<int>>("finished_individual_tutorials"));
    },
    Hook::First);

// Never "tutorial_status": in "user" the client would read that as the house's.
const Hook home(When::Home, [](Call& call) {
  const Tutorials& tutorials = call.State<Tutorials>();
  call.Reply("user/force_tutorial_status", tutorials.forced);
  call.Reply("user/ikusei_tutorial_status", tutorials.training);
  call.Reply("user/mission_tutorial_status", tutorials.mission);
  call.Reply("user/forging_tutorial_status", tutorials.forging);
  call.Reply("user/mahosha_tutorial_status", tutorials.house);
  call.Reply("maho_sha_open_flag", true);
});

void RaiseForging(Call& call) {
  // The range check comes first because the number is the client's own.
  const int status = call.body.Int("forging_tutorial_status");
  Require(status >= 0 && status <= Tutorials::finished, "no such tutorial status", WrongInput);
  Tutorials::Raise(call.State<Tutorials>().forging, status);
}
const Endpoint forging("game/updateForgingTutorialStatus", By::Player, RaiseForging);
const Endpoint finishForging("debug/finishForgingTutorial", By::Player, RaiseForging);

// The client reports the step that it has played and gets the next.
const Endpoint step("game/updateTutorialStatus", By::Player, [](Call& call) {
  constexpr int indoorTutorial = 82, stride = 10;
  const int played = call.body.Int("current_tutorial_status");
  Require(played >= 0 && played <= Tutorials::houseFinished, "no such tutorial status", WrongInput);
  Require(call.body.Int("tutorial_id") == indoorTutorial, "no such tutorial", WrongInput);
  int& status = call.State<Tutorials>().indoorTraining;
  // Having played step 20 leads to 30; near the end the sum is cut to houseFinished. The reply
  // reads the stored status through the reference, so it shows what Raise left there.
  Tutorials::Raise(status, std::min(played + stride, Tutorials::houseFinished));
  call.Reply("tutorial_status", status);
});

}  // namespace

}  // namespace Server
