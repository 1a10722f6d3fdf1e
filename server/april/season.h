// Which April game is on. One a day: 2020's on Mondays to 2026's on Sundays; on 1 April the day's game comes first.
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
  int offered = 0;  // the year that the last title reply named; its game may still be reported

  // Set by walks. 0: as the calendar says
  int year = 0;
  int status = 0;  // 1: it is the day itself, 2: the days after it, -1: no game is on
  DateTime end;
  MemberList<&AprilSeason::offered, &AprilSeason::year, &AprilSeason::status, &AprilSeason::end> members;
};

void RequireAprilGame(const Call& call, int year);
void OfferAtHome(Call& call, int year);                                  // a banner, if that year's game is on
CharaId CastMember(const Call& call);                                    // the body's "char_id"
int InRange(const Call& call, std::string_view name, int min, int max);  // the body's number; refuses any outside

}  // namespace Server
