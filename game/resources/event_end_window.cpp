#include "resources/event_end_window.h"

#include "data/data_manager.h"
#include "data/events/event_tables.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"

namespace Manager::EventEndWindow {

bool OpenCheck(EventId eventId, std::function<void()> onBeforeGoHome) {
  const DataManager& data = *DataManager::Instance();
  if (data.GetAcutalServerTime() <= data.eventTable->GetEventEnd(eventId)) return false;
  Show(std::move(onBeforeGoHome));
  return true;
}

void Show(std::function<void()> onBeforeGoHome) {
  const auto goHome = [onBeforeGoHome = std::move(onBeforeGoHome)] {
    if (onBeforeGoHome) onBeforeGoHome();
    SceneManager::Instance()->LoadScene("Home");
  };
  ErrorManager::Instance()->InstanceWindow({.func1 = goHome,
                                            .Button1Text = "OK",
                                            .Button1Color = WinButtonColor::pink,
                                            .wintext = "イベントは終了しました\nホームへ戻ります",
                                            .titleText = "確認"});
}

}  // namespace Manager::EventEndWindow
