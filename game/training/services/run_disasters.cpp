/*
 * Decides from the server's data whether a disaster concerns this turn, and reports it. The token
 * for the current part and turn drives this: an empty one means that the turn has no disaster. A
 * disaster that already waits blocks both a new one and the setting for skipping.
 */
#include "training/services/run_disasters.h"

#include "data/events/event_info.h"
#include "data/mission/mission_select_info.h"
#include "data/training/user_training_data.h"
#include "net/api_manager.h"
#include "net/disaster_api.h"
#include "training/rules/rules.h"
#include "util/debug.h"

namespace Ikusei::RunDisasters {

using Manager::ApiManager;

static std::string TokenOfThisTurn(IkuseiDataManager& data) {
  return Store().user_training_data->GetDisasterToken(data.CurrentPartID(), data.CurrentTurnNo());
}

bool IsDisasterAppearing() { return Store().mission_select_info->HaveYakusaiEventCurrentTime(); }

bool CheckDisasterAppear(IkuseiDataManager& data) { return !IsDisasterAppearing() && !TokenOfThisTurn(data).empty(); }

bool IsShowDisasterCancelSetting(IkuseiDataManager& data) {
  const auto isStopped = [&](int rank) { return data.settings.CheckDisasterStopByRank(rank); };
  // One stopped rank of the three is enough.
  if (!std::ranges::any_of(std::array{1, 2, 3}, isStopped)) return false;
  const Manager::EventInfo& events = *Store().event_info;
  const Manager::EventId id = events.GetEventId();
  if (!events.IsEvent(id) || events.IsEndEvent(id)) return false;
  return events.IsResinEvent(data.GetResinId()) && !IsDisasterAppearing();
}

void CallDisasterAPI(IkuseiDataManager& data, Callback<const Manager::HomeData::YakusaiInfo&> callback) {
  const std::string token = TokenOfThisTurn(data);
  if (token.empty()) {
    Debug::LogError("token not found");
    callback(Manager::HomeData::YakusaiInfo());
    return;
  }
  // Changed run state is written before the server hears of the disaster.
  data.SaveSafetyFile();
  const auto hit = std::make_shared<Manager::EventHitDisasterApi>(token);
  // The lambda shares ownership of the request, so that its answer can still be read when the
  // callback runs.
  ApiManager::Instance()->Post(hit, Unowned{[hit, callback] { callback(hit->GetInfo()); }});
}

void CallDisasterStopAPI(Callback<> onFinish) {
  ApiManager::Instance()->Post(Manager::MissionDisasterStopApi(), std::move(onFinish));
}

}  // namespace Ikusei::RunDisasters
