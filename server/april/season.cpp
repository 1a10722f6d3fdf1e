/*
 * Settles at the title which April game a player gets, and holds later calls to that choice. The
 * Title hook takes status and year from the player's state, or from the clock where these are 0,
 * and stores the year in `offered`. RequireAprilGame and OfferAtHome compare with that stored
 * year, so a game begun before the day changes can still report its result. Until the hook has
 * run, `offered` is 0 and matches no game.
 */
#include "server/april/season.h"

#include <cstdlib>

#include "data/april/years.h"
#include "data/characters/character_info_table.h"
#include "data/home/news_types.h"
#include "server/endpoint.h"

namespace Server {

namespace {

enum Status { None = -1, TheDay = 1, DaysAfter = 2 };

int YearOn(DateTime now) {
  // Text that isn't a number gives 0, which the hook treats as no game.
  if (const char* chosen = std::getenv("APRIL_YEAR")) return std::atoi(chosen);
  // Adding 6 instead of taking 1 away keeps Sunday, day 0, from becoming -1: it gives 6, and
  // Monday gives 0.
  const int sinceMonday = (DayOf(now).DayOfWeek() + 6) % 7;
  return AfUtil::firstYear + sinceMonday;
}

int StatusOn(DateTime now) { return DayOf(now).Month() == 4 && DayOf(now).Day() == 1 ? TheDay : DaysAfter; }

// DateTime::Min means that no end is set. The moment of the end itself already counts as over.
bool IsOver(const AprilSeason& season, DateTime now) { return season.end != DateTime::Min && season.end <= now; }

const Hook title(When::Title, [](Call& call) {
  AprilSeason& season = call.State<AprilSeason>();
  const int status = season.status ? season.status : StatusOn(call.now);
  const bool isOn = status != None && !IsOver(season, call.now);
  // Also overwrites the last offer with 0 when nothing is on, so that its results are no longer
  // accepted.
  season.offered = !isOn ? 0 : season.year ? season.year : YearOn(call.now);
  if (!season.offered) return;
  call.Reply("af_params/status", status);
  call.Reply("af_params/year", season.offered);
  if (season.end != DateTime::Min) call.Reply("af_params/af_game_end_time", ToJson(season.end));
});

}  // namespace

void RequireAprilGame(const Call& call, int year) {
  const AprilSeason& season = call.State<AprilSeason>();
  // The end is tested again, as it may have passed since the title.
  Require(season.offered == year && !IsOver(season, call.now), "this April game isn't on", AprilGameIsOver);
}

void OfferAtHome(Call& call, int year) {
  if (call.State<AprilSeason>().offered != year) return;
  call.ReplyAdd("home_banners", Json::Object({{"id", year},
                                              {"no", year},
                                              {"link_type", HomeBannerLink::AFMiniGame},
                                              {"link_id", "1"},
                                              {"banner_name", fmt::format("home_banner_april_{}", year)}}));
}

CharaId CastMember(const Call& call) { return CharaId(InRange(call, "char_id", 1, mainCharaCount)); }

int InRange(const Call& call, std::string_view name, int min, int max) {
  const int value = call.Body<int>(name);
  Require(value >= min && value <= max, fmt::format("{} is {}", name, value), WrongInput);
  return value;
}

}  // namespace Server
