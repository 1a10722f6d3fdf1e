// EventController: manages the screens of the event tab for most types of events. It shows one at a time. Some types
// have their own top screen instead; see event_tops.h.
#pragma once

#include "engine/task.h"
#include "util/singleton_component.h"

class CanvasGroup;

namespace Events {

enum class Screen : int32_t { none, top, rewards, boxGacha, bingo };

class EventController : public SingletonComponent<EventController> {
 public:
  Task<> Initialize();  // loads the event's pictures and shows its top screen
  void ResetScreen() { Destroy(object); }

  // Fades to another screen; `prepare` sets that screen up. Does nothing if the screen is already shown.
  void ChangeScreen(Screen screen, std::function<void()> prepare = {});
  void BackToTop();  // also refreshes the top screen
  // Reloads behind the loading curtain, after the player has chosen another event.
  Task<> ReloadEventControllerWithFade();
  static void BackHome();
  void OnAppPause(bool paused) override;

  static void Describe(Description& d);

 private:
  Task<> Load();
  Task<> Switch(Screen screen, std::function<void()> prepare);
  CanvasGroup& CanvasOf(Screen screen) const { return *screenCanvases.at(size_t(screen) - 1); }

  Ref<class EventTopController> eventTopController;
  std::vector<Ref<CanvasGroup>> screenCanvases;
  Ref<Object> dontTouchCurtain;
  Screen actualScreen = Screen::none;
};

}  // namespace Events
