// MissionKyaraViewWindow: opens a list of awakened characters for a host that has no model. These lists send at most
// ten away at once, and their strengthening passes over characters that have only disaster skills or limits left.
#pragma once

#include "cards/awakened/editor/formation.h"
#include "engine/callback.h"

class Object;

namespace party::MissionKyaraViewWindow {

// The callback runs when the player has left the list.
void InitIchiran(Object& parent, Callback<> callback);
void InitWakare(Object& parent, int show_row_id, Callback<> callback);  // with a row it goes straight on to that one
void InitKyoka(Object& parent, Callback<> callback);

// Fills one position of a party that the host keeps and saves; a leader is the middle of the three. The other members
// come with their positions. The callback gets the three rows, and the members that were taken from other positions.
using Trio = std::array<int, Awakened::slotsPerPosition>;
using Member = std::pair<int, Manager::MissionCharaPosition>;
void IkkatsuViewOpen(Object& parent, Callback<Trio, std::vector<int>> callback, Trio actual_3_kyara,
                     const std::vector<Member>& others, Manager::MissionCharaPosition pos, int select_pos_index);

}  // namespace party::MissionKyaraViewWindow
