#include "core/json.h"
#include "data/data_manager.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"
#include "net/home/steps.h"
#include "util/settings.h"

namespace Manager::HomeSteps {

void StoreMissionParties(const Json&, const Json& user) {
  DataManager::Instance()->my_mini_parties = MyMiniParties(user);
}
void StoreDisasterParties(const Json&, const Json& user) {
  DataManager::Instance()->disaster_parties = DisasterParty(user);
}
void StoreMissionCharacters(const Json&, const Json& user) { DataManager::Instance()->my_mini = MyMini(user); }
void StoreMissionAlbum(const Json&, const Json& user) {
  DataManager::Instance()->mini_zukan_info = MiniZukanData(user);
}

// The home screen tells once that the challenges of the training ground are open.
void NoticeChallenge(const Json&, const Json& user) {
  constexpr int isOpen = 70;
  const bool isKnown = Util::LoadInt(Util::PPKeys::ShowChallengeReleasePopup, 0) != 0;
  if (user.Int("forging_tutorial_status") < isOpen || isKnown) return;
  Util::SaveInt(Util::PPKeys::ShowChallengeReleasePopup, 1);
  Util::Save();
}

}  // namespace Manager::HomeSteps
