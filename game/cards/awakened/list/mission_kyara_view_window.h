// MissionKyaraViewWindow: opens a list of awakened characters for a host that has no model. These lists send at most
// ten away at once, and their strengthening passes over characters that have only disaster skills or limits left.
#pragma once

#include "engine/callback.h"

class Object;

namespace party::MissionKyaraViewWindow {

// The callback runs when the player has left the list.
void InitIchiran(Object& parent, Callback<> callback);
void InitWakare(Object& parent, int show_row_id, Callback<> callback);  // with a row it goes straight on to that one
void InitKyoka(Object& parent, Callback<> callback);

}  // namespace party::MissionKyaraViewWindow
