#include "core/json.h"
#include "data/data_manager.h"
#include "data/mahousha_info.h"
#include "data/tutorial_util.h"
#include "net/home/steps.h"

namespace Manager::HomeSteps {

void StoreMagicalHouseTutorial(const Json&, const Json& user) {
  DataManager::Instance()->mahousha_info->UpdateTutorialStatus(user);
}

void MarkTutorialsAsSent(const Json&, const Json&) { TutorialUtil::UpdateUnsentKobetsuFlag(); }
void CheckForcedTutorial(const Json&, const Json& user) { TutorialUtil::CheckLocalForceStatus(user); }
void StoreTutorialStatuses(const Json&, const Json& user) { TutorialUtil::SetServerKobetsuTutorialStatus(user); }

}  // namespace Manager::HomeSteps
