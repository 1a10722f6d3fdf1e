/*
 * Sends the outcome of a walk to the server and presents the reply, first in the result window and
 * then in further windows. Play is the coroutine that drives it: it waits on signals from the
 * player and from the windows, so that the announcements come one at a time. Only after the last
 * of them can the player close the result and leave. RallyNotice destroys itself once it has
 * closed, so its callers keep just the signal that Open returned.
 */
#include "events/story_rally/result/result_manager.h"

#include "cooking/common/face_row.h"
#include "core/format.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/story_rally/dining_hall_tables.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/item_tables.h"
#include "data/master/rows.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/course/companion.h"
#include "events/story_rally/scene/wizard_loading.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "net/post_and_wait.h"
#include "popup/windows/event_point_rewards.h"
#include "popup/windows/reward_windows.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "util/names.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<ResultManager> knownResultManager;

// ---- the report

static EventStoryRallyTurnClearAPI::Report ReportOf(const RallyRun& run, const EventStoryRallyInfo& progress) {
  // The count sent includes the walk being reported: a stored count of 4 is sent as 5. A course
  // without a record gives a null pointer here and is sent as 1.
  const auto* course = progress.GetUnlockedCourseInfo(run.course);
  return {.course_id = run.course,
          .play_count = (course ? course->PlayCount : 0) + 1,
          .effective_select_id = run.companion,
          .read_peek_id = run.peekState == PeekState::Done ? run.peek : -1,
          .read_select_scenario_ids = run.forks,
          .minigame_result_ids = run.teas,
          .read_epilogue_id = run.epilogue};
}

Task<> ResultManager::Play(RallyRun run, std::shared_ptr<EventStoryRallyInfo> progress,
                           Ref<EffectiveSelectCharacterController> companion) {
  if (StoryRallyEventEndWindow::OpenCheck(run.event)) co_return;
  const auto report = std::make_shared<EventStoryRallyTurnClearAPI>(ReportOf(run, *progress));
  if (!co_await PostAndWait(report)) co_return;  // a dialog leads the player away; the save of the walk remains

  const auto* info = Store().eventStoryRallyEffectiveSelectTable->GetInfo(ResourceEvent(), run.companion);
  commentText->SetText(OrEmpty(info).comment);
  ShowRewards(*report->Info, MiniGameBonus(*Store().eventStoryRallyGlobalTable, ResourceEvent(), run.teas));
  companion->SetFrame(*figureFrame);
  // The button stays hidden until the further windows are done. OnClose ignores a request while it
  // is hidden, so the wait for `closed` below cannot end early.
  closeButton->object.SetActive(false);
  const Signal open;
  AudioManager::Instance()->PlaySe("rally_clearwindow_popup_se");
  // The callback holds a copy of the signal. Copies share one state, so giving this one resumes
  // the wait below.
  resultWindow->Open([open] { open.Give(); });
  co_await open;
  co_await ShowFrontWindows(*report->Info, run.group);

  AudioManager::Instance()->PlaySe("rally_goalwindow_popup_se");
  companion->PlayWinAnimation();
  closeButton->object.SetActive(true);
  co_await closed;
  // Set before the scene changes, so that the choice of screen is in place when Home loads.
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene<WizardLoadingAnimation>("Home");
}

void ResultManager::OnClose() {
  if (closeButton->object.IsActive()) closed.Give();
}

// ---- rewards

void ResultManager::ShowRewards(const ResultInfo& result, int bonus) {
  for (const RewardInfo& reward : result.FirstEffectiveSelectRewardInfos) AddReward(reward, "初回報酬");
  for (const RewardInfo& reward : result.FirstCourseRewardInfos) AddReward(reward, "初回報酬");
  // The course's regular rewards carry a label only if the minigame gave a bonus: 20 shows
  // "ボーナス+20％". The label is all that the bonus changes here; the rewards are shown as the
  // server's reply lists them.
  for (const RewardInfo& reward : result.CourseRewardInfos)
    AddReward(reward, bonus > 0 ? fmt::format("<size=15>ミニゲーム\nボーナス+{}％</size>", bonus) : "");
}

void ResultManager::AddReward(const RewardInfo& reward, std::string label) {
  Object& cell = Instantiate(TemplateNamed("StoryRally::ResultReward"), rewardParent.Get());
  Store().GetSingleRewardItem(reward, cell.Find("Place"), {}).object.SetLocalScale(0.8f);
  cell.Find("Label")->SetActive(!label.empty());
  cell.Find("Label/Text")->Get<Text>()->SetText(label);
}

// ---- further announcements

Task<> ResultManager::ShowFrontWindows(ResultInfo result, int group) {
  // Each announcement has its own sign that it is not needed: an empty list, the id -1, zero
  // points or an unset flag. The result was taken by value, so this coroutine still owns it after
  // each wait. Of several rewards for a country, only the first is announced.
  if (!result.FirstStoryGroupRewardInfos.empty())
    co_await ShowTreasure(group, result.FirstStoryGroupRewardInfos.front().id);
  if (result.FoodId != -1) co_await ShowFood(result.FoodId);
  if (result.GetEventPoint > 0) co_await ShowPoints(result.GetEventPoint);
  if (result.FirstAllCourseClearFlag) {
    const std::string& name = OrEmpty(Store().eventStoryRallyGroupTable->GetInfoByGroupId(group)).name;
    co_await ShowNotice("最後のお話",
                        fmt::format("common_icon_chara_{}", StoryRallySceneManager::Instance()->run.companion),
                        fmt::format("<color=#f65bb1>『{}全景の最終話』</color>が\n開放されました！", name));
  }
}

Task<> ResultManager::ShowNotice(std::string title, std::string picture, std::string text) {
  co_await Instantiate<RallyNotice>(windowParent.Get()).Open(std::move(title), std::move(picture), std::move(text), {});
}

Task<> ResultManager::ShowTreasure(int group, int item) {
  const std::string& country = OrEmpty(Store().eventStoryRallyGroupTable->GetInfoByGroupId(group)).name;
  co_await ShowNotice("お宝発見！", fmt::format("story_group_first_reward_{}", item),
                      fmt::format("{}で\n{}を獲得した！", country, Store().item_table->GetInfo(ItemID(item)).name));
}

Task<> ResultManager::ShowFood(int food) {
  const auto* dish = Store().eventStoryRallyFoodTable->GetInfo(food);
  // An id without a row in the table opens no window, and the caller goes on to the next
  // announcement.
  if (!dish) co_return;
  AudioManager::Instance()->PlaySe("cooking_window_popup_se");
  co_await Instantiate<RallyNotice>(windowParent.Get())
      .Open("新しい料理", Format(Util::story_rally_food_icon_prefix, food),
            fmt::format("{}を、\n食堂で出せるようになった！", DishName(food)), dish->cooking_character_ids);
}

Task<> ResultManager::ShowPoints(int points) {
  const EventInfo& events = *Store().event_info;
  // The stored total must already contain the points just won, because the old total is derived
  // from it: 1500 after winning 200 gives 1300 before.
  const int after = events.GetEventPointCount(), before = after - points;
  const ItemID item = events.GetEventPointID();
  auto& window = Instantiate<EventPointGetWindow>(windowParent.Get());
  const Signal tapped, gone;
  // This window takes the new total first, whereas ShowEventPointRewards below takes the old one
  // first.
  window.Open(after, before, 0, Format(Util::item_icon_outline_prefix, int(item)),
              Store().item_table->GetInfo(item).name, 0);
  window.SetCloseAction(Unowned{[tapped] { tapped.Give(); }});
  window.GetEventPointGetWindow().Open();
  // There are two waits, one for the player's tap and one for the end of the closing. The window
  // must exist until the second is over, so it is destroyed only then.
  co_await tapped;
  window.GetEventPointGetWindow().Close([gone] { gone.Give(); });
  co_await gone;
  Destroy(window.object);
  co_await ShowEventPointRewards(*windowParent, before, after,
                                 {.title = "イベント報酬", .text = "pt達成報酬を獲得しました"});
}

void ResultManager::Describe(Description& d) {
  using T = ResultManager;
  d.Members<&T::resultWindow, &T::figureFrame, &T::rewardParent, &T::windowParent, &T::commentText, &T::closeButton,
            &T::OnClose>();
}

// ---- the window of an announcement

Signal RallyNotice::Open(std::string title, std::string picture, std::string text, const std::vector<int>& faces) {
  titleText->SetText(std::move(title));
  messageText->SetText(std::move(text));
  ShowSprite(*image, picture);
  cooks->object.SetActive(!faces.empty());
  cooks->Show(Cooking::FacesOf(faces));
  window->Open();
  return closed;
}

void RallyNotice::OnClose() {
  window->Close([this] {
    // The signal is a member of this component, so it has to be given before the object is
    // destroyed.
    closed.Give();
    Destroy(object);
  });
}

void RallyNotice::Describe(Description& d) {
  using T = RallyNotice;
  d.Members<&T::window, &T::titleText, &T::messageText, &T::image, &T::cooks, &T::OnClose>();
}

}  // namespace StoryRally
