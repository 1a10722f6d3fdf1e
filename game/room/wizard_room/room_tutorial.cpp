// The tutorial on the first visit: stroking the character's head, then the gauge.
#include "room/wizard_room/room_controller.h"

#include "engine/sound/audio_clip.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/tap_block.h"
#include "resources/resource_manager.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/layered2d_controller.h"
#include "room/wizard_room/room_windows.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"

using namespace Manager;
using namespace House;
using Room = RoomController;

// Highlights the stage, which contains the model and its touch areas. The arrow moves as if it stroked the character's
// hair.
static MiniTutorialStep StrokeStep(std::string line, Object& stage, Vec2 head) {
  // The arrow covers 90 units along each axis, from (-105, -10) to (-15, 80) relative to the head.
  return {.serifu = std::move(line),
          .arrow_pos_move = {head + Vec2{-105, -10}, head + Vec2{-15, 80}},
          .arrow_pos_ref = PosRef::lowRight,
          .serifu_pos_ref = PosRef::down,
          .highlight_images = {stage},
          .return_all_images = true,
          .restrict_tap_highlight = true};
}

// Starts the tutorial when the character has finished speaking.
Task<> Room::CheckTutorial(std::string voice) {
  // Asked anew on each call, because AddRikaido also comes here after a raise, when the tutorial
  // may have moved on.
  isTutorialTime = HouseInfo().GetIsTutorial();
  // The recogniser is replaced as a whole, so a stroke in progress is dropped. The tutorial uses
  // its own threshold.
  gesture = GestureRecogniser(isTutorialTime ? shortNadeThreshold : nadeThreshold);
  // Without a tutorial, normal operation starts here. The countdown is started once, since it may
  // already be running from an earlier call.
  if (!isTutorialTime) {
    StartIdleCounter();
    if (!countdown.IsRunning()) countdown = StartTask(CountDownResetTime());
    co_return;
  }
  {
    const TapBlock untilSpoken(allUiCurtain);
    // The clip is loaded for its length alone; if there is none, the tutorial opens without a
    // wait.
    const Asset<AudioClip> clip = co_await ResourceManager::Instance()->GetObjectAsync(voice);
    if (clip) co_await Seconds(clip->Length());
  }
  // An untouched tutorial begins with the stroke. Otherwise that part is done, and the explanation
  // of the gauge follows.
  HouseInfo().IsTutorialUntouched() ? OpenTutorial1() : OpenTutorial2();
}

void Room::OpenTutorial1() {
  MiniTutorialStep stroke =
      StrokeStep("頭をなでて、ほめてやってはどうかの。\n我らがいつも、そなたにしておるように\nよしよしとするのじゃ。",
                 layered2DController->Stage(), MiddleOf(*head_tap, *object.Parent()));
  // The reminder's time runs from the moment this step appears, not from the greeting before it.
  // React stops it at the first stroke on the head.
  stroke.pass_start_callback = {*this, [this] { nudge = StartTask(Nudge()); }};
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = fmt::format("おお、{}じゃ。\nいつも素直で、よい子じゃのう。\n……そうじゃ、よいことを思いついたぞ。",
                              NameOf(charaId)),
        .mini_pos = {-186.6, -194.1},
        .serifu_pos_ref = PosRef::down},
       stroke},
      object.Parent());
}

Task<> Room::Nudge() {
  constexpr double countUpBaseTutorialCount = 10;
  co_await UnscaledSeconds(countUpBaseTutorialCount);
  // The guide may have gone during the ten seconds.
  const auto& guide = MiniTutorialController::Instance();
  if (!guide) co_return;
  MiniTutorialStep step = StrokeStep(
      "……。もしや焦らしておるのか？\n矢印の動きに合わせてこう、指で頭を\nよしよしと……。そら、撫でてやるのじゃ！",
      layered2DController->Stage(), MiddleOf(*head_tap, *object.Parent()));
  step.return_all_images = false;  // lets a stroke that has already begun continue
  // The step must be added before the skip, because the stroke was the last step in the list and
  // there would be nothing to go on to.
  guide->AddInfo({step});
  guide->SkipToNextPass();
}

// In the tutorial, the player opens the window only to look at it, so its buttons don't work.
void Room::LockRefreshWindow() {
  // Makes the next tap on the gauge open the window in its tutorial form, whatever the state of
  // the period.
  isRikaidoPopupTutorial = true;
  for (const int button : {RikaidoWindow2::cancelBtnNo, RikaidoWindow2::confirmBtnNo}) {
    rikaidoWindow->SetButtonAction(button, {});
    // The buttons take no taps but keep their normal look, so the player sees the window as it
    // will be later.
    rikaidoWindow->SetButtonEnable(button, false, true);
  }
}

void Room::AllowCancellingRefresh() {
  // Clears its own action first, so a second tap while the window closes can't skip another step.
  // RikaidoWindowBase::OnTapButton runs a copy, which keeps this function alive while it replaces
  // itself.
  const auto cancel = [this](int) {
    rikaidoWindow->SetButtonAction(RikaidoWindow2::cancelBtnNo, {});
    rikaidoWindow->Close();
    MiniTutorialController::SkipIfRunning();
  };
  rikaidoWindow->SetButtonAction(RikaidoWindow2::cancelBtnNo, {*this, cancel});
  // The confirm button keeps its empty action, so no item can be spent during the tutorial.
  rikaidoWindow->SetButtonEnable(RikaidoWindow2::cancelBtnNo, true, true);
}

void Room::OpenTutorial2() {
  // Each raise during the tutorial can lead here through AddRikaido and CheckTutorial, but the
  // explanation must start once.
  if (std::exchange(isStartedTutorial2, true)) return;
  constexpr Vec2 aside{-177, 0};
  // The last three steps depend on each other. The first locks the window's buttons and waits for
  // a tap on the gauge, where OnTapRikaido opens the window and skips ahead. A click on the second
  // enables the cancel button, whose action closes the window and skips to the third, which
  // highlights the way back.
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "ふむ、理解度ゲージが上がったようじゃな。\n理解度ゲージはそなたが魔法使いたちと\n"
                  "触れ合うことで上げることが出来る。",
        .mini_pos = {-177, -500},
        .serifu_pos_ref = PosRef::up},
       {.serifu = "ただし、これは毎回上がるわけではない。\nそなたが我らのその時の気分にあった触れ合い\n"
                  "ができた時にのみゲージがたまるのじゃ。",
        .mini_pos = aside},
       {.serifu = "ほほほ、魔法使いは気まぐれじゃからの。\n頭を撫でる以外の触れ合いでも\n"
                  "ゲージが上がったり反応が変わることも\nあるから試してみるが良い。"},
       {.serifu = "理解度ゲージがすべて溜まると、そなたが\n我らの理解を1段階深めたことになる。"},
       {.serifu = "理解を深めることで、我らとの絆が深まり、\n我らもそなたにいろんな表情を見せたり、\n"
                  "特別な衣装に着替えた姿を\n見せたりするじゃろう。",
        .highlight_images = {faceButton, wardrobeButton},
        .return_all_images = true},
       {.serifu = "じゃが、理解度ゲージは\n1日6回だけしか溜めることが出来ぬからの。\nそこは要注意じゃな。",
        .return_all_images = true},
       {.serifu = "なに？　もっと早く我らの理解を深めたいと？\n1日6回じゃ全然足りないと？　\n"
                  "そんなに我らのこと知りたいの〜？"},
       {.serifu = "ならばゲージを更新してみるが良い。",
        .mini_pos = {-200, IfTall(-560, -470)},
        .arrow_pos = {56, IfTall(-510, -420)},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {rikaido_canvas_group->object, rikaidoWindow->object},
        .return_all_images = true,
        .restrict_tap_highlight = true,
        .pass_start_callback = {*this, [this] { LockRefreshWindow(); }}},
       {.serifu = "これをすることで、\n何度も理解度を上げることが\n可能となるのじゃ！",
        .mini_pos = {-240.4, IfTall(339.6, 324.6)},
        .arrow_pos = {-126, -525},
        .serifu_pos_ref = PosRef::down,
        .restrict_tap_highlight = true,
        .click_callback = {*this, [this] { AllowCancellingRefresh(); }}},
       {.serifu = "ほほほ、魔法使いの部屋を訪れた際に\nすべきことはわかったかの。\nでは、一旦広間に戻るのじゃ。",
        .mini_pos = {-163.6, -144.8},
        .arrow_pos = {-307, IfTall(511, 415)},
        .highlight_images = {backButton},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      object.Parent());
}
