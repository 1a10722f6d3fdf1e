/*
 * Reads and resets the state that DataManager holds for the 2025 game; a null pointer means there
 * is none.
 */
#include "minigames/af_util.h"

#include "data/data_manager.h"
#include "minigames/af2025/data.h"

namespace AfUtil {

static std::shared_ptr<AF2025::Data> Af2025() { return Manager::DataManager::Instance()->AF2025Data; }

bool HasAF2025Data() { return Af2025() != nullptr; }

void ResetTopOpenFlag() {
  if (const auto data = Af2025()) data->Info.IsOpenTop = false;
}

}  // namespace AfUtil
