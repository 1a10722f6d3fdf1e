/*
 * Takes the player from the lift to a chosen country. Choose awaits its steps in a fixed order: it
 * makes the buttons, opens the curtain and the window, plays the unlock animations, waits for a
 * confirmed tap and opens the lift's doors. MakeButtons fills `buttons` and `newGroups`, which
 * PlayUnlockEffects needs, and the buttons report taps through `tapped`, which AwaitChoice reads.
 * Choose ends on a white screen, from which FadeOut removes the lift.
 */
#include "events/story_rally/group_select/group_select.h"

#include "core/random.h"
#include "data/data_manager.h"
#include "data/events/story_rally/rally_save.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/story_rally/common/ask_once.h"
#include "events/story_rally/common/rally_services.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "util/storage/pp_keys.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<GroupSelect> knownGroupSelect;

using GroupInfo = EventStoryRallyGroupTable::Info;

int CalcRecommendGroupId(const std::vector<GroupInfo>& groups, const EventStoryRallyCourseTable& courses,
                         const EventStoryRallyInfo& progress, DateTime now) {
  // A country counts as played once one of its courses has a PlayCount above 0; a course that is
  // merely unlocked doesn't count.
  const auto wasPlayed = [&](const GroupInfo& group) {
    return std::ranges::any_of(courses.GetInfosByStoryGroupId(group.groupId), [&](const auto& course) {
      const auto* play = progress.GetUnlockedCourseInfo(course.course_id);
      return play && play->PlayCount > 0;
    });
  };
  const auto open =
      RowsWhere(groups, [&](const GroupInfo& group) { return group.startTime <= now && !wasPlayed(group); });
  // With orders 1, 2 and 3, of which 1 has been played, the result is the group with order 2. If
  // two share the lowest order, the earlier row wins.
  const auto first = std::ranges::min_element(open, {}, &GroupInfo::recommendOrder);
  return first == open.end() ? -1 : first->groupId;
}

// ---- a country's button

void GroupSelectButton::Init(const GroupInfo& group, bool isRecommended, bool needsEffect) {
  this->isRecommended = isRecommended;
  // Kept apart from the lock that only awaits its animation: SetUnlockedButtonEnabled must leave a
  // country alone if its date is still to come.
  isDateLocked = group.startTime > ServerNow();
  countryImage->SetSprite(FindAsset<Sprite>(fmt::format("mark_country_{}", group.groupId)));
  countryText->SetText(group.name);
  dateText->SetText(group.startTime.ToText("M/d\nHH:mm'解放'"));
  SetLockDisplay(needsEffect || isDateLocked);
}

void GroupSelectButton::SetLockDisplay(bool isLocked) {
  // The recommendation stays hidden behind a lock and appears once the country is unlocked.
  recommendedImage->SetActive(isRecommended && !isLocked);
  dateLock->object.SetActive(isLocked);
  // PlayUnlockEffect fades the lock to 0. The alpha is restored only after SetActive, so that an
  // unlocked country doesn't show its lock again.
  dateLock->SetAlpha(1);
  SetUsable(*button, !isLocked);
}

void GroupSelectButton::SetUnlockedButtonEnabled(bool enabled) {
  // Without this check, switching the buttons back on after the animations would also switch on
  // countries that haven't opened.
  if (!isDateLocked) button->SetOn(enabled);
}

Task<> GroupSelectButton::PlayUnlockEffect() {
  co_await Seconds(0.5);
  AudioManager::Instance()->PlaySe("rally_choices_unlock_se");
  unlockParticle->SetActive(true);
  Dim(*button->TargetImage(), false);
  co_await FadeTo(*dateLock, 0, 0.3);
  co_await Seconds(0.7);
  // Comes last, when the lock has faded out, and makes the button usable.
  SetLockDisplay(false);
}

void GroupSelectButton::Describe(Description& d) {
  using T = GroupSelectButton;
  d.Members<&T::button, &T::countryImage, &T::countryText, &T::dateText, &T::recommendedImage, &T::dateLock,
            &T::unlockParticle>();
}

// ---- the window

void GroupSelect::MakeButtons(const EventStoryRallyInfo& progress) {
  const EventId event = CurrentEvent();
  const auto groups = Store().eventStoryRallyGroupTable->GetInfosByEventId(int(event));
  // Worked out once for the whole list; each button then compares its own id with the result.
  const int recommended = CalcRecommendGroupId(groups, *Store().eventStoryRallyCourseTable, progress, ServerNow());
  for (const GroupInfo& group : groups) {
    // DateTime::Min marks a group that has no opening to celebrate: it's open from the start and
    // gets no unlock animation.
    const bool hasOpened = group.startTime != DateTime::Min && group.startTime <= ServerNow();
    const bool isNew = hasOpened && !StoryRallySaveController::IsGroupUnlockEffectPlayed(event, group.groupId);
    if (isNew) newGroups.push_back(group.groupId);
    auto& button = Instantiate<GroupSelectButton>(buttonParent.Get());
    button.Init(group, group.groupId == recommended, isNew);
    // Captures the id by value, since `group` refers to a local list that ends with this method.
    button.button->OnClick.Add(*this, [this, id = group.groupId] { tapped.Give(id); });
    buttons.push_back(button);
  }
}

Task<> GroupSelect::PlayUnlockEffects() {
  if (newGroups.empty()) co_return;
  // Neither a choice nor a way back is possible until the animations have ended.
  backButton->SetOn(false);
  for (const auto& button : buttons) button->SetUnlockedButtonEnabled(false);
  std::vector<Work> effects;
  const auto groups = Store().eventStoryRallyGroupTable->GetInfosByEventId(int(CurrentEvent()));
  // buttons[i] belongs to groups[i] because MakeButtons went through the same table rows in the
  // same order. The animations start together, not one after another.
  for (size_t i = 0; i < buttons.size(); ++i)
    if (Contains(newGroups, groups[i].groupId)) effects.push_back(StartChild(buttons[i]->PlayUnlockEffect()));
  co_await Until([effects] { return std::ranges::none_of(effects, &Work::IsRunning); });
  for (const auto& button : buttons) button->SetUnlockedButtonEnabled(true);
  backButton->SetOn(true);
  // Saved only after the animations have ended, so one that was interrupted plays again at the
  // next visit.
  StoryRallySaveController::SetGroupUnlockEffectPlayed(CurrentEvent(), newGroups);
}

static Question ConfirmationOf(const GroupInfo& group) {
  std::vector<std::string> faces;
  // The faces are those of effectiveSelectIds, the same characters from whom PlayVoice picks a
  // voice.
  for (const int id : group.effectiveSelectIds) faces.push_back(fmt::format("common_icon_chara_{}", id));
  return {Util::PPKeys::StoryRallyGroupSelectCheckSkipEventId, "旅の行き先",
          fmt::format("{}へ出かけますか？\nこのうちのひとりが、いっしょに歩きます。", group.name), faces};
}

Task<int> GroupSelect::AwaitChoice() {
  while (true) {
    // Each round needs an empty answer; the one from the round before would bring back the refused
    // country without a tap.
    tapped = {};
    const int group = co_await tapped;
    const Question question = ConfirmationOf(*Store().eventStoryRallyGroupTable->GetInfoByGroupId(group));
    const bool isChosen = co_await AskOnce(Ref(object), question);
    // If the player declines, or the check for the event's end steps in, the loop waits for
    // another tap.
    if (isChosen && !StoryRallyEventEndWindow::OpenCheck(CurrentEvent())) co_return group;
  }
}

void GroupSelect::OnBack() { GoToEventTop(); }

// ---- the lift

Task<int> GroupSelect::Choose(std::shared_ptr<EventStoryRallyInfo> progress) {
  // `progress` must not be null. The buttons are made behind the curtain, so they're ready when
  // the window opens.
  MakeButtons(*progress);
  co_await HideCurtain();
  StoryRallyBgm::PlayEventBgm();
  co_await FadeTo(*white, 0, 0.6);
  co_await Seconds(0.4);
  // These turn the window's callbacks into something to await: the unlock animations wait for the
  // window to be open, and the lift waits for it to be closed.
  const Signal open, closed;
  window->Open([open] { open.Give(); });
  co_await open;
  co_await PlayUnlockEffects();
  const int group = co_await AwaitChoice();
  AudioManager::Instance()->PlaySe("rally_storygroup_select_se");
  window->Close([closed] { closed.Give(); });
  co_await closed;
  // Isn't awaited, so loading the voice doesn't hold up the lift.
  StartChild(PlayVoice(group));
  co_await PlayTransition(group);
  co_return group;
}

// Plays the voice of a random character who lives in the country.
Task<> GroupSelect::PlayVoice(int group) {
  using enum EventStoryRallyVoiceCommentTable::VoiceCommentType;
  const auto& companions = Store().eventStoryRallyGroupTable->GetInfoByGroupId(group)->effectiveSelectIds;
  const auto voices = Store().eventStoryRallyVoiceCommentTable->GetVoiceInfosByEffectiveSelectIds(
      ResourceEvent(), companions, StoryGroupSelectVoice);
  // A country without a fitting voice is entered without one.
  if (voices.empty()) co_return;
  const std::string voice = voices[size_t(Random::Shared().Int(0, int(voices.size())))].voiceFileName;
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({voice});
  AudioManager::Instance()->PlayVoice(voice);
}

Task<> GroupSelect::PlayTransition(int group) {
  // firstMark and betweenMarks: positions on the dial, in degrees.
  constexpr float doorWay = 250, firstMark = 71, betweenMarks = -35.5f;
  AudioManager& audio = *AudioManager::Instance();
  audio.PlaySe("elevator_shine_se");
  co_await RotateTo(*needle, -firstMark, 0.6).SetEase(Ease::InOutQuad);
  // The needle first swings to -71, then to the country's mark. Group 1 lies at 71, group 2 at
  // 35.5, group 3 at 0 and group 5 at -71, so the ids have to count up from 1.
  co_await RotateTo(*needle, firstMark + betweenMarks * float(group - 1), 0.6).SetEase(Ease::OutBack);
  audio.PlaySe("elevator_bell_se");
  co_await Seconds(0.3);
  audio.PlaySe("elevator_open_se");
  audio.PlaySe(fmt::format("rally_storygroup_start_{}_se", int(ResourceEvent())));
  // The doors and the zoom aren't awaited and overlap with the fade. The pause of 0.7 and the fade
  // of 0.8 add up to the zoom's 1.5 seconds, so the screen is fully white just as the zoom ends.
  MoveXTo(*leftDoor, leftDoor->LocalPosition().x - doorWay, 1.2).SetEase(Ease::InOutQuad);
  MoveXTo(*rightDoor, rightDoor->LocalPosition().x + doorWay, 1.2).SetEase(Ease::InOutQuad);
  ScaleTo(*lift, 1.7f, 1.5).SetEase(Ease::InQuad);
  co_await Seconds(0.7);
  co_await FadeTo(*white, 1, 0.8);
}

Task<> GroupSelect::FadeOut() {
  // Goes at once rather than fading, as the screen is still white after Choose.
  lift->SetActive(false);
  co_await FadeTo(*layer, 0, 1);
  Skip();
}

// Also the last step of FadeOut, so both ways leave the same state.
void GroupSelect::Skip() { object.SetActive(false); }

void GroupSelect::Describe(Description& d) {
  using T = GroupSelect;
  d.Members<&T::window, &T::buttonParent, &T::leftDoor, &T::rightDoor, &T::needle, &T::lift, &T::layer, &T::white,
            &T::backButton, &T::OnBack>();
}

}  // namespace StoryRally
