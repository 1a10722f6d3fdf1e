// The end of a part: its result, its report, and the final result.
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/resin_tables.h"
#include "engine/time.h"
#include "resources/audio_manager.h"
#include "training/flow/ikusei_presenter.h"
#include "training/flow/views.h"

namespace Ikusei {

using Click = PartResultView::PartResultClickType;
using FinishButton = ScenarioResultView::FinishButtonType;

using Manager::Store;

// The tests are in order of priority: a spot that has ended comes before the player's choice, so a
// click on Interrupt can't interrupt such a run. It has no side effects and depends only on its
// arguments.
PartEnd DecidePartEnd(Click click, PartEndFacts facts) {
  // The spot had ended before the result was shown. The click doesn't matter: the run finishes,
  // after a window if the player hasn't been told yet.
  if (facts.hadSpotEnded) return facts.isLastPart || facts.wasSpotEndTold ? PartEnd::Finish : PartEnd::TellSpotEnded;
  // The spot has ended while the result was on the screen. In a part that isn't the last, Next
  // leads to the window, while Kakusei finishes directly.
  if (facts.hasSpotEnded) return facts.isLastPart || click == Click::Kakusei ? PartEnd::Finish : PartEnd::TellSpotEnded;
  if (click == Click::Interrupt) return PartEnd::Interrupt;
  return facts.isLastPart || click == Click::Kakusei ? PartEnd::Finish : PartEnd::NextPart;
}

// Stores which screen of the party opens, and for which row. The OK button matches none of the
// tests and leaves the stored screen alone.
static void ChoosePartyScreen(FinishButton button, int row) {
  using enum Manager::HomeScreenDisplayInfo::PartyShowStatus;
  Manager::HomeScreenDisplayInfo& home = *Store().homeScreenDisplayInfo;
  if (button == FinishButton::Owakare) home.SetPartyScreen(MiniCharaWakare, row);
  if (button == FinishButton::Growth) home.SetPartyScreen(MiniCharaSeichou, row);
  if (button == FinishButton::Party) home.SetPartyScreen(MiniCharaPartySelect, row);
}

void IkuseiPresenter::BindResults() {
  PartResultView& part = *view->partResult;
  part.onClickPartResultButton.Add(scope, [this] { OnClickPartResultOffButton(); });
  part.onAskInterruption.Add(scope, [this] { PlayInterruptionVoice(); });
  part.showHintWindow.Add(scope, [this] { view->kakuseiHint->Show(*data); });
  // Calls the base version: a tutorial's guide doesn't wait for this.
  part.onLook.Add(scope, [this] { IkuseiPresenter::OnClickPartResultOffButton(); });
  part.onFinish.Add(scope, [this](Click click) {
    // In auto play the timer in WaitPartResultAutoOrTime decides, so the view's own event is
    // ignored to avoid a second decision.
    if (!data->settings.IsPartResultAuto()) DecidePartResult(click, false);
  });
  view->kakuseiHint->showHintChara.Add(scope, [this](MissionCharaId id) { view->miniChara->Show(id); });
  view->kakuseiHint->hideHintChara.Add(scope, [this] { view->miniChara->Hide(); });

  ScenarioResultView& last = *view->scenarioResult;
  last.onMiniCharaMotion.Add(scope, [this](MissionCharaId id) { view->miniChara->PlayMotion(id); });
  last.onShownKakuseiCharaWindow.Add(scope, [this] { OnShownKakuseiCharaWindow(); });
  last.onFinishedInfoAnimation.Add(scope, [this] { OnFinishedScenarioResultInfoAnimation(); });
  last.onClickOKButton.Add(scope, [this] { OnClickScenarioResultOKButton(); });
  last.onFinish.Add(scope, [this](FinishButton button) {
    if (button == FinishButton::OK) SetIkuseiEndScreen();
    // The row was set when the final result arrived, which is before this view can be finished.
    ChoosePartyScreen(button, awakenedRow);
    AfterResultAction();
  });
}

void IkuseiPresenter::CallShowPartResult() {
  IkuseiSoundManager::PlayScenarioBGM(Manager::CommonBGM::result);
  view->MoveOut(true);
  view->layered2dCharacter->HideMainCharacter();
  view->CloseAllWindow();
  Stages::PartResult result = Stages::ShowPartResult(*data);
  // Kept until the player decides. DecidePartResult compares it with the state at that time, to
  // tell a spot that had already ended from one that ends while the result is shown.
  isEndSpotOnShowTiming = result.isEndSpot;
  const bool isGuided =
      data->CurrentPartNo() == 1 && TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei);
  const bool isFinalPart = data->IsLastPart() || result.isEndSpot;
  // Runs beside the rest of this method, so the curtain and auto play are dealt with while the
  // cut-in is still playing. The lists of medals can be moved, as the result isn't used again.
  scope.StartTask(ShowPartResultView({.commuParams = data->GetCurrentParam(),
                                      .characteristicIdList = data->GetPossessCharacteristicIdList(),
                                      .score = data->GetTotalScore(),
                                      .characteristicScore = data->GetEachScore().second,
                                      .isHighScore = data->IsResinHighScore(),
                                      .characterName = data->GetMainCardName(),
                                      .isFinalPart = isFinalPart,
                                      .partNum = data->CurrentPartNo(),
                                      .beforeTurnMedalIds = std::move(result.beforeTurnMedalIds),
                                      .currentMedalIds = std::move(result.currentMedalIds)}));

  view->autoIkuseiCurtain->SetShown(false);
  // With the tutorial's guide, neither the timer is started nor auto play stopped here.
  if (isGuided) return;
  if (data->settings.IsPartResultAuto())
    scope.StartTask(WaitPartResultAutoOrTime());
  else
    StopAutoAtPartEnd();
}

Task<> IkuseiPresenter::ShowPartResultView(PartResultView::Result result) {
  co_await view->cutIn->ShowPartEnd(result.partNum);
  view->partResult->Show(result);
  CallOnShowPartResultView();
}

Task<> IkuseiPresenter::WaitPartResultAutoOrTime() {
  constexpr double waitTime = 6;
  // The end is computed once, when the condition is made, and counts from the start of this task.
  // The time of the cut-in is therefore included. Turning auto play off ends the wait early.
  co_await Until([this, end = Time::Now() + waitTime] { return Time::Now() >= end || !data->settings.IsAuto; });
  // Asked again, since the wait may have ended because auto play was stopped. Then the decision is
  // left to the player.
  if (data->settings.IsPartResultAuto()) DecidePartResult(Click::Next, true);
}

Task<> IkuseiPresenter::WaitPartEndAnswer(Signal answered) {
  constexpr double waitTime = 3;
  if (!data->settings.IsPartResultAuto()) StopAutoAtPartEnd();
  co_await Until([this, answered, end = Time::Now() + waitTime] {
    // Auto play is checked again each time. If it is turned off during the three seconds, only an
    // answer ends the wait.
    return answered.IsGiven() || (data->settings.IsPartResultAuto() && Time::Now() >= end);
  });
}

void IkuseiPresenter::OnClickPartResultOffButton() {
  if (data->settings.IsPartResultAuto()) StopAutoAtPartEnd();
}

// The part's result says that the next part won't play automatically, even if a mode's window has stopped auto play
// before.
void IkuseiPresenter::StopAutoAtPartEnd() {
  // Without this, the player would be told again about auto play that has already stopped.
  if (!data->settings.IsAuto) return;
  SetAuto(false);
  view->partResult->TellAutoStopped();
}

void IkuseiPresenter::DecidePartResult(Click click, bool isAuto) {
  // Ignores a second decision, such as another click, while the first is being carried out.
  if (data->DuringPostPartEndApi) return;
  const PartEnd next = DecidePartEnd(click, {.isLastPart = data->IsLastPart(),
                                             .hadSpotEnded = isEndSpotOnShowTiming,
                                             .hasSpotEnded = Store().resin_table->IsEndReleaseResin(data->GetResinId()),
                                             .wasSpotEndTold = data->IsShowEndReleaseWindow});
  // Set before the window about the ended spot opens, so no other decision can come in while it is
  // shown. An interruption leaves it unset, and the player can choose again.
  data->DuringPostPartEndApi = next != PartEnd::Interrupt;
  view->miniChara->ClearMiniChara();
  // Auto play goes on only into another part. It stops if the run ends or the player has to read a
  // window.
  if (isAuto && next != PartEnd::NextPart) SetAuto(false);
  switch (next) {
    case PartEnd::NextPart:
      return CallPostPartResultAPIAndNextPart();
    case PartEnd::Finish:
      return CallPostPartResultAPIAndFinish();
    case PartEnd::TellSpotEnded:
      return view->partResult->ShowEndReleaseResinWin({scope, [this] { CallPostPartResultAPIAndFinish(); }});
    case PartEnd::Interrupt:
      return OnInterruption();
  }
}

void IkuseiPresenter::CallPostPartResultAPIAndNextPart() {
  const auto onReply = [this](const Manager::IkuseiData::PartResultInfo::ResultInfo& reply) {
    data->SaveData(ComebackTimingType::ShowPartSelect);
    // Copies the parts, because the reply is only a reference and may be gone when the view has
    // finished hiding.
    const auto showParts = [this, parts = reply.partid] {
      ShowPartSelect(parts);
      // Decisions are allowed again only when the selection has replaced the result.
      data->DuringPostPartEndApi = false;
      if (data->CurrentPartNo() <= data->MaxPartNo()) return;
      data->Trace("CurrentPartNo : {} MaxPartNo : {}", data->CurrentPartNo(), data->MaxPartNo());
      Debug::LogError("Ikusei PartResult Error (CurrentPartNo is over)");
    };
    view->partResult->Hide({scope, showParts});
  };
  // Stored before the request is made. The handlers above run later: first the reply, then the end
  // of the hiding.
  Stages::StoreReport(*data);
  Store().iku_part_result_info->GetNextResultInfo({scope, onReply});
}

void IkuseiPresenter::CallPostPartResultAPIAndFinish() {
  const auto onReply = [this](const FinalInfo& finalInfo) {
    // Must be set before the result is shown, since its buttons pass this row on to the party
    // screen.
    awakenedRow = finalInfo.mini_chara_row_id();
    ShowScenarioResult(finalInfo);
    Store().homeScreenDisplayInfo->is_show_popup_limited_finished = false;
  };
  data->DebugLog("PostPartResultAPIAndFinish");
  data->DuringPostPartEndApi = true;  // never reset, since the run is over
  // Until Home knows that the run is over, its save leads to this stage again, in case the player has missed the
  // result.
  data->SaveData(ComebackTimingType::CallPartResultAPIAndEndFinish);
  Stages::StoreReport(*data);
  Store().iku_part_result_info->GetFinalResult({scope, onReply});
}

void IkuseiPresenter::ShowScenarioResult(const FinalInfo& finalInfo) {
  // Captures a copy, as the reference may no longer be valid when the hiding ends.
  view->partResult->Hide({scope, [this, finalInfo] { view->ShowScenarioResult(finalInfo); }});
}

void IkuseiPresenter::SetIkuseiEndScreen() {
  Store().homeScreenDisplayInfo->SetScreenIkuseiScreen({}, {});
  Store().homeScreenDisplayInfo->isBeforeScreenIkusei = true;
}

}  // namespace Ikusei
