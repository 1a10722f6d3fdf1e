/*
 * Leads the player through the scripted run, turn by turn. At the start of a turn's selection it
 * enables the buttons that the course allows, lays the curtain and starts the turn's lines. Where
 * lines must end before the run goes on, the run's next step is kept in heldStages under the
 * turn's number, and RunHeldStage calls it later. In free turns a timer gives a hint to a player
 * who doesn't choose.
 */
#include "training/tutorial/forced/tutorial_guide.h"

#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_view_manager.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/views/panels/action_buttons_view.h"
#include "training/views/panels/basic_info_view.h"
#include "training/views/panels/commu_buttons_view.h"
#include "training/views/panels/menu_view.h"
#include "training/views/panels/system_buttons_view.h"
#include "tutorial/mini_tutorial_controller.h"

namespace Ikusei {

using Course = TutorialCourse;

static void Advance() { MiniTutorialController::SkipIfRunning(); }

void TutorialClearCurtain::Describe(Description& d) {
  d.Members<&TutorialClearCurtain::fullScreenCurtain, &TutorialClearCurtain::ikuseiStoryScreenCurtain>();
}

TutorialGuide::TutorialGuide(Twin twin, IkuseiViewManager& view, IkuseiDataManager& data, const TutorialCourse& course,
                             bool startsOver)
    : twin(twin),
      view(view),
      data(data),
      course(course),
      startsOver(startsOver),
      clearCurtain(Instantiate<TutorialClearCurtain>(&view.menu->object)) {
  view.systemButtons->Disable();  // the curtain covers them during the whole run
  SetUsable(*view.basicInfo->helpButton, false);
}

int TutorialGuide::TurnNo() const { return data.CurrentTurnNo(); }

// The curtains take turns: the full one covers everything outside the episode, the other one
// serves while the story is shown.
void TutorialGuide::CoverAll(bool coversAll) {
  clearCurtain->SetActiveFullScreenCurtain(coversAll);
  clearCurtain->SetActiveIkuseiStoryScreenCurtain(!coversAll);
}

// ---- the stages

void TutorialGuide::OnStartActionSelect() {
  EnableButtons();
  clearCurtain->SetActiveFullScreenCurtain(true);
  StartTurnsScript();
}

void TutorialGuide::EnableButtons() {
  const Course::Buttons enabled = course.EnabledButtons(TurnNo());
  ActionButtonsView& actions = *view.actionButtons;
  actions.SetActionButtonEnabledInTutorial(CommandType::SageBook, enabled.see);
  actions.SetActionButtonEnabledInTutorial(CommandType::Commu, enabled.commu);
  actions.SetActionButtonEnabledInTutorial(CommandType::Rest, enabled.rest);
  actions.SetActionButtonEnabledInTutorial(CommandType::Special, false);
  actions.SetUnableSpecialInfoButton();
  view.commuButtonsRenovate->SetEnableBackButton(enabled.back);
}

// The order of the tests matters. Turns 1 and 4 come before the test for turns below 6, which
// leaves it 2, 3 and 5. Praise and forced rest come before the free choice: after a rest in turn
// 7, turn 8 praises and turn 9 is free. Turn 11 starts nothing here.
void TutorialGuide::StartTurnsScript() {
  const int turn = TurnNo();
  if (turn == 1) return SetTutorial1();
  if (turn == Course::restTurn) return SetTutorial3();
  if (turn < Course::sageBookTurn) return ShowArrowCommuButtonSelect();
  if (turn == Course::sageBookTurn) return AddTutorialPass4();
  if (turn == Course::firstFreeTurn) return SetTutorial5();
  if (course.IsPraiseTurn(turn)) return SetTutorial6();
  if (course.IsForcedRestTurn(turn)) return SetTutorial7();
  if (turn == Course::greatSuccessTurn) return SetTutorial9();
  if (Course::IsFreeTurn(turn)) LetPlayerChoose();
}

// In the last turn the player can't choose anything: the guide's lines end it.
void TutorialGuide::OnActionsOffered(Callback<> endActionSelect) {
  if (TurnNo() == Course::lastTurn) Hold(std::move(endActionSelect));
}

// Turns 1, 4, 5 and 10 delay the next stage until it is released; in the others it runs at once.
void TutorialGuide::OnEndActionSelect(Callback<> stage) {
  const int turn = TurnNo();
  if (turn == 1)
    SetTutorial2();
  else if (turn == Course::restTurn)
    Advance();
  else if (turn == Course::partnerGiftTurn)
    SetTutorial4();
  else if (turn == Course::greatSuccessTurn)
    SetTutorial10();
  else
    return stage();
  view.ClearBottomArea();
  Hold(std::move(stage));
}

void TutorialGuide::OnStartAfterFrameEpisode() {
  if (TurnNo() != Course::episodeTurn) return;
  CoverAll(false);
  Advance();
}

void TutorialGuide::OnEndAfterFrameEpisode(Callback<> stage) {
  if (TurnNo() != Course::episodeTurn) return stage();
  CoverAll(true);
  Hold(std::move(stage));
  SetTutorial8();
}

// Filed under the turn that is current now, so RunHeldStage must be given that same number. A
// second stage in one turn replaces the first.
void TutorialGuide::Hold(Callback<> stage) { heldStages[TurnNo()] = std::move(stage); }

// The player may have read the lines before the run reaches the stage that is delayed.
Task<> TutorialGuide::RunHeldStage(int turn) {
  co_await Until([this, turn] { return heldStages.contains(turn); });
  // The entry leaves the map before the call, so the stage runs once and may itself hold another
  // one. The extracted node keeps the callback alive until it returns.
  heldStages.extract(turn).mapped()();
}

// ---- the buttons

void TutorialGuide::OnClickCommuButton() {
  // In a free turn the player can still go back, so the lines are advanced only when an
  // interaction is carried out.
  if (!Course::IsFreeTurn(TurnNo())) Advance();
  StopTapWaitRoutine();
}

void TutorialGuide::OnClickExecCommuButton() {
  Advance();  // an overlay would catch the player's taps on the interactions
  view.actionButtons->SetActionButtonEnabledInTutorial(CommandType::Commu, false);
}

void TutorialGuide::OnClickCommuBackButton() {
  // Opening the interactions has cleared the flag; without setting it again, the timer wouldn't
  // start.
  isPlayerFree = Course::IsFreeTurn(TurnNo());
  StartTapWaitRoutine();
}

void TutorialGuide::OnClickRestButton() {
  Advance();
  StopTapWaitRoutine();
  // Here the curtains change at the click already, before the episode's own stage does it.
  if (IsGarden() && TurnNo() == Course::episodeTurn) CoverAll(false);
}

void TutorialGuide::OnClickSageBookButton() {
  const bool isFree = Course::IsFreeTurn(TurnNo());
  // In turn 6 only the first opening advances the lines; OnSageBookClosed sets the flag
  // afterwards.
  if (isFree || (TurnNo() == Course::sageBookTurn && !isSeeCommandActed)) Advance();
  if (isFree) clearCurtain->SetActiveFullScreenCurtain(false);
  StopTapWaitRoutine();
}

void TutorialGuide::OnSageBookClosed() {
  if (Course::IsFreeTurn(TurnNo())) {
    clearCurtain->SetActiveFullScreenCurtain(true);
    return LetPlayerChoose();
  }
  // The flag is exchanged only in turn 6, so closings in other turns don't use it up. The first
  // closing there moves the player on from the book to the interactions.
  if (TurnNo() != Course::sageBookTurn || std::exchange(isSeeCommandActed, true)) return;
  view.actionButtons->SetActionButtonEnabledInTutorial(CommandType::SageBook, false);
  view.actionButtons->SetActionButtonEnabledInTutorial(CommandType::Commu, true);
  ShowArrowCommuButtonSelect();
}

void TutorialGuide::OnClickPartResultButton() {
  // Clears the flag at the first tap, so later taps do nothing here.
  if (!std::exchange(firstTapKakusei, false)) return;
  Advance();
  SetHighlightKakuseiButton();
}

// ---- the hint for a player who hesitates

void TutorialGuide::LetPlayerChoose() {
  SetHighlightCommandButtons();
  StartTapWaitRoutine();
}

// The player may have chosen while the guide was still running off.
void TutorialGuide::StartTapWaitRoutine() {
  // Stopping the old timer first keeps a single one running and starts the 60 seconds anew.
  waitTapRoutine.Stop();
  if (isPlayerFree) waitTapRoutine = scope.StartTask(TapWaitRoutine());
}

void TutorialGuide::StopTapWaitRoutine() {
  // Clearing the flag also stops a later StartTapWaitRoutine from starting the timer after the
  // choice.
  isPlayerFree = false;
  waitTapRoutine.Stop();
}

Task<> TutorialGuide::TapWaitRoutine() {
  co_await Seconds(60);
  ShowGuideMiniKyaraPass();
}

}  // namespace Ikusei
