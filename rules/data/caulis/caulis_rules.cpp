/*
 * Decides whether an ordeal room is open and at which key rates, how strong a character is there,
 * and how contact points and satiety change with time. These functions keep no state: the caller
 * passes in the clears, the tables and the present time. Recover alters the beast's data in place
 * through Advance, so it has to run before those values are read.
 */
#include "data/caulis/caulis_rules.h"

#include <numeric>

#include "data/caulis/event_tables.h"
#include "data/mission/character_info_base.h"

namespace Manager {

RoomLock LockOf(const CaulisDungeonData::Info& room, int clearsToday, int clearsOfKeyRoom) {
  RoomLock lock{.isByKey = room.key_dungeon != 0 && clearsOfKeyRoom < room.key_clear_count};
  if (room.clear_count_limit_per_day < 1) return lock;
  // With a limit of 3, 2 clears leave 1 and the room stays open; 3 leave 0 and lock it. Clears
  // beyond the limit make this negative.
  lock.remaining = room.clear_count_limit_per_day - clearsToday;
  lock.isByDay = lock.remaining < 1;
  return lock;
}

std::vector<CaulisDungeonKeyRateTable::Info> OpenKeyRates(const CaulisDungeonData::Info& room,
                                                          const CaulisDungeonKeyRateTable& rates, DateTime timedOpening,
                                                          DateTime now) {
  auto open = rates.GetInfo(room.key_rate_ids);
  // The rates arrive sorted by key_rate, and erasing keeps that order. A timed rate counts as open
  // from the very moment of timedOpening.
  std::erase_if(open, [&](const auto& rate) { return rate.timed_open_flag && now < timedOpening; });
  return open;
}

int CaulisPowerOf(const CharacterInfoBase& chara, const CaulisGlobalTable& constants) {
  // The divisor is at least 1, so a coefficient of 0 can't cause a division by zero. The integer
  // division drops the fraction: a score of 250 with a coefficient of 100 adds 2.
  const int coefficient = std::max(1, constants.GetKakuseiCharaPowerCoefficient());
  return constants.GetKakuseiCharaBasePower() + chara.score / coefficient;
}

int CaulisHpOf(const CharacterInfoBase& chara) {
  return std::accumulate(chara.commu_bonus.begin(), chara.commu_bonus.end(), 0);
}

// Adds `change` to the value for each interval that has passed, until the value reaches `end`. next: the time of the
// next change; none at the end.
static void Advance(int& value, std::optional<DateTime>& next, DateTime now, int minutes, int change, int end) {
  // With an interval of 0, `next` would never move on, and the value would run to its end in one
  // call.
  const TimeSpan interval = TimeSpan::FromMinutes(std::max(1, minutes));
  const auto isAtEnd = [&] { return change > 0 ? value >= end : value <= end; };
  if (!next) next = now + interval;
  // Stepping from the old `next` rather than from `now` keeps the part of an interval that has
  // already passed. With 10 minutes, `next` at 12:00 and `now` at 12:25, the value changes three
  // times and `next` becomes 12:30.
  for (; !isAtEnd() && *next <= now; *next = *next + interval) value += change;
  // Without a time, the first call that finds the value away from its end starts a whole new
  // interval, so time spent at the end doesn't count.
  if (isAtEnd()) next.reset();
}

void Recover(CaulisEvent::BeastInteractionData& beast, DateTime now, const CaulisGlobalTable& constants) {
  Advance(beast.interaction_point, beast.interaction_point_next_recover_time, now,
          constants.GetRecoveryContactPointIntervalMinutes(), 1, constants.GetNaturalRecoveryMax());
  Advance(beast.satiety_degree, beast.common_command_next_recover_time, now,
          constants.GetRecoverySatietyIntervalMinutes(), -1, 0);
}

}  // namespace Manager
