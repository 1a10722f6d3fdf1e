/*
 * Finds the reward for a characteristic's id by fetching its row from the store and handing rank
 * and type to the other overload.
 */
#include "data/mission/awakening_tables.h"

#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"

namespace Manager {

// ---- trading

RewardGroupId MissionCharacterBarterTable::GetTokuseiReward(CharacteristicId tokusei_id) const {
  const CharacteristicTable::Info& characteristic = Store().characteristic_table->GetInfo(tokusei_id);
  return GetTokuseiReward(characteristic.rank, int(characteristic.type));
}

}  // namespace Manager
