// "game/home": every feature adds its members with a hook.
#include "server/endpoint.h"
#include "server/home/notices.h"

namespace Server {

namespace {

const Endpoint home("game/home", By::Player, [](Call& call) {
  RunHooks(When::BeforeHome, call);
  RunHooks(When::Home, call);
  PutNotices(call);  // already here: a hook of Summary completes one (boot/maker_id.cpp)
});

}  // namespace

}  // namespace Server
