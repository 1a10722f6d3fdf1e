/*
 * Builds the request for the player's state and spreads the reply over the store. The HomeSteps
 * objects of the feature files put their actions into one registry at start-up, and HomeApi runs
 * these on each reply. PresentApi makes the same call but touches only the present box.
 */
#include "net/home_api.h"

#include "core/json.h"
#include "core/registry.h"
#include "data/home/present_info.h"
#include "data/player/tutorial_util.h"
#include "net/home/steps.h"

namespace Manager {

using TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

static Registry<HomeStep, HomeSteps::Action> homeSteps("home step");

HomeSteps::HomeSteps(std::initializer_list<std::pair<HomeStep, Action>> steps) {
  for (const auto& [step, action] : steps) homeSteps.Add(step, action);
}

std::string HomeApi::GetDataToSend() {
  const bool isEnd = TutorialUtil::TutorialEnd(), needsTraining = NeedKobetsuTutorial(KobetsuType::Ikusei);
  // With the forced tutorial done and Ikusei still needed, finish_forced_tutorial_flag is true,
  // while finish_all_tutorial_flag and finish_individual_ikusei_tutorial_flag are false.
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

void HomeApi::SetResponse(const Json& api_data) {
  // This only refers to the reply, so an action must not keep it beyond its own run.
  const HomeReply home{Store(), api_data, api_data["user"]};
  // If an action throws, what earlier steps stored stays and the later steps don't run.
  for (const auto& [step, action] : homeSteps) action(home);
}

std::string PresentApi::GetDataToSend() {
  const bool isEnd = TutorialUtil::TutorialEnd();
  return Json::Object({{"finish_forced_tutorial_flag", isEnd},
                       {"finish_all_tutorial_flag", isEnd && !NeedKobetsuTutorial(KobetsuType::PreMission)}})
      .Write();
}

void PresentApi::SetResponse(const Json& api_data) {
  HomeData::PresentInfo& box = *Store().present_info;
  box.ClearInfo();
  box.UpdatePresent(api_data["user"]["present_box"], nullptr);
}

}  // namespace Manager
