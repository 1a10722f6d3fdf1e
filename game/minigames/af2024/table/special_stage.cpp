/*
 * Offers the player the special stage and changes the table's look and sound while it lasts. The
 * window fills itself in at SpecialStageWindow and then holds up the table until Accept or Decline
 * has written the next gameStatus. The second class turns the background and the looping sound on
 * when a special game is resumed or started, and off again after its result.
 */
#include "minigames/af2024/table/special_stage.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "minigames/af2024/af2024_util.h"

namespace Af2024::InGame {

using Af2024Util::Get3DigitString;

static const KnownComponent<Af2024InGameSpecialWindow> knownWindow;
static const KnownComponent<Af2024InGameSpecialStage> knownStage;

// ---- the offer

static const std::array<int, 3>& Rates() { return Af2024Util::TheData().Global->SpecialBetRates; }

Task<> Af2024InGameSpecialWindow::UIUpdate(InGameState state) {
  if (state != InGameState::SpecialStageWindow) co_return;
  // Cleared before the window opens, so that the wait below is for this offer's answer and not for
  // an earlier one.
  isSelected = {};
  Open();
  window->SetActive(true);
  co_await isSelected;
  window->SetActive(false);
}

bool Af2024InGameSpecialWindow::CanPay(int num) const {
  // num is an index into Rates(), not the rate itself. With a rate of 3 and a bet of 500, the
  // player needs 1500 coins, and exactly 1500 is enough. The product is computed in 64 bits
  // because it may not fit into an int.
  return int64_t(Rates()[num]) * data->BetCoin <= Af2024Util::TheData().Info.currentCoinCount;
}

void Af2024InGameSpecialWindow::Open() {
  const auto rate = [](ResultType result) {
    // The table holds thousandths: 2500 becomes 2.5, and {:g} prints 2000 as a plain 2.
    return double(Af2024Util::TheData().ReturnRate->GetRate(ReturnRate::Stage::Special, result)) / 1000;
  };
  message->SetText(fmt::format("勝てば賭けたコインの{:g}倍、\nナチュラルブラックジャックなら{:g}倍！",
                               rate(ResultType::WinLose), rate(ResultType::NaturalBlackjackLose)));
  currentCoin->SetText(Get3DigitString(Af2024Util::TheData().Info.currentCoinCount));
  for (int i = 0; i < int(betRateButtons.size()); ++i) {
    rateTexts[i]->SetText(fmt::format("×{}", Rates()[i]));
    SetUsable(*betRateButtons[i], CanPay(i));
  }
  // Resets the choice first, because SetRate(0) below changes nothing if the player can't pay the
  // first rate. The bet then stays at 0.
  data->BetRate = 0;
  betCoin->SetText("0");
  ShowOnly(chosenMarks, -1);
  SetUsable(*startButton, CanPay(0));
  SetRate(0);
}

void Af2024InGameSpecialWindow::SetRate(int num) {
  if (!CanPay(num)) return;
  data->BetRate = Rates()[num];
  betCoin->SetText(Get3DigitString(int64_t(data->BetCoin) * data->BetRate));
  ShowOnly(chosenMarks, num);
}

void Af2024InGameSpecialWindow::Accept() {
  // Written before the signal, which ends the wait in UIUpdate, so that whatever runs next already
  // finds the answer.
  data->gameStatus = GameStatus::SpecialStageReady;
  PlaySE(SE::select_se);
  PlaySE(SE::specialstege_start_se);
  isSelected.Give();
}

void Af2024InGameSpecialWindow::Decline() {
  data->gameStatus = GameStatus::Ready;
  PlaySE(SE::cancel_se);
  isSelected.Give();
}

void Af2024InGameSpecialWindow::Describe(Description& d) {
  using T = Af2024InGameSpecialWindow;
  d.Members<&T::window, &T::message, &T::currentCoin, &T::betCoin, &T::betRateButtons, &T::rateTexts, &T::chosenMarks,
            &T::startButton, &T::SetRate, &T::Accept, &T::Decline>();
}

// ---- the table's appearance

Task<> Af2024InGameSpecialStage::UIUpdate(InGameState state) {
  if (state == InGameState::LoadInit && data->IsSpecialStage()) {
    // A resumed game gets the full look at once, without the start effect and the fade of a newly
    // started one.
    SetSpecial(true);
    backgroundSpecial->SetAlpha(1);
  }
  if (state == InGameState::RestartInit && data->IsSpecialStage()) co_await SpecialStageStart();
  // Started without co_await, so the fade doesn't hold up the other parts of the table on the
  // result screen.
  if (state == InGameState::ResultScreen && isSpecial) StartTask(SpecialStageEnd());
}

Task<> Af2024InGameSpecialStage::SpecialStageStart() {
  startEffect->SetActive(true);
  startEffect->SetLocalScale(0.3f);
  ScaleTo(*startEffect, 1, 0.4).SetEase(Ease::OutBack);
  co_await Seconds(3);
  SetSpecial(true);
  co_await FadeTo(*backgroundSpecial, 1, 1);
  startEffect->SetActive(false);
}

Task<> Af2024InGameSpecialStage::SpecialStageEnd() {
  // A win keeps the special look for 1.5 seconds, any other result for 0.9.
  co_await Seconds(info->ResultOf(true) == ThisResult::Win ? 1.5 : 0.9);
  SetSpecial(false);
  co_await FadeTo(*backgroundSpecial, 0, 1);
}

void Af2024InGameSpecialStage::SetSpecial(bool isSpecialStage) {
  isSpecial = isSpecialStage;
  if (isSpecial)
    sound.PlayLoop(SE::specialstage_se);
  else
    sound.StopLoop();
}

void Af2024InGameSpecialStage::Describe(Description& d) {
  d.Members<&Af2024InGameSpecialStage::startEffect, &Af2024InGameSpecialStage::backgroundSpecial>();
}

}  // namespace Af2024::InGame
