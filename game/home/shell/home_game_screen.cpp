/*
 * Fades Home's tabs in and out and builds their screens by name. Tabs register a factory under
 * their name, and Create looks it up later; a name without one gets a placeholder that lifts the
 * curtain and fades in, so it can be opened like the rest.
 */
#include "home/shell/home_game_screen.h"

#include <map>

#include "engine/widgets/canvas_group.h"
#include "framework/not_yet.h"
#include "resources/scene_manager.h"

CanvasGroup& HomeGameScreen::screen_canvas_group() const { return *Ref(object.Get<CanvasGroup>()); }

Task<> HomeGameScreen::FadeIn() {
  object.SetActive(true);
  co_await FadeTo(screen_canvas_group(), 1, fadeSeconds);
}

// Deactivated only after the fade, which would otherwise not be seen.
Task<> HomeGameScreen::FadeOut() {
  co_await FadeTo(screen_canvas_group(), 0, fadeSeconds);
  object.SetActive(false);
}

class PlaceholderScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    NotYet(fmt::format("the tab {}", object.Name()));
    Manager::SceneManager::Instance()->FadeCurtainOut();  // the loading leaves that to some tabs
    return FadeIn();
  }
};

// Built on first use, so Register also works during static initialisation, whatever the order of
// the files.
static auto& Factories() {
  static std::map<std::string, HomeTabs::Factory, std::less<>> factories;
  return factories;
}

// emplace keeps the first factory if a name is registered twice.
void HomeTabs::Register(std::string_view name, Factory create) { Factories().emplace(name, create); }

HomeGameScreen& HomeTabs::Create(std::string_view name, Object& parent) {
  const auto found = Factories().find(name);
  HomeGameScreen& screen = found != Factories().end() ? found->second(parent) : Instantiate<PlaceholderScreen>(&parent);
  screen.object.SetName(fmt::format("{}Screen", name));
  return screen;
}
