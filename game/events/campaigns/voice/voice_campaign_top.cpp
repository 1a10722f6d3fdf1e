/*
 * Runs the voice campaign's page and the button on Home that opens it. Opening the page asks the
 * server for the current state; DataUpdate then turns the store's record into tasks and phases,
 * and UpdateView draws them. Taps on the map only redraw the lists, while collecting a reward or
 * playing a voice runs as a task that sets isBusy, so that no second one starts meanwhile. After a
 * voice, ReOpen repeats the request and the drawing behind the curtain. Small choices, such as the
 * last selected task, are kept in the local settings.
 */
#include "events/campaigns/voice/voice_campaign_top.h"

#include "core/text.h"
#include "daily/tasks/task_button.h"
#include "daily/tasks/task_rewards.h"
#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "engine/widgets/scroll_view.h"
#include "events/campaigns/voice/top_views.h"
#include "events/campaigns/voice/voice_play.h"
#include "framework/objects.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/voice_campaign_api.h"
#include "resources/audio_manager.h"
#include "resources/debug_error_util.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/storage/user_data.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;

namespace VoiceCampaign {

namespace {

constexpr std::string_view LastSelectedTaskIdKey = "VoiceCampaignTopLastSelectedTaskId",
                           LastSelectedTaskNoKey = "VoiceCampaignTopLastSelectedTaskNo",
                           IsCompleteEffectPlayedKey = "VoiceCampaignTopEffectPlayed";

const BuiltInPictures pictures("campaigns");
const KnownComponent<VoiceCampaignHomeButton> knownButton;

// Wiping the cached user data also forgets that the effect was played, so it can appear again.
const Util::OnUserDataWipe forgetEffect(Util::UserData::Cache, [] { Util::Delete(IsCompleteEffectPlayedKey); });

VoiceCampaignInfo& Record() { return *Store().voice_campaign_info; }
auto OpenCampaign() { return Store().campaign_info->GetCampaign(CampaignType::VoiceCampaign); }

// Returns the voice that was played last. If it can't be played any more, returns the first unlocked one.
std::optional<PhonographId> VoiceToResume() {
  const auto last = PhonographId(Util::LoadInt(Util::PPKeys::VoiceCPVoiceID, -1));
  return Record().PlayableVoice.IsPlayableVoice(last) ? last : Record().PlayableVoice.GetMinUnlockedVoiceId();
}

}  // namespace

void OpenEndWindow() {
  Dialog::Alert("確認", "キャンペーンは終了しました\nホームへ戻ります", ToScene("Home")).OrTapBeside().Show();
}

// True means that the dialog is already up and the caller has to stop.
bool PublishCheckAndOpenError() {
  if (OpenCampaign().first) return false;
  OpenEndWindow();
  return true;
}

// ---- opening and closing

Task<> VoiceCampaignTop::LoadPictures() {
  ResourceManager& resources = *ResourceManager::Instance();
  // The atlas has to be there before the logo is fetched below, because that call doesn't wait for
  // loading.
  co_await resources.LoadSpritesFromSpriteAtlasAsync("voice_cp");
  // Loaded ahead of time for OpenComplete, which plays it without waiting; the result isn't needed
  // here.
  co_await resources.GetObjectAsync("voicecp_complete_se");
  background->SetSprite(co_await resources.GetSpriteAsync(fmt::format("voice_cp_background_{0}", campaign.id)));
  logo->SetSprite(resources.GetSpriteDirect(fmt::format("voice_cp_logo_{0}", campaign.id)));
}

Task<> VoiceCampaignTop::Open(Callback<> onClose) {
  object.SetActive(false);
  closed = std::move(onClose);
  // The page keeps its own copy, so its texts and end time stay available even if the campaign
  // leaves the store while the page is open.
  campaign = OpenCampaign().second;
  if (!co_await Manager::PostAndWait(VoiceCpInfoAPI())) co_return Destroy(object);
  co_await WithLoadingScreen(LoadPictures());
  if (IsClosing()) co_return;
  DataUpdate();
  // Returns to the phase of the task that OnPhaseTapped saved. Without a match, for example in a
  // new campaign, viewPhase keeps its initial value of 1.
  for (const TaskContent& task : tasks)
    if (task.task_id == Util::LoadInt(LastSelectedTaskIdKey, -1) && task.no == Util::LoadInt(LastSelectedTaskNoKey, 0))
      viewPhase = task.row.voicecp_phase_id;
  // Has to come before UpdateView, which creates the squares and gives them this callback.
  phaseController->Init({*this, [this](int phase) { OnPhaseTapped(phase); }});
  OpenPage([this] { OpenComplete(); });
  UpdateView();
  // Comes last, since the scroll position is worked out from the number of squares.
  co_await phaseController->LateScroll(viewPhase);
}

// If the request fails, continues with the data from the play screen's reply.
Task<> VoiceCampaignTop::ReOpen() {
  co_await Manager::PostAndWait(VoiceCpInfoAPI());
  DataUpdate();
  // PlayVoice switched the screen off and the curtain is still closed, so the page is redrawn
  // before the curtain goes.
  screen->SetActive(true);
  UpdateView();
  SceneManager::Instance()->FadeCurtainOut();
  OpenComplete();
}

void VoiceCampaignTop::OnClosing() {
  HomePage::OnClosing();
  closed();
}

// Joins each task of the record with its master row. The tasks must be complete before the phases
// are worked out, since these depend on them. The start of the challenge period is included, its
// end isn't.
void VoiceCampaignTop::DataUpdate() {
  tasks.clear();
  for (const TaskInfo& task : Record().tasks) tasks.push_back({task, Store().irai_table->GetInfo(task.UniqueId())});
  phases = PhasesOf(Record().phaseStartTimes, tasks, ServerNow());
  isChallenge = campaign.start_time <= ServerNow() && ServerNow() < campaign.date1;
}

// ---- updating the page

void VoiceCampaignTop::UpdateView() {
  endDateTimeText->SetText(fmt::format("開催期間：{}まで", TimeText::MinuteInWords(campaign.date1)));
  campaignText->SetText(StringExtension::GetFormatSerifu(Strings::Replace(campaign.text, "<br>", "\n"), 22));
  campaignText->object.SetActive(isChallenge);
  endText->SetActive(!isChallenge);
  // Hidden as well if no voice has been unlocked yet.
  goVoicePlay->SetActive(isChallenge && VoiceToResume());
  // Counted anew on every update, so the flag goes out when the last waiting reward is collected.
  Record().SetTaskPresentFlag(std::ranges::count(tasks, IraiStatus::complete, &TaskContent::status) > 0);
  SortAndView();
}

// Rebuilds the whole task list instead of updating rows. The callbacks hold copies of their tasks,
// because DataUpdate clears the vector while old rows may still exist.
void VoiceCampaignTop::SortAndView() {
  phaseController->Show(phases, viewPhase, isChallenge);
  DestroyChildren(*taskParent);
  for (const TaskContent& task : SortedTasksOf(viewPhase, tasks))
    Instantiate<VoiceCampaignTaskView>(taskParent.Get())
        .SetView(task, isChallenge, {*this, [this, task] { DoTaskAction(task); }},
                 {*this, [this, task] { OpenDescription(task); }});
  taskList->SetVerticalPosition(1);
}

void VoiceCampaignTop::OpenComplete() {
  // The campaign's id is saved rather than a plain flag, so the effect plays once per campaign and
  // a later campaign gets its own. It needs the last phase to be cleared.
  if (phases.empty() || !phases.back().IsClear || Util::LoadInt(IsCompleteEffectPlayedKey, -1) == campaign.id) return;
  Util::SaveInt(IsCompleteEffectPlayedKey, campaign.id);
  const Ref<Object> effect = Instantiate(*completeEffect, &object);
  AudioManager::Instance()->PlaySe("voicecp_complete_se");
  // The effect grows to full size in 0.4 seconds and is removed at the 3-second mark.
  Sequence(*this).Append(ScaleTo(*effect, 1, 0.4).SetEase(Ease::OutBack)).CallAt(3, [effect] { Destroy(*effect); });
}

// ---- taps

void VoiceCampaignTop::OnReturnButton() {
  if (!isBusy) Close();  // otherwise, closing might leave the curtain on the screen
}

void VoiceCampaignTop::OnPhaseTapped(int phase) {
  phases = PhasesOf(Record().phaseStartTimes, tasks, ServerNow());  // a phase may have started while the page was open
  if (!FindRow(phases, &PhaseContent::Phase, phase)->IsUnlock) {
    // After the challenge period, the conditions can no longer be met, so there is nothing to
    // explain.
    if (!isChallenge) return;
    return Dialog::Alert("解放条件", UnlockConditionsOf(phase, phases, ServerNow())).OrTapBeside().Show();
  }
  viewPhase = phase;
  SortAndView();
  // The first task stands for its phase in the settings; Open finds the phase again through it. A
  // phase without tasks is shown, but the earlier choice stays saved.
  const auto first = std::ranges::find(tasks, phase, [](const TaskContent& task) { return task.row.voicecp_phase_id; });
  if (first == tasks.end()) return;
  Util::SaveInt(LastSelectedTaskIdKey, first->task_id);
  Util::SaveInt(LastSelectedTaskNoKey, first->no);
}

void VoiceCampaignTop::DoTaskAction(const TaskContent& task) {
  if (isBusy) return;
  // Collecting comes first, so that a finished voice task gives its reward instead of playing
  // again.
  if (task.status == IraiStatus::complete) {
    StartTask(Collect(task.UniqueId()));
  } else if (task.row.type == IraiType::VoiceCampaignPlay) {
    StartTask(PlayVoice(PhonographId(task.row.value)));
  } else {
    // Other tasks are done elsewhere in the game, so the page closes before the jump.
    Close();
    Home::TaskButton::TaskAction(task.row.type, task.row.value, task.row.value2);
  }
}

// Takes the id by value, because the caller's temporary string is gone by the time the request
// returns.
Task<> VoiceCampaignTop::Collect(std::string uniqueId) {
  if (PublishCheckAndOpenError()) co_return;
  isBusy = true;
  const bool isReceived = co_await Home::CollectTask(uniqueId, object, Home::OverflowNotice::OnlyWithoutRewards);
  isBusy = false;
  if (!isReceived) co_return;
  // Changes the local copy without another request. The phases needn't be worked out again, since
  // complete and received both count as done there.
  for (TaskContent& task : tasks)
    if (task.UniqueId() == uniqueId) task.status = IraiStatus::received;
  UpdateView();
}

void VoiceCampaignTop::OpenDescription(const TaskContent& task) {
  Instantiate<Home::TaskRewardItemWindow>(&object).InitTaskRewardItemWindow(
      {task.UniqueId(), task.status, task.progress, DateTime::Min, DateTime::Min}, 2);
}

void VoiceCampaignTop::OnVoicePlayButton() {
  if (const auto voice = VoiceToResume(); voice && !isBusy) StartTask(PlayVoice(*voice));
}

// The curtain closes before the screen is switched off, so the change isn't visible. isBusy stays
// set until ReOpen is through, which keeps the return button from closing the page behind the
// curtain.
Task<> VoiceCampaignTop::PlayVoice(PhonographId voiceId) {
  if (!Record().PlayableVoice.IsPlayableVoice(voiceId))
    co_return DebugErrorUtil::OpenErrorWindow({}, fmt::format("開けないボイスです{0}", int(voiceId)));
  if (PublishCheckAndOpenError()) co_return;
  isBusy = true;
  co_await ShowCurtain();
  screen->SetActive(false);
  HomeSceneController::Instance()->home_screen->StopPartnerVoice();
  // Continues only when the play screen has closed, or has failed to open.
  co_await Instantiate<VoiceCPPlayController>(&object).Play(voiceId);
  co_await ReOpen();
  isBusy = false;
}

void VoiceCampaignTop::Describe(Description& d) {
  using T = VoiceCampaignTop;
  HomePage::Describe(d);
  d.Members<&T::background, &T::logo, &T::endDateTimeText, &T::campaignText, &T::screen, &T::goVoicePlay,
            &T::endText>();
  d.Members<&T::taskParent, &T::taskList, &T::phaseController, &T::completeEffect, &T::OnVoicePlayButton,
            &T::OnReturnButton>();
}

// ---- VoiceCampaignHomeButton

void VoiceCampaignHomeButton::OnUpdate() { attentionMark->SetActive(Record().voice_cp_task_present_flag()); }

// Also runs when the page closes, so the button disappears if the campaign ended in the meantime.
void VoiceCampaignHomeButton::Refresh() {
  const auto [isOpen, campaign] = OpenCampaign();
  object.SetActive(isOpen);
  if (isOpen) StartTask(ResourceLoad(campaign.id));
}

Task<> VoiceCampaignHomeButton::ResourceLoad(int campaignId) {
  ResourceManager& resources = *ResourceManager::Instance();
  co_await resources.LoadSpritesFromSpriteAtlasAsync("voice_cp");
  // The image is switched on only after it has its sprite, so no empty picture shows.
  image->SetSprite(resources.GetSpriteDirect(fmt::format("voice_cp_button_{0}", campaignId)));
  image->object.SetActive(true);
}

void VoiceCampaignHomeButton::OpenAction() {
  // One page at a time: further taps do nothing while the page exists.
  if (instance || PublishCheckAndOpenError()) return;
  HomeMainGameScreen& home = *HomeSceneController::Instance()->home_screen;
  VoiceCampaignTop& top = Instantiate<VoiceCampaignTop>(home.winParent.Get());
  instance = top;
  // If Home is reset, the page closes with it.
  home.CloseOnReset({top, [&top] { top.Close(); }});
  top.StartTask(top.Open({*this, [this] { Refresh(); }}));
}

void VoiceCampaignHomeButton::FollowLink(int campaignId) {
  const HomeSceneController& home = *HomeSceneController::Instance();
  if (home.actual_screen_name != "Home")
    return DebugErrorUtil::OpenErrorWindow({}, "ホームシーン以外からボイスCPを開こうとしています");
  const auto [isOpen, campaign] = OpenCampaign();
  // Goes through the button's own action, so its checks apply to links too. If another campaign is
  // running, the link is handled like one to an ended campaign, apart from the warning in the log.
  if (isOpen && campaign.id == campaignId) return home.home_screen->voiceCampaignButton->OpenAction();
  if (isOpen)
    Debug::LogWarningFormat("voiceCampaignが開かれようとしましたがlinkOption:{}が違います。", campaignId);
  else
    Debug::LogWarning("voiceCampaignが開かれようとしましたが開催期間中ではありません。");
  OpenEndWindow();
}

void VoiceCampaignHomeButton::Describe(Description& d) {
  using T = VoiceCampaignHomeButton;
  d.Members<&T::image, &T::attentionMark, &T::OpenAction>();
}

}  // namespace VoiceCampaign
