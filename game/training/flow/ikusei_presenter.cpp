// How a run's screen opens: loading, and resuming.
#include "training/flow/ikusei_presenter.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/training/user_training_data.h"
#include "engine/answer.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "training/episodes/episode_player.h"
#include "training/flow/views.h"
#include "util/storage/settings.h"

namespace Ikusei {

using Manager::ResourceManager;
using Stage = ComebackTimingType;

IkuseiPresenter::IkuseiPresenter() = default;

// Members are destroyed in reverse order of declaration, so the episode player would go before the
// scope whose tasks use it. Stopping the tasks here, while every member still exists, keeps them
// from running on destroyed objects.
IkuseiPresenter::~IkuseiPresenter() {
  scope.StopAll();
  // The callback set in Initialize captures this presenter, so it must not outlive it.
  IkuseiUtil::SetAddLog({});
}

// The order matters: the log callback and the episode player need `data`, the views are
// initialised from the loaded run, and the first stage starts once all of them are bound.
Task<> IkuseiPresenter::Initialize(Ref<IkuseiViewManager> screen) {
  view = screen;
  InitializeDataManager();
  // If this returns false, no episode player is created, no view is initialised and no stage
  // starts.
  if (!data->Initialize()) co_return;
  IkuseiUtil::SetAddLog([this](const std::string& text) { data->log.AddLogSystemMessageOneBox(text); });
  episodes = std::make_unique<EpisodePlayer>(*this);
  Manager::HomeScreenDisplayInfo::SetPlayedLastResin(data->GetResinId());
  Stages::Open(*data);

  co_await LoadResource();
  InitializeView();
  co_await NextFrame();
  // The stored choices, off by default, are applied before the stage begins, so that they already
  // hold for its first episode.
  if (Util::LoadInt(Util::PPKeys::IKUSEI_AUTO, 0) == 1) OnClickAutoButton();
  if (Util::LoadInt(Util::PPKeys::IKUSEI_SKIP, 0) == 1) SetSkip(true);
  if (data->IsComeback)
    co_await OnComeback();
  else
    CallOnStartScenario();
}

Task<> IkuseiPresenter::LoadResource() {
  using enum ResourceManager::FileType;
  ResourceManager::Resources list;
  for (const std::string& name : data->GetCurrentPartBGNameList()) list.emplace_back(name, Sprite);
  list.emplace_back("log_charaicon", Sprite);
  for (const std::string& name : data->GetAllLayered2dFileName()) list.emplace_back(name, Object);
  // Scripts that CheckFile already finds are left out of the list.
  for (const std::string& name : data->GetAllEpisodeFileName())
    if (!ResourceManager::CheckFile(name)) list.emplace_back(name, Script);
  const Signal loaded;
  // The callback holds its own copy of the signal, not a reference to this coroutine's local
  // variable, which may be gone if the task is stopped while loading.
  ResourceManager::Instance()->LoadMultipleByList(std::move(list), Unowned{[loaded] { loaded.Give(); }});
  co_await loaded;
}

void IkuseiPresenter::InitializeView() {
  // Has to come first: view->Initialize sets up whichever views are in place by then, and reads
  // the goal to choose the balloon's position.
  ReplaceViews();
  view->Initialize(*data);
  BindActions();
  BindWindows();
  BindAutoAndSkip();
  BindResults();
  InitializeSpecialCommandViews();
}

// Frames can pass before InitializeDataManager has created the data, hence the check. Saving comes
// before CanSave is asked, so a failure stops the run's tasks in the same frame.
void IkuseiPresenter::SaveFrame() {
  if (!data) return;
  data->SaveSafetyFile();
  if (!data->CanSave()) scope.StopAll();
}

void IkuseiPresenter::FadeCurtainOut() { Manager::SceneManager::Instance()->FadeCurtainOut(); }

// ---- resuming

void IkuseiPresenter::RestoreScreen() {
  view->background->SetBackgroundImage(data->GetLastBGName());
  view->actionButtons->SetEnableButton(data->GetCurrentTurn().commands);
  view->basicInfo->SetDropNum(data->DropNumN(), data->DropNumR());
  ShowStanding();
}

Task<> IkuseiPresenter::OnComeback() {
  const Manager::DataManager& store = Manager::Store();
  const std::vector<IkuPartId> serversParts = store.user_training_data->part_id;
  const auto [stage, isInEpisode] =
      Stages::OnComeback(*data, serversParts, store.homeScreenDisplayInfo->is_show_popup_limited_finished);
  // Nothing of the run has been shown yet at this stage, so it opens like a new one, with no
  // screen to restore.
  if (stage == Stage::OnStartScenario) co_return CallOnStartScenario();

  RestoreScreen();
  if (stage == Stage::ShowPartSelect) {
    IkuseiSoundManager::PlayScenarioBGM(Manager::CommonBGM::result);
    view->MoveOut(false);
    FadeCurtainOut();
    co_return ShowPartSelect(serversParts);
  }

  view->MoveIn(false, {}, !isInEpisode);
  IkuseiSoundManager::PlayScenarioBGM(data->GetCountryBGMType());
  if (isInEpisode) {
    view->SetAutoInProgress();
    view->HideBasicInfoView();
    // The default id means that no episode had begun, so the list is played from its start.
    const bool startOnTheWay = data->CurrentEpisodeId() != IkuEpiId{};
    if (startOnTheWay) co_await episodes->PrepareRestartEpisode(data->CurrentEpisodeId());
    FadeCurtainOut();
    // Started in the scope instead of awaited: Initialize ends here, and an exception from the
    // episodes doesn't reach the scene controller, which would take it for a failure to load.
    scope.StartTask(ResumeEpisodes(stage, startOnTheWay));
    co_return;
  }

  view->ShowMainCharacter();
  const bool mayMeetDisaster = data->CurrentTiming() == IkuSkillTriggerTime::turn_start;
  // With no notices left the stage is continued directly, except at turn_start, where the cut-in
  // path is taken even for 0 notices because a disaster may still appear.
  if (data->RemainingNoticeNum() == 0 && !mayMeetDisaster) co_return PlayComeback(stage);
  FadeCurtainOut();
  ShowCutInAndNotice({.next = stage}, {scope, [this, stage] { PlayComeback(stage); }}, {.isComeback = true});
}

// If an episode sends the run back to the start of a turn, StartEpisodes throws, and the lines
// after it don't run.
Task<> IkuseiPresenter::ResumeEpisodes(Stage timing, bool startOnTheWay) {
  co_await StartEpisodes(data->GetElectionEpisodeList(), timing, {.startOnTheWay = startOnTheWay, .fillBlackBG = true});
  LeaveFrame();
  if (timing == Stage::OnEndActionSelect) view->ShowMainCharacter();  // the result of the rest is shown next
  PlayComeback(timing);
}

void IkuseiPresenter::PlayComeback(Stage comebackTiming) {
  if (comebackTiming == Stage::CallPartResultAPIAndEndFinish) {
    SetAuto(false);  // the run is over, and the next one begins by hand
    view->MoveOut(false);
    view->layered2dCharacter->HideMainCharacter(0);
  }
  FadeCurtainOut();
  Continue(comebackTiming);
}

// ---- episodes

Task<> IkuseiPresenter::StartEpisodes(std::vector<IkuEpiId> idList, Stage timing, EpisodeManner manner) {
  if (!data->IsTextAuto()) KeepAwake(false);
  bool goesToTurnStart = false;
  // `manner` is this call's own copy, so only the first episode can start on the way. Of three
  // episodes, if the second returns true, the third isn't played.
  for (size_t i = 0; i < idList.size() && !goesToTurnStart; ++i, manner.startOnTheWay = false)
    goesToTurnStart = co_await episodes->StartEpisode(idList[i], timing, manner);
  IkuseiSoundManager::PlayLastScenarioBGM();
  if (data->settings.IsIkuseiAuto()) KeepAwake(true);
  if (!goesToTurnStart) co_return;

  // CallOnStartTurn has already led the run to another stage, so the awaiting task must not
  // continue with the old one. The exception ends it, and has to come last.
  LeaveFrame();
  CallOnStartTurn();
  throw Cancelled();
}

Task<> IkuseiPresenter::ExecSpecialCommandProcessOnNotice(NoticeInfo) { co_await NextFrame(); }

}  // namespace Ikusei
