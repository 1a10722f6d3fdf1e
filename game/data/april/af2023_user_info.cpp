/*
 * Stores the best times by stage: SetRecord sets all three, SetNewRecordFlag only the one of the
 * given stage.
 */
#include "data/april/af2023_user_info.h"

namespace Manager {

using Aprilfool2023::Stage;

void Af2023UserInfo::SetRecord(int level1, int level2, int level3) {
  BestRecordLevel1 = level1;
  BestRecordLevel2 = level2;
  BestRecordLevel3 = level3;
}

// NewRecordFlag stays as it is here; the overload with a bool sets it.
void Af2023UserInfo::SetNewRecordFlag(Stage stage, int clearTime) {
  if (stage == Stage::Easy) BestRecordLevel1 = clearTime;
  if (stage == Stage::Normal) BestRecordLevel2 = clearTime;
  if (stage == Stage::Hard) BestRecordLevel3 = clearTime;
}

}  // namespace Manager
