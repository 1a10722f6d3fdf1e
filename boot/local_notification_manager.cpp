/*
 * Answers a request to plan notifications with a logged warning alone.
 */
#include "boot/local_notification_manager.h"

#include "util/debug.h"

void LocalNotificationManager::SetTPMPNotification() { Debug::LogWarningOnce("notifications can't be planned yet"); }
