/*
 * Lists the countries, places and weathers that an environment group can draw. The group's rows
 * name countries directly, but places and weathers only through lottery groups, which are looked
 * up in a second step.
 */
#include "data/forging/limited_lottery.h"

#include <set>

#include "data/data_manager.h"

namespace Manager {

ForgingLimitedEnvironmentLotteryManager ForgingLimitedEnvironmentLotteryGroupTable::GetEnvironmentLotterys(
    int environmentGroupId) const {
  const DataManager& store = Store();
  // Sets drop duplicates: if rows name place groups 3, 3 and 5, group 3 is looked up once.
  std::set<int> countries, placeGroups, weatherGroups, places, weathers;
  for (const ForgingCountryLottery& row : GetLotteryInfo(environmentGroupId)) {
    countries.insert(row.CountryId);
    placeGroups.insert(row.PlaceLotteryGroupId);
    weatherGroups.insert(row.WeatherLotteryGroupId);
  }
  for (const int group : placeGroups)
    for (const int place : store.forgingLimitedPlaceLotteryGroupTable->GetLotteryPlaceIds(group)) places.insert(place);
  for (const int group : weatherGroups)
    for (const int weather : store.forgingLimitedWeatherLotteryGroupTable->GetLotteryWeatherIds(group))
      weathers.insert(weather);
  // A set iterates in ascending order, so the resulting lists are sorted by id.
  const auto list = [](const std::set<int>& ids) { return std::vector(ids.begin(), ids.end()); };
  return {list(countries), list(places), list(weathers)};
}

}  // namespace Manager
