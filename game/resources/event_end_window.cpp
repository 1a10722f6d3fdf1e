/*
 * Compares the server's time with an event's end and, once that has passed, shows a notice whose
 * button leads to Home.
 */
#include "resources/event_end_window.h"

#include "data/data_manager.h"
#include "data/events/event_tables.h"
#include "framework/windows/dialog.h"
#include "resources/scene_manager.h"

namespace Manager::EventEndWindow {

bool OpenCheck(EventId eventId, Callback<> onBeforeGoHome) {
  const DataManager& data = Store();
  // The exact moment of the end still counts as part of the event.
  if (data.GetAcutalServerTime() <= data.eventTable->GetEventEnd(eventId)) return false;
  Show(std::move(onBeforeGoHome));
  return true;
}

void Show(Callback<> onBeforeGoHome) {
  const auto goHome = [onBeforeGoHome = std::move(onBeforeGoHome)] {
    // Runs before the change of scene is requested.
    if (onBeforeGoHome) onBeforeGoHome();
    SceneManager::Instance()->LoadScene("Home");
  };
  Dialog("確認", "イベントは終了しました\nホームへ戻ります").Button("OK", Dialog::pink, Unowned{goHome}).Show();
}

}  // namespace Manager::EventEndWindow
