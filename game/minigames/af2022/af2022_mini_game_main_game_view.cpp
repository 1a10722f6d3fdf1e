/*
 * Draws a ShooterField, feeds it the player's dragging and turns its events into sounds and
 * effects. Play sets up a game, starts the countdown and sleeps until ended is answered: true when
 * the field is won or lost, false when the player gives up. In between, OnUpdate advances the
 * field in fixed steps and redraws it. The field stands still while pauseFlag is set, which covers
 * the countdown, the pause window and the end, and also while the boost cut-in is visible.
 */
#include "minigames/af2022/af2022_mini_game_main_game_view.h"

#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/input/pointer.h"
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
#include "minigames/af2022/af2022_mini_game_util.h"
#include "minigames/common/count_down.h"
#include "minigames/common/drag_pad.h"
#include "minigames/common/float_text.h"
#include "minigames/common/stage_name.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "util/platform/screen.h"

using namespace Manager;

namespace Aprilfool2022 {

using namespace Af2022MiniGameUtil;

static const KnownComponent<Af2022MiniGameMainGameView> knownAf2022MiniGameMainGameView;

static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

Task<std::optional<bool>> Af2022MiniGameMainGameView::Play(Stage stage, Ref<CharaPicker> figures) {
  Reset(stage, *figures);
  object.SetActive(true);
  canvasGroup->SetAlpha(1);
  // Not awaited: the countdown runs on its own while Play already waits for the end.
  StartTask(Start());
  const bool isPlayedToTheEnd = co_await ended;
  if (isPlayedToTheEnd) co_await ShowResult();
  object.SetActive(false);
  // The field itself knows whether it was won, so ended only has to tell whether it was played
  // out.
  co_return isPlayedToTheEnd ? std::optional(field->GameClear()) : std::nullopt;
}

void Af2022MiniGameMainGameView::Reset(Stage chosen, const CharaPicker& figures) {
  const DataManager& data = Store();
  stage = chosen;
  field.emplace(stage, ShooterField::Rules{data.af2022_stage_table->GetStageInfo(stage), *data.af2022_global_tablel},
                ShooterField::Layout{Util::IsIphoneX()}, Random::Shared());
  ended = {};
  // Stays set until Start has finished its countdown.
  pauseFlag = true;
  DestroyChildren(*objParent);
  // Comes after the children are destroyed, so that no picture of the previous game is kept in
  // use.
  for (FieldPictures* pictures : {&enemies, &bullets, &items}) pictures->Reset(pictureTemplate, objParent);
  charaId = figures.Chosen();
  figures.PutFigure(*seat, {}, 12.5f);
  figure = figures.Figure();
  figure->SetMotionTime(Z8MiniKyara::anim_idle_2022, 0);
  bg->SetSprite(bgSprites.at(int(stage) - 1));
  stageText->SetText(StageName(stage));
  playerCanvas->SetAlpha(1);
  resultBanner->SetActive(false);
  confetti->SetActive(false);
  cutIn->SetActive(false);
  // Removes the previous game's figure, or the cut-in would show both.
  DestroyChildren(*cutInSeat);
  const std::string name = AprilFigureName("af2022_chara_", charaId);  // already loaded with the player's figure
  ResourceManager::Instance()->InstantiateMiniKyaraDirect(name, cutInSeat.Get(), {34, 34, 1}, {}, true);
  // OnUpdate draws nothing while paused, so the field behind the countdown has to be drawn here.
  ShowField();
}

// Starts the game, or continues it after a pause.
Task<> Af2022MiniGameMainGameView::Start() {
  co_await countDown->Run({CountSe, GameStartSe, true});
  AudioManager::Instance()->PlayBgm(Bgm2, {}, 0.7f);
  // Discards what was dragged during the countdown; otherwise the player would jump at the first
  // step.
  pad->Take();
  pauseFlag = false;
}

// ---- each frame

void Af2022MiniGameMainGameView::OnUpdate() {
  // Returning before the clock is read keeps paused time out of the game.
  if (pauseFlag || cutIn->IsActive()) return;
  int steps = clock.Take(Time::Delta());
  // A fast display has frames without a step. Leaving before pad->Take keeps their movement for
  // the next step.
  if (steps == 0) return;
  Vec2 way = pad->Take();
  pad->IsMoving() ? figure->PlayAnimation(MiniKyaraAnimation::run) : figure->StopAnimation(MiniKyaraAnimation::run);
  // The first step gets the whole movement and the others none. If a slow frame takes two steps,
  // the player would otherwise move twice as far as the finger.
  for (; steps > 0; --steps)
    for (const auto& one : field->Step(std::exchange(way, {}))) Tell(one);
  ShowField();
  if (field->GameClear() || field->GameOver()) {
    pauseFlag = true;
    ended.Give(true);
  } else if (field->IsBoostReady()) {
    StartRoutine(BoostCutIn());
  }
}

void Af2022MiniGameMainGameView::ShowField() {
  player->SetLocalPosition({field->Player().x, field->Player().y, 0});
  ShowEnemies();
  bullets.Begin();
  for (const auto& one : field->Bullets()) {
    // The order of bulletSprites: 0 is the player's shot, 1 the boosted one, 2 an enemy's and 3
    // the boss's.
    const int kind = one.isMine ? int(one.isBoost) : 2 + int(one.isBoss);
    bullets.Show(one.id, bulletSprites.at(kind), one.position);
  }
  bullets.End();
  items.Begin();
  for (const auto& one : field->Items()) items.Show(one.id, itemSprites.at(int(one.kind) - 1), one.position);
  items.End();
  boostGlow->SetActive(field->IsBoosting());
  UpdateUi();
}

void Af2022MiniGameMainGameView::ShowEnemies() {
  // Relies on the boss being the last enemy in the list, even before it comes out.
  const ShooterField::Enemy& boss = field->Enemies().back();
  enemies.Begin();
  for (const auto& one : field->Enemies())
    if (one.isOut) ShowEnemy(one);
  enemies.End();
  // Hides the parent, so that the whole bar disappears and not just its filling.
  bossHp->object.Parent()->SetActive(boss.isOut);
  bossHp->SetFillAmount(float(boss.hp) / float(boss.fullHp));
}

const Asset<Sprite>& Af2022MiniGameMainGameView::PictureOf(const ShooterField::Enemy& one) const {
  constexpr int pictures = enemyTypes + 1;
  // Each stage has one picture per type and one more, and the hurt picture directly follows the
  // normal one. With 4 types, a stage would take 5 pictures, and those of stage 2 would start at
  // index 5.
  return enemySprites.at((int(stage) - 1) * pictures + int(one.type) + int(one.IsHurt()));
}

// A hit enemy shakes, and a defeated one fades out. The boss blinks while nothing can hurt it yet.
void Af2022MiniGameMainGameView::ShowEnemy(const ShooterField::Enemy& one) {
  constexpr float shake = 14;
  const double time = field->PlayTime();
  // Uses the time of the game, so the shaking also stops during a pause. The sine makes about 14
  // swings a second.
  const float aside = time < one.shakenUntil ? shake * float(std::sin(time * 90)) : 0;
  Image& picture = enemies.Show(one.id, PictureOf(one), one.position + Vec2{aside, 0});
  float alpha = 1;
  // Falls from 1 at fadesFrom to 0 once the vanishing time has passed; halfway through it is 0.5.
  if (one.hp < 1) alpha = 1 - float((time - one.fadesFrom) / ShooterField::vanishing);
  if (one.type == EnemyType::Boss && field->IsBossComing())
    alpha = 0.7f + 0.3f * float(std::cos((time - one.appeared) * 2 * std::numbers::pi));
  picture.SetColour({1, 1, 1, alpha});
}

void Af2022MiniGameMainGameView::Tell(const ShooterField::Happening& one) {
  using enum ShooterField::Event;
  switch (one.event) {
    case Shot:
      return PlaySe(PlayerAttackSe);
    case BoostShot:
      return PlaySe(PlayerBoostSe);
    case Hurt:
      PlaySe(PlayerDamageSe);
      figure->PlayAnimation(MiniKyaraAnimation::damage);
      // An even number of passes, so the player ends as visible as before.
      FadeTo(*playerCanvas, 0.1f, 0.18).SetLoops(8, Loop::BackAndForth);
      ShakePosition(bg->object, {12, 12}, 0.25, 24);
      return;
    case Flower:
    case Dumplings:
      PlaySe(ItemGetSe);
      return FloatText::Show(*objParent, {one.at.x, one.at.y, 0}, one.event == Flower ? "HP +1" : "れんしゃ！");
    case EnemyHit:
      return FloatText::Show(*objParent, {one.at.x, one.at.y, 0}, "");  // shows only sparks
    case EnemyBeaten:
      PlaySe(EnemyDeathSe);
      return FloatText::Show(*objParent, {one.at.x, one.at.y, 0}, "やったー");
    case BossBeaten:
      return PlaySe(BossDeathSe);
    case BossComes:
      return FloatText::Show(*objParent, {0, 160, 0}, "ボスがきた！");
  }
}

void Af2022MiniGameMainGameView::UpdateUi() {
  ShowFirst(hpImage, field->Hp());
  ShowFirst(boostGaugeImage, field->BoostGauge());
  enemyCount->SetText(std::to_string(field->EnemiesLeft()));
}

// Plays the cut-in, during which the field stands still. A pause also pauses the cut-in.
Task<> Af2022MiniGameMainGameView::BoostCutIn() {
  AudioManager::Instance()->PlayVoice(fmt::format("{}{}", SkillVoice, int(charaId)));
  cutIn->SetActive(true);
  cutIn->SetLocalScale({1, 0, 1});
  ScaleTo(*cutIn, 1, 0.15);
  // Counts one second of unpaused time, frame by frame. A plain wait would run on behind the pause
  // window.
  for (double shown = 0; shown < 1; shown += pauseFlag ? 0 : Time::Delta()) co_await NextFrame();
  cutIn->SetActive(false);
  // Nothing is awaited between hiding the cut-in and this call. OnUpdate therefore can't run in
  // between, find the boost still ready and start the cut-in again.
  field->DoBoost();
  figure->PlayAnimation(MiniKyaraAnimation::attack);
  // Drops the movement gathered during the cut-in.
  pad->Take();
}

// ---- pause and end

void Af2022MiniGameMainGameView::OpenPauseWindow() {
  // Does nothing if the flag is already set, so the window can't open during the countdown, after
  // the end or twice.
  if (!std::exchange(pauseFlag, true)) StartTask(AskToGoOn());
}

Task<> Af2022MiniGameMainGameView::AskToGoOn() {
  PlaySe(TapSe);
  // Closing the window counts as the second button, which continues the game.
  const int answer = co_await Dialog("一時停止", "一時停止中です\nゲームを再開しますか？")
                         .Button("諦める", Dialog::blue)
                         .Sound(CommonSE::af2022_enter_se)
                         .Button("再開する", Dialog::pink)
                         .Sound(CommonSE::af2022_cancel_se)
                         .ClosesWith(2)
                         .Ask();
  if (answer == 1) co_return ended.Give(false);
  // Goes through the countdown again, which clears pauseFlag at its end.
  co_await Start();
}

Task<> Af2022MiniGameMainGameView::ShowResult() {
  const bool isClear = field->GameClear();
  figure->StopAnimation(MiniKyaraAnimation::run);
  if (isClear) {
    // Awaited before objParent is emptied, since the boss and its sparks are children of it.
    co_await ShowBossDeath();
  } else {
    AudioManager::Instance()->StopBgm(0.7f);
    co_await Seconds(0.6);
  }
  DestroyChildren(*objParent);
  resultText->SetText(isClear ? "ステージクリア！" : "ざんねん……");
  resultBanner->SetActive(true);
  resultBanner->SetLocalScale(1.5f);
  ScaleTo(*resultBanner, 1, 0.5).SetEase(Ease::OutBack);
  PlaySe(isClear ? WinSe : LoseSe);
  // The 4 seconds run from the banner's appearance and include the short wait for the confetti.
  const double end = Time::Now() + 4;
  co_await Seconds(0.375);
  confetti->SetActive(isClear);
  // Ends at a tap. Lifting the finger that has steered the player doesn't count as one.
  co_await Until([end, isPressed = false]() mutable {
    isPressed |= Pointer::WentDown();
    return (isPressed && Pointer::WentUp()) || Time::Now() >= end;
  });
}

// Shows sparks all over the boss until it has disappeared.
Task<> Af2022MiniGameMainGameView::ShowBossDeath() {
  constexpr int bursts = 10;
  constexpr float around = 100;
  const ShooterField::Enemy& boss = field->Enemies().back();
  // Only the boss is shown between Begin and End. OnUpdate no longer draws, so nothing else
  // changes this picture.
  enemies.Begin();
  Image& picture = enemies.Show(boss.id, PictureOf(boss), boss.position);
  enemies.End();
  // Makes the boss opaque again, because ShowEnemy may already have begun to fade it.
  picture.SetColour({1, 1, 1});
  // The fade ends after 1.4 + 0.6 = 2 seconds, together with the 10 bursts at 0.2 seconds each.
  FadeTo(picture, 0, 0.6).SetDelay(1.4);
  for (int i = 0; i < bursts; ++i) {
    const Vec2 from{Random::Shared().Float(-around, around), Random::Shared().Float(-around, around)};
    FloatText::Show(*objParent, {boss.position.x + from.x, boss.position.y + from.y, 0}, "");
    co_await Seconds(0.2);
  }
}

void Af2022MiniGameMainGameView::Describe(Description& d) {
  using T = Af2022MiniGameMainGameView;
  d.Members<&T::canvasGroup, &T::playerCanvas, &T::pad, &T::countDown, &T::player, &T::seat, &T::objParent, &T::cutIn,
            &T::cutInSeat, &T::boostGlow, &T::resultBanner, &T::confetti, &T::bg, &T::bossHp, &T::stageText,
            &T::enemyCount, &T::resultText, &T::hpImage, &T::boostGaugeImage, &T::bgSprites, &T::enemySprites,
            &T::bulletSprites, &T::itemSprites, &T::pictureTemplate>();
  d.Members<&T::OpenPauseWindow>();
}

}  // namespace Aprilfool2022
