/*
 * Connects a DefenceField to the screen for one round. Play resets everything, brings in the ship,
 * starts the count-down and waits for ended. From then on, OnUpdate passes drags to the field,
 * advances it in fixed steps, hands each happening to Tell and redraws the scene. isPaused holds
 * this back during the count-down, in the pause window and after the end. The answer is true if
 * the ship sinks, and false if the time runs out or the player leaves.
 */
#include "minigames/af2023/af2023_main_view.h"

#include <algorithm>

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
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2023/af2023_mini_game_util.h"
#include "minigames/common/count_down.h"
#include "minigames/common/drag_pad.h"
#include "minigames/common/float_text.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Aprilfool2023 {

using namespace Af2023MiniGameUtil;

static const KnownComponent<Af2023MainView> knownAf2023MainView;

static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

Task<std::optional<int>> Af2023MainView::Play(Stage chosen, Ref<CharaPicker> figures) {
  Reset(chosen, *figures);
  object.SetActive(true);
  canvasGroup->SetAlpha(1);
  // Reset has already put the ship at its place in the field; it is moved aside here and sails
  // back there.
  const Vec3 place = ship->LocalPosition();
  ship->SetLocalPosition(place + Vec3{560, 60, 0});
  co_await MoveTo(*ship, place, 1.4);
  StartTask(Start(false));

  // The screen stays active after the answer; hiding it is left to Close.
  const bool isSunk = co_await ended;
  co_return isSunk ? std::optional(field->Milliseconds()) : std::nullopt;
}

// Leaving from the pause window doesn't start the figure's animator again, so that is done here.
void Af2023MainView::Close() {
  figure->SetAnimatorSpeed(1);
  figure->AfAnimator()->SetBool("AF2023_DAMAGE", false);
  object.SetActive(false);
}

void Af2023MainView::Reset(Stage chosen, const CharaPicker& figures) {
  const DataManager& data = Store();
  stage = chosen;
  field.emplace(data.af2023_stage_table->GetStageInfo(stage), data.af2023_unitInfo_table->GetGroupInfoArray(stage),
                Random::Shared());
  ended = {};
  isPaused = true;
  DestroyChildren(*objParent);
  drifters.Reset(pictureTemplate, objParent);
  balls.Reset(pictureTemplate, objParent);
  strongBalls.Reset(strongBallTemplate, objParent);
  charaId = figures.Chosen();
  figures.PutFigure(*seat, {}, 14);
  figure = figures.Figure();
  shipImage->SetSprite(shipSprites.at(int(stage) - 1));
  // These three lines undo what ShowClear did in an earlier round.
  shipGroup->SetAlpha(1);
  shipImage->object.SetLocalRotation({});
  finish->SetActive(false);
  // Has to come after the figure is set, because ShowPlayer uses its animator.
  ShowField();
}

// Serves both the beginning and the return from a pause; the voice belongs to the beginning alone.
Task<> Af2023MainView::Start(bool isRestart) {
  co_await countDown->Run({CountDown, Af2023MiniGameUtil::Start});
  if (!isRestart) AudioManager::Instance()->PlayVoice(fmt::format("{}{}", StartVoice, int(charaId)));
  // The result is dropped, so that a drag made during the count-down doesn't move the player
  // afterwards.
  pad->Take();
  isPaused = false;
}

// ---- each frame

void Af2023MainView::OnUpdate() {
  if (isPaused) return;
  const float way = pad->Take().x;
  if (way != 0) field->Drag(way);
  pad->IsMoving() ? figure->PlayAnimation(MiniKyaraAnimation::run) : figure->StopAnimation(MiniKyaraAnimation::run);
  // A frame may cover several steps or none. The happenings of each step are told, but the scene
  // is drawn once, after the last.
  for (int steps = clock.Take(Time::Delta()); steps > 0; --steps)
    for (const auto& one : field->Step()) Tell(one);
  ShowField();
  if (!field->IsSunk() && !field->IsTimeUp()) return;
  // Set first, so that the end is handled once. If the ship sinks in the frame in which the time
  // runs out, the sinking counts.
  isPaused = true;
  field->IsSunk() ? ended.Give(true) : (void)StartTask(TimeUpWindow());
}

void Af2023MainView::ShowField() {
  drifters.Begin();
  for (const auto& one : field->Drifters()) {
    if (!one.isShown) continue;
    const Asset<Sprite>& sprite = one.IsChest() ? chestSprites.at(int(one.isOpen)) : waveSprites.at(int(stage) - 1);
    drifters.Show(one.id, sprite, one.position).object.SetLocalScale({one.ComesFromRight() ? -1.f : 1.f, 1, 1});
  }
  drifters.End();
  ShowBalls();
  ShowShip();
  ShowPlayer();
  ShowFire();
  UIUpdate();
}

void Af2023MainView::ShowBalls() {
  balls.Begin();
  strongBalls.Begin();
  for (const auto& one : field->Balls()) {
    FieldPictures& pictures = one.kind == DefenceField::BallKind::Strong ? strongBalls : balls;
    pictures.Show(one.id, ballSprites.at(int(one.kind)), one.position);
  }
  strongBalls.End();
  balls.End();
}

void Af2023MainView::ShowShip() {
  ship->SetLocalPosition({field->Ship().x, field->Ship().y, 0});
  shipImage->object.SetLocalScale({field->SailsLeft() ? 1.f : -1.f, 1, 1});
  hpBar->SetFillAmount(field->ShipHp());
}

void Af2023MainView::ShowPlayer() {
  player->SetLocalPosition({field->Player().x, field->Player().y, 0});
  figure->AfAnimator()->SetBool("AF2023_DAMAGE", field->IsStunned());
  // blink runs from 0 to 2 three times a second, so its distance from 1 falls from 1 to 0 and
  // rises again. For a stunned player at 1/6 s, blink is 1 and alpha is at its lowest, 0.35.
  const double blink = std::fmod(field->PlayTime() * 6, 2);
  playerGroup->SetAlpha(field->IsStunned() ? 0.35f + 0.65f * float(std::abs(blink - 1)) : 1);
  strongGlow->SetActive(field->IsStrong());
  reload->SetActive(field->Reload() < 1);
  reloadBar->SetFillAmount(field->Reload());
  ShowHint();
}

// Shows the hint above the player. At the edges, it stays within the screen.
void Af2023MainView::ShowHint() {
  constexpr float reach = 200;
  const float x = field->Player().x;
  // The offset is relative to the player. At x = 260 it is 200 - 260 = -60, which keeps the hint
  // at 200; between -200 and 200 it is 0.
  tapHint->SetLocalPosition({std::clamp(x, -reach, reach) - x, tapHint->LocalPosition().y, 0});
  tapHint->SetActive(field->NeedsHint());
}

void Af2023MainView::ShowFire() {
  const DefenceField::Fire& now = field->GetFire();
  fire->SetActive(now.state != DefenceField::FireState::Idle);
  fire->SetLocalPosition({now.position.x, now.position.y, 0});
  fire->SetLocalScale(now.size);
}

// Shows the time, and the best grade that the player can still reach.
void Af2023MainView::UIUpdate() {
  // At the very start, the grade is looked up for 1 ms instead of 0, while the text shows the
  // unchanged time.
  const int time = std::max(field->Milliseconds(), 1);
  const Grade grade = Store().af2023_result_table->GetStageRankInfo(stage, time).Grade;
  timeText->SetText(TimeText(field->Milliseconds()));
  gradeText->SetText(GradeText(grade));
  for (const auto& cracks : {deckDamage, clockDamage}) ShowFirst(cracks, int(Grade::SS) - int(grade));
}

void Af2023MainView::Tell(const DefenceField::Happening& one) {
  using enum DefenceField::Event;
  const Vec3 at{one.at.x, one.at.y, 0};
  switch (one.event) {
    case Shot:
      return PlaySe(Attack);
    case StrongShot:
      return PlaySe(SkillAttack);
    case ShipShot:
      return PlaySe(EnemyAttack);
    case ShipHit:
      PlaySe(EnemyDamage);
      // Shakes shipImage and not ship, whose position ShowShip sets anew each frame. For the same
      // reason, seat is shaken below instead of player.
      ShakePosition(shipImage->object, {10, 6}, 0.2, 20);
      return FloatText::Show(*objParent, at, "ドン！");
    case ShipSunk:
      // Nothing to do here, as OnUpdate asks IsSunk after the steps and ends the round.
      return;
    case WaveHit:
      PlaySe(WaveDamage);
      return FloatText::Show(*objParent, at, "ぽちゃん");
    case ChestOpened:
      PlaySe(OpenBox);
      PlaySe(SkillStart);
      AudioManager::Instance()->PlayVoice(fmt::format("{}{}", SkillVoice, int(charaId)));
      return FloatText::Show(*objParent, at, "パワーアップ！");
    case CannonHurt:
    case FireHurt:
      PlaySe(one.event == FireHurt ? FireDamage : CannonDamage);
      ShakePosition(*seat, {12, 6}, 0.3, 20);
      return FloatText::Show(*objParent, at + Vec3{0, 120, 0}, one.event == FireHurt ? "あちち！" : "うわっ！");
    case FireComes:
      return PlaySe(EnemySkill);
    case FireLeaves:
      return PlaySe(EnemySkillEnd);
  }
}

// ---- input

void Af2023MainView::OnTap() {
  if (!isPaused) field->Tap();
}

void Af2023MainView::Pause() {
  // Does nothing if the game already stands still, as in the count-down or after the end, so the
  // window can't open then.
  if (std::exchange(isPaused, true)) return;
  figure->SetAnimatorSpeed(0);
  pauseWindow->object.SetActive(true);
  pauseWindow->Open();
}

// Goes on with the same round: the field is kept, and Start counts down before it moves again.
void Af2023MainView::Restart() {
  figure->SetAnimatorSpeed(1);
  pauseWindow->Close([this] { StartTask(Start(true)); });
}

void Af2023MainView::LeaveGame() {
  pauseWindow->Close([this] { ended.Give(false); });
}

// Ends the round as if the player had left, so Play returns no time.
Task<> Af2023MainView::TimeUpWindow() {
  co_await Dialog::Notice("確認", "\n\nゲーム時間を超過したため、\nミニゲームTOP画面に戻ります\n\n")
      .Sound(CommonSE::af2023_cancel_se)
      .Ask();
  ended.Give(false);
}

// Relies on isPaused still being set: OnUpdate then redraws nothing that would override the
// sinking ship.
Task<> Af2023MainView::ShowClear() {
  figure->StopAnimation(MiniKyaraAnimation::run);
  figure->AfAnimator()->SetBool("AF2023_DAMAGE", false);
  // A Begin and End with no Show between them, just as ShowBalls does when the field has no balls.
  for (FieldPictures* shots : {&balls, &strongBalls}) {
    shots->Begin();
    shots->End();
  }
  for (const Ref<Object>& one : {fire, reload, tapHint}) one->SetActive(false);
  playerGroup->SetAlpha(1);
  finish->SetActive(true);
  PlaySe(Finish);
  // These three run side by side and aren't awaited. The ship's fade ends after 0.7 + 1.2 = 1.9 s,
  // before the canvas starts to fade at 0.8 + 1.6 = 2.4 s.
  RotateTo(shipImage->object, -24, 1.8);
  MoveYTo(*ship, field->Ship().y - 130, 1.8).SetEase(Ease::InQuad);
  FadeTo(*shipGroup, 0, 1.2).SetDelay(0.7);
  co_await Seconds(0.8);
  figure->PlayAnimation(MiniKyaraAnimation::win);
  co_await Seconds(1.6);
  co_await FadeTo(*canvasGroup, 0, 0.3);
}

void Af2023MainView::Describe(Description& d) {
  using T = Af2023MainView;
  d.Members<&T::canvasGroup, &T::playerGroup, &T::shipGroup, &T::deckDamage, &T::clockDamage, &T::pad, &T::countDown,
            &T::pauseWindow, &T::objParent, &T::player, &T::seat, &T::reload, &T::strongGlow, &T::tapHint, &T::ship,
            &T::fire, &T::finish, &T::shipImage, &T::hpBar, &T::reloadBar, &T::timeText, &T::gradeText, &T::shipSprites,
            &T::waveSprites, &T::ballSprites, &T::chestSprites, &T::pictureTemplate, &T::strongBallTemplate>();
  d.Members<&T::Pause, &T::Restart, &T::LeaveGame, &T::OnTap>();
}

}  // namespace Aprilfool2023
