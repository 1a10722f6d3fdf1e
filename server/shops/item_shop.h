// The item shop, which sells sets of rewards for items.
#pragma once

#include "server/base/call.h"

namespace Server {

Json ItemShopReply(const Call& call);  // all sets on offer: the list "item_shop"

}  // namespace Server
