// "game/home": every feature adds its members with a hook.
#include "server/endpoint.h"

namespace Server {

namespace {

const Endpoint home("game/home", By::Player, [](Call& call) {
  RunHooks(When::BeforeHome, call);
  RunHooks(When::Home, call);
});

}  // namespace

}  // namespace Server
