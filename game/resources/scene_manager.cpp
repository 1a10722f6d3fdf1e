/*
 * Carries out scene changes one at a time. A request stores its data, may first have to ask the
 * server about the magical house, and then starts the task Change, which closes the curtain, swaps
 * the scenes and sets the state back to Ready. The curtain stays closed after that: the new scene
 * collects its data and calls FadeCurtainOut when it can be seen. The state links both halves, as
 * it turns away requests during a change and keeps a late fade-out from opening the curtain on the
 * next one.
 */
#include "resources/scene_manager.h"

#include "data/data_manager.h"
#include "data/house/mahousha_info.h"
#include "data/player/tutorial_util.h"
#include "engine/answer.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/objects.h"
#include "framework/windows/loading_curtain.h"
#include "net/api_manager.h"
#include "net/api_request.h"
#include "net/magical_house_api.h"
#include "resources/audio_manager.h"
#include "resources/day_change.h"
#include "resources/debug_error_util.h"
#include "resources/dialogs.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "util/features.h"
#include "util/object_log.h"
#include "util/platform/device.h"

namespace Manager {

static const KnownComponent<SceneManager> knownSceneManager;

void SceneManager::OnCreate() {
  object.SetParent(World::Current().Overlay());  // the overlay outlives the scenes and covers them
  if (fps_visual) fps_visual->object.SetActive(false);
  if (loadingParent) CreateLoadingObject();
}

void SceneManager::CreateLoadingObject() {
  sceneCurtain = Instantiate<LoadingCurtain>(loadingParent.Get());
  sceneCurtain->HideRenderTextureObjectRoot();
  sceneCurtain->object.SetActive(false);
}

// The name is copied into the callback, since the view may no longer be valid when the player
// presses the button.
Callback<> ToScene(std::string_view sceneName) {
  return Unowned{[name = std::string(sceneName)] { SceneManager::Instance()->LoadScene(name); }};
}

// ---- leaving

static void CloseWhatOutlivesScenes() {
  ApiRequest::EndAll();
  if (const auto& above = SceneManager::Instance()->OverSceneCanvas_rect) DestroyChildren(*above);
  ErrorManager::Instance()->CloseAllErrorWin();
  Features::EndPopups();
}

// A refused scene returns before the pending data is touched. The name is copied and the curtain
// held by a Ref because the callback may run only after a reply from the server.
void SceneManager::LoadSceneWithData(std::string_view sceneName, std::shared_ptr<ISceneTransferData> data,
                                     ILoadingAnimation* specialCurtain) {
  if (!CanLoadScene(sceneName)) return;
  transferData = std::move(data);
  StartLoadScene(sceneName, [this, name = std::string(sceneName), curtain = Ref(specialCurtain)] {
    // Checked here and not at the start, because another change may have begun while the server
    // was being asked. Once the day is over, only the title can be entered.
    if (state != Fasing::Ready || (IsDayOver() && name != "Title")) return;
    state = Fasing::Closing;
    if (name == "Title") CloseWhatOutlivesScenes();
    change = StartTask(Change(name, curtain));
  });
}

bool SceneManager::CanLoadScene(std::string_view sceneName) {
  if (sceneName != "Cooking" || TutorialUtil::CanMahousha()) return true;
  ReleaseConditionWin::OpenCookConfirmWin();
  return false;
}

// Before the kitchen, makes sure that the player knows the magical house, to which it belongs; otherwise leads there
// instead.
void SceneManager::StartLoadScene(std::string_view sceneName, std::function<void()> callback) {
  Device().SetCrashKey("Scene", sceneName);
  // A function rather than a value, so that it is evaluated again after the reply, when the
  // player's status may have changed.
  const auto knowsHouse = [] { return Store().mahousha_info->tutorial_status == MagicalHouseTutorial::Finish; };
  const bool isUpToDate = Store().mahousha_info->item_next_reset_time != DateTime::Min;
  // Other scenes, and the kitchen when the status is known and finished, go on at once within this
  // call. An unfinished tutorial is asked about again before the player is led to the house.
  if (sceneName != "Cooking" || (isUpToDate && knowsHouse())) return callback();
  const auto enter = [=] { knowsHouse() ? callback() : Features::ChangeHomeScreen("MagicalHouse"); };
  ApiManager::Instance()->Post(MahoShaInfoAPI(), Unowned{enter});
}

// Changes the scene. An exception never leaves the player stuck: it is logged, and if the scene wasn't loaded, a dialog
// leads on.
Task<> SceneManager::Change(std::string sceneName, Ref<ILoadingAnimation> specialCurtain) {
  // Stays false if an exception comes before the scene is loaded, which then leads to the dialog
  // below.
  bool isLoaded = false;
  try {
    co_await FadeCurtainIn(specialCurtain);
    isLoaded = co_await ChangeScene(sceneName.empty() ? "Title" : sceneName);
  } catch (const std::exception& error) {
    Debug::LogException(error, &object);
  }
  // Reached after success and failure alike. Without it, LoadSceneWithData would ignore every
  // later request.
  state = Fasing::Ready;
  if (isLoaded) co_return;
  using enum DebugErrorUtil::ErrorNumber;
  ErrorManager::Instance()->FatalError(std::to_string(int(NotFoundTemplate)), "", false);
}

// A special animation covers the screen first, and the curtain closes after it. Without one,
// animations that are still showing fade out. The task ends only when the curtain reports that it
// is closed, so the swap of scenes isn't seen.
Task<> SceneManager::FadeCurtainIn(Ref<ILoadingAnimation> specialCurtain) {
  if (specialCurtain && !specialCurtain->IsShowing()) co_await specialCurtain->FadeIn();
  sceneCurtain->object.SetActive(true);
  if (!specialCurtain) FadeOutShowingLoadingEffects();
  loading_win->SetActive(true);
  const Signal covered;
  sceneCurtain->Show([covered] { covered.Give(); });
  co_await covered;
}

// The order matters: actualScene still names the scene being left until the exchange, so the first
// check means leaving the title. From Home to Cooking, lastScene becomes Home and actualScene
// Cooking. The former scene's assets are unloaded before the new scene loads, or the new one's
// would be thrown out with them.
Task<bool> SceneManager::ChangeScene(std::string sceneName) {
  if (actualScene == "Title") ResourceManager::DeleteTemporaryFiles();
  co_await EndStorySound();
  lastScene = std::exchange(actualScene, std::move(sceneName));
  Store().ClearOverlayPopUp();
  Store().ReleaseFormerTables();
  ErrorManager::Instance()->ResetErrorWinOrder();
  ResourceManager::Instance()->UnloadSceneResources();
  const bool isLoaded = co_await ::LoadScene(actualScene);
  // Once more, for things that the former scene has begun as it ended.
  if (actualScene == "Title") CloseWhatOutlivesScenes();
  ResourceManager::Instance()->LoadSceneLocalResource();
  co_return isLoaded;
}

// Ends a story's music and volumes, which differ from those of the rest of the game.
Task<> SceneManager::EndStorySound() {
  AudioManager& audio = *AudioManager::Instance();
  if (audio.CurrentType() != VolumeType::Story) co_return;
  // The volume is switched only after the music has faded out, so that its end isn't heard at the
  // general volume.
  const Signal isSilent;
  audio.StopBgm(0.1f, Unowned{[isSilent] { isSilent.Give(); }});
  co_await isSilent;
  audio.SwitchVolume(VolumeType::General);
}

// ---- arriving

void SceneManager::FadeCurtainOut(Callback<> callback) {
  // If a new change has begun by the time the curtain is open, nothing more is done and the
  // caller's callback doesn't run. The loading window stays while a request is on its way, because
  // requests share it.
  sceneCurtain->Hide([this, callback] {
    if (state != Fasing::Ready) return;  // the next scene change needs the curtain
    sceneCurtain->object.SetActive(false);
    FadeOutShowingLoadingEffects();
    if (!ApiManager::Instance()->IsAPIConnecting()) loading_win->SetActive(false);
    if (callback) callback();
  });
}

bool SceneManager::IsCovered() const {
  return (sceneCurtain && sceneCurtain->object.IsActive()) ||
         std::ranges::any_of(loadingEffectBehaviours, [](const auto& effect) { return effect && effect->IsShowing(); });
}

bool SceneManager::SaysNowLoading() const {
  return sceneCurtain && sceneCurtain->object.IsActive() && loading_win->IsActive();
}

void SceneManager::FadeOutShowingLoadingEffects() {
  for (const auto& effect : loadingEffectBehaviours)
    if (effect && effect->IsShowing()) effect->FadeOut();
}

// ---- for developers

void SceneManager::StartFPSVisualizer() {
  // A further call while the display is running changes nothing.
  if (!frameTime.IsRunning()) frameTime = StartTask(ShowFrameTime());
}

Task<> SceneManager::ShowFrameTime() {
  for (float deltaTime = 0;; co_await NextFrame()) {
    // Moves a tenth of the way towards the latest frame time, which steadies the display. It
    // starts from 0, so at a constant 20 ms the first value is 2 ms, and it takes about 22 frames
    // to reach 18 ms.
    deltaTime += (Time::UnscaledDelta() - deltaTime) * 0.1f;
    fps_visual->SetText(fmt::format("{:.1f} ms ({:.0f} fps)  ", deltaTime * 1000, 1 / deltaTime));
  }
}

void SceneManager::Describe(Description& d) {
  using T = SceneManager;
  d.Members<&T::OverSceneCanvas_rect, &T::loadingParent, &T::loading_win, &T::loading_text, &T::BlackBox,
            &T::fps_visual>();
  d.OptionalMembers<&T::loadingEffectBehaviours>();
}

}  // namespace Manager

// Gives null while there is no SceneManager, so callers have to check the result.
Object* Features::BlackBox() {
  const auto& scenes = Manager::SceneManager::Instance();
  return scenes ? scenes->BlackBox.Get() : nullptr;
}
