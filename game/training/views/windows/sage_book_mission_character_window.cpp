/*
 * Runs a window of three tabs about the sage book and moves a forced tutorial on as the player
 * taps through it. Open hands the run's present values to every tab, then shows the one that was
 * current before. Taps on tabs arrive at OnClickTab, which switches through SetTab and then tells
 * listeners and the tutorial.
 */
#include "training/views/windows/sage_book_mission_character_window.h"

#include "data/player/tutorial_util.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/z8_window.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/sage_book/select_window.h"
#include "training/sage_book/tabs.h"
#include "tutorial/mini_tutorial_controller.h"

namespace Ikusei {

// Moves the guide on only while the player's tutorial value is the one for training, so that these
// taps leave other tutorials alone.
static void AdvanceForcedTutorial() {
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_ikusei) MiniTutorialController::SkipIfRunning();
}

// Adds listeners to the buttons, so it must run once per window: a second call would move the
// tutorial on twice with one tap.
void SageBookMissionCharacterWindow::Initialize(Asset<RenderTexture> miniCharaTexture) {
  candidateTab->Init(std::move(miniCharaTexture));
  termsTab->selectButton->OnClick.Add(AdvanceForcedTutorial);
  termsTab->sageBookSelectWindow->okButton->OnClick.Add(AdvanceForcedTutorial);
}

void SageBookMissionCharacterWindow::Open(MissionCharaId id, IkuseiDataManager& data) {
  window->Open();
  candidateTab->Open(id);
  statusTab->Open(data.GetCurrentParam(), data.GetTotalScore(), data.GetEachScore().second,
                  data.GetPossessCharacteristicIdList());
  termsTab->Init(data.MainCharacterCharaId, data.GetCurrentParam(), data.GetPossessCharacteristicIdList());
  SetTab(currentTab);
}

void SageBookMissionCharacterWindow::Close() {
  // Without this test, closing a window that is already hidden would skip a step of whatever
  // tutorial is running.
  if (!window->object.IsActiveSelf()) return;
  window->Close();
  MiniTutorialController::SkipIfRunning();
}

// Only the player's tap raises onClose; code that calls Close directly gets no event.
void SageBookMissionCharacterWindow::OnClickClose() {
  Close();
  onClose.Raise();
}

void SageBookMissionCharacterWindow::SetTab(TabNumber tab) {
  currentTab = tab;
  candidateTab->SetActive(tab == TabNumber::Candidate);
  statusTab->SetActive(tab == TabNumber::Status);
  termsTab->SetActive(tab == TabNumber::Terms);
  // The enum's value is the index of the button, so s4TabButton must hold Candidate, Status and
  // Terms in this order.
  SelectTab(s4TabButton, int(tab));
}

void SageBookMissionCharacterWindow::OnClickTab(int tab) {
  // A tap on the current tab switches nothing, but the event and the tutorial below still get it.
  if (TabNumber(tab) != currentTab) SetTab(TabNumber(tab));
  if (currentTab == TabNumber::Status) onClickStatusTabButton.Raise();
  if (currentTab != TabNumber::Candidate) AdvanceForcedTutorial();
}

// Compares indices only, so a num that fits no button, such as -1, switches all of them off.
void SageBookMissionCharacterWindow::EnableTabButton(int num) {
  for (size_t i = 0; i < s4TabButton.size(); ++i) s4TabButton[i]->Button().SetOn(int(i) == num);
}

Object& SageBookMissionCharacterWindow::GetTabButtonTransform(TabNumber tab) {
  return s4TabButton[size_t(tab)]->object;
}
Object& SageBookMissionCharacterWindow::GetSelectButtonTransform() { return termsTab->selectButton->object; }
SageBookMissionCharacter::SageBookSelectWindow& SageBookMissionCharacterWindow::GetSelectWindow() {
  return *termsTab->sageBookSelectWindow;
}

void SageBookMissionCharacterWindow::Describe(Description& d) {
  using T = SageBookMissionCharacterWindow;
  d.Members<&T::window, &T::closeButton, &T::s4TabButton, &T::candidateTab, &T::statusTab, &T::termsTab, &T::OnClickTab,
            &T::OnClickClose>();
}
static const KnownComponent<SageBookMissionCharacterWindow> knownSageBookMissionCharacterWindow;

}  // namespace Ikusei
