/*
 * Takes the program from its first scene to the title or the film. Begin loads the scene and makes
 * sure that a GameInitializer exists; its first update settles the server and then calls
 * GameInitialize, which starts the services and managers. Only in the scene "Splash" does it go on
 * with WaitToFade, which shows the logo and the notice in turn and then loads the next scene.
 */
#include "boot/splash/game_initializer.h"

#include "boot/debug/clock/memoed_last_time.h"
#include "boot/debug/server_select.h"
#include "boot/services/attribution_manager.h"
#include "boot/services/crash_report_manager.h"
#include "core/random.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "engine/world.h"
#include "framework/controls/back_key_manager.h"
#include "framework/web/z8_web_view.h"
#include "framework/windows/loading_curtain.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/colours.h"
#include "util/servers/environment.h"
#include "util/storage/settings.h"

using namespace Manager;

static const KnownComponent<GameInitializer> knownGameInitializer;

Task<> GameInitializer::Begin(std::string scene) {
  Instantiate(TemplateNamed("OverScene"));
  // Set here because GameInitialize later compares it with "Splash" to decide whether to run the
  // splash.
  SceneManager::Instance()->actualScene = scene;
  co_await LoadScene(scene);
  // A scene that brings its own initializer keeps it, with its picture and voices. Any other gets
  // a bare one, whose members stay unset.
  if (!World::Current().Find<GameInitializer>()) Object::Create("Start").Add<GameInitializer>();
}

// ---- the first frame

// A developers' build reconnects to the server chosen last time, but asks before it connects to the players' server.
void GameInitializer::OnUpdate() {
  // exchange returns the old value: false in the first frame, which goes on, and true in the later
  // ones, which stop here. The flag is set before the server menu opens, so waiting for a choice
  // doesn't open it again.
  if (std::exchange(initialize, true)) return;
  if (Util::IsBundleIdProduct()) return GameInitialize();
  Z8::Debug_MemoedLastTime::DebugSetLastTimeMachine();
  const Util::ServerEnvironment server = Z8::Debug_TitleServerSelect::StoredEnvironment();
  // GameInitialize then runs only from the menu's callback, so no manager starts before a server
  // is chosen.
  if (Util::IsDebugServerSelect() || server == Util::ServerEnvironment::Product)
    return Z8::Debug_TitleServerSelect::Open(object, {*this, [this] { GameInitialize(); }});
  Util::InitializeUtilFlag(server);
  GameInitialize();
}

void GameInitializer::GameInitialize() {
  Util::InitializeUtilFlag();
  Util::InitializeUtil();
  AttributionManager::Initialize();
  CrashReportManager::Initialize();
  ResourceManager::Instance()->Initialize();
  ResourceManager::Instance()->LoadSceneLocalResource();
  AudioManager::Instance()->Initialize();
  CharaModelManager::Instance()->Initialize();
  Util::Save();
  SceneManager::Instance()->object.Add<BackKeyManager>();
  // Outside the splash the work ends here. Returning also keeps splash_img from being used, which
  // a bare initializer doesn't have.
  if (SceneManager::Instance()->actualScene != "Splash") return Destroy(*this, 1);
  splash_img->SetColour(Util::clear_white);
  StartRoutine(WaitToFade());
}

// ---- the splash

constexpr double fadeSeconds = 0.4;

// From here to the next scene takes about 5.1 seconds: 0.2 before the logo, 1.5 for it, then 3 and
// 0.4 for the notice.
Task<> GameInitializer::WaitToFade() {
  co_await Seconds(0.2);
  ShowLogo();
  Z8WebView::KeepReady();  // prepared early, since a new player's first tap on the title opens the terms
  co_await Seconds(1.5);
  co_await ShowWarning();
  SceneManager::Instance()->LoadScene(TutorialUtil::SkipMovie() ? "Title" : "Movie");
}

void GameInitializer::ShowLogo() {
  AudioManager& audio = *AudioManager::Instance();
  audio.SwitchVolume(VolumeType::General);
  // The upper bound is exclusive: three voices give an index from 0 to 2. An empty list has no
  // valid index, hence the check.
  if (!dedo_voice.empty()) audio.PlayVoice(dedo_voice[Random::Shared().Int(0, int(dedo_voice.size()))]);
  FadeTo(*splash_img, 1, fadeSeconds);
}

Task<> GameInitializer::ShowWarning() {
  LoadingCurtain& curtain = *SceneManager::Instance()->GetCurtain();
  curtain.object.SetActive(true);
  curtain.Show();
  CanvasGroup& notice = Instantiate(*warning, &World::Current().Overlay());
  notice.SetAlpha(0);
  FadeTo(notice, 1, fadeSeconds);
  // Counted from the start of the fade-in, so the notice is fully visible for about 2.6 of these
  // seconds.
  co_await Seconds(3);
  FadeTo(notice, 0, fadeSeconds);
  // Waits out the fade, since destroying the notice at once would cut it off.
  co_await Seconds(fadeSeconds);
  Destroy(notice.object);
}

void GameInitializer::Describe(Description& d) {
  using T = GameInitializer;
  // Optional, because an initializer that Begin adds has none of them.
  d.OptionalMembers<&T::splash_img, &T::dedo_voice, &T::warning>();
}
