// LocalNotificationManager: what the device tells the player while the game is closed.
#pragma once

namespace LocalNotificationManager {

void SetTPMPNotification();  // plans anew when it tells that stamina is full

}
