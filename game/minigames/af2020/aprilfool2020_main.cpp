/*
 * Plays one round of the catching game and shows it. Play sets up a fresh CatchField, fades the
 * screen in, sets the state to Running and then waits for the answer in ended. Meanwhile OnUpdate
 * turns each frame's time into fixed steps of the field and redraws items, numbers and player from
 * it. The answer is true when the time has run out and false when the player gives up in the pause
 * dialog. The field advances, and presses and the pause button count, only while the state is
 * Running.
 */
#include "minigames/af2020/aprilfool2020_main.h"

#include "data/april/af2020_to_2022_tables.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "minigames/common/float_text.h"
#include "resources/audio_manager.h"
#include "util/platform/screen.h"

using namespace Manager;

namespace Aprilfool2020 {

static const KnownComponent<Aprilfool2020Main> knownAprilfool2020Main;

static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

// Gives 690, or 830 if IsIphoneX() holds. The added half item keeps a picture out of sight at the
// moment it starts to fall.
static float TopOfScreen() {
  constexpr float halfItem = 50;
  return (Util::IsIphoneX() ? 780 : 640) + halfItem;
}

Task<std::optional<Score>> Aprilfool2020Main::Play(CharaId id, Ref<CharaPicker> figures) {
  constexpr float figureScale = 19;
  field.emplace(Store().af2020_item_motion_table->GetList(), limitTime, TopOfScreen(), Random::Shared());
  // Play runs once per round on the same component, so an answer or a held arrow left from the
  // last round must be cleared, or it would act on this one.
  ended = {};
  held.reset();
  DestroyChildren(*items);
  pictures.Reset(itemTemplate, items);
  ShowPlayer();
  figures->PutFigure(*seat, {}, figureScale);
  figure = figures->Figure();
  figure->AfAnimator()->SetBool("IDLE_BAG", true);
  ShowNumbers();

  object.SetActive(true);
  canvasGroup->SetAlpha(0);
  co_await FadeTo(*canvasGroup, 1, 0.1);
  startSign->SetActive(true);
  PlaySe("af_minigame_start_se");
  AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_74_1", int(id)));
  co_await Seconds(1);
  startSign->SetActive(false);
  // The field's time starts only here, so the fade and the start sign cost the player nothing.
  state = State::Running;

  const bool isPlayedToTheEnd = co_await ended;
  state = State::Still;
  if (isPlayedToTheEnd) {
    endSign->SetActive(true);
    PlaySe("af_minigame_finish_se");
    co_await Seconds(1);
    endSign->SetActive(false);
  }
  figure->AfAnimator()->SetBool("IDLE_BAG", false);
  figure->StopAnimation(MiniKyaraAnimation::run);
  co_await FadeTo(*canvasGroup, 0, 0.1);
  object.SetActive(false);
  DestroyChildren(*items);
  co_return isPlayedToTheEnd ? std::optional(field->GetScore()) : std::nullopt;
}

// ---- each frame

void Aprilfool2020Main::OnUpdate() {
  if (state != State::Running) return;
  // A slow frame can call for several steps. The loop stops as soon as the time is up, so nothing
  // is caught after the end.
  for (int steps = clock.Take(Time::Delta()); steps > 0 && !field->IsOver(); --steps) Step();
  ShowItems();
  ShowNumbers();
  ShowPlayer();
  field->IsMoving() ? figure->PlayAnimation(MiniKyaraAnimation::run) : figure->StopAnimation(MiniKyaraAnimation::run);
  // Checked after the redraw, so the last frame still shows the final score and 0 seconds.
  if (!field->IsOver()) return;
  state = State::Still;  // the game can't be paused any more
  ended.Give(true);
}

void Aprilfool2020Main::Step() {
  for (const ItemKind kind : field->Step(held)) Catch(kind);
}

// Only shows the catch: CatchField::Step has already added the points and begun the stun.
void Aprilfool2020Main::Catch(ItemKind kind) {
  const bool isHit = kind == ItemKind::Eraser;
  figure->AfAnimator()->SetBool(isHit ? "DAMAGE" : "CATCH", true);
  PlaySe(isHit ? "mission_hit_se" : "item_get_se");
  const Vec3 above = player->LocalPosition() + bag->LocalPosition() + Vec3{0, 50, 0};
  bag->SetLocalScale({1.2f, 0.8f, 1});
  ScaleTo(*bag, 1, 0.3).SetEase(Ease::OutBack);
  FloatText::Show(*items, above, isHit ? "いたっ！" : fmt::format("+{}", PointsOf(kind)));
}

// Shows the player. At the left end, the figure turns around so that it doesn't leave the screen.
void Aprilfool2020Main::ShowPlayer() {
  constexpr float turn = -175;  // the position between two lanes at which the figure turns
  player->SetLocalPosition({field->PlayerX(), CatchField::floorY, 0});
  // From the centre, 32 steps of 5.4 to the left reach -172.8 and leave the figure as it is; the
  // 33rd reaches -178.2 and mirrors it.
  side->SetLocalScale({field->PlayerX() < turn ? -1.f : 1.f, 1, 1});
  dizzy->SetActive(field->IsStunned());
}

void Aprilfool2020Main::ShowItems() {
  const auto& all = field->Items();
  pictures.Begin();
  for (size_t i = 0; i < all.size(); ++i) {
    // Items that haven't begun to fall wait exactly at the top, so the comparison leaves them out.
    // The index can identify a picture because the field marks items as gone but never removes
    // them.
    const bool isFalling = !all[i].isGone && all[i].position.y < TopOfScreen();
    if (isFalling) pictures.Show(int(i), itemPictures.at(int(all[i].kind) - 1), all[i].position);
  }
  pictures.End();
}

void Aprilfool2020Main::ShowNumbers() {
  timeText->SetText(std::to_string(field->SecondsLeft()));
  scoreText->SetText(std::to_string(field->GetScore().TotalScore));
}

// ---- input

void Aprilfool2020Main::Press(Direction direction) {
  // While one arrow is held, the other is ignored. An arrow held since before a stun stays held,
  // so the player runs on when the stun ends.
  if (held || state != State::Running || field->IsStunned()) return;
  PlaySe("tap_se");
  held = direction;
  ShowOnly(arrows, int(direction));
}

void Aprilfool2020Main::UpButton() {
  // Works in every state, so an arrow released during a pause doesn't stay held.
  held.reset();
  ShowOnly(arrows, -1);
}

void Aprilfool2020Main::ShowPauseWindow() {
  if (state == State::Running) StartTask(AskToGoOn());
}

Task<> Aprilfool2020Main::AskToGoOn() {
  state = State::Still;
  figure->SetAnimatorSpeed(0);
  const int answer = co_await Dialog("一時停止", "一時停止中です。\nゲームを再開しますか？")
                         .BlueTitle()
                         .Button("あきらめる", Dialog::blue)
                         .Button("再開する", Dialog::pink)
                         .ClosesWith(2)
                         .Ask();
  // Restored whichever button was chosen, because the figure belongs to the picker and is used
  // again after this round.
  figure->SetAnimatorSpeed(1);
  if (answer == 1) co_return ended.Give(false);
  state = State::Running;
}

void Aprilfool2020Main::Describe(Description& d) {
  using T = Aprilfool2020Main;
  d.Members<&T::limitTime, &T::canvasGroup, &T::player, &T::side, &T::seat, &T::bag, &T::items, &T::startSign,
            &T::endSign, &T::dizzy, &T::timeText, &T::scoreText, &T::arrows, &T::itemTemplate, &T::itemPictures>();
  d.Members<&T::OnLeft, &T::OnRight, &T::UpButton, &T::ShowPauseWindow>();
}

}  // namespace Aprilfool2020
