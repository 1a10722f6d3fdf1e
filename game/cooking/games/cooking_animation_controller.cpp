/*
 * Runs one round of cooking as a single chain of coroutines: it sets the scene, plays the tool's
 * minigame, reports the dish and opens the result window. The chain waits for taps through a flag
 * that TapScreen sets, while tracing is done frame by frame in OnUpdate as long as PlayOven allows
 * it. Each minigame ends in a CookResult, and the component destroys itself once the result window
 * is open. A refused request ends the chain early.
 */
#include "cooking/games/cooking_animation_controller.h"

#include "cooking/common/cooking_layered2d_controller.h"
#include "cooking/common/pictures.h"
#include "cooking/games/ranks.h"
#include "cooking/kitchen/cooking_scene_controller.h"
#include "cooking/kitchen/cooking_top_controller.h"
#include "core/format.h"
#include "core/random.h"
#include "engine/answer.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/sprite.h"
#include "engine/input/pointer.h"
#include "engine/standstill.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "engine/world.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/slide_win_controller.h"
#include "framework/windows/z8_window.h"
#include "net/cooking_api.h"
#include "net/post_and_wait.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/model_zoom.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/common_se.h"
#include "util/names.h"
#include "util/servers/environment.h"
#include "util/text.h"

using namespace Manager;

namespace Cooking {

using Game = CookingAnimationController;

static void PlaySound(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

// The ingredients and the tool are stored before Play starts, since its steps read them from the
// members.
void Game::Init(std::vector<ItemID> ids, Cooktool tool) {
  useStuffList = std::move(ids);
  use_cooktool = tool;
  z8Window->WindowCanvasGroup().SetAlpha(0);  // the invisible window already blocks taps on the kitchen
  StartTask(Play());
}

Task<> Game::Play() {
  co_await ShowSpriteOfHour(bgImage, Format(Util::cooking_bg, int(use_cooktool), ""));
  // The screens are listed from the first real tool, so tool 1 is at index 0. Cooktool::All must
  // not get this far.
  ShowOnly(animationScreens, int(use_cooktool) - 1);
  // The oven has no stove picture and no character looking on, so guest stays empty there.
  if (use_cooktool != Cooktool::Oven && !co_await ShowStove()) co_return;
  ShowStuffs();
  co_await ShowStart();
  const CookResult played = co_await PlayGame();
  const CookResult forced = CookingTopController::Instance()->DebugResult();
  // A debug result replaces the rank, but the minigame is still played first.
  co_await ShowResult(forced != CookResult::None ? forced : played);
}

// Places characters of any height so that they look over the pot, with their hats visible.
Task<bool> Game::ShowGuest() {
  constexpr float above = 260, belowHelp = 636;
  if (!co_await guest->Invite(CookingTopController::Instance()->SelectChara(), CharaModelScene::home)) co_return false;
  co_await Layered2dPositionController::LowerHat(guest->Guest(), above, belowHelp);
  guest->PlayLayered2D(CookingLayered2DController::Layered2DType::Show);
  guest->PlayLayered2D(CookingLayered2DController::Layered2DType::LookOn);
  co_return true;
}

Task<bool> Game::ShowStove() {
  // The tutorial's guide stands where the character would be.
  const bool isGuided = Kitchen().cooking_data.NeedTutorial();
  // In the tutorial the left side already decides, so nobody is invited and later calls on guest
  // have no effect.
  if (!isGuided && !co_await ShowGuest()) co_return false;
  stoveImage->object.SetActive(true);
  stoveImage->SetSprite(FindAsset<Sprite>(fmt::format("cook_stove_{}", int(use_cooktool))));
  co_return true;
}

// Lets the ingredients hop in the frying pan, in the pot or on the oven's tray.
void Game::ShowStuffs() {
  constexpr float heights[] = {-112, -30, 402};
  constexpr float spacing = 72, hop = 26;
  std::vector<ItemID> stuffs = useStuffList;
  // Empty slots are dropped from this copy only. ShowResult still reports useStuffList as it was
  // given.
  std::erase(stuffs, ItemID());
  // Centres the row on x = 0: three ingredients stand at -72, 0 and 72.
  const Vec2 first{-spacing * float(stuffs.size() - 1) / 2, heights[size_t(use_cooktool) - 1]};
  for (size_t i = 0; i < stuffs.size(); ++i) {
    Object& stuff = cookingStuffs[i]->object;
    stuff.SetActive(true);
    ShowItem(*cookingStuffs[i], stuffs[i]);
    stuff.SetAnchoredPosition(first + Vec2{spacing * float(i), 0});
    // The hops take 0.26, 0.30 or 0.34 seconds in turn, so neighbours drift out of step.
    MoveAnchoredYTo(stuff, first.y + hop, 0.26 + 0.04 * double(i % 3))
        .SetEase(Ease::OutQuad)
        .SetLoops(-1, Loop::BackAndForth);
  }
}

Task<> Game::ShowStart() {
  constexpr double magicAt = 0.67, magicSeconds = 0.7, cutInSeconds = 1.15;
  CookingTopController& kitchen = *CookingTopController::Instance();
  // The flight starts here but is awaited further down, so that the magic circle can appear 0.67
  // seconds into it.
  const Tween flight = kitchen.GatherStuffs();
  co_await Seconds(magicAt);
  kitchen.ShowSetEffect(use_cooktool);
  PlaySound("ingredient_magic_circle_se");
  co_await flight;
  kitchen.SetStuffsShown(false);
  co_await Seconds(magicSeconds);
  const Signal opened;
  // The callback holds a copy of the signal, and the cut-in waits until the window reports that it
  // is open.
  z8Window->Open([opened] { opened.Give(); });
  co_await opened;
  startCutIn->SetActive(true);
  // Starts at a tenth of its height, so that the banner unfolds vertically.
  startCutIn->SetLocalScale({1, 0.1f, 1});
  ScaleTo(*startCutIn, 1, 0.25).SetEase(Ease::OutBack);
  PlaySound("cooking_start_cutin_se");
  co_await Seconds(cutInSeconds);
  startCutIn->SetActive(false);
  gameObj->SetActive(true);
}

Task<CookResult> Game::PlayGame() {
  constexpr std::string_view hints[] = {"タップして針をピンクで止めよう！", "タップして針をピンクで止めよう！",
                                        "魔法陣の線を指でなぞろう！"};
  helpText->SetText(std::string(hints[size_t(use_cooktool) - 1]));
  if (use_cooktool == Cooktool::FryingPan) co_return co_await PlayFryingPan();
  if (use_cooktool == Cooktool::Pan) co_return co_await PlayPan();
  co_return co_await PlayOven();
}

// Opens the help the first time. For the first dish, the tutorial's guide explains the game instead.
Task<> Game::Explain(Ref<Object> highlighted) {
  // Only the frying pan passes an object to highlight. The guide isn't awaited, so the needle
  // already swings while the guide speaks.
  if (highlighted && Kitchen().cooking_data.NeedTutorial()) co_return OpenTutorial1();
  if (!CookingSceneController::IsCheckHelpWindow(use_cooktool)) co_return;
  constexpr int firstPage = 4;
  const Signal closed;
  // The page's number follows from the tool: the frying pan, tool 1, opens help_cooking_5.
  Store().InitSlideController({fmt::format("help_cooking_{}", firstPage + int(use_cooktool))},
                              Unowned{[closed] { closed.Give(); }}, false, true, CommonSE::tap, CommonSE::cancel);
  co_await closed;
  // Saved only after the help has been closed, so a help that was cut off doesn't count as seen.
  CookingSceneController::SaveCookingHelpWindowTutorial(use_cooktool);
}

// ---- the needles

// Stops the needle where it is when the finger touches the screen, not when it lifts.
void Game::TapScreen() {
  // Only the first tap counts. Nothing sets isTap back, so a needle game can be played once per
  // component.
  if (std::exchange(isTap, true)) return;
  // The needle stays where the tween left it, and the minigame reads its rank from that position.
  needle.Kill();
  tapScreenObj->SetActive(false);
  PlaySound("cooking_minigame_tap_se");
}

Task<> Game::AwaitTap() {
  tapScreenObj->SetActive(true);
  while (!isTap) co_await NextFrame();
  MiniTutorialController::SkipIfRunning();
}

Task<CookResult> Game::PlayFryingPan() {
  constexpr double sweepSeconds = 0.7;
  // The needle is put at its left end before the explanation, so it is already in place behind the
  // help.
  fryingPanHariPos->SetAnchoredPosition({-needleEnd, fryingPanHariPos->AnchoredPosition().y});
  co_await Explain(barObjectTrans);
  needle = MoveAnchoredXTo(*fryingPanHariPos, needleEnd, sweepSeconds)
               .SetEase(Ease::Linear)
               .SetLoops(-1, Loop::BackAndForth);
  co_await AwaitTap();
  co_return RankOfNeedle(fryingPanHariPos->AnchoredPosition().x);
}

// The needle makes a whole turn, from 90 to -270 degrees.
Task<CookResult> Game::PlayPan() {
  constexpr double turnSeconds = 0.7;
  constexpr float from = 90, to = -270;
  panHariPos->SetLocalRotation({0, 0, from});
  co_await Explain(nullptr);
  // Turn::Full is needed because 90 and -270 degrees are the same direction, and a shortest turn
  // wouldn't move. Each loop starts where the last one ended, so the needle seems to turn without
  // a break.
  needle = RotateTo(*panHariPos, to, turnSeconds, Turn::Full).SetEase(Ease::Linear).SetLoops(-1);
  co_await AwaitTap();
  co_return RankOfRoulette(panHariPos->LocalRotation().z);
}

// ---- the magic circle

// Smooths the edges of the lines: a pixel's opacity is the share of its neighbours that lie on a line.
void Game::DrawGuide() {
  constexpr float opacity = 0.85f;
  mTexture = std::make_shared<Texture>(Bitmap(MagicCircle::size, MagicCircle::size));
  // The outermost pixels are left out, so that the 3 by 3 neighbourhood stays inside the picture.
  for (int y = 1; y < MagicCircle::size - 1; ++y)
    for (int x = 1; x < MagicCircle::size - 1; ++x) {
      int covered = 0;
      // i runs through the neighbourhood row by row: 0 is the neighbour at (-1, -1), and 4 is the
      // pixel itself.
      for (int i = 0; i < 9; ++i) covered += circle->IsLine(x + i % 3 - 1, y + i / 3 - 1);
      // With three of nine on a line, the opacity is 0.85 * 3 / 9, about 0.28. Pixels with none
      // are left untouched.
      if (covered) mTexture->Set(x, y, {1, 0.9f, 0.55f, opacity * float(covered) / 9});
    }
  mTexture->Apply();
  canvas->SetTexture(mTexture);
}

Task<CookResult> Game::PlayOven() {
  constexpr int seconds = 10;
  circle.emplace(Random::Shared().Int(0, MagicCircle::patterns));
  // Drawn before the explanation, so the pattern is there when the help closes.
  DrawGuide();
  co_await Explain(nullptr);
  CookingTapEffectController* effects = World::Current().Find<CookingTapEffectController>();
  if (effects) effects->SetNowCookTool(Cooktool::Oven);
  countDownImg->object.SetActive(true);
  // From here on OnUpdate draws strokes. It is set after the help has closed, so touches on the
  // help leave no marks.
  isTracing = true;
  // Shows the digits 9 to 0 for a second each, which makes ten seconds.
  for (int left = seconds - 1; left >= 0; --left) {
    countDownImg->SetSprite(FindAsset<Sprite>(fmt::format("cook_digit_{}", left)));
    co_await Seconds(1);
  }
  // Tracing stops before the count, so that no later stroke can change the score.
  isTracing = false;
  countDownImg->object.SetActive(false);
  if (effects) effects->SetNowCookTool(Cooktool::All);
  const MagicCircle::Score score = circle->Count();
  debugText->object.SetActive(Util::IsDebug());
  debugText->SetText(fmt::format("塗れた箇所：{:.1f}%\nはみ出した箇所：{:.1f}%", score.filled, score.beside));
  co_return RankOfTracing(score.filled, score.beside);
}

void Game::OnUpdate() {
  if (isTracing) Trace();
}

// Also draws the movement of the frame in which the finger lifts, since a quick finger still moves then.
void Game::Trace() {
  // While the game stands still, the finger touches a dialog.
  const bool isDrawing = Pointer::IsHeld() && !Standstill::Any();
  // When the finger has just lifted, prevMousePos is still set, so one last stretch is drawn
  // before it is cleared.
  if (!isDrawing && !prevMousePos) return;
  constexpr Colour onLine{1, 0.42f, 0.64f, 1}, beside{1, 0.42f, 0.64f, 0.25f};
  const Vec2 half{MagicCircle::size / 2.f, MagicCircle::size / 2.f};
  // Moves the origin from the canvas's centre to its corner, as the circle counts pixels: the
  // point (0, 0) becomes half the size in both directions.
  const Vec2 at = Pointer::PointOn(canvas->object, Pointer::Position()) + half;
  // The first frame of a touch has no earlier point, so it just records where the stroke begins.
  if (prevMousePos && at != *prevMousePos) {
    circle->Stroke(*prevMousePos, at,
                   [&](int x, int y) { mTexture->Set(x, y, circle->IsLine(x, y) ? onLine : beside); });
    mTexture->Apply();
  }
  // Forgetting the point on lifting keeps the next touch from being joined to this stroke by a
  // line.
  prevMousePos = isDrawing ? std::optional(at) : std::nullopt;
}

// ---- the end

// Reports the dish to the server before its rank is shown, so that players can't undo it by closing the game.
Task<> Game::ShowResult(CookResult result) {
  constexpr std::string_view words[] = {"完成！", "成功！", "大成功！！"};
  constexpr Colour colours[] = {{1, 1, 1}, {1, 0.88f, 0.44f}, {1, 0.78f, 0.88f}};
  struct Cheer {
    std::string_view face, motion;
  };
  constexpr Cheer cheers[] = {
      {"exp_normal01", "ac_koutei01"}, {"exp_smile01", "ac_koutei02"}, {"exp_smile02", "ac_joy01"}};
  constexpr std::string_view sounds[] = {"cooking_finish_se", "cooking_success_se", "cooking_big_success_se"};
  // The tables below start at the lowest rank, so result must not be None, which would wrap
  // around. Play passes a forced result only if it isn't None.
  const size_t rank = size_t(result) - 1;
  CookingTopController& kitchen = *CookingTopController::Instance();
  // Kept in an optional so that the pause can be ended before the function does. If the request is
  // refused, leaving the function ends it.
  std::optional<PopupPause> untilShown(std::in_place);
  if (!co_await PostAndWait(CookingEndApi(use_cooktool, useStuffList, result, kitchen.SelectChara()))) co_return;
  co_await Seconds(0.3);
  rankText->object.SetActive(true);
  rankText->SetText(std::string(words[rank]));
  rankText->SetColour(colours[rank]);
  rankText->object.SetLocalScale(0.3f);
  ScaleTo(rankText->object, 1, 0.3).SetEase(Ease::OutBack);
  resultEffects[rank]->SetActive(true);
  // Does nothing for the oven or in the tutorial, where no character was invited.
  guest->Act(cheers[rank].face, cheers[rank].motion);
  PlaySound(sounds[rank]);
  co_await Seconds(result == CookResult::Complete ? 0.917 : 1.5);

  // The pause has to end before PushPopup, so that popups held back during the reveal can appear.
  untilShown.reset();
  PopupManager::Instance()->PushPopup();
  // The food and the taste come from the store's record of the finished dish, as the minigame
  // knows only the ingredients and the rank.
  const CookingData& dish = Store().cooking_end_info->cooking_data;
  kitchen.OpenCookingResultWindow(use_cooktool, dish.food_id, dish.taste, result);
  // Comes last because it destroys this component's object; no member may be used after it.
  CloseAndDestroy(*z8Window, object);
}

// The last step accepts taps only on tapScreenObj, so the tap that ends the guide is also the one
// that stops the needle. AwaitTap then skips whatever is left of the guide.
void Game::OpenTutorial1() {
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "ここからはそなたの料理テクが試される。\n試されるテクニックは調理器具によって\n異なるのじゃ。",
        .mini_pos = {0, -10},  // behind the pan
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu = "そら、タイミングに合わせて\n画面に触れてみい。\nピンクの部分に針が止まると大成功じゃ。",
        .highlight_images = {barObjectTrans}},
       {.serifu = "あんまり料理してるっぽくないとか\n言わないの！"},
       {.serifu = "この結果で完成する料理のランクが決まる。\nきちんとタイミングを見計らって\n大成功させるのじゃぞ。"},
       {.serifu = "タップ！", .highlight_images = {tapScreenObj}, .restrict_tap_highlight = true}},
      object.Parent());
}

void Game::Describe(Description& d) {
  using T = Game;
  d.Members<&T::z8Window, &T::bgImage, &T::countDownImg, &T::gameObj, &T::tapScreenObj, &T::startCutIn,
            &T::barObjectTrans, &T::fryingPanHariPos, &T::panHariPos, &T::guideParent, &T::canvas, &T::helpText,
            &T::guest, &T::stoveImage, &T::debugText, &T::rankText, &T::cookingStuffs, &T::animationScreens,
            &T::resultEffects, &T::TapScreen>();
}

// ---- the fingers' effects

static const KnownComponent<CookingTapEffectController> knownCookingTapEffectController;

// Exactly one of the two effects is on. A tool other than the oven brings back the usual one,
// which is why PlayOven passes Cooktool::All when it ends.
void CookingTapEffectController::SetNowCookTool(Cooktool tool) {
  usual->SetActive(tool != Cooktool::Oven);
  tracing->SetActive(tool == Cooktool::Oven);
}

void CookingTapEffectController::Describe(Description& d) {
  using T = CookingTapEffectController;
  d.Members<&T::usual, &T::tracing>();
}

}  // namespace Cooking
