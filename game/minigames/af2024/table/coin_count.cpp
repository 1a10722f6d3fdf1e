/*
 * Keeps the coin number beside the table in step with the coins held, and animates what a game
 * does to it. The counter takes the stake and the stage when a game starts and uses them at
 * ResultEnd to work out the gain. A win shows the gain first and then rolls the number. Whatever
 * the path, the number ends at CoinsHeld, so the animations never decide the amount.
 */
#include "minigames/af2024/table/coin_count.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "framework/objects.h"
#include "minigames/af2024/af2024_util.h"

namespace Af2024::InGame {

using Af2024Util::Get3DigitString;

static const KnownComponent<Af2024InGameDramRollTwo> knownRoll;
static const KnownComponent<Af2024InGameCoinEffect> knownCoinEffect;
static const KnownComponent<Af2024InGameCoinCount> knownAf2024InGameCoinCount;

// ---- a number that counts up or down

double Af2024InGameDramRollTwo::LengthOf(int difference, int centerCoin, float timeScale) {
  constexpr double baseTime = 0.5, maxTime = 5.5, coinsASecond = 60;
  // Large differences approach 6 seconds, small ones are capped at 60 coins a second. With a
  // centerCoin of 10000 and a timeScale of 1, 10000 coins take 0.5 + 5.5 / 2 = 3.25 seconds, but
  // 12 coins take 12 / 60 = 0.2.
  const double length = baseTime + maxTime * difference / (double(difference) + centerCoin);
  return std::min(timeScale * length, difference / coinsASecond);
}

Task<> Af2024InGameDramRollTwo::Play(int newCoin, float timeScale, bool playSE) {
  // currentCoin takes the target at once, so a call that interrupts this one counts from that
  // target and not from the number on the screen.
  const int mine = ++run, old = std::exchange(currentCoin, newCoin);
  const int centerCoin = Af2024Util::TheData().Global->BetMaxCoinRankTwo * 100;
  const double start = Time::Now(), length = LengthOf(std::abs(newCoin - old), centerCoin, timeScale);
  for (double passed = 0, ticked = 0; passed < length; passed = Time::Now() - start) {
    text->SetText(Get3DigitString(old + int64_t((newCoin - old) * (passed / length))));
    if (playSE && passed >= ticked) {
      PlaySE(SE::coin_in_se);
      ticked = passed + 0.085;
    }
    co_await NextFrame();
    // A newer call has raised run during the wait. Without this check both would write to the same
    // text in turn.
    if (run != mine) co_return;
  }
  // The loop stops short of the exact value, and with a length of 0 it doesn't run at all, so this
  // line sets the final number.
  text->SetText(Get3DigitString(newCoin));
}

void Af2024InGameDramRollTwo::Describe(Description& d) { d.Members<&Af2024InGameDramRollTwo::text>(); }

// ---- the gain

std::string Af2024InGameCoinEffect::GetText(int64_t amount) {
  constexpr std::string_view signs = "0123456789+,";  // in the order of their pictures
  std::string text;
  for (const char sign : "+" + Get3DigitString(amount))
    text += fmt::format("<sprite name=\"imgfont_AF2024_{}\">", signs.find(sign));
  return text;
}

Task<> Af2024InGameCoinEffect::Play(int64_t amount, bool isSpecialStage) {
  const GlobalTable& constants = *Af2024Util::TheData().Global;
  // An index into coinEffects. The special stage has its own effect whatever the amount.
  const int size = isSpecialStage                            ? 3
                   : amount >= constants.CoinThreeEffectCoin ? 2
                   : amount >= constants.CoinTwoEffectCoin   ? 1
                                                             : 0;
  text->SetText(GetText(amount));
  ShowOnly(coinEffects, size);
  object.SetActive(true);
  text->object.SetLocalScale(0.4f);
  ScaleTo(text->object, 1, 0.3).SetEase(Ease::OutBack);
  PlaySE(isSpecialStage ? SE::coin_win_special_se : SE::coin_win_normal_se);
  co_await Seconds(0.7);
  // Hides the effect a second later in the background, so the caller can start the count while the
  // gain is still visible.
  StartTask(WaitAfter(object));
}

Task<> Af2024InGameCoinEffect::WaitAfter(Ref<Object> effect) {
  co_await Seconds(1);
  effect->SetActive(false);
}

void Af2024InGameCoinEffect::Describe(Description& d) {
  d.Members<&Af2024InGameCoinEffect::text, &Af2024InGameCoinEffect::coinEffects>();
}

// ---- the counter

int CoinsHeld() { return Af2024Util::TheData().Info.currentCoinCount; }

void Af2024InGameCoinCount::SetCount(int count) { StartTask(dramRoll->Play(count, 0.2f, false)); }

void Af2024InGameCoinCount::Init(BlackJackData& tableData, InGameInfo& tableInfo) {
  UIElement::Init(tableData, tableInfo);
  StartTask(dramRoll->Play(CoinsHeld(), 0, false));
}

void Af2024InGameCoinCount::OnState(InGameState state) {
  if (state == InGameState::Start || state == InGameState::LoadInit) {
    // Copied now because Win needs the values this game was started with.
    IsSpecialStage = data->IsSpecialStage();
    stake = data->Stake();
  }
  // Takes the stake off the displayed number only; the stored count isn't changed here.
  if (state == InGameState::SpecialStageStart) SetCount(CoinsHeld() - int(data->Stake()));
}

Task<> Af2024InGameCoinCount::UIUpdate(InGameState state) {
  if (state != InGameState::ResultEnd) co_return;
  if (info->ResultOf(true) == ThisResult::Win) co_return co_await Win();
  // After a loss the number drops quickly and silently through SetCount. A draw rolls with sound,
  // but without the enlarged frame.
  if (info->Result == ResultType::LoseWin) co_await Lose();
  if (info->Result == ResultType::GameDraw) co_return co_await DramRoll(false);
  SetCount(CoinsHeld());
}

Task<> Af2024InGameCoinCount::Win() {
  const auto stage = IsSpecialStage ? ReturnRate::Stage::Special : ReturnRate::Stage::Normal;
  co_await coinEffect->Play(Af2024Util::TheData().ReturnRate->GetPayout(stage, info->Result, stake), IsSpecialStage);
  co_await DramRoll(true);
}

Task<> Af2024InGameCoinCount::Lose() {
  LoseEffect->SetActive(true);
  PlaySE(SE::coin_lose_se);
  co_await Seconds(0.6);
  DelayedCall(*this, 0.8, [this] { LoseEffect->SetActive(false); });
}

Task<> Af2024InGameCoinCount::DramRoll(bool isFrameBig) {
  if (isFrameBig) ScaleTo(*frame, 1.2f, 0.2).SetEase(Ease::OutBack);
  const Tween hop = ScaleTo(*coin, 1.2f, 0.15).SetLoops(-1, Loop::BackAndForth);
  co_await dramRoll->Play(CoinsHeld(), 1, true);
  // The hop repeats without end, so it must be killed. That can leave the coin at any size up to
  // 1.2, hence the reset.
  hop.Kill();
  coin->SetLocalScale(1);
  co_await Seconds(1);
  if (isFrameBig) ScaleTo(*frame, 1, 0.2);
}

void Af2024InGameCoinCount::Describe(Description& d) {
  using T = Af2024InGameCoinCount;
  d.Members<&T::dramRoll, &T::coinEffect, &T::frame, &T::coin, &T::LoseEffect>();
}

}  // namespace Af2024::InGame
