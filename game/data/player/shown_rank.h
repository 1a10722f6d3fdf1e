// The rank that the player was last shown on this device. It is kept even if the game is killed: the server repeats all
// that came with popups of which some are still unseen.
#pragma once

#include "net/seen_replies.h"
#include "util/storage/settings.h"

namespace Manager::ShownRank {

constexpr std::string_view setting = "shown_rank";

inline int Load() { return Util::LoadInt(setting, 0); }  // 0: not yet

inline void Save(int rank) {
  Util::SaveInt(setting, rank);
  SeenReplies::NoteNotice("user/params/last_rank");
}

}  // namespace Manager::ShownRank
