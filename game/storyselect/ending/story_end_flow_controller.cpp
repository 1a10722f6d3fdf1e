/*
 * Plays a story and then works through its end as one chain of awaited steps: the report to the
 * server, the reward window, the notice about a completed part, and the next story or the way
 * back. The end of playback starts CallScenarioReadApi, which steers all this and hands over to
 * EndInTutorial while the tutorial lasts. The chain puts the next story into story_to_read halfway
 * through, so the finished story's id is passed along as a parameter. LeaveStory finds the way
 * back from sceneName, which must therefore survive until then.
 */
#include "storyselect/ending/story_end_flow_controller.h"

#include "core/format.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/items/rewards.h"
#include "data/player/tutorial_util.h"
#include "data/shops/archive_shop.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/main_story_tables.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "engine/answer.h"
#include "engine/templates/templates.h"
#include "framework/controls/back_key_binding.h"
#include "framework/windows/dialog.h"
#include "net/post_and_wait.h"
#include "net/story_api.h"
#include "popup/windows/story_windows.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "resources/sharing.h"
#include "resources/story_kinds.h"
#include "shell/destinations.h"
#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "storyselect/ending/next_story_confirm_window.h"

using namespace Manager;

namespace story {

static const KnownComponent<StoryEndFlowController> knownStoryEndFlowController;

namespace {

StoryToReadInfo& Story() { return *Store().story_to_read; }

// Decides whether the window for a first reading opens. Only events look at is_read and at
// campaigns; the other types that get past the first line have the window each time they reach
// this point.
bool HasFirstReadWindow(StoryType type, int id, bool is_read) {
  using enum StoryType;
  if (type == LoginStory || type == Caulis || type == AfMiniTalk || type == StoryRally) return false;
  if (type != Event) return true;
  auto& status = *Store().scenario_select_info;
  const bool isLent =
      status.WelcomeCampaignIsUnlocked(id, true) || status.EventCampaignIsUnlocked(id) || status.IsReadAsWelcomeCP();
  // Uses up the mark that CallScenarioReadApi sets for a welcome reading, so that it doesn't
  // affect a later event story. It has to follow isLent, which reads the mark.
  status.UpdateIsReadAsWelcomeCP(false);
  return !isLent && !is_read;
}

std::string ShareInvitation(float part) {
  const RewardGroupId group = Store().main_scenario_share_reward_table->GetInfo_PartID(part).reward_group_id;
  const std::vector<RewardInfo>& rewards = Store().reward_group_table->GetInfo(group).info;
  // Without rewards the text is empty, and the notice then shows only its title. Of several
  // rewards, only the first is named.
  if (rewards.empty()) return "";
  return Format(
      "<size=24>第{0}部を全て読了しました！\nメインストーリー一覧画面から読了をシェアすると\n"
      "{1}×{2}個を獲得します</size>",
      part, rewards[0].GetName(), rewards[0].count);
}

void PrepareArchiveShop() {
  Story().sceneName.clear();
  // The shop is found in steps: story to event, event to chapter, chapter to shop.
  const EventId event = Store().event_scenario_table->GetSingleScenario(Story().story_id).event_id;
  const int chapter = Store().event_scenario_chapter_table->GetSingleChapterInfo(event).event_scenario_chapter_id;
  Home::GoTo::NoteArchiveShop(Store().archive_shop_item_table->GetArchiveShopIdByEventScenarioChapterId(chapter));
  Store().homeScreenDisplayInfo->SetMenuScreen(Home::MenuScreenStatus::item_shop);
}

// The scenes to return to, by StoryToReadInfo::sceneName. Any other name leads Home.
constexpr struct ReturnPlace {
  std::string_view name, scene;
  // Whether auto mode may go on after the return; LeaveStory ends it for the other places and for
  // names that aren't listed.
  bool keepsAuto;
  // Called by LeaveStory after it has asked for the scene. The entry CaulisDungeon does nothing
  // here, so its sceneName stays set.
  void (*prepare)();
} returnPlaces[] = {{"Cooking", "Cooking", false, ForgetReturnPlace},
                    {"CaulisDungeon", "CaulisDungeon", true, [] {}},
                    {"ArchiveShop", "Home", false, PrepareArchiveShop}};

// Gives nullptr for an empty or unlisted name. "Title" isn't listed either; CallScenarioReadApi
// handles it separately.
const ReturnPlace* FindReturnPlace(std::string_view name) {
  const auto place = std::ranges::find(returnPlaces, name, &ReturnPlace::name);
  return place == std::end(returnPlaces) ? nullptr : place;
}

}  // namespace

Task<bool> SendFavoriteChanges() {
  if (!Store().scenario_favorites_info->IsChangeFavorite()) co_return true;
  co_return co_await PostAndWait(ScenarioFavoritesAPI());
}

void ForgetReturnPlace() {
  Story().sceneName.clear();
  Store().homeScreenDisplayInfo->SetStoryScreenName(StoryKind::Screen::StorySelect, 0, false);
  Store().homeScreenDisplayInfo->ResetScreenName();
}

void LeaveStory() {
  // Looked up first, because prepare may clear sceneName. The pointer leads into the constant
  // table, so it stays valid after that.
  const ReturnPlace* const place = FindReturnPlace(Story().sceneName);
  if (Store().storyIsAuto && !(place && place->keepsAuto)) Player().menuController->DisableAuto();
  SceneManager::Instance()->LoadScene(place ? place->scene : "Home");
  if (place) place->prepare();
}

// ---- the start

void StoryEndFlowController::OnCreate() {
  if (!backKey)
    return Debug::LogError("[StoryEndFlowController] backKeyが未設定のため、バックキーの種類指定ができない");
  backKey->SetOutside();
}

void StoryEndFlowController::OnStart() {
  // Kept for the whole scene and used by the steps at the end, so it must be set before anything
  // else here.
  type = Story().story_type;
  SendPlayEvent(Story().script_name);
  AudioManager::Instance()->SwitchVolume(VolumeType::Story);
  player->menuController->SetFavoriteUsable(true);
  // The first callback lifts the curtain, and the second starts the chain of steps when the story
  // is over.
  player->Play({Story().script_name, type, Story().is_voice}, [] { SceneManager::Instance()->FadeCurtainOut(); },
               {*this, [this] { StartTask(CallScenarioReadApi()); }});
}

void StoryEndFlowController::SendPlayEvent(const std::string& scriptName) const {
  namespace Names = Util::AttributionEventName;
  const auto send = [&](std::string_view event) { Util::SendAttributionEvent(event, {{"name", scriptName}}); };
  send(Names::story);
  if (type != StoryType::MainStory) return;
  send(Names::story_main);
  // A main story of part 1.5 sends three events: story, story_main and story_main_1_5. A part that
  // isn't in this list sends only the first two.
  for (const auto& [part, event] :
       {std::pair(1.f, Names::story_main_1), {1.5f, Names::story_main_1_5}, {2.f, Names::story_main_2}})
    if (part == PartOf(Story().story_id)) send(event);
}

// ---- the end of a story; if a request fails, the flow stops, and the request's dialog leads the player away

Task<> StoryEndFlowController::CallScenarioReadApi() {
  // Copied now, because story_id is overwritten below when there is a next story, while the report
  // and the windows are about the finished one.
  const int id = Story().story_id;
  const std::string sceneName = Story().sceneName;
  player->menuController->SetSkipUsable(false);
  if (type == StoryType::AfMiniTalk) AfUtil::SetPlayed();
  // Goes back to the title without reporting anything to the server.
  if (Story().storyServer) co_return SceneManager::Instance()->LoadScene("Title");
  if (!TutorialUtil::TutorialEnd()) co_return co_await EndInTutorial(id);

  const StoryEnd end = JudgeEnd(type, id);
  if (end.isWelcomeReading) Store().scenario_select_info->UpdateIsReadAsWelcomeCP(true);
  // 0 means that there is no next story. Otherwise the store is filled here, so that
  // NextStoryConfirmWindow only has to load the scene again.
  if (end.next != 0) {
    Story().story_id = end.next;
    Story().script_name = KindOf(type).ScriptName(end.next);
  }
  // A first reading or a campaign story is reported, which sends the favorites too. A story read
  // again without a next one goes straight back to "Title" if it came from there; in the remaining
  // cases only the favorites are sent.
  if (!end.is_read || end.is_campaign) {
    if (!co_await Report(id)) co_return;
    co_await OpenGetFirstReadRewardWin(id, end.is_read);
    // Left out only if the player is about to return to a listed place. From "Cooking" without a
    // next story there is no notice; with one, there is.
    if (end.next != 0 || !FindReturnPlace(sceneName)) co_await OpenReadShareWin(id);
  } else if (end.next == 0 && sceneName == "Title") {
    co_return SceneManager::Instance()->LoadScene("Title");
  } else if (!co_await SendFavoriteChanges()) {
    co_return;
  }
  end.next != 0 ? OpenNextStoryPlayWin(end.next) : LeaveStory();
}

Task<bool> StoryEndFlowController::Report(int id) {
  // The favorites follow only once the reading is accepted, so false means that one of the two
  // requests failed.
  if (!co_await PostAndWait(ScenarioReadApi(type, id))) co_return false;
  co_return co_await SendFavoriteChanges();
}

Task<> StoryEndFlowController::EndInTutorial(int id) {
  using namespace TutorialUtil;
  if (!co_await Report(id)) co_return;
  const int step = TutorialValue();
  // Only the three story steps move on by one; at another step the value stays as it is. This
  // waits for the report, so a failed request doesn't advance the tutorial.
  if (step == flag_story1 || step == flag_story2 || step == flag_story3) SetForceTutorialValue(step + 1);
  // Passes false for is_read, so the tutorial's story counts as a first reading.
  co_await OpenGetFirstReadRewardWin(id, false);
  LoadNextTutorial();
}

Task<> StoryEndFlowController::OpenGetFirstReadRewardWin(int id, bool is_read) {
  if (!HasFirstReadWindow(type, id, is_read)) co_return;
  const bool wasLent = TutorialUtil::TutorialEnd() && !KindOf(type).IsUnlocked(id);
  if (wasLent) co_return;  // the campaign that had made the story readable has ended, so there was no reward
  // The window's callback holds a copy that shares its state, so the wait below ends when the
  // window closes.
  const Signal closed;
  auto& window = Instantiate<StoryFirstReadingWindow>(windowParent.Get());
  // Looking at the reward's details ends auto mode, so the flow doesn't run on by itself
  // afterwards.
  window.reward->onDetails.Add(*this, [this] { player->menuController->DisableAuto(); });
  window.Init(type, id, Unowned{[closed] { closed.Give(); }});
  co_await closed;
}

Task<> StoryEndFlowController::OpenReadShareWin(int id) {
  const auto& shares = *Store().mainScenarioShareRewardReceiveInfo;
  if (type != StoryType::MainStory || !shares.IsInit) co_return;
  const float part = PartOf(id);
  // The notice appears only while the whole part is read and its reward for sharing hasn't been
  // received.
  if (!shares.HasReadAll_PartId(part) || shares.HasReceive_PartId(part)) co_return;
  player->menuController->DisableAuto();
  // Waits for the player's answer, so the question about the next story can't open on top of the
  // notice.
  co_await Dialog::Notice(Format("第{0}部 全話読了", part), ShareInvitation(part)).BlueTitle().Ask();
}

void StoryEndFlowController::OpenNextStoryPlayWin(int id) {
  Debug::Log("has next story");
  Instantiate<NextStoryConfirmWindow>(windowParent.Get()).Init(type, id);
}

void StoryEndFlowController::Describe(Description& d) {
  using T = StoryEndFlowController;
  d.Members<&T::player, &T::windowParent, &T::backKey>();
}

}  // namespace story
