/*
 * Runs the screen of a mini conversation from loading to closing. Initialize prepares the player
 * and starts AfterBind, which loads the script and its files behind a loading screen, plays the
 * opening animation and then starts the conversation. When the player reports the end, the close
 * button appears. Closing sends the report that the story was read, stops the player, removes the
 * screen and calls the finishing action of DataPack.
 */
#include "story/talk/mini_conversation_presenter.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "engine/widgets/canvas.h"
#include "net/post_and_wait.h"
#include "net/story_api.h"
#include "resources/loading_screen.h"
#include "resources/sharing.h"
#include "resources/story_kinds.h"
#include "story/importer.h"
#include "story/talk/mini_conversation_player.h"

using namespace Manager;

namespace story {

using Presenter = MiniConversationPresenter;

static const KnownComponent<Presenter> knownPresenter;

// Needs story_to_read to be set before the screen is used.
static const StoryToReadInfo& Story() { return *Store().story_to_read; }

std::string MiniConversationDataPack::GetIconFileName(int iconNo) const {
  // A format in the data pack takes precedence. Without one, icon 3 is "minitalk_icon_3", or
  // "minitalk_tutorial_spot_icon_3" for a tutorial spot.
  if (!IconFileNameFormat.empty()) return Format(IconFileNameFormat, iconNo);
  return (IsTutorialSpot ? "minitalk_tutorial_spot_icon_" : "minitalk_icon_") + std::to_string(iconNo);
}

void Presenter::Initialize() {
  constexpr int aboveStack = 10;
  ScreenAnimator->Initialize();
  player->Initialize(DataPack.MessageTemplate);
  // Puts the canvas 10 above the foremost viewer: 200 gives 210. Outside a screen stack, it keeps
  // its own order.
  if (const auto* stack = object.GetInParents<Home::CaulisScreenStack>())
    canvas->SetOrder(stack->ForemostViewersSortingOrder() + aboveStack);
  ShowCloseButton(false);
  // Must come before AfterBind, because loading already asks OnGetIconFileName for the icons;
  // without it, their names would be empty.
  BindToModel();
  StartTask(AfterBind());
}

void Presenter::BindToModel() {
  player->OnGetIconFileName = [this](int iconNo) { return DataPack.GetIconFileName(iconNo); };
  player->OnShowCloseButton = [this] { ShowCloseButton(true); };
}

Task<std::shared_ptr<const StoryInfo>> Presenter::Load() {
  std::optional<StoryInfo> script = co_await FetchScript(Story().script_name);
  if (!script) co_return nullptr;
  const auto storyInfo = std::make_shared<const StoryInfo>(std::move(*script));
  co_await player->DownLoadStoryResources(storyInfo, DataPack.Place);
  co_return storyInfo;
}

Task<> Presenter::AfterBind() {
  const auto storyInfo = co_await WithLoadingScreen(Load());
  if (!storyInfo) co_return ReportUnreadableScript();
  co_await ScreenAnimator->ShowScreenAnimation(false);
  player->StartPlayStory(storyInfo);
}

void Presenter::ShowCloseButton(bool isShown) {
  _closeButton->SetActive(isShown);
  // This button is optional. It is shown while the close button is hidden, unless
  // notshowBackButton forbids it.
  if (_forceEndStoryButton) _forceEndStoryButton->SetActive(!isShown && !notshowBackButton);
}

void Presenter::OnCloseButton() {
  // isClosing stays true after the first tap, so further taps can't send the report or close the
  // screen again.
  if (!std::exchange(isClosing, true)) StartTask(CloseMiniConversationScreen());
}

// If a request fails, its own dialog tells the player; the screen closes anyway.
Task<> Presenter::SendReadFinishApis() {
  if (DataPack.IsTutorialSpot || DataPack.IsSkipReadApi) co_return;
  Util::SendAttributionEvent(Util::AttributionEventName::story, {{"name", Story().script_name}});
  const StoryKind& kind = KindOf(StoryType::MiniConversation);
  const int id = Story().story_id;
  // The request is left out only if the story is both unlocked and read. The event above is sent
  // even then.
  if (kind.IsUnlocked(id) && kind.IsRead(id)) co_return;
  co_await PostAndWait(ScenarioReadApi(kind.type, id));
}

Task<> Presenter::CloseMiniConversationScreen() {
  co_await SendReadFinishApis();
  player->ForceEndStory();
  // Copied, because the last path calls it after this object has been given up for destruction.
  const Callback<> finish = DataPack.OnFinishPlayAction;
  if (auto* stack = object.GetInParents<Home::CaulisScreenStack>())
    co_return stack->CloseScreen(ScreenAnimator.Get(), finish);
  co_await ScreenAnimator->HideScreenAnimation();
  Destroy(object);
  finish();
}

void Presenter::Describe(Description& d) {
  using T = Presenter;
  d.Members<&T::player, &T::ScreenAnimator, &T::canvas, &T::_closeButton, &T::OnCloseButton>();
  d.OptionalMembers<&T::_forceEndStoryButton>();
}

}  // namespace story
