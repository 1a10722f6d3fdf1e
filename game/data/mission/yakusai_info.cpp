#include "data/mission/yakusai_info.h"

#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"

namespace Manager::HomeData {

// ---- the stage

CharacteristicId MissionStagePickInfo::GetHighScoreCharacteristic(
    std::span<const EvaluationCharacteristic> characteristics) {
  const CharacteristicTable& table = *Store().characteristic_table;
  const EvaluationCharacteristic* best = nullptr;
  for (const EvaluationCharacteristic& one : characteristics) {
    if (table.GetInfo(one.tokusei_id).type == CharacteristicType::Event) continue;
    if (!best || one.score > best->score || (one.score == best->score && one.tokusei_id < best->tokusei_id))
      best = &one;
  }
  return best ? best->tokusei_id : CharacteristicId(-1);
}

}  // namespace Manager::HomeData
