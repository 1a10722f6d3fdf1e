// MissionKyaraViewWindow: opens lists of awakened characters for screens that have no model of their own. At most ten
// characters can be given away at once here, and characters that have only disaster skills or limits left to strengthen
// can't be chosen.
#pragma once

#include "cards/awakened/editor/formation.h"
#include "engine/callback.h"

class Object;

namespace party::MissionKyaraViewWindow {

// The callback runs when the player has left the list.
void InitIchiran(Object& parent, Callback<> callback);
// With a row id, it goes straight on to that character.
void InitWakare(Object& parent, int show_row_id, Callback<> callback);
void InitKyoka(Object& parent, Callback<> callback);

// Fills one position of a party that the caller holds and saves. The leader alone is passed as the middle one of the
// three. `others` are the row ids and positions of the other members. select_pos_index: the place to fill within the
// position, from 0. The callback gets the three new row ids, and those of members that were taken from other positions.
using Trio = std::array<int, Awakened::slotsPerPosition>;
using Member = std::pair<int, Manager::MissionCharaPosition>;
void IkkatsuViewOpen(Object& parent, Callback<Trio, std::vector<int>> callback, Trio actual_3_kyara,
                     const std::vector<Member>& others, Manager::MissionCharaPosition pos, int select_pos_index);

}  // namespace party::MissionKyaraViewWindow
