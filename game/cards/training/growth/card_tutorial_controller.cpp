/*
 * Runs the guided first growth as a chain of steps on the shared MiniTutorialController overlay.
 * Screens call in with their controls; a step is either appended to the running overlay through
 * Continue or starts a new series through InitTutorialController. Two things are tracked:
 * cardTutorialState, which other screens query to learn whether the guide is active, and awaited,
 * which names the player's action that may move the guide on. The state goes from Run to GrowWait
 * when the growth is confirmed, back to Run at the result, and to Finish on the way home.
 */
#include "cards/training/growth/card_tutorial_controller.h"

#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/model/party_draft.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "framework/controls/z8_button.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"
#include "tutorial/guides.h"
#include "tutorial/kobetsu_tutorial_notice.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"

namespace party {

using namespace Manager;
using State = CardTutorialController::CardTutorialState;

// Beside uses these to choose the edge and also as the sign of the offset, so they have to stay 1
// and -1.
constexpr float above = 1, below = -1;
// Fewer than the guidedGrowthCount items that the player has, since some fast taps get lost.
constexpr int askedGrowthCount = 3;

// A second call reuses the existing controller and ignores the given parent, but still sets the
// state to Run again.
CardTutorialController& CardTutorialController::TutorialStart(Object& instanceWinParent) {
  if (!instance) instance = instanceWinParent.Add<CardTutorialController>();
  if (const Ref<Object>& copy = HomeSceneController::Instance()->DupPartyButton) copy->SetActive(false);
  instance->cardTutorialState = State::Run;
  return *instance;
}

bool CardTutorialController::IsRunCardTutorial() {
  // Waiting counts as running, so a caller that must tell the two apart has to ask
  // IsWaitCardTutorial as well.
  return IsWaitCardTutorial() || (instance && instance->cardTutorialState == State::Run);
}
bool CardTutorialController::IsWaitCardTutorial() { return instance && instance->cardTutorialState == State::GrowWait; }

void CardTutorialController::Next() {
  if (const auto& overlay = MiniTutorialController::Instance()) overlay->ReleaseAllHighlight();
  MiniTutorialController::SkipIfRunning();
}

void CardTutorialController::Continue(const MiniTutorialStep& step) {
  // The new step is queued before Next skips the current one, so that the skip has a step to
  // arrive at.
  if (const auto& overlay = MiniTutorialController::Instance()) overlay->AddInfo({step});
  Next();
}

// The place for an arrow that points at the control from above or below.
Vec2 CardTutorialController::Beside(const Object& control, float side) const {
  constexpr float halfArrow = 46;
  // For example, above adds 46 to y and below subtracts 46, which leaves room for half the arrow
  // between its centre and the control. The place is relative to this controller's object.
  return MiddleOf(control, object, side == above ? 1 : 0) + Vec2{0, side * halfArrow};
}

Callback<> CardTutorialController::Awaits(Awaited what) {
  // Sets awaited when the callback runs, not when it is made. Until then OnItemTab returns at
  // once, so an early report can't move the guide on.
  return {*this, [this, what] { awaited = what; }};
}

// ---- the steps

void CardTutorialController::TutorialPartyToGrowth1(Object& growthButton) {
  Continue({.serifu = "うむ、素晴らしいポチッと\nじゃった。\n続いて「成長」をポチッ！じゃ。",
            .mini_pos = {220, -450},
            .arrow_pos = Beside(growthButton, below),
            .serifu_pos_ref = PosRef::up,
            .highlight_images = {growthButton},
            .restrict_tap_highlight = true});
}

void CardTutorialController::ContinueTutorial1(const IkuseiCardContentLoopVertical& cards) {
  // The row id is looked up once, in the capture. Inactive cells are passed over, since the loop
  // list may keep cells that it doesn't show.
  const auto cell =
      std::ranges::find_if(cards.GetContentsList(), [rowId = GetTutorialHighRarityCardRowId()](const auto& one) {
        return one->object.IsActiveSelf() && one->Info().rowId == rowId;
      });
  // Without the card there is nothing to point at, so the guide ends: with Finish set,
  // IsRunCardTutorial is false and the later screens no longer call in.
  if (cell == cards.GetContentsList().end()) {
    Debug::LogError("強化可能なカードが存在しない");
    cardTutorialState = State::Finish;
    return Next();
  }
  Z8Button& card = (*cell)->Button();
  // Leaves the plain tap as the card's way on; a long press has no handler left that could lead
  // out of the step.
  card.OnLongClick.Clear();
  Continue({.serifu = "今回はこのカードを\n成長させるとしよう。\nさあ、触れてみるが良い。",
            .mini_pos = {150, -450},
            .arrow_pos = Beside(card.object, below),
            .serifu_pos_ref = PosRef::up,
            .highlight_images = {card.object},
            .restrict_tap_highlight = true});
}

void CardTutorialController::TutorialGrowthCard2(const GrowControls& controls) {
  if (const auto& former = MiniTutorialController::Instance()) former->ReleaseAllHighlight();
  // Runs later, as a click callback, so it holds its own copy of the Ref. The button's place is
  // measured at that time too, because the rows may have been laid out anew since the steps were
  // built.
  const auto pointAtPlus = [this, plus = controls.plusButton] {
    if (!plus) return Next();  // the player has none of the item
    awaited = Awaited::itemCount;
    const Vec2 place = Beside(*plus, above);
    MiniTutorialController::Instance()->SetArrowAfter(place.x, place.y, PosRef::down);
    request = Instantiate<KobetsuTutorialNotice>(&object);
    request->Init(fmt::format("まずは結晶パウダーを{}個選ぼう！", askedGrowthCount));
    request->Show();
  };
  // The arrows for the tab and the grow button are placed while this list is built, so itemTab and
  // seichoButton must not be empty. The item's own controls may be, as they are passed on as Refs.
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "カードを成長させるためには\n別のカード、もしくは\n特別なアイテムが必要となる。",
        .mini_pos = {-222, -450},
        .serifu_pos_ref = PosRef::up},
       {.serifu = "さあ、ここをポチポチッ！\nとしてみるのじゃ。",
        .arrow_pos = Beside(*controls.itemTab, above),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {controls.itemTab},
        .restrict_tap_highlight = true,
        .click_callback = Awaits(Awaited::itemTab)},
       {.serifu =
            "ほほほ。可愛い賢者のために、\n我が「結晶パウダー」を用意しておいた。\nさあ、これを使ってみるが良い。",
        .mini_pos = {-222, -505},  // the guide's hat stays below the item
        .serifu_pos_ref = PosRef::down,
        .copy_highlight_images = {controls.itemRow}},
       {.serifu = "賢者ちゃんってばおねだり上手〜！\nもう好きなだけ使っていいからね！",
        .is_merry = true,
        .arrow_setpos_after = true,
        .highlight_images = {controls.plusButton, controls.selectCount},
        .return_all_images = true,
        .restrict_tap_highlight = true,
        .click_callback = {*this, pointAtPlus}},
       {.serifu = "カードがどれほど成長するかは、\nここで知ることが出来るぞ。",
        .highlight_images = {controls.selectCardUI}},
       {.serifu = "それでは成長ボタンをポチッ！じゃ。",
        .arrow_pos = Beside(*controls.seichoButton, above),
        .arrow_pos_ref = PosRef::down,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {controls.seichoButton},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      &object);
}

void CardTutorialController::OnItemTab() {
  if (awaited != Awaited::itemTab) return;
  // Cleared first, so that another tap on the tab during the half second before the skip is
  // ignored.
  awaited = Awaited::nothing;
  if (const auto& overlay = MiniTutorialController::Instance()) overlay->ReleaseAllHighlight();
  DelayedCall(*this, 0.5, &MiniTutorialController::SkipIfRunning);
}

void CardTutorialController::OnItemCount(int count, bool canAddMore) {
  // With 3 asked for, a count of 2 keeps waiting while more can be added, but moves on when
  // nothing more fits; otherwise the player would be stuck. Once itemCount is awaited, request has
  // been set by the same callback.
  if (awaited != Awaited::itemCount || (count < askedGrowthCount && canAddMore)) return;
  awaited = Awaited::nothing;
  request->Hide();
  Next();
}

void CardTutorialController::TutorialGrowthCardDecision4(Object& okButton) {
  constexpr Vec2 belowTheWindow{-352, -350};
  // The guide's place follows from the arrow: an arrow at (100, -200) puts it at (-252, -550).
  const Vec2 arrow = Beside(okButton, below);
  Continue({.mini_pos = arrow + belowTheWindow,
            .arrow_pos = arrow,
            .highlight_images = {okButton},
            .restrict_tap_highlight = true});
}

void CardTutorialController::TutorialGrowthResult5(Object& closeButton) {
  const CharaId waiting = Store().mission_character_table->GetInfo(homeGuide).chara_id;
  // IsWaitCardTutorial stays true through the first messages, as the state returns to Run in the
  // callback of the last step.
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "おめでとう！\nカードが無事に成長したようじゃ。",
        .mini_pos = {238, 90},  // beside the card's face, without covering the values
        .serifu_pos_ref = PosRef::up},
       {.serifu = "このように、カードがレベルアップ\nすることで、強い覚醒キャラに\n育ちやすくなるのじゃ。"},
       {.serifu = fmt::format("さて、ひとまず戻るとしようかの。\n{}が待っておるぞ。",
                              Store().chara_info_table->GetCharaInfo(waiting).chara_name),
        .arrow_pos = Beside(closeButton, above),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {closeButton},
        .restrict_tap_highlight = true,
        .pass_start_callback = {*this, [this] { cardTutorialState = State::Run; }}}},
      &object);
}

void CardTutorialController::TutorialBackHome6() {
  Object& homeButton = *HomeSceneController::Instance()->tabBar->home_screen_buttons[HomeTabBar::home];
  // The tap on Home has to call Next, which puts the lifted button back. The handler is registered
  // with the overlay as its owner, not with this controller.
  if (const auto& overlay = MiniTutorialController::Instance())
    homeButton.Get<Z8Button>()->OnClick.Add(*overlay, &Next);
  Continue({.mini_pos = {550, -450},
            .arrow_pos = Beside(homeButton, above),
            .arrow_pos_ref = PosRef::down,
            .highlight_images = {homeButton},
            .restrict_tap_highlight = true,
            .pass_start_callback = {*this, [this] { cardTutorialState = State::Finish; }}});
}

}  // namespace party
