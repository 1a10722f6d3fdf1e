/*
 * Reads the league result and the room details of a run, and keeps the map of the current run both
 * in memory and on the device. SetMapIds is the single path for both copies, so they change
 * together.
 */
#include "data/caulis/dungeon_run.h"

#include "core/text.h"
#include "data/reply.h"
#include "util/debug.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"

namespace Manager {

void CaulisDungeonInfo::SetMapIds(std::vector<int> mapIds) {
  map_ids = std::move(mapIds);
  Util::SaveList(Util::PPKeys::CaulisDungeonPlayingMapIds, map_ids);
}

// Saves the list {-1} as well, so the device doesn't keep the map of a finished run.
void CaulisDungeonInfo::ResetMapIds() { SetMapIds({-1}); }

static float RateIn(const Json& data) {
  constexpr std::string_view rate = "campaign_bonus_rate";
  // The rate arrives as text or not at all. "1.5" gives 1.5; an absent or unreadable rate gives 1,
  // for which IsCampaignBonus is false.
  const auto value = data.Has(rate) ? Strings::ToFloat(data[rate].ToText()) : std::nullopt;
  return value.value_or(CaulisDungeonInfo::SageLeague::NoCampaignBonus);
}

CaulisDungeonInfo::SageLeague::SageLeague(const Json& data)
    : BeforeLeagueRank(data.Int("before_league_rank")),
      CurrentLeagueRank(data.Int("current_league_rank")),
      BeforeLeaguePoint(data.Int("before_league_point")),
      CurrentLeaguePoint(data.Int("current_league_point")),
      next_class_league_score(data.Int("next_league_point")),
      base_point(data.Int("base_point")),
      CampaignBonusRate(RateIn(data)),
      first_reward_group_ids(Reply::ToList(data["first_reward_group_ids"])) {}

int CaulisDungeonInfo::SageLeague::GetDeltaScore() const {
  // After a rise in rank the plain difference is too low by the points of the class left behind.
  // With 80 points before, 10 now and next_class_league_score 100, the gain is 10 - 80 + 100 = 30.
  return CurrentLeaguePoint - BeforeLeaguePoint + (IsClassUp() ? next_class_league_score : 0);
}

CaulisDungeonProcessData::FloorData::FloorData(const std::vector<std::optional<RoomDetail>>& details) {
  // Empty details are logged and skipped. If two share a phase_id, the later one replaces the
  // earlier.
  for (const auto& detail : details)
    detail ? void(RoomDetails[detail->phase_id] = *detail) : Debug::LogError("中身がない");
}

}  // namespace Manager
