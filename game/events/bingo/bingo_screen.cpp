/*
 * Runs the bingo screen: shows the current card with its costs and buttons, starts draws and card
 * changes, and decides what follows a draw. A play button opens a confirm window, whose callback
 * brings the draw to PlayStart; this plays the animation over the old card and only then calls
 * RefreshBingoTop, which rebuilds the screen from the store. Choosing a number is a mode that
 * lasts from OnClickNumSelect to a draw or OnClickNumBack. Stage dates are compared with
 * accessTime, so a stage whose date comes during the visit stays closed until the screen is opened
 * again.
 */
#include "events/bingo/bingo_screen.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/events/bingo.h"
#include "data/events/event_info.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "data/master/server_now.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/input_field.h"
#include "events/bingo/bingo_animation.h"
#include "events/bingo/bingo_card.h"
#include "events/bingo/bingo_choice.h"
#include "events/bingo/bingo_rules.h"
#include "events/bingo/bingo_windows.h"
#include "events/top/event_controller.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/effects/fade_group.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/seen_replies.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace Events {

static const KnownComponent<BingoScreen> knownBingoScreen;

static const EventBingoTable::Info& Stage() {
  return Store().eventBingoTable->GetBingoInfo(BingoEvent(), PlayedBingo().bingo_stage);
}
static const EventBingoCardTable::Info& CardRow() {
  return Store().eventBingoCardTable->GetBingoInfo(BingoEvent(), PlayedBingo().bingo_stage,
                                                   PlayedBingo().bingo_card_id);
}

static int ClosedPanels() {
  // Free squares are counted by their flag too, so a card is full only when theirs are set as
  // well.
  return int(std::ranges::count(PlayedBingo().bingo_card_data, false, &EventBingoInfo::BingoCardData::selected_flag));
}
static bool IsFull() { return ClosedPanels() == 0; }
static bool HasFeaturedReward() { return PlayedBingo().acquired_special_reward_id != EventBingoInfo::notAcquired; }

// ---- showing

void BingoScreen::Open(const Asset<Sprite>& picture) {
  accessTime = ServerNow();
  background->SetSprite(picture);
  background->SetNativeSize();
  debugObj->SetActive(Util::IsDebug());
  RefreshBingoTop();
  ReleaseNewStage();
  // A last card that is already full on opening leaves nothing to play, so the stage is started
  // over from here too.
  if (PlayedBingo().bingo_stage == Bingo::lastStage && IsFull()) StartTask(RepeatLastStage());
}

void BingoScreen::RefreshBingoTop() {
  // Rebuilds the squares, so it must come before ClearPanels, which marks the new ones.
  numSelectController->Init();
  costItemText->SetText(std::to_string(Held(Stage().cost_item_id)));
  limitText->SetText(Stage().bingo_close_date.ToText("yyyy年M月d日\nH:mm'まで'"));
  const bool waits = IsBeforePeriodAndCurrentStageComplete(), isLast = PlayedBingo().bingo_stage == Bingo::lastStage;
  cardButtonText->SetText(HasFeaturedReward() && !isLast ? "カード変更" : "カード詳細");
  ShowFeaturedReward();
  if (IsFull()) numSelectController->ClearPanels();
  completeHeaderObj->SetActive(IsFull() && !waits);
  clearCardHeaderObj->SetActive(IsFull() && waits);
  ShowButtons();
  SwitchSelecting(false);
}

void BingoScreen::ShowFeaturedReward() {
  DestroyChildren(*specialRewardParent);
  const auto& group = Store().reward_group_table->GetInfo(CardRow().special_reward_id).info;
  featuredSheet->SetActive(!group.empty());  // the last stage has no featured reward
  if (group.empty()) return;
  Store().GetSingleRewardItem(group.front(), specialRewardParent.Get(), {});
  getStampSpecialReward->SetActive(HasFeaturedReward());
}

void BingoScreen::ShowButtons() {
  const auto& stage = Stage();
  const int left = PlayedBingo().not_selected_num_count, held = Held(stage.cost_item_id);
  // The multi button's label, cost and state use the same count: 5 plays at 10 each show 50 and
  // need 50 held. With one play left the button is off, and the single one remains.
  const int several = Bingo::MultiPlayCount(left, stage.cost_item_num, held);
  const bool canPlay = left > 0 && !IsFull();
  playCostText->SetText(std::to_string(stage.cost_item_num));
  playCostText5->SetText(std::to_string(several * stage.cost_item_num));
  playButtonText5->SetText(fmt::format("{}回プレイ", several));
  playCostTextSelect->SetText(std::to_string(stage.panel_choose_item_num));
  nokoriText->SetText(fmt::format("残り {}回", PlayedBingo().panel_choose_count));
  SetUsable(*bingoPlayButton, canPlay && held >= stage.cost_item_num);
  SetUsable(*bingoPlay5Button, canPlay && left > 1 && held >= several * stage.cost_item_num);
  SetUsable(*numSelectButton, canPlay && PlayedBingo().panel_choose_count > 0 && held >= stage.panel_choose_item_num);
  // A stage where choosing costs 0 does not offer it, so the button is hidden and not just
  // disabled.
  numSelectButton->object.SetActive(stage.panel_choose_item_num > 0);
}

bool BingoScreen::IsBeforePeriodAndCurrentStageComplete() const {
  const int stage = PlayedBingo().bingo_stage;
  const auto played = std::ranges::count(PlayedBingo().played_bingo_card_history, stage,
                                         &EventBingoInfo::BingoCardHistory::bingo_rank_id);
  // The 1 stands for the current card, which the history is taken not to contain; whether that
  // card is full is not checked here. With 3 cards in the stage, 2 in the history are enough. The
  // next stage's date must also have been ahead when the screen was opened.
  return played + 1 >= std::ssize(Store().eventBingoCardTable->GetBingoCardInfoList(BingoEvent(), stage)) &&
         accessTime < Store().eventBingoTable->GetBingoInfo(BingoEvent(), stage + 1).bingo_open_date;
}

void BingoScreen::ReleaseNewStage() {
  std::string stages;
  for (const int stage : PlayedBingo().time_opened_bingo_stage_ids)
    // Otherwise, the stage belongs to an earlier event.
    if (Bingo::OpensByTime(*Store().eventBingoTable, BingoEvent(), stage, accessTime))
      stages += fmt::format("\nステージ{}", stage);
  // The note is handed to the dialog as its callback, so with no stage to announce nothing is
  // noted.
  if (stages.empty()) return;
  const auto note = [] { SeenReplies::NoteNotice("time_opened_bingo_stage_ids"); };
  Dialog::Notice("確認", "以下のビンゴカードが解放されました\n\n" + stages, Unowned{note}).BlueTitle().Show();
}

Task<> BingoScreen::RepeatLastStage() {
  co_await Dialog::Notice("確認", "ビンゴカードをクリアしました\nステージ10を繰り返します").BlueTitle().Ask();
  const EventBingoCardSelectAPI again(Bingo::lastStage, 1);
  // If the request fails, the full card stays, and the next Open runs this again.
  if (co_await ApiManager::Instance()->PostAsync(again) == ApiManager::APIResult::Success) RefreshBingoTop();
}

// ---- drawing

void BingoScreen::OnClickBingoPlay(int playCount) {
  Instantiate<BingoConfirmWindow>(&object).Open(
      playCount, BingoConfirmWindow::noNumber,
      {*this, [this](BingoDraw draw) { StartTask(PlayStart(std::move(draw), false)); }});
}

void BingoScreen::OnClickMulti() {
  // Works out the count from the same values as ShowButtons, so it matches the button's label.
  OnClickBingoPlay(
      Bingo::MultiPlayCount(PlayedBingo().not_selected_num_count, Stage().cost_item_num, Held(Stage().cost_item_id)));
}

Task<> BingoScreen::PlayStart(BingoDraw draw, bool wasSelected) {
  numSelectController->StopSelecting(false);
  SwitchSelecting(false);
  // Both values are read before std::move hands the draw to the animation; after that it must not
  // be used.
  const int plays = int(draw.numbers.size());
  const bool hasWonFeatured = draw.featuredReward != EventBingoInfo::notAcquired;
  co_await animationController->Play(numSelectController, std::move(draw));
  // Must follow the animation: the store already holds the new card, and an earlier refresh would
  // give away the result.
  RefreshBingoTop();
  // At most one thing follows, in this order: the last stage starts over, a won featured reward
  // offers another card, or the next draw is proposed. A chosen number, a win or a full card gets
  // no proposal, so a win while the next stage's date is still ahead just ends here.
  if (IsFull() && PlayedBingo().bingo_stage == Bingo::lastStage) co_return co_await RepeatLastStage();
  if (hasWonFeatured && !IsBeforePeriodAndCurrentStageComplete()) co_return co_await OfferCardChange();
  if (wasSelected || hasWonFeatured || IsFull()) co_return;
  const int next = Bingo::NextPlayCount(plays, PlayedBingo().not_selected_num_count, Stage().cost_item_num,
                                        Held(Stage().cost_item_id));
  if (next > 0) OnClickBingoPlay(next);
}

Task<> BingoScreen::OfferCardChange() {
  const int answer =
      co_await Dialog::Confirm(
          "確認",
          "目玉報酬を獲得しました\nビンゴカードを変更しますか？\n\n"
          "<color=#ff1568>※カードを変更すると現在プレイ中の\nビンゴカードをプレイすることはできなくなります</color>")
          .BlueTitle()
          .Ask();
  // Answer 2 is the confirming one; any other keeps the current card.
  if (answer == 2) OnClickCardChange();
}

// ---- choosing a number

void BingoScreen::SwitchSelecting(bool isSelecting) {
  constexpr double switchingTime = 0.3;
  panelSelectObj->SetActive(isSelecting);
  FadeGroup(*confirmUIGroup, isSelecting, switchingTime);
  FadeGroup(*defaultUIGroup, !isSelecting, switchingTime);
  SetUsable(*stageDetailButton, !isSelecting);
  // Off in the last stage, and while no other card can be had before the next stage's date.
  // RefreshBingoTop ends with this call, so the state follows the store.
  SetUsable(*cardDetailButton,
            !isSelecting && PlayedBingo().bingo_stage != Bingo::lastStage && !IsBeforePeriodAndCurrentStageComplete());
}

void BingoScreen::OnClickNumSelect() {
  SwitchSelecting(true);
  // No number is chosen yet, so confirming stays off until the first tap on a closed square.
  SetUsable(*confirmButton, false);
  numSelectController->StartSelecting([this] { SetUsable(*confirmButton, true); });
}

void BingoScreen::OnClickConfirmNum() {
  // Nothing here ends the mode or drops the number until a draw arrives, so a window closed
  // without one leads back to the same choice.
  Instantiate<BingoConfirmWindow>(&object).Open(
      1, numSelectController->GetSelectedNum(),
      {*this, [this](BingoDraw draw) { StartTask(PlayStart(std::move(draw), true)); }});
}

void BingoScreen::OnClickNumBack() {
  numSelectController->StopSelecting(true);
  SwitchSelecting(false);
}

// ---- other buttons

void BingoScreen::OnClickCardChange() {
  Instantiate<BingoCardDetailWindow>(&object).Open(accessTime, {*this, [this] { RefreshBingoTop(); }});
}
void BingoScreen::OnClickStageDetail() { Instantiate<BingoStageDetailWindow>(&object).Open(accessTime); }
void BingoScreen::OnForceCard() {
  // A field that holds no number counts as 1.
  const BingoCardSelectForceAPI force(Strings::ToInt(testStageField->GetText()).value_or(1),
                                      Strings::ToInt(testCardField->GetText()).value_or(1));
  ApiManager::Instance()->Post(force, {*this, [this] { RefreshBingoTop(); }});
}

void BingoScreen::OnBackButton() { EventController::Instance()->BackToTop(); }

void BingoScreen::Describe(Description& d) {
  using T = BingoScreen;
  d.Members<&T::numSelectController, &T::animationController, &T::background, &T::limitText, &T::costItemText,
            &T::playCostTextSelect, &T::playCostText, &T::playCostText5, &T::playButtonText5, &T::nokoriText,
            &T::cardButtonText, &T::featuredSheet, &T::specialRewardParent, &T::getStampSpecialReward,
            &T::completeHeaderObj, &T::clearCardHeaderObj, &T::panelSelectObj, &T::defaultUIGroup, &T::confirmUIGroup,
            &T::bingoPlayButton, &T::bingoPlay5Button, &T::numSelectButton, &T::confirmButton, &T::cardDetailButton,
            &T::stageDetailButton, &T::debugObj, &T::testStageField, &T::testCardField, &T::OnForceCard>();
  d.Members<&T::OnClickOne, &T::OnClickMulti, &T::OnClickNumSelect, &T::OnClickConfirmNum, &T::OnClickNumBack,
            &T::OnClickCardChange, &T::OnClickStageDetail, &T::OnBackButton>();
}

}  // namespace Events
