// The player's best times in the April game of 2023.
#pragma once

#include "data/april/af2023_tables.h"

namespace Manager {

struct Af2023UserInfo {
  void SetRecord(int level1, int level2, int level3);
  void SetNewRecordFlag(Aprilfool2023::Stage stage, int clearTime);  // stores the time, better or not
  void SetNewRecordFlag(bool isNew) { NewRecordFlag = isNew; }

  bool NewRecordFlag = false;  // whether the server counted the last play as a record
  int BestRecordLevel1 = 0, BestRecordLevel2 = 0, BestRecordLevel3 = 0;
};

}  // namespace Manager
