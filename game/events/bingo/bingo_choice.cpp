/*
 * Shows the cards the player may take next and the stages with their conditions, and asks the
 * server for a change of card. A stage is open when enough cards of the stage before are cleared
 * and its date has come; both windows take this from the same helpers, with the time at which the
 * bingo screen was opened. A tab or cursor step picks a stage or a card and then redraws the
 * window. A confirmed choice goes out as a request, and only its success runs the caller's
 * callback and closes the window.
 */
#include "events/bingo/bingo_choice.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/rewards.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/bingo/bingo_card.h"
#include "events/bingo/bingo_rules.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/event_api.h"

using namespace Manager;

namespace Events {

static const EventBingoTable& Stages() { return *Store().eventBingoTable; }
static std::vector<EventBingoCardTable::Info> CardsOf(int stage) {
  return Store().eventBingoCardTable->GetBingoCardInfoList(BingoEvent(), stage);
}
static int ClearedIn(int stage) { return int(Store().bingoInfo->GetClearCardList(stage).size()); }
static bool HasWon() { return PlayedBingo().acquired_special_reward_id != EventBingoInfo::notAcquired; }

static Bingo::Opening ByCards(int stage) {
  return Bingo::OpensByCards(Stages(), BingoEvent(), stage, ClearedIn(stage - 1));
}
static bool IsOpen(int stage, DateTime time) {
  return ByCards(stage).isOpen && Bingo::OpensByTime(Stages(), BingoEvent(), stage, time);
}

// bingo_rank_id holds the stage here. Both ids must match, since a card id alone does not tell the
// stage.
static bool WasPlayed(const EventBingoCardTable::Info& card) {
  return std::ranges::any_of(
      PlayedBingo().played_bingo_card_history, [&](const EventBingoInfo::BingoCardHistory& played) {
        return played.bingo_rank_id == card.bingo_stage && played.bingo_card_id == card.bingo_card_id;
      });
}
static bool IsCurrent(const EventBingoCardTable::Info& card) {
  return card.bingo_stage == PlayedBingo().bingo_stage && card.bingo_card_id == PlayedBingo().bingo_card_id;
}

// The cards of a stage that the player can change to.
static std::vector<EventBingoCardTable::Info> CardsToTake(int stage) {
  std::vector<EventBingoCardTable::Info> cards = CardsOf(stage);
  std::erase_if(cards, [](const auto& card) { return WasPlayed(card) || IsCurrent(card); });
  return cards;
}

static void ShowFirstReward(Object& parent, RewardGroupId rewards) {
  // Removes the old icon first, as this runs again whenever another card is shown. An empty group
  // leaves the parent empty.
  DestroyChildren(parent);
  const auto& group = Store().reward_group_table->GetInfo(rewards).info;
  if (!group.empty()) Store().GetSingleRewardItem(group.front(), &parent, {}).DontTap();
}

// Dots(3, 1) gives "○●○".
static std::string Dots(size_t count, int chosen) {
  std::string dots;
  for (int i = 0; i < int(count); ++i) dots += i == chosen ? "●" : "○";
  return dots;
}

// ---- cards

void BingoCardDetailWindow::Open(DateTime accessTime, Callback<> callback) {
  onChanged = std::move(callback);
  windowTitleText->SetText(HasWon() ? "カード変更" : "カード詳細");
  okButton->object.SetActive(HasWon());
  infoText->object.SetActive(HasWon());
  const bool hasNext = IsOpen(PlayedBingo().bingo_stage + 1, accessTime);
  // With nothing left to take in the current stage and the next one open, the first tab is hidden
  // and the window starts on the second. The bool then serves as the tab number, 1 for true.
  const bool hasOnlyNext = hasNext && CardsToTake(PlayedBingo().bingo_stage).empty();
  tabs[0]->object.SetActive(!hasOnlyNext);
  tabs[1]->object.SetActive(hasNext);
  OnClickStageTab(hasOnlyNext);
  window->Open();
}

void BingoCardDetailWindow::OnClickStageTab(int tab) {
  nowStage = PlayedBingo().bingo_stage + tab;
  nowCardIndex = 0;
  cards = CardsToTake(nowStage);
  // Before the featured reward is won, the cards can only be looked at, as okButton is hidden. So
  // an empty list falls back to the stage's cards, played and current ones included. After the win
  // it stays empty, and Choose then does nothing.
  if (cards.empty() && !HasWon()) cards = CardsOf(nowStage);  // shows the stage's cards without a choice
  SelectTab(tabs, tab);
  infoText->SetText(nowStage == Bingo::lastStage
                        ? "※ステージ10はすべてビンゴするまで変更できません\n※ステージ10は同じビンゴカードを繰り返します"
                        : "※選択すると一度ビンゴをするまで他のカードに変更できません");
  if (!cards.empty()) ShowCard();
}

void BingoCardDetailWindow::OnClickCursor(int step) {
  nowCardIndex = std::clamp(nowCardIndex + step, 0, int(cards.size()) - 1);
  ShowCard();
}

void BingoCardDetailWindow::ShowCard() {
  // Needs at least one card, or at() throws; OnClickStageTab checks this before it calls.
  const CardRow& card = cards.at(size_t(nowCardIndex));
  const bool isLast = nowStage == Bingo::lastStage;
  cardView->Show(card);
  mainReward->SetActive(!isLast);
  ShowFirstReward(*mainRewardParent, card.special_reward_id);
  leftArrow->SetActive(nowCardIndex > 0);
  rightArrow->SetActive(nowCardIndex + 1 < std::ssize(cards));
  positionText->SetText(Dots(cards.size(), nowCardIndex));
}

Task<> BingoCardDetailWindow::Choose() {
  if (cards.empty()) co_return;
  // Copied before the waits below, so that the request sends the card named in the question even
  // if the tab or the cursor moves meanwhile.
  const int card = cards.at(size_t(nowCardIndex)).bingo_card_id, stage = nowStage, current = PlayedBingo().bingo_stage;
  // Asks only when going on would give up cards. With 2 of 3 cleared in the current stage, taking
  // a card of the next one asks first; with 3 of 3, or within the same stage, the request goes out
  // at once.
  const bool leavesCards = stage != current && ClearedIn(current) < std::ssize(CardsOf(current));
  if (leavesCards) {
    const std::string name =
        stage == Bingo::lastStage ? fmt::format("ステージ{}", stage) : fmt::format("ステージ{} カード{}", stage, card);
    const Dialog question = Dialog::Confirm(
        "確認", fmt::format("<color=#ff1568>次のステージのカードを選択しています\n一度先のステージのカードを選ぶと、\n"
                            "前のステージのカードを選ぶことはできません</color>\n\n次のステージへ進む前に、必ず\n"
                            "残りのカードをチェックしてください\n\n★選択中のカード\n<color=#ff1568>{}</color>\n\n"
                            "次のステージへ進みますか？",
                            name));
    if (co_await question.Ask() != 2) co_return;
  }
  const EventBingoCardSelectAPI request(stage, card);
  // On failure the window stays open with the same choice, and the caller is not told.
  if (co_await ApiManager::Instance()->PostAsync(request) != ApiManager::APIResult::Success) co_return;
  onChanged();
  Close();
}

void BingoCardDetailWindow::Describe(Description& d) {
  using T = BingoCardDetailWindow;
  PassingWindow::Describe(d);
  d.Members<&T::tabs, &T::cardView, &T::mainReward, &T::mainRewardParent, &T::leftArrow, &T::rightArrow,
            &T::windowTitleText, &T::infoText, &T::positionText, &T::okButton, &T::OnClickStageTab, &T::OnClickCursor,
            &T::OnClickConfirm>();
}

// ---- stages

void BingoCardItem::Init(const EventBingoCardTable::Info& card, bool isPassed) {
  const auto& group = Store().reward_group_table->GetInfo(card.special_reward_id).info;
  stageName->SetText(fmt::format("カード{}", card.bingo_card_id));
  rewardName->SetText(group.empty() ? "" : fmt::format("{} × {}", group.front().GetName(), group.front().count));
  ShowFirstReward(*rewardParent, card.special_reward_id);
  const bool wasPlayed = WasPlayed(card), isCurrent = IsCurrent(card);
  // Grays the cards that can't be taken, but not in a passed stage, which gets a cover as a whole.
  // A card that is both played and current counts as cleared.
  grayOutObj->SetActive(!isPassed && (wasPlayed || isCurrent));
  stampText->SetText(wasPlayed ? "クリア" : "プレイ中");
}

void BingoCardItem::Describe(Description& d) {
  using T = BingoCardItem;
  d.Members<&T::stageName, &T::rewardName, &T::stampText, &T::rewardParent, &T::grayOutObj>();
}

void BingoStageDetailWindow::Open(DateTime time) {
  accessTime = time;
  nowShowStageId = PlayedBingo().bingo_stage;
  ShowStage();
  window->Open();
}

void BingoStageDetailWindow::OnClickCursor(int step) {
  nowShowStageId = std::clamp(nowShowStageId + step, 1, Bingo::lastStage);
  ShowStage();
}

// Says when the stage opens. Empty if it has already opened by its date.
static std::string OpeningOf(int stage, DateTime accessTime) {
  if (Bingo::OpensByTime(Stages(), BingoEvent(), stage, accessTime)) return "";
  return Stages().GetBingoInfo(BingoEvent(), stage).bingo_open_date.ToText("MM/dd HH:mm' に解放'");
}

// Says what the player still needs until the stage opens. For an open stage, says it about the next one.
static std::string ConditionsOf(int stage, DateTime accessTime) {
  const Bingo::Opening own = ByCards(stage), next = ByCards(stage + 1);
  std::string text = OpeningOf(stage, accessTime);
  // There can be two lines, the date and then the cards. The last stage names the number still
  // missing, the others the full number to clear in the stage before.
  if (!own.isOpen)
    text +=
        fmt::format("{}ステージ{} {}枚クリアで解放", text.empty() ? "" : "\n", stage - 1,
                    stage == Bingo::lastStage ? own.cardsMissing
                                              : Stages().GetBingoInfo(BingoEvent(), stage - 1).next_stage_card_count);
  if (!text.empty()) return text;
  if (stage == Bingo::lastStage)
    return PlayedBingo().cleared_card_count > 0
               ? fmt::format("ステージ{} {}回クリア！", stage, PlayedBingo().cleared_card_count)
               : "何度でも挑戦できます";
  // The next stage's missing cards come before its date, so the date is shown only once enough
  // cards are cleared.
  if (!next.isOpen) return fmt::format("次のステージ解放まで　<color=#ff1568>あと{}枚</color>！", next.cardsMissing);
  const std::string opening = OpeningOf(stage + 1, accessTime);
  return opening.empty() ? "次のステージが解放されました" : "次のステージは " + opening;
}

void BingoStageDetailWindow::ShowStage() {
  // The player can't go back to an earlier stage, so it gets the cover even if its conditions are
  // met.
  const bool isPassed = nowShowStageId < PlayedBingo().bingo_stage;
  const std::vector<EventBingoCardTable::Info> all = CardsOf(nowShowStageId);
  titleText->SetText(fmt::format("ステージ{}", nowShowStageId));
  const bool isLast = nowShowStageId == Bingo::lastStage;
  DestroyChildren(*cards);
  lastCard->object.SetActive(isLast);
  // The last stage shows its first card in full instead of a list of items. It must have one, as
  // at(0) throws otherwise.
  if (isLast) lastCard->Show(all.at(0));
  for (const auto& card : all)
    if (!isLast) Instantiate<BingoCardItem>(cards.Get()).Init(card, isPassed);
  cover->SetActive(isPassed || !IsOpen(nowShowStageId, accessTime));
  coverText->SetText(isPassed ? "このステージは終了しました" : "まだ挑戦できません");
  conditionsText->SetText(ConditionsOf(nowShowStageId, accessTime));
  const int cleared = ClearedIn(nowShowStageId);
  // Complete beats cleared: with 5 cards in the stage and 3 needed for the next, 3 clears give
  // "クリア！" and 5 give "コンプリート！". The test for more than 0 keeps a stage without cards from
  // counting as complete.
  clearText->SetText(cleared > 0 && cleared == std::ssize(all)       ? "コンプリート！"
                     : !isLast && ByCards(nowShowStageId + 1).isOpen ? "クリア！"
                                                                     : "");
  leftArrow->SetActive(nowShowStageId > 1);
  rightArrow->SetActive(!isLast);
  // Stages count from 1, dots from 0.
  positionText->SetText(Dots(size_t(Bingo::lastStage), nowShowStageId - 1));
}

void BingoStageDetailWindow::Describe(Description& d) {
  using T = BingoStageDetailWindow;
  PassingWindow::Describe(d);
  d.Members<&T::lastCard, &T::cards, &T::leftArrow, &T::rightArrow, &T::cover, &T::coverText, &T::titleText,
            &T::conditionsText, &T::clearText, &T::positionText, &T::OnClickCursor>();
}

}  // namespace Events
