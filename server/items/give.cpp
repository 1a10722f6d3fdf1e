// What a walk's `give` asks for.
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

static const Endpoint give("walk/give", By::Walk, [](Call& call) { call.Grant(FromJson<RewardInfo>(call.body)); });

}  // namespace Server
