/*
 * Takes the player's input at the table and opens the curtain. The draw buttons become usable at
 * UserTurn and are locked again by a press. Standing unlocks the skip button, whose flag other
 * elements read through IsSkip to shorten their waits.
 */
#include "minigames/af2024/table/controls.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"

namespace Af2024::InGame {

static const KnownComponent<Af2024InGameSkipButton> knownSkip;
static const KnownComponent<Af2024InGameDrawButton> knownDraw;
static const KnownComponent<Af2024InGameCurtain> knownCurtain;

// ---- skipping

void Af2024InGameSkipButton::OnState(InGameState state) {
  // A skip lasts for the rest of the game and has to be cleared here, or the next dealer's turn
  // would be skipped too.
  if (state == InGameState::LoadInit || state == InGameState::Start) isSkip = false;
  if (state == InGameState::ResultScreen) SetActive(false);
}

void Af2024InGameSkipButton::Enable(bool enable) { SetUsable(*skipButton, enable); }

void Af2024InGameSkipButton::Skip() {
  isSkip = true;
  Enable(false);
  PlaySE(SE::tap_se);
}

void Af2024InGameSkipButton::Describe(Description& d) {
  d.Members<&Af2024InGameSkipButton::skipButton, &Af2024InGameSkipButton::Skip>();
}

// ---- the player's choice

void Af2024InGameDrawButton::OnState(InGameState state) {
  if (state == InGameState::LoadInit || state == InGameState::Start) {
    buttons->SetActive(true);
    SetActive(false);
  }
  if (state == InGameState::ResultEndWait) buttons->SetActive(false);
}

Task<> Af2024InGameDrawButton::UIUpdate(InGameState state) {
  if (state == InGameState::UserTurn) SetActive(true);
  co_return;
}

void Af2024InGameDrawButton::SetActive(bool isActive) {
  SetUsable(*hitButton, isActive);
  SetUsable(*standButton, isActive);
}

void Af2024InGameDrawButton::OnButton(int isDraw) {
  // The callback has to be set before a button can be pressed, since calling an empty
  // std::function throws.
  OnDrawButtonClicked(IsDrawEnum(isDraw));
  SetActive(false);
  PlaySE(SE::select_se);
  // After a hit the player may have to choose again, so skipping is offered from Stand on.
  if (IsDrawEnum(isDraw) == IsDrawEnum::Stand) info->skipButton->Enable(true);
}

void Af2024InGameDrawButton::Describe(Description& d) {
  using T = Af2024InGameDrawButton;
  d.Members<&T::buttons, &T::hitButton, &T::standButton, &T::OnButton>();
}

// ---- the curtain

Task<> Af2024InGameCurtain::Show() {
  constexpr float width = 400;
  constexpr double seconds = 0.9;
  object.SetActive(true);
  PlaySE(SE::curtain_se);
  MoveXTo(*left, -width * 1.5f, seconds).SetEase(Ease::InOutCubic);
  // Both halves take equally long, so waiting for the right one is enough. They end at -600 and
  // 600.
  co_await MoveXTo(*right, width * 1.5f, seconds).SetEase(Ease::InOutCubic);
  object.SetActive(false);
}

void Af2024InGameCurtain::Describe(Description& d) {
  d.Members<&Af2024InGameCurtain::left, &Af2024InGameCurtain::right>();
}

}  // namespace Af2024::InGame
