/*
 * Runs the top screen of the training place and leads from it to the synthesis screen and the
 * exchange window. Open resumes the tutorial at its stored step or, once that is finished, goes to
 * the section that was asked for beforehand. The tutorial moves on through the player's own
 * actions: the first guide points to the synthesis, the return from there reports the step and
 * opens the second guide, and closing the exchange window opens the help with the last report. One
 * back button serves the screens inside too, so its action is set again whenever the top screen
 * takes over.
 */
#include "room/magicalhouse/indoor_training_place.h"

#include "data/items/my_item.h"
#include "engine/widgets/canvas_group.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/account_api.h"
#include "net/api_manager.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "room/exchange/item_exchange_window.h"
#include "room/magicalhouse/house.h"
#include "room/synthesis/synthesis_top.h"
#include "room/synthesis/synthesis_windows.h"
#include "shell/home_scene_controller.h"
#include "tutorial/mini_tutorial_controller.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace House;

namespace Home {

using Place = IndoorTrainingPlaceController;
using Section = HomeScreenDisplayInfo::IndoorTrainingScreenStatus;

static const HouseSubScreenOf<Place> place(HouseScreen::IndoorTraining);

// Reads the status when it is called, so a report has to be built at the moment of sending, not
// earlier.
static UpdateTutorialStatusAPI TutorialReport() {
  return {Place::IndoorTrainingTutorialID, int(HouseInfo().indoor_training_tutorial_status)};
}

Task<> Place::Prepare() {
  co_await ShowSpriteOfHour(backgroundImg, "trainingfield_bg");
  const ResourceManager::Names synthesisSeList{"item_synthetic_start_se", "item_synthetic_smork_se",
                                               "item_synthetic_result_se"};
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(synthesisSeList);
}

Task<> Place::Open() {
  // Set before the first wait, so that the back button already has its action while the canvas
  // fades in.
  LeadBackToHall();
  co_await FadeGroup(*thisCanvas, true);
  switch (HouseInfo().indoor_training_tutorial_status) {
    using enum IndoorTrainingTutorialStatus;
    case NotComplete:
      co_return OpenTutorial1();
    case Synthesis:
      co_return OpenTutorial2();
    // This step has no guide of its own. The help window takes its place.
    case Exchange:
      co_return OnHelpButton();
    // Ends before the stored section is read, which therefore stays as it is. Only Finish goes on
    // to it.
    case None:
      co_return;
    case Finish:
      break;
  }
  // Reading the wish also resets it, so it is followed once. If ItemSynthesis is stored, the
  // synthesis opens now, and the next Open stays on the top screen.
  const Section wanted =
      std::exchange(Store().homeScreenDisplayInfo->indoor_training_screen_name, Section::IndoorTrainingTop);
  if (wanted == Section::ItemSynthesis) OnItemSynthesisButton();
  if (wanted == Section::ItemExchange) OnItemExchangeButton();
}

void Place::LeadBackToHall() {
  SetBackButtonAction({*this, [this] { gameScreen->SwitchMagicalHouseTopScreen(); }});
}

Task<> Place::VisitSynthesis() {
  {
    // The inner block ends this hold on taps before the visit begins, because the player must be
    // able to tap in the synthesis screen. The second hold, after the visit, lasts until the
    // function ends.
    const TapBlock untilGone = BlockTaps();
    if (const auto& guide = MiniTutorialController::Instance()) guide->ReleaseAllHighlight();
    co_await FadeGroup(*topScreenCanvas, false);
  }
  // This wait lasts for the whole visit. What follows runs on the way back.
  co_await itemSynthesisController->Visit(*this);
  const TapBlock untilBack = BlockTaps();
  // Releases the highlighted back button.
  if (const auto& guide = MiniTutorialController::Instance()) guide->ReleaseAllHighlight();
  if (HouseInfo().NeedIndoorTrainingTutorial()) co_await ReportTutorial();
  // A screen inside may have replaced the action of the shared back button, so it is put back
  // before the top screen can be seen again.
  LeadBackToHall();
  co_await FadeGroup(*topScreenCanvas, true);
  // Asks for the status anew, since the first answer dates from before the report.
  if (HouseInfo().NeedIndoorTrainingTutorial()) OpenTutorial2();
}

void Place::OnItemExchangeButton() {
  // In the tutorial, closing the exchange window leads on to the help. Otherwise closing it does
  // nothing more here.
  const auto onClose = [this] {
    if (HouseInfo().NeedIndoorTrainingTutorial()) OnHelpButton();
  };
  Instantiate<ItemExchangeWindow>(windowParent.Get()).Init(*this, {*this, onClose});
}

void Place::OnHomeButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }

void Place::OnHelpButton() {
  if (!HouseInfo().NeedIndoorTrainingTutorial()) return Util::OpenHelpWindow(Util::HelpType::IndoorTraining);
  // The report is built inside the callback, so it carries the status of that moment and not the
  // one from when the help was opened.
  const auto report = [] { ApiManager::Instance()->Post(TutorialReport()); };
  Util::OpenHelpWindow(Util::HelpType::IndoorTraining, report, false);
}

void Place::SwitchHomeButton(bool active) { FadeGroup(*homeButton, active); }

bool Place::IsNotTimeShorteringItem() {
  // The result tells that such an item is missing: ItemID::none leads to the window and true, and
  // any other item to false without a window.
  if (TimeShorteningItem(*Store().my_item) != ItemID::none) return false;
  Instantiate<NoManaIshiConfirmWindow>(windowParent.Get()).Init(1);
  return true;
}

// ---- the tutorial

Task<bool> Place::ReportTutorial() { return PostAndWait(TutorialReport()); }

void Place::ContinueTutorial(const std::vector<MiniTutorialStep>& steps) {
  const auto& guide = MiniTutorialController::Instance();
  // No guide is running if the place was opened with the tutorial already at this step, so a new
  // one starts with the younger guide. Otherwise the steps are added first, so that the running
  // guide has something to skip to.
  if (!guide) return Store().InitTutorialController(youngerGuide, steps, &object);
  guide->AddInfo(steps);
  guide->SkipToNextPass();
}

void Place::OpenTutorial1() {
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "この室内修行場では、\n２種のアイテムを合成して、まったく新しい\nアイテムを作ることが出来るのじゃ。",
        .mini_pos = {-220, -597},
        .serifu_pos_ref = PosRef::up},
       {.serifu = "では、さっそく我がアイテム合成について\n詳しく説明してやろう。",
        .mini_pos = {-220, -347},
        .arrow_pos = {0, IfTall(-42, -70)},
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {itemSynthesisButton},
        .restrict_tap_highlight = true}},
      &object);
}

void Place::OpenTutorial2() {
  ContinueTutorial({{.serifu = "アイテム交換では\n育成もしくは厄災アイテムを\nエンと交換することができるのじゃ。",
                     .mini_pos = {-220, 53},
                     .arrow_pos = {0, IfTall(51, 63)},
                     .arrow_pos_ref = PosRef::down,
                     .serifu_pos_ref = PosRef::up,
                     .highlight_images = {itemExchangeButton},
                     .return_all_images = true,
                     .restrict_tap_highlight = true}});
}

void Place::Describe(Description& d) {
  using T = Place;
  d.Members<&T::itemSynthesisController, &T::thisCanvas, &T::topScreenCanvas, &T::homeButton, &T::backgroundImg,
            &T::itemSynthesisButton, &T::itemExchangeButton, &T::backButton, &T::windowParent, &T::OnBackButton,
            &T::OnItemSynthesisButton, &T::OnItemExchangeButton, &T::OnHomeButton, &T::OnHelpButton>();
}

// ---- the result window

void IndoorTrainingResultWindow::TimeShorteningInit(TimeSpan beforeDiff, TimeSpan afterDiff, Callback<> callback) {
  beforeText->SetText(TimeText::HoursAndMinutes(beforeDiff));
  afterText->SetText(TimeText::HoursAndMinutes(afterDiff));
  CommonInit("アイテム合成時間を短縮しました", "残り時間", std::move(callback));
}

void IndoorTrainingResultWindow::ExchangeInit(int before, int after, Callback<> callback) {
  beforeText->SetText(Util::Get3DigitSring(before));
  afterText->SetText(Util::Get3DigitSring(after));
  // Only the exchange turns this mark on. The shortening shows times and leaves it alone.
  enMarkObj->SetActive(true);
  CommonInit("アイテムをエンと交換しました", "エン所持数", std::move(callback));
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
}

void IndoorTrainingResultWindow::CommonInit(std::string description, std::string caption, Callback<> callback) {
  descriptionText->SetText(std::move(description));
  captionText->SetText(std::move(caption));
  closeCallback = std::move(callback);
  // Comes last, so that the window opens with its texts filled in and its callback in place.
  z8Window->Open();
}

void IndoorTrainingResultWindow::OnOKButton() {
  // The member is emptied before the callback runs, so a second tap while the window is closing
  // can't run it again. The callback runs before the closing starts.
  std::exchange(closeCallback, {})();
  CloseAndDestroy(*z8Window, z8Window->object);
}

void IndoorTrainingResultWindow::Describe(Description& d) {
  using T = IndoorTrainingResultWindow;
  d.Members<&T::z8Window, &T::descriptionText, &T::captionText, &T::enMarkObj, &T::beforeText, &T::afterText,
            &T::OnOKButton>();
}

}  // namespace Home
