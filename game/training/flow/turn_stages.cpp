// The stages of a run on the screen. rules/stages.h has what each does to the run.
#include "data/mission/yakusai_info.h"
#include "data/player/tutorial_util.h"
#include "engine/answer.h"
#include "resources/resource_manager.h"
#include "training/flow/ikusei_presenter.h"
#include "training/flow/views.h"
#include "training/services/run_disasters.h"

namespace Ikusei {

using Stage = ComebackTimingType;

// Drives the run: a stage's method asks Stages for a result, ShowStage plays it, and the result's
// next comes back here. A new stage needs an entry in this table, otherwise at() throws
// std::out_of_range.
void IkuseiPresenter::Continue(Stage stage) {
  using T = IkuseiPresenter;
  static const std::map<Stage, void (T::*)()> hooks = {
      {Stage::OnStartScenario, &T::CallOnStartScenario},
      {Stage::OnStartPart, &T::CallOnStartPart},
      {Stage::OnStartTurn, &T::CallOnStartTurn},
      {Stage::OnStartActionSelect, &T::CallOnStartActionSelect},
      {Stage::OnTheWayActionSelect, &T::ActionOnTheWayActionSelect},
      {Stage::OnEndActionSelect, &T::CallOnEndActionSelect},
      {Stage::OnStartBeforeFrameEpisode, &T::CallOnStartBeforeFrameEpisode},
      {Stage::OnEndBeforeFrameEpisode, &T::CallOnEndBeforeFrameEpisode},
      {Stage::OnStartAfterFrameEpisode, &T::CallOnStartAfterFrameEpisode},
      {Stage::OnEndAfterFrameEpisode, &T::CallOnEndAfterFrameEpisode},
      {Stage::OnSubTurn, &T::CallOnSubTurn},
      {Stage::OnEndTurn, &T::CallOnEndTurn},
      {Stage::OnEndPart, &T::CallOnEndPart},
      {Stage::OnEndScenario, &T::CallOnEndScenario},
      {Stage::ShowPartResult, &T::CallShowPartResult},
      {Stage::CallPartResultAPIAndEndFinish, &T::CallPostPartResultAPIAndFinish},
      {Stage::None, &T::CallOnStartTurn},  // no save names this stage
  };
  (this->*hooks.at(stage))();
}

// ---- the common steps of all stages

void IkuseiPresenter::ShowStage(StageResult stage) {
  // Read before the call, because the same call moves stage away while the callback still needs
  // next.
  const Stage next = stage.next;
  ShowCutInAndNotice(std::move(stage), {scope, [this, next] { Continue(next); }});
}

// Returns the running task so that a caller can stop it, as OnClickItemUseButton does. A stopped
// task does not reach onFinish.
Work IkuseiPresenter::ShowCutInAndNotice(StageResult stage, Callback<> onFinish, StageManner manner) {
  return scope.StartTask(RunStage(std::move(stage), std::move(onFinish), manner));
}

Task<> IkuseiPresenter::RunStage(StageResult stage, Callback<> onFinish, StageManner manner) {
  co_await PlayCutInAndNotice(std::move(stage), manner);
  onFinish();
}

Task<> IkuseiPresenter::PlayCutInAndNotice(StageResult stage, StageManner manner) {
  view->ClearBottomArea();
  // Saves before the first wait, so leaving during the cut-ins does not lose what the stage has
  // done to the run.
  Stages::Save(*data, stage);
  const bool isAuto = data->settings.IsIkuseiAuto();
  // A remainingTurn of -1 stands for a stage that opens no turn and gets no cut-in.
  if (stage.remainingTurn != -1) co_await view->cutIn->ShowTurnStartCutIn(stage.remainingTurn, isAuto);
  if (stage.opensSubTurn) co_await view->cutIn->ShowSubTurnStartCutIn(isAuto);
  if (stage.drop.type != DropItemType::None) co_await view->basicInfo->DropItem(stage.drop);
  if (!stage.cutIns.empty()) co_await ShowSkillCutIns(stage.cutIns, manner.isShowMainCharacterAfterSkillCutIn);
  co_await ShowRemainingNotices(stage.next, manner.isComeback);
  if (data->CurrentTiming() == IkuSkillTriggerTime::turn_start) co_await CheckDisaster();
  if (view->tutorialSpot) view->tutorialSpot->ShowAdviceView();
}

Task<> IkuseiPresenter::ShowSkillCutIns(std::vector<SkillCutInInfo> cutIns, bool showMainAgain) {
  constexpr double pause = 1. / 3;
  // Remembered so that a main character who was hidden before the cut-ins does not appear after
  // them. The advice view hidden below is brought back at the end of PlayCutInAndNotice.
  const bool wasShown = view->layered2dCharacter->IsMianCharacterShown();
  view->layered2dCharacter->HideMainCharacter();
  if (view->tutorialSpot) view->tutorialSpot->HideAdviceView();
  co_await Seconds(pause);
  for (const SkillCutInInfo& cutIn : cutIns) {
    // An entry without a name is passed over together with its voice, though the pauses before and
    // after the loop still run.
    if (cutIn.skillName.empty()) continue;
    view->layered2dCharacter->PlayVoicePartnerCharacter(cutIn.partner, data->voices.GetSkillSerif(cutIn.partner));
    co_await view->ShowSkillCutIn(cutIn, data->IsTextAuto());
  }
  co_await Seconds(pause);
  if (wasShown && showMainAgain) view->ShowMainCharacter();
}

// Empties the notice queue in data, one notice at a time. On a comeback, notices not marked as
// needed are taken out without being shown. With three to show, the count after taking each is 2,
// 1 and 0, so the third is marked as the last.
Task<> IkuseiPresenter::ShowRemainingNotices(Stage timing, bool isComeback) {
  bool hasShown = false;
  while (data->RemainingNoticeNum() > 0) {
    const NoticeInfo notice = data->DequeueRemainigNotice();
    if (notice.type == NoticeType::None || (isComeback && !notice.isNeededComeback)) continue;
    // Debug notices alone do not make the player wait: hasShown stays false, and the wait and the
    // clearing below are left out.
    hasShown |= notice.type != NoticeType::DebugParam;
    co_await ShowNotice(notice, {.isLastNotice = data->RemainingNoticeNum() == 0});
    // Saved after each notice shown, when the queue is already shorter, so a run resumed here does
    // not repeat it.
    data->SaveData(timing);
  }
  if (!hasShown) co_return;
  co_await view->WaitForReader();
  view->ClearMessage();
}

// If the player goes to fight the disaster, the wait ends with the scene.
Task<> IkuseiPresenter::CheckDisaster() {
  using Disaster = Manager::HomeData::YakusaiInfo;
  if (!RunDisasters::CheckDisasterAppear(*data)) co_return;
  const Answer<Disaster> reply;
  // The callback carries its own copy of reply, and the co_await below goes on when an answer is
  // given through it.
  RunDisasters::CallDisasterAPI(*data, Unowned{[reply](const Disaster& disaster) { reply.Give(disaster); }});
  const Disaster disaster = co_await reply;
  if (!disaster.Exist()) co_return;  // another event has begun since the run started

  // The window may stay open for a long time, so the screen is no longer kept awake. The handlers
  // for postponing and discontinuing take it back if auto play is on.
  KeepAwake(false);
  view->ClearBottomArea();
  // If the settings give up this rank, taps are disabled and showFinish calls the discontinue
  // handler in the player's place. Otherwise the window waits for a choice.
  const bool disasterStop = data->settings.CheckDisasterStopByRank(disaster.rank);
  const Callback<> showFinish{scope, [this, disasterStop] {
                                if (disasterStop) OnClickDisasterDiscontinueButton();
                              }};
  const Signal hidden;
  view->disasterAppear->Show(
      disaster, {.onHide = Unowned{[hidden] { hidden.Give(); }}, .showFinish = showFinish, .canTap = !disasterStop});
  // The turn goes on once the window reports that it is hidden, whether the disaster was postponed
  // or given up.
  co_await hidden;
}

// ---- a part begins

void IkuseiPresenter::ShowStanding() {
  view->basicInfo->SetPartNum(data->CurrentPartNo());
  view->basicInfo->SetTurnRemainingNum(data->GetTurnRemainingNum());
  view->basicInfo->SetStamina(data->Stamina());
}

void IkuseiPresenter::CallOnStartScenario() {
  FadeCurtainOut();
  scope.StartTask(OpenScenario());
}

Task<> IkuseiPresenter::OpenScenario() {
  co_await view->cutIn->ShowScenarioStart();
  co_await OpenPart({scope, [this] { ShowStage(Stages::OnStartScenario(*data)); }});
}

void IkuseiPresenter::ShowPartSelect(const std::vector<IkuPartId>& partIds) {
  Stages::ShowPartSelect(*data, partIds);
  // Must come before OpenPart, which shows the part number and the remaining turns straight from
  // data.
  data->RebuildTurnData();
  scope.StartTask(OpenPart({scope, [this] { CallOnStartPart(); }}));
}

Task<> IkuseiPresenter::OpenPart(Callback<> onOpen) {
  ShowStanding();
  co_await view->cutIn->ShowPartStart(data->CurrentPartNo(), data->GetTurnRemainingNum());
  view->ShowMainCharacter();
  view->MoveIn(true, std::move(onOpen));
}

void IkuseiPresenter::CallOnStartPart() {
  IkuseiSoundManager::PlayScenarioBGM(data->GetCountryBGMType());
  StageResult stage = Stages::OnStartPart(*data);
  view->basicInfo->SetPartNum(data->CurrentPartNo());
  scope.StartTask(LoadPart(std::move(stage)));
}

Task<> IkuseiPresenter::LoadPart(StageResult stage) {
  // SetBackgroundImage does nothing for a picture that is not loaded, so the part's pictures have
  // to be there before the first turn sets one.
  co_await Manager::ResourceManager::Instance()->LoadSpritesbyListAsync(data->GetCurrentPartBGNameList());
  ShowStage(std::move(stage));
}

// ---- a turn, up to the player's choice

void IkuseiPresenter::CallOnStartTurn() {
  view->background->SetBackgroundImage(data->GetCurrentTurn().bgName);
  const StageResult stage = Stages::OnStartTurn(*data);
  // No turn is left to play. The closing window comes first, and the stage is saved and played
  // when it calls back. The callback holds a copy of stage, as this method has returned by then.
  if (stage.next == Stage::OnEndPart)
    return view->partResult->ShowEndReleaseResinWin({scope, [this, stage] { ShowStage(stage); }});

  view->actionButtons->SetEnableButton(data->GetCurrentTurn().commands);
  view->basicInfo->SetStamina(data->Stamina());
  view->basicInfo->SetTurnRemainingNum(stage.remainingTurn);
  if (data->settings.IsPartResultAuto() && data->CurrentTurnNo() == 1) view->SetAutoInProgress();
  ShowStage(stage);
}

void IkuseiPresenter::CallOnStartActionSelect() {
  StageResult stage = Stages::OnStartActionSelect(*data);
  if (stage.next != Stage::OnTheWayActionSelect) {  // the mode has acted by itself
    view->ShowMainCharacter();
    view->ClearMessage();
    return ShowStage(std::move(stage));
  }
  // The buttons are offered after the cut-ins and notices, so the player cannot act while they are
  // running.
  ShowCutInAndNotice(std::move(stage), {scope, [this] { OfferActions(); }});
}

void IkuseiPresenter::OfferActions() {
  if (data->GetCurrentTurnSerialNumber() == 1 && data->IsFirstSpot() && TutorialUtil::TutorialEnd()) {
    if (const auto slides = data->GetTokusyuHintSlideNameList(); !slides.empty()) {
      view->tokusyuHint->Open(slides);
      // Has to happen before the action buttons are shown below, since their appearance would
      // start ProcessAuto behind the hint.
      StopAuto();
    }
  }
  ActionOnTheWayActionSelect();
  if (data->CanShowMainCharacter()) Greet();
  ExecSpecialCommandProcessOnStartActionSelectBeforeCutin();
}

void IkuseiPresenter::Greet() {
  if (data->CurrentTurnNo() != 1)
    return view->layered2dCharacter->PlayVoiceMainCharacter(data->voices.GetTurnStartVoiceName());
  const RunVoices::Serif serif = data->voices.GetFirstTurnSerif();
  view->layered2dCharacter->PlayVoiceMainCharacter(serif.voiceFile);
  view->commuSerif->Show(serif.text);
}

// Reached from OfferActions and also directly from Continue. A run resumed at this stage therefore
// gets its buttons back without the hint or the greeting.
void IkuseiPresenter::ActionOnTheWayActionSelect() {
  Stages::OnTheWayActionSelect(*data);
  if (data->InSubTurn()) view->actionButtons->SetEnableButton(data->GetOfferedCommands());
  view->ShowActionButtons();
  view->ShowMainCharacter();
  view->partnerCharacter->SetLoveValue(data->GetPartnerCharacterLoveDic());
}

// ---- after the action

void IkuseiPresenter::CallOnEndActionSelect() {
  view->ClearBottomArea();
  view->ClearMessage();
  std::optional<StageResult> stage = Stages::OnEndActionSelect(*data);
  // An empty result means there is no stage to play here, and the sub turn's own ending takes
  // over.
  if (!stage) return CallOnEndActionSelectSubTurn();
  ShowStage(std::move(*stage));
}

void IkuseiPresenter::CallOnStartBeforeFrameEpisode() { StartFrame(Stages::OnStartBeforeFrameEpisode(*data)); }

void IkuseiPresenter::CallOnEndBeforeFrameEpisode() {
  view->ClearMessage();
  Stages::OnEndBeforeFrameEpisode(*data);
  LeaveFrame();
  CallOnStartAfterFrameEpisode();
}

void IkuseiPresenter::CallOnStartAfterFrameEpisode() { StartFrame(Stages::OnStartAfterFrameEpisode(*data)); }

void IkuseiPresenter::CallOnEndAfterFrameEpisode() {
  view->ClearMessage();
  view->ShowMainCharacter();
  StageResult stage = Stages::OnEndAfterFrameEpisode(*data);
  LeaveFrame();
  ShowStage(std::move(stage));
}

void IkuseiPresenter::StartFrame(FrameEpisodes frame) {
  // Without episodes the run goes on at once, and the basic info is not hidden.
  if (frame.episodes.empty()) return Continue(frame.next);
  view->SetAutoInProgress();
  view->HideBasicInfoView();
  scope.StartTask(PlayFrame(std::move(frame)));
}

// Takes the frame by value, so the episodes live as long as the coroutine that plays them.
Task<> IkuseiPresenter::PlayFrame(FrameEpisodes frame) {
  co_await StartEpisodes(frame.episodes, frame.next, {.fillBlackBG = true});
  Continue(frame.next);
}

void IkuseiPresenter::LeaveFrame() {
  // Cleared before the auto display is refreshed, so that the refresh no longer finds the run in
  // an episode.
  data->settings.InEpisode = false;
  view->SetAutoInProgress();
  view->basicInfo->Show(true);
}

void IkuseiPresenter::CallOnSubTurn() { ShowStage(Stages::OnSubTurn(*data)); }

void IkuseiPresenter::CallOnEndActionSelectSubTurn() {
  view->ClearMessage();
  view->SetAutoInProgress();
  ShowStage(Stages::OnEndActionSelectSubTurn(*data));
}

void IkuseiPresenter::CallOnEndTurn() {
  view->ClearMessage();
  const StageResult stage = Stages::OnEndTurn(*data);
  // Runs after the notices, so a mini character on show stays until they are done. Its figures are
  // then destroyed before the next stage begins.
  const auto goOn = [this, next = stage.next] {
    view->miniChara->ClearMiniChara();
    view->ClearBottomArea();
    Continue(next);
  };
  ShowCutInAndNotice(stage, {scope, goOn});
}

void IkuseiPresenter::CallOnEndPart() { ShowStage(Stages::OnEndPart(*data)); }

void IkuseiPresenter::CallOnEndScenario() {
  // Goes to the part result directly and does not follow the stage's next, as ShowStage would.
  ShowCutInAndNotice(Stages::OnEndScenario(*data), {scope, [this] { CallShowPartResult(); }});
}

}  // namespace Ikusei
