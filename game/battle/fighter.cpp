#include "battle/fighter.h"

namespace Mission {

BuffType JudgePriorityBuff(BuffType one, BuffType other) {
  constexpr int priorities[] = {1, 2, 3, 5, 6, 4};  // in the order of the enumeration
  return priorities[size_t(one)] > priorities[size_t(other)] ? one : other;
}

int MissionCharacterInfo::GetAcitonNum(BattleActionType type) const {
  return int(std::ranges::count(actionList, type, &Action::action));
}

}  // namespace Mission
