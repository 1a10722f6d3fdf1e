// The disasters that a run meets during an event. The server has sent the turns in which they appear at the start; in
// such a turn the client reports it, and gets the disaster.
#pragma once

#include "engine/callback.h"

namespace Manager::HomeData {
struct YakusaiInfo;
}

namespace Ikusei {

class IkuseiDataManager;

namespace RunDisasters {

bool IsDisasterAppearing();                         // a disaster has appeared and waits to be fought
bool CheckDisasterAppear(IkuseiDataManager& data);  // no disaster is waiting, and one appears in this turn
// Whether the player skips some disasters, and this spot may have one.
bool IsShowDisasterCancelSetting(IkuseiDataManager& data);

// In a turn without a disaster, the callback gets an empty one at once. If the request fails, the callback doesn't run.
void CallDisasterAPI(IkuseiDataManager& data, Callback<const Manager::HomeData::YakusaiInfo&> callback);
void CallDisasterStopAPI(Callback<> onFinish);  // gives up the disaster that waits to be fought

}  // namespace RunDisasters

}  // namespace Ikusei
