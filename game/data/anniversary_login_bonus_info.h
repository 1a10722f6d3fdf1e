// AnniversaryLoginBonusInfo: what a log-in around an anniversary of the game brings.
#pragma once

#include "core/date_time.h"

class Json;

namespace Manager {

class AnniversaryLoginBonusInfo {
 public:
  static std::shared_ptr<AnniversaryLoginBonusInfo> CreateInfo(const Json& reply);  // null: there is no anniversary

  DateTime start_time, end_time;
  int year = 0;       // which anniversary
  int login_day = 0;  // of its period

  bool IsAnniversaryLogbo() const;  // its presentation is due
  void SetHasBonus() { already_start = true; }

 private:
  bool already_start = false;
};

}  // namespace Manager
