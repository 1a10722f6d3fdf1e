#include "shell/home_game_screen.h"

#include <map>

#include "engine/widgets/canvas_group.h"

CanvasGroup& HomeGameScreen::screen_canvas_group() const { return *Ref(object.Get<CanvasGroup>()); }

Task<> HomeGameScreen::FadeIn() {
  object.SetActive(true);
  co_await FadeTo(screen_canvas_group(), 1, fadeSeconds);
}

Task<> HomeGameScreen::FadeOut() {
  co_await FadeTo(screen_canvas_group(), 0, fadeSeconds);
  object.SetActive(false);
}

static auto& Factories() {
  static std::map<std::string, HomeTabs::Factory> factories;
  return factories;
}

void HomeTabs::Register(std::string_view name, Factory create) { Factories().emplace(name, create); }

HomeGameScreen& HomeTabs::Create(std::string_view name, Object& parent) {
  HomeGameScreen& screen = Factories().at(std::string(name))(parent);
  screen.object.SetName(fmt::format("{}Screen", name));
  return screen;
}
