/*
 * Builds the album from a server reply and keeps it up to date in memory. Both paths run through
 * AddInfo, which replaces a character's results and counts one more awakening. When a whole reply
 * is read, the server's counts and dates must come after that, because they overwrite the ones
 * AddInfo made.
 */
#include "data/mission/mini_zukan_data.h"

#include "data/master/server_now.h"
#include "data/reply.h"
#include "util/text.h"

namespace Manager {

MiniZukanData::MiniZukanData(const Json& reply) {
  const auto& scores = reply["mission_characters_highscores"].Members();
  const auto& album = reply["mission_characters_album"].Members();
  if (scores.empty()) return;
  for (const auto& [id, results] : scores) AddInfo(Reply::ToId<MissionCharaId>(id), results);
  for (const auto& [id, entry] : album)
    kakusei_count_dict[Reply::ToId<MissionCharaId>(id)] = {entry.Int("kakusei_count"),
                                                           Reply::ToDate(entry["created_time"])};
}

static MiniZukanData::BestInfo ResultIn(const Json& result) {
  MiniZukanData::BestInfo info{.param = Reply::ToList(result["params"]),
                               .score = result.Int("score"),
                               .characteristics = Reply::ToList<CharacteristicId>(result["characteristics"]),
                               .date = Util::ConvertZ8DateTimeShort(Reply::ToDate(result["updated_time"]))};
  if (!result.Has("acquired_positions")) return info;
  const auto& positions = result["acquired_positions"].Items();
  // A null or missing entry counts as not acquired, and entries past the third are ignored.
  for (size_t i = 0; i < std::min(positions.size(), info.acquired_positions.size()); ++i)
    info.acquired_positions[i] = !positions[i].IsNull() && positions[i].Bool();
  return info;
}

void MiniZukanData::AddInfo(MissionCharaId id, const Json& results) {
  Info info{.id = id};
  for (const Json& result : results.Items()) info.best3_mini.push_back(ResultIn(result));
  dict[id] = std::move(info);
  AlbumInfo& album = kakusei_count_dict[id];
  // The lookup above has just made a zero count for a new id, so the date is set at the first
  // awakening and kept afterwards.
  if (album.count++ == 0) album.first_created_time = ServerNow();
}

}  // namespace Manager
