/*
 * Leads the player through the scene: arriving, standby, playing and leaving. OnStart runs
 * Initialize, which picks the voice, connects the components and shows the standby screen; from
 * then on, buttons begin the next step through Start, which admits one at a time. The voice plays
 * in a task of its own, playback, so that the way back to standby can stop it midway. A change of
 * clothes runs in dressing, and playing waits until that is done.
 */
#include "specialvoice/scene/special_voice_scene.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/special_voice_info.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"
#include "engine/widgets/slider.h"
#include "home/partner/home_effect_controller.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "specialvoice/scene/special_voice_chat.h"
#include "specialvoice/scene/special_voice_log_window.h"
#include "specialvoice/scene/special_voice_models.h"
#include "specialvoice/scene/special_voice_players.h"
#include "specialvoice/scene/special_voice_screens.h"
#include "specialvoice/select/special_voice_select_window.h"
#include "story/stage/z8_effect_controller.h"

using namespace Manager;
using Scene = SpecialVoiceSceneController;

static const KnownComponent<SpecialVoiceTransition> knownTransition;
static const KnownComponent<Scene> knownScene;

// ---- the cover

Task<> SpecialVoiceTransition::ScreenTransitionIn() {
  transitionAnimator->object.SetActive(true);
  transitionAnimator->Play("transition02_in");
  blocker->SetActive(true);
  // A fixed wait instead of a signal from the animator. It has to match the length of the
  // animation, or the screens would change in plain view.
  co_await Seconds(0.917);
}

Task<> SpecialVoiceTransition::ScreenTransitionOut() {
  transitionAnimator->SetTrigger("TransitionOut");
  co_await Seconds(0.883);
  // The blocker goes last, so no tap reaches the screens while they are being uncovered.
  transitionAnimator->object.SetActive(false);
  blocker->SetActive(false);
}

void SpecialVoiceTransition::Describe(Description& d) {
  using T = SpecialVoiceTransition;
  d.Members<&T::transitionAnimator, &T::blocker>();
}

// ---- arriving

static bool IsFavorite(int voice) {
  // A voice that isn't in the list counts as no favourite.
  const auto& owned = Store().special_voice_info->specialVoiceInfoList;
  const auto own = std::ranges::find(owned, voice, &HomeData::SpecialVoiceInfo::Info::specialVoiceId);
  return own != owned.end() && own->isFavorite;
}

static void ReturnToList() {
  using Screens = HomeScreenDisplayInfo::MagicalHouseScreenStatus;
  Store().homeScreenDisplayInfo->SetMagicalHouseStatus(Screens::SpecialVoicePlayer);
  Store().homeScreenDisplayInfo->SetMagicalHouseScreen();
  SceneManager::Instance()->LoadScene("Home");
}

// Characters without a flag aren't adults.
static std::vector<SpecialVoiceLayered2dCharacter> CharactersOf(const SpecialVoiceTable::Info& voice) {
  std::vector<SpecialVoiceLayered2dCharacter> characters;
  std::vector<std::string_view> flags = Strings::Split(voice.adult_flags, "#");
  // Pads the flags, and never cuts them, so that flags[i] exists for each id. Three ids with the
  // flags "1#0" give "1", "0" and an empty one, so only the first character is an adult.
  flags.resize(std::max(flags.size(), voice.character_ids.size()));
  for (size_t i = 0; i < voice.character_ids.size(); ++i)
    characters.emplace_back(voice.character_ids[i], Strings::ToInt(flags[i]).value_or(0) != 0);
  return characters;
}

// Because flow holds this task too, Start ignores the buttons until the scene is ready.
void Scene::OnStart() { flow = StartTask(Initialize()); }

Task<> Scene::Initialize() {
  AudioManager::Instance()->SwitchVolume(VolumeType::General);
  AudioManager::Instance()->PlayBgm(BgmId::defaultHomeBgm);
  // An id of 0 or below becomes 1.
  const int id = std::max(1, int(Store().selectSpecialVoiceId));
  const SpecialVoiceTable::Info* const voice = Store().specialVoiceTable->GetInfo(id);
  // From here on there is at least one character. Connect and the master player rely on this when
  // they take the first one.
  if (!voice || voice->character_ids.empty()) co_return ReturnToList();
  spVoiceInfo = *voice;
  layered2DController->Characters = CharactersOf(spVoiceInfo);
  // Has to follow the filling of Characters, since it reads the first character and their number.
  Connect();
  co_await selectWindow->Init(
      {.characters = layered2DController->Characters,
       .recommended = spVoiceInfo.recommend_background_id,
       .setBackground = {*this, [this](BackgroundId background,
                                       Asset<Sprite> picture) { SetBackground(background, picture); }},
       .closed = {*this, [this] { SelectWindowClose(); }}});
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync({"log_charaicon"});
  playScreen->Close();
  standbyScreen->Open();
  co_await layered2DController->SetLayered2DShow();
  // The curtain opens only when the models stand in their places, so the player doesn't see them
  // being set up.
  SceneManager::Instance()->FadeCurtainOut();
}

void Scene::Connect() {
  for (SpecialVoicePlayback* player :
       std::initializer_list<SpecialVoicePlayback*>{masterPlayer.Get(), scenarioPlayer.Get()}) {
    player->models = layered2DController;
    player->chat = chatController;
    player->log = logWindow;
  }
  scenarioPlayer->effects = storyEffects;
  storyEffects->modelLayer = layered2DController->object;
  storyEffects->imageLayer = backGroundImage->object;
  chatController->models = layered2DController;
  chatController->log = logWindow;
  logWindow->Init(spVoiceInfo.name);

  standbyScreen->selectWindow = selectWindow;
  standbyScreen->voicePlayAction = {*this, [this] { Start(&Scene::OnSpecialVoicePlay); }};
  standbyScreen->onBackButton = {*this, [this] { Start(&Scene::OnSceneExit); }};
  standbyScreen->Initialize(spVoiceInfo.name);
  layered2DController->Connect(*standbyScreen->expandSlider, *standbyScreen->charaTapArea);
  const SpecialVoiceLayered2dCharacter& first = layered2DController->Characters[0];
  standbyScreen->AdjustCharacterTapArea(first.CharaId, first.IsAdult);
  if (layered2DController->Characters.size() != 1) standbyScreen->SetLayered2dExpandHidden();
  playScreen->logWindow = logWindow;
  playScreen->Initialize(*chatController, IsFavorite(spVoiceInfo.id),
                         {*this, [this] { Start(&Scene::OnSpecialVoiceStandby); }});
}

void Scene::SetBackground(BackgroundId id, const Asset<Sprite>& picture) {
  backGroundImage->SetSprite(picture);
  // The size comes from the picture, so the sprite has to be set first. In the same way, the
  // effect is checked only after the new background's id has been stored.
  backGroundImage->SetNativeSize();
  effectController->background = id;
  effectController->CheckHomeEffect();
}

// ---- playing

SpecialVoicePlayback& Scene::Player() const {
  if (spVoiceInfo.scenario_file_name.empty()) return *masterPlayer;
  return *scenarioPlayer;
}

void Scene::Start(Task<> (Scene::*next)()) {
  if (!flow.IsRunning()) flow = StartTask((this->*next)());
}

Task<> Scene::OnSpecialVoicePlay() {
  // The screens change only under the cover. The loop below lets a change of clothes finish first,
  // because it creates the same models that Initialize is about to hide or remove.
  co_await transition->ScreenTransitionIn();
  while (dressing.IsRunning()) co_await NextFrame();
  chatController->UnShowChatFast();
  AudioManager::Instance()->SwitchVolume(VolumeType::General);
  standbyScreen->Close();
  playScreen->Open();
  playScreen->SetPlaying(true);
  // On failure the cover stays in place and taps stay blocked, since ScreenTransitionOut isn't
  // reached.
  if (!co_await Player().Initialize(spVoiceInfo)) co_return;  // a dialog leads the player to the title
  co_await transition->ScreenTransitionOut();
  // The play isn't awaited here. If it were part of flow, Start would refuse the return to standby
  // for as long as the voice lasts.
  playback = StartTask(PlayToEnd());
}

Task<> Scene::PlayToEnd() {
  co_await Player().Play();
  // After a natural end the play screen stays open; only the player's button leads back to
  // standby.
  co_await EndPlay();
}

Task<> Scene::EndPlay() {
  Player().Silence();
  co_await chatController->UnShowChat();
  playScreen->SetPlaying(false);
}

Task<> Scene::OnSpecialVoiceStandby() {
  co_await transition->ScreenTransitionIn();
  // Stops the task before EndPlay, since PlayToEnd may be in the middle of its own EndPlay. If the
  // voice has already ended by itself, EndPlay simply runs a second time.
  playback.Stop();
  co_await EndPlay();
  standbyScreen->Open();
  playScreen->Close();
  logWindow->DeleteAllLog();
  // A script may have moved, hidden or removed the models, so they are created anew while the
  // scene is still covered.
  co_await layered2DController->SetLayered2DShow();
  co_await transition->ScreenTransitionOut();
}

void Scene::SelectWindowClose() {
  bool isChanged = false;
  // UpdateSelectCard has to run for each character. The operator |= ensures that, whereas || or
  // any_of would stop at the first change and leave the others with their old card.
  for (SpecialVoiceLayered2dCharacter& one : layered2DController->Characters) isChanged |= one.UpdateSelectCard();
  if (isChanged) dressing = StartTask(layered2DController->SetLayered2DShow());
}

// ---- leaving

static SpecialVoiceFavoritesAPI Mark(int voice, bool isFavorite) {
  // The request takes the added and the removed favourites as two lists. Voice 7 gives {7} and {}
  // when it is marked, {} and {7} when the mark is taken away.
  const std::vector<int> changed{voice}, none;
  return isFavorite ? SpecialVoiceFavoritesAPI(changed, none) : SpecialVoiceFavoritesAPI(none, changed);
}

// Compares with the store instead of counting taps, so a mark that was switched on and off again
// needs no request.
bool Scene::HasUnsentMark() const { return playScreen->IsAddFavorite != IsFavorite(spVoiceInfo.id); }

void Scene::SendMark() const {
  // Doesn't wait for the answer, unlike OnSceneExit.
  if (HasUnsentMark()) ApiManager::Instance()->Post(Mark(spVoiceInfo.id, playScreen->IsAddFavorite));
}

Task<> Scene::OnSceneExit() {
  // Without a change no request is sent and the scene is left at once. If the request fails, the
  // player stays here; flow has then ended, so the back button can be used again.
  if (HasUnsentMark() && !co_await PostAndWait(Mark(spVoiceInfo.id, playScreen->IsAddFavorite))) co_return;
  ReturnToList();
}

void Scene::Describe(Description& d) {
  using T = Scene;
  d.Members<&T::layered2DController, &T::chatController, &T::masterPlayer, &T::scenarioPlayer, &T::standbyScreen,
            &T::playScreen, &T::transition, &T::logWindow, &T::selectWindow, &T::backGroundImage, &T::effectController,
            &T::storyEffects>();
}
