/*
 * Runs the story tab: it switches pages, keeps their shared background and starts the selected
 * stories. OpenScreen picks a section's opener, which creates a page through Open; Change then
 * fades out the former page while Present awaits the new page's Init, fades it in and calls
 * OnShown. actualView and the task in presenting are the shared state of a page change, and a new
 * change stops the one in progress. The background runs in tasks of its own, independent of the
 * pages. On leaving the tab, Leave comes before the fade and Clear after it.
 */
#include "storyselect/story_select_screen.h"

#include "core/text.h"
#include "data/caulis/event_tables.h"
#include "data/player/tutorial_util.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/stamp_rally.h"
#include "data/stories/story_to_read_info.h"
#include "engine/assets.h"
#include "engine/widgets/input_field.h"
#include "framework/objects.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/cheat_api.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "story/talk/mini_conversation_presenter.h"
#include "storyselect/store.h"
#include "util/servers/environment.h"

using namespace Manager;
using namespace Manager::StorySelectData;

namespace Home {

using StoryScreenType = StorySelectScreenController::StoryScreenType;

// Two pictures, one above the other. The upper one fades in over the lower one.
class StoryBackdrop : public Component {
 public:
  void Show(std::vector<std::string> names) {
    // Pages with the same pictures share one cycle, which runs on without a jump when the page
    // changes.
    if (names == shown) return;
    // Stop also empties `shown`, so it has to come before the new names are stored.
    Stop();
    shown = names;
    // Started before the cycle, so that the cycle finds it running and can stop it as soon as a
    // picture has arrived.
    clearing = StartTask(ClearIfLate());
    cycle = StartTask(Cycle(std::move(names)));
  }

  void Stop() {
    clearing.Stop();
    cycle.Stop();
    shown.clear();
  }

  static void Describe(Description& d) { d.Members<&StoryBackdrop::lower, &StoryBackdrop::upper>(); }

 private:
  // Shows each picture as soon as it is loaded, then repeats them in the same order: A, B, C, A
  // and so on. A single picture just stays. With an empty list nothing stops ClearIfLate, so the
  // neutral picture appears after half a second.
  Task<> Cycle(std::vector<std::string> names) {
    std::vector<Asset<Sprite>> sprites;
    for (const std::string& name : names) {
      const Asset<Sprite> sprite = co_await ResourceManager::Instance()->GetSpriteAsync(name);
      if (!sprite) continue;
      clearing.Stop();
      // Judged by the pictures loaded so far, not by the position in the list: if the first name
      // fails, the second picture still appears without the delay.
      co_await ShowNext(sprite, sprites.empty());
      sprites.push_back(sprite);
    }
    // The number of pictures no longer changes here, so with two or more this runs until Stop ends
    // the task.
    for (size_t next = 0; sprites.size() > 1; ++next) co_await ShowNext(sprites[next % sprites.size()], false);
  }

  // Fades to a neutral picture if the new one takes long, since the previous page may have shown another event's.
  Task<> ClearIfLate() {
    co_await Seconds(0.5);
    co_await Blend(Neutral(), 0.3);
  }

  static Asset<Sprite> Neutral() {
    ResourceManager& resources = *ResourceManager::Instance();
    const std::vector<std::string> names = GeneralBackgrounds();
    // Takes only a picture that is already in memory, since this is the fallback for slow loading.
    // If there is none, the built-in one serves.
    const auto loaded =
        std::ranges::find_if(names, [&](const std::string& name) { return resources.CheckSpriteIsLoad(name); });
    return loaded == names.end() ? FindAsset<Sprite>("screen_backdrop") : resources.GetSpriteDirect(*loaded);
  }

  Task<> ShowNext(Asset<Sprite> sprite, bool isFirst) {
    // The previous picture stands for 2.5 seconds before the fade of 1 second, so later pictures
    // follow every 3.5 seconds.
    if (!isFirst) co_await Seconds(2.5);
    co_await Blend(std::move(sprite), isFirst ? 0.3 : 1);
  }

  // The picture shown so far moves to the lower image and stays visible there, while the new one
  // fades in above it. An earlier fade is ended first, as it would change the same alpha.
  Task<> Blend(Asset<Sprite> sprite, double seconds) {
    KillTweensOf(*upper);
    lower->SetSprite(upper->GetSprite());
    upper->SetSprite(std::move(sprite));
    upper->SetAlpha(0);
    co_await FadeTo(*upper, 1, seconds);
  }

  Ref<Image> lower, upper;
  std::vector<std::string> shown;
  Work cycle, clearing;
};
static const BuiltInPictures pictures("library");
static const KnownComponent<StoryBackdrop> knownBackdrop;
static const KnownComponent<StorySelectScreenController> knownStorySelectScreenController;

namespace {

constexpr double pageFadeSeconds = 0.4;

StoryScreenType ViewOf(StoryScreenName name) {
  using enum StoryScreenName;
  // Relies on the order of the enum: names outside this range aren't story screens and lead to the
  // top page. Those inside it that aren't tested below belong to the events, so a new name in the
  // range lands there too.
  if (name < MainStory || name > StoryRallyPeekStory) return StoryScreenType::Top;
  if (name == MainStory) return StoryScreenType::Main;
  if (name == Favorite) return StoryScreenType::Favorite;
  return name == IkuseiStory || name == CardStory || name == LoveStory ? StoryScreenType::Chara
                                                                       : StoryScreenType::Event;
}

}  // namespace

std::vector<std::string> GeneralBackgrounds() {
  return Store().scenario_select_bg_table->GetBGNames(ScenarioType::all, 0);
}

StorySelectScreenController& StorySelectScreenView::Screen() const { return StorySelectScreenController::Above(*this); }
void StorySelectScreenView::OnBackButton() { Screen().OpenScreen(StoryScreenType::Top); }

StorySelectScreenController& StorySelectScreenController::Above(const Component& part) {
  return *part.object.GetInParents<StorySelectScreenController>();
}

// ---- opening and closing the tab

void StorySelectScreenController::Init() {
  // As long as the tab still has to be explained, the top page opens, whatever page is remembered.
  const bool isExplained = !TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Story);
  OpenScreen(isExplained ? ViewOf(Remembered().story_screen_name) : StoryScreenType::Top);
}

void StorySelectScreenController::Close() {
  const auto returnToTop = [this] {
    // Tested inside the callback, because the page can change or be cleared while the favourites
    // are being sent. On the top page nothing happens, so the music isn't started again either.
    if (!actualView || actualScreen == StoryScreenType::Top) return;
    AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
    OpenScreen(StoryScreenType::Top);
  };
  AfterSendingFavorites({*this, returnToTop});
}

void StorySelectScreenController::Leave() {
  // Stopping the task also ends the tap block of a page that is still opening. The curtain is
  // therefore put up afterwards, and stays for the fade.
  presenting.Stop();
  dontTouchScreen->SetActive(true);
  // Present normally does this at its end; here it covers a tab that is left before the page was
  // shown.
  if (Remembered().IsMoveStorySelect()) Remembered().ResetStoryScreen();
  AfterSendingFavorites({});
}

void StorySelectScreenController::Clear() {
  backdrop->Stop();
  // Reset so that the next Change doesn't try to fade out a destroyed page. DestroyChildren also
  // removes a former page that is still fading.
  actualView = nullptr;
  DestroyChildren(*pages);
}

// ---- pages

void StorySelectScreenController::OpenScreen(StoryScreenType screen) {
  // Indexed by StoryScreenType, so the order has to match the enum. None and Top share the first
  // two entries; Favorite, with the value 5, is the last.
  constexpr void (*openers[])(StorySelectScreenController&) = {OpenStoryTop,     OpenStoryTop,     OpenMainStories,
                                                               OpenCharaStories, OpenEventStories, OpenFavoriteStories};
  actualScreen = screen;
  stampRallyButton->SetActive(screen == StoryScreenType::Main &&
                              !Store().stampRallyCardTable->GetActivePageList().empty());
  debug_obj->SetActive(Util::IsDebug() && screen == StoryScreenType::Top);
  openers[int(screen)](*this);
}

void StorySelectScreenController::Change(StorySelectScreenView& page, Task<> init) {
  presenting.Stop();
  // actualView has to be the new page before Present starts, since Present fades in whatever it
  // refers to.
  if (const Ref<StorySelectScreenView> former = std::exchange(actualView, page)) {
    CanvasGroup& group = *former->object.Get<CanvasGroup>();
    // The former page may still be fading in; that tween would work against the fade-out.
    KillTweensOf(group);
    FadeTo(group, 0, pageFadeSeconds).OnComplete([&group] { Destroy(group.object); });
  }
  presenting = StartTask(Present(std::move(init)));
}

Task<> StorySelectScreenController::Present(Task<> init) {
  {
    // The braces end this block before OnShown, so that the page can already take taps there.
    const TapBlock untilShown = BlockTaps();
    co_await init;
    co_await FadeTo(*actualView->object.Get<CanvasGroup>(), 1, pageFadeSeconds);
  }
  // Home's loading leaves this to the page.
  if (Remembered().IsMoveStorySelect()) SceneManager::Instance()->FadeCurtainOut();
  // Only reset now, because the line above still has to know whether the player came back from a
  // story. Without the reset, the next Init would open the remembered page again.
  Remembered().ResetStoryScreen();
  actualView->OnShown();
}

void StorySelectScreenController::OnBackButton() {
  if (dontTouchScreen->IsActiveSelf()) return;
  // Keeps the page of the moment of the tap, since actualView can change while the request is
  // running.
  AfterSendingFavorites({*actualView, [view = actualView] { view->OnBackButton(); }});
}

void StorySelectScreenController::SetTitleText(std::string title) { titleText->SetText(std::move(title)); }

void StorySelectScreenController::SetBackground(std::vector<std::string> names) {
  std::erase(names, "none");
  backdrop->Show(std::move(names));
}

void StorySelectScreenController::OpenStampRallyWindow() {
  HomeSceneController::Instance()->OpenStampRallyWindow("Story", {}, actualView->GetPartIdValue(), false);
}

// ---- starting stories

void StorySelectScreenController::Play(StoryType type, int id, std::optional<StoryScreenName> screenName) {
  // A mini conversation plays in a window above the page, so no scene is loaded and no voice
  // question is asked.
  if (type == StoryType::MiniConversation) return PlayMiniConversationStory(id, {});
  const story::StoryKind& kind = KindOf(type);
  const StoryLaunch story{type, id, kind.ScriptName(id), screenName.value_or(kind.screen)};
  // Without a script it is a duo dialogue, which starts without the question about voices.
  if (story.scriptName.empty()) return GoToStory(story, false);
  Instantiate<VoiceConfirmWindow>(&Windows()).Init(story);
}

// Goes to GoToStory directly, without VoiceConfirmWindow, so that these episodes neither set the
// bookmark nor pass the campaign check.
void StorySelectScreenController::OpenIkuseiStoryPlayConfirmWindow(int epiId, std::string scriptName, bool isFavorite) {
  const StoryLaunch story{StoryType::Ikusei, epiId, std::move(scriptName),
                          isFavorite ? StoryScreenName::Favorite : StoryScreenName::IkuseiStory};
  Dialog::Confirm("育成ストーリー再生確認", "育成ストーリーを再生しますか？",
                  Unowned{[story] { GoToStory(story, true); }})
      .BlueTitle()
      .Show();
}

void StorySelectScreenController::PlayMiniConversationStory(int scenarioId, Callback<> onFinish) {
  const int event = int(Store().caulisMiniTalkTable->GetInfo(scenarioId).event_id);
  // Filled before the presenter is created and initialized. Event 5 and scenario 12 give the
  // script name "scenario_minitalk_5-12".
  Store().story_to_read = {.story_type = StoryType::MiniConversation,
                           .story_id = scenarioId,
                           .script_name = fmt::format("scenario_minitalk_{}-{}", event, scenarioId),
                           .is_voice = true};
  auto& talk = Instantiate<story::MiniConversationPresenter>(&Windows());
  talk.InjectDataPack({.OnFinishPlayAction = std::move(onFinish)});
  talk.Initialize();
}

// ---- favourites

void StorySelectScreenController::OnAddFavoriteButton() {
  // Text that isn't a number counts as 99, and numbers below 1 are raised to 1: "0" adds one
  // favourite.
  const int count = std::max(Strings::ToInt(debug_favorite_num->GetText()).value_or(99), 1);
  ApiManager::Instance()->Post(DebugAddScenarioFavoritesAPI(count),
                               {*this, [this] { debug_favorite_num->SetQuietly(""); }});
}

void StorySelectScreenController::OnResetFavoriteButton() {
  ApiManager::Instance()->Post(DebugResetScenarioFavoritesAPI(), {});
}

// Needs a living HomeSceneController, so the windows can only be opened within Home.
Object& StorySelectScreenController::Windows() { return *HomeSceneController::Instance()->ScreenRect; }

void ShowStoryNotice(std::string_view text) { Dialog::Notice("確認", text).OrTapBeside().Show(); }

void StorySelectScreenController::Describe(Description& d) {
  using T = StorySelectScreenController;
  d.Members<&T::titleText, &T::backdrop, &T::pages, &T::dontTouchScreen, &T::stampRallyButton, &T::debug_obj,
            &T::debug_favorite_num, &T::OnBackButton, &T::OpenStampRallyWindow, &T::OnAddFavoriteButton,
            &T::OnResetFavoriteButton>();
}

}  // namespace Home
