/*
 * Plays the result of a bingo draw: balls fly in and turn out as hits or misses, hit squares open,
 * won lines turn and get stamps, then banners and the reward window follow. Play runs these stages
 * in order, and they share the card and isSkipping. Pause checks that flag every frame, so
 * skipping shortens waits made with Pause but not those made with Seconds. The flag carries over
 * from stage to stage until ShowBanner or the next Play clears it.
 */
#include "events/bingo/bingo_animation.h"

#include <numeric>

#include "core/random.h"
#include "data/data_manager.h"
#include "data/events/bingo.h"
#include "data/events/event_info.h"
#include "engine/answer.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "events/bingo/bingo_card.h"
#include "events/bingo/bingo_windows.h"
#include "framework/effects/fade_group.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Events {

static const KnownComponent<BingoAnimationController> knownBingoAnimationController;

static void PlaySound(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

// ---- a ball

void BingoBall::Init(int number, bool hits) {
  isHit = hits;
  ballHitText->SetText(std::to_string(number));
  ballHazureText->SetText(std::to_string(number));
  // The ball stays invisible until FlyIn fades it in.
  ballCanvasGroup->SetAlpha(0);
}

Task<> BingoBall::FlyIn(Vec2 from, Vec2 to) {
  constexpr double seconds = 0.5;
  object.SetAnchoredPosition(from);
  // The flight is kept in a variable and awaited last, so that it overlaps the shorter fade. The
  // function ends when both are done.
  const Tween flight = MoveAnchoredTo(object, to, seconds).SetEase(Ease::OutBack);
  co_await FadeTo(*ballCanvasGroup, 1, 0.3);
  co_await flight;
}

Task<> BingoBall::TurnOut() {
  shine->SetActive(isHit);
  // A hit builds up for 1 second and then takes 0.3 to swell and shrink; a miss waits 0.6 and
  // fades out in 0.3.
  co_await Seconds(isHit ? 1 : 0.6);
  if (!isHit) co_return co_await FadeTo(*ballCanvasGroup, 0, 0.3);
  missLook->SetActive(false);
  hitLook->SetActive(true);
  co_await Sequence(*this).Append(ScaleTo(object, 1.25f, 0.15)).Append(ScaleTo(object, 1, 0.15));
}

Task<> BingoBall::MoveToPanel(Ref<Object> panel, int cardSize) {
  constexpr double seconds = 0.5;
  constexpr std::array scales{0.7f, 0.6f, 0.5f};  // match the squares of a card with 4, 5 and 6 squares per side
  constexpr float hop = 100;
  // The scales start at size 4, so a card of size 5 takes index 1, which is 0.6. For a size
  // outside 4 to 6, at() throws.
  const Tween shrinking = ScaleTo(object, scales.at(size_t(cardSize - 4)), seconds);
  // Two loops of half the time take the ball up and back down in the 0.5 seconds of the flight.
  // The hop moves the body inside the ball, so it doesn't disturb the movement of the ball itself.
  MoveAnchoredYTo(*body, hop, seconds / 2).SetEase(Ease::OutQuad).SetLoops(2, Loop::BackAndForth);
  co_await MoveWorldTo(object, panel->WorldPosition(), seconds).SetEase(Ease::InOutSine);
  ballCanvasGroup->SetAlpha(0);
}

void BingoBall::Describe(Description& d) {
  using T = BingoBall;
  d.Members<&T::ballCanvasGroup, &T::body, &T::missLook, &T::hitLook, &T::shine, &T::ballHitText, &T::ballHazureText>();
}

// ---- the whole animation

Task<> BingoAnimationController::Pause(double seconds) {
  // The end is a point in time, not a number of frames, so the length doesn't depend on the frame
  // rate. If isSkipping is already set, the wait is over at once.
  const double end = Time::Now() + seconds;
  while (!isSkipping && Time::Now() < end) co_await NextFrame();
}

Task<> BingoAnimationController::Play(Ref<BingoNumSelectController> shownCard, BingoDraw draw) {
  card = shownCard;
  isSkipping = false;
  object.SetActive(true);
  co_await ShowBalls(draw.numbers);
  co_await OpenPanels(draw.numbers);
  co_await ShowLines(draw.lineRewards);
  skipButton->SetActive(false);
  // The card is full when every square is selected, whether or not this draw selected it.
  const bool isFull = std::ranges::all_of(PlayedBingo().bingo_card_data, &EventBingoInfo::BingoCardData::selected_flag);
  if (draw.featuredReward != EventBingoInfo::notAcquired && HasClearedStage()) {
    PlaySound("bingo_clear_se");
    co_await ShowBanner(stageClearBanner, 2);
  }
  if (isFull) {
    PlaySound("bingo_complete_se");
    DelayedCall(*this, 0.75, [] { PlaySound("bingo_clear_se"); });
    co_await ShowBanner(completeBanner, 3);
  }
  co_await ShowRewards(std::move(draw));
  object.SetActive(false);
}

// The numbers are passed by value, as in the other stages, so the coroutine has its own copy
// across its waits.
Task<> BingoAnimationController::ShowBalls(std::vector<int> numbers) {
  constexpr float distance = 136;
  DestroyChildren(*effectParent);
  skipButton->SetActive(false);
  PlaySound("bingo_cutin_se");
  FadeTo(*playBackGroup, 1, 0.3);
  std::vector<Ref<BingoBall>> balls;
  std::vector<int> slots(numbers.size());  // the places where the balls land, in random order
  std::iota(slots.begin(), slots.end(), 0);
  bool hasHit = false;
  for (size_t i = 0; i < numbers.size(); ++i) {
    BingoBall& ball = Instantiate<BingoBall>(effectParent.Get());
    balls.emplace_back(ball);
    ball.Init(numbers[i], card->MassWith(numbers[i]));
    hasHit |= ball.IsHit();
    // A slot is drawn at random and erased after use, so no two balls land in the same place.
    const auto slot = slots.begin() + Random::Shared().Int(0, int(slots.size()));
    // Centres the row around 0: with three numbers, slots 0, 1 and 2 lie at -136, 0 and 136. Even
    // slots end a little higher than odd ones.
    const float x = (float(*slot) - float(numbers.size() - 1) / 2) * distance;
    ball.StartTask(ball.FlyIn({x, -700}, {x, *slot % 2 == 0 ? 30.f : -30.f}));
    slots.erase(slot);
  }
  co_await Seconds(1);
  for (const Ref<BingoBall>& ball : balls) ball->StartTask(ball->TurnOut());
  // The sound comes later for a hit, but the waits before and after it add up to 1.6 seconds
  // either way. That leaves room for TurnOut, which takes 1.3 for a hit.
  co_await Seconds(hasHit ? 0.5 : 0.3);
  PlaySound(hasHit ? "bingo_hit_se" : "bingo_miss_se");
  co_await Seconds(hasHit ? 1.1 : 1.3);
  skipButton->SetActive(true);
  co_await FadeTo(*playBackGroup, 0, 0.3);
  // Balls without a square on the card stay where they are; they have already faded out.
  if (!isSkipping)
    for (size_t i = 0; i < balls.size(); ++i)
      if (BingoMass* mass = card->MassWith(numbers[i]))
        balls[i]->StartTask(balls[i]->MoveToPanel(Ref(mass->object), card->Size()));
  // As long as the flight in MoveToPanel, so the balls reach their squares before they are
  // destroyed below. Without a hit there is no flight to wait for.
  if (hasHit) co_await Pause(0.5);
  DestroyChildren(*effectParent);
}

Task<> BingoAnimationController::OpenPanels(std::vector<int> numbers) {
  bool hasHit = false;
  for (const int number : numbers) {
    BingoMass* mass = card->MassWith(number);
    // A number that isn't on the card opens nothing. If that is true of the whole draw, the stage
    // ends without sound or wait.
    if (!mass) continue;
    mass->StartTask(mass->GetPanel());
    hasHit = true;
  }
  if (!hasHit) co_return;
  if (!isSkipping) PlaySound("bingo_roll_se");
  co_await Pause(0.6);
}

Task<> BingoAnimationController::ShowLines(std::map<int, RewardGroupId> lines) {
  for (const auto& [line, reward] : lines) {
    if (isSkipping) break;
    for (BingoMass* mass : card->MassesOf(line)) mass->StartTask(mass->BingoPanelRotate());
    PlaySound("bingo_lineroll_se");
    co_await Pause(0.7);
  }
  for (const auto& [line, reward] : lines) {
    BingoLineRewardItem& item = card->LineReward(line);
    item.StartTask(item.StampGetAnim(isSkipping));
  }
  if (lines.empty()) co_return;
  PlaySound("loginbonus_stamp_se");
  co_await Seconds(1);
}

Task<> BingoAnimationController::ShowBanner(Ref<CanvasGroup> banner, double seconds) {
  // Clears a skip from an earlier stage, which would otherwise end this banner's Pause at once.
  isSkipping = false;
  FadeGroup(*banner, true);
  skipButton->SetActive(true);
  co_await Pause(seconds);
  skipButton->SetActive(false);
  FadeGroup(*banner, false);
}

Task<> BingoAnimationController::ShowRewards(BingoDraw draw) {
  constexpr double secondsToLook = 0.8;  // at the card, before the next window covers it
  // With nothing won there is no window to open, so the player just gets a moment to see the card.
  if (draw.featuredReward == EventBingoInfo::notAcquired && draw.lineRewards.empty())
    co_return co_await Pause(secondsToLook);
  std::vector<RewardGroupId> lines;
  for (const auto& [line, reward] : draw.lineRewards) lines.push_back(reward);
  const Signal closed;
  // The window's callback holds a copy of the signal, and the wait below ends when it is given.
  // Play therefore hides the animation only after the window has closed.
  Instantiate<BingoGetRewardWindow>(&object).Open(draw.featuredReward, lines, Unowned{[closed] { closed.Give(); }});
  co_await closed;
}

// Whether the card that has just won its featured reward was the last one that the next stage requires.
bool BingoAnimationController::HasClearedStage() {
  const int stage = PlayedBingo().bingo_stage;
  const int needed = Store().eventBingoTable->GetBingoInfo(BingoEvent(), stage).next_stage_card_count;
  // The count must match exactly: if three cards are needed, the third one clears the stage, and a
  // fourth doesn't show the banner again. A need of 0 never counts as cleared.
  return needed > 0 && std::ssize(Store().bingoInfo->GetClearCardList(stage)) == needed;
}

void BingoAnimationController::Describe(Description& d) {
  using T = BingoAnimationController;
  d.Members<&T::effectParent, &T::skipButton, &T::completeBanner, &T::stageClearBanner, &T::playBackGroup,
            &T::BingoSkip>();
}

}  // namespace Events
