/*
 * Plays one story at a time as a coroutine: the script is fetched, the stage controllers are
 * initialised and connected, the files are loaded, and then the commands run until the story ends.
 * The two callbacks given to Play mark the points that a caller waits for. Touches and skipping
 * reach the running story through flags that are shared with the other controllers. The answers to
 * choices are kept here until Play starts the next story.
 */
#include "story/reader/z8_story_scene_controller.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"
#include "engine/answer.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/back_key_manager.h"
#include "framework/reading_time.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "story/importer.h"
#include "story/reader/end_movie_player.h"
#include "story/reader/z8_chat_controller.h"
#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_music_controller.h"
#include "story/reader/z8_other_controller.h"
#include "story/reader/z8_selection_controller.h"
#include "story/reader/z8_title_controller.h"
#include "story/script/cursor.h"
#include "story/stage/z8_chara_controller.h"
#include "story/stage/z8_effect_controller.h"
#include "story/stage/z8_layered2d_story_controller.h"
#include "util/debug.h"

using namespace Manager;

namespace story {

static const KnownComponent<Z8StorySceneController> knownZ8StorySceneController;

// ---- starting and stopping a story

void Z8StorySceneController::Play(const StoryPlayData& data, Callback<> readyToShow, Callback<> finished) {
  // Without a script name nothing changes: a running story goes on, and neither of the new
  // callbacks is called.
  if (data.ScriptName.empty()) return Debug::LogError("[Story] 再生データがありません");
  // Reset comes first because the tasks of the previous story still use the old request and
  // callbacks. StartTask comes last because Run needs the new ones.
  Reset();
  request = data;
  onReadyToShow = std::move(readyToShow);
  onFinished = std::move(finished);
  StartTask(Run());
}

// Stops all tasks. Files that are still loading are then ignored, because only these tasks would use them.
void Z8StorySceneController::CancelPlay() {
  StopAll();
  ChatController->StopChatVoice();
  play_speed = default_play_speed;
}

void Z8StorySceneController::Reset() {
  CancelPlay();
  ConditionParamDict.clear();
  skippedCommands.clear();
  skip_flag = skipUntilSelection = chatEnd = touched = false;
  // ChatOffButton may have left the controls hidden in the previous story.
  ShowControls(true);
  menuController->SetSkipUsable(true);
  ClearDisplay();
  if (endMoviePlayerController) Destroy(std::exchange(endMoviePlayerController, nullptr)->object);
}

void Z8StorySceneController::ClearDisplay() {
  EffectController->DeleteAllParticle();
  Layered2DController->ClearLayered2D(0);
  CharaController->ClearAll();
  ImageController->ClearAll();
}

// There are three outcomes. With a script, both callbacks run, before and after the commands. A
// mission story without a script counts as played at once, so both run directly after each other.
// For other stories a missing script is only reported, and neither callback runs.
Task<> Z8StorySceneController::Run() {
  if (co_await LoadScript()) {
    // Must precede LoadFiles, which asks the film player created here for the name of its file.
    Initialise();
    co_await LoadFiles();
    onReadyToShow();
    co_await Walk();
  } else if (Type() == StoryType::MissionStory) {
    onReadyToShow();
  } else {
    co_return ReportUnreadableScript();
  }
  std::invoke(Callback<>(onFinished));  // calls a copy, because the callback may start the next story
}

// Replaces info only on success, so the pointer is never null; after a failure it still holds the
// previous story, or the empty default.
Task<bool> Z8StorySceneController::LoadScript() {
  std::optional<StoryInfo> story = co_await FetchScript(request.ScriptName, Type() == StoryType::MissionStory);
  if (story) info = std::make_shared<StoryInfo>(std::move(*story));
  co_return story.has_value();
}

void Z8StorySceneController::Initialise() {
  AudioManager::Instance()->AudioStoryInit();
  is_still = fast_mode = skip_flag = false;
  play_speed = default_play_speed;
  for (StorySingleController* controller : object.GetAllInChildren<StorySingleController>()) controller->Init();
  ChatController->Init();
  endMoviePlayerController = Z8StoryEndMoviePlayerController::InstantiateInit(*windowParent, *this);
  ConnectStage();
  menuController->Init(info->MainTitle, info->SubTitle);
  menuController->DisableMenuButton();
  // Title cards that can't be reached must not count, or the number would stay above zero and the
  // menu would never appear.
  checkTitleCount =
      int(std::ranges::count(ReachableCommands(*info), MainCommandTypes::Title, &CommandInfo::CommandType));
  menuController->UpdateAutoButton();
}

// The effects get functions for looking up pictures and characters, so they don't need to know the
// other controllers. Each new story assigns them again, which replaces the earlier ones.
void Z8StorySceneController::ConnectStage() {
  Z8EffectController& effects = *EffectController;
  effects.GetCharaModelController = [this](const std::string& name) { return Layered2DController->Find(name); };
  effects.GetStoryImage = [this](const std::string& name) { return ImageController->Find(name); };
  effects.GetKyara = [this](const std::string& name) { return CharaController->GetKyara(name); };
  effects.HighlightChara = [this](const std::string& name) { CharaController->HighlightChara(name); };
  effects.modelLayer = Layered2DController->object;
  effects.imageLayer = ImageController->object;
  effects.charaLayer = CharaController->object;
  ImageController->onStill = [this](bool isStill) {
    isStill ? ChatController->StillShow() : ChatController->StillUnShow();
  };
}

Task<> Z8StorySceneController::LoadFiles() {
  ResourceManager::Resources files = FilesOf(*info, IsVoice());
  if (endMoviePlayerController)
    files.emplace_back(endMoviePlayerController->MovieFileName(), ResourceManager::FileType::Script);
  const Signal loaded;  // the awaitable function doesn't download films
  // The callback holds its own copy of the signal, so it may still run after CancelPlay has
  // stopped this coroutine.
  ResourceManager::Instance()->LoadMultipleByList(std::move(files), Unowned{[loaded] { loaded.Give(); }});
  co_await loaded;
}

// The first call records the canvases' own orders, and each call adds the base to these, so
// repeated calls don't add up. A canvas with order 3 gets 103 for base 100, and then 203 for base
// 200, not 303.
void Z8StorySceneController::SetSortingOrder(int baseOrder) {
  if (defaultSortingOrders.empty())
    for (Canvas* canvas : object.GetAllInChildren<Canvas>())
      defaultSortingOrders.emplace_back(*canvas, canvas->Order());
  for (const auto& [canvas, order] : defaultSortingOrders) {
    // A recorded canvas may have been destroyed since the first call.
    if (!canvas) continue;
    canvas->SetOverridesOrder(true);
    canvas->SetOrder(baseOrder + order);
  }
  for (StorySingleController* controller : object.GetAllInChildren<StorySingleController>())
    controller->SetSortingOrderBase(baseOrder);
}

std::string Z8StorySceneController::GetStoryMainTitle() const { return TitleText(info->MainTitle); }

// ---- input

void Z8StorySceneController::ShowControls(bool isShown) {
  chatOffFlag = !isShown;
  for (Object* part : {&ChatController->object, &SelectionController->object, &*menuobj}) part->SetActive(isShown);
}

// While the controls are hidden, a touch only brings them back and doesn't advance the story.
// Otherwise it sets two flags, because the text window clears chatEnd independently of touched.
void Z8StorySceneController::TouchScreen() {
  if (chatOffFlag) {
    NoteReadingTap();
    return ShowControls(true);
  }
  touched = chatEnd = true;
}

// Undoes the nearest thing first: hidden controls, then an open menu. Only then does the key skip
// the story, or offer to quit if skipping isn't possible.
void Z8StorySceneController::OnBackKey() {
  if (chatOffFlag) return TouchScreen();
  if (menuController->MenuOpenFlag()) return menuController->CloseButton();
  menuController->CanUseSkip() ? menuController->SkipButton() : BackKeyManager::ShowQuitWindow();
}

void Z8StorySceneController::ChatOffButton() {
  ShowControls(false);
  // AutoButton is a switch, so it may be pressed only while automatic reading is on. Otherwise
  // hiding the text would start it.
  if (Store().storyIsAuto) menuController->AutoButton();
}

void Z8StorySceneController::ShowAutoButton() { menuController->AutoButton(); }

void Z8StorySceneController::StartSkip() {
  (StopSkipAtSelection() ? skipUntilSelection : skip_flag) = true;
  // Only a skip that stops at the next choice changes the speed; a skip to the end is marked by
  // skip_flag alone.
  if (skipUntilSelection) play_speed = skip_play_speed;
  ChatController->StopChatVoice();
}

// The answer is stored before onSelected runs, so the callback can already read it with
// TryGetSelection. A second answer under the same name replaces the first.
void Z8StorySceneController::SetConditionParam(const std::string& p_name, int selectionNumber) {
  ConditionParamDict[p_name] = selectionNumber;
  onSelected(p_name, selectionNumber);
}

// An empty result means that the choice hasn't been answered, which differs from a stored 0.
std::optional<int> Z8StorySceneController::TryGetSelection(const std::string& p_name) const {
  const auto found = ConditionParamDict.find(p_name);
  return found == ConditionParamDict.end() ? std::nullopt : std::optional(found->second);
}

void Z8StorySceneController::Describe(Description& d) {
  using T = Z8StorySceneController;
  d.Members<&T::TitleController, &T::Layered2DController, &T::CharaController, &T::EffectController,
            &T::ImageController, &T::MusicController, &T::SelectionController, &T::OtherController, &T::ChatController,
            &T::menuController, &T::menuobj, &T::windowParent, &T::TouchScreen, &T::OnBackKey, &T::ChatOffButton>();
}

}  // namespace story
