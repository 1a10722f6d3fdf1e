// The disasters that a run meets during an event. The server has sent their turns at the start; at such a turn the run
// reports the hit, and gets the disaster.
#pragma once

#include "engine/callback.h"

namespace Manager::HomeData {
struct YakusaiInfo;
}

namespace Ikusei {

class IkuseiDataManager;

namespace RunDisasters {

bool IsDisasterAppearing();                         // one stands, and waits to be fought
bool CheckDisasterAppear(IkuseiDataManager& data);  // none does, and this turn has one
// The player has chosen to stop some disasters, and this spot may bring one.
bool IsShowDisasterCancelSetting(IkuseiDataManager& data);

// In a turn without a disaster the callback gets an empty one at once. After a failed request it isn't called.
void CallDisasterAPI(IkuseiDataManager& data, Callback<const Manager::HomeData::YakusaiInfo&> callback);
void CallDisasterStopAPI(Callback<> onFinish);

}  // namespace RunDisasters

}  // namespace Ikusei
