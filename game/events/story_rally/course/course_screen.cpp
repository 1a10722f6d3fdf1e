/*
 * Turns what the player does on the walk's screen into answers that a caller can await, and shows
 * the state that the caller passes in. ShowGroup comes first and hides the reward and peek
 * buttons; ShowCourse and ShowPeek bring them back once there is something to decide about them.
 * AwaitTap opens `tapped`, which either a square or the peek button answers; such input at other
 * times is dropped. The questions to the player return plain values, so the caller needn't know
 * about the windows.
 */
#include "events/story_rally/course/course_screen.h"

#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/stories/scenario_select_info.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/course/course_windows.h"
#include "events/story_rally/rewards/travel_rewards.h"
#include "events/story_rally/scene/rally_scene.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "resources/audio_manager.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<CourseScreen> knownCourseScreen;

void CourseScreen::OnStart() {
  map->tapped.Add(*this, [this](const MapInfo& square) {
    if (const auto& hint = TextTutorialController::Instance()) hint->SkipToNextPass();
    // Squares can be tapped while nobody waits, for example while a scenario is being prepared;
    // then there is no answer to give to.
    if (tapped) tapped->Give(square);
  });
}

// ---- what it shows

void CourseScreen::ShowGroup(int group) {
  countryImage->SetSprite(FindAsset<Sprite>(fmt::format("mark_country_{}", group)));
  ribbonText->SetText(OrEmpty(Store().eventStoryRallyGroupTable->GetInfoByGroupId(group)).name);
  rewardButton->SetActive(false);
  peekButton->object.SetActive(false);
}

void CourseScreen::HideClouds() { clouds->object.SetActive(false); }

static bool Gives(const std::optional<StoryRallyFirstRewardInfo>& reward) {
  return reward && int(reward->RewardGroupId) > 0;
}

// Looks in three places: the first reward of the country, the first rewards for choosing
// companions, and the rewards in the master data of the country's courses. A reward group id of 0
// or less means no reward. Without any RewardInfos the result is false.
bool HasAnyReward(const EventStoryRallyInfo& progress) {
  return std::ranges::any_of(progress.RewardInfos, [](const StoryRallyRewardInfo& group) {
    const auto courses = Store().eventStoryRallyCourseTable->GetInfosByStoryGroupId(group.StoryGroupId);
    return Gives(group.FirstStoryGroupReward) ||
           std::ranges::any_of(group.FirstEffectiveSelectRewards, [](const auto& one) { return Gives(one); }) ||
           std::ranges::any_of(courses, [](const auto& course) {
             return course.first_reward_group_id > 0 || course.clear_reward_group_id > 0;
           });
  });
}

void CourseScreen::ShowCourse(int course, const EventStoryRallyInfo& progress) {
  ribbonText->SetText(OrEmpty(Store().eventStoryRallyCourseTable->GetInfo(course)).course_name);
  rewardButton->SetActive(HasAnyReward(progress));
  // The clouds are already gone if HideClouds was called or an earlier call faded them out. Then
  // the course appears without the sound and the fade.
  if (!clouds->object.IsActiveSelf()) return;
  AudioManager::Instance()->PlaySe("rally_blindfold_se");
  FadeTo(*clouds, 0, 0.8).OnComplete([this] { clouds->object.SetActive(false); });
}

void CourseScreen::ShowPeek(bool isOffered, bool isNew) {
  peekButton->object.SetActive(true);
  // Without an offer the button stays visible but can't be used, and both marks are hidden.
  SetUsable(*peekButton, isOffered);
  peekSparkle->SetActive(isOffered);
  peekUnread->SetActive(isOffered && isNew);
}

void CourseScreen::ShowFirstSquareHint() {
  const MapIcon* const first = map->FirstIcon();
  const int event = int(CurrentEvent());
  if (!first || Util::LoadInt(Util::PPKeys::StoryRallyCourseTutorialPlayedEventId, -1) == event) return;
  // Saved before the hint appears, so it counts as seen even if the player leaves while it is
  // open. Storing the event's id instead of a flag makes the hint come again in the next event.
  Util::SaveInt(Util::PPKeys::StoryRallyCourseTutorialPlayedEventId, event);
  Util::Save();
  // The position is read once, so the map has to be scrolled to its current set before this call.
  const Vec3 seen = first->object.WorldPosition();
  const Affine& parent = windowParent->ToWorld();
  // Converts from world units to those of windowParent, which works as long as the parent isn't
  // rotated. With the parent's origin at x = 100 and a scale of 0.5, a square at x = 300 gets (300
  // - 100) / 0.5 = 400.
  const Vec2 place{(seen.x - parent.origin.x) / windowParent->WorldScale().x,
                   (seen.y - parent.origin.y) / windowParent->WorldScale().y};
  Store().InitTutorialController({{.text = {"タップして\n進んでみよう！"},
                                   .text_pos = {{place.x, place.y - 140}},
                                   .point_pos = {{place.x, place.y - 85}},
                                   .point_rotation = {90},
                                   .highlight_images = {first->object},
                                   .restrict_tap_highlight = true}},
                                 windowParent.Get());
}

// ---- the player's actions

Task<std::optional<MapInfo>> CourseScreen::AwaitTap() {
  // A new answer for each wait, so that an earlier tap can't end this one. Only one caller may
  // wait at a time, since a second call would replace the answer of the first.
  tapped.emplace();
  const std::optional<MapInfo> square = co_await *tapped;
  tapped.reset();
  co_return square;
}

void CourseScreen::OnPeek() {
  if (tapped) tapped->Give(std::nullopt);
}

void CourseScreen::OnMenu() {
  // Otherwise the companion could make an idle comment while the player is reading the window.
  wizard->StopWaiting();
  Instantiate<MenuWindow>(windowParent.Get()).Open();
}

void CourseScreen::OnReward() {
  wizard->StopWaiting();
  const StoryRallySceneManager& scene = *StoryRallySceneManager::Instance();
  Instantiate<StoryRallyRewardView>(windowParent.Get())
      .Initialize(scene.progress->RewardInfos, scene.run.group, scene.run.course, scene.CalcMiniGameBonusRate());
}

Task<int> CourseScreen::ChooseCourse(int group, std::shared_ptr<EventStoryRallyInfo> progress) {
  return Instantiate<CourseSelectWindow>(windowParent.Get()).Choose(group, std::move(progress));
}

Task<bool> CourseScreen::AskToPeek() const {
  const Dialog question =
      Dialog("覗く", "この先は、コース最後のお話です。\nその前に、仲間たちの様子を覗いていきますか？")
          .Button("いいえ", Dialog::white)
          .Button("覗く", Dialog::pink)
          .ClosesWith(1);
  // Answers count the buttons from 1, so 2 is the button that accepts. Closing the dialog gives 1
  // and counts as a refusal.
  co_return co_await question.Ask() == 2;
}

Task<int> CourseScreen::ChooseEpilogue(int course, int normal, int trueOne) const {
  const auto& info = OrEmpty(Store().eventStoryRallyCourseTable->GetInfo(course));
  const auto& group = OrEmpty(Store().eventStoryRallyGroupTable->GetInfoByGroupId(info.story_group_id));
  // Only the country's ending is checked, because only that one is advertised as unread in the
  // text.
  const bool isNew = !Store().scenario_select_info->StoryRallyScnarioIsUnlocked(trueOne);
  const Dialog question =
      Dialog("最後のお話", fmt::format("{}には、もうひとつの結びがあります。{}\nどちらを読みますか？", group.name,
                                       isNew ? "\n<color=#ff1568>まだ読んでいません！</color>" : ""))
          .Button("戻る", Dialog::blue)
          .Button("コース最終話", Dialog::white)
          .Button("全景の最終話", Dialog::pink)
          .ClosesWith(1)
          .OrTapBeside();
  const int answer = co_await question.Ask();
  // The answers follow the order of the buttons above: 2 is the end of the course, 3 that of the
  // country. Anything else, such as going back, becomes -1. Whoever reorders the buttons has to
  // change this line too.
  co_return answer == 2 ? normal : answer == 3 ? trueOne : -1;
}

void CourseScreen::Describe(Description& d) {
  using T = CourseScreen;
  d.Members<&T::map, &T::wizard, &T::countryImage, &T::ribbonText, &T::clouds, &T::rewardButton, &T::peekSparkle,
            &T::peekUnread, &T::windowParent, &T::peekButton, &T::OnPeek, &T::OnMenu, &T::OnReward>();
}

}  // namespace StoryRally
