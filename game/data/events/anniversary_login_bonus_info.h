// AnniversaryLoginBonusInfo: the presents for logging in around an anniversary of the game.
#pragma once

#include "core/date_time.h"
#include "data/items/rewards.h"

namespace Manager {

class AnniversaryLoginBonusInfo {
 public:
  static constexpr int LoginFinalDay = 6;

  AnniversaryLoginBonusInfo() = default;
  // isFifth: `bonus` describes the fifth anniversary, and doesn't name the year.
  AnniversaryLoginBonusInfo(const Json& bonus, bool isFifth);
  static std::shared_ptr<AnniversaryLoginBonusInfo> CreateInfo(const Json& reply);  // null: there is no anniversary
  static std::shared_ptr<AnniversaryLoginBonusInfo> CreateDebugInfo(int year, int loginDay, DateTime startTime,
                                                                    DateTime endTime);

  DateTime start_time, end_time;
  int year = 0;                              // the number of the anniversary
  int login_day = 0;                         // the day of the anniversary's period, from 1
  std::vector<RewardGroup> rewardGroupList;  // today's presents, each a group of its own

  bool IsFinalDay() const { return login_day == LoginFinalDay; }
  bool IsAnniversaryLogbo() const;              // whether the presents are still to be shown
  void SetHasBonus() { already_start = true; }  // call it when the show of the presents begins

 private:
  bool already_start = false;
};

}  // namespace Manager
