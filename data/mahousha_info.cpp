/*
 * Takes the tutorial's status from a reply, with the present one as the default.
 */
#include "data/mahousha_info.h"

#include "core/json.h"

namespace Manager {

void MahoushaInfo::UpdateIndoorTrainingTutorialStatus(const Json& reply) {
  const int status = reply.Int("tutorial_status", int(indoor_training_tutorial_status));
  indoor_training_tutorial_status = IndoorTrainingTutorialStatus(status);
}

}  // namespace Manager
