// Where the player chooses whom to fight.
#pragma once

#include "engine/callback.h"
#include "forging/formation/forging_party_info.h"

class Object;

namespace Forging {

// The store's last pick has the rivals. closed: the player goes back to the formation.
void OpenRivalList(Object& parent, const ForgingPartyInfo& info, Callback<> closed);

}  // namespace Forging
