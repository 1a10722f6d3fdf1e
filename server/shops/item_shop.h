// The item shop, which sells sets of rewards for items.
#pragma once

#include "server/base/call.h"

namespace Server {

Json ItemShopReply(const Call& call);  // all sets on offer: the list "item_shop"

// Refuses an order that would bring nothing for its price: a second copy of a background, title, voice or the like.
void RequireSomethingNew(const Call& call, RewardGroupId goods, int count);

}  // namespace Server
