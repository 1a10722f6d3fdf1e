/*
 * Decides what a player sees on entering the story rally event, and runs its top screen. While the
 * event is on, Initialize fetches its state from the server, then leads to the prologue, to a
 * saved walk or to the view; after the end it shows the view without that state. The view fades in
 * while a help window may open, and the signal explained makes the epilogue notice wait for that
 * window. The epilogue button depends on the treasures held, the opening date and the end of the
 * event, which EpilogueStateOf weighs up.
 */
#include "events/story_rally/top/rally_top.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/story_rally/rally_save.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/events/story_rally/sage_book_transfer_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/stories/story_to_read_info.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "events/rewards/rewards_window.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/dining_hall/dining_hall.h"
#include "events/story_rally/rewards/travel_rewards.h"
#include "events/top/event_tops.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/story_rally_api.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/help_windows.h"
#include "shell/home_scene_controller.h"
#include "shell/screen_asleep.h"
#include "story/duo_dialogue/duo_dialogue_scene.h"
#include "storyselect/story_launch.h"
#include "training/auto/home_control.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace StoryRally {

static const EventTop<StoryRallyEventTopManager> top({EventType::StoryRallyEvent});

using Constants = EventStoryRallyGlobalTable;
using View = StoryRallyEventTopView;

// ---- choosing the first scene or screen

Task<> StoryRallyEventTopManager::Initialize() {
  // Stays null when the event is over, so the view has to cope without it.
  std::shared_ptr<EventStoryRallyInfo> info;
  if (Store().event_info->IsEndEvent(CurrentEvent())) {
    // A walk can't be continued after the event, so its save is dropped.
    StoryRallySaveController::DeleteSaveData();
  } else {
    const auto request = std::make_shared<EventStoryRallyInfoAPI>();
    if (co_await ApiManager::Instance()->PostAsync(request) != ApiManager::APIResult::Success) {
      HomeSceneController::Instance()->ChangeScreen("Home");
      // Otherwise Appear opens the curtain, but without a view nobody would, and the player would
      // be left in front of a closed one.
      SceneManager::Instance()->FadeCurtainOut();
      co_return;
    }
    info = request->Info;
    // The prologue comes before a saved walk. If it has been played or has no script, the walk is
    // tried. When either succeeds, another scene is already being loaded, so no view is made.
    if ((!info->IsProloguePlayed && TryPlayPrologue()) || TryResumeFromSaveData(info)) co_return;
  }
  Instantiate<StoryRallyEventTopView>(&object).Initialize(info);
}

void StoryRallyEventTopManager::ResetScreen() { Destroy(object); }

static void ReadStory(int id, const std::string& script, bool isVoice) {
  // LoadScene is given only a name, so the story to read has to be in the store before the call.
  Store().story_to_read = {
      .story_type = StoryType::StoryRally, .story_id = id, .script_name = script, .is_voice = isVoice};
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Story");
}

bool StoryRallyEventTopManager::TryPlayPrologue() const {
  const int scenario = Store().eventStoryRallyGlobalTable->GetCommonPrologueScenarioId(CurrentEvent());
  const std::string script = Store().eventStoryRallyScenarioTable->GetScriptName(scenario);
  // Without a script the event still opens: the false lets Initialize go on to the saved walk or
  // the top.
  if (script.empty()) {
    Debug::LogWarningFormat("プロローグのシナリオがevent_story_rally_scenarioに存在しません。 scenarioId={0}",
                            scenario);
    return false;
  }
  ReadStory(scenario, script, true);
  return true;
}

// Whether the server has already counted the saved walk: the game may have closed before it received the reply.
static bool IsFinished(const StoryRallySaveData& saved, const EventStoryRallyInfo& info) {
  const auto* course = info.GetUnlockedCourseInfo(saved.CourseId);
  // With a saved count of 3, a server count of 3 means that the walk is still open, and 4 that it
  // was counted. A saved count of -1, or a course that isn't unlocked, never passes as finished.
  return saved.PlayCount != -1 && course && course->PlayCount > saved.PlayCount;
}

// Takes its own share of info, because Initialize still needs the pointer for the view when this
// returns false.
bool StoryRallyEventTopManager::TryResumeFromSaveData(std::shared_ptr<EventStoryRallyInfo> info) const {
  const auto saved = StoryRallySaveController::GetSaveData();
  if (!saved) return false;
  // A save from another event or of a counted walk is deleted, so it isn't looked at again on the
  // next visit.
  if (saved->EventId != int(CurrentEvent()) || IsFinished(*saved, *info)) {
    StoryRallySaveController::DeleteSaveData();
    return false;
  }
  SceneManager::Instance()->LoadSceneWithData("StoryRally",
                                              std::make_shared<StoryRallyInfoTransferData>(std::move(info)));
  return true;
}

// ---- the top

void View::Initialize(std::shared_ptr<EventStoryRallyInfo> info) {
  this->info = std::move(info);
  // OnEnable does nothing until this is set, so it has to come before the call below.
  isReady = true;
  trainingAuto->LieOver(object, {*this, [] { StoryRallyBgm::PlayEventBgm(); }});
  canvasGroup->SetAlpha(0);
  endTimeText->SetText(Store().eventTable->GetEventEnd(CurrentEvent()).ToText("yyyy年M月d日 H:mm'まで'"));
  // Must run before OnEnable: once the event is over, UpdateEventEndView replaces the text about
  // the next reward with thanks, and ShowPoints would overwrite that.
  ShowPoints();
  OnEnable();
  // Enter gets to the signal explained only after the screen has appeared. It doesn't matter if
  // CheckEventTutorialWindow gives it earlier, since a given signal stays given.
  StartTask(Enter());
  CheckEventTutorialWindow();
}

void View::OnStart() {
  HomeSceneController::Instance()->onDisasterOver.Add(*this, [this] { RefreshDisasterButton(); });
}

void View::OnEnable() {
  if (!isReady) return;
  UpdateEventEndView();
  UpdateEpilogueButton();
  RefreshDisasterButton();
}

void View::RefreshDisasterButton() {
  // The button gives way while trainingAuto has something to show, even if there is a disaster.
  disasterButton->SetActive(Store().mission_select_info->HaveYakusaiEvent() && !trainingAuto->HasTrainingAutoInfo());
}

Task<> View::Enter() {
  co_await Appear();
  co_await CheckEpilogueUnlockNotification();
}

Task<> View::Appear() {
  // Lasts until this method ends, so taps are blocked through the loading and the fade.
  const TapBlock untilShown(canvasGroup);
  const std::string backdrop = Store().eventTable->GetLotteryEventTopBackgroundName(ResourceEvent());
  // The backdrop is loaded before the curtain opens, so the player doesn't see the screen without
  // it.
  background->SetSprite(co_await ResourceManager::Instance()->GetSpriteAsync(backdrop));
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({"rally_enter_se"});
  ShowSprite(*logoImage, fmt::format("event_logo_{}", int(ResourceEvent())));
  SceneManager::Instance()->FadeCurtainOut();
  if (Store().event_info->IsEvent()) StoryRallyBgm::PlayEventBgm();
  co_await FadeTo(*canvasGroup, 1, 0.2);
}

void View::ShowPoints() {
  const int points = EventTopInfo::actual_point();
  const ItemID item = Store().event_info->GetEventPointID();
  totalPointText->SetText(Util::Get3DigitSring(points) + "pt");
  totalPointNameText->SetText(fmt::format("総{}数", Store().item_table->GetInfo(item).name));
  ShowSprite(*itemIconImage, Format(Util::item_icon_outline_prefix, int(item)));

  const EventTopInfo& steps = Store().event_info->GetEventTopInfo(CurrentEvent());
  // Finds the first step above the current points, which needs the steps in ascending order. With
  // steps at 100, 300 and 500 and 300 points, it is the one at 500, with 200 to go: a step that is
  // exactly reached counts as done.
  const size_t next = size_t(std::ranges::upper_bound(steps.reward_point, points) - steps.reward_point.begin());
  // Points and rewards are separate lists, so the index has to fit both.
  const bool hasNext = next < steps.reward_point.size() && next < steps.reward.size();
  nextRewardPoint->SetText(
      hasNext ? fmt::format("次の報酬 あと {}pt", Util::Get3DigitSring(steps.reward_point[next] - points)) : "");
  if (!hasNext) return;
  const RewardGroup& rewards = Store().reward_group_table->GetInfo(steps.reward[next]);
  // Only the first reward of the group is shown as the icon.
  if (rewards.count() > 0) Store().GetSingleRewardItem(rewards.info.front(), nextRewardIconTransform.Get(), {});
}

void View::UpdateEventEndView() {
  const bool isOver = Store().event_info->IsEndEvent(CurrentEvent());
  eventEndObject->SetActive(isOver);
  runningButtons->SetActive(!isOver);
  nextRewardIconTransform->SetActive(!isOver);
  // Replaces the text that ShowPoints has set.
  if (isOver) nextRewardPoint->SetText("ご参加ありがとうございました");
}

void View::CheckEventTutorialWindow() {
  const int event = int(CurrentEvent());
  // The last event whose help was shown is remembered by its number, so a new event shows its help
  // again. If there is nothing to show, the signal is given at once, as the epilogue notice would
  // otherwise wait for ever.
  if (Store().event_info->IsEndEvent(CurrentEvent()) || Util::LoadInt(Util::PPKeys::EVENT_TOP_ENTER, 0) == event)
    return explained.Give();
  Util::OpenHelpWindow(Util::HelpType::EventTop, {*this, [this] { explained.Give(); }}, false);
  // Without pages the event isn't marked as seen, so the help gets another chance on the next
  // visit.
  if (Util::HelpPages(Util::HelpType::EventTop).empty()) return;
  Util::SaveInt(Util::PPKeys::EVENT_TOP_ENTER, event);
  Util::Save();
}

// ---- the epilogue, which needs all treasures

static bool HasEpilogueNeedItems() {
  const auto treasures =
      Store().eventStoryRallyGlobalTable->GetInfos(CurrentEvent(), Constants::InfoType::CollectionItem);
  // Each row names an item and how many of it are needed. The check for an empty list matters
  // because all_of is true for one, and an event without treasures would count as completed.
  return !treasures.empty() &&
         std::ranges::all_of(treasures, [](const auto& row) { return Held(ItemID(row.value1)) >= row.value2; });
}

static const EventStoryRallyScenarioTable::Info* Epilogue() {
  return Store().eventStoryRallyScenarioTable->GetStoryRallyScenarioInfoById(
      Store().eventStoryRallyGlobalTable->GetAllTrueEpilogueScenarioId(CurrentEvent()));
}

// The date on which the epilogue opens: DateTime::Min if it was already open in an earlier run of the event, and empty
// if the event has no epilogue.
static std::optional<DateTime> EpilogueStart() {
  const auto* epilogue = Epilogue();
  if (!epilogue) return {};
  const bool wasOpen = Store().scenario_select_info->StoryRallyScenarioIsOfFormerTurn(epilogue->Id);
  // DateTime::Min lies before any current time, so an epilogue from an earlier run counts as
  // released at once.
  return wasOpen ? DateTime::Min : epilogue->StartTime;
}

EpilogueState EpilogueStateOf(bool hasTreasures, const std::optional<DateTime>& starts, DateTime now, bool isOver) {
  // An epilogue that starts at 12:00 is released at 12:00 sharp. Without a date it is never
  // released.
  const bool isReleased = starts && *starts <= now;
  // With all treasures, the end of the event no longer matters: the button is open, shows its
  // date, or stays locked if there is no epilogue.
  if (hasTreasures) return isReleased ? EpilogueState::Open : starts ? EpilogueState::Dated : EpilogueState::Locked;
  // Without the treasures, the locked button shows only while they can still be collected and the
  // epilogue is already out. Before its date or after the event there is no button at all.
  return isReleased && !isOver ? EpilogueState::Locked : EpilogueState::Hidden;
}

void View::UpdateEpilogueButton() {
  const auto start = EpilogueStart();
  const EpilogueState state =
      EpilogueStateOf(HasEpilogueNeedItems(), start, ServerNow(), Store().event_info->IsEndEvent(CurrentEvent()));
  afterEpilogueButton->SetActive(state == EpilogueState::Open);
  // Locked and Dated share one button, and only Dated adds the balloon with the date.
  beforeEpilogueButton->SetActive(state == EpilogueState::Locked || state == EpilogueState::Dated);
  epilogueBalloon->SetActive(state == EpilogueState::Dated);
  // The date is present here, because EpilogueStateOf returns Dated only when there is one.
  if (state == EpilogueState::Dated) epilogueBalloonText->SetText(start->ToText("M/d HH:mm 解禁！"));
}

Task<> View::CheckEpilogueUnlockNotification() {
  constexpr std::string_view notified = Util::PPKeys::StoryRallyEpilogueUnlockNotifiedEventId;
  const int event = int(CurrentEvent());
  // The notice is given once per event. If treasures are missing, nothing is saved, so the check
  // is repeated on the next visit.
  if (Util::LoadInt(notified, -1) == event || !HasEpilogueNeedItems()) co_return;
  // Waits until the help window is closed or turns out not to be needed, so the two don't lie on
  // top of each other.
  co_await explained;
  const ScreenAsleep untilRead(canvasGroup);
  std::string item = Store().eventStoryRallyGlobalTable->GetEpilogueUnlockItemName(CurrentEvent());
  if (item.empty()) item = "幻のお宝";
  // A future date is named in the text; otherwise the text points to the button. The single quotes
  // in the pattern keep the markup and the words from being read as parts of the date.
  const auto start = EpilogueStart();
  const std::string when =
      start && *start > ServerNow()
          ? start->ToText(
                "'<size=21>エピローグは\n<color=#ff1568>'M月 d日 HH:mm'</color>\nから読むことができます</size>'")
          : "<size=21>エピローグは\nイベントTOPの「エピローグ」ボタン\nから読むことができます</size>";
  // Saved before the dialog opens, so the notice doesn't come back if the game is closed while it
  // is showing.
  Util::SaveInt(notified, event);
  Util::Save();
  AudioManager::Instance()->PlaySe(CommonSE::window_popup);
  const std::string text = fmt::format("5つの国全てで「{}」を集めて\nエピローグを開放しました！\n\n{}", item, when);
  co_await Dialog::Notice("エピローグ獲得！", text).BlueTitle().Ask();
}

void View::OnEpilogueButton() {
  const auto* epilogue = Epilogue();
  if (!epilogue) return;
  // An epilogue without a script is a duo dialogue and has its own scene. One with a script first
  // asks about the voice and is then read like the prologue.
  if (epilogue->ScriptName.empty()) {
    Store().homeScreenDisplayInfo->SetEventScreen();
    return SceneManager::Instance()->LoadSceneWithData(
        "DuoDialogueScene",
        std::make_shared<DuoDialogue::DuoDialogueSceneTransferData>(epilogue->Id, epilogue->DuoDialogId));
  }
  // The answer comes after this method has returned, so the callback carries its own id and
  // script.
  Instantiate<Home::VoiceConfirmWindow>(HomeSceneController::Instance()->ScreenRect.Get())
      .Init(StoryType::StoryRally, epilogue->Id, epilogue->ScriptName, false,
            Unowned{
                [id = epilogue->Id, script = epilogue->ScriptName](bool isVoice) { ReadStory(id, script, isVoice); }});
}

// ---- the other buttons

void View::OnCloseButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }
void View::OnRulesButton() { Util::OpenHelpWindow(Util::HelpType::Event); }

void View::OnRewardListButton() {
  Instantiate<Events::RewardsPopup>(HomeSceneController::Instance()->ScreenRect.Get()).Open();
}

void View::OnTravelRewardButton() {
  // There are no rewards to list without the server's reply, which is missing once the event is
  // over.
  if (!info) return;
  Instantiate<StoryRallyRewardView>(HomeSceneController::Instance()->ScreenRect.Get())
      .Initialize(info->RewardInfos, -1, -1, -1);
}

void View::OnSeDetailButton() { OpenPageOverHome(fmt::format("eventchara/event_bonus_{}", int(ResourceEvent()))); }

void View::OnGrowthButton() {
  // While trainingAuto has something to show, it handles the press itself, and the usual way to
  // the training isn't taken.
  if (trainingAuto->HasTrainingAutoInfo()) return trainingAuto->OnButtonClick();
  ChangeScreenUtil::GoIkusei(true);
}

void View::OnDisasterButton() {
  if (Store().mission_select_info->HaveYakusaiEvent()) return Store().GoToYakusaiEvent();
  Home::GoTo::Disasters();  // the event's disaster has ended meanwhile
}

void View::OnTravelButton() {
  // The event can end while this screen is open, before the buttons are updated, so each press
  // checks again.
  if (StoryRallyEventEndWindow::OpenCheck(CurrentEvent())) return;
  SceneManager::Instance()->LoadSceneWithData("StoryRally", std::make_shared<StoryRallyInfoTransferData>(info));
}

void View::OnDiningButton() {
  if (StoryRallyEventEndWindow::OpenCheck(CurrentEvent())) return;
  SceneManager::Instance()->LoadSceneWithData("StoryRallyDiningHall",
                                              std::make_shared<StoryRallyDiningHallTransferData>(CurrentEvent(), info));
}
void View::OnReportButton() {
  // Unlike travelling and dining, this needs neither a running event nor the server's reply, so it
  // also works after the end.
  SceneManager::Instance()->LoadSceneWithData("StoryRallySageBook",
                                              std::make_shared<StoryRallySageBookTransferData>(CurrentEvent(), false));
}

void View::Describe(Description& d) {
  using T = View;
  d.Members<&T::canvasGroup, &T::background, &T::logoImage, &T::itemIconImage, &T::endTimeText, &T::nextRewardPoint,
            &T::totalPointText, &T::totalPointNameText, &T::epilogueBalloonText, &T::nextRewardIconTransform,
            &T::runningButtons, &T::eventEndObject, &T::beforeEpilogueButton, &T::afterEpilogueButton,
            &T::epilogueBalloon, &T::disasterButton, &T::trainingAuto>();
  d.Members<&T::OnCloseButton, &T::OnRewardListButton, &T::OnTravelRewardButton, &T::OnRulesButton,
            &T::OnSeDetailButton, &T::OnGrowthButton, &T::OnDisasterButton, &T::OnReportButton, &T::OnTravelButton,
            &T::OnDiningButton, &T::OnEpilogueButton>();
}

}  // namespace StoryRally
