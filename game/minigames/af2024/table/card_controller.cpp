/*
 * Deals cards onto the table until it matches the hands in info. The states don't say which card
 * is new: Draw compares the cards on the table with the number each hand shows, and deals the
 * missing ones. The dealer's cards get their faces only in CharacterOpen, and the dealer's total
 * waits for that too. AllReset empties the table before a new hand, and Play recognises the first
 * deal by that.
 */
#include "minigames/af2024/table/card_controller.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "minigames/af2024/table/character.h"
#include "minigames/af2024/table/controls.h"

namespace Af2024::InGame {

static const KnownComponent<Af2024InGameCardView> knownCard;
static const KnownComponent<Af2024InGameArm> knownArm;
static const KnownComponent<Af2024InGameCardController> knownAf2024InGameCardController;

constexpr double drawTime = 0.22;

// Centres the hand in its row. If there are many cards, they overlap.
static Vec2 PlaceOf(bool isUser, int index, int count) {
  // Up to four cards stand 112 apart, so two lie at -56 and 56. Five need a step of 340 / 4 = 85
  // and run from -170 to 170. A single card gets step 0, which avoids dividing by zero.
  constexpr float userRow = -190, characterRow = 138, width = 340, widest = 112;
  const float step = count > 1 ? std::min(widest, width / float(count - 1)) : 0;
  return {step * (float(index) - float(count - 1) / 2), isUser ? userRow : characterRow};
}

// ---- a card

void Af2024InGameCardView::Turn(bool isAtOnce) {
  if (isAtOnce) return cardImage->SetSprite(face);
  constexpr double half = 0.1;
  // The picture changes when the card is at its narrowest, so the card seems to turn over.
  const auto show = [this] { cardImage->SetSprite(face); };
  Sequence(*this)
      .Append(ScaleTo(cardImage->object, Vec3{0.02f, 1.06f, 1}, half))
      .Call(show)
      .Append(ScaleTo(cardImage->object, Vec3{1, 1, 1}, half));
}

void Af2024InGameCardView::Move(Vec2 position, double seconds) {
  // A new card shifts the others, maybe while they still move; the old tween would pull against
  // the new one.
  KillTweensOf(object);
  MoveTo(object, {position.x, position.y, 0}, seconds).SetEase(Ease::OutCubic);
}

void Af2024InGameCardView::SetIsGrayOut(bool isGray) {
  const float light = isGray ? 0.5f : 1;
  KillTweensOf(*cardImage);
  ColourTo(*cardImage, {light, light, light, 1}, 0.4);
}

void Af2024InGameCardView::SetIsGlowing(bool isGlowing) { glow->SetActive(isGlowing); }
void Af2024InGameCardView::SetIsSoft(bool isSoft) { softMark->SetActive(isSoft); }

void Af2024InGameCardView::Describe(Description& d) {
  using T = Af2024InGameCardView;
  d.Members<&T::cardImage, &T::glow, &T::softMark>();
}

// ---- the arms

constexpr float armLength = 300;  // from the centre of the arm's picture to the point beyond the table's edge

void Af2024InGameArm::Initialize(Manager::CharaId charId) {
  // Ids count from 1, the pictures from 0.
  charImage->SetSprite(charSprites.at(int(charId) - 1));
  Rest();
}

void Af2024InGameArm::Reach(bool isUser, Vec2 target) {
  Object& reaching = isUser ? *userArm : *charArm;
  KillTweensOf(reaching);
  // Stops 150 short of the card on its owner's side: for a card of the player at y -190, the arm
  // goes to -340.
  MoveTo(reaching, {target.x, target.y + (isUser ? -150.f : 150.f), 0}, 0.18).SetEase(Ease::OutCubic);
}

void Af2024InGameArm::Rest() {
  constexpr float edge = 640;
  KillTweensOf(*userArm);
  KillTweensOf(*charArm);
  MoveTo(*userArm, {60, -edge - armLength, 0}, 0.25).SetEase(Ease::InCubic);
  MoveTo(*charArm, {-60, edge + armLength, 0}, 0.25).SetEase(Ease::InCubic);
}

void Af2024InGameArm::Describe(Description& d) {
  using T = Af2024InGameArm;
  d.Members<&T::charImage, &T::charSprites, &T::userArm, &T::charArm>();
}

// ---- dealing

void Af2024InGameCardController::OnState(InGameState state) {
  if (state == InGameState::Init || state == InGameState::LoadInit || state == InGameState::RestartInit) AllReset();
}

Task<> Af2024InGameCardController::UIUpdate(InGameState state) {
  using enum InGameState;
  switch (state) {
    case NBStart:
      co_await Draw(false);
      break;
    case Play:
      // An empty side means that nothing has been dealt since the reset. A resumed hand starts
      // here too, and its earlier hits are dealt along with the opening.
      if (!userSide.cards.empty())
        co_await Draw(info->skipButton->IsSkip());
      else
        co_await FirstDraw();
      break;
    case UserTurnEnd:
    case CharacterTurnEnd:
      co_await Draw(info->skipButton->IsSkip());
      break;
    case NBUser:
      co_await Seconds(0.3);
      PlaySE(SE::natural_blackjack_card_se);
      for (const auto& card : userSide.cards) card->SetIsGlowing(true);
      co_await Seconds(0.5);
      break;
    case NBChara:
      co_await CharacterOpen();
      break;
    case ResultScreen:
      co_await Draw(false);
      co_await CharacterOpen();
      break;
    default:
      break;
  }
}

void Af2024InGameCardController::AllReset() {
  const Vec2 dealer{dealerPosition->LocalPosition().x, dealerPosition->LocalPosition().y};
  for (Side* side : {&userSide, &characterSide}) {
    for (const auto& card : side->cards) {
      // The old cards glide back and are destroyed only on arrival, while the side is emptied at
      // once for the next deal.
      card->Move(dealer, drawTime);
      DelayedCall(drawTime, {*card, [card] { Destroy(card->object); }});
    }
    *side = {};
  }
  // Otherwise the same total in the next hand would make no sound.
  lastSum = 0;
  UserCardSum->object.Parent()->SetActive(false);
  CharacterCardSum->object.Parent()->SetActive(false);
  arm->Initialize(data->CharacterID);
}

Task<> Af2024InGameCardController::FirstDraw() {
  info->skipButton->SetActive(true);
  // TellOfSum enables the button once the player has 21 or more.
  info->skipButton->Enable(false);
  co_await Draw(false);
  info->character->SetPose(CharacterViewType::Play_Thinking);
}

// Deals one card to each side at a time, until the table shows both hands.
Task<> Af2024InGameCardController::Draw(bool isQuick) {
  while (true) {
    // Both calls must run in each pass; joined with ||, the dealer's card would be left out
    // whenever the player gets one.
    const bool hasUserCard = DealMissing(true), hasCharacterCard = DealMissing(false);
    if (!hasUserCard && !hasCharacterCard) break;
    // Deals on without sound, arms or pauses.
    if (isQuick) continue;
    PlaySE(SE::card_haihu_se);
    if (!HasNatural()) {
      if (hasUserCard) arm->Reach(true, PlaceOfLast(true));
      if (hasCharacterCard) arm->Reach(false, PlaceOfLast(false));
    }
    co_await Seconds(drawTime);
  }
  arm->Rest();
  UpdateUI();
}

Vec2 Af2024InGameCardController::PlaceOfLast(bool isUser) {
  const int count = int(Of(isUser).cards.size());
  return PlaceOf(isUser, count - 1, count);
}

// Deals the next missing card. Returns false if none is missing.
bool Af2024InGameCardController::DealMissing(bool isUser) {
  Side& side = Of(isUser);
  const int count = int(side.cards.size());
  if (count >= HandOf(isUser).CountShown()) return false;
  Object& card = Instantiate(*cardTemplate, table.Get());
  card.SetLocalPosition(dealerPosition->LocalPosition());
  const Ref<Af2024InGameCardView> view = card.Get<Af2024InGameCardView>();
  view->SetFace(GetImage(HandOf(isUser).GetCard(count)));
  if (isUser || side.isOpen) view->Turn(true);
  side.cards.push_back(view);
  // Spaces the whole hand for the new count: when a third card comes, the first moves from -56 to
  // -112.
  for (int i = 0; i <= count; ++i) side.cards[i]->Move(PlaceOf(isUser, i, count + 1), drawTime);
  return true;
}

Task<> Af2024InGameCardController::CharacterOpen() {
  // ResultScreen also comes after NBChara, where the cards have been turned already; the second
  // call then does nothing.
  if (std::exchange(characterSide.isOpen, true)) co_return;
  const int count = int(characterSide.cards.size());
  if (!HasNatural()) {
    arm->Reach(false, PlaceOf(false, count / 2, count));
    co_await Seconds(0.25);
  }
  for (int i = count - 1; i >= 0; --i) {
    characterSide.cards[i]->Turn(false);
    PlaySE(SE::card_turn_se);
    co_await Seconds(0.16);
  }
  for (const auto& card : characterSide.cards) card->SetIsGlowing(data->IsCharacterNaturalBlackJack);
  arm->Rest();
  co_await Seconds(0.2);
  UpdateUI();
}

Asset<Sprite> Af2024InGameCardController::GetImage(GameCard card) const {
  constexpr int aSuit = 10;
  // Each suit has ten pictures, since numbers above 10 share the ten's: number 12 of suit 2 gives
  // 10 - 1 + 20 = 29.
  return cardImages.at(std::min(int(card.Number()), aSuit) - 1 + aSuit * int(card.Type()));
}

// ---- totals

void Af2024InGameCardController::UpdateUI() {
  TellOfSum();
  ShowSide(true, *UserCardSum);
  // Shown earlier, the total would give away the hidden cards.
  if (characterSide.isOpen) ShowSide(false, *CharacterCardSum);
}

void Af2024InGameCardController::TellOfSum() {
  const CardHand& hand = HandOf(true);
  const int sum = hand.SumShown();
  // Sounds once for each new total from 21 up; lastSum is updated even when nothing sounds. Two
  // cards are left out, because a natural blackjack has its own sound in UIUpdate.
  if (std::exchange(lastSum, sum) == sum || sum < Blackjack || hand.CountShown() == 2) return;
  PlaySE(sum == Blackjack ? SE::blackjack_se : SE::burst_se);
  info->skipButton->Enable(true);
}

void Af2024InGameCardController::ShowSide(bool isUser, Text& sumText) {
  constexpr Colour white{1, 1, 1, 1}, gold{1, 0.87f, 0.36f, 1}, red{1, 0.42f, 0.42f, 1};
  const CardHand& hand = HandOf(isUser);
  const int sum = hand.SumShown();
  sumText.object.Parent()->SetActive(true);
  sumText.SetText(std::to_string(sum));
  sumText.SetColour(sum > Blackjack ? red : sum == Blackjack ? gold : white);
  // With ace, ace and 9, the hand counts 11 + 1 + 9 = 21, and the loop marks the first ace, then
  // clears the flag.
  bool isSoft = hand.IsSoftHand();  // only the first ace counts as 11
  for (int i = 0; const auto& card : Of(isUser).cards) {
    const bool isAce = hand.GetCard(i++).Number() == GameCardNumber::Ace;
    card->SetIsGrayOut(sum > Blackjack);
    card->SetIsSoft(isAce && isSoft);
    if (isAce) isSoft = false;
  }
}

void Af2024InGameCardController::Describe(Description& d) {
  using T = Af2024InGameCardController;
  d.Members<&T::cardTemplate, &T::table, &T::dealerPosition, &T::cardImages, &T::UserCardSum, &T::CharacterCardSum,
            &T::arm>();
}

}  // namespace Af2024::InGame
