// The mana-stone shop. No money changes hands: "game/standInPurchase" takes the place of the platform's store.
#pragma once

#include "server/base/call.h"

namespace Server {

void SetPurchaseBirthdate(Call& call, const std::string& date);  // "1990-4-7"; the first stays. Replies "credit"

// The fewest seconds for each TP of automatic training that a running pass grants.
std::optional<int> PassSecondsPerTp(const Call& call);

}  // namespace Server
