#include "net/home_api.h"

#include "core/json.h"
#include "data/tutorial_util.h"
#include "net/home/steps.h"

namespace Manager {

using TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

std::string HomeApi::GetDataToSend() {
  const bool isEnd = TutorialUtil::TutorialEnd(), needsTraining = NeedKobetsuTutorial(KobetsuType::Ikusei);
  Json body = Json::Object({
      {"finish_forced_tutorial_flag", isEnd},
      {"finish_all_tutorial_flag", isEnd && !needsTraining && !NeedKobetsuTutorial(KobetsuType::PreMission)},
      {"finish_ikusei_tutorial_flag", TutorialUtil::TutorialValue() > TutorialUtil::flag_ikusei},
      {"finish_individual_ikusei_tutorial_flag", isEnd && !needsTraining},
  });
  if (TutorialUtil::HasUnsentKobetsuFlag())
    if (const auto done = TutorialUtil::GetSendIndividualTutorialFlag(); !done.empty())
      body.Set("finished_individual_tutorials", done);
  return body.Write();
}

// Later steps may need what earlier ones have stored.
void HomeApi::SetResponse(const Json& api_data) {
  using namespace HomeSteps;
  constexpr Step* inOrder[] = {
      StorePlayer,
      StoreItems,
      StoreCards,
      StoreCardParties,
      StoreMissionParties,
      StoreDisasterParties,
      StoreMissionCharacters,
      StoreMissionAlbum,
      StoreCardAlbum,
      StoreLoginBonus,
      StorePacks,
      StoreTasks,
      NoticeChallenge,
      StoreMagicalHouseTutorial,
      StoreRemovedCards,
      MarkTutorialsAsSent,
      CheckForcedTutorial,
      StoreTutorialStatuses,
      StoreSageBook,
      StoreHoldingLimits,
      StoreMagicalHouseRelease,
      StoreAnniversaryDrawRelease,
  };
  const Json& user = api_data["user"];
  for (Step* const step : inOrder) step(api_data, user);
}

}  // namespace Manager
