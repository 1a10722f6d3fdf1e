// Shared by the source files of the rules. Others include ikusei_data_manager.h.
#pragma once

#include "core/contains.h"
#include "data/data_manager.h"
#include "data/training/ikusei_util.h"
#include "data/training/random_manager.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/ikusei_debug.h"

namespace Ikusei {

using IkuseiUtil::ParamTypeList;

constexpr int allParams = 7;  // in an effect's data, stands for all parameters or interactions

using Manager::Store;

// ---- the effects of items (items.cpp)
ItemEffectType TypeOf(const ItemEffectInfo& effect);
bool IsTriggered(const ItemEffectInfo& effect, IkuSkillTriggerTime timing);
// Adds the value to `sum` if it is a factor for gains, else calls effectAction.
void ApplyItemEffect(const ItemEffectInfo& effect, const IkuseiDataManager::ItemEffectAction& effectAction,
                     std::optional<float>& sum);

inline float PlusPercent(int percent) { return float(percent) / 100 + 1; }

}  // namespace Ikusei
