// Which of the seven April games (2020's to 2026's) is on. Each has a day of the week, from Monday to Sunday. On 1
// April clients open the day's game before Home.
//
//   const Endpoint result("game/aF2020Result", By::Player, [](Call& call) {
//     RequireAprilGame(call, 2020);
//     const CharaId chara = CastMember(call);
//
// The environment variable APRIL_YEAR (./play --april YEAR) and a player's state choose another one.
#pragma once

#include "server/base/call.h"

namespace Server {

struct AprilSeason {
  static constexpr auto savedAs = "april";
  int offered = 0;  // the year in the last reply to "game/title"; results of its game are accepted

  // ---- set by walks
  int year = 0;    // 0: by the day of the week
  int status = 0;  // 0: by the date, 1: it is 1 April, 2: another day, -1: no game is on
  DateTime end;
  MemberList<&AprilSeason::offered, &AprilSeason::year, &AprilSeason::status, &AprilSeason::end> members;
};

void RequireAprilGame(const Call& call, int year);
void OfferAtHome(Call& call, int year);  // replies a banner, if that year's game is on
CharaId CastMember(const Call& call);    // the body's "char_id"
// The number `name` of the body. Refuses the call if it is below min or above max.
int InRange(const Call& call, std::string_view name, int min, int max);

}  // namespace Server
