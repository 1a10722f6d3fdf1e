// ShownRank: the rank that the player was last shown on this device. It is saved at once, because after a crash the
// server repeats a rank-up as long as other popups of the same reply are unseen.
#pragma once

#include "net/seen_replies.h"
#include "util/storage/settings.h"

namespace Manager::ShownRank {

constexpr std::string_view setting = "shown_rank";

inline int Load() { return Util::LoadInt(setting, 0); }  // 0 if none was shown yet

inline void Save(int rank) {
  Util::SaveInt(setting, rank);
  SeenReplies::NoteNotice("user/params/last_rank");
}

}  // namespace Manager::ShownRank
