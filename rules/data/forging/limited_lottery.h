// The choices from which a limited stage's environment is drawn. The server draws; the client shows the choices.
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

// Rows that belong to groups and may be drawn, each with its weight.
template <class Row>
class LotteryRows {
 public:
  // The choices with a weight, in the order of the sheet.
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
  std::vector<int> GetLotteryPlaceIds(int placeLotteryGroupId) const;  // logs an error without any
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
  std::vector<int> GetPossibleParamGroupIds(int paramLotteryGroupId) const;  // perhaps one several times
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
  ForgingLimitedEnvironmentLotteryManager GetEnvironmentLotterys(int environmentGroupId) const;
};

}  // namespace Manager
