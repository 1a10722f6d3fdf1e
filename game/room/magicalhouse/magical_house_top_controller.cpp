/*
 * Runs the hall: the greeting, the fade into the hall, the glowing spots, the doors and the two
 * tutorials. CommonInit hides the hall, and InitTop later fades it in, either when called directly
 * or at the end of the greeting task. The spots are made from the item marks in HouseInfo(). Each
 * one collects its own item and calls back to the hall only when the marks have expired, whereupon
 * the hall fetches new data and rebuilds the spots. ResetTop undoes both the greeting and the
 * spots, so that InitTop can place spots again.
 */
#include "room/magicalhouse/magical_house_top_controller.h"

#include "core/random.h"
#include "core/text.h"
#include "data/cooking/party_mode_info.h"
#include "data/house/synthesis_info.h"
#include "data/master/server_now.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/input_field.h"
#include "framework/objects.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "room/magicalhouse/greeting.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/magical_house_game_screen.h"
#include "shell/home_scene_controller.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/names.h"
#include "util/platform/screen.h"
#include "util/servers/environment.h"

using namespace Manager;
using namespace House;
using Top = MagicalHouseTopController;

namespace {

const KnownComponent<Top> knownTop;

// A rectangle in the anchored coordinates of the spots' parent. A spot's x and y are drawn
// separately between from and to, so from holds the smaller values.
struct Area {
  Vec2 from, to;
};
// The areas for the glowing spots, between the doors.
constexpr Area defaultRandomItemPos[] = {{{14, 345}, {291, 385}}, {{-6, -60}, {6, 80}}, {{37, -435}, {283, -340}}};
// Both tables need the same number of entries: SetRandomItem picks one with ?:, and arrays of
// different lengths would decay to pointers, on which std::begin doesn't compile.
constexpr Area iphoneXRandomItemPos[] = {{{14, 375}, {291, 465}}, {{-6, -80}, {6, 80}}, {{37, -510}, {283, -370}}};

bool AreMarksOutOfDate() { return ServerNow() > HouseInfo().item_next_reset_time; }

}  // namespace

// ---- a glowing spot

void RandomDropItemController::Init(const ItemMarkInfo& info, Callback<> onOutOfDate) {
  saveInfo = info;
  endCallback = std::move(onOutOfDate);
  // A mark of this kind has one fixed picture. The others build the name from the item's id, with
  // a pattern known only at run time, hence fmt::runtime.
  if (info.understanding_degree_reset)
    iconImg->SetSprite(comprehensionSprites);
  else
    ShowSprite(*iconImg, fmt::format(fmt::runtime(Util::mahousha_item_icon_prefix), int(info.item_id)));
  getCountText->SetText(fmt::format("+{}", info.item_count));
  ScaleTo(glow->object, 1.3f, 0.8).SetEase(Ease::InOutSine).SetLoops(-1, Loop::BackAndForth);
}

void RandomDropItemController::TapIcon() {
  // Checked before the flag is set, so a tap on an expired spot sends no request and can be
  // repeated.
  if (AreMarksOutOfDate()) return endCallback();
  // The flag is set before the task starts, so a second tap during the request does nothing.
  if (!std::exchange(isTapItem, true)) StartTask(Collect());
}

Task<> RandomDropItemController::Collect() {
  constexpr double rising = 0.825;
  // A failed request puts the flag back to false, and the spot can be tapped again. After a
  // success it stays true until the spot is destroyed.
  isTapItem = co_await PostAndWait(TapItemMarkAPI(saveInfo.no));
  if (!isTapItem) co_return;
  // Taken only after the request has succeeded, and held until the coroutine ends, through the
  // one-second wait below.
  const TapBlock untilCounted =
      HomeSceneController::Instance()->Screen<MagicalHouseGameScreen>("MagicalHouse").BlockTaps();
  iconImg->object.SetActive(true);
  getCountText->object.SetActive(true);
  FadeTo(*glow, 0, rising);
  // The icon starts to fade after 0.825 s and is gone at 1.225 s. The object is destroyed at about
  // 1.5 s (1 s of waiting and a delay of 0.5 s), so the animation can finish.
  FadeTo(*iconImg, 0, 0.4).SetDelay(rising);
  MoveYTo(iconImg->object, 30, 0.4).SetEase(Ease::OutBack);
  Sequence(*this)
      .Append(FadeTo(*getCountText, 0, rising))
      .Join(MoveYTo(getCountText->object, 100, rising))
      .SetEase(Ease::InCubic);
  co_await Seconds(1);
  Destroy(object, 0.5);
}

void RandomDropItemController::Describe(Description& d) {
  using T = RandomDropItemController;
  d.Members<&T::iconImg, &T::glow, &T::getCountText, &T::comprehensionSprites, &T::TapIcon>();
}

// ---- the views

MagicalHouseGameScreen& Top::GameScreen() const { return *object.GetInParents<MagicalHouseGameScreen>(); }

Task<> Top::CommonInit() {
  // Hidden before the first co_await, so the hall can't be seen while its background loads.
  topView->SetAlpha(0);
  topView->object.SetActive(false);
  co_await ShowSpriteOfHour(backgroundImg, "mahousha_top_bg");
}

void Top::InitTop() {
  debugButton->SetActive(Util::IsDebug());
  bookNewMark->SetActive(Store().GetNewSageBookFlag());
  // Done before the check for a sub-screen, so the spots are in place even if the hall isn't shown
  // now.
  SetRandomItem();
  // When a sub-screen opens, the curtain, Home's interface and the tutorials are left alone here.
  if (OpenWantedScreen()) return;
  SceneManager::Instance()->FadeCurtainOut();  // Home's loading leaves this to the house
  FadeGroup(*topView, true);
  HomeSceneController::Instance()->FadeMainUi(1, 0.25);
  if (HouseInfo().IsTutorialUntouched()) OpenTutorial1();
  if (HouseInfo().tutorial_status == MagicalHouseTutorial::ReturnTop) OpenTutorial2();
}

void Top::OnUpdate() {
  indoorTrainingBikkuriMark->SetActive(Store().synthesis_info->IsFinishSynthesis());
  cookingBikkuriMark->SetActive(Store().party_mode_cooking_info->IsFinish());
}

bool Top::OpenWantedScreen() {
  if (!Store().homeScreenDisplayInfo->LeadsPastHall()) return false;
  // Read into a local before the hall is named as the current screen, so that this call can't
  // change which sub-screen opens. If SwitchScreen doesn't know the screen, the result is false
  // and InitTop shows the hall.
  const HouseScreen wanted = Store().homeScreenDisplayInfo->GetMagicalHouseStatus();
  SetScreenName(HouseScreen::MagicalHouseTop);
  return GameScreen().SwitchScreen(wanted);
}

void Top::InitGreetingComment() {
  SceneManager::Instance()->FadeCurtainOut();
  HomeSceneController::Instance()->FadeMainUi(0, 0.25);
  // The task is kept so that ResetTop can stop it before it reaches InitTop.
  greeting = StartTask(Greet());
}

Task<> Top::Greet() {
  co_await greetingCommentController->Play();
  InitTop();
}

Tween Top::HideView() { return FadeGroup(*topView, false); }

void Top::ResetTop() {
  // Stopped first; otherwise Greet might go on to InitTop and place spots during or after the
  // reset.
  greeting.Stop();
  greetingCommentController->ResetGreetingComment();
  ClearItems();
}

// ---- the glowing spots

void Top::SetRandomItem() {
  // InitTop can run again while the spots exist. The flag is set only when a spot is made, so
  // without marks a later call tries again.
  if (areItemsPlaced) return;
  Random& chance = Random::Shared();
  const auto& areas = Util::IsIphoneX() ? iphoneXRandomItemPos : defaultRandomItemPos;
  // A working copy: each spot removes its area, so no two share one. With three areas, a fourth
  // mark gets no spot.
  std::vector<Area> free(std::begin(areas), std::end(areas));
  for (const ItemMarkInfo& mark : HouseInfo().GetItemMarks()) {
    if (free.empty()) break;
    const auto area = free.begin() + chance.Int(0, int(free.size()));
    auto& spot = Instantiate<RandomDropItemController>(itemParent.Get());
    spot.object.SetAnchoredPosition({chance.Float(area->from.x, area->to.x), chance.Float(area->from.y, area->to.y)});
    // The task is started on the hall and not on the spot, because RenewItems destroys the spots.
    spot.Init(mark, {*this, [this] { StartTask(RenewItems(false)); }});
    // Erased last, since this invalidates the iterator that the position above was read through.
    free.erase(area);
    areItemsPlaced = true;
  }
}

void Top::ClearItems() {
  DestroyChildren(*itemParent);
  areItemsPlaced = false;
}

Task<> Top::RenewItems(bool isCheat) {
  // The cheat resets the marks first. The normal way shows the notice and then requests fresh
  // data. If either request fails, the old spots stay.
  if (isCheat && !co_await PostAndWait(CheatResetItemMark())) co_return;
  co_await AwaitNotice("アイテムマークが更新されました");
  if (!isCheat && !co_await PostAndWait(MahoShaInfoAPI())) co_return;
  ClearItems();
  SetRandomItem();
}

// ---- the buttons

void Top::OnIndoorTrainingButton() { GameScreen().SwitchScreen(HouseScreen::IndoorTraining); }

void Top::OnWitchRoomButton() {
  // WizardMapManager::Load checks for this status. With another one, and no tutorial or invitation
  // pending, it goes straight to the phonograph.
  SetScreenName(HouseScreen::MagicalHouseMap);
  MiniTutorialController::Dismiss();
  SceneManager::Instance()->LoadScene("WizardRoomMap");
}

void Top::OnBookOfSageButton() { SceneManager::Instance()->LoadScene("SageBook"); }

void Top::OnCookingButton() {
  if (GameScreen().SwitchScreen(HouseScreen::Cooking)) SetScreenName(HouseScreen::Cooking);
}

void Top::OnSpecialVoiceButton() { GameScreen().SwitchScreen(HouseScreen::SpecialVoicePlayer); }

void Top::OnHelpButton() {
  if (HouseInfo().tutorial_status != MagicalHouseTutorial::ReturnTop)
    return Util::OpenHelpWindow(Util::HelpType::MagicalHouse);
  // Captures nothing, so it doesn't depend on the hall still existing when it runs.
  const auto report = [] { ApiManager::Instance()->Post(MahoShaInfoAPI(int(MagicalHouseTutorial::ReturnTop))); };
  Util::OpenHelpWindow(Util::HelpType::MagicalHouse, report, false);
}

void Top::OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }

void Top::ClickCheatItemMark() {
  if (Util::IsDebug()) StartTask(RenewItems(true));
}

void Top::ClickCheatUnderstanding() {
  if (!Util::IsDebug()) return;
  const auto chara = Strings::ToInt(charaIdField->GetText()),
             count = Strings::ToInt(understandingCountField->GetText());
  // Both fields are emptied even if the input is wrong, so after a mistake both numbers must be
  // typed again.
  charaIdField->SetText("");
  understandingCountField->SetText("");
  if (!chara || !count) return ShowNotice("キャラIDと回数を整数で入力してください");
  ApiManager::Instance()->Post(ChangeUnderstandingCountAPI(CharaId(*chara), *count));
}

// ---- the tutorial

void Top::OpenTutorial1() {
  // The last step points at the door to the map; OnWitchRoomButton dismisses the guide before it
  // changes the scene.
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "賢者よ、何をしておるのじゃ。\n魔法舎の中が広すぎて迷っていた、じゃと？\n"
                  "ほほほ、そなたはおっちょこちょいで\n可愛いのう。",
        .mini_pos = {-177, IfTall(113, 63)},
        .serifu_pos_ref = PosRef::up},
       {.serifu = "ならば、我らが魔法舎を案内してしんぜよう！\n"
                  "まずは魔法使いたちの部屋に遊びに行くかの。\nそら、ドアを叩いてみるが良い。",
        .arrow_pos = {196, IfTall(10, -20)},
        .highlight_images = {wizardRoomButtonRect},
        .restrict_tap_highlight = true}},
      object.Parent());
}

void Top::OpenTutorial2() {
  // The last step has no text. Its callback goes through OnHelpButton, which in the status
  // ReturnTop also passes the report to the help window.
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "おかえり、賢者ちゃん！\n残りの場所については、我から説明しよう。",
        .mini_pos = {-177, IfTall(113, 91)},
        .serifu_pos_ref = PosRef::up},
       {.serifu = "賢者の書ではそなたが記した魔法使いたちの\n記録を振り返ることが出来る。",
        .highlight_images = {bookOfSageButtonRect},
        .return_all_images = true},
       {.serifu = "様々な条件を満たしていくことで、\n少しずつ内容も充実するようじゃ。"},
       {.serifu = "キッチンでは、そなたが料理を作り、\n我らに振る舞うことが出来る。\n"
                  "ここでは我らの親愛度を上げることが出来る。",
        .mini_pos = {-177, -282},
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {cookingButtonRect},
        .return_all_images = true},
       {.serifu = "室内修行場では、好きなアイテムを合成し\n新たなアイテムを作ることが出来る。",
        .mini_pos = {-177, -470},
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {indoorTrainingButtonRect},
        .return_all_images = true},
       {.serifu = "最後に！\n今、光っている場所に触れると、\nほんの少しじゃがお小遣いが手に入る。",
        .highlight_images = {itemParent},
        .return_all_images = true},
       {.serifu = "たまに「ゲージ更新アイテム」も手に入る\nそうじゃから、チェックしてみると良いぞ。\n"
                  "では、魔法舎ハッピーライフを楽しむのじゃ☆",
        .animation = MiniKyaraAnimation::win},
       {.end_auto_next_pass = true, .click_callback = {*this, [this] { OnHelpButton(); }}}},
      object.Parent());
}

void Top::Describe(Description& d) {
  using T = Top;
  d.Members<&T::greetingCommentController, &T::backgroundImg, &T::topView, &T::indoorTrainingButtonRect,
            &T::wizardRoomButtonRect, &T::bookOfSageButtonRect, &T::cookingButtonRect, &T::itemParent, &T::bookNewMark,
            &T::indoorTrainingBikkuriMark, &T::cookingBikkuriMark, &T::debugButton, &T::debugPanel, &T::charaIdField,
            &T::understandingCountField, &T::OnIndoorTrainingButton, &T::OnWitchRoomButton, &T::OnBookOfSageButton,
            &T::OnCookingButton, &T::OnSpecialVoiceButton, &T::OnHelpButton, &T::OnBackButton, &T::ClickCheatItemMark,
            &T::ClickCheatUnderstanding, &T::ToggleDebugPanel>();
}
