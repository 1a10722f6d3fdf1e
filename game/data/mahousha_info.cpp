/*
 * Reads the player's progress in the two tutorials of the magical house and updates it from later
 * replies.
 */
#include "data/mahousha_info.h"

#include "core/json.h"
#include "data/data_manager.h"

namespace Manager {

MahoushaInfo::MahoushaInfo(const Json& reply)
    : item_next_reset_time(DataManager::GetDateTimeFromJsonData(reply, "item_next_reset_time", DateTime::Min)),
      tutorial_status(MagicalHouseTutorial(reply.Int("tutorial_status", -1))),
      indoor_training_tutorial_status(IndoorTrainingTutorialStatus(reply.Int("practice_ground_tutorial_status", -1))) {}

void MahoushaInfo::UpdateTutorialStatus(const Json& reply) {
  const int status = reply.Int("mahosha_tutorial_status", int(tutorial_status));
  // If both keys are present, tutorial_status wins; with neither, the present status stays.
  tutorial_status = MagicalHouseTutorial(reply.Int("tutorial_status", status));
}

void MahoushaInfo::UpdateIndoorTrainingTutorialStatus(const Json& reply) {
  // The key tutorial_status means the indoor training here, so each reply must go to the matching
  // method.
  const int status = reply.Int("tutorial_status", int(indoor_training_tutorial_status));
  indoor_training_tutorial_status = IndoorTrainingTutorialStatus(status);
}

}  // namespace Manager
