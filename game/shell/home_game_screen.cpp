/*
 * Fades Home's tabs in and out, and creates them by name from the factories that they have
 * registered. An object is active from the start of FadeIn to the end of FadeOut.
 */
#include "shell/home_game_screen.h"

#include "core/registry.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/tap_block.h"

CanvasGroup& HomeGameScreen::screen_canvas_group() const { return *Ref(object.Get<CanvasGroup>()); }

// The screen's controls work from the end of FadeIn to the beginning of FadeOut.
Task<> HomeGameScreen::FadeIn() {
  object.SetActive(true);
  // Lives as long as the coroutine, so taps stay blocked through the whole fade.
  const TapBlock untilShown(screen_canvas_group());
  co_await FadeTo(screen_canvas_group(), 1, fadeSeconds);
}

Task<> HomeGameScreen::FadeOut() {
  screen_canvas_group().SetInteractable(false);
  co_await FadeTo(screen_canvas_group(), 0, fadeSeconds);
  object.SetActive(false);
}

static Registry<std::string_view, HomeTabs::Factory> homeTabs("tab of Home");

void HomeTabs::Register(std::string_view name, Factory create) { homeTabs.Add(name, create); }

HomeGameScreen& HomeTabs::Create(std::string_view name, Object& parent) {
  HomeGameScreen& screen = homeTabs.at(name)(parent);
  // "Gacha" gives an object named "GachaScreen".
  screen.object.SetName(fmt::format("{}Screen", name));
  return screen;
}
