/*
 * Shows how a game ended: the cut-ins for a natural, the badges beside both hands, and the view
 * that offers another game. The three elements share no state of their own and are driven by the
 * game's states, with the outcome read from info and data. Their pauses are part of UIUpdate, so
 * whoever waits for it also waits for the effect to be seen.
 */
#include "minigames/af2024/table/results.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "framework/objects.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/member_card/member_card_button.h"
#include "minigames/af2024/table/character_groups.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"

namespace Af2024::InGame {

static const KnownComponent<Af2024InGameNaturalBlackjack> knownNatural;
static const KnownComponent<Af2024InGameResultEffect> knownResultEffect;
static const KnownComponent<Af2024InGameResultView> knownView;

// ---- a natural

void Af2024InGameNaturalBlackjack::OnState(InGameState state) {
  // The player's sign stays up after ShowUser, so it is removed here before the next game. The
  // dealer's cut-in hides itself.
  if (state == InGameState::LoadInit || state == InGameState::RestartInit) UserNB->SetActive(false);
  // Asked for at NBStart, ahead of the cut-in that shows it at NBChara.
  if (state == InGameState::NBStart) ShowSprite(*caraCutin, fmt::format("af2024_cutin_{}", int(data->CharacterID)));
}

Task<> Af2024InGameNaturalBlackjack::UIUpdate(InGameState state) {
  if (state == InGameState::NBUserEnd) co_await ShowUser();
  if (state == InGameState::NBChara) co_await ShowCharacter();
}

Task<> Af2024InGameNaturalBlackjack::ShowUser() {
  UserNB->SetActive(true);
  UserNB->SetLocalScale(0.3f);
  ScaleTo(*UserNB, 1, 0.35).SetEase(Ease::OutBack);
  PlaySE(SE::natural_blackjack_se);
  co_await Seconds(1.4);
}

Task<> Af2024InGameNaturalBlackjack::ShowCharacter() {
  constexpr Colour colours[] = {{0.85f, 0.28f, 0.36f, 1}, {0.93f, 0.7f, 0.22f, 1}, {0.27f, 0.5f, 0.85f, 1}};
  // Groups count from 1 and the colours from 0: character 5 is in group 2, yellow, and gets colour
  // 1. GroupOf never returns None, so the index can't be negative.
  band->SetColour(colours[int(GroupOf(data->CharacterID)) - 1]);
  CharaNB->SetActive(true);
  CharaNB->SetLocalPosition({-720, CharaNB->LocalPosition().y, 0});
  // Not awaited: the sound starts after 0.2 seconds, just before the band of 0.25 seconds' travel
  // arrives. The way out is awaited, so the object isn't hidden while it is still moving.
  MoveXTo(*CharaNB, 0, 0.25).SetEase(Ease::OutCubic);
  co_await Seconds(0.2);
  PlaySE(SE::cutin_se);
  co_await Seconds(1.3);
  co_await MoveXTo(*CharaNB, 720, 0.2).SetEase(Ease::InCubic);
  CharaNB->SetActive(false);
}

void Af2024InGameNaturalBlackjack::Describe(Description& d) {
  using T = Af2024InGameNaturalBlackjack;
  d.Members<&T::UserNB, &T::CharaNB, &T::band, &T::caraCutin>();
}

// ---- the badges

void Af2024InGameResultEffect::ResultEffect::Update(ThisResult result, int sum) {
  // The badges must be in the order of ThisResult, starting with Win at 0.
  ShowOnly(badges, int(result) - int(ThisResult::Win));
  // A sum of 21 shows one mark and 22 the other. The resets pass 0, which shows neither.
  blackJack->SetActive(sum == Blackjack);
  over->SetActive(sum > Blackjack);
}

void Af2024InGameResultEffect::OnState(InGameState state) {
  if (state != InGameState::Init && state != InGameState::LoadInit && state != InGameState::RestartInit) return;
  userResultEffect.Update(ThisResult::None, 0);
  charResultEffect.Update(ThisResult::None, 0);
}

Task<> Af2024InGameResultEffect::UIUpdate(InGameState state) {
  // During play the player's hand can already be marked as 21 or over, but without a result. The
  // dealer's marks wait for ResultScreen.
  if (state == InGameState::Play || state == InGameState::UserTurnEnd)
    userResultEffect.Update(ThisResult::None, info->hands->user.SumShown());
  if (state != InGameState::ResultScreen) co_return;
  co_await Seconds(1);
  const ThisResult result = info->ResultOf(true);
  userResultEffect.Update(result, info->hands->user.SumShown());
  charResultEffect.Update(info->ResultOf(false), info->hands->character.SumShown());
  PlaySE(result == ThisResult::Win ? SE::win_se : result == ThisResult::Lose ? SE::lose_se : SE::draw_se);
  // A natural has had its own cut-in, so the pause after it is shorter.
  co_await Seconds(data->IsUserNaturalBlackJack || data->IsCharacterNaturalBlackJack ? 1 : 1.8);
}

void Af2024InGameResultEffect::ResultEffect::Describe(Description& d) {
  d.Members<&ResultEffect::badges, &ResultEffect::blackJack, &ResultEffect::over>();
}

void Af2024InGameResultEffect::Describe(Description& d) {
  d.Members<&Af2024InGameResultEffect::userResultEffect, &Af2024InGameResultEffect::charResultEffect>();
}

// ---- the next steps

void Af2024InGameResultView::OnState(InGameState state) {
  // The button is hidden from the start of a game until its result has been shown, so the player
  // can't leave by it in between.
  if (state == InGameState::Start || state == InGameState::LoadInit) returnButton->SetActive(false);
  if (state == InGameState::Betting || state == InGameState::ResultEndWait) returnButton->SetActive(true);
}

Task<> Af2024InGameResultView::UIUpdate(InGameState state) {
  if (state != InGameState::ResultEndWait) co_return;
  memberCardButton->SetMemberCardButtonSprite();
  // A fresh signal is needed before each wait, because one already given in an earlier round would
  // end the wait at once.
  isRestart = {};
  view->SetActive(true);
  co_await isRestart;
  // When the check returns true, this wait never ends, so the view stays open and no further game
  // follows from here.
  if (Af2024Util::DateChangeCheck(true)) co_await Until([] { return false; });
  PlaySE(SE::enter_se);
  view->SetActive(false);
}

void Af2024InGameResultView::GoBackCharacterSelect() {
  if (Af2024Util::DateChangeCheck(true)) return;
  PlaySE(SE::cancel_se);
  Manager::SceneManager::Instance()->LoadScene("MiniGame");
}

void Af2024InGameResultView::Describe(Description& d) {
  using T = Af2024InGameResultView;
  d.Members<&T::view, &T::returnButton, &T::memberCardButton, &T::Restart, &T::GoBackCharacterSelect>();
}

}  // namespace Af2024::InGame
