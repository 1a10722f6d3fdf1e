// EventController: the classic screens of the event tab, one at a time.
#pragma once

#include "engine/task.h"
#include "util/singleton_component.h"

class CanvasGroup;

namespace Events {

enum class Screen : int32_t { none, top, rewards, boxGacha, bingo };

class EventController : public SingletonComponent<EventController> {
 public:
  Task<> Initialize();  // loads what the event looks like, and shows its top
  void ResetScreen() { Destroy(object); }

  // Fades from the shown screen to another; the action prepares that one. Nothing happens for the one that is shown.
  void ChangeScreen(Screen screen, std::function<void()> prepare = {});
  void BackToTop();                        // which shows anew what the player has by now
  Task<> ReloadEventControllerWithFade();  // behind the loading curtain: the player has chosen another event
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
