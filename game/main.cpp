// The game's program. Usage: client [--tall | --size WIDTHxHEIGHT] [--hidden] [--scene NAME] [SETTING=VALUE...].
#include <thread>

#include "boot/splash/game_initializer.h"
#include "core/keep_thrown.h"
#include "engine/app/app.h"
#include "engine/assets.h"
#include "engine/draw/gpu.h"
#include "framework/web/z8_web_view.h"
#include "name.h"
#include "resources/sharing.h"
#include "util/platform/device.h"
#include "util/servers/build_settings.h"
#include "util/servers/environment.h"

// The name counts only if a word follows "--scene". With "client --scene Home", two words remain
// from the option on, so the result is "Home". If the option comes last, one remains, and if it is
// absent, none: both give "Splash".
static std::string FirstScene(std::span<char* const> arguments) {
  const auto option = std::ranges::find(arguments, std::string_view("--scene"));
  return arguments.end() - option > 1 ? option[1] : "Splash";
}

int main(int argc, char** argv) {
  TuneHeap();
  Util::ReadBuildSettings(argc, argv);
  if (!Util::IsBundleIdProduct()) StackTrace::KeepThrown();
  App::Options options = App::ReadOptions(argc, argv);
  options.title = gameName;
  options.latinName = latinGameName;
  // ReadBuiltIn runs at the same time as App's constructor, so it must not rely on the window or
  // on anything App sets up. The join below makes its results complete before the icon is looked
  // up.
  std::jthread opening(GameInitializer::ReadBuiltIn);  // runs meanwhile, since opening the window takes about as long
  App app(options);
  opening.join();
  if (const auto icon = FindAsset<Sprite>("app_icon"))
    app.SetIcon(Util::CreateReadableTexture2DSameSizeAsSprite(*icon));
  Device().CloseShownNotifications();
  Z8WebView::keepsOneReady = true;
  StartGlobalTask(GameInitializer::Begin(FirstScene(std::span(argv, size_t(argc)))));
  app.Run();
}
