/*
 * Plays one ride on the air bike and draws it. Play resets the field and the display, starts the
 * count-down and waits for the answer in ended: true from OnUpdate when the game is over, false
 * from the pause window when the player gives up. While stopFlag is off, OnUpdate passes the drag
 * from the pad to the RunnerField and shows the hits, obstacles, background, HP and score that
 * follow. Start is the only place that clears stopFlag, both at the beginning and after a pause.
 * The caller calls Close after Play, since the screen stays visible until then.
 */
#include "minigames/af2021/af_mini_game_main_game_view.h"

#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "engine/motion/flourishes.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "minigames/common/count_down.h"
#include "minigames/common/drag_pad.h"
#include "minigames/common/float_text.h"
#include "minigames/common/pause_window.h"
#include "resources/audio_manager.h"
#include "util/platform/screen.h"

using namespace Manager;

namespace Aprilfool2021 {

static const KnownComponent<AfMiniGameMainGameView> knownAfMiniGameMainGameView;

// Gives a top of 710 and a lowest point of -500, or 850 and -600 on a tall screen. The added half
// obstacle lets obstacles appear from out of sight.
static RunnerField::Edges EdgesOfScreen() {
  constexpr float halfObstacle = 70;
  const bool isTall = Util::IsIphoneX();
  return {.top = (isTall ? 780 : 640) + halfObstacle, .lowest = isTall ? -600.f : -500.f};
}

Task<std::optional<int>> AfMiniGameMainGameView::Play(Ref<CharaPicker> figures, int highScore) {
  AudioManager::Instance()->PlayBgm("event_bgm_33-2", {}, 0.7f);
  const CharaId id = figures->Chosen();
  figures->PutFigure(*seat, {}, 16);
  figure = figures->Figure();
  Reset(highScore);
  object.SetActive(true);
  canvasGroup->SetAlpha(1);
  // Not awaited, so the voice below comes 3 seconds after the count-down begins, however long that
  // takes.
  StartTask(Start());
  co_await Seconds(3);
  AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_89_1", int(id)));

  const bool isPlayedToTheEnd = co_await ended;
  if (isPlayedToTheEnd) co_await GameOverAnim();
  co_return isPlayedToTheEnd ? std::optional(field->GetScore()) : std::nullopt;
}

Task<> AfMiniGameMainGameView::Close() {
  figure->AfAnimator()->SetBool("IDLE_BIKE", false);
  figure->AfAnimator()->SetBool("RUN_BIKE", false);
  co_await FadeTo(*canvasGroup, 0, 0.3);
  object.SetActive(false);
}

void AfMiniGameMainGameView::Reset(int highScore) {
  const DataManager& data = Store();
  field.emplace(*data.af2021_Global_tablel, *data.af2021_item_motion_table, EdgesOfScreen(), Random::Shared());
  ended = {};
  // Keeps the field still, and the pause window shut, until the count-down has ended.
  stopFlag = true;
  pictures.Reset(obstacleTemplate, obstacleParent);
  DestroyChildren(*obstacleParent);
  endEffect->SetActive(false);
  player->SetLocalPosition({field->Player().x, field->Player().y, 0});
  highScoreText->SetText(std::to_string(highScore));
  scoreText->SetText("0");
  UpdateHpUi();
}

// Sets both flags together, so that exactly one of the two bike poses is on.
void AfMiniGameMainGameView::SetRiding(bool isRiding) {
  figure->AfAnimator()->SetBool("IDLE_BIKE", !isRiding);
  figure->AfAnimator()->SetBool("RUN_BIKE", isRiding);
}

// Starts the game, or continues it after a pause.
Task<> AfMiniGameMainGameView::Start() {
  SetRiding(false);
  co_await countDown->Run({"af_minigame_start_count_se", "af_minigame_start_2021_se"});
  SetRiding(true);
  // Throws away what the player dragged during the count-down or the pause, which would otherwise
  // move the bike in one jump.
  pad->Take();
  stopFlag = false;
}

Task<> AfMiniGameMainGameView::GameOverAnim() {
  SetRiding(false);
  co_await Seconds(1);
  endEffect->SetActive(true);
  AudioManager::Instance()->PlaySe("lithograph_rainbow_se");
  co_await Seconds(4);
}

// ---- each frame

void AfMiniGameMainGameView::OnUpdate() {
  if (stopFlag) return;
  const int steps = clock.Take(Time::Delta());
  // Returns before the pad is read, so a drag made in a frame without a step is kept for the next
  // one.
  if (steps == 0) return;
  Vec2 way = pad->Take();
  // Only the first step gets the drag, and the exchange leaves an empty one for the rest.
  // Otherwise a frame with three steps would move the bike three times as far as the finger.
  for (int i = 0; i < steps; ++i)
    for (const RunnerField::Hit& hit : field->Step(std::exchange(way, {}))) ShowHit(hit);
  UpdateBgPos(steps);
  player->SetLocalPosition({field->Player().x, field->Player().y, 0});
  ShowObstacles();
  UpdateHpUi();
  scoreText->SetText(std::to_string(field->GetScore()));
  if (!field->GameOver()) return;
  stopFlag = true;
  ended.Give(true);
}

void AfMiniGameMainGameView::ShowObstacles() {
  pictures.Begin();
  for (const auto& one : field->Obstacles()) {
    // The id ties a picture to its obstacle from frame to frame. The sprite depends only on the
    // shape, so the two types below are set apart by mirroring or tilting it.
    Object& picture = pictures.Show(one.id, obstaclePictures.at(int(ShapeOf(one.type))), one.position).object;
    if (one.type == ObstacleType::rightBard) picture.SetLocalScale({-1, 1, 1});
    if (one.type == ObstacleType::downFastBike) picture.SetLocalRotation({0, 0, 12});
  }
  pictures.End();
}

void AfMiniGameMainGameView::ShowHit(const RunnerField::Hit& hit) {
  // In the order of Shape's values, which index this list; a new shape needs a sound here.
  constexpr std::string_view sounds[] = {"af_minigame_obstacle_se", "af_minigame_obstacle_se", "af_minigame_bird_se",
                                         "af_minigame_heart_se"};
  const bool isHeart = hit.shape == Shape::Heart;
  AudioManager::Instance()->PlaySe(sounds[int(hit.shape)]);
  figure->AfAnimator()->SetBool(isHeart ? "CATCH" : "DAMAGE", true);
  // The amounts are written out here, not read from the field.
  FloatText::Show(*obstacleParent, {field->Player().x, field->Player().y + 130, 0}, isHeart ? "HP +33" : "HP -33");
  // Shakes the seat and not the player, whose position OnUpdate sets anew from the field and would
  // thus undo the shaking.
  if (!isHeart) ShakePosition(*seat, {14, 8}, 0.3, 20);
}

void AfMiniGameMainGameView::UpdateHpUi() {
  constexpr Colour high{0.44f, 0.82f, 0.5f}, middle{1, 0.78f, 0.3f}, low{0.93f, 0.36f, 0.45f};
  const float hp = field->Hp();
  hpImage->SetFillAmount(hp / 100);
  // The limits belong to the lower colour: 67 is still high, 66 and 34 are middle, and 33 is low.
  hpImage->SetColour(hp > 66 ? high : hp > 33 ? middle : low);
}

void AfMiniGameMainGameView::UpdateBgPos(int steps) {
  constexpr float speed = 10, height = 1560;  // the distance per step, and the height of one background picture
  for (const Ref<Object>& strip : bgImage) {
    Vec3 place = strip->LocalPosition();
    place.y -= speed * float(steps);
    // Moves a strip that has left the screen above all the others. Adding the full height of the
    // loop, instead of setting a fixed place, keeps the overshoot and so leaves no gap: with three
    // strips, -1570 becomes 3110.
    if (place.y <= -height) place.y += height * float(bgImage.size());
    strip->SetLocalPosition(place);
  }
}

// ---- pause

void AfMiniGameMainGameView::ShowPauseWindow() {
  if (std::exchange(stopFlag, true)) return;  // the game is already paused or over
  SetRiding(false);
  // Going on runs Start again, so the player gets a new count-down before anything moves. Giving
  // up leaves stopFlag on, so the field stays still while Play finishes.
  Instantiate<PauseWindow>(&object).Init([this] { ended.Give(false); }, [this] { StartTask(Start()); });
}

void AfMiniGameMainGameView::Describe(Description& d) {
  using T = AfMiniGameMainGameView;
  d.Members<&T::canvasGroup, &T::pad, &T::countDown, &T::player, &T::seat, &T::obstacleParent, &T::endEffect,
            &T::bgImage, &T::hpImage, &T::scoreText, &T::highScoreText, &T::obstacleTemplate, &T::obstaclePictures>();
  d.Members<&T::ShowPauseWindow>();
}

}  // namespace Aprilfool2021
