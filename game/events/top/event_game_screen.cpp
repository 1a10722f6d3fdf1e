// The tab of the current event.
#include "core/registry.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/widgets/canvas_group.h"
#include "events/top/event_controller.h"
#include "events/top/event_tops.h"
#include "resources/scene_manager.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;

// Holds the types that bring their own tab. OpenScreen falls back to EventController for the
// others.
static Registry<EventType, EventTops::Factory> eventTabs("tab of the event type");

void EventTops::Register(EventType type, Factory create) { eventTabs.Add(type, create); }
EventTops::Factory EventTops::Find(EventType type) { return eventTabs.Get(type); }

class EventGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override;
  Task<> CloseScreen() override;
  static void Describe(Description& d);

 private:
  Ref<Image> bgImage;
  // Kept from OpenScreen to CloseScreen, which calls its reset to take the contents of the tab
  // down.
  EventTops::Top top;
};
static const HomeTab<EventGameScreen> tab("Event");

Task<> EventGameScreen::OpenScreen() {
  bgImage->SetSprite(HomeSceneController::Instance()->HomeBGSprite());
  bgImage->SetNativeSize();
  object.SetActive(true);
  // Asked at each opening, so the tab follows the event type of that moment. An empty factory
  // means the type has no tab of its own.
  const EventTops::Factory special = EventTops::Find(Store().event_info->GetEventType());
  top = special ? special(object) : EventTops::Create<Events::EventController>(object);
  SceneManager::Instance()->FadeCurtainOut();  // the loading screen leaves this to the event's tab
  return FadeIn();
}

Task<> EventGameScreen::CloseScreen() {
  // Comes before the fade, or the player could still press buttons on a screen that is about to be
  // taken down.
  screen_canvas_group().SetInteractable(false);
  co_await FadeTo(screen_canvas_group(), 0, fadeSeconds);
  // Waits for the fade, so that the contents don't vanish while still visible. The exchange
  // empties `top` before reset runs, so the same reset can't be called a second time.
  if (top.reset) std::exchange(top, {}).reset();
  object.SetActive(false);
  Store().homeScreenDisplayInfo->ResetScreenName();  // returns to where the tab's back button would have led
}

void EventGameScreen::Describe(Description& d) { d.Members<&EventGameScreen::bgImage>(); }
