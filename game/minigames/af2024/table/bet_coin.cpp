/*
 * Runs the betting panel and the two piles of coins. AddCoin moves the bet within its limits and
 * ShowBet redraws what depends on it, while Open waits for the signal that Place gives before it
 * stores the bet in data. A loaded game or a special stage has its bet already, so ShowStake puts
 * the piles on the table without the panel. At the result the piles go to the winner, and they are
 * hidden afterwards.
 */
#include "minigames/af2024/table/bet_coin.h"

#include "core/random.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/table/coin_count.h"
#include "util/storage/settings.h"

namespace Af2024::InGame {

using Af2024Util::Get3DigitString, Util::PPKeys::AF2024_Last_Bet_Coin;

static const KnownComponent<Af2024InGameBetCoin> knownAf2024InGameBetCoin;
static const KnownComponent<Af2024InGameBetCoinEffect> knownEffect;

// The limits are applied last, so they override an all-in. With 100 coins held and limits of 10 to
// 1000, a bet of 80 plus 50 becomes 100, and 30 minus 50 becomes 10. With only 5 coins held the
// result is still 10, and ShowBet then disables the start button.
int BetAfterStep(int bet, int step, int held, int min, int max) {
  const bool isAllIn = step > 0 && bet + step >= held;
  return std::min(std::max(isAllIn ? held : bet + step, min), max);
}

// ---- the piles of coins

constexpr float placedHeight = -26, openHeight = 110, winnerHeight = 190;

void Af2024InGameBetCoinEffect::Open(bool isSpecialStage) {
  charImage->SetSprite(Sprites.at(Random::Shared().Int(0, int(Sprites.size()))));
  caption->SetText(isSpecialStage ? "スペシャルベット" : "ベット");
  object.SetActive(true);
  // GiveTo leaves the piles shifted and transparent, so position and alpha are set anew, after
  // stopping tweens that might still change them.
  KillTweensOf(object);
  object.SetLocalPosition({0, openHeight, 0});
  for (Image* pile : {userImage.Get(), charImage.Get()}) {
    KillTweensOf(pile->object);
    KillTweensOf(*pile);
    pile->object.SetLocalPosition({pile->object.LocalPosition().x, 0, 0});
    pile->SetAlpha(0);
    FadeTo(*pile, 1, 0.25);
  }
}

void Af2024InGameBetCoinEffect::SetCoin(int64_t coins) {
  const GlobalTable& constants = *Af2024Util::TheData().Global;
  // Only the player's pile follows the bet; the other keeps the picture drawn at random in Open.
  const int size = coins >= constants.CoinThreeEffectCoin ? 2 : coins >= constants.CoinTwoEffectCoin ? 1 : 0;
  userImage->SetSprite(Sprites.at(size));
  coinText->SetText(Get3DigitString(coins));
}

void Af2024InGameBetCoinEffect::Place() { MoveYTo(object, placedHeight, 0.35).SetEase(Ease::OutCubic); }

void Af2024InGameBetCoinEffect::GiveTo(ThisResult userResult) {
  if (userResult == ThisResult::Draw || userResult == ThisResult::None) return;
  const float y = userResult == ThisResult::Win ? -winnerHeight : winnerHeight;
  for (Image* pile : {userImage.Get(), charImage.Get()}) {
    MoveYTo(pile->object, y, 0.5).SetEase(Ease::InCubic);
    FadeTo(*pile, 0, 0.5).SetEase(Ease::InCubic);
  }
}

void Af2024InGameBetCoinEffect::Hide() { object.SetActive(false); }

void Af2024InGameBetCoinEffect::Describe(Description& d) {
  using T = Af2024InGameBetCoinEffect;
  d.Members<&T::Sprites, &T::userImage, &T::charImage, &T::coinText, &T::caption>();
}

// ---- the bet

Task<> Af2024InGameBetCoin::UIUpdate(InGameState state) {
  using enum InGameState;
  switch (state) {
    case LoadInit:
    case SpecialStageStart:
      ShowStake();
      break;
    case Betting:
      co_await Open();
      break;
    case StartPlay:
      // Waits only for what is left of the two seconds set in Open: if 1.5 have passed since then,
      // 0.5 remain.
      co_await Until([this] { return Time::Now() >= OpenEndTime; });
      break;
    case ResultScreen:
      coinEffect->GiveTo(info->ResultOf(true));
      break;
    case ResultEndWait:
      coinEffect->Hide();
      break;
    default:
      break;
  }
}

void Af2024InGameBetCoin::ShowStake() {
  coinEffect->Open(data->IsSpecialStage());
  coinEffect->SetCoin(data->Stake());
  coinEffect->Place();
}

Task<> Af2024InGameBetCoin::Open() {
  const Data& game = Af2024Util::TheData();
  const GlobalTable& constants = *game.Global;
  Min = constants.BetMinCoin;
  Max = constants.GetBetMaxCoin(constants.GetMemberRank(game.Info.totalEarnedCoinCount));
  // The last bet may lie outside the current limits. The coins held aren't considered here, so the
  // panel can open with a bet that the player can't pay.
  coin = std::clamp(Util::LoadInt(AF2024_Last_Bet_Coin, 0), Min, Max);
  message->SetText(fmt::format("{}枚から{}枚までかけられます", Get3DigitString(Min), Get3DigitString(Max)));
  info->coinCount->SetCount(CoinsHeld());
  coinEffect->Open(false);
  ShowBet();
  // A fresh signal, so that the press of an earlier round doesn't answer this wait.
  placed = {};
  panel->SetActive(true);
  co_await placed;
  if (Af2024Util::DateChangeCheck(true)) co_await Until([] { return false; });

  PlaySE(SE::enter_se);
  panel->SetActive(false);
  data->BetCoin = coin;
  info->coinCount->SetCount(CoinsHeld() - coin);
  coinEffect->Place();
  Util::SaveInt(AF2024_Last_Bet_Coin, coin);
  Util::Save();
  OpenEndTime = Time::Now() + 2;
}

void Af2024InGameBetCoin::AddCoin(int count) {
  constexpr double playSEInterval = 0.1;
  coin = BetAfterStep(coin, count, CoinsHeld(), Min, Max);
  ShowBet();
  // Limits the sound, not the step: after a sound at 5.00 seconds, a step at 5.05 is silent and
  // one at 5.12 sounds again.
  if (Time::Now() - lastPlaySETime <= playSEInterval) return;
  PlaySE(SE::coin_select_se);
  lastPlaySETime = Time::Now();
}

void Af2024InGameBetCoin::ShowBet() {
  constexpr Colour white{1, 1, 1, 1}, red{1, 0.35f, 0.35f, 1};
  const bool canPay = coin <= CoinsHeld();
  coinEffect->SetCoin(coin);
  betCountText->SetText(Get3DigitString(coin));
  betCountText->SetColour(canPay ? white : red);
  const bool isBroke = CoinsHeld() < Min;
  balloon->SetText(canPay    ? "何枚かけますか？"
                   : isBroke ? "コインが足りません\n次に遊べる日に受け取れます"
                             : "コインが足りません");
  SetUsable(*startButton, canPay);
  // With 300 coins held and a bet of 500, the plus buttons stay off until the bet falls below 300.
  for (const auto& button : plusButtons) SetUsable(*button, coin < Max && coin < CoinsHeld());
  for (const auto& button : minusButtons) SetUsable(*button, coin > Min);
}

void Af2024InGameBetCoin::Describe(Description& d) {
  using T = Af2024InGameBetCoin;
  d.Members<&T::panel, &T::betCountText, &T::message, &T::balloon, &T::plusButtons, &T::minusButtons, &T::startButton,
            &T::coinEffect, &T::AddCoin, &T::Place>();
}

}  // namespace Af2024::InGame
