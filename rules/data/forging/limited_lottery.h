// The choices from which the environment of a limited stage (a stage of a timed campaign) is drawn. The server draws;
// the client shows the choices.
#pragma once

#include "data/forging/stage.h"

class Random;
class Sheet;

namespace Manager {

class ForgingParamGroupTable;

// The distinct countries, places and weathers that a group of environments may bring, in ascending order.
struct ForgingLimitedEnvironmentLotteryManager {
  std::vector<int> CountryLotteryIds, PlaceLotteryIds, WeatherLotteryIds;
};

// Weighted choices in groups, of which one is drawn.
template <class Row>
class LotteryRows {
 public:
  // The choices of a group whose weight isn't 0, in the order of the sheet.
  std::vector<Row> GetLotteryInfo(int group) const {
    std::vector<Row> rows;
    for (const Row& row : list)
      if (row.group == group && row.weight > 0) rows.push_back(row);
    return rows;
  }

 protected:
  std::vector<Row> list;
};

struct ForgingLotteryInfo {
  int group = 0, id = 0;
  int weight = 0;
};

class ForgingLimitedPlaceLotteryGroupTable : public LotteryRows<ForgingLotteryInfo> {
 public:
  ForgingLimitedPlaceLotteryGroupTable() = default;
  explicit ForgingLimitedPlaceLotteryGroupTable(const Sheet& sheet);
  std::vector<int> GetLotteryPlaceIds(int placeLotteryGroupId) const;  // logs an error if there are none
};

class ForgingLimitedWeatherLotteryGroupTable : public LotteryRows<ForgingLotteryInfo> {
 public:
  ForgingLimitedWeatherLotteryGroupTable() = default;
  explicit ForgingLimitedWeatherLotteryGroupTable(const Sheet& sheet);
  std::vector<int> GetLotteryWeatherIds(int weatherLotteryGroupId) const;
};

class ForgingLimitedParamLotteryGroupTable : public LotteryRows<ForgingLotteryInfo> {
 public:
  ForgingLimitedParamLotteryGroupTable() = default;
  explicit ForgingLimitedParamLotteryGroupTable(const Sheet& sheet);
  std::vector<int> GetPossibleParamGroupIds(int paramLotteryGroupId) const;  // may contain duplicates
};

struct ForgingCountryLottery {  // the places and weathers depend on the country
  int group = 0;
  int CountryId = 0, PlaceLotteryGroupId = 0, WeatherLotteryGroupId = 0;
  int weight = 0;
};

class ForgingLimitedEnvironmentLotteryGroupTable : public LotteryRows<ForgingCountryLottery> {
 public:
  ForgingLimitedEnvironmentLotteryGroupTable() = default;
  explicit ForgingLimitedEnvironmentLotteryGroupTable(const Sheet& sheet);
  // Defined in game/, which looks into other tables.
  ForgingLimitedEnvironmentLotteryManager GetEnvironmentLotterys(int environmentGroupId) const;
};

}  // namespace Manager
