// LocalNotificationManager: schedules local notifications: stamina is full, an exploration or a training has ended.
// Call these functions when the announced times have changed, or the player's choice of notifications.
#pragma once

enum class LocalNotificationType : int32_t {
  TP = 1,
  MP,
  EXPLORE_SLOT_1,
  EXPLORE_SLOT_2,
  EXPLORE_SLOT_3,
  TRAINING_AUTO
};

namespace LocalNotificationManager {

void SetTPMPNotification();
void SetExploreNotification();
void SetTrainingAutoNotification();

void CancelTPMPNotification();
void CancelTrainingAutoNotification();
void CancelScheduledNotifications();  // cancels all planned notifications

}  // namespace LocalNotificationManager
