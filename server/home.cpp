// The home reply and what changes small parts of it.
#include "server/endpoint.h"

namespace Server {

namespace {

// Hands out the player's stored home value when Home is asked for, and lets a few tutorial
// requests write single user fields through SetUser. Requests that have nothing to tell share this
// one empty object.
const Json Nothing = Json::Object();

const Endpoint home("game/home", By::Player, [](Call& call) {
  constexpr int finished = 100;
  // An absent flag counts as false, so an ordinary home request leaves the status alone.
  if (call.body.Bool("finish_forced_tutorial_flag", false)) call.player.SetUser("force_tutorial_status", finished);
  return call.player.home;
});

// Both endpoints below use this, so the debug request too stores the number it is sent, not a
// fixed one.
Json SetForgingTutorial(Call& call) {
  call.player.SetUser("forging_tutorial_status", call.body.Int("forging_tutorial_status"));
  return Nothing;
}
const Endpoint forgingTutorial("game/updateForgingTutorialStatus", By::Player, SetForgingTutorial);
const Endpoint finishForgingTutorial("debug/finishForgingTutorial", By::Player, SetForgingTutorial);

const Endpoint roomTutorial("game/updateTutorialStatus", By::Player, [](Call& call) {
  const int status = call.body.Int("current_tutorial_status");
  call.player.SetUser("tutorial_status", status);
  return Json::Object({{"tutorial_status", status}});
});

const Endpoint externalLink("game/externalLinkAccess", By::Player, [](Call&) { return Nothing; });
const Endpoint purchaseNotice("game/dedoIdPurchaseReflectDialogNotification", By::Player,
                              [](Call&) { return Nothing; });

}  // namespace

}  // namespace Server
